/*
 * Stacks rays, a rarity frame with the icon, a white mask and a flash, and animates them when the
 * icon appears. AppearIcon sets the starting state and runs one of two routines; both end in
 * Arrive, which starts the flash, the sound and the fading of the mask side by side. SetFrame and
 * SetIcon supply the content. _appearing tells OnDisable whether an appearance was cut short and
 * which end state it must set.
 */
namespace Q8206.Util;

[NothingLeadsHere]
public enum AppearIconType { None, Normal, Special }

/// <summary>A drawn piece of equipment in the frame of its rarity, and the two ways in which it appears. Best at 128 × 128.</summary>
[NothingLeadsHere]
public sealed class EquipIcon : Node
{
    readonly Drawn _rays, _flash;
    readonly RarityFrame _frame;
    readonly Node _iconTransform;
    readonly Image _icon;
    readonly Drawn _mask;
    readonly RaritySign _sign;

    /// <summary>
    /// Set before the routine starts and cleared when the mask has faded, so None means that
    /// nothing is left to complete.
    /// </summary>
    AppearIconType _appearing;

    /// <summary>The rarity as it was set. There are frames for 1 to 5.</summary>
    public int Rarity { get; private set; }

    /// <summary>Whether its frame is red.</summary>
    public bool IsChosen { get => _frame.IsChosen; set => _frame.IsChosen = value; }

    public EquipIcon()
    {
        // Comes first because the sign is placed from Width and Height: at 128 its middle is (16,
        // 114).
        Size = new(128);
        _rays = Add(new Drawn((sketch, r) => sketch.Fill($"X{r.MidX} {r.MidY} {r.Width * .72f} {r.Width * .6f} 20", Palette.Yellow)));
        _frame = Add(new RarityFrame(Palette.Steel));
        _iconTransform = _frame.Add(new Node { Pivot = new(0.5f) });
        _icon = _iconTransform.Add(new Image());
        _mask = _frame.Add(new Drawn((sketch, r) => sketch.Box(SKRect.Inflate(r, -8, -8), 8, Palette.White)) { Opacity = 0 });
        _sign = _frame.Add(new RaritySign(16, Height - 14, Width * .32f) { IsActive = false });
        _flash = Add(
            new Drawn((sketch, r) => sketch.Fill($"X{r.MidX} {r.MidY} {r.Width * .8f} {r.Width * .3f} 10", Palette.Card)) { Pivot = new(0.5f) });
        foreach (var part in (ReadOnlySpan<Node>)[_rays, _frame, _iconTransform, _mask, _flash])
            part.Fill();
        _rays.IsActive = _flash.IsActive = false;
    }

    public void SetFrame(int rarity)
    {
        Rarity = rarity;
        // Rarity keeps the value as given, and only the look is limited: 7 is shown as 5, and 0 as
        // 1.
        int shown = Math.Clamp(rarity, 1, 5);
        _frame.Rarity = Util.Rarity.Colour(shown);
        _sign.Rarity = shown;
        _sign.IsActive = true;
    }

    public void SetIcon(string address)
    {
        _icon.Show(address);
        // Measured at the time of the call: at 128 the picture is about 84 wide, and it sits 2
        // above the middle.
        float size = Width * .66f;
        _icon.Bounds = SKRect.Create((Width - size) / 2, (Height - size) / 2 - 2, size, size);
    }

    public void SetIconScale(float size) => _iconTransform.Scale = new(size);
    public void SetMaskAlpha(float alpha) => _mask.Opacity = Math.Clamp(alpha, 0, 1);

    /// <summary>A short flash over the icon.</summary>
    public void StartIconEffect() => Run(Flash());

    IEnumerator<Wait> Flash()
    {
        _flash.IsActive = true;
        for (float t = 0; t < 0.2f; t += Time.Delta)
        {
            // Over 0.2 seconds the scale grows from 0.6 to 1 while the opacity falls from 1 to 0.
            _flash.Scale = new(0.6f + 2 * t);
            _flash.Opacity = 1 - t * 5;
            yield return Wait.Frame;
        }
        _flash.IsActive = false;
    }

    public void AppearIcon(AppearIconType type)
    {
        _rays.IsActive = _flash.IsActive = false;
        _frame.IsActive = true;
        if (type == AppearIconType.None)
            return;
        _appearing = type;
        SetIconScale(0);
        SetMaskAlpha(1);
        // The special icon fades in together with its frame, the normal one only grows inside a
        // visible frame.
        _frame.Opacity = type == AppearIconType.Special ? 0 : 1;
        Run(type == AppearIconType.Special ? AppearSpecial() : AppearNormal());
    }

    IEnumerator<Wait> AppearNormal()
    {
        for (float t = 0; t < 0.05f; t += Time.Delta)
        {
            SetIconScale(t / 0.05f);
            yield return Wait.Frame;
        }
        Arrive(SeDefine.IndicateGachaNormalIcon);
    }

    IEnumerator<Wait> AppearSpecial()
    {
        for (float t = 0; t < 0.1f; t += Time.Delta)
        {
            // Shrinks from three times the size to 1: halfway, at 0.05 seconds, it is 3 - 1 = 2.
            SetIconScale(3 - 20 * t);
            _frame.Opacity = t / 0.1f;
            yield return Wait.Frame;
        }
        // The loop stops before t / 0.1 reaches 1, so the last value is set here.
        _frame.Opacity = 1;
        _rays.IsActive = true;
        Arrive(SeDefine.IndicateGachaRareIcon);
    }

    void Arrive(SeDefine sound)
    {
        // Both loops leave the scale just short of 1.
        SetIconScale(1);
        StartIconEffect();
        Director.I.Sound.PlaySe(sound);
        Run(FadeMask());
    }

    IEnumerator<Wait> FadeMask()
    {
        for (float t = 0; t < 0.25f; t += Time.Delta)
        {
            SetMaskAlpha(1 - 4 * t);
            yield return Wait.Frame;
        }
        SetMaskAlpha(0);
        _appearing = AppearIconType.None;
    }

    /// <summary>If it was hidden while it appeared, it can be seen completely when it comes back.</summary>
    protected override void OnDisable()
    {
        // Stands before the check, since StartIconEffect can also flash without any appearance.
        _flash.IsActive = false;
        if (_appearing == AppearIconType.None)
            return;
        SetIconScale(1);
        SetMaskAlpha(0);
        _frame.Opacity = 1;
        // The rays stay only after the special way, as AppearSpecial would have left them.
        _rays.IsActive = _appearing == AppearIconType.Special;
        _appearing = AppearIconType.None;
    }
}
