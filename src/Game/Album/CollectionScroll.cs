namespace Q8206.Collection;

/// <summary>
/// The pages of the album side by side. While a finger drags them they follow it. Otherwise the next page jumps into place as soon as more than half
/// of it is in view, and a page that has almost stopped moves into place by itself.
/// </summary>
public sealed class CollectionScroll : CustomScrollRect
{
    enum MoveState { None, Touch, Free }

    const float PageWidth = 560, MovePageTime = 0.15f, StopPageDistance = 2, StopPageTime = 0.35f;

    CollectionPage[] _pages = [];
    MoveState _currentState;
    float _previousPosX;
    Routine? _pageMoveRoutine;

    public CollectionScroll()
    {
        (IsHorizontal, IsVertical) = (true, false);
        SetBeginDragCallback(() =>
        {
            _currentState = MoveState.Touch;
            StopMovePage();
        });
        SetEndDragCallback(() => _currentState = MoveState.Free);
    }

    public int Count => _pages.Length;

    /// <summary>The page in view.</summary>
    public int CurrentIndex { get; private set; }

    /// <summary>Another page has come into view.</summary>
    public Action? Changed { get; init; }

    /// <param name="index">Which one to open it at.</param>
    public void Init(IEnumerable<CollectionPage> pages, int index)
    {
        _pages = [.. pages.Select(Content.Add)];
        CurrentIndex = Math.Clamp(index, 0, Count - 1);
        Arrange();
    }

    protected override void OnResize()
    {
        base.OnResize();
        Arrange();
    }

    void Arrange()
    {
        if (Count == 0)
            return;
        Content.Size = new(Width + PageWidth * (Count - 1), Height);
        foreach (var (i, page) in _pages.Index())
            page.Position = new((Width - page.Width) / 2 + i * PageWidth, 8);
        StopMovePage();
        Scroll = new(CurrentIndex * PageWidth, 0);
    }

    protected override void OnUpdate()
    {
        if (Count == 0)
            return;
        int index = Math.Clamp((int)((Scroll.X + PageWidth / 2) / PageWidth), 0, Count - 1);
        if (index != CurrentIndex)
        {
            CurrentIndex = index;
            if (_currentState is not MoveState.Touch)
                SetPagePosition(index, 0);
            Changed?.Invoke();
        }
        if (_currentState is not MoveState.Free)
            return;
        if (MathF.Abs(Scroll.X - _previousPosX) <= StopPageDistance)
        {
            _currentState = MoveState.None;
            SetPagePosition(CurrentIndex, StopPageTime);
        }
        _previousPosX = Scroll.X;
    }

    /// <summary>Turns to the next page with 1, to the previous one with -1.</summary>
    public void Turn(int way) => SetPagePosition(CurrentIndex + way, MovePageTime);

    /// <summary>A click turns a page: scrolled as far as a list, it would only twitch and return.</summary>
    public override void OnWheel(Vector2 clicks)
    {
        if (CanScroll && !IsDragged)
            Turn(IWheelTarget.Way(clicks));
    }

    public void SetPagePosition(int index, float time)
    {
        StopMovePage();
        _pageMoveRoutine = Run(MovePage(Math.Clamp(index, 0, Count - 1) * PageWidth, time));
    }

    void StopMovePage()
    {
        _pageMoveRoutine?.Stop();
        StopMovement();
    }

    IEnumerator<Wait> MovePage(float to, float time)
    {
        float from = Scroll.X;
        for (float elapsed = 0; elapsed < time; elapsed += Time.Delta)
        {
            Scroll = new(from + (to - from) * elapsed / time, 0);
            yield return Wait.Frame;
        }
        StopMovement(); // past the last page the scroll view has been pulling back, too
        Scroll = new(to, 0);
    }
}
