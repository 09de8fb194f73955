using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>A small photograph of somebody, perhaps with a strip of tape that holds it. Best at 66 × 74 to 90 × 96.</summary>
public sealed class Photo : Drawn
{
    static readonly SKColor[] Grounds = [Palette.Sky, Palette.Mint, Palette.Tint(Palette.Yellow), Palette.Pink, Palette.Lilac, Palette.Manila];

    readonly Image _head;

    /// <summary>Each has a background of his own.</summary>
    public int Who
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    public bool HasTape { get; init; }

    public Photo(int who = 0)
    {
        Pivot = new(.5f);
        _head = Add(new Image());
        Who = who;
    }

    /// <summary>The head; the photograph stays empty without one.</summary>
    public Picture? Picture { get => _head.Picture; set => _head.Picture = value; }

    protected override void OnResize()
    {
        base.OnResize();
        float size = Width * .84f;
        _head.Bounds = SKRect.Create((Width - size) / 2, Height * .49f - size / 2, size, size);
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        sketch.Piece(r, 3, 2, Palette.Card, 3, 0, 4);
        float edge = r.Width * .1f;
        sketch.Box(new(edge, edge, r.Right - edge, r.Bottom - edge * 1.4f), 2, Grounds[Who % Grounds.Length]);
        if (HasTape)
            sketch.Tape(SKRect.Create(r.MidX - 22, -9, 44, 16), Palette.Yellow, 0, 0);
    }
}
