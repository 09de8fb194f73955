namespace Q8206.Util;

/// <summary>The company's rank on a medal, with a ring that fills on the way to the next one.</summary>
sealed class RankMedal : Drawn
{
    /// <summary>Where the ring begins and ends, as shares of the full circle from its lowest point: the ribbon hides the rest.</summary>
    public const float GaugeMin = 0.18f, GaugeMax = 0.83f;

    const float Start = 155, Round = 360 * (GaugeMax - GaugeMin);

    readonly Label _rank;

    /// <summary>The share of the full circle at which the filled part ends.</summary>
    public float FillAmount { get; set => Set(ref field, value); } = GaugeMin;

    public RankMedal()
    {
        Size = new(108, 110);
        _rank = this.Write("", new SKRect(30, 24, 78, 72), Lettering.Number with { Size = 32, Align = Align.Centre });
        this.Write(ScreenWord.Shell.Rank, new SKRect(22, 78, 86, 104),
            Lettering.Word with { Size = 20, Colour = Palette.Card });
    }

    public string Rank
    {
        set
        {
            _rank.Style = _rank.Style with { Size = value.Length > 2 ? 24 : 32 };
            _rank.Text = value;
        }
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Piece("X54 49 46 41 16", Palette.Yellow, shade: 4, drop: 3);
        Ring(sketch, 1, Palette.Ink, 15);
        Ring(sketch, 1, Palette.Char, 9);
        Ring(sketch, Math.Clamp((FillAmount - GaugeMin) / (GaugeMax - GaugeMin), .01f, 1), Palette.Green, 9);
        sketch.Fill("O54 49 26", Palette.Card);
        sketch.Piece("M12 78H96L88 91L96 105H12L20 91z", Palette.Blue, shade: 0, drop: 3);
    }

    static void Ring(Sketch sketch, float part, SKColor colour, float width)
    {
        using var arc = new SKPathBuilder();
        arc.AddArc(new(21, 16, 87, 82), Start, Round * part);
        using var path = arc.Detach();
        sketch.Stroke(path, colour, width);
    }
}
