/*
 * Draws a menu row on a sheet, with icon, label and badge as nodes on top of it. DrawSheet paints
 * the background and the arrow, while OnEnableChange adapts the icon and the label.
 */
namespace Q8206.Util;

/// <summary>An entry of a menu, 482 × 78: an icon and a name, and a badge when there is something new behind it.</summary>
public sealed class MenuItem : SheetButton
{
    readonly SKColor _spine;
    readonly Label _text;
    readonly Badge _badge;

    public Image Icon { get; }

    public MenuItem(string icon, string text, SKColor spine) : base(new(482, 78))
    {
        _spine = spine;
        Icon = Sheet.Icon(icon, 32, 11, 55);
        // The label ends at 404, just before the badge at 412, and stays on one line.
        _text = Sheet.Write(text, new SKRect(106, 0, 404, 76), new(28, FontWeight.Black) { Wraps = false });
        _badge = Sheet.Add(new Badge(412, 38) { IsActive = false });
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        FileRow.Draw(sketch, box, Sheet.In(Palette.Card), Sheet.In(_spine), 4 * Lift);
        // An arrow head pointing right: in a box 482 wide its tip is at 460.
        sketch.Stroke($"M{box.Right - 32} {box.MidY - 12}l10 11l-10 11", Palette.Stone, 6);
    }

    public void SetBadge(bool value) => _badge.IsActive = value;

    protected override void OnEnableChange()
    {
        base.OnEnableChange();
        Sheet.Match(Icon);
        _text.Colour = Sheet.InkOn(Palette.Card);
    }
}
