using System.Numerics;
using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.World.Battle;

/// <summary>Shows a unit as it is in the fight: its pose, its health, and how it spins away when it has fallen.</summary>
sealed class UnitView : Node
{
    /// <summary>People look a little larger than what can be touched of them.</summary>
    const float Larger = 1.06f;

    /// <summary>Canvas units from the ground line down to the feet, for the back, the middle and the front lane.</summary>
    static readonly float[] Lanes = [-28, 2, 34];

    /// <summary>More than there are orders within a lane.</summary>
    const int LaneOrders = 100_000;

    /// <summary>Doubles are seen to be none of the staff.</summary>
    static readonly Rgba Double = new(56, 255, 255, 255);

    const float FlashSeconds = 0.08f, SquashSeconds = 0.16f, StrikePause = 0.25f, Squash = 0.22f, Flash = 150;
    const float BarHeight = 0.07f, BarRim = 0.035f, BarAbove = 0.16f, LeastBar = 0.4f;

    readonly BattleField _field;
    readonly Picture? _sprite;
    readonly float _lane, _height, _barWidth, _squash;
    readonly Rgba _tint, _flash;
    double _struck = double.MinValue;

    /// <param name="order">Within its lane.</param>
    /// <param name="sprite">The look of those without a skeleton.</param>
    public UnitView(BattleField field, UnitBase unit, int lane, int order, float barWidth, Picture? sprite = null)
    {
        (_field, Unit, _sprite, _barWidth) = (field, unit, sprite, barWidth);
        _lane = -Lanes[lane] / BattleField.Grownup;
        // Companions come in all sizes, whatever can be touched of them.
        _height = unit.Figure?.Size.Y ?? unit.HeightScale * UnitBase.BaseHeight;
        // Giants hardly notice, and must not flicker over half the screen.
        float size = MathF.Max(1, unit.HeightScale);
        (_squash, _flash) = (Squash / size, new(0, (byte)(Flash / MathF.Sqrt(size)), 0, 0));
        _tint = unit is CharacterBase { IsDouble: true } ? Double : Rgba.White;
        SortOrder = lane * LaneOrders + order;
    }

    public UnitBase Unit { get; }

    /// <summary>A blow has landed: the body flashes and gives way.</summary>
    public void Strike()
    {
        // Whoever is hit all the time is still to be seen.
        if (Unit.Fight.Clock.Now - _struck >= StrikePause)
            _struck = Unit.Fight.Clock.Now;
    }

    /// <summary>Moves to where the unit is.</summary>
    public void Place()
    {
        IsActive = Unit.IsShown;
        Position = Unit.Position + new Vector2(0, _lane);
    }

    protected override void OnDraw(Painter painter)
    {
        float since = (float)(Unit.Fight.Clock.Now - _struck), squash = _squash * MathF.Max(0, 1 - since / SquashSeconds);
        var place = Matrix3x2.CreateScale(Larger * (1 + squash), Larger * (1 - squash));
        DrawShadow(painter);
        if (Unit.Flight is { } flight)
        {
            DrawTrail(painter, flight);
            place *= Matrix3x2.CreateRotation(flight.Angle * MathF.PI / 180, flight.Middle);
        }
        else if (Unit.Rotation != 0)
        {
            var middle = Unit.Body.Middle - Unit.Position;
            place *= Matrix3x2.CreateScale(1, MathF.Abs(Unit.Rotation) > 90 ? -1 : 1, middle)
                * Matrix3x2.CreateRotation(Unit.Rotation * MathF.PI / 180, middle);
        }
        // Pictures and figures of a world stand upright in a box whose y points down.
        place *= Matrix3x2.CreateScale(1, -1) * painter.Box;
        var fx = since < FlashSeconds ? _flash : default;
        if (Unit.Figure is { } figure)
            figure.Skeleton.Draw(painter.List, place, _tint, fx);
        else
            DrawHopping(painter, place, fx);
        if (_barWidth > 0 && Unit.Flight is null)
            DrawBar(painter);
    }

    /// <summary>Workers are paper figures: they hop and lean from side to side.</summary>
    void DrawHopping(Painter painter, in Matrix3x2 place, Rgba fx)
    {
        if (_sprite is null)
            return;
        var size = _sprite.Size / BattleField.Grownup;
        float step = Unit.Age * 9;
        var hop = Unit.Has(UnitState.Move)
            ? Matrix3x2.CreateRotation(MathF.Sin(step) * 0.12f) * Matrix3x2.CreateTranslation(0, MathF.Abs(MathF.Sin(step)) * 0.2f)
            : Matrix3x2.CreateRotation(Unit.Has(UnitState.HitBack) ? 0.5f * Unit.Direction : 0);
        var from = Matrix3x2.CreateScale(Unit.Direction, -1) * Matrix3x2.CreateTranslation(-Unit.Direction * size.X / 2, size.Y) * hop * place;
        _sprite.Draw(painter.List, from, size, _tint, fx);
    }

    /// <summary>The way that he has flown, paler and thinner the longer ago.</summary>
    void DrawTrail(Painter painter, DeathFlight flight)
    {
        const int Parts = 40;
        for (int i = Parts; i > 0 && _field.Trail is { } trail; i--)
        {
            var at = flight.Before(i * DeathFlight.TrailSeconds / Parts) - Unit.Position;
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

    /// <summary>From far away bars stay large enough to be read.</summary>
    void DrawBar(Painter painter)
    {
        float scale = MathF.Max(_field.Zoom, LeastBar) / _field.Zoom, share = Unit.Param.HpShare;
        var (width, height, rim) = (_barWidth * scale, BarHeight * scale, BarRim * scale);
        var at = new Vector2(-width / 2, -(_height * Larger + BarAbove));
        painter.Fill(at - new Vector2(rim), new(width + 2 * rim, height + 2 * rim), (Rgba)Palette.Ink);
        painter.Fill(at, new(width * share, height), Unit is EnemyUnit ? (Rgba)Palette.Orange : Define.GetHPBarColor(share));
    }
}
