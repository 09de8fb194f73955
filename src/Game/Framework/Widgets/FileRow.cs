/*
 * Lays out a title, a smaller line below it and an optional picture on a drawn sheet with a
 * coloured spine. Changes of text, picture or size go through Arrange, which sets bounds and
 * styles; changes of the spine or the press only redraw the paper.
 */
namespace Q8206.Util;

/// <summary>A row of a list: a file with its coloured spine. Height 88 to 120.</summary>
public class FileRow : TouchArea
{
    readonly PaperNode _paper;
    readonly Label _title, _sub;
    Image? _icon;

    /// <summary>Width kept free on the right for buttons.</summary>
    public float Free { get; init; }
    public SKColor Spine
    {
        get;
        set
        {
            field = value;
            _paper.Redraw();
        }
    } = Palette.Green;

    public FileRow(string title = "", string sub = "")
    {
        _paper = Add(new PaperNode(Draw));
        _paper.Fill();
        _title = Add(new Label(title));
        _sub = Add(new Label(sub));
    }

    public string Title
    {
        get => _title.Text;
        set
        {
            _title.Text = value;
            Arrange();
        }
    }
    public string Sub
    {
        get => _sub.Text;
        set
        {
            _sub.Text = value;
            Arrange();
        }
    }

    /// <summary>The address of the picture before the text.</summary>
    public string? Picture
    {
        get;
        set
        {
            field = value;
            (_icon ??= Add(new Image())).Show(value);
            // Follows Show, because Arrange makes room only if the image has a picture.
            Arrange();
        }
    }

    protected override void OnPressChange() => _paper.Redraw();
    protected override void OnResize() => Arrange();

    void Arrange()
    {
        // Texts can be set before the row has a size; OnResize arranges them later.
        if (Height <= 0)
            return;
        float left = 32, right = Width - 16 - Free;
        if (_icon?.Picture != null)
        {
            // In a row 100 high the picture is 72 wide, and the text moves from 32 to 32 + 72 + 12
            // = 116.
            float size = MathF.Min(72, Height - 24);
            _icon.Bounds = SKRect.Create(left - 2, (Height - size) / 2, size, size);
            _paper.Match(_icon);
            left += size + 12;
        }
        var ink = _paper.InkOn(Palette.Card);
        bool isAlone = Sub == "";
        // Without a second line the title takes the whole height and may wrap. Otherwise, at 100
        // high, it ends at 54 and the other starts at 52.
        _title.Bounds = new(left, 6, right, isAlone ? Height - 6 : Height / 2 + 4);
        _title.Style = new(28, FontWeight.Black) { Colour = ink, Wraps = isAlone };
        _sub.Bounds = new(left, Height / 2 + 2, right, Height - 8);
        _sub.Style = new(22) { Colour = Palette.Mix(ink, Palette.Card, .2f) };
    }

    void Draw(Sketch sketch, SKRect r) => Draw(sketch, r, _paper.In(IsPressed ? Palette.Paper : Palette.Card), _paper.In(Spine), IsPressed ? 0 : 4);

    /// <param name="drop">How far its shadow falls.</param>
    internal static void Draw(Sketch sketch, SKRect r, SKColor paper, SKColor spine, float drop)
    {
        // One sheet serves paper, spine and outline, so their edges agree. The outline is drawn
        // last, or the spine would cover it.
        using var sheet = Cut.Sheet(r, 12, 2);
        sketch.Piece(sheet, paper, ink: 0, drop: drop);
        sketch.FillOn(sheet, new SKRect(0, 0, 18, r.Bottom), spine);
        sketch.Stroke(sheet, Palette.Ink, 4);
    }
}
