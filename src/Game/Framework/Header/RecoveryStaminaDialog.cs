/*
 * Lets the player refill stamina in a dialog whose picture, texts and buttons follow the game's
 * state. The constructor builds the card; after that OnUpdate gathers the current values and calls
 * Write only when one has changed. A click on either button asks first, then turns to
 * StaminaRefill, directly for seals or by way of PlayVideo, and on success Refresh plays a sound
 * and closes the dialog. SealsChanged tells the owner when the amount of seals is different.
 */
namespace Q8206.Util;

/// <summary>Offers to refill the stamina, for seals or for watching a video. The coffee in the picture is as high as the stamina.</summary>
public sealed class RecoveryStaminaDialog : DialogBase
{
    /// <summary>
    /// CupHigh must equal the height of the path in Cup: 150 of straight side and 60 of curve.
    /// CoffeeHigh is how far the surface travels between empty and full.
    /// </summary>
    const float CupHigh = 210, CoffeeHigh = 190;

    readonly Drawn _coffee;
    readonly Label _staminaText, _timeText, _coinText, _countText;
    readonly CommonButton _coinButton, _videoButton;
    readonly VideoReward _videoReward;
    readonly Node _tired, _awake;
    (int Stamina, int Max, long ToFull, long Wait, long Seals) _written = (-1, 0, 0, 0, 0);

    public RecoveryStaminaDialog() : base(new DialogCard(new(40, 140, 600, 966), ScriptLocalization.Common.RecoveryStamina_1))
    {
        Card.Add(new Drawn(DrawCup) { Bounds = new(170, 30, 420, 290) });
        // The mask must lie exactly on the cup that DrawCup paints: 170 + 14 = 184 and 30 + 44 =
        // 74. Whoever moves one has to move the other, and the outline below.
        var inside = Card.Add(new Mask(static (sketch, _) => sketch.Fill(Cup(0, 0), Palette.White)) { Bounds = new(184, 74, 348, 74 + CupHigh) });
        // Four waves of 96 fill the 384 from -96 to 288. The mask is only 164 wide, so the coffee
        // still covers it when it slides right by one wave.
        _coffee = inside.Add(new Drawn(static (sketch, box) => sketch.Fill($"M0 10{Waves}V{box.Bottom}H0z", Palette.Orange))
        {
            Bounds = new(-96, 0, 288, CupHigh + 20),
        });
        // Drawn after the coffee, so that the ink lies over its edge.
        Card.Add(new Drawn(static (sketch, _) => sketch.Stroke(Cup(14, 44), Palette.Ink, 5)) { Bounds = new(170, 30, 420, 290) });
        _staminaText = Card.Write("", new SKRect(170, 170, 362, 222),
            Lettering.Word with { Size = 42, Outline = Palette.Card, OutlineWidth = 6 });
        _tired = Pair("Sit_Front", "Hurt", "sad");
        _awake = Pair("Cheer_Front", Define.AnimRun, "happy");
        _timeText = Card.Write("", new SKRect(28, 290, 532, 334), new(27) { Align = Align.Centre });
        _coinText = Offer(26, ScriptLocalization.Common.RecoveryStamina_4);
        _countText = Offer(288, ScriptLocalization.Common.RecoveryStamina_6);
        _coinButton = Card.Add(new StampButton(string.Format(ScriptLocalization.Common.RecoveryStamina_20, Define.RecoveryStaminaUseBlackCoin))
        {
            Name = "RefillSeals", IsCostly = true, Bounds = new(38, 446, 260, 538),
        });
        _coinButton.BackImage.Icon = "seal";
        _coinButton.SetClick(ClickRecoveryItem);
        _videoButton = Card.Add(new NoteButton("") { Name = "RefillVideo", Bounds = new(300, 446, 522, 538) });
        _videoButton.SetClick(ClickRecoveryVideo);
        // SealsChanged is looked up when the reward is claimed, because an init property is set
        // only after the constructor has run.
        _videoReward = Card.Add(new VideoReward { Position = new(26, 590), Claimed = () => SealsChanged?.Invoke() });
    }

    /// <summary>Called when seals have been spent or earned.</summary>
    public Action? SealsChanged { get; init; }

    /// <summary>
    /// The q draws a crest 48 wide and the t mirrors it into a trough, so the pattern repeats after
    /// 96.
    /// </summary>
    static string Waves => string.Concat(Enumerable.Repeat("q24 -12 48 0t48 0", 4));

    static string Cup(float x, float y) => $"M{x} {y}h164v150q0 60 -60 60h-44q-60 0 -60 -60z";

    static void DrawCup(Sketch sketch, SKRect box)
    {
        // Ink of 32 under card colour of 22 leaves an edge of 5 on either side, as thick as the
        // cup's outline.
        const string handle = "M180 84h18a42 42 0 0 1 0 84h-18";
        sketch.Stroke(handle, Palette.Ink, 32);
        sketch.Stroke(handle, Palette.Card, 22);
        sketch.Piece(Cup(14, 44), Palette.Card, 5, 8, 5);
        for (int i = 0; i < 3; i++)
            sketch.Stroke($"M{60 + i * 36} 34c-10 -12 10 -16 0 -30", Palette.Steel, 6);
    }

    Node Pair(string left, string right, string mood)
    {
        var pair = Card.Add(new Node { Name = mood });
        pair.Add(new ScreenFigure(10, left) { Position = new(88, 284), Scale = new(.7f), Mood = mood });
        pair.Add(new ScreenFigure(5, right) { Position = new(478, 284), Scale = new(-.7f, .7f), Mood = mood });
        return pair;
    }

    /// <summary>
    /// Returns the line below the title, still empty, for Write to fill.
    /// </summary>
    Label Offer(float x, string title)
    {
        Card.Add(new Drawn((sketch, box) => sketch.Piece(box, 14, (int)x, Palette.Paper, shade: 5, drop: 4)) { Bounds = new(x, 340, x + 246, 556) });
        Card.Write(title, new SKRect(x + 12, 354, x + 234, 394), Lettering.Word with { Size = 27 });
        return Card.Write("", new SKRect(x + 12, 396, x + 234, 430), Lettering.Word with { Size = 23, Colour = Palette.Char });
    }

    protected override void OnUpdate()
    {
        var (common, time) = (Director.I.Common, Director.I.Time);
        // A shift of 96 is one whole wave: the surface looks the same at -96 and at 0, so starting
        // over does not show.
        _coffee.X = -96 + 96 * Animator.Phase(3);
        var now = (common.Stamina, common.MaxStamina, time.SecondsToFull, StaminaRefill.VideoWait, DataStore.User.GetBlackMoney());
        // The stamina of -1 in the starting value makes the first update write.
        if (_written == now)
            return;
        // Must be stored before the call, as Write takes its values from this field.
        _written = now;
        Write();
    }

    void Write()
    {
        var (stamina, max, toFull, wait, seals) = _written;
        // The cast avoids whole-number division. The cap keeps stamina above the maximum from
        // lifting the coffee past the full mark.
        float part = Math.Min((float)stamina / max, 1);
        // Y grows downwards: 204 when empty, 109 when half full, 14 when full.
        _coffee.Y = CupHigh - 6 - CoffeeHigh * part;
        (_tired.IsActive, _awake.IsActive) = (part < .5f, part >= .5f);
        _staminaText.Text = string.Format(ScriptLocalization.Common.RecoveryStamina_2, stamina, max);
        _timeText.Text = TimeManager.Write(ScriptLocalization.Common.RecoveryStamina_3, toFull);
        _coinText.Text = string.Format(ScriptLocalization.Common.RecoveryStamina_5, seals);
        int left = StaminaRefill.VideosLeft;
        _countText.Text = string.Format(ScriptLocalization.Common.RecoveryStamina_9, left, Define.StaminaDayMaxCount);
        _coinButton.IsEnable = stamina < max;
        // A wait counts only while videos are left. With none left the button is off, but shows no
        // clock.
        bool waits = left > 0 && wait > 0;
        _videoButton.IsEnable = left > 0 && !waits && Director.I.Time.IsInitTime;
        (_videoButton.BackImage.Icon, _videoButton.Text) = (waits, Director.I.Common.IsSkipVideo) switch
        {
            (true, _) => ("clock", TimeManager.Write(ScriptLocalization.Common.RecoveryStamina_10, wait)),
            (_, true) => ("skip", ScriptLocalization.Common.ResultCommon_SkipVideo),
            _ => ("video", ScriptLocalization.Common.RecoveryStamina_7),
        };
    }

    async Task ClickRecoveryItem()
    {
        string title = ScriptLocalization.Common.RecoveryStamina_19;
        if (!await Ask(title, string.Format(ScriptLocalization.Common.RecoveryStamina_21, Define.RecoveryStaminaUseBlackCoin)))
            return;
        // Write enables the button by stamina alone, so a lack of seals comes to light here, after
        // the question. The dialog then stays open.
        if (!StaminaRefill.ForSeals())
        {
            Director.I.Dialog.Refuse(title,
                string.Format(ScriptLocalization.Common.RecoveryStamina_23, ScriptLocalization.Common.RecoveryStamina_22));
            return;
        }
        SealsChanged?.Invoke();
        Refresh();
    }

    /// <summary>
    /// The refill is handed to PlayVideo as a callback. The dialog closes only if the player agrees
    /// and PlayVideo returns true; otherwise it stays as it is.
    /// </summary>
    async Task ClickRecoveryVideo()
    {
        string question = Director.I.Common.IsSkipVideo ? ScriptLocalization.Common.RecoveryStamina_18 : ScriptLocalization.Common.RecoveryStamina_15;
        if (await Ask(ScriptLocalization.Common.RecoveryStamina_0, string.Format(question, StaminaRefill.VideosLeft))
            && await Director.I.Ad.PlayVideo(AdVideo.RecoveryStamina, StaminaRefill.ForVideo))
            Refresh();
    }

    Task<bool> Ask(string title, string question) => Director.I.Dialog.Ask(this, title, question, ScriptLocalization.Common.Button_Cancel);

    void Refresh()
    {
        Director.I.Sound.PlaySe(SeDefine.JoinWorker);
        // The dialog may have been hidden during the awaits before this. The bonus is then left
        // alone, but closing is still asked for.
        if (IsShown)
            _videoReward.UpdateBonus();
        CloseDialog();
    }
}
