namespace Q8206.Drawers;

/// <summary>Something in a list that can be marked.</summary>
public abstract class MarkItem : SheetButton
{
    protected MarkItem(Vector2 size) : base(size) => IsSe = IsCover = false; // the next one may follow at once

    public int ItemId { get; protected set; }

    public abstract bool IsSelected { get; set; }

    /// <summary>A tap reaches it.</summary>
    public virtual bool IsOpen => true;

    /// <summary>That it cannot be tapped is nothing to look grey for.</summary>
    protected override void OnEnableChange() { }
}

/// <summary>Things five in a row. One that scrolls out of sight loses its mark: nothing happens to what nobody sees.</summary>
public abstract class MarkScroll<T> : CommonInfiniteScroll<T> where T : MarkItem
{
    /// <summary>A card is narrower than a page.</summary>
    const float CardScale = .94f;

    protected MarkScroll(Func<T> item, Vector2 cell) : base(item)
    {
        CellSize = cell;
        Spacing = new(120 - cell.X, 18);
        Padding = new(0, 20, 0, 16);
    }

    /// <summary>Lies on a card about 600 wide.</summary>
    public SKRect OnCard
    {
        init => (Scale, Position, Size) = (new(CardScale), new(value.Left, value.Top), new(Canvas.Least.X, value.Height / CardScale));
    }

    /// <summary>Something was tapped. Without it nothing can be.</summary>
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

    /// <summary>Marks may have gone because the list has moved.</summary>
    public Action? ScrolledCallback { get; set; }

    /// <summary>Whatever is marked.</summary>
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
