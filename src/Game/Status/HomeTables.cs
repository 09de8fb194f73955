using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>The tables that the company's own screens need, in addition to those of a trip.</summary>
public record HomeTables : RunTables
{
    static readonly Action[] Tables =
    [
        DataStore.Office.RegisterOfficeMaster, DataStore.Potential.RegisterPotentialMaster,
        DataStore.Collection.RegisterCollectionMaster, DataStore.Character.RegisterOfficeAnimationMaster,
        DataStore.Scenario.RegisterStageClearScenarioMaster, DataStore.Scenario.RegisterCharacterScenarioMaster,
    ];

    public IReadOnlyDictionary<int, MasterOfficeData> OfficeMaster { get; init; }
    public IReadOnlyDictionary<int, MasterPotentialData> PotentialMaster { get; init; }
    public IReadOnlyDictionary<int, MasterCollectionData> CollectionMaster { get; }
    public IReadOnlyList<MasterStageClearScenarioData> StageClearScenarioMaster { get; }
    public IReadOnlyList<MasterCharacterScenarioData> CharacterScenarioMaster { get; }

    /// <summary>Loads all of them for a scene.</summary>
    public static Task<HomeTables> Load(Node scene) => Load<HomeTables>(scene, Register);

    protected static async Task<T> Load<T>(Node scene, Action register) where T : HomeTables, new()
    {
        register();
        await DataStore.Resource.StartLoadAll().WaitAsync(scene.Gone);
        var tables = new T();
        return tables.Missing.Count == 0 ? tables : throw new InvalidDataException($"Tables are missing: {string.Join(", ", tables.Missing)}");
    }

    /// <inheritdoc cref="RunTables.Register"/>
    public static new void Register()
    {
        RunTables.Register();
        Array.ForEach(Tables, static register => register());
    }

    /// <inheritdoc/>
    public HomeTables()
    {
        OfficeMaster = Read(DataStore.Office.GetOfficeMaster(), row => row.Id);
        PotentialMaster = Read(DataStore.Potential.GetPotentialMaster(), row => row.Id);
        CollectionMaster = Read(DataStore.Collection.GetCollectionMaster(), row => row.Id);
        StageClearScenarioMaster = [.. Read(DataStore.Scenario.GetStageClearScenarioMaster(), row => row.Id).Values];
        CharacterScenarioMaster = [.. Read(DataStore.Scenario.GetCharacterScenarioMaster(), row => row.Id).Values];
    }

    public MasterCharacterData? ClassOf(UserCharacterData employee) => ClassOf(employee, employee.CareerCount);
    MasterCharacterData? ClassOf(UserCharacterData employee, int title) => CharacterMaster.GetValueOrDefault((employee.Id, title));

    /// <summary>
    /// Whether the tables contain this employee and his title. If another version of the game has hired or promoted him, they may not, and then no
    /// screen can show him.
    /// </summary>
    public bool Knows(UserCharacterData employee) => ClassOf(employee) is not null && CharacterProfileMaster.ContainsKey(employee.Id);

    /// <summary>The next title with its values; null at the highest.</summary>
    public MasterCharacterData? NextClass(UserCharacterData employee) => ClassOf(employee, employee.CareerCount + 1);

    /// <summary>The highest level that an employee can reach with a title. For more he needs the next one.</summary>
    public int LevelCap(UserCharacterData employee, int title) => ClassOf(employee, title + 1)?.ClassLevel ?? Define.MaxLevelCharacter;
    public int LevelCap(UserCharacterData employee) => LevelCap(employee, employee.CareerCount);

    /// <summary>The stages of a world, without the tutorial's.</summary>
    public IEnumerable<MasterSugorokuWorldData> StagesOf(int world) =>
        SugorokuWorldMaster.Values.Where(stage => stage.WorldId == world && stage.StageId != Define.TutorialStageId);
}
