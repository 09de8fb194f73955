namespace Q8206.World.Sugoroku.Map;

/// <summary>
/// Small things that the wind carries over the land, other ones in each world. What leaves the view on one side comes in again on the other,
/// so that a few are enough for the largest board.
/// </summary>
sealed class Breeze : Node
{
    const int Things = 24;

    /// <summary>Units of pictures in a second, to the right and down.</summary>
    static readonly Vector2 Wind = new(38, -16);

    /// <summary>The field in which they fly, for the nearest view: a little larger than the farthest.</summary>
    const float Field = UI.CameraManager.ScalingMax / UI.CameraManager.ScalingMin + 0.1f;

    const string Leaf = "M0 9Q7 -2 24 1Q21 15 9 14Q4 14 0 9z", Scrap = "M2 3L18 0L20 11L4 14z", Flake = "O9 9 6", Spark = "O6 6 3.5",
        Note = "M2 2H19V14L14 19H2z", Plane = "M0 10L30 0L12 18L11 12z";

    static readonly (string Shape, SKColor[] Colours)[] Worlds =
    [
        (Leaf, [Palette.Leaf, Palette.Manila]),
        (Scrap, [Palette.Manila]),
        (Flake, [Palette.White]),
        (Scrap, [Palette.Pink, Palette.Yellow, Palette.Mint, Palette.Sky]),
        (Plane, [Palette.White]),
        (Note, [Palette.Yellow, Palette.Pink, Palette.Mint]),
        (Spark, [Palette.Yellow]),
        (Flake, [Palette.PaperShade]),
        (Plane, [Palette.Card, Palette.Pink]),
        (Spark, [Palette.Red, Palette.Orange]),
    ];

    readonly SugorokuMap _map;

    public Breeze(SugorokuMap map, int world)
    {
        (_map, SortOrder) = (map, SugorokuMap.EffectOrder);
        var (shape, colours) = Worlds[world - 1];
        for (int i = 0; i < Things; i++)
        {
            var colour = colours[i % colours.Length];
            Add(new Drawn((sketch, _) => sketch.Piece(shape, colour, 2.5f, 0)) { Size = new(24, 20), Pivot = new(0.5f) });
        }
    }

    protected override void OnUpdate()
    {
        Position = _map.Camera.Position;
        var field = _map.Size * Field;
        float sway = Phase(4.8f) * MathF.Tau, turn = Phase(5.7f) * MathF.Tau;
        for (int i = 0; i < Things; i++)
        {
            var across = field / Wind / (0.8f + i % 5 * 0.1f); // in seconds
            var flown = new Vector2(i * 0.755f + Phase(across.X), i * 0.57f + Phase(across.Y)) * field;
            var place = flown + new Vector2(0, 14 * MathF.Sin(sway + i)) - Position * _map.Unit;
            Children[i].Position = place - field * new Vector2(MathF.Floor(place.X / field.X), MathF.Floor(place.Y / field.Y)) - field / 2;
            Children[i].Rotation = 30 * MathF.Sin(turn + 2 * i);
        }

        static float Phase(float seconds) => Animator.Phase(seconds, isScaled: true);
    }
}
