namespace Q8206.World.Battle;

/// <summary>All that a colleague leaves behind who has fallen, until he is back.</summary>
sealed class LunchBox : Node
{
    const float FallSeconds = 0.5f, High = 1.2f;

    readonly Picture? _picture = Engine.Current.Assets.Find("battle/lunch");

    readonly CharacterUnit _owner;
    double _fell;

    public LunchBox(CharacterUnit owner, UnitView view)
    {
        _owner = owner;
        SortOrder = view.SortOrder;
        owner.OnUnitDie += _ => (Position, _fell) = (view.Position with { Y = view.Position.Y - owner.Position.Y }, owner.Fight.Clock.Now);
    }

    protected override void OnUpdate()
    {
        if (_owner.Fight.IsWon)
            SortOrder = Row.Ground; // or it would hide somebody in the photograph
    }

    /// <summary>It drops, and bounces once.</summary>
    protected override void OnDraw(Painter painter)
    {
        if (_owner.IsAlive || _picture is not { } picture)
            return;
        float part = Math.Min((float)(_owner.Fight.Clock.Now - _fell) / FallSeconds, 1);
        float up = part < 0.6f ? High * (1 - part * part / 0.36f) : High * 5 * (part - 0.6f) * (1 - part);
        var size = picture.Size / BattleField.FarGrownup;
        picture.Draw(painter.List, Matrix3x2.CreateTranslation(-size.X / 2, -size.Y - up) * painter.Box, size, Rgba.White);
    }
}
