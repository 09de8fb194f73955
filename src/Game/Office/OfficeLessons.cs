namespace Q8206.OfficeTop;

/// <summary>
/// What a new company learns in the office, between its first trip and the day on which it is on its own. Each lesson reads from top to bottom,
/// is stored at its end with all that came of it, and begins anew when it was broken off.
/// </summary>
/// <param name="colleague">Who has been hired in the shop.</param>
sealed class OfficeLessons(Tutor tutor, int colleague, OfficeDisplay office, StatusDialog folder)
{
    const float Nightfall = 2, Leave = 1.5f;

    public async Task Teach()
    {
        if (DataStore.Scenario.GetTutorial() is TutorialState.Phase6 or TutorialState.Phase7)
        {
            await FindTheShop();
            return;
        }
        if (DataStore.Scenario.GetTutorial() is TutorialState.Phase8)
            await Train();
        await EndTheDay();
    }

    /// <summary>The shop teaches how to hire. Whoever comes back without having done so is sent there again.</summary>
    async Task FindTheShop()
    {
        await tutor.Talk(TutorialState.Phase7, 0, about: office.ShopButton);
        await tutor.Press(office.ShopButton, Direction4.Down);
        DataStore.Scenario.SetTutorial(TutorialState.Phase7);
    }

    async Task Train()
    {
        await tutor.Talk(TutorialState.Phase9, 0, about: office.EmployeeButton);
        await tutor.Press(office.EmployeeButton, Direction4.Down);
        await Opened(folder);
        var (teams, file) = (folder.Organization, folder.Employee);

        var photograph = teams.GetSelectStateRect(colleague);
        await tutor.Talk(TutorialState.Phase9, 1, about: photograph);
        if (photograph is not null)
            await tutor.Press(photograph, Direction4.Down);
        var tab = folder.TabButtons.First(tab => tab.State is StatusDialog.State.Employee);
        await tutor.Talk(TutorialState.Phase9, 2, about: tab);
        if (photograph is not null) // otherwise there is somebody else to learn with
            file.ChangeCurrentId(colleague);
        await tutor.Use(tab, Direction4.Down, opened => tab.Tapped += opened);

        await tutor.Talk(TutorialState.Phase9, 3, about: file.LevelUpButton);
        // It repeats as long as it is held.
        file.LevelUpButton.AddClickAction(() => file.LevelUpButton.IsEnable = false);
        await tutor.Press(file.LevelUpButton, Direction4.Down);
        await tutor.Watch(LevelUpEffect.Seconds);

        await tutor.Talk(TutorialState.Phase9, 4, about: file.ChangeWorkerButton);
        await tutor.Press(file.ChangeWorkerButton, Direction4.Up);
        var workers = Director.I.Dialog.DialogRoot.Find<EmployeeWorkerDialog>()!;
        await Opened(workers);
        await tutor.Press(workers.Items, Direction4.Up, workers.OpenItems);

        await tutor.Talk(TutorialState.Phase9, 5);
        DataStore.Together(() =>
        {
            file.Save_Tutorial();
            teams.SaveDeck_Tutorial();
            DataStore.Scenario.SetTutorial(TutorialState.Phase9);
        });
        await tutor.Hush();
        workers.CloseDialog();
        var closed = folder.Closed(office);
        folder.CloseDialog();
        await closed;
    }

    static Task Opened(DialogBase dialog)
    {
        // The lesson closes it, and nobody else: what comes next is lit in it.
        Director.I.BackKey.RemoveKeyCallback(dialog);
        return dialog.Await(dialog.SetOpenAction);
    }

    async Task EndTheDay()
    {
        await tutor.Talk(TutorialState.End, 0);
        Director.I.Sound.FadeOutMainBgm(fadeTime: Nightfall);
        await tutor.FadeBackground(isFadeOut: true, Nightfall);
        await tutor.Talk(TutorialState.End, 1);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        Director.I.Tracking.TrackEventAttribution(AttributionDefine.Tutorial_Office);
        Director.I.Tracking.TrackEventTutorialCompleteAnalytics();
        Director.I.Fade.FadeOut(static () => Director.I.Scene.ChangeScene(SceneName.OfficeTop, saveFlag: true), Leave);
    }
}
