namespace Q8206.Util;

/// <summary>
/// A list laid out as a grid of equal cells, centred across the way it scrolls. Where positions are asked or given, they say how far
/// the list is scrolled: 0 is its start.
/// </summary>
/// <param name="pfbItem">Makes an empty item view.</param>
public abstract class GridScroll<T>(Func<T> pfbItem) : ScrollBase where T : Node
{
    /// <summary>Seconds of an animated jump.</summary>
    protected const float AnimTrsTime = 0.5f, AnimTrsTimeShort = 0.2f;

    protected readonly List<T> itemList = [];
    protected float itemHeight, itemWidth;
    protected int widthItemCount, heightItemCount;
    protected bool isInit;
    (Vector2 Window, Vector2 Cell) _laidOutFor;
    Tween? _jump;

    /// <summary>Free room around the grid.</summary>
    public Edges Padding { get; init; }
    /// <summary>Can be changed at any time; the list is laid out anew in the same frame.</summary>
    public Vector2 CellSize { get; set; } = Vector2.One;
    public Vector2 Spacing { get; init; }

    /// <summary>Fills a view when the list is set up, instead of <see cref="InfoChange"/>.</summary>
    public Action<T, int>? InitAction { get; set; }

    /// <summary>How many entries there are.</summary>
    protected int Count { get; private set; }

    /// <summary>How many views it needs for them.</summary>
    protected abstract int ViewCount { get; }

    /// <summary>The entry that the first view shows.</summary>
    protected virtual int First => 0;

    /// <summary>Shows an entry in a view.</summary>
    protected abstract void InfoChange(T item, int index);

    /// <summary>Sets the list up; later calls change the number of entries.</summary>
    public virtual void InitScroll(int count)
    {
        if (isInit)
        {
            ResetCount(count);
            return;
        }
        isInit = true;
        ValueChanged += OnValueChanged;
        ShowAll(count);
    }

    protected virtual void OnValueChanged() => ScrollOnValueChanged();

    /// <summary>Changes the number of entries, and scrolls to the start.</summary>
    public virtual void ResetCount(int count)
    {
        if (isInit)
            ShowAll(count);
    }

    void ShowAll(int count)
    {
        StopMovement();
        Count = Math.Max(count, 0);
        SizeContent();
        int views = Math.Max(ViewCount, 0); // a list that has not been laid out yet has no size
        while (itemList.Count > views)
        {
            itemList[^1].Destroy();
            itemList.RemoveAt(itemList.Count - 1);
        }
        while (itemList.Count < views)
            itemList.Add(Content.Add(pfbItem()));
        OnShowAll();
        // Only now, as the views would otherwise ask for entries that do not exist any more.
        Scroll = Vector2.Zero;
        for (int i = 0; i < itemList.Count; i++)
        {
            var item = itemList[i];
            item.Name = i.ToString();
            item.Order = i;
            SetItemPos(item, i);
            if (InitAction != null)
                InitAction(item, i);
            else
                InfoChange(item, i);
        }
    }

    /// <summary>Called when the views show the first entries again.</summary>
    protected virtual void OnShowAll() { }

    /// <summary>Lays the list out for a new size of the window or of the cells. The same entry stays at the start of the window.</summary>
    void LayOutAnew()
    {
        var (at, first, step, across) = (Scroll, (int)(Along(Scroll) / Step) * Across, Step, Across);
        ShowAll(Count);
        SetPosition(step == Step && across == Across ? at : PositionOf(first));
    }

    protected override void OnLateUpdate()
    {
        if (isInit && _laidOutFor != (Size, CellSize))
            LayOutAnew();
        base.OnLateUpdate();
    }

    float Along(Vector2 v) => IsHorizontal ? v.X : v.Y;

    /// <summary>The distance from one line to the next.</summary>
    protected float Step => IsHorizontal ? itemWidth : itemHeight;

    /// <summary>The number of entries in a line.</summary>
    protected int Across => IsHorizontal ? heightItemCount : widthItemCount;

    void SizeContent()
    {
        _laidOutFor = (Size, CellSize);
        itemHeight = CellSize.Y + Spacing.Y;
        itemWidth = CellSize.X + Spacing.X;
        widthItemCount = Math.Max(1, (int)(Width / itemWidth));
        heightItemCount = Math.Max(1, (int)(Height / itemHeight));
        Content.Size = IsHorizontal
            ? new(Padding.Left + Padding.Right + itemWidth * Lines - Spacing.X, Height)
            : new(Width, Padding.Top + Padding.Bottom + itemHeight * Lines - Spacing.Y);
    }

    int Lines => (Count + Across - 1) / Across;

    protected void SetItemPos(T item, int index)
    {
        item.Size = CellSize;
        item.Anchor = default;
        item.Position = GetIndexPositon(index) + item.Pivot * CellSize;
    }

    /// <summary>The position of an entry's view in the content.</summary>
    public Vector2 GetIndexPositon(int index)
    {
        if (IsHorizontal)
        {
            float high = Content.Height - Padding.Top - Padding.Bottom - itemHeight * heightItemCount + Spacing.Y;
            return new(Padding.Left + itemWidth * (index / heightItemCount), Padding.Top + itemHeight * (index % heightItemCount) + high / 2);
        }
        float wide = Content.Width - Padding.Left - Padding.Right - itemWidth * widthItemCount + Spacing.X;
        return new(Padding.Left + itemWidth * (index % widthItemCount) + wide / 2, Padding.Top + itemHeight * (index / widthItemCount));
    }

    /// <summary>Fills every view again, where it is.</summary>
    public virtual void ResetInfo()
    {
        for (int i = 0; i < itemList.Count; i++)
            InfoChange(itemList[i], First + i);
    }

    public T GetItem(int index) => itemList[index - First];

    public Vector2 GetPosition() => Scroll;
    public float LimitCheckX(float x) => MathF.Min(x, End.X);
    public float LimitCheckY(float y) => MathF.Min(y, End.Y);

    public void SetPosition(Vector2 position)
    {
        StopMovement();
        Scroll = IsHorizontal ? Scroll with { X = LimitCheckX(position.X) } : Scroll with { Y = LimitCheckY(position.Y) };
    }

    /// <summary>Brings the line of an entry to the start of the window, at once.</summary>
    public void SetPositionByIndex(int index) => SetPosition(PositionOf(index));

    Vector2 PositionOf(int index)
    {
        index = Math.Max(index, 0);
        return IsHorizontal
            ? Scroll with { X = LimitCheckX(Step * (index / Across)) }
            : Scroll with { Y = LimitCheckY(Step * (index / Across)) };
    }

    /// <summary>
    /// The same with an animation, during which nothing else can be touched. It ends when the list has arrived. If another jump is still running,
    /// that ends at its target first.
    /// </summary>
    public Task SetPositionByIndexUseCoro(int index, float time = AnimTrsTime)
    {
        StopMovement();
        _jump?.Complete();
        index = Math.Max(index, 0);
        if (index == First)
            time = AnimTrsTimeShort;
        var (from, to) = (Scroll, PositionOf(index));
        Director.I.Overlay.SetEnableCover(true, this);
        Director.I.BackKey.SetEnabled(false, this);
        _jump = Tween.Value(this, 0, 1, time, part => Scroll = Vector2.Lerp(from, to, part)).Ease(Ease.Linear).Unscaled().OnKill(() =>
        {
            SetPosition(to);
            Director.I.BackKey.SetEnabled(true);
            Director.I.Overlay.SetEnableCover(false);
        });
        return _jump.End;
    }
}
