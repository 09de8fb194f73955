namespace Q8206.Definition;

using static SeDefine;

/// <summary>
/// The sounds that board and battles load. They are not a part of <see cref="Define"/>, since all assets are baked anew when one of its fields
/// changes.
/// </summary>
static class TripSounds
{
    public static readonly IReadOnlyList<SeDefine> Board =
    [
        JoinEmployee, CombineEquipment, .. Effects(IndicateGachaNormalIcon, CharacterStopsOnSquare),
        .. Effects(Heal, PowerDown), .. Effects(GetGold, DevilMagic),
        .. Effects(DisplayingItemsInResults, CloseDialogRetro), MaxTensionGaugeEffect,
    ];

    public static readonly IReadOnlyList<SeDefine> Battle =
    [
        CombineEquipment, IndicateGachaNormalIcon, IndicateGachaRareIcon, BeforeIndicateGachaIcon, CollidingWithEnemy,
        Critical, Heal, PowerUp, PowerDown, .. Effects(UsingSkill, GetGold), RewardIsUpOnResultScreen, NewDiceRefill,
        VictoryBossBattle, DisplayingItemsInResults, BossAlert, EnemyDead, DropTreasure,
    ];

    static IEnumerable<SeDefine> Effects(SeDefine first, SeDefine last) =>
        Enumerable.Range((int)first, last - first + 1).Select(number => (SeDefine)number);
}
