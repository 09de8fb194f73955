/*
 * Lays out what stands below the printed receipt, all in the constructor and from a result that
 * must already be there: slips for talent points and seals, a tip after a lost trip, and the
 * buttons. Slips, tip and gold detail hang from the top of the window with the receipt, the other
 * buttons from its middle. ResultDialog adds the node inactive, and activates it and sets the
 * clicks once its show is over.
 */
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>Below the receipt: what else the trip has brought, and the ways on.</summary>
sealed class ResultButtons : Node
{
    /// <summary>
    /// The factor on the whole gold, as the player reads it: a share of 0.5 would show as 1.5.
    /// Settlement.PayVideoBonus pays out the share alone.
    /// </summary>
    internal const double VideoRate = 1 + Define.AdVideoGoldRate;

    readonly Node _receipt;

    public CommonButton GoldDetail { get; }
    public CommonButton Video { get; }
    public CommonButton Retry { get; }
    public CommonButton Return { get; }

    /// <param name="run">A trip that has its result.</param>
    public ResultButtons(RunState run)
    {
        var result = run.Result!;
        Fill();
        _receipt = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        var ways = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 }); // lower on a tall window
        // When isFull, the space down to about 926 is taken and the buttons move lower. Settlement
        // gives seals only for a cleared stage, so the tip and the seal slip never meet.
        bool hasTip = result.End is TripEnd.Lost, isFull = hasTip || result.Seals > 0, canRetry = !result.IsFirstClear && !result.IsTutorial;
        GoldDetail = _receipt.Add(new LabelButton(ScriptLocalization.Common.ResultMain_GoldDetail) { Name = "GoldDetail", Bounds = new(126, 466, 262, 532) });
        if (result.TalentPoints > 0)
            AddSlip(isFull ? 820 : 826, "talent", string.Format(ScriptLocalization.Common.ResultMain_Return_GetPotential, result.TalentPoints),
                result.IsTutorial ? "" : UseOfTalents);
        if (result.Seals > 0)
            AddSlip(874, "seal", string.Format(ScriptLocalization.Common.List_MultiplicationValue, result.Seals),
                string.Format(ScreenWord.Result.SealsWait, run.WorldId));
        // Can lie where the seal slip and the video button would be, because a tutorial trip has
        // no seals and its video button is inactive.
        if (result.IsTutorial)
            _receipt.Write(ScreenWord.Result.TalentsLater, new SKRect(40, 884, 600, 924), Lettering.Word with { Size = 25, Align = Align.Centre });
        if (hasTip)
        {
            _receipt.Add(new Image("ui/stamp/norma") { Bounds = new(40, 822, 132, 926) });
            _receipt.Add(new Bubble(IdleThings.Tell(run) ?? ScriptLocalization.Common.ResultTips_Body, BubbleTail.Left, .5f)
            {
                Bounds = new(156, 826, 604, 918),
            });
        }
        Video = ways.Add(new NoteButton(string.Format(ScriptLocalization.Common.ResultMain_AdVideoDescription, VideoRate))
        {
            Name = "Video", Bounds = isFull ? new(36, 932, 604, 1016) : new(36, 890, 604, 980), IsActive = !result.IsTutorial && result.Gold > 0,
        });
        Video.BackImage.Icon = Director.I.Common.IsSkipVideo ? "skip" : "video";
        float top = isFull ? 1030 : 1000;
        Retry = ways.Add(new LabelButton(ScriptLocalization.Common.ResultMain_Retry)
        {
            Name = "Retry", Bounds = new(36, top, 306, top + 90), IsActive = canRetry,
        });
        // Without a retry it stands alone, centred on 320.
        Return = ways.Add(new StampButton(ScriptLocalization.Common.ResultMain_Return)
        {
            Name = "Return", Bounds = canRetry ? new(330, top, 604, top + 90) : new(170, top, 470, top + 90),
        });
    }

    /// <summary>Until the player has drawn some.</summary>
    static string UseOfTalents => !Talents.AreOpen
        ? string.Format(ScreenWord.Result.TalentsFrom, Define.PotentialOpenWorld, Define.PotentialOpenStage)
        : Talents.AreIdle ? ScreenWord.Result.TalentsNow : "";

    /// <param name="note">What becomes of it.</param>
    void AddSlip(float y, string icon, string text, string note)
    {
        var slip = _receipt.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 16, 2, Palette.Tint(Palette.Blue, .72f), shade: 0, drop: 3)));
        slip.Icon(icon, 14, 2, 44);
        float right = Write(text, 66, Lettering.Word);
        if (note != "")
            right = Write(note, right + 14, Lettering.Word with { Size = 21, Colour = Palette.Char });
        // Set last, because the width follows from the texts: if they end at 198, the slip is 220
        // wide and starts at 210, centred on 320.
        slip.Bounds = SKRect.Create(320 - (right + 22) / 2, y, right + 22, 50);

        float Write(string words, float left, TextStyle style)
        {
            var label = slip.Add(new Label(words, style with { Align = Align.Left }));
            label.Bounds = SKRect.Create(left, 0, label.Measure().X + 2, 50);
            return label.Bounds.Right;
        }
    }
}
