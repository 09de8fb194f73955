namespace Q8206.OfficeTop;

/// <summary>
/// Somebody of the staff: sits at a desk, and leaves it when told to, for a nap, a drink, a habit of their own, or home. Each of these is
/// one routine that ends at the desk again.
/// </summary>
public sealed class OfficeCharacter : Node
{
    /// <summary>The walking speed, in cells a second, at which the animation looks right at its normal pace.</summary>
    public const float BaseWalkSpeed = 0.75f;

    const float SleepTime = 15, SleepRange = 10, RestTime = 12.5f, RestRange = 5, ClickTime = 0.15f, TouchTime = 0.1f, TouchScale = 1.15f;

    /// <summary>How near one has to come to a corner of the way, and to its end.</summary>
    const float Corner = 0.1f, Arm = 0.2f;

    /// <summary>The employee Sumi rejects every third of the papers on her desk.</summary>
    const int Sumi = 1, Rejects = 3;

    readonly OfficePlaces _places;
    readonly float _walkSpeed;
    readonly StaffFigure _figure;

    /// <summary>The points of the present way, and how many of them have been passed.</summary>
    readonly List<Vector2> _walkRouteList = [];
    readonly Wait _arrival;
    int _passed, _papers;
    OfficeObject? _targetObject;
    Routine? _doing, _tap;
    OfficeDirection _currentDirection;
    Tween? _growing;
    bool _isWalk, _isSleeping, _isPressed;

    public OfficeCharacter(int characterId, OfficeObject seat, OfficePlaces places,
        IReadOnlyDictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> clips, float walkSpeed)
    {
        (CharacterId, SeatObject, _places, _walkSpeed) = (characterId, seat, places, walkSpeed);
        Name = $"Staff{characterId}";
        _figure = Add(new StaffFigure(clips, new StaffTouch(this)));
        if (characterId == Sumi)
            _figure.Repeated += Reject;
        _arrival = Wait.Until(() => !_isWalk);
    }

    public int CharacterId { get; }
    public OfficeObject SeatObject { get; }
    public OfficeAction CurrentAction { get; private set; }

    /// <summary>Runs shortly after a tap.</summary>
    public Action? TouchCallback { get; set; }

    bool IsChief => CharacterId == Define.SectionChiefCharacterId;

    public bool ContainsAction(OfficeAction action) => _figure.Knows(action switch
    {
        OfficeAction.ToOffice or OfficeAction.ToHome => OfficeAnimation.Walk,
        OfficeAction.Working => OfficeAnimation.Working,
        OfficeAction.Doze => OfficeAnimation.Sleep,
        OfficeAction.Rest => OfficeAnimation.Rest,
        OfficeAction.Vending => OfficeAnimation.Vending,
        OfficeAction.Special => OfficeAnimation.Special,
        _ => OfficeAnimation.None,
    });

    /// <summary>Starts an action. Whatever was going on ends at once, at the present place.</summary>
    /// <param name="target">The door or the free spot that it needs.</param>
    public void Begin(OfficeAction action, OfficeObject? target = null)
    {
        Stop();
        IsActive = true;
        if (action is OfficeAction.Working)
            Sit();
        else
            _doing = Run(action switch
            {
                OfficeAction.ToOffice => ToOffice(target!),
                OfficeAction.ToHome => ToHome(target!),
                OfficeAction.Doze => Doze(),
                _ => Visit(action, target!),
            });
    }

    /// <summary>Leaves the office at once, and frees all things that were in use.</summary>
    public void SetNoneState()
    {
        Stop();
        SeatObject.IsHidden = false;
        (CurrentAction, IsActive, Scale) = (OfficeAction.None, false, Vector2.One);
    }

    void Stop()
    {
        _doing?.Stop();
        Release();
        (_isWalk, _isSleeping) = (false, false);
    }

    void Release()
    {
        if (_targetObject is { } spot)
            (spot.IsUse, spot.IsHidden) = (false, false);
        _targetObject = null;
    }

    // ---------- at the desk ----------

    /// <summary>Sits down at the desk. The animation contains the desk, so the room's own picture of it is hidden.</summary>
    void Sit()
    {
        CurrentAction = OfficeAction.Working;
        Position = SeatObject.Place;
        SeatObject.IsHidden = true;
        PlayAtDesk(OfficeAnimation.Working, 1, loop: true);
        _figure.Skip();
    }

    /// <summary>At a desk each animation comes twice: seen from the front, and from behind.</summary>
    void PlayAtDesk(OfficeAnimation kind, int number, bool loop)
    {
        bool isDown = SeatObject.Direction is OfficeDirection.LowerLeft or OfficeDirection.LowerRight;
        bool isMirrored = IsChief ? SeatObject.Direction is OfficeDirection.LowerRight
            : SeatObject.Direction is OfficeDirection.UpperRight or OfficeDirection.LowerLeft;
        _figure.Play(kind, SeatObject.Pattern, isDown ? number : number + 1, loop, isMirrored);
    }

    void Reject()
    {
        if (CurrentAction is OfficeAction.Working)
            _figure.Say(_papers++ % Rejects == 0 ? $"rejected-{Define.Path(DataStore.User.GetLocalize())}" : null);
    }

    IEnumerator<Wait> Doze()
    {
        CurrentAction = OfficeAction.Doze;
        yield return _figure.ClipEnd();
        PlayAtDesk(OfficeAnimation.Sleep, 1, loop: false);
        yield return _figure.ClipEnd();
        _isSleeping = true;
        PlayAtDesk(OfficeAnimation.Sleep, 3, loop: true);
        _figure.Say("zzz");
        yield return Wait.Seconds(Chance.Range(SleepTime, SleepTime + SleepRange));
        yield return _figure.ClipEnd();
        foreach (var wait in WakeUp())
            yield return wait;
    }

    IEnumerable<Wait> WakeUp()
    {
        _isSleeping = false;
        PlayAtDesk(OfficeAnimation.Sleep, 5, loop: false);
        yield return _figure.ClipEnd();
        Sit();
    }

    // ---------- elsewhere ----------

    IEnumerator<Wait> ToOffice(OfficeObject door)
    {
        Position = door.Place;
        if (!WalkingInit(SeatObject))
        {
            SetNoneState();
            yield break;
        }
        CurrentAction = OfficeAction.ToOffice;
        yield return _arrival;
        Sit();
    }

    IEnumerator<Wait> ToHome(OfficeObject door)
    {
        if (!WalkingInit(door))
        {
            Sit();
            yield break;
        }
        CurrentAction = OfficeAction.ToHome;
        yield return _arrival;
        SetNoneState();
    }

    /// <summary>Goes to a spot, does there what it is for, and comes back.</summary>
    IEnumerator<Wait> Visit(OfficeAction action, OfficeObject spot)
    {
        (_targetObject, spot.IsUse) = (spot, true);
        if (WalkingInit(spot))
        {
            CurrentAction = action;
            yield return _arrival;
            Position = spot.Place;
            foreach (var wait in action switch
            {
                OfficeAction.Rest => Rest(spot),
                OfficeAction.Vending => Buy(spot),
                _ => DoSpecial(),
            })
                yield return wait;
            Release();
            if (WalkingInit(SeatObject))
                yield return _arrival;
        }
        Release();
        Sit();
    }

    IEnumerable<Wait> Rest(OfficeObject sofa)
    {
        bool isMirrored = sofa.Direction is OfficeDirection.UpperLeft or OfficeDirection.LowerLeft;
        _figure.Play(OfficeAnimation.Rest, sofa.Pattern, 1, loop: false, isMirrored);
        yield return _figure.ClipEnd();
        _figure.Play(OfficeAnimation.Rest, sofa.Pattern, 2, loop: true, isMirrored);
        yield return Wait.Seconds(Chance.Range(RestTime, RestTime + RestRange));
        yield return _figure.ClipEnd();
        _figure.Play(OfficeAnimation.Rest, sofa.Pattern, 3, loop: false, isMirrored);
        yield return _figure.ClipEnd();
    }

    /// <summary>Buys a drink. The animation contains the machine, so the room's own picture of it is hidden.</summary>
    IEnumerable<Wait> Buy(OfficeObject machine)
    {
        machine.IsHidden = true;
        _figure.Play(OfficeAnimation.Vending, OfficePattern.Common, 1, loop: false, machine.Direction is not OfficeDirection.LowerRight);
        yield return _figure.ClipEnd();
    }

    IEnumerable<Wait> DoSpecial()
    {
        float seconds = _figure.RowOf(OfficeAnimation.Special, OfficePattern.Common, 1)?.SpecialTime ?? 0;
        _figure.Play(OfficeAnimation.Special, OfficePattern.Common, 1, loop: seconds > 0, isMirrored: false);
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
        yield return _figure.ClipEnd();
    }

    // ---------- on the way ----------

    /// <summary>Gets up and goes, if there is a way.</summary>
    bool WalkingInit(OfficeObject target)
    {
        if (!_places.Routes.GetRoute(Position, target.Place, _walkRouteList))
            return false;
        _walkRouteList.Add(target.Place);
        SeatObject.IsHidden = false;
        (_isWalk, _passed) = (true, 0);
        Turn(DirectionTo(_walkRouteList[0]));
        return true;
    }

    /// <summary>In small steps, so that people keep to their way at any speed of the game.</summary>
    protected override void OnUpdate()
    {
        for (float left = Time.Delta; _isWalk && left > 0; left -= Time.FixedStep)
            Walk(Math.Min(left, Time.FixedStep));
    }

    void Walk(float seconds)
    {
        var to = _walkRouteList[_passed];
        bool isLast = _passed == _walkRouteList.Count - 1;
        var way = to - Position;
        float distance = way.Length();
        if (distance <= (isLast ? Arm : Corner))
        {
            if (isLast)
                _isWalk = false;
            else
                _passed++;
            return;
        }
        if (DirectionTo(to) is var direction && direction != _currentDirection)
            Turn(direction);
        Position += way / distance * Math.Min(_walkSpeed * seconds, distance);
    }

    OfficeDirection DirectionTo(Vector2 place) => (place.X > X, place.Y > Y) switch
    {
        (true, true) => OfficeDirection.UpperRight,
        (false, true) => OfficeDirection.UpperLeft,
        (true, false) => OfficeDirection.LowerRight,
        _ => OfficeDirection.LowerLeft,
    };

    void Turn(OfficeDirection direction)
    {
        _currentDirection = direction;
        bool isUp = direction is OfficeDirection.UpperLeft or OfficeDirection.UpperRight;
        _figure.Play(OfficeAnimation.Walk, OfficePattern.Common, isUp ? 2 : 1, loop: true,
            isMirrored: direction is OfficeDirection.UpperLeft or OfficeDirection.LowerRight, _walkSpeed / BaseWalkSpeed);
    }

    // ---------- under a finger ----------

    /// <summary>Hops, stays a little larger under the finger, and starts up from sleep.</summary>
    void OnPressChange(bool isPressed)
    {
        if (!IsShown)
            return;
        _isPressed = isPressed;
        if (!isPressed)
        {
            Shrink();
            return;
        }
        _figure.Hop(2 * TouchTime);
        _growing?.Kill();
        _growing = Tween.Scale(this, TouchScale, TouchTime).OnComplete(Shrink);
        Director.I.Sound.PlaySe(SeDefine.OpenDialog);
        if (!_isSleeping)
            return;
        _doing?.Stop();
        _doing = Run(WakeUp().GetEnumerator());
    }

    /// <summary>Gets smaller again, but only when it has finished growing, so that even a quick tap can be seen.</summary>
    void Shrink()
    {
        if (!_isPressed && _growing is { IsDone: true })
            _growing = Tween.Scale(this, 1, TouchTime);
    }

    /// <summary>Two taps in quick succession count as one.</summary>
    void OnTap()
    {
        _tap?.Stop();
        _tap = After(ClickTime, () => TouchCallback?.Invoke());
    }

    /// <summary>The touch area of an employee.</summary>
    sealed class StaffTouch : TouchArea
    {
        /// <summary>The chief's area is smaller, since there is much around him that can be touched, too.</summary>
        static readonly Vector2 Person = new(0.65f, 0.9f), Chief = new(0.45f);

        readonly OfficeCharacter _owner;

        public StaffTouch(OfficeCharacter owner) =>
            (_owner, Size, Pivot) = (owner, owner.IsChief ? Chief : Person, new(0.5f));

        protected override void OnPressChange() => _owner.OnPressChange(IsPressed);

        protected override void OnTap() => _owner.OnTap();
    }
}
