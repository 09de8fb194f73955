using Q8206.Collection;

namespace Q8206.OfficeTop;

public enum GoalKind { World, Colleague, Relics, RelicPrize, Room, Skill }

/// <summary>Something that a company can reach.</summary>
/// <param name="Id">The colleague, the world of the relics or the room.</param>
/// <param name="Done">How much of it has been reached, from 0 to 1.</param>
/// <param name="Task">What is to be done.</param>
/// <param name="Name">For whom, or where.</param>
/// <param name="Icon">For a goal without a face.</param>
public sealed record Goal(GoalKind Kind, int Id, float Done, string Task, string Name, string Icon = "")
{
    /// <summary>
    /// A colleague whom the company can pay, or else the next world; behind the last one, whatever is most nearly done. Null when nothing is left.
    /// </summary>
    public static Goal? Next(HomeTables tables) =>
        Unlocks.AreCleared(tables.StagesOf(Define.LastWorld))
            ? Colleagues(tables).Concat(Relics(tables)).Concat(Rooms(tables)).Concat(Skills(tables)).MaxBy(static goal => goal.Done)
            : Colleagues(tables).FirstOrDefault(static goal => goal.Done >= 1) ?? NextWorld(tables);

    /// <summary>Whoever joins for clearing the next world. Null behind the last one.</summary>
    public static Goal? NextWorld(HomeTables tables)
    {
        if (tables.CharacterProfileMaster.Values.Where(static profile => profile.IsInduce && !Scouting.IsOpen(profile))
            .MinBy(static profile => profile.ScoutId) is not { } colleague)
            return null;
        // The first line says what to do, the second for whom.
        string[] lines = string.Format(ScriptLocalization.Common.InduceCharacter_0, colleague.ScoutId, colleague.ScoutArea, NameOf(colleague.Id))
            .Split('\n', 2);
        return new(GoalKind.World, colleague.Id, 0, lines[0], lines[^1]);
    }

    static IEnumerable<Goal> Colleagues(HomeTables tables) =>
        from profile in Scouting.Willing(tables)
        let price = Scouting.PriceOf(profile)
        select new Goal(GoalKind.Colleague, profile.Id, price.IsCovered ? 1 : (float)price.Balance / price.Amount,
            price.IsCovered ? ScreenWord.Home.ReadyToHire : ScreenWord.Home.GoalColleague, NameOf(profile.Id));

    /// <summary>The last worlds first: of pages with equal gaps they ask most of a strong team.</summary>
    static IEnumerable<Goal> Relics(HomeTables tables) =>
        from world in tables.CollectionMaster.Keys.OrderDescending()
        let relics = new WorldRelics(tables, world)
        where relics.State is not WorldRelics.GetState.Obtained
        let isFull = relics.Missing == 0
        select new Goal(isFull ? GoalKind.RelicPrize : GoalKind.Relics, world, relics.Part,
            isFull ? ScriptLocalization.Office.Collection_CompleteBonus : string.Format(ScreenWord.Home.GoalRelics, relics.Missing),
            Localization.GetText(LocalizeSheet.WorldName, world) ?? "", "ui/icon/relic");

    static IEnumerable<Goal> Rooms(HomeTables tables) =>
        from room in new Rooms(tables).All
        where !room.IsTop && room.State is FloorState.Possible or FloorState.Open
        select new Goal(GoalKind.Room, room.Id, (float)room.Level / room.Master.FloorList.Count,
            string.Format(ScreenWord.Home.GoalRoom, room.Level + 1), room.Name, Define.GetSpecialStatusIcon(room.Master.Status));

    static IEnumerable<Goal> Skills(HomeTables tables) =>
        from employee in DataStore.Character.GetCharacterList()
        let next = tables.NextClass(employee)
        where next is not null
        select new Goal(GoalKind.Skill, employee.Id, (float)employee.Level / Define.MaxLevelCharacter,
            string.Format(ScreenWord.Home.GoalSkill, next.ClassLevel), NameOf(employee.Id));

    static string NameOf(int employee) => Localization.GetText(LocalizeSheet.CharaName, employee) ?? "";
}
