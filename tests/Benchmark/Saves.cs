/*
 * Fills a new save with long lists, prints its size on disk, and times commits, reads and opening.
 * Run has Fill write everything inside one DataStore.Together, then stores and reads those values
 * again and again, and closes the store at the end.
 */
namespace Benchmark;

/// <summary>The save of a player who owns all there is room for.</summary>
static class Saves
{
    public static void Run()
    {
        var folder = Scratch.NewFolder();
        DataStore.Open(folder);
        DataStore.Together(Fill);
        // Only files whose names have exactly 32 characters count towards the size.
        Console.WriteLine($"  the whole save has {Directory.GetFiles(folder).Where(path => Path.GetFileName(path).Length == 32).Sum(path => new FileInfo(path).Length):N0} bytes");

        var equipment = DataStore.Equip.GetEquipList();
        // The same list is stored again, so each commit has the same amount to write.
        Measure.Print($"commit of the largest file, {equipment.Count} pieces of equipment", 500, () => DataStore.Equip.SetEquipList(equipment));
        Measure.Print("commit of the player's money", 500, () => DataStore.User.SetMoney(DataStore.User.GetMoney() + 1));
        Measure.Print("reading 1,000 numbers", 500, static () =>
        {
            // 500 rounds of two reads each make the 1,000.
            for (int i = 0; i < 500; i++)
                _sum += DataStore.User.GetMoney() + DataStore.User.GetStamina();
        });
        Measure.Print("opening the save", 50, () => DataStore.Open(folder));
        DataStore.Close();
    }

    /// <summary>
    /// The sum goes to a field so that the reads have a lasting effect and cannot be dropped as
    /// unused; the static lambda could not capture a local variable either.
    /// </summary>
    static long _sum;

    static void Fill()
    {
        // The fixed seed gives the same values in each run, so that sizes and times can be
        // compared.
        var random = new Random(1);
        // The upper bound is exclusive, so this gives 1 to 199.
        int Any() => random.Next(1, 200);
        IEnumerable<int> Ids(int count) => Enumerable.Range(1, count);
        DataStore.User.SetMoney(123_456_789);
        DataStore.User.SetHistoryList(Ids(500)
            .Select(i => new UserHistoryData { Year = i / 12, Month = i % 12, HistoryType = HistoryType.Promotion, Value = Any() }));
        DataStore.Equip.SetEquipList(Ids(Define.MaxEquipCount).Select(i => new UserEquipData
        {
            Id = i, EquipId = Any(), Level = Any(), SpecialOne = Any(), SpecialTwo = Any(), EnemyTypeOne = EnemyType.Ghost, ItemType = ItemType.Armor,
            Experience = Any() * 1000,
        }));
        DataStore.Character.SetCharacterList(Ids(21)
            .Select(i => new UserCharacterData { Id = i, Level = 100, Experience = Any() * 1000, WorkerIds = [.. Ids(5)], HireDate = 312 }));
        DataStore.Worker.SetWorkerList(Ids(Define.MaxWorkerCount)
            .Select(i => new UserWorkerData { Id = i, FamilyId = Any(), NameId = Any(), PersonId = Any(), AbilityId = Any() }));
        DataStore.Item.SetItemList(Ids(200).Select(i => new UserItemData { Id = i, Quantity = 99 }));
        DataStore.HiddenTreasure.SetHiddenTreasureList(Ids(200).Select(i => new UserHiddenTreasureData { Id = i, Quantity = 99, IsRelease = 1 }));
        // Each i makes another pair: 1 gives (1, 1), 3 gives (2, 0) and 30 gives (11, 0).
        DataStore.World.SetWorldProgressList(Ids(30).Select(i => new UserWorldProgressData(i / 3 + 1, i % 3) { ClearCount = Any() }));
        DataStore.Dispatch.SetCharacterList(Ids(10)
            .Select(i => new UserWorldCharacterData
            {
                Id = i, Hp = Any(), WorkerIds = [.. Ids(5)],
                StatusUp = [.. Ids(8).Select(_ => new UserStatusUpData { Value = Any() })]
            }));
    }
}
