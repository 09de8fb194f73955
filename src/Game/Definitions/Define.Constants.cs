namespace Q8206.Definition;

public static partial class Define
{
    internal const int Minute = 60;
    internal const int Hour = 60 * Minute;

    /// <summary>The client's version: it belongs to the program, not to the installation.</summary>
    public const string AppVersion = "1.0.9";

    /// <summary>The smallest canvas that the game is drawn on.</summary>
    public const float CanvasWidth = Stage.Canvas.LeastWidth, CanvasHeight = Stage.Canvas.LeastHeight;

    // What the player can own.

    public const long MaxMoney = 9_999_999_999;
    /// <summary>Premium coins, paid and free together.</summary>
    public const long MaxBlackMoney = 999_999;
    public const long MaxPotentialPoint = 9_999_999_999;
    /// <summary>Kinds of items in the bag of a trip, and pieces of each.</summary>
    public const int MaxInventoryStorage = 999;
    public const int MaxNumOfIdenticalItems = 99;
    public const int MaxWorkerCount = 100;
    public const int MaxWeaponCount = 300;
    public const int MaxArmorCount = 300;
    public const int MaxAccessoryCount = 300;
    public const int MaxEquipCount = MaxWeaponCount + MaxArmorCount + MaxAccessoryCount;

    // Rows of the item table that stand for currencies and passes.

    public const int MoneyItemId = 10000;
    public const int BlackMoneyItemId = 10001;
    public const int PotentialPointItemId = 10002;
    /// <summary>Trips cost no stamina for a day.</summary>
    public const int StaminaSkipItemId = 10003;
    public const int StaminaInfinityItemId = 10004;
    /// <summary>No videos have to be watched for a day.</summary>
    public const int VideoSkipItemId = 10005;
    public const int VideoInfinityItemId = 10006;

    // What people do in the office, as their motions are called; pattern and spot follow.

    public const string OfficeAnimationWalk = "Walk";
    public const string OfficeAnimationDesk = "Desk";
    public const string OfficeAnimationSleep = "Sleep";
    public const string OfficeAnimationRest = "Rest";
    public const string OfficeAnimationVending = "Vending";
    public const string OfficeAnimationSpecial = "Special";

    // Employees, teams and sets.

    public const int InitialCharacterId = 1;
    public const int SectionChiefCharacterId = 21;
    /// <summary>Employee and class step that every worker's look starts from.</summary>
    public static readonly (int Id, int ClassId) BaseCharaInfo = (1, 1);
    public const int MaxLevelCharacter = 100;
    public const int MaxSkillLevel = 5;
    public const int MaxCompanyLevel = 30;
    /// <summary>From this level on, texts say that it is the highest. Nobody can reach it.</summary>
    public const int CharacterMaxLevel = 1000;
    /// <summary>Employees for whom the old form of a trip has room.</summary>
    public const int MaxCharacterDispatch = 10;
    public const int MaxCompanionCount = 3;
    public const int MaxWorkerEachCharacter = 5;
    public const int OrganizationMaxGroup = 4;
    public const int OrganizationMaxEmployeeCount = 5;
    public const int TreasureMaxSetGroup = 5;
    /// <summary>Points that the relics of a set may cost.</summary>
    public const int MaxTp = 40;
    public const int PotentialMaxSetGroup = 5;
    public const int PotentialMaxGroupCount = 5;
    /// <summary>What each level of any employee adds to the values of all employees, in percent.</summary>
    public const float LevelBoostHpRate = 0.05f;
    public const float LevelBoostAttackRate = 0.05f;
    /// <summary>The share of his employee's values that a worker has.</summary>
    public const float WorkerStatusRate_MaxHp = 0.6f;
    public const float WorkerStatusRate_Attack = 0.2f;
    public const float WorkerStatusRate_Critical = 0.2f;
    public const float WorkerStatusRate_MoveSpeed = 0.9f;
    public const float CharacterScenarioRate = 0.3f;

    // Chances in percent that a draw gives a rarity.

    public const float RarityRateOne = 60;
    public const float RarityRateTwo = 30;
    public const float RarityRateThree = 8;
    public const float RarityRateFour = 1.8f;
    public const float RarityRateFive = 0.2f;
    public static readonly float[] RarityRates = [RarityRateOne, RarityRateTwo, RarityRateThree, RarityRateFour, RarityRateFive];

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
    /// <summary>For how many hours away from the game the player is paid at most.</summary>
    public const int MaxOfflineRewardTime = 12;
    public const int ExpandOfficeShortenCount = 1;
    /// <summary>Minutes that a video takes off the work on a floor.</summary>
    public const long ExpandOfficeShortenTime = 30;
    public const int VideoRewardMaxCount = 5;
    public const int VideoRewardBC = 30;
    /// <summary>The possible gifts for watching a video, with their weights.</summary>
    public static readonly (float Weight, long Amount)[] VideoBonusBlackCoinChances = [(33, 5), (33, 10), (33, 20), (1, 100)];
    public static readonly (float Weight, long Amount)[] VideoBonusPotentialPointChances = [(33, 20), (33, 30), (33, 50), (1, 500)];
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
    /// <summary>Shares of health below which a bar is red, or yellow.</summary>
    public const float HPRedThreshold = 0.2f;
    public const float HPYellowThreshold = 0.5f;
    /// <summary>The distance between two neighbours when a battle begins.</summary>
    public const float BattleUnitDistance = 0.5f;
    /// <summary>Continues that a run allows.</summary>
    public const int ContinueCount = 3;
    public const float NoContinueBonus_GoldUpRate = 0.25f;
    /// <summary>The share of their health that fallen members get back.</summary>
    public const float AdVideoContinue_HealHP = 1;
    public const float AdVideoContinue_BuffAtk = 0.05f;
    public const float BlackCoinContinue_HealHP = 1;
    public const float BlackCoinContinue_BuffAtk = 0.1f;
    public const int BlackCoinContinueRequiredAmount = 50;

    // What the game looks for in figures: motions, bones, and boxes that hit or are hit.

    public const string AnimAttack = "Attack";
    public const string AnimRun = "Run";
    public const string AnimRunBack = "Run_Back";
    public const string AnimRunFront = "Run_Front";
    public const string BoneMain = "Main";
    public const string BoneDash = "DashBone";
    public const string BoneAttack = "AttackBone";
    public const string CollisionMain = "Collision";
    public const string CollisionAttack = "AttackCollision";

    // Dice board.

    public const int TutorialWorldId = 1;
    public const int LastWorld = 10;
    public const int TutorialStageId = 0;
    public const int LastStage = 3;
    public const BgmDefine TutorialBgm = BgmDefine.Field01;
    /// <summary>Columns and rows of every board.</summary>
    public const int BlockSize = 100;
    public const string SugorokuSkeletonName_Kakaricho = "WorldPerson021";

    /// <summary>Where the run's experience begins, and where it ends.</summary>
    public const int InitialTotalExperience = 0;
    public const int MaxTotalExperience = 1000;
    public const int SugorokuMaxLevel = MaxTotalExperience / RequiredExperience_LevelUpOne;
    public const int RequiredExperience_LevelUpOne = 20;
    public const float PercentageIncrease_MaxHP_LevelOne = 0.02f;
    public const float PercentageIncrease_Attack_LevelOne = 0.02f;
    /// <summary>What all levels of the run together add.</summary>
    public const float MaxAddPercentage_MaxHP = SugorokuMaxLevel * PercentageIncrease_MaxHP_LevelOne;
    public const float MaxAddPercentage_Attack = SugorokuMaxLevel * PercentageIncrease_Attack_LevelOne;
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

    /// <summary>When a trip is broken off, its gold is divided by this number, and one of the parts is lost.</summary>
    public const int LostGoldPart = 2;

    public const float HealRate = 0.5f;
    public const float DamageRate = -0.2f;
    public const float InnHealRate = 1;
    public const float InnFadeInTime = 1;
    public const float InnFadeOutTime = 4;

    // What places add to a value.

    public const float MinBuffRateExp_Witch = 0.25f;
    public const float MaxBuffRateExp_Witch = 0.5f;
    public const float MinBuffRateGold_ShintoShrine = 0.25f;
    public const float MaxBuffRateGold_ShintoShrine = 0.5f;
    public const float FixBuffRateExp_Casino = 0.2f;
    public const float FixBuffRateGold_Casino = 0.2f;
    public const float FixBuffRateAttack_Casino = 0.1f;

    /// <summary>
    /// In the tutorial, some people who have phoned the office wait on the board. This is their place, relative to the leader's square.
    /// </summary>
    public static readonly Vector2 TutorialInitialOffset = new(-1, -3);

    /// <summary>The distance between two followers in the picture of a place.</summary>
    public const float FollowerGenerationInterval = 80;

    /// <summary>Where a team comes from in the picture of a place, seen from its middle, y up: from below the screen.</summary>
    public static readonly Vector2 CharaUIMovement_InitialPos_Default = new(0, -CanvasHeight / 2);

    // Where the team stops in the picture of a place; y points up.

    public static readonly Vector2 CharaUIMovement_TargetPos_Casino = new(0, 60);
    public static readonly Vector2 CharaUIMovement_TargetPos_Fountain = new(0, -10);
    public static readonly Vector2 CharaUIMovement_TargetPos_BattleBoss = new(0, -70);
    public static readonly Vector2 CharaUIMovement_BasePos_Shop = new(0, 70);
    public static readonly Vector2 CharaUIMovement_BasePos_Inn = new(0, 70);
    public static readonly Vector2 CharaUIMovement_BasePos_ShintoShrine = new(0, 50);
    public static readonly Vector2 CharaUIMovement_BasePos_Witch = new(0, -70);

    /// <summary>Rewards for stopping exactly at a boss.</summary>
    public const float ExactlyStopBonus_CommonAttackRate = 0.05f;
    public const int ExactlyStopBonus_CommonGoldAmount = 500;

    public const int MaxDiceShuffleFuncCount = 3;
    public const int BuffDurationTurn_Base = 5;
    public const int BuffDurationTurn_Devil = 3;
    public const int BuffDurationTurn_Default = 6;

    public const float MimicAppearRate = 0.6f;
    /// <summary>Chance that a beaten mimic leaves a relic.</summary>
    public const float HiddenTreasureEmissionRate_EnemyMimic = 0.4f;
    /// <summary>Chance that a plain treasure is odds and ends.</summary>
    public const float TreasureEmissionRate_JunkOrGoods_Junk = 0.7f;
    public const int MaxDisplayCount_ResultHiddenTreasure = 4;
    public const int MaxDisplayCount_SetHiddenTreasure = 4;
    public const int HiddenTreasure_MagnificationOfIncrease_FairyAndDevilMagic = 2;
    /// <summary>Share of a skill's wait that a relic takes off when it has just been used.</summary>
    public const float HiddenTreasure_ReduceSkillCoolTime_UseSkill_ReduceRate = 0.9f;

    // Not used: the game does without jobs in batches, levels of recruits, a limit of people on a trip, pools of a fixed size for skill effects,
    // extra pay for normal squares and hard fights, and fountains that help.

    public const int JobBatchCount = 64;
    public const int WorkerMaxLevel = 1000;
    public const int MaxCharacterCount = 10;
    public const int SkillEffectPoolDefaultCapacityRate = 1;
    public const int SkillEffectPoolMaxSizeRate = 2;
    public const float NormalCountRate = 0.1f;
    public const float BattleHardCountRate = 2;
    public const float FixBuffRateExp_Fountain = 0.2f;
    public const float FixBuffRateGold_Fountain = 0.2f;
    public const float FixBuffRateAttack_Fountain = 0.1f;

    /// <summary>Effects of the board, beside those that every scene has.</summary>
    public static IReadOnlyList<SeDefine> SugorokuSeList => TripSounds.Board;

    /// <summary>Effects of a battle, beside those that every scene has.</summary>
    public static IReadOnlyList<SeDefine> BattleSeList => TripSounds.Battle;
}
