namespace Q8206.World.Battle;

/// <summary>
/// How much life everybody on the field has left: bars above the heads of foes, and at the feet of ours, where they cover no face in a crowd. Here
/// are those that lie over everybody, of foes and of people who need help. The others lie behind the next rows, so that people draw them themselves.
/// </summary>
sealed class LifeBars(BattleField field) : Node
{
    const float Tall = 0.05f, BossTall = 0.1f, Rim = 0.02f, AboveHead = 0.09f, BelowFeet = 0.05f, NeedsHelp = 0.5f;

    public static bool IsOverEverybody(UnitView view) => view.IsFoe || view.Unit.Param.HpShare < NeedsHelp;

    /// <param name="feet">With y pointing down.</param>
    public static void Draw(Painter painter, UnitView view, Vector2 feet)
    {
        if (view.Unit.Flight is not null || view.Unit.Fight.IsWon)
            return;
        float width = view.BarWidth, tall = width > 1 ? BossTall : Tall, share = view.Unit.Param.HpShare;
        var at = feet + new Vector2(-width / 2, view.IsFoe ? -view.High - AboveHead - tall + Tall : BelowFeet);
        painter.Fill(at - new Vector2(Rim), new Vector2(width, tall) + new Vector2(2 * Rim), (Rgba)Palette.Ink);
        painter.Fill(at, new(width * share, tall), view.IsFoe ? (Rgba)Palette.Orange : Define.GetUnitHPBarColor(share));
    }

    protected override void OnDraw(Painter painter)
    {
        foreach (var view in field.Views)
            if (view.IsActive && IsOverEverybody(view))
                Draw(painter, view, field.ToPicture(view.Position));
    }
}
