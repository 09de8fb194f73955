using Q8206.Definition;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>What happens on every kind of square. Events of a family stand together in a file of their own.</summary>
public static class SquareEvents
{
    static readonly SquareEvent Nothing = static _ => Task.CompletedTask;

    public static IReadOnlyDictionary<SquareKind, SquareEvent> All { get; } = new Dictionary<SquareKind, SquareEvent>
    {
        [Start] = Nothing, [WarpExit] = Nothing, [Fountain] = Nothing,
        [Normal] = NormalSquares.Normal, [Direction_N] = NormalSquares.Normal, [Direction_E] = NormalSquares.Normal,
        [Direction_W] = NormalSquares.Normal, [Direction_S] = NormalSquares.Normal,
        [Stop_N] = Nothing, [Stop_E] = Nothing, [Stop_W] = Nothing, [Stop_S] = Nothing, [Stop_Middle] = Nothing,
        [BattleNormal] = BattleSquares.Normal, [BattleHard] = BattleSquares.Hard,
        [BattleMiddle] = BattleSquares.Middle, [BattleBoss] = BattleSquares.Boss,
        [GoldPlus] = GoldSquares.Plus, [GoldMinus] = GoldSquares.Minus,
        [ChestNormal] = ChestSquares.Chest, [ChestRare] = ChestSquares.Chest, [ChestSuspicious] = ChestSquares.Chest,
        [Item] = ChanceSquares.Item, [Happening] = ChanceSquares.Happening,
        [Shop] = PlaceSquares.Shop, [Inn] = PlaceSquares.Inn,
        [Heal] = HpSquares.Heal, [Damage] = HpSquares.Damage, [GodOfDeath] = HpSquares.GodOfDeath,
        [BuffMaxHp] = DieSquares.BuffMaxHp, [DebuffMaxHp] = DieSquares.DebuffMaxHp,
        [BuffAttack] = DieSquares.BuffAttack, [DebuffAttack] = DieSquares.DebuffAttack,
        [CheckPoint] = GateSquares.CheckPoint,
        [Witch] = DieSquares.Witch, [ShintoShrine] = DieSquares.ShintoShrine, [Casino] = DrawSquares.Casino,
        [Devil] = CompanionSquares.Devil, [Fairy] = CompanionSquares.Fairy, [MagicCircle] = CompanionSquares.MagicCircle,
        [Warp_TypeStop] = WarpSquares.Warp, [Warp_TypeThrough] = WarpSquares.Warp,
    };

    /// <summary>Enemies do not notice a team in smoke.</summary>
    public static Task HiddenBySmoke(SquareVisit at) =>
        at.Say(string.Format(ScriptLocalization.Sugoroku.Buff_Activate, ScriptLocalization.Sugoroku.Buff_Name_Smoke)
            + "\n" + ScriptLocalization.Sugoroku.Buff_Activate_Smoke);

    /// <summary>The charm says no to whatever it is, and is used up.</summary>
    public static async Task WardedOff(SquareVisit at)
    {
        var charm = at.Data.Carried(ItemEvent.ProtectionAmulet)!;
        at.Data.UseItem(charm.Id);
        await at.Show(new ItemIsUsed(charm.Icon));
        await at.Show(new Effect(TemplateKind.ProtectionAmulet));
        await at.Say(string.Format(ScriptLocalization.Sugoroku.Item_Use_ProtectionAmulet, at.Title));
    }

    /// <summary>What is heard when the team comes to a square.</summary>
    public static SeDefine? GetArrivalSound(SquareKind kind) => kind switch
    {
        Normal or BattleNormal or BattleHard or Heal or Damage or GodOfDeath or Warp_TypeStop or Warp_TypeThrough or Devil => null,
        GoldPlus or Fairy => SeDefine.OccurPositiveEvents,
        GoldMinus => SeDefine.OccurNegativeEvents,
        _ => SeDefine.CharacterStopsOnSquare,
    };

    /// <summary>Music that takes the place of the stage's while the event runs.</summary>
    public static BgmDefine? GetMusic(SquareKind kind) => kind switch
    {
        Shop or Inn or ShintoShrine or Fountain => BgmDefine.Event01,
        CheckPoint or Witch or Casino => BgmDefine.Event02,
        _ => null,
    };
}
