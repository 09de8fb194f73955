namespace Q8206.Locker;

/// <summary>
/// The row of lockers. It does not follow the finger: each time a drag has covered <see cref="LockerMoveDistance"/>, the row moves on by one locker,
/// so that there is always one in the middle.
/// </summary>
public sealed class MoveLockerScroll : Node, IDragTarget, IWheelTarget
{
    public const float LockerWidth = 294;

    const float OneLockerMoveTime = 0.15f;

    /// <summary>In pixels of a screen that is 1080 wide, the speed in pixels a frame.</summary>
    const float LockerMoveDistance = 350, ChangeAcceleration = 0.5f, PhonePixels = 1080 / Define.CanvasWidth;

    /// <summary>The speed is multiplied by this each frame after the finger was lifted.</summary>
    const float AdjustAcceleration = 0.7f;

    /// <summary>How many lockers beyond the edge of the screen already load their pictures.</summary>
    const float Ahead = 1.5f;

    readonly MoveLockerBackGround _backGround;
    readonly Node _contentRoot;
    readonly Queue<int> _stockIndex = new();
    LockerItem[] _lockers = [];
    Routine? _moveLockerRoutine;
    Pointer? _finger;
    float _lastPosition, _acceleration, _moveValue, _at;
    int _moveIndex;
    bool _hasLeft;

    public MoveLockerScroll(MoveLockerBackGround backGround)
    {
        _backGround = backGround;
        _contentRoot = Add(new Node { Name = "Lockers", Anchor = new(.5f) });
    }

    /// <summary>Run when the row begins to move, when it has come to rest, and whenever another locker is the current one.</summary>
    public Action? StartMoveCallback { get; init; }
    public Action? EndMoveCallback { get; init; }
    public Action? ChangeIndexCallback { get; init; }

    public IReadOnlyList<LockerItem> Lockers => _lockers;
    public int Index { get; private set; }
    public bool IsMove { get; private set; }

    /// <summary>The locker in the middle.</summary>
    public LockerItem Current => _lockers[Index];

    /// <summary>Its world; 0 in an empty row.</summary>
    public int CurrentId => _lockers.Length == 0 ? 0 : Current.WorldId;

    /// <summary>Adds the lockers. The first <see cref="SetLockerIndex"/> puts them into their places.</summary>
    public void Init(IEnumerable<LockerItem> lockers) => _lockers = [.. lockers.Select(_contentRoot.Add)];

    /// <summary>Jumps to a locker, also out of a step that still runs.</summary>
    public void SetLockerIndex(int index)
    {
        if (_lockers.Length == 0)
        {
            ChangeIndexCallback?.Invoke(); // so that the name and the buttons of a locker disappear
            return;
        }
        _moveLockerRoutine?.Stop();
        _stockIndex.Clear();
        _moveIndex = Math.Clamp(index, 0, _lockers.Length - 1);
        Place(_moveIndex);
        Arrive(_moveIndex);
    }

    public void MoveNextLocker(int addIndex)
    {
        _stockIndex.Clear();
        Queue(addIndex);
    }

    /// <summary>Adds a step to the next locker on one side. False at the end of the row.</summary>
    bool Queue(int way)
    {
        int target = _moveIndex + way;
        if (target < 0 || target >= _lockers.Length)
            return false;
        _stockIndex.Enqueue(_moveIndex = target);
        LoadNear();
        if (_moveLockerRoutine is null or { IsDone: true })
            _moveLockerRoutine = Run(MoveLockers());
        return true;
    }

    IEnumerator<Wait> MoveLockers()
    {
        if (!IsMove)
        {
            IsMove = true;
            StartMoveCallback?.Invoke();
        }
        while (_stockIndex.TryDequeue(out int next))
        {
            Director.I.Sound.PlaySe(SeDefine.ChangeLocker);
            float from = _at;
            for (float elapsed = 0; elapsed < OneLockerMoveTime; elapsed += Time.Unscaled)
            {
                Place(from + (next - from) * elapsed / OneLockerMoveTime);
                yield return Wait.Frame;
            }
            Place(next);
            Arrive(next);
        }
    }

    void Place(float at)
    {
        _at = at;
        for (int i = 0; i < _lockers.Length; i++)
            _lockers[i].Place(i - at);
        _backGround.Shift = -at * LockerWidth;
        LoadNear();
    }

    /// <summary>Loads the pictures of all lockers that will pass by. The row may still be far behind a fast finger.</summary>
    public void LoadNear()
    {
        float reach = Engine.Current.Canvas.Size.X / 2 / LockerWidth + Ahead;
        float first = MathF.Min(_at, _moveIndex) - reach, last = MathF.Max(_at, _moveIndex) + reach;
        for (int i = 0; i < _lockers.Length; i++)
        {
            bool isNear = i > first && i < last;
            _hasLeft |= _lockers[i].IsNear && !isNear;
            _lockers[i].IsNear = isNear;
        }
    }

    void Arrive(int index)
    {
        Index = index;
        Current.ToFront(); // its door reaches over the neighbour
        ChangeIndexCallback?.Invoke();
    }

    /// <summary>One locker at a time, however many clicks a touchpad tells of.</summary>
    public void OnWheel(Vector2 clicks)
    {
        if (!IsMove)
            MoveNextLocker(IWheelTarget.Way(clicks));
    }

    /// <summary>Counts from where the finger went down, so that the first part of a drag counts, too.</summary>
    public void OnDragBegin(Pointer pointer) => (_finger, _lastPosition, _moveValue, _acceleration) = (pointer, pointer.PressedAt.X, 0, 0);
    public void OnDrag(Pointer pointer) { }
    public void OnDragEnd(Pointer pointer) { }

    /// <summary>
    /// Reads the finger's position once a frame, however often it is reported. A finger that is lifted in motion keeps the row moving for a while.
    /// </summary>
    protected override void OnUpdate()
    {
        if (_finger is { } finger)
        {
            float way = (_lastPosition - finger.Position.X) * PhonePixels;
            _lastPosition = finger.Position.X;
            _acceleration = finger.IsDown || way != 0 ? way : _acceleration * AdjustAcceleration;
            if (!finger.IsDown)
                _finger = null;
        }
        else
        {
            _acceleration *= AdjustAcceleration;
            if (MathF.Abs(_acceleration) < ChangeAcceleration)
                _acceleration = 0;
        }
        Gather();
        if (!IsMove || _finger != null || _acceleration != 0 || _moveLockerRoutine is { IsDone: false })
            return;
        IsMove = false;
        if (_hasLeft)
            FreedMemory.CollectAside(); // the pictures just dropped would otherwise stay in memory until the next garbage collection
        _hasLeft = false;
        EndMoveCallback?.Invoke();
    }

    void Gather()
    {
        _moveValue += _acceleration;
        while (MathF.Abs(_moveValue) > LockerMoveDistance)
        {
            int way = MathF.Sign(_moveValue);
            _moveValue -= way * LockerMoveDistance;
            if (!Queue(way))
                _moveValue = 0;
        }
    }

    protected override void OnDisable() => (_finger, _acceleration) = (null, 0);
}
