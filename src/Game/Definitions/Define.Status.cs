namespace Q8206.Definition;

// Formulas in single precision count on its rounding and on the order of their terms: 100 × 0.6 comes out a little
// above 60 and is rounded up to 61.
public static partial class Define
{
    public static int GetHp(MasterStatusBase master, int level) => GetStatusInt(level, master.BaseHp, master.UpHp);

    public static int GetAttack(MasterStatusBase master, int level) =>
        GetStatusInt(level, master.BaseAttack, master.UpAttack);

    public static int GetStatusInt(int level, int baseValue, int upValue) => baseValue + upValue * (level - 1);

    // A worker has a share of his employee's values.

    public static int GetWorkerHp(MasterCharacterData character, int level) =>
        (int)MathF.Ceiling(GetHp(character, level) * WorkerStatusRate_MaxHp);

    public static int GetWorkerAttack(MasterCharacterData character, int level) =>
        (int)MathF.Ceiling(GetAttack(character, level) * WorkerStatusRate_Attack);

    public static float GetWorkerCritical(MasterCharacterData character) =>
        MathF.Ceiling(character.BaseCritical * WorkerStatusRate_Critical);

    public static float GetWorkerMoveSpeed(MasterCharacterData character) =>
        MathF.Ceiling(character.BaseMoveSpeed * WorkerStatusRate_MoveSpeed);

    // During a run: the level is that of the run, the rates of potentials and treasures (statusUp) and of the run's
    // buffs are fractions.

    public static int GetSugorokuHP(int level, int baseHp, float statusUp, float sugorokuBuff) =>
        Raised(1 + PercentageIncrease_MaxHP_LevelOne * level, baseHp, statusUp, sugorokuBuff);

    public static int GetSugorokuAttack(int level, int baseAttack, float statusUp, float sugorokuBuff) =>
        Raised(1 + PercentageIncrease_Attack_LevelOne * level, baseAttack, statusUp, sugorokuBuff);

    static int Raised(float levelRate, int value, float statusUp, float sugorokuBuff) =>
        (int)MathF.Ceiling(levelRate * ((statusUp + 1) * value * (sugorokuBuff + 1)));

    public static float GetSugorokuCritical(float baseCritical, float statusUp, float sugorokuBuff) =>
        (statusUp + 1) * baseCritical * (sugorokuBuff + 1);

    public static float GetSugorokuMoveSpeed(float baseMoveSpeed, float statusUp) => (statusUp + 1) * baseMoveSpeed;

    /// <summary>The factor when both rates are multiplied.</summary>
    public static float GetBuffMultiplierValue(float statusUp, float sugorokuBuff) =>
        (statusUp + 1) * (sugorokuBuff + 1);

    /// <summary>The rate when both are added.</summary>
    public static float GetBuffAdditionValue(float statusUp, float sugorokuBuff) => statusUp + sugorokuBuff;

    /// <summary>How much likelier an enemy is to leave a treasure.</summary>
    public static float GetBattleRareTreasureRate(float statusUp, float sugorokuBuff) => GetBuffAdditionValue(statusUp, sugorokuBuff);

    public static long GetBattleEnemyDropGoldAmount(long gold, float buff) => (long)MathF.Ceiling(gold * buff);

    public static int GetBattleExperience(int experience, float sugorokuBuff) =>
        (int)MathF.Ceiling((sugorokuBuff + 1) * experience);

    /// <summary>How much the bonuses raise a value; 0 when none does.</summary>
    public static float GetStatusUpValue(IEnumerable<UserStatusUpData> list, SpecialStatus target) =>
        list.FirstOrDefault(bonus => bonus.StatusType == target)?.ValueF ?? 0;

    /// <summary>The bonuses that are advantages over races, by their kind.</summary>
    public static Dictionary<SpecialStatus, UserStatusUpData> GetStatusUpEnemyTypeList(
        IEnumerable<UserStatusUpData> list) =>
        list.Where(bonus => bonus.StatusType >= SpecialStatus.SlimeUp).ToDictionary(bonus => bonus.StatusType);

    // The run's experience, 0 to 1000, a level for every 20.

    public static int GetAccumulatedExperience(int experience, int add) =>
        Math.Clamp(experience + add, InitialTotalExperience, MaxTotalExperience);

    public static int GetLevelForAccumulatedExperience(int experience) => experience / RequiredExperience_LevelUpOne;

    public static int GetAccumulatedExperienceForLevel(int level) => level * RequiredExperience_LevelUpOne;

    /// <summary>The same for every level.</summary>
    public static int GetExperienceForNextLevel(int nowLevel) => RequiredExperience_LevelUpOne;

    /// <summary>The experience gained since the last level.</summary>
    public static int GetRemainderOfAccumulatedExperience(int experience) => experience % RequiredExperience_LevelUpOne;
}
