/*
 * Shows one received thing, with either an icon on a disc or a portrait at the left, never both.
 * The constructor builds all parts with empty texts and the disc showing; the setters then fill
 * them and switch between the two pictures. Name and quantity share one strip, so setting the
 * quantity also decides how much width the name gets.
 */
namespace Q8206.Util;

/// <summary>A row of <see cref="ItemGetDialog"/>: an item's icon or somebody's portrait, a name, how many.</summary>
public sealed class ItemGet : ReceivedRow
{
    public const float IconMaxSize = 52;
    const float NameLeft = 136, CountRight = 516;

    readonly Node _itemIconObject;
    readonly Photo _characterIconObject;
    readonly Image _itemIconImage;
    readonly Label _itemText, _quantityText;

    /// <param name="who">The employee whose portrait the row shows; 0 for items.</param>
    public ItemGet(int who = 0)
    {
        _itemIconObject = Content.Add(
            new Drawn((sketch, box) => sketch.Fill("O40 40 40", Palette.Tint(Palette.Yellow, .6f))) { Bounds = new(36, 8, 116, 88) });
        _itemIconImage = _itemIconObject.Add(new Image { Pivot = new(.5f), Anchor = new(.5f) });
        _characterIconObject = Content.Add(new Photo(who) { Bounds = new(38, 8, 114, 88), IsActive = false });
        _itemText = Content.Write("", new SKRect(NameLeft, 8, CountRight, 88), new(28, FontWeight.Black) { Wraps = false });
        _itemText.IsRich = true;
        _quantityText = Content.Write("", new SKRect(NameLeft, 8, CountRight, 88), Lettering.Number with { Align = Align.Right });
        _quantityText.IsRich = true;
    }

    public void SetItemIcon(Picture? sprite)
    {
        _itemIconObject.IsActive = true;
        _characterIconObject.IsActive = false;
        _itemIconImage.Picture = sprite;
        if (sprite is null)
            return;
        // Brings the longer side to 52 and keeps the proportions: a picture of 104 by 52 gets the
        // factor 0.5 and becomes 52 by 26. Smaller pictures are enlarged in the same way.
        _itemIconImage.Size = sprite.Size * (IconMaxSize / MathF.Max(sprite.Size.X, sprite.Size.Y));
    }

    public void SetCharacterIcon(Picture? sprite)
    {
        _itemIconObject.IsActive = false;
        _characterIconObject.IsActive = true;
        _characterIconObject.Picture = sprite;
    }

    public void SetItemName(string? name) => _itemText.Text = name ?? "";

    public void SetQuantity(long quantity)
    {
        _quantityText.Text = string.Format(ScriptLocalization.Common.List_MultiplicationMoneyValue, quantity);
        // Has to follow the new text, because the measured number and a gap of 16 are taken off
        // the strip of 380 (516 - 136): a number 64 wide leaves the name 300.
        _itemText.Width = CountRight - NameLeft - _quantityText.Measure().X - 16;
    }
}
