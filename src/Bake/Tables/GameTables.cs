/*
 * Gathers the rows of every table under the type of their record and writes each table as JSON.
 * Read starts from an empty set and adds one table after another through With; Bake reads them all
 * and writes a file for each. The record type ties it together: it is the key of the rows, and
 * KindOf cuts the name of folder and file out of it, so MasterOfficeData becomes Office.
 */
using System.Text.Json;

namespace Bake.Tables;

/// <summary>The 35 tables of the game, made of what people edit in content/tables.</summary>
public sealed class GameTables
{
    readonly Dictionary<Type, IReadOnlyList<MasterDataBase>> _rows;

    GameTables(Dictionary<Type, IReadOnlyList<MasterDataBase>> rows) => _rows = rows;

    /// <summary>
    /// MasterDungeonData has no rows but is added all the same, so that Bake writes a file for it,
    /// with an empty list.
    /// </summary>
    public static GameTables Read(string content)
    {
        var sources = new TableSources(content);
        return new GameTables([])
            .With(Staff.Characters(sources))
            .With(Staff.Profiles(sources))
            .With(Staff.OfficeAnimations(sources))
            .With(Foes.Enemies(sources))
            .With(Foes.Skeletons(sources))
            .With(Skills.All(sources))
            .With(Foes.Worlds(sources))
            .With(Stages.Portals())
            .With<MasterDungeonData>([])
            .With(Company.Rooms(sources))
            .With(Things.Items(sources))
            .With(Staff.Workers(sources))
            .With(Staff.FamilyNames())
            .With(Staff.GivenNames())
            .With(Staff.Looks())
            .With(Staff.Abilities(sources))
            .With(Things.Equipment(sources))
            .With(Things.EquipmentEffects())
            .With(Things.Buffs(sources))
            .With(Stages.Squares(sources))
            .With(Stages.All(sources))
            .With(Foes.LineUps(sources))
            .With(Stages.Missions(sources))
            .With(Stages.Pages(sources))
            .With(Things.Companions(sources))
            .With(Things.Relics(sources))
            .With(Company.Talents(sources))
            .With(Company.Ranks(sources))
            .With(Stories.Lessons(sources))
            .With(Stories.Worlds(sources))
            .With(Stories.Employees(sources))
            .With(Stories.Returns(sources))
            .With(Foes.Comments())
            .With(Linkage.Apps())
            .With(Linkage.Missions(sources));
    }

    /// <summary>The same tables with other rows in one of them.</summary>
    public GameTables With<T>(IEnumerable<T> rows) where T : MasterDataBase
    {
        try
        {
            // Spreading the rows here runs their deferred queries inside the try. The dictionary
            // is copied first, so this instance keeps its own rows, and a table that is already
            // there is replaced.
            return new(new(_rows) { [typeof(T)] = [.. rows] });
        }
        catch (Exception e) when (e is not FormatException)
        {
            // A FormatException passes unchanged, as those of a sheet already name file and line;
            // others get the name of the table.
            throw new FormatException($"{KindOf(typeof(T))}: the rows cannot be made of content/tables. {e.Message}", e);
        }
    }

    /// <summary>
    /// Throws KeyNotFoundException for a table that was never added, and makes a new list at each
    /// call.
    /// </summary>
    public IReadOnlyList<T> Rows<T>() where T : MasterDataBase => [.. _rows[typeof(T)].Cast<T>()];

    /// <summary>The record of each table is named after it.</summary>
    public static MasterKind KindOf(Type record) => Enum.Parse<MasterKind>(record.Name["Master".Length..^"Data".Length]);

    public static void Bake(Output output)
    {
        // All tables are read before the first is written, so a fault in any of them leaves no
        // output from here.
        foreach (var (record, rows) in Read(output.Content)._rows)
            output.Text($"Assets/AssetBundle/Master/{KindOf(record)}/{KindOf(record)}.json", Write(record, rows));
    }

    /// <summary>A table as the game reads it. The skills, of which each has keys of its own, are a bare list.</summary>
    public static string Write(Type record, IEnumerable<MasterDataBase> rows)
    {
        // The runtime type is passed because the declared one, MasterDataBase, would leave out the
        // properties of the derived records.
        var list = $"[{string.Join(',', rows.Select(row => JsonSerializer.Serialize(row, row.GetType(), MasterJson.Options)))}]";
        return record == typeof(MasterSkillData) ? list : $"{{\"target\":{list}}}";
    }
}
