using System.Numerics;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Stage;
using Stage.Skeletons;
using Clips = System.Collections.Generic.IReadOnlyDictionary<
    (Q8206.Definition.OfficeAnimation Kind, Q8206.Definition.OfficePattern Pattern, int Number), Q8206.OfficeTop.OfficeClip>;

namespace Q8206.OfficeTop;

/// <summary>Something that somebody can be seen doing.</summary>
public sealed record OfficeClip(SkeletonData Data, MasterOfficeAnimationData Row)
{
    /// <summary>Queues all that an employee can be seen doing. The answer fills as it loads.</summary>
    public static Dictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> Register(int id, IEnumerable<MasterOfficeAnimationData> rows)
    {
        var resource = Director.I.Resource;
        string file = $"OfficePerson{id:000}";
        Dictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> clips = [];
        foreach (var row in rows)
        {
            string name = string.Format(Define.AnimeName(row.Animation), row.OfficePattern, row.PatternId);
            resource.RegisterListOfficePerson(file, name, () =>
            {
                if (resource.GetOfficePerson(file, name) is { } data)
                    clips[(row.Animation, (OfficePattern)row.OfficePattern, row.PatternId)] = new(data, row);
            });
        }
        return clips;
    }
}

/// <summary>
/// Somebody of the staff: sits at a desk, and leaves it when told to, for a nap, a drink, a habit of their own, or home. Each of these is
/// one routine that ends at the desk again.
/// </summary>
public sealed class OfficeCharacter : Node
{
    /// <summary>Cells' widths a second at which the walk looks right at its own pace.</summary>
    public const float BaseWalkSpeed = 0.75f;

    const float SleepTime = 15, SleepRange = 10, RestTime = 12.5f, RestRange = 5, ClickTime = 0.15f, TouchTime = 0.1f, TouchScale = 1.12f;

    /// <summary>How near two things are that touch.</summary>
    const float Body = 0.1f;

    /// <summary>She rejects every so many of the papers on her desk.</summary>
    const int Sumi = 1, Rejects = 3;

    /// <summary>The body at a machine's front touches it well before its middle.</summary>
    const float Machine = 0.45f;

    readonly Clips _clips;
    readonly OfficePlaces _places;
    readonly float _walkSpeed;
    readonly SkeletonAnimation _figure;
    readonly StaffTouch _touch;
    readonly Sign _zzz, _rejected;

    /// <summary>What is still ahead of whoever walks, the nearest first.</summary>
    readonly List<Vector2> _walkRouteList = [];
    readonly Wait _clipEnd, _arrival;
    OfficeObject? _targetObject;
    Routine? _doing;
    OfficeDirection _currentDirection;
    int _passed, _papers;
    float _reach;
    bool _isWalk, _isClipOver;

    /// <summary>Fast asleep, as a sign over the head says.</summary>
    bool IsSleeping
    {
        get;
        set
        {
            field = value;
            _zzz.IsActive = value;
        }
    }

    public OfficeCharacter(int characterId, OfficeObject seat, OfficePlaces places, Clips clips, float walkSpeed)
    {
        (CharacterId, SeatObject, _places, _clips, _walkSpeed) = (characterId, seat, places, clips, walkSpeed);
        Name = $"Staff{characterId}";
        _figure = Add(new SkeletonAnimation());
        _figure.Completed += _ => OnClipEnd();
        _touch = _figure.Add(new StaffTouch(this));
        (_zzz, _rejected) = (Add(new Sign("zzz")), Add(new Sign($"rejected-{Define.Path(DataStore.User.GetLocalize())}")));
        (_clipEnd, _arrival) = (Wait.Until(() => _isClipOver), Wait.Until(() => !_isWalk));
    }

    public int CharacterId { get; }
    public OfficeObject SeatObject { get; }
    public OfficeAction CurrentAction { get; private set; }

    /// <summary>Runs shortly after a tap.</summary>
    public Action? TouchCallback { get; set; }

    bool IsChief => CharacterId == Define.SectionChiefCharacterId;

    public bool ContainsAction(OfficeAction action) => KindOf(action) is var kind && _clips.Keys.Any(clip => clip.Kind == kind);

    static OfficeAnimation KindOf(OfficeAction action) => action switch
    {
        OfficeAction.ToOffice or OfficeAction.ToHome => OfficeAnimation.Walk,
        OfficeAction.Working => OfficeAnimation.Working,
        OfficeAction.Doze => OfficeAnimation.Sleep,
        OfficeAction.Rest => OfficeAnimation.Rest,
        OfficeAction.Vending => OfficeAnimation.Vending,
        OfficeAction.Special => OfficeAnimation.Special,
        _ => OfficeAnimation.None,
    };

    /// <summary>Grows a little under the finger, and starts up from sleep.</summary>
    void OnPressChange(bool isPressed)
    {
        if (!IsShown)
            return;
        Tween.Scale(this, isPressed ? TouchScale : 1, TouchTime);
        if (!isPressed)
            return;
        Director.I.Sound.PlaySe(SeDefine.OpenDialog);
        if (!IsSleeping)
            return;
        _doing?.Stop();
        _doing = Run(WakeUp().GetEnumerator());
    }

    void OnTap() => After(ClickTime, () => TouchCallback?.Invoke());

    /// <summary>Begins something; whatever was going on ends where it stands.</summary>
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

    /// <summary>Leaves the office at once and puts back whatever was in use.</summary>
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
        (_isWalk, IsSleeping) = (false, false);
    }

    void Release()
    {
        if (_targetObject is { } spot)
            (spot.IsUse, spot.IsHidden) = (false, false);
        _targetObject = null;
    }

    /// <summary>Takes a seat at the desk, which the figure brings along.</summary>
    void Sit()
    {
        CurrentAction = OfficeAction.Working;
        Position = SeatObject.Place;
        SeatObject.IsHidden = true;
        ChangeAtDesk(OfficeAnimation.Working, 1, loop: true);
        // Nobody types in step with the others.
        _figure.Step(Chance.Range(0, _figure.Player?.Motion?.Seconds ?? 0));
    }

    /// <summary>At a desk each animation comes twice: seen from the front, and from behind.</summary>
    void ChangeAtDesk(OfficeAnimation kind, int number, bool loop)
    {
        bool isDown = SeatObject.Direction is OfficeDirection.LowerLeft or OfficeDirection.LowerRight;
        bool isMirrored = IsChief ? SeatObject.Direction is OfficeDirection.LowerRight
            : SeatObject.Direction is OfficeDirection.UpperRight or OfficeDirection.LowerLeft;
        ChangeAnimation(kind, SeatObject.Pattern, isDown ? number : number + 1, loop, isMirrored);
    }

    IEnumerator<Wait> Doze()
    {
        CurrentAction = OfficeAction.Doze;
        yield return ClipEnd();
        ChangeAtDesk(OfficeAnimation.Sleep, 1, loop: false);
        yield return ClipEnd();
        IsSleeping = true;
        ChangeAtDesk(OfficeAnimation.Sleep, 3, loop: true);
        yield return Wait.Seconds(Chance.Range(SleepTime, SleepTime + SleepRange));
        yield return ClipEnd();
        foreach (var wait in WakeUp())
            yield return wait;
    }

    IEnumerable<Wait> WakeUp()
    {
        IsSleeping = false;
        ChangeAtDesk(OfficeAnimation.Sleep, 5, loop: false);
        yield return ClipEnd();
        Sit();
    }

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
            var before = Position;
            Position = spot.Place;
            foreach (var wait in action switch
            {
                OfficeAction.Rest => Rest(spot),
                OfficeAction.Vending => Buy(spot),
                _ => DoSpecial(),
            })
                yield return wait;
            // Nobody walks out of the middle of a machine.
            if (action is OfficeAction.Vending)
                Position = before;
            Release();
            if (WalkingInit(SeatObject))
                yield return _arrival;
        }
        Release();
        Sit();
    }

    IEnumerable<Wait> Rest(OfficeObject sofa)
    {
        _currentDirection = sofa.Direction;
        bool isMirrored = sofa.Direction is OfficeDirection.UpperLeft or OfficeDirection.LowerLeft;
        ChangeAnimation(OfficeAnimation.Rest, sofa.Pattern, 1, loop: false, isMirrored);
        yield return ClipEnd();
        ChangeAnimation(OfficeAnimation.Rest, sofa.Pattern, 2, loop: true, isMirrored);
        yield return Wait.Seconds(Chance.Range(RestTime, RestTime + RestRange));
        yield return ClipEnd();
        ChangeAnimation(OfficeAnimation.Rest, sofa.Pattern, 3, loop: false, isMirrored);
        yield return ClipEnd();
    }

    IEnumerable<Wait> Buy(OfficeObject machine)
    {
        machine.IsHidden = true;
        ChangeAnimation(OfficeAnimation.Vending, OfficePattern.Common, 1, loop: false, machine.Direction is not OfficeDirection.LowerRight);
        yield return ClipEnd();
    }

    IEnumerable<Wait> DoSpecial()
    {
        float seconds = _clips.GetValueOrDefault((OfficeAnimation.Special, OfficePattern.Common, 1))?.Row.SpecialTime ?? 0;
        ChangeAnimation(OfficeAnimation.Special, OfficePattern.Common, 1, loop: seconds > 0, isMirrored: false);
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
        yield return ClipEnd();
    }

    void OnClipEnd()
    {
        _isClipOver = true;
        if (CharacterId == Sumi && CurrentAction is OfficeAction.Working)
            _rejected.IsActive = _papers++ % Rejects == 0;
    }

    /// <summary>Until the clip that plays ends, or a looping one begins anew.</summary>
    Wait ClipEnd()
    {
        _isClipOver = _figure.Player?.Motion is null;
        return _clipEnd;
    }

    void ChangeAnimation(OfficeAnimation kind, OfficePattern pattern, int number, bool loop, bool isMirrored)
    {
        if (!_clips.TryGetValue((kind, pattern, number), out var clip))
        {
            Fault.Report(new KeyNotFoundException($"Employee {CharacterId} cannot be seen doing {kind} {number} ({pattern})"));
            return;
        }
        _rejected.IsActive = false;
        _figure.Data = clip.Data;
        _figure.Speed = kind is OfficeAnimation.Walk ? _walkSpeed / BaseWalkSpeed : 1;
        _figure.Restart();
        _figure.Player!.Play("animation", loop);
        _figure.Scale = new(isMirrored ? -1 : 1, 1);
        var row = clip.Row;
        _figure.Position = new(isMirrored ? -row.AdjustX : row.AdjustX, row.AdjustY);
        // Whoever sits higher is no further away.
        _figure.Z = -row.AdjustY;
        _touch.Position = new(row.AdjustColliderX, row.AdjustColliderY);
    }

    // ---------- walking ----------

    /// <summary>Gets up and goes, if there is a way.</summary>
    bool WalkingInit(OfficeObject target)
    {
        if (!_places.Routes.GetRoute(Position, target.Place, _walkRouteList))
            return false;
        _walkRouteList.Add(target.Place);
        SeatObject.IsHidden = false;
        (_isWalk, _passed, _reach) = (true, 0, target.ObjectType is OfficeObjectType.Vending ? Machine + Body : 2 * Body);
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
        if (distance <= (isLast ? _reach : Body))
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
        ChangeAnimation(OfficeAnimation.Walk, OfficePattern.Common, isUp ? 2 : 1, loop: true,
            isMirrored: direction is OfficeDirection.UpperLeft or OfficeDirection.LowerRight);
    }

    /// <summary>A word over the head.</summary>
    sealed class Sign : Image
    {
        const float Head = 0.85f;

        public Sign(string name) : base("office/" + name)
        {
            Size /= OfficeMap.PictureScale;
            // It hangs up there, but is as near as the feet.
            (Pivot, Position, Z) = (new(0, 1), new(-0.06f, Head), -Head - 0.01f);
            IsActive = false;
        }
    }

    /// <summary>What a finger hits of somebody.</summary>
    sealed class StaffTouch : TouchArea
    {
        /// <summary>The chief sits behind much that can be touched by itself.</summary>
        static readonly Vector2 Person = new(0.5f, 0.9f), Chief = new(0.45f);

        readonly OfficeCharacter _owner;

        public StaffTouch(OfficeCharacter owner) =>
            (_owner, Size, Pivot) = (owner, owner.IsChief ? Chief : Person, new(0.5f));

        protected override void OnPressChange() => _owner.OnPressChange(IsPressed);

        protected override void OnTap() => _owner.OnTap();
    }
}
