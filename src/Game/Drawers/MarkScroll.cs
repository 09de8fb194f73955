namespace Q8206.Drawers;

/// <summary>An item of a list that can be marked.</summary>
[NothingLeadsHere]
public abstract class MarkItem : SheetButton
{
    protected MarkItem(Vector2 size) : base(size) => IsSe = IsCover = false; // no pause after a tap: the next item may be tapped at once

    public int ItemId { get; protected set; }

    public abstract bool IsSelected { get; set; }

    /// <summary>Whether it can be tapped.</summary>
    public virtual bool IsOpen => true;

    /// <summary>Other buttons turn grey when they cannot be tapped; this one stays as it is.</summary>
    protected override void OnEnableChange() { }
}

/// <summary>
/// A list with five items in a row. Items that scroll out of sight lose their marks, so that nothing happens to what the player does not see.
/// </summary>
[NothingLeadsHere]
public abstract class MarkScroll<T> : CommonInfiniteScroll<T> where T : MarkItem
{
    /// <summary>The list is laid out for a whole page; on a card, which is narrower, it is scaled down.</summary>
    const float CardScale = .94f;

    protected MarkScroll(Func<T> item, Vector2 cell) : base(item)
    {
        CellSize = cell;
        Spacing = new(120 - cell.X, 18);
        Padding = new(0, 20, 0, 16);
    }

    /// <summary>The list's bounds on a card about 600 wide.</summary>
    public SKRect OnCard
    {
        init => (Scale, Position, Size) = (new(CardScale), new(value.Left, value.Top), new(Canvas.Least.X, value.Height / CardScale));
    }

    /// <summary>Called with an item that was tapped. While it is null, items cannot be tapped.</summary>
    public Action<T>? TouchCallback
    {
        get;
        set
        {
            field = value;
            foreach (var item in itemList)
                item.IsEnable = value is not null && item.IsOpen;
        }
    }

    /// <summary>Called when the list has scrolled: some items may have lost their marks.</summary>
    public Action? ScrolledCallback { get; set; }

    /// <summary>The ids of all marked items.</summary>
    public IEnumerable<int> Selected => itemList.Where(static item => item.IsSelected).Select(static item => item.ItemId);

    /// <summary>Marks these and no others.</summary>
    public void SetSelectMark(params IEnumerable<int> ids)
    {
        foreach (var item in itemList)
            item.IsSelected = ids.Contains(item.ItemId);
    }

    protected override void OnScrollMove()
    {
        base.OnScrollMove();
        ScrolledCallback?.Invoke();
    }

    protected sealed override void InfoChange(T item, int index)
    {
        Show(item, index);
        item.IsSelected = false;
        item.IsEnable = TouchCallback is not null && item.IsOpen;
        item.SetClick(() => TouchCallback?.Invoke(item));
    }

    protected abstract void Show(T item, int index);
}
