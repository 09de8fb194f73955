/*
 * Shows how many videos were watched today as a strip that fills up, and pays the bonus once it is
 * full. The count lives in DataStore.User and is read from there each time; the node itself keeps
 * just the value that the strip shows at the moment. OnEnable sets the strip at once, while
 * UpdateBonus lets it glide to the new count. A click on the button goes through Claim, which pays
 * and resets the count, then through UpdateBonus, and at last tells the owner through Claimed.
 */
namespace Q8206.Util;

/// <summary>A strip of five pictures, one for each video watched today, 516 × 196. For a full strip the player gets seals.</summary>
public sealed class VideoReward : Node
{
    /// <summary>
    /// Step is a box's width of 57 and a gap of 6. The fifth box ends at 10 + 4 * 63 + 57 = 319,
    /// within the strip's 332.
    /// </summary>
    const float GaugeTime = 0.5f, Step = 63;

    readonly Label _countText;
    readonly Drawn _strip, _burst;
    readonly CommonButton _bonusButton;
    Routine? _animation;
    /// <summary>
    /// What the strip shows now, in boxes. It has a fraction while the strip moves.
    /// </summary>
    float _viewBonusValue;

    public VideoReward()
    {
        Size = new(516, 196);
        this.Write(ScriptLocalization.Common.RecoveryStamina_12, new SKRect(4, 0, 334, 42), new(24) { Wraps = false, Align = Align.Centre });
        _burst = Add(new Drawn(static (sketch, box) => sketch.Fill($"X{box.MidX} {box.MidY} 100 78 16", Palette.Tint(Palette.Yellow, .2f)))
        {
            Bounds = new(324, -2, 524, 198),
        });
        _strip = Add(new Drawn(DrawStrip) { Bounds = new(0, 46, 332, 150) });
        _countText = this.Write("", new SKRect(66, 158, 266, 196), Lettering.Word);
        _bonusButton = Add(new StampButton($"{Define.VideoRewardBC}") { Name = "VideoReward", Bounds = new(346, 52, 506, 144) });
        _bonusButton.BackImage.Icon = "seal";
        _bonusButton.SetClick(ClickGetVideoBonus);
    }

    /// <summary>The reward for a full strip.</summary>
    public static Reward Bonus { get; } = new(ItemType.BlackMoney, Define.BlackMoneyItemId, Define.VideoRewardBC);

    /// <summary>Called when the seals have been paid.</summary>
    public Action? Claimed { get; init; }

    static int Count => DataStore.User.GetVideoBonus();
    /// <summary>
    /// Capped for display, so that the text and the strip never go beyond full; whether the bonus
    /// is due is decided by Count.
    /// </summary>
    static int Seen => Math.Min(Count, Define.VideoRewardMaxCount);

    protected override void OnEnable()
    {
        Show(Seen);
        Refresh();
    }

    /// <summary>To be called when another video was watched, or the reward was claimed.</summary>
    public void UpdateBonus()
    {
        Refresh();
        // Two routines would both write the value, so the old one is stopped. The new one goes on
        // from what is shown, without a jump; after a claim it runs back to 0.
        _animation?.Stop();
        _animation = Run(Move(_viewBonusValue, Seen));
    }

    void Refresh()
    {
        _countText.Text = string.Format(ScriptLocalization.Common.RecoveryStamina_11, Seen, Define.VideoRewardMaxCount);
        _bonusButton.IsEnable = _burst.IsActive = Count >= Define.VideoRewardMaxCount;
    }

    IEnumerator<Wait> Move(float from, float to)
    {
        for (float elapsed = 0; elapsed < GaugeTime; elapsed += Time.Unscaled)
        {
            Show(from + (to - from) * elapsed / GaugeTime);
            yield return Wait.Frame;
        }
        // The loop ends before it has shown the exact goal, and the tick needs a completely full
        // box.
        Show(to);
    }

    void Show(float value)
    {
        _viewBonusValue = value;
        _strip.Redraw();
    }

    /// <summary>Pays the reward for a full strip, and empties it. False when it is not full.</summary>
    public static bool Claim()
    {
        if (Count < Define.VideoRewardMaxCount)
            return false;
        DataStore.Together(static () =>
        {
            // Setting the count to 0 also drops whatever was above the maximum.
            Payment.Pay([Bonus], []);
            DataStore.User.SetVideoBonus(0);
        });
        return true;
    }

    void ClickGetVideoBonus()
    {
        // A second click finds the count at 0 and ends here, so nothing is paid twice.
        if (!Claim())
            return;
        UpdateBonus();
        Claimed?.Invoke();
    }

    void DrawStrip(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 8, 1, Palette.Char, shade: 0, drop: 4);
        for (int i = 0; i < Define.VideoRewardMaxCount; i++)
        {
            // At a value of 2.5 the first two boxes get 1, the third .5 and the others 0.
            float x = 10 + i * Step, part = Math.Clamp(_viewBonusValue - i, 0, 1);
            for (int hole = 0; hole < 3; hole++)
                foreach (float y in (ReadOnlySpan<float>)[6, 90])
                    sketch.Box(SKRect.Create(x + 4 + hole * 20, y, 11, 8), 2, Palette.Card);
            sketch.Box(new(x, 21, x + 57, 83), 5, Palette.Stone);
            sketch.Box(new(x, 21, x + 57 * part, 83), 5, Palette.Yellow);
            // Clamp returns exactly 1 once the box is full, so this comparison is reliable.
            if (part == 1)
                sketch.Stroke($"M{x + 14} 52l11 12l19 -24", Palette.Green, 9);
        }
    }
}
