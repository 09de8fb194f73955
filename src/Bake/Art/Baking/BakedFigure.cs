using SkiaSharp;

namespace Bake.Art;

/// <summary>A picture that hangs on a bone.</summary>
public sealed record Layer(string Bone, Placed Picture);

/// <summary>A figure as the game keeps it: a skeleton, pictures in drawing order, motions.</summary>
/// <param name="Layers">By mood, "" for all that are missing; only the head's pictures differ between them.</param>
/// <param name="Lift">How high the figure is drawn above the ground, so that its contour stands on it.</param>
public sealed record BakedFigure(Skeleton Skeleton, float Lift, Dictionary<string, Layer[]> Layers, Dictionary<string, Clip> Motions)
{
    /// <summary>Draws every part of a figure at rest, contour and papers apart.</summary>
    public static BakedFigure Bake(Atlas atlas, string name, IReadOnlyDictionary<string, Rig> moods, Dictionary<string, Clip> motions)
    {
        var layers = new Dictionary<string, Layer[]>();
        foreach (var (mood, rig) in moods)
        {
            var box = SKRect.Inflate(rig.Bounds(new Dictionary<string, Joint>()), 80, 80);
            layers[mood] =
            [
                .. from drawn in rig.DrawingOrder().Index()
                   let part = drawn.Item.Part
                   let picture = atlas.Add($"{name}{mood} {drawn.Index} {part.Bone}", box, canvas => rig.Draw(canvas, part, SKMatrix.Identity, drawn.Item.Contour))
                   where picture != null
                   select new Layer(part.Bone, picture),
            ];
        }
        var first = moods.Values.First();
        return new(first.Skeleton, first.Contour, layers, motions);
    }

    /// <summary>What the game does each frame.</summary>
    /// <param name="scale">Pixels of the atlas for one unit.</param>
    public void Draw(SKCanvas canvas, SKImage atlas, IReadOnlyDictionary<string, Sprite> sprites, float scale, Moment moment)
    {
        var placed = Skeleton.Solve(Motions[moment.Motion].At(moment.Time));
        foreach (var (bone, picture) in Layers.GetValueOrDefault(moment.Mood, Layers[""]))
        {
            var sprite = sprites[picture.Sprite];
            canvas.Save();
            canvas.Translate(0, -Lift);
            canvas.Concat(placed[bone]);
            canvas.DrawImage(atlas, SKRect.Create(sprite.X, sprite.Y, sprite.Width, sprite.Height),
                SKRect.Create(picture.Left, picture.Top, sprite.Width / scale, sprite.Height / scale), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.Restore();
        }
    }
}
