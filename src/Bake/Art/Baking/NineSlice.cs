using SkiaSharp;

namespace Bake.Art;

/// <summary>Borders that keep their size when a picture is stretched. TileX: repeat the upper and lower edge instead of stretching them.</summary>
public sealed record Slice(float Left, float Top, float Right, float Bottom, bool TileX = false);

/// <summary>A small picture of a panel or button that is stretched to any size.</summary>
public sealed record NineSlice(Placed Picture, Slice Borders)
{
    /// <summary>Draws the smallest panel with such borders.</summary>
    public static NineSlice Bake(Atlas atlas, string name, Slice borders, Action<SKCanvas, SKRect> draw)
    {
        var panel = new SKRect(0, 0, borders.Left + borders.Right + 16, borders.Top + borders.Bottom + 16);
        // Contour and shadow reach out of the panel.
        return new(atlas.Add(name, SKRect.Inflate(panel, 14, 14), canvas => draw(canvas, panel))!, borders);
    }

    /// <summary>What the game does: nine pieces of the atlas, of which only the middle ones change their size.</summary>
    /// <param name="scale">Pixels of the atlas for one unit.</param>
    public void Draw(SKCanvas canvas, SKImage atlas, Sprite sprite, float scale, SKRect to)
    {
        var (wide, high) = (sprite.Width / scale, sprite.Height / scale);
        // How far the picture reaches beyond the panel on each side.
        var (left, top) = (-Picture.Left, -Picture.Top);
        var (right, bottom) = (wide - left - Borders.Left - Borders.Right - 16, high - top - Borders.Top - Borders.Bottom - 16);
        float[] fromX = [0, left + Borders.Left, wide - right - Borders.Right, wide];
        float[] fromY = [0, top + Borders.Top, high - bottom - Borders.Bottom, high];
        float[] toX = [to.Left - left, to.Left + Borders.Left, to.Right - Borders.Right, to.Right + right];
        float[] toY = [to.Top - top, to.Top + Borders.Top, to.Bottom - Borders.Bottom, to.Bottom + bottom];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var from = new SKRect(sprite.X + fromX[column] * scale, sprite.Y + fromY[row] * scale, sprite.X + fromX[column + 1] * scale,
                    sprite.Y + fromY[row + 1] * scale);
                var width = toX[column + 1] - toX[column];
                var tiles = Borders.TileX && column == 1 ? Math.Max(1, (int)MathF.Round(width * scale / from.Width)) : 1;
                for (var i = 0; i < tiles; i++)
                    canvas.DrawImage(atlas, from, SKRect.Create(toX[column] + i * width / tiles, toY[row], width / tiles, toY[row + 1] - toY[row]),
                        new SKSamplingOptions(SKFilterMode.Linear));
            }
        }
    }
}
