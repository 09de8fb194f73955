/*
 * Drives the menu and the dialogs opened from it, and checks what reaches the stores, the sound,
 * the scene and the notices. The constructor brings each test to the same point: the office scene
 * with the menu open. From there most tests open a further dialog, step the engine until it can be
 * used, operate it and read the result. The last test leaves the menu aside and looks at messages
 * from Director.Dialog.
 */
using Q8206;

public class MenuTests : ShellTest
{
    readonly MenuDialog _menu;

    public MenuTests()
    {
        // An empty node is enough for the title, as the language test only asks which scene is
        // current.
        Director.Scene.Scenes.Set(SceneName.Title, () => new Node());
        Director.Scene.ChangeScene(SceneName.OfficeTop, true);
        Step(3);
        _menu = Show(new MenuDialog());
        _menu.OpenDialog();
        Step(30);
    }

    /// <summary>
    /// The second value is the volume expected after closing: .456 if the button confirms it, or 1,
    /// the volume from before, if Escape discards it.
    /// </summary>
    [Theory]
    [InlineData(true, .456f)]
    [InlineData(false, 1)]
    public void Volumes_are_heard_at_once_and_kept_only_by_the_change_button(bool changes, float kept)
    {
        _menu.OpenChangeVolumeDialog();
        Step(30);
        var dialog = _menu.Find<ChangeVolumeDialog>()!;
        dialog.Find<VolumePanel>()!.BgmSlider.Value = .456f;
        // The percentage is cut off, not rounded: .456 reads as 45%, not 46%.
        Assert.Contains("45%", Read(dialog));
        Assert.Equal(.456f, Director.Sound.BgmVolume);
        if (changes)
            Click(dialog.Find<StampButton>()!);
        else
            Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        Step(30);
        Assert.Equal((false, kept, kept), (dialog.IsActive, Director.Sound.BgmVolume, DataStore.User.GetBgmVolume()));
        Assert.True(_menu.IsActive); // it was only hidden
    }

    /// <summary>
    /// Choosing the language already in use must leave the scene alone; only a real change leads to
    /// the title.
    /// </summary>
    [Theory]
    [InlineData(LocalizeType.Korean, SceneName.Title)]
    [InlineData(LocalizeType.English, SceneName.OfficeTop)] // the present language
    public void Another_language_leads_back_to_the_title(LocalizeType chosen, SceneName scene)
    {
        DataStore.User.SetLocalize(LocalizeType.English);
        _menu.OpenChangeLanguageDialog();
        Step(30);
        var dialog = _menu.Find<ChangeLanguageDialog>()!;
        dialog.SetCurrentLocalizeType(chosen);
        Click(dialog.Find<StampButton>()!);
        Assert.Equal((chosen, scene), (DataStore.User.GetLocalize(), Director.Scene.CurrentScene));
    }

    [Fact]
    public void What_is_still_to_be_announced_follows_the_language()
    {
        Director.Time.Synchronise(1_700_000_000);
        Director.Notice.AddLocalNotification(NoticeType.OfficeExpand, 3, "before", "", 500);
        _menu.OpenChangeLanguageDialog();
        Step(30);
        var dialog = _menu.Find<ChangeLanguageDialog>()!;
        dialog.SetCurrentLocalizeType(LocalizeType.Korean);
        Click(dialog.Find<StampButton>()!);
        // Key 2003 is 2000 for OfficeExpand plus the index 3. The expected text is read after the
        // switch, so it is the one of the new language, which must have replaced "before".
        Assert.Equal(ScriptLocalization.Common.PushNotification_2, Director.Notice.Schedule[2003].Title);
    }

    [Fact]
    public void A_save_that_names_no_language_opens_the_list_and_waits_for_a_choice()
    {
        DataStore.User.SetLocalize(LocalizeType.None);
        _menu.OpenChangeLanguageDialog();
        Step(30);
        var dialog = _menu.Find<ChangeLanguageDialog>()!;
        Assert.False(dialog.Find<StampButton>()!.IsEnable);
        dialog.SetCurrentLocalizeType(LocalizeType.English);
        Assert.True(dialog.Find<StampButton>()!.IsEnable);
    }

    [Fact]
    public void Notices_are_stored_and_cancelled_when_their_dialog_closes()
    {
        // With stamina at 0 of 30 there is something to announce, so both pushes below leave a
        // notice in the schedule.
        Director.Time.Synchronise(1_700_000_000);
        (Director.Common.Stamina, Director.Common.MaxStamina) = (0, 30);
        Director.Notice.PushStaminaMax();
        Director.Notice.PushExpandOffice(3, 500);
        _menu.OpenNotificationDialog();
        Step(30);
        var dialog = _menu.Find<NotificationDialog>()!;
        // The first two toggles belong to stamina and expansion. The third, for the offline
        // reward, stays on, as the stored values show below.
        foreach (var toggle in dialog.Card.Children.OfType<ToggleButton>().Take(2))
            Click(toggle);
        // The clicks alone cancel nothing; the settings take effect when the dialog closes.
        Assert.Equal(2, Director.Notice.Schedule.Count);
        dialog.CloseDialog();
        Step(30);
        Assert.Equal((false, false, true), (DataStore.User.GetPushStamina(), DataStore.User.GetPushExpand(), DataStore.User.GetPushOfflineReward()));
        Assert.DoesNotContain(Director.Notice.Schedule.Values, notice => notice.Id != NoticeType.OfflineReward);
    }

    [Fact]
    public void The_linked_games_have_a_badge_until_the_player_has_opened_them()
    {
        // The menu is closed and opened again before each look, so the badge is judged by the
        // state at the latest opening.
        bool IsMarked()
        {
            _menu.CloseDialog();
            Step(30);
            _menu.OpenDialog();
            Step(30);
            return _menu.CooperationMenu.Find<Badge>() != null;
        }
        Assert.False(IsMarked());
        // A cleared entry in the world progress brings the badge up, and the stored
        // OpenContent.Cooperation takes it away again.
        DataStore.World.SetWorldProgressList([new(1, 3) { ClearCount = 1 }]);
        Assert.True(IsMarked());
        DataStore.User.SetOpenContent(OpenContent.Cooperation);
        Assert.False(IsMarked());
    }

    [Fact]
    public void The_President_lies_on_the_topmost_message_only()
    {
        var first = Director.Dialog.OpenDialog("a", "");
        var error = Director.Dialog.OpenDialog("b", "", isError: true);
        var second = Director.Dialog.OpenDialog("c", "");
        // Listed from bottom to top: the error lies above the second message although it was
        // opened before it.
        President?[] Cats() => [.. new[] { first, second, error }.Select(message => message.Find<President>())];
        Assert.Equal([true, true, false], Cats().Select(cat => cat is null));
        Step(20);
        error.CloseDialog();
        Step(30);
        // Once the error is closed, the President moves to the later of the two that remain.
        Assert.Equal([true, false], Cats()[..2].Select(cat => cat is null));
    }
}
