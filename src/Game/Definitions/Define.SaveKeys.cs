/*
 * Turns enum members into the texts under which values are saved, and names the save files. The
 * KeyName overloads are told apart by enum type and hand their member to At, which takes the
 * member's number as a position in a list of names; the overload for UserDispatchKind first picks
 * some members out by name. Positions count from 0 while the lists begin with 001, so position and
 * prefix must not be taken for each other. A new member needs its text at its own position.
 * SaveFileName divides the files into those that a backup carries and those that stay behind.
 */
using System.Runtime.CompilerServices;

namespace Q8206.Definition;

public static partial class Define
{
    // Stored files depend on these texts: none of them ever changes, whatever the numbers in front suggest.

    static readonly string[] UserKeys =
    [
        "001_UserName", "002_Status", "003_Year", "004_Month", "005_CompanyLevel", "006_Money", "007_History",
        "008_SideMoney", "009_BgmVolume", "010_SeVolume", "011_PaidBlackMoney", "012_FreeBlackMoney", "018_Localize",
        "013_UserId", "014_UserPassword", "015_LoginCount", "016_LoginDateChange", "017_ResetWeekly",
        "019_GachaWeapon", "020_GachaArmor", "021_GachaAccessory", "022_GachaWorker", "023_TitleType",
        "024_CompanyExp", "025_PotentialPoint", "026_PotentialSeed", "027_Tutorial", "028_StoryScenario",
        "029_Stamina", "030_StaminaTime", "031_StaminaVideo", "032_StaminaVideoTime", "033_TransferId",
        "034_AccountLock", "035_DeleteData", "036_OfflineTime", "037_OpenList", "038_VideoBonus",
        "039_StaminaSkipInfinity", "040_StaminaSkipTime", "041_VideoSkipInfinity", "042_VideoSkipTime", "",
        "043_PushStamina", "044_PushExpand", "045_VideoBonusTimeBC", "046_VideoBonusTimePP", "047_PushOfflineReward",
        "048_UserDataKind", "049_Bookings", "050_Purchases", "051_PaidLetters",
    ];

    /// <summary>
    /// The order of UserKeys decides, not the prefix: member 12 gives 018_Localize and member 13
    /// gives 013_UserId. The blank entry holds position 42, so that member 43 meets
    /// 043_PushStamina; taking it out would move all later members to their neighbour's key.
    /// </summary>
    public static string KeyName(UserDataKind kind) => At(kind, UserKeys);

    /// <summary>
    /// The members named here are matched before the list is looked at, so their own numbers play
    /// no part. The rest go by position, 0 for 001_Dispatch up to 11 for 012_ContinueCount. A new
    /// member numbered 12 or higher needs an arm of its own or a longer list, or At throws.
    /// </summary>
    public static string KeyName(UserDispatchKind kind) => kind switch
    {
        UserDispatchKind.SugorokuMap => "016_SugorokuMap",
        UserDispatchKind.PhaseStatus => "013_PhaseStatus",
        UserDispatchKind.NextSquareInfo => "014_NextSquareInfo",
        UserDispatchKind.Experience => "015_Experience",
        UserDispatchKind.CompanionStatus => "017_CompanionStatus",
        UserDispatchKind.PaidStamina => "018_PaidStamina",
        UserDispatchKind.FlagData => "020_FlagData",
        UserDispatchKind.BattleData => "031_BattleData",
        UserDispatchKind.DeleteDispatch => "999_DeleteDispatch",
        _ => At(kind,
        [
            "001_Dispatch", "002_CharacterStatus", "003_WorkerStatus", "004_PlayerGold", "005_PlayerTreasure",
            "006_PlayerBuff", "007_PlayerItem", "008_DiceData", "009_MissionData", "010_RouteListNum",
            "011_RouteListIndex", "012_ContinueCount",
        ]),
    };

    public static string KeyName(UserCharacterKind kind) =>
        At(kind, ["001_CharacterList", "002_DeckList", "003_Deck", "004_DeckIndex"]);

    public static string KeyName(UserWorldKind kind) =>
        At(kind, ["001_WorldList", "002_BattleSpeed", "003_BattleAutoSkill", "004_BeforeWorldId"]);

    public static string KeyName(UserItemKind kind) => At(kind, ["001_ItemList", "002_PrevWorldItem"]);

    public static string KeyName(UserOfficeKind kind) => At(kind, ["001_OfficeDataList", "002_OpenFloor"]);

    /// <summary>
    /// The prefixes skip 002 but the positions do not: member 1 gives 003_MaxWorker and member 3
    /// gives 005_MonthVideoCount.
    /// </summary>
    public static string KeyName(UserWorkerKind kind) =>
        At(kind, ["001_WorkerList", "003_MaxWorker", "004_MonthCount", "005_MonthVideoCount"]);

    public static string KeyName(UserEquipKind kind) => At(kind, ["001_EquipList"]);

    public static string KeyName(UserCollectionKind kind) => At(kind, ["001_CollectionList"]);

    public static string KeyName(UserHiddenTreasureKind kind) => At(kind,
        ["001_HiddenTreasureList", "002_SelectIndex", "003_SetIdList", "004_SetNameList", "005_SortState"]);

    public static string KeyName(UserPotentialKind kind) => At(kind, ["001_SetIndex", "002_SetList"]);

    public static string KeyName(UserScenarioKind kind) =>
        At(kind, ["001_Tutorial", "002_Story", "003_Character", "004_Comic", "005_Heard"]);

    public static string KeyName(UserCooperationKind kind) => At(kind, ["001_Password", "002_Achievement", "003_PaidMissions"]);

    /// <summary>The name that stands at the member's number.</summary>
    static string At<T>(T member, ReadOnlySpan<string> names) where T : unmanaged, Enum
    {
        // BitCast reads the enum's bits without boxing and throws if the enum is not four bytes
        // wide, so T must rest on int or uint. A negative number turns into a very large one, and
        // the single comparison below then covers both ends of the list.
        var index = Unsafe.BitCast<T, uint>(member);
        // Past the end of the list, a number that the enum does not define gives an empty text,
        // while a defined member throws, so a forgotten key shows up at its first use instead of
        // being saved under no name. With two names, a defined member 2 throws and an undefined 7
        // gives the empty text.
        return index < names.Length ? names[(int)index] : !Enum.IsDefined(member) ? ""
            : throw new InvalidOperationException($"{typeof(T).Name}.{member} has no key in Define.SaveKeys.cs.");
    }

    /// <summary>Logical names of the save files.</summary>
    public static class SaveFileName
    {
        public const string UserFile = "UserFile.json";
        public const string CharacterFile = "CharacterFile.json";
        /// <summary>
        /// The text does not follow from the constant's name: WorldFile is World.json, but ItemFile
        /// is ItemFile.json. Refer to the constant rather than building the name.
        /// </summary>
        public const string WorldFile = "World.json";
        public const string DispatchFile = "Dispatch.json";
        public const string ItemFile = "ItemFile.json";
        public const string OfficeFile = "Office.json";
        public const string WorkerFile = "Worker.json";
        public const string EquipFile = "Equip.json";
        public const string CollectionFile = "Collection.json";
        public const string HiddenTreasureFile = "HiddenTreasureFile.json";
        public const string PotentialFile = "Potential.json";
        public const string CompanyExpFile = "CompanyExp.json";
        public const string ScenarioFile = "Scenario.json";
        public const string CooperationFile = "Cooperation.json";
        /// <summary>
        /// Stands in NotBackUpFileList alone, so it is left out of BackUpFileList. Nothing checks
        /// that a new file name is entered in one of the two lists; that has to be done by hand.
        /// </summary>
        public const string TakeOverFile = "TakeOver.json";

        /// <summary>Not used: tables are stored as assets.</summary>
        public const string MasterDataFolderName = "MasterData";

        /// <summary>The files that a backup carries, in its order.</summary>
        public static readonly IReadOnlyList<string> BackUpFileList =
        [
            UserFile, CharacterFile, WorldFile, DispatchFile, ItemFile, OfficeFile, WorkerFile, EquipFile,
            CollectionFile, HiddenTreasureFile, PotentialFile, CompanyExpFile, ScenarioFile, CooperationFile,
        ];

        /// <summary>The files that stay on this device, and go with its company.</summary>
        public static readonly IReadOnlyList<string> NotBackUpFileList = [TakeOverFile];
    }
}
