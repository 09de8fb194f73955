using System.Numerics;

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
    public Edges Padding
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    /// <summary>Between neighbours.</summary>
    public Vector2 Spacing
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    /// <summary>Takes the size that its content needs.</summary>
    public bool Fits
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    } = true;

    protected override void OnResize() => Mark();
    protected override void OnChildrenChanged() => Mark();
    protected override void OnEnable()
    {
        if (_isDirty)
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

/// <summary>Children one after the other.</summary>
public abstract class Strip(bool isVertical) : Layout
{
    /// <summary>Where thinner children stand across the line, 0 to 1; below 0 they are stretched.</summary>
    public float Across
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    /// <summary>Where the children stand together when there is room left along the line, 0 to 1.</summary>
    public float Along
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    /// <summary>(along, across) to (x, y) and back.</summary>
    Vector2 Turn(Vector2 v) => isVertical ? new(v.Y, v.X) : v;

    protected override void Arrange()
    {
        Vector2 before = Turn(new(Padding.Left, Padding.Top)), after = Turn(new(Padding.Right, Padding.Bottom));
        float gap = Turn(Spacing).X, length = -gap, thickest = 0;
        foreach (var child in Children)
        {
            if (!child.IsActive)
                continue;
            var size = Turn(child.Size);
            length += size.X + gap;
            thickest = MathF.Max(thickest, size.Y);
        }
        var own = Turn(Size);
        if (Fits)
        {
            own = new(before.X + MathF.Max(length, 0) + after.X, Across < 0 && own.Y > 0 ? own.Y : before.Y + thickest + after.Y);
            Size = Turn(own);
        }
        var room = own - before - after;
        float at = before.X + MathF.Max(room.X - length, 0) * Along;
        foreach (var child in Children)
        {
            if (!child.IsActive)
                continue;
            var size = Turn(child.Size);
            if (Across < 0)
                size.Y = room.Y;
            var corner = Turn(new(at, before.Y + (room.Y - size.Y) * MathF.Max(Across, 0)));
            Place(child, corner.X, corner.Y, Turn(size));
            at += size.X + gap;
        }
    }
}

public class Row() : Strip(isVertical: false);

public class Column() : Strip(isVertical: true);

/// <summary>Children in cells of one size, row by row.</summary>
public class Grid : Layout
{
    public Vector2 Cell
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    } = new(100);

    /// <summary>Cells a row; 0 takes as many as its width holds.</summary>
    public int Columns
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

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
