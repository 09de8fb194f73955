/*
 * Offers a video for a random amount of seals or talent points, with a button that counts down to
 * the next one. Watch plays the video and lets VideoGift.Pay draw and store the gift, then
 * refreshes the till and the progress of the bonus before it shows the gift. OnUpdate keeps the
 * button in step with the gift's state, while ClaimBonus answers the claim from VideoReward.
 */
using Q8206.World.Data;

namespace Q8206.Shop;

/// <summary>Offers a gift for watching a video, and the bonus for a number of videos. Each dialog is for one gift.</summary>
public sealed class VideoBonusDialog : DialogBase
{
    readonly VideoGift _gift;
    readonly Till _till;
    readonly CommonButton _videoButton;
    readonly VideoReward _videoReward;
    (bool IsReady, long Wait, bool IsSkipped)? _written;

    public VideoBonusDialog(VideoGift gift, Till till) : base(new DialogCard(new(40, 190, 600, 950), ScriptLocalization.Common.VideoBonus_1))
    {
        (_gift, _till) = (gift, till);
        bool isForSeals = gift == VideoGift.Seals;
        string icon = isForSeals ? "seal" : "talent";
        Card.Add(new Drawn(static (sketch, box) => sketch.Fill($"X{box.MidX} {box.MidY} 118 92 14", Palette.Tint(Palette.Yellow, .35f)))
        {
            Bounds = new(160, 64, 400, 304),
        });
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(118, 140, 66), (160, 78, 42), (378, 160, 56)])
            Card.Icon(icon, x, y, size);
        Card.Add(new ScreenFigure(ScreenFigure.Bonnie) { Position = new(280, 272), Scale = new(1.02f) });
        Card.Write(isForSeals ? ScriptLocalization.Common.VideoBonus_2 : ScriptLocalization.Common.VideoBonus_3, new SKRect(20, 304, 540, 390),
            new(26) { Align = Align.Centre, LineHeight = 1.3f });
        _videoButton = Card.Add(new StampButton("") { Name = "WatchGift", Bounds = new(108, 402, 452, 494) });
        _videoButton.SetColor(Palette.Yellow);
        _videoButton.SetClick(Watch);
        _videoReward = Card.Add(new VideoReward { Position = new(22, 528), Claimed = () => ClaimBonus().Forget() });
    }

    protected override void OnUpdate()
    {
        var now = (_gift.IsReady, _gift.Wait, Director.I.Common.IsSkipVideo);
        // Wait is in whole seconds, so during the countdown the button is rewritten about once a
        // second and not on every update.
        if (_written == now)
            return;
        _written = now;
        // While the server's time is unknown, Wait is 0 but IsReady is false: the button then
        // shows no clock, yet can't be pressed.
        _videoButton.IsEnable = now.IsReady;
        (_videoButton.BackImage.Icon, _videoButton.Text) = now switch
        {
            { Wait: > 0 } => ("clock", TimeManager.Write(ScriptLocalization.Common.VideoBonus_5, now.Wait)),
            { IsSkipVideo: true } => ("skip", ScriptLocalization.Common.ResultCommon_SkipVideo),
            _ => ("video", ScriptLocalization.Common.VideoBonus_4),
        };
    }

    async Task Watch()
    {
        Reward gift = default;
        // Pay runs as a callback within PlayVideo, and the captured variable brings the drawn
        // amount out to the dialog below.
        if (!await Director.I.Ad.PlayVideo(_gift.Purpose, () => gift = _gift.Pay(new GlobalRandom())))
            return;
        _till.CountMoney();
        _videoReward.UpdateBonus();
        await ItemGetDialog.Open([gift], this);
    }

    Task ClaimBonus()
    {
        // Pays nothing itself; it only recounts the till and shows the bonus.
        _till.CountMoney();
        return ItemGetDialog.Open([VideoReward.Bonus], this);
    }
}
