/*
 * Puts icon, text and badge of a menu row on one sheet of paper, so that they move together when
 * the row is pressed. The base class reports presses through Sunk and enabling through
 * OnEnableChange, and both change the paper.
 */
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>An entry of a menu: a file with an icon and a name, and a badge when something waits behind it. 482 × 78.</summary>
public sealed class MenuItem : PressButton
{
    readonly PaperNode _paper;
    readonly Label _text;
    readonly Badge _badge;

    public Image Icon { get; }

    public MenuItem(string icon, string text, SKColor spine)
    {
        Size = new(482, 78);
        _paper = Add(new PaperNode((sketch, box) => DrawRow(sketch, box, spine)));
        _paper.Fill();
        Icon = _paper.Icon(icon, 32, 11, 55);
        _text = _paper.Write(text, new SKRect(106, 0, 404, 76), new(28, FontWeight.Black) { Wraps = false });
        _badge = _paper.Add(new Badge(412, 38) { IsActive = false });
    }

    /// <summary>
    /// Moves the paper and draws it again, because DrawRow reads Sunk too. At 0.5 the paper lies
    /// 1.5 lower and the last value given to FileRow falls from 4 to 2; the clamp keeps that value
    /// between 0 and 4 if Sunk swings past its ends.
    /// </summary>
    protected override float Sunk { get; set { field = value; _paper.Y = value * 3; _paper.Redraw(); } }

    void DrawRow(Sketch sketch, SKRect box, SKColor spine)
    {
        FileRow.Draw(sketch, box, _paper.In(Palette.Card), _paper.In(spine), 4 * (1 - Math.Clamp(Sunk, 0, 1)));
        sketch.Stroke($"M{box.Right - 32} {box.MidY - 12}l10 11l-10 11", Palette.Stone, 6);
    }

    public void SetMenuCallback(Action? callback) => SetClick(callback);

    public void SetBadge(bool value) => _badge.IsActive = value;

    protected override void OnEnableChange()
    {
        // The paper changes first, since the icon and the text colour are then taken from it.
        _paper.IsGrey = !IsEnable;
        _paper.Match(Icon);
        _text.Colour = _paper.InkOn(Palette.Card);
    }
}
