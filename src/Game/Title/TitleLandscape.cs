namespace Q8206.Title;

/// <summary>
/// The parts of the title's landscape that may be seen only once, although the landscape repeats: the sun and an open locker. Their pictures include
/// what is around them, and fit exactly over the landscape.
/// </summary>
public static class Landmarks
{
    public static readonly SKRect Locker = new(940, 561, 1190, 851);

    public static SKRect SunOf(TitleType time) => time switch
    {
        TitleType.Noon => new(952, -1, 1084, 133),
        TitleType.Evening => new(196, 365, 464, 635),
        _ => new(182, 1, 318, 139),
    };
}

/// <summary>The moor as it goes by. It repeats, but has one sun and one open locker, however wide the window is.</summary>
sealed class TitleLandscape : Node
{
    /// <summary>Where its upper edge lies on a window of the usual shape.</summary>
    public const float Top = -125;

    /// <summary>By how much the landscape moves in a frame, as a share of its width.</summary>
    const float ScrollSpeed = 0.0005f;

    readonly Image _moor;
    readonly (Image Picture, SKRect Place)[] _landmarks;
    float _drift;

    /// <param name="start">How far it has moved at the beginning, in units.</param>
    public TitleLandscape(TitleType time, float start)
    {
        string name = $"title/{time.ToString().ToLowerInvariant()}";
        _drift = start;
        _moor = Add(new Image(name) { IsTiled = true });
        _moor.Fill();
        _landmarks = [(Add(new Image($"{name}-sun")), Landmarks.SunOf(time)), (Add(new Image($"{name}-locker")), Landmarks.Locker)];
    }

    /// <summary>By how many units it moves in a frame.</summary>
    public float Step => ScrollSpeed * (_moor.Picture?.Size.X ?? 0);

    protected override void OnUpdate()
    {
        if (_moor.Picture is not { Size.X: var tile })
            return;
        float round = tile * MathF.Ceiling((Width + Landmarks.Locker.Width) / tile);
        _drift = (_drift + Step) % round;
        float shift = (Width - Canvas.Least.X) / 2 - _drift;
        _moor.Shift = new(shift, 0);
        foreach (var (picture, place) in _landmarks)
        {
            float x = (shift + place.Left + 2 * round) % round;
            picture.Position = new(x + place.Width > round ? x - round : x, place.Top - Top);
        }
    }
}
