/*
 * Draws a shop tab in two states, chosen and not chosen, and carries the Type by which ShopManager
 * finds the tab to select or to give a badge. Setting IsSelect moves the icon and the text and
 * asks for a redraw; Draw then reads IsSelect again, so the paper and what lies on it shift by the
 * same Low. Taps are answered by the owner.
 */
namespace Q8206.Shop;

/// <summary>One of the tabs above the goods, 204 × 68. The chosen one stands higher and is a part of the page below it.</summary>
public sealed class ShopTabButton : TouchArea
{
    const float Low = 9;

    readonly Drawn _tabImage;
    readonly Image _iconImage;
    readonly Label _tabText;
    readonly Badge _badge;

    public ShopTabButton(ShopManager.ShopType type, string icon, string text)
    {
        Type = type;
        Name = $"Tab{type}";
        _tabImage = Add(new Drawn(Draw));
        _tabImage.Fill();
        // The height given here is provisional. IsSelect sets it, to 12 or 21 for the icon, so the
        // owner has to assign IsSelect once, even if only false.
        _iconImage = this.Icon(icon, 26, 0, 44);
        _tabText = this.Write(text, new SKRect(74, 0, 186, 62), new(26, FontWeight.Black) { Wraps = false });
        _badge = Add(new Badge(180, 8) { IsActive = false });
    }

    public ShopManager.ShopType Type { get; }

    public bool HasBadge { set => _badge.IsActive = value; }

    public bool IsSelect
    {
        get;
        set
        {
            field = value;
            float low = value ? 0 : Low;
            _iconImage.Y = 12 + low;
            _tabText.Y = 4 + low;
            _tabText.Colour = value ? Palette.Ink : Palette.Shade(Palette.Bark, .3f);
            _tabImage.Redraw();
        }
    }

    void Draw(Sketch sketch, SKRect box)
    {
        float top = IsSelect ? 0 : Low, right = box.Right, bottom = box.Bottom;
        var paper = IsSelect ? Palette.Card : Palette.Shade(Palette.Manila, .06f);
        sketch.Piece($"M2 {bottom}L12 {top + 12}Q14 {top} 26 {top}H{right - 26}Q{right - 14} {top} {right - 12} {top + 12}L{right - 2} {bottom}z",
            paper, shade: 0);
        // With a height of 68 this strip runs from 63 to 72, past the lower edge, in the same
        // paper, so that no line parts the chosen tab from the page.
        if (IsSelect)
            sketch.Box(new(5, bottom - 5, right - 5, bottom + 4), 0, paper);
    }
}
