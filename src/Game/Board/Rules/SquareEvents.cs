namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>What happens on a kind of square, and all that the rules ask about it.</summary>
public sealed record SquareRule(SquareEvent Event)
{
    /// <summary>The event decides whether the team may enter.</summary>
    public bool IsGate { get; init; }

    /// <summary>The event runs also when the team only passes, and then never when it stops.</summary>
    public bool InPassing { get; init; }

    /// <summary>Whoever ends his walk exactly there is rewarded.</summary>
    public bool PaysExactStop { get; init; }

    /// <summary>A trip that is taken up again stands before this square. All others are behind the team as soon as their event has begun.</summary>
    public bool HappensAgain { get; init; }

    /// <summary>
    /// The enemies who wait there, if the event is a fight. If the team has not won it, it stands before this square when the trip is taken up again.
    /// </summary>
    public EnemyGroup? Fight { get; init; }

    /// <summary>With this at hand the team is spared the event.</summary>
    public ItemEvent SparedBy { get; init; }

    /// <summary>Where the team looks while the event runs in passing.</summary>
    public Direction4 Faces { get; init; } = Direction4.Down;

    /// <summary>What is heard when the team comes there.</summary>
    public SeDefine? Sound { get; init; } = SeDefine.CharacterStopsOnSquare;

    /// <summary>Takes the place of the stage's music while the event runs.</summary>
    public BgmDefine? Music { get; init; }

    /// <summary>The NAME in the text Square_NAME_Title, when it is not that of the kind.</summary>
    public string? Title { get; init; }
}

/// <summary>Every kind of square. Events of a family stand together in a file of their own.</summary>
public static class SquareEvents
{
    static readonly SquareRule Nothing = new(static _ => Task.CompletedTask);
    static readonly SquareRule Arrow = new(NormalSquares.Normal) { Title = nameof(BattleNormal) };

    public static IReadOnlyDictionary<SquareKind, SquareRule> All { get; } = new Dictionary<SquareKind, SquareRule>
    {
        [Start] = Nothing,
        [Normal] = new(NormalSquares.Normal) { HappensAgain = true, Sound = null },

        [BattleNormal] = new(BattleSquares.Normal) { Fight = EnemyGroup.Normal, SparedBy = ItemEvent.Buff_Smoke, Sound = null },
        [BattleHard] = new(BattleSquares.Hard) { Fight = EnemyGroup.Hard, SparedBy = ItemEvent.Buff_Smoke, Sound = null },
        [BattleMiddle] = new(BattleSquares.Middle) { Fight = EnemyGroup.Middle, InPassing = true, PaysExactStop = true },
        [BattleBoss] = new(BattleSquares.Boss) { Fight = EnemyGroup.Boss, InPassing = true, PaysExactStop = true },

        [GoldPlus] = new(GoldSquares.Plus) { Sound = SeDefine.OccurPositiveEvents },
        [GoldMinus] = new(GoldSquares.Minus)
        {
            HappensAgain = true, SparedBy = ItemEvent.ProtectionAmulet, Sound = SeDefine.OccurNegativeEvents,
        },
        [ChestNormal] = new(ChestSquares.Chest),
        [ChestRare] = new(ChestSquares.Chest),
        [ChestSuspicious] = new(ChestSquares.Chest),
        [Item] = new(ChanceSquares.Item),
        [Happening] = new(ChanceSquares.Happening),

        [Shop] = new(PlaceSquares.Shop)
        {
            InPassing = true, PaysExactStop = true, HappensAgain = true, Faces = Direction4.Up, Music = BgmDefine.Event01,
        },
        [Inn] = new(PlaceSquares.Inn)
        {
            InPassing = true, PaysExactStop = true, HappensAgain = true, Faces = Direction4.Up, Music = BgmDefine.Event01,
        },
        [ShintoShrine] = new(DieSquares.ShintoShrine) { Music = BgmDefine.Event01 },
        [Witch] = new(DieSquares.Witch) { Music = BgmDefine.Event02 },
        [Casino] = new(DrawSquares.Casino) { Music = BgmDefine.Event02 },
        [Fountain] = Nothing with { Music = BgmDefine.Event01 },

        [Heal] = new(HpSquares.Heal) { HappensAgain = true, Sound = null },
        [Damage] = new(HpSquares.Damage) { HappensAgain = true, SparedBy = ItemEvent.ProtectionAmulet, Sound = null },
        [GodOfDeath] = new(HpSquares.GodOfDeath) { HappensAgain = true, SparedBy = ItemEvent.ProtectionAmulet, Sound = null },
        [BuffMaxHp] = new(DieSquares.BuffMaxHp),
        [DebuffMaxHp] = new(DieSquares.DebuffMaxHp) { HappensAgain = true, SparedBy = ItemEvent.ProtectionAmulet },
        [BuffAttack] = new(DieSquares.BuffAttack),
        [DebuffAttack] = new(DieSquares.DebuffAttack) { HappensAgain = true, SparedBy = ItemEvent.ProtectionAmulet },

        [Devil] = new(CompanionSquares.Devil) { SparedBy = ItemEvent.ProtectionAmulet, Sound = null },
        [Fairy] = new(CompanionSquares.Fairy) { Sound = SeDefine.OccurPositiveEvents },
        [MagicCircle] = new(CompanionSquares.MagicCircle),

        [CheckPoint] = new(GateSquares.CheckPoint) { IsGate = true, HappensAgain = true, Music = BgmDefine.Event02 },
        [Warp_TypeStop] = new(WarpSquares.Warp) { HappensAgain = true, Sound = null, Title = "Warp" },
        [Warp_TypeThrough] = new(WarpSquares.Warp) { InPassing = true, HappensAgain = true, Sound = null, Title = "Warp" },
        [WarpExit] = Nothing with { Title = "Warp" },

        [Direction_N] = Arrow, [Direction_E] = Arrow, [Direction_W] = Arrow, [Direction_S] = Arrow,
        [Stop_N] = Nothing, [Stop_E] = Nothing, [Stop_W] = Nothing, [Stop_S] = Nothing, [Stop_Middle] = Nothing,
    };

    /// <summary>Trips and maps of another version can have kinds that are unknown here: the team walks over them.</summary>
    public static SquareRule Of(SquareKind kind) => All.GetValueOrDefault(kind, Nothing);

    /// <summary>Enemies do not notice a team in smoke.</summary>
    public static Task HiddenBySmoke(SquareVisit at) =>
        at.Tell(string.Format(ScriptLocalization.Sugoroku.Buff_Activate, ScriptLocalization.Sugoroku.Buff_Name_Smoke)
            + "\n" + ScriptLocalization.Sugoroku.Buff_Activate_Smoke);

    /// <summary>The charm says no to whatever it is, and is used up.</summary>
    public static async Task WardedOff(SquareVisit at)
    {
        var charm = at.Data.Carried(ItemEvent.ProtectionAmulet)!;
        at.Data.UseItem(charm.Id);
        await at.Show(new ItemIsUsed(charm.Icon));
        await at.Show(new Effect(BoardEffectKind.ProtectionAmulet));
        await at.Say(string.Format(ScriptLocalization.Sugoroku.Item_Use_ProtectionAmulet, at.Title));
    }
}
