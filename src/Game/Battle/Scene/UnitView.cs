namespace Q8206.World.Battle;

/// <summary>Shows a unit as it is in the fight: its pose, its health, and how it spins away when it has fallen.</summary>
sealed class UnitView : Node
{
    /// <summary>People look a little larger than what can be touched of them.</summary>
    const float Larger = 1.06f;

    /// <summary>Bosses tower above everybody, however flat their kind is, and still fit below the call to tap.</summary>
    const float LeastBoss = 2.6f, HighestBoss = 4f;

    /// <summary>Doubles are seen to be none of the staff.</summary>
    static readonly Rgba Double = new(56, 255, 255, 255);

    const float Bar = 0.59f, NarrowBar = 0.34f, BossBar = 2.44f, BarTall = 0.05f, BossBarTall = 0.1f, Rim = 0.02f, BarAway = 0.05f;

    /// <summary>How many times broader than in the fight somebody may be and still be shown whole: giants must leave room for others.</summary>
    const float Broadest = 2;

    /// <summary>Helpers have a bar once they have so little of their life: a dozen bars would hide whose the others are.</summary>
    const float Failing = 0.2f;

    /// <summary>How much larger helpers are once nobody else is left.</summary>
    const float InCharge = 1.2f;

    /// <summary>Fallen foes fly up out of their rows, and from here on behind everybody: when they come down, the next ones are there.</summary>
    const float FarUp = 6;

    const float FlashSeconds = 0.08f, SquashSeconds = 0.16f, StrikePause = 0.35f, Squash = 0.22f, Flash = 90;

    /// <summary>A blow brings a flush to ours. Pale, they would look as if they were about to vanish.</summary>
    static readonly Rgba Flushed = new(255, 190, 175, 255);

    /// <summary>Helpers stand in a little less light, so that the staff is found at once before them.</summary>
    static readonly Rgba Shaded = new(205, 200, 210, 255);

    /// <summary>Guests come out of their smoke, not before it.</summary>
    const float SmokeSeconds = 0.12f;

    /// <summary>Whoever comes back from lunch falls out of the sky into which he flew.</summary>
    const float DropSeconds = 0.4f, DropFrom = 6;

    readonly BattleField _field;
    readonly Picture? _sprite;
    readonly Row _row;
    readonly int _order;
    readonly float _squash, _size, _high, _bar;
    readonly Rgba _tint, _flash;
    double _struck = double.MinValue, _entered, _dropped = double.MinValue;

    /// <param name="order">Within its row.</param>
    /// <param name="sprite">The look of those without a skeleton.</param>
    public UnitView(BattleField field, UnitBase unit, Row row, int order, Picture? sprite = null)
    {
        (_field, Unit, _row, _order, _sprite) = (field, unit, row, order, sprite);
        IsFoe = unit is EnemyUnit;
        IsOfCrowd = unit is not (EnemyUnit or CompanionUnit or CharacterUnit { IsDouble: false });
        IsBoss = unit is EnemyUnit foe && unit.Fight.Enemy.Bosses.Contains(foe);
        // Companions come in all sizes, whatever can be touched of them.
        float high = unit.Figure?.Size.Y ?? unit.HeightScale * UnitBase.BaseHeight;
        _size = Larger * row.Size * (IsBoss ? Math.Clamp(high, LeastBoss, HighestBoss) / high : 1);
        _high = high * _size;
        // Giants hardly notice, and must not flicker over half the screen.
        float size = MathF.Max(1, High);
        (_squash, _flash) = (Squash / size, new(0, (byte)(Flash / size), 0, 0));
        _tint = unit is CharacterBase { IsDouble: true } ? Double : Rgba.White;
        _bar = unit is WorkerUnit or SummonsUnit ? NarrowBar : IsBoss ? BossBar / unit.Fight.Enemy.Bosses.Count : Bar;
        SortOrder = row.SortOrder(order);
    }

    public UnitBase Unit { get; }

    /// <summary>How far he has come to the front, from 0 to 1.</summary>
    float Forward => IsOfCrowd ? _field.Forward : 0;

    public Row Row => Forward > 0.5f ? _row.InFront : _row;

    /// <summary>From the line to where he stands.</summary>
    public float Up => float.Lerp(_row.Up, _row.InFront.Up, Forward);

    /// <summary>Whoever comes to the front looks larger, and there as large as the staff.</summary>
    float Nearer => float.Lerp(1, InCharge * _row.InFront.Size / _row.Size, Forward);

    /// <summary>How many times larger than in the fight he looks.</summary>
    float Enlarged => _size * Nearer;

    /// <summary>From the feet to the top of the head.</summary>
    public float High => _high * Nearer;

    public bool IsFoe { get; }
    public bool IsBoss { get; }

    /// <summary>Workers, doubles and the like are many.</summary>
    public bool IsOfCrowd { get; }

    /// <summary>Nobody looks for one of them while somebody of the staff stands.</summary>
    public bool IsHelper => IsOfCrowd && Forward < 0.5f;

    /// <summary>Whom a skill has called for a while.</summary>
    bool IsGuest => Unit is SummonsUnit or CharacterBase { IsDouble: true };

    /// <summary>Of the body as it is seen.</summary>
    public Vector2 Middle => FromFight(Unit.Body.Middle);

    /// <summary>Where the fight has his feet, or had them a moment ago: whoever flies is fast, and would jump in slow motion.</summary>
    Vector2 Feet => Unit.Flight is { } flight ? flight.Before(_field.Behind) - flight.Middle : Unit.Position;

    /// <summary>Where he stands by himself.</summary>
    public Vector2 Stand => Feet + new Vector2(float.Lerp(_row.Aside, _row.InFront.Aside, Forward) / _field.Unit.X, Up);

    /// <summary>What he covers of the field by himself.</summary>
    public (float Left, float Right) Breadth
    {
        get
        {
            float middle = Stand.X + Unit.Body.Middle.X - Unit.Position.X;
            float half = (Unit.Body.Max.X - Unit.Body.Middle.X) * MathF.Min(Enlarged / _field.Unit.X, Broadest);
            return (middle - half, middle + half);
        }
    }

    /// <summary>How far he has stepped aside or back, to be seen better.</summary>
    public Vector2 Stepped { get; set; }

    /// <summary>Where a place on his body is seen.</summary>
    public Vector2 FromFight(Vector2 place) => Position + (place - Unit.Position) * Enlarged;

    /// <summary>From where a place on his body is seen to where the fight has it.</summary>
    public Vector2 ToFight(Vector2 place) => Unit.Position + (place - Position) / Enlarged;

    /// <summary>Whether a place of the fight lies on him.</summary>
    public bool Covers(Vector2 place)
    {
        var (min, max) = (Unit.Body.Min, Unit.Body.Max);
        return place.X >= min.X && place.X <= max.X && place.Y >= min.Y && place.Y <= max.Y;
    }

    /// <summary>A blow has landed: the body flashes and gives way.</summary>
    public void Strike()
    {
        // Whoever is hit all the time is still to be seen, and what flashes more than three times a second can make people ill.
        if (Unit.Fight.Clock.Now - _struck >= StrikePause)
            _struck = Unit.Fight.Clock.Now;
    }

    /// <summary>Steps onto the field.</summary>
    public void Enter() => _entered = Unit.Fight.Clock.Now;

    /// <summary>Comes back from above.</summary>
    public void DropIn() => _dropped = Unit.Fight.Clock.Now;

    /// <summary>How far he still has to fall.</summary>
    float Above
    {
        get
        {
            float share = (float)(Unit.Fight.Clock.Now - _dropped) / DropSeconds;
            return share < 1 ? DropFrom * (1 - share * share) : 0;
        }
    }

    /// <summary>Moves to where the unit is.</summary>
    public void Place()
    {
        IsActive = Unit.IsShown && !(IsGuest && Unit.Fight.Clock.Now - _entered < SmokeSeconds);
        Position = Stand + Stepped + new Vector2(0, Above);
        if (IsOfCrowd && !Unit.Fight.IsWon) // then the photograph decides
            SortOrder = Row.SortOrder(_order);
        if (IsFoe && Unit is { Flight: not null, Position.Y: > FarUp })
            SortOrder = Row.Ground;
    }

    /// <summary>Whether anything of him can be in the picture.</summary>
    bool IsInPicture => Unit.Flight is not null || _field.Shows(Position.X, High + 0.5f);

    protected override void OnDraw(Painter painter)
    {
        if (!IsInPicture)
            return;
        float since = (float)(Unit.Fight.Clock.Now - _struck), squash = _squash * MathF.Max(0, 1 - since / SquashSeconds);
        var place = Matrix3x2.CreateScale(Enlarged * (1 + squash), Enlarged * (1 - squash));
        DrawShadow(painter);
        if (Unit.Flight is { } flight)
        {
            DrawTrail(painter, flight);
            place *= Matrix3x2.CreateRotation(flight.Angle(_field.Behind) * MathF.PI / 180, flight.Middle);
        }
        else if (Unit.Rotation != 0)
        {
            var middle = Unit.Body.Middle - Unit.Position;
            place *= Matrix3x2.CreateScale(1, MathF.Abs(Unit.Rotation) > 90 ? -1 : 1, middle)
                * Matrix3x2.CreateRotation(Unit.Rotation * MathF.PI / 180, middle);
        }
        // Pictures and figures of a world stand upright in a box whose y points down.
        place *= Matrix3x2.CreateScale(1, -1) * painter.Box;
        bool isStruck = since < FlashSeconds;
        var light = _tint * (IsHelper ? Shaded : Rgba.White) * _field.LightOn(this) * (isStruck && !IsFoe ? Flushed : Rgba.White);
        var fx = isStruck && IsFoe ? _flash : default;
        if (Unit.Figure is { } figure)
            figure.Skeleton.Draw(painter.List, place, light, fx);
        else
            DrawHopping(painter, place, light);
        if (HasBar)
            DrawLife(painter); // heads rise above it now and then
    }

    internal bool HasBar => Unit.Flight is null && !Unit.Fight.IsWon && (!IsOfCrowd || Unit.Param.HpShare < Failing);

    /// <summary>A bar for the life that he has left: above the heads of foes, and at the feet of ours.</summary>
    void DrawLife(Painter painter)
    {
        float tall = _bar > 1 ? BossBarTall : BarTall, share = Unit.Param.HpShare;
        var at = new Vector2(-_bar / 2, IsFoe ? -High - BarAway - tall : BarAway);
        // Behind a boss the dark rest of a helper's bar would look like one more foe.
        float framed = IsHelper ? _bar * share : _bar;
        painter.Fill(at - new Vector2(Rim), new Vector2(framed, tall) + new Vector2(2 * Rim), (Rgba)Palette.Ink);
        painter.Fill(at, new(_bar * share, tall), IsFoe ? (Rgba)Palette.Orange : Define.GetUnitHPBarColor(share));
    }

    /// <summary>Workers are paper figures: they hop and lean from side to side.</summary>
    void DrawHopping(Painter painter, in Matrix3x2 place, Rgba light)
    {
        if (_sprite is null)
            return;
        var size = _sprite.Size / BattleField.FarGrownup;
        float step = Unit.Age * 9;
        var hop = Unit.Has(UnitState.Move)
            ? Matrix3x2.CreateRotation(MathF.Sin(step) * 0.12f) * Matrix3x2.CreateTranslation(0, MathF.Abs(MathF.Sin(step)) * 0.2f)
            : Matrix3x2.CreateRotation(Unit.Has(UnitState.HitBack) ? 0.5f * Unit.Direction : 0);
        var from = Matrix3x2.CreateScale(Unit.Direction, -1) * Matrix3x2.CreateTranslation(-Unit.Direction * size.X / 2, size.Y) * hop * place;
        _sprite.Draw(painter.List, from, size, light);
    }

    /// <summary>The way that he has flown, paler and thinner the longer ago.</summary>
    void DrawTrail(Painter painter, DeathFlight flight)
    {
        const int Parts = 40;
        for (int i = Parts; i > 0 && _field.Trail is { } trail; i--)
        {
            var at = (flight.Before(_field.Behind + i * DeathFlight.TrailSeconds / Parts) - Feet) * _field.Unit;
            var size = new Vector2(Unit.HeightScale * 0.5f * (1 - i / (float)Parts));
            trail.Draw(painter.List, Matrix3x2.CreateTranslation(at.X - size.X / 2, -at.Y - size.Y / 2) * painter.Box, size, Rgba.White);
        }
    }

    void DrawShadow(Painter painter)
    {
        if (_field.Shadow is not { } shadow || Unit.Position.Y <= 0.02f || Unit.Flight is not null)
            return;
        var size = new Vector2((Unit.Body.Max.X - Unit.Body.Min.X) * 1.1f, 0.2f);
        shadow.Draw(painter.List, Matrix3x2.CreateTranslation(-size.X / 2, Unit.Position.Y - size.Y / 2) * painter.Box, size, Rgba.White);
    }
}
