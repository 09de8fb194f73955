namespace Q8206.OfficeTop;

/// <summary>
/// The lessons in the office that follow the first trip. Each method lists the steps of a lesson in their order. A lesson is stored at its end,
/// together with everything that the player has changed in it. If it is interrupted, it begins anew.
/// </summary>
/// <param name="colleague">The employee who was hired in the lesson in the shop.</param>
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

    /// <summary>
    /// Sends the player to the shop, where the lesson about hiring is. If he comes back without having hired anybody, he is sent there again.
    /// </summary>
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
        if (photograph is not null) // otherwise the lesson is about the employee whose file is open
            file.ChangeCurrentId(colleague);
        await tutor.Use(tab, Direction4.Down, () => tutor.Await(opened => tab.Tapped += opened));

        await tutor.Talk(TutorialState.Phase9, 3, about: file.LevelUpButton);
        // The button repeats its click while it is held down. Here one click is enough.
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
        folder.CloseDialog();
        await folder.Closed;
    }

    Task Opened(DialogBase dialog)
    {
        // The back key must not close the dialog, as the next step lights something in it. The lesson closes it later.
        Director.I.BackKey.RemoveKeyCallback(dialog);
        return tutor.Wait(dialog.Opened);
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
        await Director.I.Fade.FadeOut(Leave);
        Director.I.Scene.ChangeScene(SceneName.OfficeTop, saveFlag: true);
    }
}
