/*
 * Gives a GridScroll its views in two ways: one for each entry, or a limited set that is used
 * again and again. In the second, firstIndex and lastIndex are the entries shown by the first and
 * last view of itemList. OnShowAll sets them, and OnScrollMove shifts both together while MoveItem
 * carries views from one end to the other.
 */
using Stage;

namespace Q8206.Util;

/// <summary>A short list: one view for each entry.</summary>
public abstract class CommonScroll<T>(Func<T> pfbItem) : GridScroll<T>(pfbItem) where T : Node
{
    protected override int ViewCount => Count;
}

/// <summary>A long list: only as many views as fill the window, which move on and are filled anew while it scrolls.</summary>
public abstract class CommonInfiniteScroll<T>(Func<T> pfbItem) : GridScroll<T>(pfbItem) where T : Node
{
    /// <summary>
    /// An empty range until OnShowAll runs, so HasItem is false even for entry 0.
    /// </summary>
    protected int firstIndex, lastIndex = -1;

    /// <summary>Lines kept beyond those that fill the window.</summary>
    public int PlusLimitRow { get; init; }

    protected override int First => firstIndex;

    /// <summary>
    /// The line added after rounding up covers a window that cuts a line at both ends. Height 500
    /// with lines of 120 and 3 across gives 5 + 1 lines, so 18 views, or fewer when the list is
    /// shorter.
    /// </summary>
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
        var (at, start, size, across) = IsHorizontal
            ? (Scroll.X, Padding.Left, itemWidth, heightItemCount) : (Scroll.Y, Padding.Top, itemHeight, widthItemCount);
        // Views move one by one, but a whole line goes at once: with size 100, start 0 and 3
        // across, passing 100 takes firstIndex from 0 to 3, and the next move waits for 200.
        while (lastIndex + 1 < Count && at > start + size * (firstIndex / across + 1))
        {
            firstIndex++;
            MoveItem(0, itemList.Count - 1, ++lastIndex);
        }
        // Rounds up where the loop above rounds down, so at exactly 100 neither loop moves
        // anything and they cannot undo each other.
        while (firstIndex > 0 && at < start + size * ((firstIndex + across - 1) / across))
        {
            lastIndex--;
            MoveItem(itemList.Count - 1, 0, --firstIndex);
        }
    }

    /// <summary>
    /// The target index counts after the removal. With 6 views, taking out the first leaves 5, and
    /// inserting at 5 puts it at the end.
    /// </summary>
    void MoveItem(int from, int to, int index)
    {
        var item = itemList[from];
        itemList.RemoveAt(from);
        itemList.Insert(to, item);
        SetItemPos(item, index);
        InfoChange(item, index);
    }
}
