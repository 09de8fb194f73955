/*
 * Asks whether the player wants very fast fights in return for a video. Cancel answers false. The
 * other button runs ViewVideo, which hands BeginPass to the ad service and answers true only when
 * the video reports success.
 */
using Q8206.World.UI;

namespace Q8206.World.Battle.UI;

/// <summary>Offers faster fights for a film. True when it was seen to its end: the pass is in the save by then.</summary>
sealed class BattleSpeedConfirmDialog : TripQuestion<bool>
{
    public BattleSpeedConfirmDialog(DataManager run)
        : base(new DialogCard(new(40, 330, 600, 780), ScriptLocalization.Battle.BattleSpeedUp_Title, close: false, tape: Palette.Blue), false)
    {
        IsSound = false; // the button has been heard
        string runner = run.CharaList.Values.First().ProfileMaster.AnimeName;
        Card.Add(new Drawn(static (sketch, _) =>
        {
            foreach (var (x, y, wide) in (ReadOnlySpan<(float, float, float)>)[(50, 100, 76), (32, 130, 110), (56, 160, 80)])
                sketch.Line(x, y, x + wide, y, Palette.Yellow, 8);
        }));
        // The figures stand at 206, 280 and 354 with opacities 0.3, 0.65 and 1, so the two on the
        // left look like a trail.
        for (int i = 0; i < 3; i++)
            Card.Add(new ScreenFigure(runner, Define.AnimRun) { Position = new(206 + i * 74, 198), Scale = new(0.58f), Opacity = 0.3f + 0.35f * i });
        // This changes only the words and the icon; the click leads to ViewVideo either way.
        bool isSkip = Director.I.Common.IsSkipVideo;
        Card.Write(isSkip ? ScreenWord.Battle.FasterAtOnce : ScriptLocalization.Battle.BattleSpeedUp_Body, new SKRect(16, 214, 544, 326),
            new(26) { Align = Align.Centre, LineHeight = 1.4f });
        var no = Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Name = "No", Bounds = new(32, 336, 268, 420) });
        no.SetClick(() => Answer(false));
        var yes = Card.Add(new NoteButton(isSkip ? ScriptLocalization.Common.ResultCommon_SkipVideo : ScriptLocalization.Battle.Continue_AdVideo)
        {
            Name = "Video", Bounds = new(292, 336, 528, 420),
        });
        yes.BackImage.Icon = isSkip ? "skip" : "video";
        yes.SetClick(ViewVideo);
    }

    async Task ViewVideo()
    {
        // A false result gives no answer, so the question stays open. If Gone comes first, the
        // wait breaks off and Answer is not reached.
        if (await Director.I.Ad.PlayVideo(AdVideo.BattleSpeedUp, BeginPass).WaitAsync(Gone))
            Answer(true);
    }

    /// <summary>
    /// The start time and the speed belong together, so both are set within one DataStore.Together
    /// call.
    /// </summary>
    static void BeginPass() => DataStore.Together(() =>
    {
        DataStore.User.SetBattleSpeedUpTime(Director.I.Time.GetNowTime());
        DataStore.World.SetBattleSpeed(BattleSpeed.VeryFast);
    });
}
