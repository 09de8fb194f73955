using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>The pause of a trip, on the board as in fights: how loud it is, and the way home before the end.</summary>
public sealed class WorldMenuDialog : TripDialog
{
    readonly DataBase _run;
    readonly Func<Task> _leave;
    readonly CommonButton _returnMenu;
    readonly ChangeWorldVolumeDialog _changeVolumeDialog;
    readonly OfficeReturnConfirmDialog _returnConfirmDialog;
    readonly Aside _aside;

    /// <param name="leave">Ends the trip. Time has stood still since the menu was opened, and still does.</param>
    public WorldMenuDialog(DataBase run, Func<Task> leave)
        : base(new DialogCard(new(60, 270, 580, 740), ScreenWord.Board.Paused))
    {
        (_run, _leave) = (run, leave);
        IsCover = false; // it can be touched while it moves: the veil alone keeps touches from what lies behind
        var place = Card.Add(new Drawn(new(32, 62, 488, 190), static (sketch, box) =>
            sketch.Piece(box, 12, 2, Palette.Tint(Palette.Leaf, .5f), shade: 4)));
        var window = place.Add(new Image($"board/{run.WorldId}/view") { Bounds = new(12, 12, 116, 116) });
        window.Add(new Drawn(static (sketch, box) => sketch.Stroke($"B0 0 {box.Right} {box.Bottom} 6", Palette.Ink, 4))).Fill();
        place.Write(string.Format(ScriptLocalization.Common.ResultMain_StageName, run.WorldId, run.StageId, run.StageName),
            new SKRect(134, 14, 444, 66), new(30, FontWeight.Black) { Wraps = false });
        // The level is shown in every world, also where the lockers keep it secret: the team is there already.
        place.Write(string.Format(ScriptLocalization.Office.Locker_RecommendedLevelNo, run.SugorokuWorldMaster.RecommendedLevel),
            new SKRect(134, 66, 444, 110), new(25) { Wraps = false, Colour = Palette.Char });
        var volume = AddEntry("sound", ScriptLocalization.Common.Menu_SoundSetting, 216);
        _returnMenu = AddEntry("home", ScriptLocalization.Common.ResultMain_Return, 330);
        _changeVolumeDialog = Add(new ChangeWorldVolumeDialog());
        _returnConfirmDialog = Add(new OfficeReturnConfirmDialog());
        _aside = new(Card);
        volume.SetClick(_changeVolumeDialog.OpenChangeVolumeDialog);
        _returnMenu.SetClick(AskToReturn);
    }

    CommonButton AddEntry(string icon, string text, float top)
    {
        var entry = Card.Add(new LabelButton(text) { Name = icon, Bounds = new(52, top, 468, top + 92) });
        entry.BackImage.Icon = icon;
        return entry;
    }

    public void SwitchReturnButtonEnabled(bool value) => _returnMenu.IsEnable = value;

    public override void OpenDialog()
    {
        base.OpenDialog(); // first, since nobody could end a pause without it
        Time.IsPaused = true;
    }

    /// <summary>The game goes on at the speed that it had.</summary>
    public override void CloseDialog()
    {
        if (IsActive)
            Time.IsPaused = false;
        base.CloseDialog();
    }

    async Task AskToReturn()
    {
        _returnConfirmDialog.SetBody(_run.State);
        if (await _returnConfirmDialog.Ask())
            await _leave();
    }

    /// <summary>What it opens takes its place.</summary>
    protected override void OnUpdate() => _aside.Set(_changeVolumeDialog.IsActive || _returnConfirmDialog.IsActive);

    protected override void OnDisable()
    {
        base.OnDisable();
        _aside.Forget();
    }
}

/// <summary>Music and effects. Closed without the change button it leaves them as they were.</summary>
public sealed class ChangeWorldVolumeDialog : TripDialog
{
    readonly VolumePanel _volume;

    public ChangeWorldVolumeDialog() : base(new DialogCard(new(40, 265, 600, 745), ScriptLocalization.Common.Menu_SoundSetting), veil: 0)
    {
        _volume = Card.Add(new VolumePanel { Position = new(32, 56) });
        var changeButton = Card.Add(new StampButton(ScreenWord.Shell.SaveVolume) { Name = "Change", Bounds = new(142, 354, 418, 442) });
        changeButton.SetClick(OnClickChangeButton);
        SetCloseAction(VolumePanel.RestoreVolume);
        IsCover = false;
    }

    public void OpenChangeVolumeDialog()
    {
        _volume.LoadVolume();
        OpenDialog();
    }

    void OnClickChangeButton()
    {
        _volume.SaveVolume();
        CloseDialog();
    }
}

/// <summary>Says what it costs to leave now, and asks again.</summary>
public sealed class OfficeReturnConfirmDialog : TripQuestion<bool>
{
    readonly Label _bodyDetailText;

    public OfficeReturnConfirmDialog()
        : base(new DialogCard(new(20, 358, 620, 690), ScriptLocalization.Common.Menu_ReturnTitle, close: false), false, veil: 0)
    {
        _bodyDetailText = Card.Write("", new SKRect(28, 46, 572, 204), new(29) { Align = Align.Centre, LineHeight = 1.4f });
        AddAnswers(ScriptLocalization.Common.Button_No, () => Answer(false), ScriptLocalization.Common.Menu_Return, () => Answer(true));
        IsCover = false;
    }

    /// <summary>At the start nothing is lost but the gold that the team has come by there.</summary>
    public void SetBody(RunState trip) => _bodyDetailText.Text = !Settlement.IsAtStart(trip) ? ScriptLocalization.Common.Menu_ReturnPenalty_NoSize
        : trip.Gold > 0 ? string.Format(ScreenWord.Board.GoldStaysAtStart, trip.Gold)
        : ScriptLocalization.Common.Menu_ReturnPenalty_FirstEnter;
}
