using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>
/// Something that a skill puts on the field: a blow, a missile, a ring around its owner. The skill moves it, tells it which of its three phases to
/// play, and hears whom it touches. Skills take effects from <see cref="SkillEffects"/>, and move those that fly with <see cref="Fly"/>. One that was
/// finished by <see cref="Finish"/> goes back there by itself; others are given back with <see cref="SkillEffects.Release"/>.
/// </summary>
public sealed class SkillEffect
{
    readonly EffectLook _look;
    readonly Action _release, _stay;
    Action<EnemyUnit>? _touched;
    Action<float>? _move;
    Action? _onComplete;
    float _seconds;
    bool _isLoop;

    internal SkillEffect(SkillEffects home, EffectLook look)
    {
        (_look, _release, _stay) = (look, () => home.Release(this), () => Play(SkillEffectState.Idle, isLoop: true));
        Figure = look.Skeleton is { } skeleton ? new(skeleton) : null;
        Slot[] slots = Figure is null ? [] : Figure.Skeleton.Slots.ToArray();
        Part[] boxes = [.. slots.Where(static slot => slot.Name.Contains(Define.CollisionMain)).Select(box => new Part(this, box))];
        Parts = boxes.Length > 0 ? boxes : [new(this, null)];
        Area = Parts[0].Area;
    }

    /// <summary>A part of it that hurts by itself, as the figure shows it; a picture is one.</summary>
    internal sealed class Part
    {
        public readonly Slot? Box;
        public readonly HitArea Area;

        public Part(SkillEffect effect, Slot? box)
        {
            Box = box;
            Area = new(foe =>
            {
                effect.Area = Area!;
                effect._touched?.Invoke(foe);
            });
        }
    }

    /// <summary>By which the tables know it.</summary>
    public string Name => _look.Name;

    /// <summary>Null for an effect that is made of pictures.</summary>
    public UnitFigure? Figure { get; }

    internal Part[] Parts { get; }

    /// <summary>The area that hurts. Of several it is the one that has touched somebody last.</summary>
    public HitArea Area { get; private set; }

    /// <summary>The skill in whose time it lives.</summary>
    internal SkillBase? By { get; set; }

    /// <summary>Stands on the field.</summary>
    public bool IsShown { get; internal set; }

    public SkillEffectState State { get; private set; }

    /// <summary>Seconds into the phase.</summary>
    public float Time { get; private set; }

    public Vector2 Position { get; set; }

    /// <summary>Negative across turns it round.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>It stays with a unit, at this place seen from it, and goes when that falls.</summary>
    public UnitBase? Follows { get; set; }

    /// <summary>It is seen where this unit is, as far in front, even if it does not follow.</summary>
    public UnitBase? Beside { get => field ?? Follows; set; }

    /// <summary>How one that is made of a texture is drawn: as a band from its place on.</summary>
    public Band Band { get; set; }

    /// <summary>How many skills show it, where they share one.</summary>
    internal int Users { get; set; }

    /// <summary>It is seen where it has flown.</summary>
    public bool LeavesTrail { get; set; }

    /// <summary>It hits everybody, wherever it is seen to come down.</summary>
    public bool IsForAll { get; set; }

    /// <summary>Behind everybody instead of before them.</summary>
    public bool IsBehind { get; set; }

    public Matrix3x2 Place => Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180))
        * Matrix3x2.CreateTranslation(Position + (Follows?.Position ?? default));

    /// <summary>Hears of each foe that it comes to touch. Skills share effects, so it forgets this when it is given back.</summary>
    /// <param name="touched">Null while it hurts nobody.</param>
    public void SetOnTriggerEnter(Action<EnemyUnit>? touched) => _touched = touched;

    /// <summary>Some are drawn in several ways, which take turns: files in all colours, articles with their numbers.</summary>
    public void Wear(int look)
    {
        if (Figure?.Skeleton is { } skeleton)
            skeleton.Skin = skeleton.Data.Skins[look % skeleton.Data.Skins.Length];
    }

    /// <summary>Plays a phase. One that the effect does not have is over at once.</summary>
    public void Play(SkillEffectState state, bool isLoop = false, Action? onComplete = null)
    {
        (State, Time, _isLoop, _onComplete, _seconds) = (state, 0, isLoop, onComplete, _look.Seconds(state));
        if (_seconds <= 0)
            onComplete?.Invoke();
        else if (Figure is null)
            return;
        else if (isLoop)
            Figure.Loop(state.ToString());
        else
            Figure.Once(state.ToString(), static () => { });
    }

    /// <summary>Appears, and stays until <see cref="Finish"/>.</summary>
    public void Appear() => Play(SkillEffectState.Start, onComplete: _stay);

    /// <summary>Appears, and flies on until <see cref="Finish"/>.</summary>
    /// <param name="move">Moves it in every step, whose seconds it is told, until it ends.</param>
    public void Fly(Action<float> move)
    {
        _move = move;
        Appear();
    }

    /// <summary>Plays its end where it is, and then gives it back. Nothing happens if it ends already.</summary>
    public void Finish()
    {
        if (IsShown && State is not SkillEffectState.End)
            Play(SkillEffectState.End, onComplete: _release);
    }

    /// <summary>Makes it as good as new for the next skill.</summary>
    internal void Reset()
    {
        Wear(0);
        (Position, Scale, Rotation, Follows, Beside, Users, By) = (default, Vector2.One, 0, null, null, 0, null);
        IsBehind = LeavesTrail = IsForAll = false;
        (_touched, _move, _onComplete, _seconds, State) = (null, null, null, 0, default);
        foreach (var part in Parts)
            part.Area.IsOn = false;
    }

    internal void Step(float delta)
    {
        Figure?.Step(delta);
        if (State is not SkillEffectState.End)
            _move?.Invoke(delta);
        foreach (var part in Parts)
            PlaceArea(part);
        Time += delta;
        if (_seconds <= 0 || Time < _seconds)
            return;
        Time = _isLoop ? Time % _seconds : _seconds;
        if (!_isLoop)
            _seconds = 0;
        _onComplete?.Invoke();
    }

    void PlaceArea(Part part)
    {
        var (slot, area) = (part.Box, part.Area);
        if (slot is null)
            area.Shape.SetOutline(_look.Outline).Place(Place);
        else if (slot.Attachment is BoxAttachment box)
            area.Shape.SetOutline(box.Corners).Place(slot.Bone.Matrix * Place);
        bool isOn = _touched is not null && (slot is null || slot.Attachment is BoxAttachment);
        if (isOn != area.IsOn)
            area.IsOn = isOn;
    }
}

/// <param name="Speed">Lengths of the texture that run along it each second.</param>
public readonly record struct Band(float Length, float Width, Rgba Colour, float Speed);

/// <summary>What effects of one name share.</summary>
/// <param name="Skeleton">Null for one that is made of pictures.</param>
/// <param name="Clips">Seconds of the phases of one that is made of pictures.</param>
/// <param name="Size">Of such a picture, as it was drawn.</param>
sealed record EffectLook(string Name, SkeletonData? Skeleton, IReadOnlyDictionary<SkillEffectState, float> Clips, Vector2 Size = default)
{
    /// <summary>Pictures of effects are drawn for people who are so high.</summary>
    public const float PictureUnits = 60;

    /// <summary>A picture hurts where it is seen, around its middle.</summary>
    public Vector2[] Outline { get; } =
        [.. new Vector2[] { new(-1, -1), new(1, -1), new(1, 1), new(-1, 1) }.Select(corner => corner * Size / PictureUnits / 2)];

    public float Seconds(SkillEffectState state) =>
        Skeleton is null ? Clips.GetValueOrDefault(state) : Skeleton.FindMotion(state.ToString())?.Seconds ?? 0;
}
