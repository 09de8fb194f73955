using Q8206.Network;

namespace Q8206.Util;

/// <summary>A neutral symbol for a service with which players sign in; (x, y) is its middle.</summary>
sealed class SignInMark : PaperNode
{
    readonly SKColor _paper;

    public SignInMark(OAuth2AccountType type, float x, float y, float radius)
    {
        _paper = type == OAuth2AccountType.Google ? Palette.Blue : Palette.Char;
        Bounds = new(x - radius, y - radius, x + radius, y + radius);
        this.Write(type == OAuth2AccountType.Google
            ? "G" : "A", new SKRect(0, -2, Width, Height - 2), Lettering.Word with { Size = radius * 1.25f, Colour = Palette.Card });
    }

    protected override void OnSketch(Sketch sketch, SKRect r) =>
        sketch.Piece($"O{r.MidX} {r.MidY} {r.MidX}", IsGrey ? Palette.Stone : _paper, shade: 0);
}

/// <summary>A wide button with a mark or an icon on its left. 472 × 92.</summary>
class SignInButton : LabelButton
{
    static readonly TextStyle Letters = Lettering.Word with { Size = 30, Align = Align.Left };

    readonly Label _text;
    readonly SignInMark? _mark;
    readonly Image _check;

    public SignInButton(float left, float top, string text, OAuth2AccountType type = OAuth2AccountType.None, string? icon = null) : base("")
    {
        Bounds = SKRect.Create(left, top, 472, 92);
        var face = BackImage.Top;
        if (type != OAuth2AccountType.None)
            _mark = face.Add(new SignInMark(type, 56, 42, 25));
        if (icon != null)
            face.Icon(icon, 30, 16, 52);
        _text = face.Write(text, new SKRect(100, 0, 438, 84), Letters);
        _check = face.Icon("check", 386, 14, 60);
        _check.IsActive = false;
    }

    public override void SetText(string text) => _text.Text = text;

    /// <summary>Whether the account is linked. The button is grey and ticked then, but can still be pressed, which removes the link.</summary>
    public bool IsLinked
    {
        set
        {
            _check.IsActive = BackImage.IsGrey = value;
            if (_mark != null)
                _mark.IsGrey = value;
            _text.Colour = BackImage.InkOn(Palette.Card);
        }
    }
}

/// <summary>A way into moving, as a large file with an icon, a name and a line that explains it. 496 × 138.</summary>
sealed class MoveButton : PressButton
{
    readonly PaperNode _paper;
    readonly Image _icon;
    readonly Label _title, _line;
    readonly SignInMark[] _marks;

    public MoveButton(float left, float top, string icon, string title, string line, bool hasMarks = false)
    {
        Name = icon;
        Bounds = SKRect.Create(left, top, 496, 138);
        _paper = Add(new PaperNode((sketch, box) =>
            FileRow.Draw(sketch, box, _paper!.In(Palette.Card), _paper.In(Palette.Green), 4 * (1 - Math.Clamp(Sunk, 0, 1)))));
        _paper.Fill();
        _icon = _paper.Icon(icon, 32, 30, 76);
        _title = _paper.Write(title, new SKRect(128, 22, 398, 72), new(30, FontWeight.Black) { Wraps = false });
        _line = _paper.Write(line, new SKRect(128, 74, 484, 114), new(22) { Wraps = false });
        _marks = hasMarks
            ? [_paper.Add(new SignInMark(OAuth2AccountType.Google, 412, 46, 22)),
            _paper.Add(new SignInMark(OAuth2AccountType.Apple, 462, 46, 22))] : [];
    }

    protected override void OnSink(float depth)
    {
        _paper.Y = depth * 3;
        _paper.Redraw();
    }

    protected override void OnEnableChange()
    {
        _paper.IsGrey = !IsEnable;
        _paper.Match(_icon);
        _title.Colour = _line.Colour = _paper.InkOn(Palette.Card);
        foreach (var mark in _marks)
            mark.IsGrey = !IsEnable;
    }
}
