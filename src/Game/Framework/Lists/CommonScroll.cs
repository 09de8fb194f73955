namespace Q8206.Util;

/// <summary>A short list: one view for each entry.</summary>
[NothingLeadsHere]
public abstract class CommonScroll<T>(Func<T> pfbItem) : GridScroll<T>(pfbItem) where T : Node
{
    protected override int ViewCount => Count;
}

/// <summary>A long list: only as many views as fill the window, which move on and are filled anew while it scrolls.</summary>
public abstract class CommonInfiniteScroll<T>(Func<T> pfbItem) : GridScroll<T>(pfbItem) where T : Node
{
    protected int firstIndex, lastIndex = -1;

    /// <summary>Lines kept beyond those that fill the window.</summary>
    public int PlusLimitRow { get; init; }

    protected override int First => firstIndex;

    protected override int ViewCount => Math.Min(Count, IsHorizontal
        ? heightItemCount * (PlusLimitRow + (int)MathF.Ceiling(Width / itemWidth) + 1)
        : widthItemCount * (PlusLimitRow + (int)MathF.Ceiling(Height / itemHeight) + 1));

    public bool HasItem(int index) => firstIndex <= index && index <= lastIndex;

    protected override void OnShowAll() => (firstIndex, lastIndex) = (0, itemList.Count - 1);

    protected override void OnValueChanged()
    {
        OnScrollMove();
        base.OnValueChanged();
    }

    protected virtual void OnScrollMove()
    {
        if (itemList.Count == 0)
            return;
        var (at, start) = IsHorizontal ? (Scroll.X, Padding.Left) : (Scroll.Y, Padding.Top);
        int before = firstIndex;
        while (lastIndex + 1 < Count && at > start + Step * (firstIndex / Across + 1))
            (firstIndex, lastIndex) = (firstIndex + 1, lastIndex + 1);
        while (firstIndex > 0 && at < start + Step * ((firstIndex + Across - 1) / Across))
            (firstIndex, lastIndex) = (firstIndex - 1, lastIndex - 1);
        // After a long jump, only entries that can be seen now are filled in.
        for (int i = Math.Min(Math.Abs(firstIndex - before), itemList.Count) - 1; i >= 0; i--)
            if (firstIndex > before)
                MoveItem(0, itemList.Count - 1, lastIndex - i);
            else
                MoveItem(itemList.Count - 1, 0, firstIndex + i);
    }

    void MoveItem(int from, int to, int index)
    {
        var item = itemList[from];
        itemList.RemoveAt(from);
        itemList.Insert(to, item);
        SetItemPos(item, index);
        InfoChange(item, index);
    }
}
