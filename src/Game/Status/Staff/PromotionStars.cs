namespace Q8206.OfficeTop;

/// <summary>Five stars, one for each title. Those that an employee has reached are golden.</summary>
sealed class PromotionStars : Node
{
    const int Most = 5;

    readonly Image[] _stars = new Image[Most];

    /// <param name="x">The left edge; <paramref name="y"/> is the upper one.</param>
    /// <param name="size">The size of one star.</param>
    public PromotionStars(float x, float y, float size, int reached = 0)
    {
        Bounds = SKRect.Create(x, y, Most * size, size);
        for (int i = 0; i < Most; i++)
        {
            _stars[i] = this.Icon("star-empty", 0, 0, size);
            _stars[i].Pivot = new(.5f);
            _stars[i].Position = new((i + .5f) * size, size / 2);
        }
        Show(reached);
    }

    public void Show(int reached)
    {
        foreach (var (i, star) in _stars.Index())
            star.Show(i < reached ? "ui/icon/star" : "ui/icon/star-empty");
    }

    /// <summary>The star of a promotion, from 1.</summary>
    public Node this[int promotion] => _stars[promotion - 1];
}
