/*
 * Lays out the flower scene, the stage that sets the rate, two rows of amounts and two ways to
 * collect. Show copies the current state of SideIncome into them, first on waking and then every
 * second while the dialog is enabled. Both buttons end in Get, which collects, keeps the rewards
 * in Collected and closes the dialog. Whoever opened it can read them there afterwards.
 */
namespace Q8206.OfficeTop;

/// <summary>Shows what the side income has come to and pays it. Made for one use; it goes on counting while it is open.</summary>
public sealed class SideMoneyDialog : DialogBase
{
    readonly SideIncome _income;
    readonly FlowerTable _table;
    readonly CommonButton _getButton, _watchVideoButton;
    readonly Label _currentGoldText, _currentPpText;

    public SideMoneyDialog(SideIncome income) : base(new DialogCard(new(50, 190, 590, 910), ScriptLocalization.Office.SideMoney_Title))
    {
        _income = income;
        _table = Card.Add(new FlowerTable { Bounds = new(28, 62, 512, 310) });
        var (world, stage) = income.Farthest;
        Card.Write(string.Format(ScriptLocalization.Office.SideMoney_Rank, world, stage), new SKRect(28, 318, 512, 358),
            Lettering.Word with { Size = 23, Colour = Palette.Green }).IsRich = true;
        // AnHour is what each hour after the first adds; the first brings the base amount instead.
        // Most is the total at the maximum number of hours. Neither changes while the dialog is
        // open, so they are written once, and only the returned labels are updated.
        _currentGoldText = Row(364, "funds", ScriptLocalization.Office.SideMoney_Explanatory, income.AnHour.Funds, income.Most.Funds);
        _currentPpText = Row(464, "talent", ScriptLocalization.Office.SideMoney_GoldPotentialValue, income.AnHour.TalentPoints,
            income.Most.TalentPoints);
        _getButton = Card.Add(new StampButton(ScriptLocalization.Office.SideMoney_GetButton) { Name = "Collect", Bounds = new(28, 592, 266, 686) });
        _getButton.SetClick(() => Get(hasSeenVideo: false));
        _watchVideoButton = Card.Add(new NoteButton(ScriptLocalization.Office.SideMoney_VideoButton)
        {
            Name = "CollectVideo", Bounds = new(278, 592, 512, 686),
        });
        _watchVideoButton.BackImage.Icon = Director.I.Common.IsSkipVideo ? "skip" : "video";
        // The hours are counted when the callback runs, not when the button is tapped. Collect
        // then pays 1.5 times the amount, rounded down: 101 becomes 151. The rows go on showing
        // the amount without this bonus.
        _watchVideoButton.SetClick(() => Director.I.Ad.PlayVideo(AdVideo.SideJobUp, () => Get(hasSeenVideo: true)));
    }

    /// <summary>What was collected, once it has closed.</summary>
    public IReadOnlyList<Reward> Collected { get; private set; } = [];

    /// <returns>The text for the amount that has been earned so far.</returns>
    Label Row(float y, string icon, string name, long anHour, long most)
    {
        var row = Card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 12, 2, Palette.Paper, 3.5f, 0, 3)));
        row.Bounds = new(28, y, 512, y + 90);
        row.Icon(icon, 14, 17, 56);
        row.Write(name, new SKRect(80, 8, 290, 46), new(24, FontWeight.Black) { Wraps = false });
        row.Write(string.Format(ScriptLocalization.Office.SideMoney_GetHour, Money(anHour)), new SKRect(80, 46, 290, 80),
            new(21) { Colour = Palette.Shade(Palette.Stone, .25f), Wraps = false });
        // Written before the earned amount, whose box ends 10 units to the left of this label's X.
        var limit = row.Write("/ " + Money(most), 470, 52, Lettering.Number with
        {
            Size = 23,
            Align = Align.Right,
            Colour = Palette.Shade(Palette.Stone, .15f),
        });
        return row.Write("", new SKRect(250, 16, limit.X - 10, 72), Lettering.Number with { Size = 40, Align = Align.Right });
    }

    static string Money(long amount) => string.Format(ScriptLocalization.Common.Header_Money, amount);

    protected override void OnWake() => Show();

    protected override void OnEnable()
    {
        base.OnEnable();
        Run(Count());
    }

    IEnumerator<Wait> Count()
    {
        // Show stands in the loop's step, so it first runs after a second's wait; OnWake has
        // already filled the texts.
        for (; ; Show())
            yield return Wait.UnscaledSeconds(1);
    }

    void Show()
    {
        // Collecting restarts the count, so without this check the next tick would show zero hours
        // and the sad chief.
        if (Collected.Count > 0)
            return; // while it closes, it goes on showing what was in it
        _table.Hours = _income.Hours;
        _getButton.IsEnable = _watchVideoButton.IsEnable = _income.Hours > 0;
        _currentGoldText.Text = Money(_income.Now.Funds);
        _currentPpText.Text = Money(_income.Now.TalentPoints);
    }

    void Get(bool hasSeenVideo)
    {
        // Collected must be set before closing, since Show relies on it. With no full hour Collect
        // returns an empty list, and the dialog closes all the same.
        Collected = _income.Collect(hasSeenVideo);
        CloseDialog();
    }
}
