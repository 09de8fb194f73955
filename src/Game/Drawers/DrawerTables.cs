using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>The company's tables, and those that only the filing cabinet looks into.</summary>
[NothingLeadsHere]
public sealed record DrawerTables : HomeTables
{
    static readonly Action[] Tables = [DataStore.Worker.RegisterFamilyMaster, DataStore.Worker.RegisterNameMaster];

    public IReadOnlyDictionary<int, MasterWorkerFamilyData> WorkerFamilyMaster { get; }
    public IReadOnlyDictionary<int, MasterWorkerNameData> WorkerNameMaster { get; }

    /// <summary>Loads all of them for a scene.</summary>
    public static new Task<DrawerTables> Load(Node scene) => Load<DrawerTables>(scene, Register);

    /// <inheritdoc cref="HomeTables.Register"/>
    public static new void Register()
    {
        HomeTables.Register();
        Array.ForEach(Tables, static register => register());
    }

    /// <inheritdoc/>
    public DrawerTables()
    {
        WorkerFamilyMaster = Read(DataStore.Worker.GetFamilyMaster(), row => row.Id);
        WorkerNameMaster = Read(DataStore.Worker.GetNameMaster(), row => row.Id);
    }
}
