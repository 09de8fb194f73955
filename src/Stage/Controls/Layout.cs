namespace Stage;

/// <summary>
/// Gives its active children their places. It works only when one of them, or its own size, has changed, at the end of the frame;
/// <see cref="ArrangeNow"/> is for those who need the result at once.
/// </summary>
public abstract class Layout : Node
{
    bool _isDirty = true, _isArranging;
    internal bool IsQueued;

    /// <summary>Free room inside its edges.</summary>
    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>Between neighbours.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Takes the size that its content needs.</summary>
    public bool Fits { get; set => Set(ref field, value); } = true;

    protected override void OnResize() => Mark();
    protected override void OnChildrenChanged() => Mark();
    protected override void OnEnable()
    {
        if (_isDirty)
            Mark();
    }

    /// <summary>Sets what its children's places follow from.</summary>
    protected void Set<T>(ref T part, T value)
    {
        part = value;
        Mark();
    }

    protected void Mark()
    {
        if (_isArranging)
            return;
        _isDirty = true;
        if (IsShown && !IsQueued)
            Engine.Current.Layouts.Add(this);
    }

    public void ArrangeNow()
    {
        foreach (var child in Children)
            if (child is Layout { _isDirty: true } layout)
                layout.ArrangeNow();
        if (!_isDirty)
            return;
        (_isDirty, _isArranging) = (false, true);
        try
        {
            Arrange();
        }
        finally
        {
            _isArranging = false;
        }
    }

    protected abstract void Arrange();

    protected static void Place(Node child, float x, float y, Vector2 size)
    {
        child.Size = size;
        child.Anchor = default;
        child.Position = new Vector2(x, y) + child.Pivot * size;
    }
}

/// <summary>Children one below the other.</summary>
public class Column : Layout
{
    /// <summary>Where narrower children stand, from 0 at the left to 1 at the right.</summary>
    public float Across { get; set => Set(ref field, value); }

    protected override void Arrange()
    {
        float height = -Spacing.Y, widest = 0;
        foreach (var child in Children)
        {
            if (!child.IsActive)
                continue;
            height += child.Height + Spacing.Y;
            widest = MathF.Max(widest, child.Width);
        }
        if (Fits)
            Size = new(Padding.Left + widest + Padding.Right, Padding.Top + MathF.Max(height, 0) + Padding.Bottom);
        float room = Width - Padding.Left - Padding.Right, top = Padding.Top;
        foreach (var child in Children)
        {
            if (!child.IsActive)
                continue;
            Place(child, Padding.Left + (room - child.Width) * Across, top, child.Size);
            top += child.Height + Spacing.Y;
        }
    }
}

/// <summary>Children in cells of one size, row by row.</summary>
public class Grid : Layout
{
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100);

    /// <summary>Cells a row; 0 takes as many as its width holds.</summary>
    public int Columns { get; set => Set(ref field, value); }

    protected override void Arrange()
    {
        float width = Width - Padding.Left - Padding.Right;
        int columns = Columns > 0 ? Columns : Math.Max(1, (int)((width + Spacing.X) / (Cell.X + Spacing.X))), count = 0;
        foreach (var child in Children)
        {
            if (!child.IsActive)
                continue;
            var (row, column) = Math.DivRem(count++, columns);
            Place(child, Padding.Left + column * (Cell.X + Spacing.X), Padding.Top + row * (Cell.Y + Spacing.Y), Cell);
        }
        if (!Fits)
            return;
        int rows = (count + columns - 1) / columns;
        Size = new(Columns > 0 ? Padding.Left + Padding.Right + columns * (Cell.X + Spacing.X) - Spacing.X : Width,
            Padding.Top + Padding.Bottom + Math.Max(0, rows * (Cell.Y + Spacing.Y) - Spacing.Y));
    }
}

/// <summary>The layouts that something has changed in.</summary>
sealed class Layouts
{
    readonly List<Layout> _waiting = [];

    public void Add(Layout layout)
    {
        layout.IsQueued = true;
        _waiting.Add(layout);
    }

    /// <summary>Until all are at rest: a child that grows may change those above it.</summary>
    public void Arrange()
    {
        for (int i = 0; i < _waiting.Count && i < 10_000; i++)
        {
            var layout = _waiting[i];
            layout.IsQueued = false;
            if (!layout.IsGone)
                layout.ArrangeNow();
        }
        _waiting.Clear();
    }
}
