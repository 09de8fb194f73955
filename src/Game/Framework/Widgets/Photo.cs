namespace Q8206.Util;

/// <summary>A small photograph of somebody, perhaps with a strip of tape that holds it. Best at 66 × 74 to 90 × 96.</summary>
public sealed class Photo : PaperNode
{
    /// <summary>The order is chosen so that no employee has a background in the colour of his own clothes or hair.</summary>
    static readonly SKColor[] Grounds = [Palette.Tint(Palette.Yellow), Palette.Pink, Palette.Mint, Palette.Lilac, Palette.Manila, Palette.Sky];

    /// <summary>Paper around the picture, in widths of the photograph; the lower edge has more.</summary>
    const float Edge = .066f, Foot = .08f;

    readonly Image _bust;

    /// <summary>The id of the person, on which the colour of the background depends.</summary>
    public int Who { get; set => Set(ref field, value); }

    /// <summary>The colour behind a person, which is the same on all photographs, also on those that are baked as a whole.</summary>
    public static SKColor GroundOf(int who) => Grounds[who % Grounds.Length];

    public bool HasTape { get; init; }

    public Photo(int who = 0)
    {
        Pivot = new(.5f);
        _bust = Add(new Image());
        Who = who;
    }

    /// <summary>The picture of head and shoulders; null for an empty photograph.</summary>
    public Picture? Picture
    {
        get => _bust.Picture;
        set
        {
            _bust.Picture = value;
            Place();
        }
    }

    public void ShowEmployee(int id)
    {
        Who = id;
        Picture = Engine.Current.Assets.Find($"ui/bust/employee{id}");
    }

    /// <param name="icon">The name of the worker's icon in the tables.</param>
    public void ShowWorker(int id, string icon)
    {
        Who = id;
        Picture = Engine.Current.Assets.Find($"ui/bust/{icon}");
    }

    protected override void OnGreyChange() => _bust.Grey = IsGrey ? 1 : 0;

    protected override void OnResize()
    {
        base.OnResize();
        Place();
    }

    /// <summary>Puts the person on the lower edge of the picture.</summary>
    void Place()
    {
        if (Picture is not { } picture)
            return;
        var window = Window(new(0, 0, Width, Height));
        float scale = MathF.Min(window.Width / picture.Size.X, window.Height / picture.Size.Y);
        _bust.Bounds = SKRect.Create(window.MidX - picture.Size.X * scale / 2, window.Bottom - picture.Size.Y * scale,
            picture.Size.X * scale, picture.Size.Y * scale);
    }

    static SKRect Window(SKRect r) => new(r.Width * Edge, r.Width * Edge, r.Width * (1 - Edge), r.Height - r.Width * Foot);

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        sketch.Piece(r, 3, 2, Palette.Card, 3, 0, 4);
        sketch.Box(Window(r), 2, In(GroundOf(Who)));
        if (HasTape)
            sketch.Tape(SKRect.Create(r.MidX - 22, -9, 44, 16), Palette.Yellow, 0, 0);
    }
}
