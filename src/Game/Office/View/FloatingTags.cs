namespace Q8206.OfficeTop;

/// <summary>Keeps tags and marks floating over places of the office, at a size at which they can be read.</summary>
public sealed class FloatingTags : Node
{
    /// <summary>How far a tag moves aside to be seen whole at the edge of the screen, and how much room it keeps there.</summary>
    const float MostAside = 40, Gap = 6;

    /// <summary>How far a tag's badge hangs out on its right, before the tag is scaled.</summary>
    const float Badge = 16;

    readonly MoveOfficeCamera _camera;
    readonly List<(Node Tag, Func<Vector2> Place, float Least, float Most)> _tags = [];

    public FloatingTags(MoveOfficeCamera camera)
    {
        _camera = camera;
        Fill();
    }

    /// <param name="place">The place in the office over which it floats. It may move.</param>
    /// <param name="least">Its scale when the office is seen from far away; <paramref name="most"/> is for the closest view.</param>
    public T Float<T>(T tag, Func<Vector2> place, float least, float most) where T : Node
    {
        _tags.Add((tag, place, least, most));
        return Add(tag);
    }

    protected override void OnLateUpdate()
    {
        foreach (var (tag, place, least, most) in _tags)
        {
            tag.Scale = new(Math.Clamp(most / _camera.ScalingCamera, least, most));
            var at = _camera.Office.ToCanvas(place());
            float left = at.X - tag.Pivot.X * tag.Width * tag.Scale.X, right = left + (tag.Width + Badge) * tag.Scale.X;
            at.X += Math.Clamp(Gap - left, 0, MostAside) - Math.Clamp(right + Gap - Width, 0, MostAside);
            tag.Position = at;
        }
    }
}
