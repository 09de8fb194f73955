namespace Q8206.World.Sugoroku.Dice;

/// <summary>
/// A cube of paper with rounded edges that can be turned any way. It is seen from where the board is seen: its upper face is the largest.
/// The x axis points right, y down, z towards the player.
/// </summary>
public sealed class SolidDie : Node
{
    /// <summary>Half the cube without its rounded edge, and that edge, as parts of half the die.</summary>
    const float Core = 0.78f, Round = 0.26f;

    const float Ink = 6;

    /// <summary>The side edge of a square on the board tells how far it is tilted.</summary>
    const float Tilt = 0.574f, Yaw = -0.38f;

    /// <summary>Faces 1 to 6: the way out and the way to the right of the eyes.</summary>
    static readonly (Vector3 Out, Vector3 Right)[] Faces =
    [
        (Vector3.UnitZ, Vector3.UnitX), (Vector3.UnitY, Vector3.UnitX), (Vector3.UnitX, Vector3.UnitY),
        (-Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitY, Vector3.UnitX), (-Vector3.UnitZ, Vector3.UnitX),
    ];

    readonly Sketch[] _faces = [new(), new(), new(), new(), new(), new()];
    SKColor _paper;

    public SolidDie() => Pivot = new(0.5f);

    /// <summary>How it lies on the table; seen from above with the one on top when nothing turns it.</summary>
    public Quaternion Turn { get; set; } = Quaternion.Identity;

    /// <summary>Only 1 to 3, each twice, on red paper.</summary>
    public void Show(bool isLower)
    {
        _paper = isLower ? Palette.Red : Palette.Card;
        for (int i = 0; i < 6; i++)
        {
            int number = isLower && i > 2 ? 6 - i : i + 1;
            _faces[i].Begin(0.7f);
            _faces[i].Box(new(-97, -97, 97, 97), 36, _paper);
            _faces[i].Stroke("B-92 -92 184 184 32", Palette.Tint(_paper, isLower ? .25f : .6f), 5);
            _faces[i].Fill(Pips.Of(number, 0, 0, 1), isLower ? Palette.Card : number == 1 ? Palette.Red : Palette.Ink);
        }
    }

    /// <summary>The turn with which a number lies on top.</summary>
    public static Quaternion Up(int number)
    {
        const float quarter = MathF.PI / 2;
        var up = number switch
        {
            2 => Quaternion.CreateFromAxisAngle(Vector3.UnitX, quarter),
            3 => Quaternion.CreateFromAxisAngle(Vector3.UnitY, -quarter),
            4 => Quaternion.CreateFromAxisAngle(Vector3.UnitY, quarter),
            5 => Quaternion.CreateFromAxisAngle(Vector3.UnitX, -quarter),
            6 => Quaternion.CreateFromAxisAngle(Vector3.UnitX, 2 * quarter),
            _ => Quaternion.Identity,
        };
        return Quaternion.Concatenate(up, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Yaw));
    }

    /// <summary>The number that lies on top.</summary>
    public int Top => 1 + Array.FindIndex(Faces, face => Vector3.Transform(face.Out, Turn).Z > 0.9f);

    protected override void OnDraw(Painter painter)
    {
        var turn = Quaternion.Concatenate(Turn, Quaternion.CreateFromAxisAngle(Vector3.UnitX, Tilt));
        float half = Width / 2;
        Span<Vector2> corners = stackalloc Vector2[8];
        for (int i = 0; i < 8; i++)
        {
            var corner = Vector3.Transform(new Vector3(i % 2 * 2 - 1, i / 2 % 2 * 2 - 1, i / 4 * 2 - 1) * Core * half, turn);
            corners[i] = new Vector2(half) + new Vector2(corner.X, corner.Y);
        }
        Span<Vector2> hull = stackalloc Vector2[8];
        hull = hull[..Wrap(corners, hull)];
        Fill(painter, hull, Round * half + Ink, Palette.Ink);
        Fill(painter, hull, Round * half, Palette.Shade(_paper, .1f));
        for (int i = 0; i < 6; i++)
        {
            Vector3 outward = Vector3.Transform(Faces[i].Out, turn), right = Vector3.Transform(Faces[i].Right, turn);
            if (outward.Z < 0.02f)
                continue;
            var down = Vector3.Transform(Vector3.Cross(Faces[i].Out, Faces[i].Right), turn);
            var place = new Matrix3x2(right.X, right.Y, down.X, down.Y, 0, 0) * (half / 100);
            place.Translation = new Vector2(half) + new Vector2(outward.X, outward.Y) * half;
            _faces[i].Draw(painter.List, painter.Blank, place * painter.Box, Palette.Shade(SKColors.White, Tone(outward)));
        }
    }

    /// <summary>Light comes from the upper left.</summary>
    static float Tone(Vector3 outward) => Math.Clamp(.1f + outward.Y * .14f + outward.X * .07f - outward.Z * .08f, 0, .26f);

    /// <summary>The corners on the outside, in order round the die.</summary>
    static int Wrap(ReadOnlySpan<Vector2> points, Span<Vector2> hull)
    {
        int first = 0, count = 0;
        for (int i = 1; i < points.Length; i++)
            if (points[i].X < points[first].X)
                first = i;
        int at = first;
        do
        {
            hull[count++] = points[at];
            int next = at == 0 ? 1 : 0;
            for (int i = 0; i < points.Length; i++)
            {
                Vector2 a = points[next] - points[at], b = points[i] - points[at];
                float turn = a.X * b.Y - a.Y * b.X;
                if (turn < -1e-3f || MathF.Abs(turn) <= 1e-3f && b.LengthSquared() > a.LengthSquared())
                    next = i;
            }
            at = next;
        }
        while (at != first && count < hull.Length);
        return count;
    }

    /// <summary>Fills a hull that is grown by a round edge, with a soft border of a pixel.</summary>
    static void Fill(Painter painter, ReadOnlySpan<Vector2> hull, float grow, Rgba colour)
    {
        const int arc = 5;
        int count = hull.Length * arc;
        float soft = 0.5f / new Vector2(painter.Box.M11, painter.Box.M12).Length();
        Span<Vertex> vertices = stackalloc Vertex[1 + 2 * 8 * arc];
        Span<int> indices = stackalloc int[9 * 8 * arc];
        vertices[0] = new() { Position = (hull[0] + hull[hull.Length / 2]) / 2, Color = colour };
        for (int i = 0, n = 0; i < hull.Length; i++)
        {
            Vector2 at = hull[i], before = at - hull[(i + hull.Length - 1) % hull.Length], after = hull[(i + 1) % hull.Length] - at;
            float from = MathF.Atan2(-before.X, before.Y), way = MathF.IEEERemainder(MathF.Atan2(-after.X, after.Y) - from, MathF.Tau);
            for (int k = 0; k < arc; k++, n++)
            {
                float angle = from + way * k / (arc - 1);
                var outward = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
                vertices[1 + 2 * n] = new() { Position = at + outward * (grow - soft), Color = colour };
                vertices[2 + 2 * n] = new() { Position = at + outward * (grow + soft) };
            }
        }
        for (int n = 0; n < count; n++)
        {
            int a = 1 + 2 * n, b = 1 + 2 * ((n + 1) % count);
            ReadOnlySpan<int> piece = [0, a, b, a, a + 1, b, b, a + 1, b + 1];
            piece.CopyTo(indices[(9 * n)..]);
        }
        painter.List.Mesh(painter.Blank, vertices[..(1 + 2 * count)], indices[..(9 * count)], painter.Box, Rgba.White);
    }
}
