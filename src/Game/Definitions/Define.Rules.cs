using Q8206.World.Sugoroku;

namespace Q8206.Definition;

using static SquareKind;

public static partial class Define
{
    // Weights of the chests on a square, by ChestKind.

    public static readonly float[] ChestEmissionRate_ChestSuspicious = [0.66f, 0.34f, 0, 0, 0];
    public static readonly float[] ChestEmissionRate_ChestNormal = [0, 0.33f, 0.66f, 0, 0.01f];
    public static readonly float[] ChestEmissionRate_ChestRare = [0, 0, 0, 0.85f, 0.15f];

    // Weights of what a chest or the devil gives: junk, goods, a hidden treasure.

    public static readonly float[] TreasureEmissionRate_ChestSuspicious = [1, 0, 0];
    public static readonly float[] TreasureEmissionRate_ChestOld = [1, 0, 0];
    public static readonly float[] TreasureEmissionRate_ChestNormal = [0.7f, 0.3f, 0];
    public static readonly float[] TreasureEmissionRate_ChestRare = [0, 1, 0];
    public static readonly float[] TreasureEmissionRate_ChestSuperRare = [0, 0, 1];
    public static readonly float[] TreasureEmissionRate_SquareDevil = [0.6f, 0.35f, 0.05f];

    /// <summary>Weights of hidden treasures of rarity 1 to 3.</summary>
    public static readonly float[] HiddenTreasureRarityRate = [0.5f, 0.3f, 0.2f];

    /// <summary>Weights of the three companions who can come out of a magic circle.</summary>
    public static readonly float[] CompanionEmissionRate_MagicCircle = [0.4f, 0.3f, 0.3f];

    // What a square can add to or take from a value, in percent.

    public static readonly int[] BuffTable_BuffMaxHpSquare = [4, 8, 12, 16, 20, 24];
    public static readonly int[] BuffTable_BuffAttackSquare = [4, 8, 12, 16, 20, 24];
    public static readonly int[] BuffTable_DebuffMaxHpSquare = [-5, -6, -7, -8, -9, -10];
    public static readonly int[] BuffTable_DebuffAttackSquare = [-5, -6, -7, -8, -9, -10];
    public static readonly int[] BuffTable_Witch = ByDie(MinBuffRateExp_Witch, MaxBuffRateExp_Witch);
    public static readonly int[] BuffTable_ShintoShrine = ByDie(MinBuffRateGold_ShintoShrine, MaxBuffRateGold_ShintoShrine);

    /// <summary>Even steps from one on the die to six.</summary>
    static int[] ByDie(float min, float max) =>
        [.. Enumerable.Range(0, 6).Select(step => GetRoundedToOneDemicalPlace(100 * float.Lerp(min, max, step / 5f)))];

    public static string GetBuffName(BuffType type) =>
        type is >= BuffType.RatioMaxHp and <= BuffType.Devil ? Text(LocalizeSheet.Sugoroku, $"Buff_Name_{type}") : "";

    /// <summary>The buff that an item gives.</summary>
    public static BuffType GetBuffTypeFromItemEvent(ItemEvent itemEvent) => itemEvent switch
    {
        ItemEvent.Buff_Smoke => BuffType.Smoke,
        ItemEvent.Buff_DicePlus => BuffType.DicePlus,
        ItemEvent.Buff_GetGold => BuffType.GetGold,
        ItemEvent.Buff_RatioMaxHp => BuffType.RatioMaxHp,
        ItemEvent.Buff_RatioAttack => BuffType.RatioAttack,
        ItemEvent.Buff_RatioCritical => BuffType.RatioCritical,
        ItemEvent.Buff_RatioTreasureDrop => BuffType.RatioTreasureDrop,
        ItemEvent.Buff_RatioBattleExp => BuffType.RatioBattleExp,
        ItemEvent.Buff_RatioGold => BuffType.RatioGold,
        ItemEvent.Buff_RatioHpHeal => BuffType.RatioHpHeal,
        _ => BuffType.None,
    };

    public static string GetBuffNameFromItemEvent(ItemEvent itemEvent) =>
        GetBuffName(GetBuffTypeFromItemEvent(itemEvent));

    public static float GetBuffValue(EffectUnit unit, float value) => unit switch
    {
        EffectUnit.None => 1,
        EffectUnit.Value => value,
        EffectUnit.Rate => value / 100,
        _ => 0,
    };

    /// <summary>All buffs get shorter with each turn, except for companions, who stay until they fall.</summary>
    public static bool IsDecreaseRemainingBuff(BuffType type) => type is not BuffType.Companion;

    /// <summary>These buffs can be seen beside the team.</summary>
    public static bool NeedBuffUnit(BuffType type) => type is BuffType.Smoke or BuffType.Fairy or BuffType.Devil;

    /// <summary>A run that is taken up again goes on after this square; its event is not to be had twice.</summary>
    public static bool IsSaveToNextSquare(SquareKind kind) => kind is not None && !SquareEvents.Of(kind).HappensAgain;

    /// <summary>A run that is taken up again moves to this square; a battle must first have been won.</summary>
    public static bool IsMoveToNextSquare(SquareKind kind) => kind is not None && SquareEvents.Of(kind).Fight is null;

    public static bool WeatherTheChestInWhichMimicAppear(ChestKind kind) => kind is ChestKind.ChestSuspicious;

    /// <summary>Which boss a tile stands for: 0 the last one, 1 to 5 those on the way, −1 none.</summary>
    public static int GetCategoryIdFromBossObjDebugTileKind(DebugTileKind debugKind) => debugKind switch
    {
        >= DebugTileKind.Obj_BossMiddle1 and <= DebugTileKind.Obj_BossMiddle5 => debugKind - DebugTileKind.Obj_BossMiddle1 + 1,
        DebugTileKind.Obj_Boss => 0,
        _ => -1,
    };

    public static int GetRequiredGoldAmount_Inn(int worldId) => worldId switch { 1 => 300, 2 => 500, _ => 1000 };

    /// <summary>Whether the back key opens the menu in this phase of a turn.</summary>
    public static bool GetAndroidBackkeyEnabledFromSugorokuPhaseStatus(PhaseStatus status) => status is
        PhaseStatus.Start_Tutorial or PhaseStatus.Action or PhaseStatus.Dice or PhaseStatus.Item or PhaseStatus.Move
        or PhaseStatus.Event or PhaseStatus.Buff or PhaseStatus.HiddenTreasure_TurnEnd
        or PhaseStatus.HiddenTreasure_UsedItem or PhaseStatus.HiddenTreasure_UniqueEvent or PhaseStatus.End;

    public static bool GetAndroidBackkeyEnabledFromBattleState(World.Battle.BattleState state) =>
        state is World.Battle.BattleState.Battle or World.Battle.BattleState.Paused;

    /// <summary>What raises the damage done to a race.</summary>
    public static SpecialStatus GetSpecialStatusFromEnemyType(EnemyType enemyType) =>
        IsRace(enemyType) ? SpecialStatus.SlimeUp + (enemyType - EnemyType.Slime) : SpecialStatus.None;

    /// <summary>The icon for a value that workers, talents, relics and rooms can raise.</summary>
    public static string GetSpecialStatusIcon(SpecialStatus status) => "ui/icon/" + status switch
    {
        SpecialStatus.AttackUp => "attack",
        SpecialStatus.HpUp => "hp",
        SpecialStatus.MaxTpUp => "relic",
        SpecialStatus.CriticalUp => "critical",
        SpecialStatus.GoldUp => "gold",
        SpecialStatus.TreasureUp => "treasure",
        SpecialStatus.SpeedUp => "speed",
        SpecialStatus.RecoveryHpUp => "sq-heal",
        SpecialStatus.SlimeUp => "race-slime",
        SpecialStatus.CreatureUp => "race-beast",
        SpecialStatus.GhostUp => "race-ghost",
        SpecialStatus.MachineUp => "race-machine",
        SpecialStatus.DeamonUp => "race-daemon",
        SpecialStatus.GolemUp => "race-golem",
        SpecialStatus.UndeadUp => "race-undead",
        SpecialStatus.DragonUp => "race-dragon",
        _ => "",
    };

    public static ExtraDamage GetExtraDamageFromEnemyType(EnemyType enemyType) =>
        IsRace(enemyType) ? ExtraDamage.Slime + (enemyType - EnemyType.Slime) : ExtraDamage.None;

    static bool IsRace(EnemyType type) => type is >= EnemyType.Slime and <= EnemyType.Dragon;

    /// <summary>Rank of enemies whose comments fit a battle.</summary>
    public static EnemyCategory GetSpecialStatusFromEnemyType(EnemyGroup group) =>
        group is EnemyGroup.Boss ? EnemyCategory.Boss : EnemyCategory.Normal;

    public static float GetTimeScaleFromBattleSpeed(BattleSpeed speed) => speed switch
    {
        BattleSpeed.Fast => 1.35f,
        BattleSpeed.VeryFast => 1.7f,
        _ => 1,
    };
}
