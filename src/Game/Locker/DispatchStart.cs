using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Q8206.Locker;

/// <summary>Starts a trip: stores who goes and what they take along, and takes the price.</summary>
public sealed class DispatchStart(HomeTables tables, CommonManager common)
{
    /// <summary>While a pass makes stamina free, only the full bar has to be large enough for the stage.</summary>
    public bool CanAfford(int stamina) => (common.IsSkipStamina ? common.MaxStamina : common.Stamina) >= stamina;

    /// <summary>
    /// A team's members with the values that they have on the trip. Those who are not in the company or not in the tables are left out.
    /// </summary>
    public List<UserWorldCharacterData> MembersOf(int team)
    {
        var all = DataStore.Character.GetCharacterList();
        var status = new EmployeeStatus(tables);
        List<UserWorldCharacterData> members = [];
        foreach (int id in DataStore.Character.GetDeck().GetValueOrDefault(team) ?? [])
        {
            if (all.Find(employee => employee.Id == id) is not { } employee)
                Fault.Note($"Employee {id} stays at home: nobody in the company has that number.");
            else if (tables.ClassOf(employee) is null)
                Fault.Note($"Employee {id} stays at home: no table has the title {employee.CareerCount}.");
            else
                members.Add(Member(employee, status.ForTrip(employee, all)));
        }
        return members;
    }

    UserWorldCharacterData Member(UserCharacterData employee, List<UserStatusUpData> bonuses)
    {
        var member = RunRecord.CreateMember(tables, employee);
        member.StatusUp = bonuses;
        return member;
    }

    /// <summary>
    /// Begins the trip in one commit: its record, the relics worn on it, the stamina paid and the mark that the stage has been visited. False,
    /// and nothing is written, when nobody would go.
    /// </summary>
    /// <param name="isFirst">Whether the stage had never been visited before.</param>
    public bool Begin(int world, int stage, int team, out bool isFirst)
    {
        isFirst = false;
        var members = MembersOf(team);
        if (members.Count == 0)
            return false;
        NoteLostSets();
        var cost = tables.SugorokuWorldMaster[(world, stage)].Stamina;
        var worn = (DataStore.HiddenTreasure.GetIdList().GetValueOrDefault(DataStore.HiddenTreasure.GetIndex()) ?? []).ToHashSet();
        var treasures = DataStore.HiddenTreasure.GetHiddenTreasureList();
        foreach (var treasure in treasures)
            treasure.IsEquip = worn.Contains(treasure.Id) ? (byte)1 : (byte)0;
        var progress = DataStore.World.GetWorldProgressList();
        var visited = progress.Find(row => (row.Id, row.StageId) == (world, stage));
        if (visited is { IsFirstPlay: false })
            isFirst = visited.IsFirstPlay = true;
        DataStore.Together(() =>
        {
            RunRecord.Begin(tables, world, stage, members, common.IsSkipStamina ? 0 : cost);
            DataStore.HiddenTreasure.SetHiddenTreasureList(treasures);
            DataStore.World.SetWorldProgressList(progress);
            DataStore.World.SetBeforeWorldId(world);
            common.AddStamina(-cost, true);
        });
        return true;
    }

    /// <summary>Logs if the chosen set of talents or relics does not exist, since the team then gets nothing from it.</summary>
    static void NoteLostSets()
    {
        if (DataStore.Potential.GetIndex() is var talents && !DataStore.Potential.GetList().ContainsKey(talents))
            Fault.Note($"The team leaves without talents: there is no set {talents}.");
        if (DataStore.HiddenTreasure.GetIndex() is var relics && !DataStore.HiddenTreasure.GetIdList().ContainsKey(relics))
            Fault.Note($"The team leaves without relics: there is no set {relics}.");
    }

    /// <summary>Deletes a trip that has only just begun, and gives the stamina back.</summary>
    public void CallOff() => RunRecord.Delete(common);
}
