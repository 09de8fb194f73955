/*
 * Declares the read-only tables as static MasterTable fields, grouped by subject in nested
 * classes. Each field pairs a record type with the MasterKind member that names the table's file;
 * the compiler does not check that the two belong together. The fields are private to their nested
 * class, so other code reaches the records through the operations that the attribute gives that
 * class. No table is handed a source when it is built, so Resource has to be set before tables are
 * loaded. A further table needs a MasterKind member as well as a field here.
 */
namespace Q8206.Data;

// The 35 tables, one line each. A line gives its class the operations Register…Master, Get…Master, Load…Master and
// Remove…Master; see MasterTable for what they do.
public static partial class DataStore
{
    /// <summary>Where the tables come from. The shell sets it; without one every table is empty.</summary>
    public static ResourceManager Resource { get; set; } = new(new Assets());

    public static partial class Character
    {
        /// <summary>
        /// The field is readonly, so the table object stays the same while the game runs; only its
        /// contents change, through the operations.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterCharacterData> _character = new(MasterKind.Character);
        [Operations("Master")] private static readonly MasterTable<MasterCharacterProfileData> _characterProfile = new(MasterKind.CharacterProfile);
        /// <summary>
        /// An enumeration is called OfficeAnimation too, but here the name is a MasterKind member
        /// and picks the file.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterOfficeAnimationData> _officeAnimation = new(MasterKind.OfficeAnimation);
    }

    public static partial class Enemy
    {
        [Operations("Master")] private static readonly MasterTable<MasterEnemyData> _enemy = new(MasterKind.Enemy);
    }

    public static partial class EnemySkeleton
    {
        /// <summary>
        /// This table has a nested class of its own instead of a second line in Enemy, so callers
        /// go through DataStore.EnemySkeleton.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterEnemySkeletonData> _enemySkeleton = new(MasterKind.EnemySkeleton);
    }

    public static partial class Skill
    {
        [Operations("Master")] private static readonly MasterTable<MasterSkillData> _skill = new(MasterKind.Skill);
    }

    public static partial class World
    {
        /// <summary>
        /// Two kinds with similar names meet in this class. Swapping World and WorldName would
        /// still compile, but each table would then ask for the file with the other's records.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterWorldData> _world = new(MasterKind.World);
        /// <summary>
        /// LocalizeSheet has a WorldName as well, number 19, for a category of texts; this one is
        /// number 8 and stands for a table.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterWorldNameData> _worldName = new(MasterKind.WorldName);
    }

    [NothingLeadsHere]
    public static partial class Dungeon
    {
        [Operations("Master")] private static readonly MasterTable<MasterDungeonData> _dungeon = new(MasterKind.Dungeon);
    }

    public static partial class Office
    {
        [Operations("Master")] private static readonly MasterTable<MasterOfficeData> _office = new(MasterKind.Office);
    }

    public static partial class Item
    {
        [Operations("Master")] private static readonly MasterTable<MasterItemData> _item = new(MasterKind.Item);
    }

    public static partial class Worker
    {
        [Operations("Master")] private static readonly MasterTable<MasterWorkerData> _worker = new(MasterKind.Worker);
        /// <summary>
        /// The field name leaves out the prefix that the kind keeps. The file follows the kind,
        /// WorkerFamily, so renaming the MasterKind member would break the link to the file, while
        /// renaming the field would not.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterWorkerFamilyData> _family = new(MasterKind.WorkerFamily);
        [Operations("Master")] private static readonly MasterTable<MasterWorkerNameData> _name = new(MasterKind.WorkerName);
        [Operations("Master")] private static readonly MasterTable<MasterWorkerPersonData> _person = new(MasterKind.WorkerPerson);
        [Operations("Master")] private static readonly MasterTable<MasterWorkerAbilityData> _ability = new(MasterKind.WorkerAbility);
    }

    public static partial class Equip
    {
        [Operations("Master")] private static readonly MasterTable<MasterEquipData> _equip = new(MasterKind.Equip);
        [Operations("Master")] private static readonly MasterTable<MasterEquipSpecialData> _equipSpecial = new(MasterKind.EquipSpecial);
    }

    public static partial class Buff
    {
        [Operations("Master")] private static readonly MasterTable<MasterBuffData> _buff = new(MasterKind.Buff);
    }

    public static partial class Square
    {
        [Operations("Master")] private static readonly MasterTable<MasterSquareData> _square = new(MasterKind.Square);
    }

    public static partial class SugorokuWorld
    {
        [Operations("Master")] private static readonly MasterTable<MasterSugorokuWorldData> _sugorokuWorld = new(MasterKind.SugorokuWorld);
    }

    public static partial class EnemyAppear
    {
        [Operations("Master")] private static readonly MasterTable<MasterEnemyAppearData> _enemyAppear = new(MasterKind.EnemyAppear);
    }

    public static partial class Mission
    {
        [Operations("Master")] private static readonly MasterTable<MasterMissionData> _mission = new(MasterKind.Mission);
    }

    public static partial class Collection
    {
        [Operations("Master")] private static readonly MasterTable<MasterCollectionData> _collection = new(MasterKind.Collection);
    }

    public static partial class Companion
    {
        [Operations("Master")] private static readonly MasterTable<MasterCompanionData> _companion = new(MasterKind.Companion);
    }

    public static partial class HiddenTreasure
    {
        [Operations("Master")] private static readonly MasterTable<MasterHiddenTreasureData> _hiddenTreasure = new(MasterKind.HiddenTreasure);
    }

    public static partial class Potential
    {
        [Operations("Master")] private static readonly MasterTable<MasterPotentialData> _potential = new(MasterKind.Potential);
    }

    public static partial class CompanyExp
    {
        [Operations("Master")] private static readonly MasterTable<MasterCompanyExpData> _companyExp = new(MasterKind.CompanyExp);
    }

    public static partial class Scenario
    {
        /// <summary>
        /// The kinds of this class run from 29 to 32. LocalizeSheet.Tutorial is also 29, but the
        /// two lists do not agree in general: 17 is Equip here and WorkerFullName there, so a
        /// number from one must not be used for the other.
        /// </summary>
        [Operations("Master")] private static readonly MasterTable<MasterTutorialScenarioData> _tutorialScenario = new(MasterKind.TutorialScenario);
        [Operations("Master")] private static readonly MasterTable<MasterStoryScenarioData> _storyScenario = new(MasterKind.StoryScenario);
        /// <summary>
        /// This table is grouped with the scenarios, so its operations are found under
        /// DataStore.Scenario and not under DataStore.Character.
        /// </summary>
        [Operations("Master")]
        private static readonly MasterTable<MasterCharacterScenarioData> _characterScenario = new(
            MasterKind.CharacterScenario);
        [Operations("Master")]
        private static readonly MasterTable<MasterStageClearScenarioData> _stageClearScenario = new(
            MasterKind.StageClearScenario);
    }

    public static partial class BattleComment
    {
        [Operations("Master")] private static readonly MasterTable<MasterBattleCommentData> _battleComment = new(MasterKind.BattleComment);
    }

    public static partial class Cooperation
    {
        [Operations("Master")] private static readonly MasterTable<MasterCooperationAppliData> _cooperationAppli = new(MasterKind.CooperationAppli);
        /// <summary>
        /// This is the last kind, 35. A new one would follow as 36, since the numbers before it
        /// have to stay as they are.
        /// </summary>
        [Operations("Master")]
        private static readonly MasterTable<MasterCooperationMissionData> _cooperationMission = new(
            MasterKind.CooperationMission);
    }
}
