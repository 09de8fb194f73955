using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using SkiaSharp;
using Stage;

namespace Q8206.World.UI;

/// <summary>Below the receipt: what else the trip has brought, and the ways on.</summary>
sealed class ResultButtons : Node
{
    internal const double VideoRate = 1 + Define.AdVideoGoldRate;

    public CommonButton GoldDetail { get; }
    public CommonButton Video { get; }
    public CommonButton Retry { get; }
    public CommonButton Return { get; }

    /// <param name="run">A trip that has its result.</param>
    public ResultButtons(RunState run)
    {
        var result = run.Result!;
        Size = Canvas.Least;
        bool hasTip = result.End is TripEnd.Lost, canRetry = !result.IsFirstClear && !result.IsTutorial;
        GoldDetail = Add(new LabelButton(ScriptLocalization.Common.ResultMain_GoldDetail) { Name = "GoldDetail", Bounds = new(126, 466, 262, 532) });
        if (result.TalentPoints > 0)
            ShowTalentPoints(string.Format(ScriptLocalization.Common.ResultMain_Return_GetPotential, result.TalentPoints));
        if (result.IsTutorial)
            this.Write(ScreenWord.Result.TalentsLater, new SKRect(40, 884, 600, 924), Lettering.Word with { Size = 25, Align = Align.Centre });
        if (hasTip)
        {
            Add(new Image("ui/stamp/norma") { Bounds = new(40, 822, 132, 926) });
            Add(new Bubble(IdleThings.Tell(run) ?? ScriptLocalization.Common.ResultTips_Body, BubbleTail.Left, .5f)
            {
                Bounds = new(156, 826, 604, 918),
            });
        }
        Video = Add(new NoteButton(string.Format(ScriptLocalization.Common.ResultMain_AdVideoDescription, VideoRate))
        {
            Name = "Video", Bounds = hasTip ? new(36, 932, 604, 1016) : new(36, 890, 604, 980), IsActive = !result.IsTutorial && result.Gold > 0,
        });
        Video.BackImage.Icon = Director.I.Common.IsSkipVideo ? "skip" : "video";
        float top = hasTip ? 1030 : 1000;
        Retry = Add(new LabelButton(ScriptLocalization.Common.ResultMain_Retry)
        {
            Name = "Retry", Bounds = new(36, top, 306, top + 90), IsActive = canRetry,
        });
        Return = Add(new StampButton(ScriptLocalization.Common.ResultMain_Return)
        {
            Name = "Return", Bounds = canRetry ? new(330, top, 604, top + 90) : new(170, top, 470, top + 90),
        });
    }

    void ShowTalentPoints(string text)
    {
        var slip = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 16, 2, Palette.Tint(Palette.Blue, .72f), shade: 0, drop: 3)));
        slip.Icon("talent", 14, 2, 44);
        var label = slip.Add(new Label(text, Lettering.Word with { Align = Align.Left }));
        float width = label.Measure().X + 2;
        label.Bounds = new(66, 0, 66 + width, 50);
        slip.Bounds = SKRect.Create(320 - (width + 88) / 2, 826, width + 88, 50);
    }
}
