/*
 * Queues the loading of the master tables, waits for it and turns the rows in DataStore into
 * read-only lookups. Register only queues, Load also runs the batch, and the constructor reads
 * what DataStore holds at that moment, so it has to come after the load. Each table goes through
 * Read, which notes an empty one in Missing instead of throwing; RunRecord.Prepare then refuses
 * the trip. A caller that does its own loading, such as BattleStandIn, calls Register, loads and
 * then uses the constructor.
 */
namespace Q8206.World.Data;

/// <summary>
/// The rows of the master tables that a trip looks up, read once: a scene reads them when it loads, and a thousand trips
/// without a scene can share them.
/// </summary>
public record RunTables
{
    /// <summary>
    /// Each entry pairs with a property below and a Read in the constructor. A new table needs all
    /// three, since Register queues only what is listed here.
    /// </summary>
    static readonly Action[] Tables =
    [
        DataStore.Character.RegisterCharacterMaster, DataStore.Character.RegisterCharacterProfileMaster,
        DataStore.Worker.RegisterWorkerMaster, DataStore.Worker.RegisterAbilityMaster, DataStore.Worker.RegisterPersonMaster,
        DataStore.Equip.RegisterEquipMaster, DataStore.Equip.RegisterEquipSpecialMaster, DataStore.Mission.RegisterMissionMaster,
        DataStore.Companion.RegisterCompanionMaster, DataStore.Skill.RegisterSkillMaster, DataStore.Item.RegisterItemMaster,
        DataStore.SugorokuWorld.RegisterSugorokuWorldMaster, DataStore.HiddenTreasure.RegisterHiddenTreasureMaster,
        DataStore.Buff.RegisterBuffMaster, DataStore.Square.RegisterSquareMaster, DataStore.EnemyAppear.RegisterEnemyAppearMaster,
        DataStore.CompanyExp.RegisterCompanyExpMaster,
        DataStore.Enemy.RegisterEnemyMaster, DataStore.EnemySkeleton.RegisterEnemySkeletonMaster,
        DataStore.BattleComment.RegisterBattleCommentMaster, DataStore.Scenario.RegisterStoryScenarioMaster,
        DataStore.Scenario.RegisterTutorialScenarioMaster,
    ];

    /// <summary>
    /// Made before the constructor's body runs, because Read adds to it there. A copy made by a
    /// with expression shares this list and doesn't read the tables again.
    /// </summary>
    readonly List<string> _missing = [];

    /// <summary>
    /// The id alone is no key, as the class chooses the row too: RunRecord looks up a new member by
    /// CareerCount and one already on the trip by the stored Class.
    /// </summary>
    public IReadOnlyDictionary<(int Id, int ClassId), MasterCharacterData> CharacterMaster { get; init; }
    public IReadOnlyDictionary<int, MasterCharacterProfileData> CharacterProfileMaster { get; init; }
    public IReadOnlyDictionary<int, MasterWorkerData> WorkerMaster { get; init; }
    public IReadOnlyDictionary<int, MasterWorkerAbilityData> WorkerAbilityMaster { get; init; }
    public IReadOnlyDictionary<int, MasterWorkerPersonData> WorkerPersonMaster { get; init; }
    public IReadOnlyDictionary<int, MasterEquipData> EquipMaster { get; init; }
    public IReadOnlyDictionary<int, MasterEquipSpecialData> EquipSpecialMaster { get; init; }
    public IReadOnlyDictionary<int, MasterMissionData> MissionMaster { get; init; }
    public IReadOnlyDictionary<int, MasterCompanionData> CompanionMaster { get; init; }
    /// <summary>
    /// Looked up with the SkillID of a character's row; RunRecord.Check rejects a member whose
    /// skill has no row here.
    /// </summary>
    public IReadOnlyDictionary<uint, MasterSkillData> SkillMaster { get; init; }
    public IReadOnlyDictionary<int, MasterItemData> ItemMaster { get; init; }
    public IReadOnlyDictionary<(int WorldId, int StageId), MasterSugorokuWorldData> SugorokuWorldMaster { get; init; }
    public IReadOnlyDictionary<int, MasterHiddenTreasureData> HiddenTreasureMaster { get; init; }
    public IReadOnlyDictionary<int, MasterBuffData> BuffMaster { get; init; }
    public IReadOnlyDictionary<int, MasterSquareData> SquareMaster { get; init; }
    /// <summary>
    /// A list without keys, in the order of the table's rows.
    /// </summary>
    public IReadOnlyList<MasterEnemyAppearData> EnemyAppearMaster { get; init; }
    /// <summary>By rank.</summary>
    public IReadOnlyDictionary<int, MasterCompanyExpData> CompanyExpMaster { get; init; }
    public IReadOnlyDictionary<int, MasterEnemyData> EnemyMaster { get; init; }
    public IReadOnlyDictionary<uint, MasterEnemySkeletonData> EnemySkeletonMaster { get; init; }
    public IReadOnlyList<MasterBattleCommentData> BattleCommentMaster { get; init; }
    public IReadOnlyList<MasterStoryScenarioData> StoryScenarioMaster { get; init; }
    public IReadOnlyList<MasterTutorialScenarioData> TutorialScenarioMaster { get; init; }

    /// <summary>Queues the tables for the next batch.</summary>
    public static void Register() => Array.ForEach(Tables, static register => register());

    /// <summary>Loads and reads them; <see cref="Missing"/> has those that could not be loaded.</summary>
    public static async Task<RunTables> Load()
    {
        Register();
        await DataStore.Resource.StartLoadAll();
        // The constructor doesn't wait for anything, so it may run only when the batch is through.
        return new();
    }

    /// <summary>Reads the tables that have been loaded.</summary>
    public RunTables()
    {
        // The order of these calls is the order of the names in Missing, and so in the message
        // that RunRecord.Prepare throws. An empty table doesn't stop the rest, so one pass finds
        // them all.
        CharacterMaster = Read(DataStore.Character.GetCharacterMaster(), row => (row.Id, row.ClassId), "キャラクターマスターデータがない");
        CharacterProfileMaster = Read(DataStore.Character.GetCharacterProfileMaster(), row => row.Id, "キャラクタープロフィールマスターデータがない");
        WorkerMaster = Read(DataStore.Worker.GetWorkerMaster(), row => row.WorkerId, "アルバイターマスターデータがない");
        WorkerAbilityMaster = Read(DataStore.Worker.GetAbilityMaster(), row => row.Id, "アルバイター(能力) マスターデータがない");
        WorkerPersonMaster = Read(DataStore.Worker.GetPersonMaster(), row => row.Id, "アルバイター (見た目) マスターデータがない");
        EquipMaster = Read(DataStore.Equip.GetEquipMaster(), row => row.Id, "装備マスターデータがない");
        EquipSpecialMaster = Read(DataStore.Equip.GetEquipSpecialMaster(), row => row.Id, "装備効果マスターデータがない");
        MissionMaster = Read(DataStore.Mission.GetMissionMaster(), row => row.Id, "ミッションマスターデータがない");
        CompanionMaster = Read(DataStore.Companion.GetCompanionMaster(), row => row.Id, "仲間NPCマスターデータがない");
        SkillMaster = Read(DataStore.Skill.GetSkillMaster(), row => row.Id, "スキルマスターデータがない");
        ItemMaster = Read(DataStore.Item.GetItemMaster(), row => row.Id, "アイテムマスターデータがない");
        SugorokuWorldMaster = Read(DataStore.SugorokuWorld.GetSugorokuWorldMaster(), row => (row.WorldId, row.StageId),
            "すごろくワールドマスターデータがない");
        HiddenTreasureMaster = Read(DataStore.HiddenTreasure.GetHiddenTreasureMaster(), row => row.Id, "秘宝マスターデータがない");
        // Without a message, an empty table leaves no note through Fault, but it still lands in
        // Missing and stops the trip.
        BuffMaster = Read(DataStore.Buff.GetBuffMaster(), row => row.Id);
        SquareMaster = Read(DataStore.Square.GetSquareMaster(), row => row.Id);
        EnemyMaster = Read(DataStore.Enemy.GetEnemyMaster(), row => row.Id, "敵マスターデータがない");
        EnemySkeletonMaster = Read(DataStore.EnemySkeleton.GetEnemySkeletonMaster(), row => row.Id);
        // Goes through a dictionary although only the rows are kept: so an empty table is noted
        // here too, and a repeated id throws.
        BattleCommentMaster = [.. Read(DataStore.BattleComment.GetBattleCommentMaster(), row => row.Id).Values];
        StoryScenarioMaster = [.. Read(DataStore.Scenario.GetStoryScenarioMaster(), row => row.Id).Values];
        TutorialScenarioMaster = [.. Read(DataStore.Scenario.GetTutorialScenarioMaster(), row => row.Id, "シナリオデータがない").Values];
        EnemyAppearMaster = [.. Read(DataStore.EnemyAppear.GetEnemyAppearMaster(), row => row.Id).Values];
        // Keyed by Rank instead of an id, so two rows for one rank throw.
        CompanyExpMaster = Read(DataStore.CompanyExp.GetCompanyExpMaster(), row => row.Rank, "会社経験値テーブルマスターデータがない");
    }

    /// <summary>The tables that did not load. While one is missing nothing can be said about a trip, good or bad.</summary>
    public IReadOnlyList<string> Missing => _missing;

    /// <param name="lack">What the log says when there are none.</param>
    protected OrderedDictionary<TKey, T> Read<TKey, T>(List<T> rows, Func<T, TKey> key, string? lack = null)
        where T : MasterDataBase where TKey : notnull
    {
        if (rows.Count == 0)
        {
            // The name of the row type stands for the table: without skills, Missing gets
            // "MasterSkillData". The empty dictionary is still returned, so that the other tables
            // are read as well.
            _missing.Add(typeof(T).Name);
            if (lack is not null)
                Fault.Note(lack);
        }
        // Keeps the rows in table order, which the lists made from Values take over. A key that
        // comes twice throws an ArgumentException, so the constructor fails rather than dropping a
        // row.
        return new(rows.Select(row => KeyValuePair.Create(key(row), row)));
    }
}
