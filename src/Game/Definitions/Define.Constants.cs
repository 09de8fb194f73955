namespace Q8206.Definition;

using static SeDefine;

public static partial class Define
{
    const int Minute = 60;
    const int Hour = 60 * Minute;

    public const float CanvasWidth = 640;

    // What the player can own.

    public const long MaxMoney = 9_999_999_999;
    /// <summary>Premium coins, paid and free together.</summary>
    public const long MaxBlackMoney = 999_999;
    public const long MaxPotentialPoint = 9_999_999_999;
    public const int MaxWorkerCount = 100;
    public const int MaxWeaponCount = 300;
    public const int MaxArmorCount = 300;
    public const int MaxAccessoryCount = 300;
    public const int MaxEquipCount = MaxWeaponCount + MaxArmorCount + MaxAccessoryCount;

    // Rows of the item table that stand for what nobody can put on a shelf.

    public const int MoneyItemId = 10000;
    public const int BlackMoneyItemId = 10001;
    public const int PotentialPointItemId = 10002;
    /// <summary>Trips cost no stamina for a day.</summary>
    public const int StaminaSkipItemId = 10003;
    public const int StaminaInfinityItemId = 10004;
    /// <summary>No videos have to be watched for a day.</summary>
    public const int VideoSkipItemId = 10005;
    public const int VideoInfinityItemId = 10006;

    // Employees, teams and sets.

    public const int InitialCharacterId = 1;
    public const int SectionChiefCharacterId = 21;
    /// <summary>Employee and class step that every worker's look starts from.</summary>
    public static readonly (int Id, int ClassId) BaseCharaInfo = (1, 1);
    public const int MaxLevelCharacter = 100;
    public const int MaxCompanyLevel = 30;
    public const int MaxCompanionCount = 3;
    public const int MaxWorkerEachCharacter = 5;
    public const int OrganizationMaxGroup = 4;
    public const int OrganizationMaxEmployeeCount = 5;
    public const int TreasureMaxSetGroup = 5;
    public const int PotentialMaxSetGroup = 5;
    public const int PotentialMaxGroupCount = 5;
    public const float LevelBoostRate = 0.05f;
    /// <summary>What a worker has of his employee's values.</summary>
    public const float WorkerStatusRate_MaxHp = 0.6f;
    public const float WorkerStatusRate_Attack = 0.2f;
    public const float WorkerStatusRate_Critical = 0.2f;
    public const float WorkerStatusRate_MoveSpeed = 0.9f;
    public const float CharacterScenarioRate = 0.3f;

    /// <summary>Chances in percent that a draw gives rarity 1 to 5.</summary>
    public static readonly float[] RarityRates = [60, 30, 8, 1.8f, 0.2f];

    // Stamina, time away and rewarded videos; times in seconds unless named otherwise.

    public const int StaminaDefaultValue = 30;
    public const int StaminaLevelUpValue = 1;
    /// <summary>Refills by video in a day.</summary>
    public const int StaminaDayMaxCount = 3;
    public const int RecoveryStaminaUseBlackCoin = 100;
    /// <summary>Time in which one point comes back.</summary>
    public const long StaminaRecoverySecond = 5 * Minute;
    public const int StaminaVideoInterval = Hour;
    public const long StaminaSkipTime = 24 * Hour;
    public const long VideoSkipTime = 24 * Hour;
    /// <summary>Hours away that are paid.</summary>
    public const int MaxOfflineRewardTime = 12;
    public const int ExpandOfficeShortenCount = 1;
    /// <summary>Minutes that a video takes off the work on a floor.</summary>
    public const long ExpandOfficeShortenTime = 30;
    public const int VideoRewardMaxCount = 5;
    public const int VideoRewardBC = 30;
    public const long VideoBonusBlackCoinInterval = 4 * Hour;
    public const long VideoBonusPotentialPointInterval = 4 * Hour;
    public const double AdVideoGoldRate = 0.5;
    public const long BattleSpeedUpEffectTime = 30 * Minute;

    // Stages whose clearing opens something.

    public const int OfflineOpenWorld = 1;
    public const int OfflineOpenStage = 3;
    public const int TreasureOpenWorld = 1;
    public const int TreasureOpenStage = 1;
    public const int PotentialOpenWorld = 4;
    public const int PotentialOpenStage = 3;
    public const int CooperationOpenWorld = 1;
    public const int CooperationOpenStage = 3;

    // Battle.

    public const float DefaultEnemyAttackKnockbackRate = 2;
    public const float DefaultEnemyAttackRate = 1;
    /// <summary>Continues that a run allows.</summary>
    public const int ContinueCount = 3;
    public const float NoContinueBonus_GoldUpRate = 0.25f;
    public const float AdVideoContinue_BuffAtk = 0.05f;
    public const float BlackCoinContinue_BuffAtk = 0.1f;
    public const int BlackCoinContinueRequiredAmount = 50;

    // Movements of the figures on the board.

    public const string AnimRun = "Run";
    public const string AnimRunBack = "Run_Back";
    public const string AnimRunFront = "Run_Front";

    // Dice board.

    public const int TutorialWorldId = 1;
    public const int LastWorld = 10;
    public const int TutorialStageId = 0;
    public const string SugorokuSkeletonName_Kakaricho = "WorldPerson021";

    /// <summary>Top of the run's experience.</summary>
    public const int MaxTotalExperience = 1000;
    public const int RequiredExperience_LevelUpOne = 20;
    public const float PercentageIncrease_MaxHP_LevelOne = 0.02f;
    public const float PercentageIncrease_Attack_LevelOne = 0.02f;
    /// <summary>Share of the stage's experience that a normal square gives.</summary>
    public const float MinRateNormalExp = 0.08f;
    public const float MaxRateNormalExp = 0.12f;

    public const int BaseGold = 10000;
    public const int MinRate_GoldPlus = 1;
    public const int MaxRate_GoldPlus = 3;
    public const int MinRate_GoldMinus = 1;
    public const int MaxRate_GoldMinus = 3;
    public const int MinTollRate = 5;
    public const int MaxTollRate = 10;
    public const float DiscountRate_GoldCard = 0.2f;
    public const int PieceCount_Item = 6;

    public const float HealRate = 0.5f;
    public const float DamageRate = -0.2f;
    public const float InnHealRate = 1;
    public const float InnFadeInTime = 1;
    public const float InnFadeOutTime = 4;

    public const float FixBuffRateExp_Casino = 0.2f;
    public const float FixBuffRateGold_Casino = 0.2f;
    public const float FixBuffRateAttack_Casino = 0.1f;
    /// <summary>Rewards for stopping exactly at a boss.</summary>
    public const float ExactlyStopBonus_CommonAttackRate = 0.05f;
    public const int ExactlyStopBonus_CommonGoldAmount = 500;

    public const int MaxDiceShuffleFuncCount = 3;
    public const int BuffDurationTurn_Base = 5;
    public const int BuffDurationTurn_Devil = 3;
    public const int BuffDurationTurn_Default = 6;

    public const float MimicAppearRate = 0.6f;
    public const int MaxDisplayCount_ResultHiddenTreasure = 4;
    public const int MaxDisplayCount_SetHiddenTreasure = 4;
    public const int HiddenTreasure_MagnificationOfIncrease_FairyAndDevilMagic = 2;

    /// <summary>Effects of the board, beside those that every scene has.</summary>
    public static readonly IReadOnlyList<SeDefine> SugorokuSeList =
    [
        JoinEmployee, CombineEquipment, .. Effects(IndicateGachaNormalIcon, CharacterStopsOnSquare),
        .. Effects(Heal, PowerDown), FallOfThunder, .. Effects(GetGold, DevilMagic),
        .. Effects(DisplayingItemsInResults, CloseDialogRetro), MaxTensionGaugeEffect,
    ];

    /// <summary>Effects of a battle, beside those that every scene has.</summary>
    public static readonly IReadOnlyList<SeDefine> BattleSeList =
    [
        CombineEquipment, IndicateGachaNormalIcon, IndicateGachaRareIcon, BeforeIndicateGachaIcon, CollidingWithEnemy,
        Critical, Heal, PowerUp, PowerDown, .. Effects(UsingSkill, GetGold), RewardIsUpOnResultScreen, NewDiceRefill,
        VictoryBossBattle, DisplayingItemsInResults, BossAlert, EnemyDead, DropTreasure,
    ];

    static IEnumerable<SeDefine> Effects(SeDefine first, SeDefine last) =>
        Enumerable.Range((int)first, last - first + 1).Select(number => (SeDefine)number);
}
