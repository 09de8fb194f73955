namespace Stage;

/// <summary>
/// Covers its box with one colour, or with a photograph, in the order that a grey picture gives: its dark places first. At 0 it is not there, at 1
/// it covers all.
/// </summary>
public sealed class Cover : Node, IColoured
{
    /// <summary>Half the range of greys over which an edge is softened.</summary>
    const float Softness = 0.006f;

    /// <summary>How dark photographs are: what they show can't be touched any more.</summary>
    static readonly Rgba Shade = Rgba.Of(0.6f, 0.6f, 0.6f);

    Dissolve[] _cuts = [];
    ITexture? _photo;

    public Rgba Colour { get; set; } = new(0, 0, 0, 255);

    /// <summary>What is seen of the cut, from the cover outwards; widths count in greys.</summary>
    public (float Width, Rgba Colour)[] Edge { get; init; } = [];

    /// <summary>The grey picture, upright; over a wide box it lies on its side. Without one the cover comes all at once.</summary>
    public ITexture? Mask
    {
        get => _cuts is [var cut, ..] ? cut.Mask : null;
        set => _cuts = value is null ? [] : [.. Enumerable.Range(0, Edge.Length + 1).Select(_ => new Dissolve(value) { IsDarkFirst = true })];
    }

    public float Range { get; set; }

    /// <summary>From now on it covers the window with what is seen there, until it is hidden.</summary>
    public void KeepPicture()
    {
        _photo?.Dispose();
        _photo = null;
        try
        {
            _photo = Engine.Current.Photograph();
        }
        catch (Exception error)
        {
            Fault.Report(error); // its colour covers, too
        }
    }

    protected override void OnDisable()
    {
        _photo?.Dispose();
        _photo = null;
    }

    protected internal override void OnDraw(Painter painter)
    {
        if (Range <= 0)
            return;
        if (Range < 1 && _cuts.Length > 0)
            Cut(painter);
        else
            Fill(painter);
    }

    void Fill(Painter painter)
    {
        if (_photo is { } photo)
            painter.List.Quad(new(photo, 0, 0, photo.Width, photo.Height), painter.Box, Size, Shade);
        else
            painter.Fill(default, Size, Colour);
    }

    void Cut(Painter painter)
    {
        float all = 1 + 2 * Softness;
        foreach (var (width, _) in Edge)
            all += width;
        float threshold = Range * all - Softness;
        for (int i = Edge.Length; i >= 0; i--)
        {
            (_cuts[i].Threshold, _cuts[i].IsLying) = (threshold, Width > Height);
            painter.List.Dissolve = _cuts[i];
            if (i == 0)
            {
                Fill(painter);
                continue;
            }
            painter.Fill(default, Size, Edge[i - 1].Colour);
            threshold -= Edge[i - 1].Width;
        }
        painter.List.Dissolve = null;
    }
}
