namespace Stage;

/// <summary>
/// A picture with its natural size in units. What is drawn may reach out of its box (contours, shadows) or fill less of it;
/// <paramref name="overhang"/> tells how far. With <paramref name="borders"/> it stretches between them, as panels and buttons do.
/// </summary>
public sealed class Picture(Sprite sprite, Vector2 size, Edges overhang = default, Edges borders = default, bool repeats = false)
{
    /// <summary>What is drawn, from the box's upper left corner, at its natural size.</summary>
    readonly Vector2 _corner = new(-overhang.Left, -overhang.Top);
    readonly Vector2 _whole = new(size.X + overhang.Left + overhang.Right, size.Y + overhang.Top + overhang.Bottom);
    readonly bool _isSliced = borders != default, _fillsBox = overhang == default;

    /// <summary>Its part of a texture. Has no texture until the picture has loaded.</summary>
    public Sprite Sprite { get => _sprite; internal set => _sprite = value; }
    Sprite _sprite = sprite;
    public bool IsLoaded => _sprite.Texture is not null;

    public Vector2 Size => size;

    public Edges Overhang => overhang;

    /// <summary>
    /// Draws it in a box of any size whose upper left corner <paramref name="place"/> puts somewhere. Draws nothing until it has loaded.
    /// </summary>
    public void Draw(DrawList list, in Matrix3x2 place, Vector2 box, Rgba colour, Rgba fx = default)
    {
        if (!IsLoaded)
            return;
        if (_isSliced)
        {
            DrawSliced(list, place, box, colour, fx);
            return;
        }
        if (_fillsBox)
        {
            DrawWhole(list, place, box, colour, fx);
            return;
        }
        var (corner, whole) = (_corner, _whole);
        if (box != size)
        {
            var scale = box / size;
            (corner, whole) = (corner * scale, whole * scale);
        }
        var from = place;
        from.Translation = Vector2.Transform(corner, place);
        DrawWhole(list, from, whole, colour, fx);
    }

    void DrawWhole(DrawList list, in Matrix3x2 place, Vector2 whole, Rgba colour, Rgba fx)
    {
        if (IsAskew(place))
            list.SoftQuad(_sprite, place, whole, colour, fx);
        else
            list.Quad(_sprite, place, whole, colour, fx);
    }

    /// <summary>Whether its edges are neither level nor upright. After a quarter turn they are, and what lies side by side has no seams.</summary>
    static bool IsAskew(in Matrix3x2 place)
    {
        float x = MathF.Abs(place.M11), y = MathF.Abs(place.M12);
        return MathF.Min(x, y) > 0.001f * MathF.Max(x, y);
    }

    void DrawSliced(DrawList list, in Matrix3x2 place, Vector2 box, Rgba colour, Rgba fx)
    {
        // Panels smaller than their corners shrink as a whole.
        var shrink = MathF.Min(1, MathF.Min(box.X / (borders.Left + borders.Right), box.Y / (borders.Top + borders.Bottom)));
        var outer = Matrix3x2.CreateScale(shrink) * place;
        box /= shrink;
        var pixels = Sprite.Width / (size.X + overhang.Left + overhang.Right);
        Span<float> fromX = [0, overhang.Left + borders.Left, overhang.Left + size.X - borders.Right, overhang.Left + size.X + overhang.Right];
        Span<float> fromY = [0, overhang.Top + borders.Top, overhang.Top + size.Y - borders.Bottom, overhang.Top + size.Y + overhang.Bottom];
        Span<float> toX = [-overhang.Left, borders.Left, box.X - borders.Right, box.X + overhang.Right];
        Span<float> toY = [-overhang.Top, borders.Top, box.Y - borders.Bottom, box.Y + overhang.Bottom];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                int x = (int)MathF.Round(fromX[column] * pixels), y = (int)MathF.Round(fromY[row] * pixels);
                var part = Sprite with
                {
                    X = Sprite.X + x,
                    Y = Sprite.Y + y,
                    Width = (int)MathF.Round(fromX[column + 1] * pixels) - x,
                    Height = (int)MathF.Round(fromY[row + 1] * pixels) - y,
                };
                var to = new Vector2(toX[column + 1] - toX[column], toY[row + 1] - toY[row]);
                if (to.X <= 0 || to.Y <= 0)
                    continue;
                // Perforations and torn edges must not be stretched.
                var across = repeats && column == 1 ? Copies(to.X, part.Width / pixels) : 1;
                var down = repeats && row == 1 ? Copies(to.Y, part.Height / pixels) : 1;
                to /= new Vector2(across, down);
                for (var i = 0; i < across * down; i++)
                    list.Quad(part, Matrix3x2.CreateTranslation(toX[column] + i % across * to.X, toY[row] + i / across * to.Y) * outer,
                        to, colour, fx);
            }
        }
    }

    static int Copies(float length, float piece) => Math.Max(1, (int)MathF.Round(length / piece));
}
