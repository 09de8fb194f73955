/*
 * Builds the numbers a unit fights with, by one overload for each source: employee, worker,
 * companion or foe. Employees and workers share one path, which mixes their saved health with the
 * bonuses and buffs of the run; companions and foes are filled in directly. Each call makes a new
 * object, so a buff that later changes one unit's numbers leaves the others alone.
 */
using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>With what numbers each kind of unit comes to a fight.</summary>
static class Parameters
{
    /// <summary>
    /// Health comes from the save but its maximum is reckoned from the run, so an employee enters
    /// with the wounds he already has.
    /// </summary>
    public static ParameterBase Of(DataBase run, CharacterData chara) => Member(run, chara.WorldSave, chara.Master,
        chara.WorldSave.Hp, run.MaxHp(chara), run.Attack(chara), chara.Master.BaseCritical, chara.Master.BaseMoveSpeed);

    /// <summary>Workers have the bonuses of their employee.</summary>
    public static ParameterBase Of(DataBase run, WorkerData worker) => Member(run, worker.Owner.WorldSave, worker.Owner.Master,
        worker.WorldSave.Hp, run.MaxHp(worker), run.Attack(worker), worker.Critical, worker.MoveSpeed);

    /// <summary>
    /// For a worker, chara and master are those of his employee: bonuses and push rates come from
    /// there, while health, attack, critical and speed are his own.
    /// </summary>
    static ParameterBase Member(
        DataBase run, UserWorldCharacterData chara, MasterStatusBase master, int hp, int maxHp, int attack, float critical, float moveSpeed)
    {
        // Defense is not set, so DamageReduction stays 1 and hits count in full until something
        // changes it.
        return new()
        {
            Hp = hp, MaxHp = maxHp, Attack = attack,
            Critical = Define.GetSugorokuCritical(critical, Bonus(SpecialStatus.CriticalUp), run.BuffValueSum(BuffType.RatioCritical)),
            MoveSpeed = Define.GetSugorokuMoveSpeed(moveSpeed, Bonus(SpecialStatus.SpeedUp)),
            HitbackRate = master.BaseHitbackRate, KnockbackRateX = master.BaseKnockbackRateX, KnockbackRateY = master.BaseKnockbackRateY,
            GoldUpBuff = Define.GetBuffMultiplierValue(Bonus(SpecialStatus.GoldUp), run.BuffValueSum(BuffType.RatioGold)),
            TreasureUpBuff = Define.GetBattleRareTreasureRate(Bonus(SpecialStatus.TreasureUp), run.BuffValueSum(BuffType.RatioTreasureDrop)),
            EnemyTypeDic = Define.GetStatusUpEnemyTypeList(chara.StatusUp),
            IsWithstandAttack = run.IsEquippedHiddenTreasure(HiddenTreasureEvent.DuringBattle_WithstandAttack),
        };

        // Reads chara anew for each kind, hence the employee's bonuses for a worker too.
        float Bonus(SpecialStatus kind) => Define.GetStatusUpValue(chara.StatusUp, kind);
    }

    /// <summary>The board has reckoned how strong a companion is.</summary>
    public static ParameterBase Of(DataBase run, CompanionData companion) => new()
    {
        Hp = companion.WorldSave.Hp, MaxHp = companion.WorldSave.MaxHp, Attack = companion.WorldSave.Attack,
        Critical = Define.GetSugorokuCritical(companion.Master.BaseCritical, 0, run.BuffValueSum(BuffType.RatioCritical)),
        MoveSpeed = companion.Master.BaseMoveSpeed, HitbackRate = companion.Master.BaseHitbackRate,
        KnockbackRateX = companion.Master.BaseKnockbackRateX, KnockbackRateY = companion.Master.BaseKnockbackRateY,
        GoldUpBuff = 1 + run.BuffValueSum(BuffType.RatioGold), TreasureUpBuff = run.BuffValueSum(BuffType.RatioTreasureDrop),
    };

    /// <summary>
    /// No run is passed in: GoldUpBuff stays 1, TreasureUpBuff 0, and the advantages over races
    /// stay empty.
    /// </summary>
    public static ParameterBase Of(MasterEnemyData master, int level)
    {
        // Fills both Hp and MaxHp, so a foe starts unhurt.
        int hp = Define.GetHp(master, level);
        return new()
        {
            Hp = hp, MaxHp = hp, Attack = Define.GetAttack(master, level),
            Critical = master.BaseCritical, MoveSpeed = master.BaseMoveSpeed,
            HitbackRate = master.BaseHitbackRate, KnockbackRateX = master.BaseKnockbackRateX, KnockbackRateY = master.BaseKnockbackRateY,
        };
    }
}
