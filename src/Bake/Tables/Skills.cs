/*
 * Bakes the skills sheet into skill records whose class is picked by the Template cell. Reflection
 * sorts the cells: a name that is a property of the record is set once, the rest are resolved by
 * AtLevel for each level and set on level objects. These go into an array of the element type of
 * Levels, which is put on the record last.
 */
using System.Text.RegularExpressions;
using Q8206.World.Battle;

namespace Bake.Tables;

/// <summary>Each skill with the record of its template. A setting that changes with the level goes to the levels.</summary>
static partial class Skills
{
    public static IEnumerable<MasterSkillData> All(TableSources sources) => sources.Rows("skills").Select(row =>
    {
        if (!Enum.TryParse(row["Template"], out SkillTemplate template) || !SkillTemplates.All.TryGetValue(template, out var way))
            throw new FormatException($"{row.Place}: the template {row["Template"]} has no row in SkillTemplates.cs.");
        var skill = way.Record;
        var list = skill.GetProperty("Levels")!;
        var level = list.PropertyType.GenericTypeArguments[0];
        var own = row.Cells.ToLookup(cell => skill.GetProperty(cell.Key) != null, cell => (cell.Key, cell.Value));
        var levels = Array.CreateInstance(level, Define.MaxSkillLevel);
        for (var i = 0; i < Define.MaxSkillLevel; i++)
            levels.SetValue(new SheetRow(row.Place, own[false].Select(cell => (cell.Key, AtLevel(cell.Value, i)))).To(level), i);
        var made = new SheetRow(row.Place, own[true]).To(skill);
        list.SetValue(made, levels);
        return (MasterSkillData)made;

        // The order matters. A name in brackets becomes entry i of its text list, then a value
        // split by | gives its i-th part, and only then is a whole value such as 30-10 worked out,
        // to 20. So [name]-10 works where the list has 30 at this level. A single value serves for
        // all levels.
        string AtLevel(string value, int i)
        {
            value = List().Replace(value, name => sources.Texts.List($"skill {row["Id"]} {name.Groups[1].Value}")[i]);
            value = value.Split('|') switch
            {
                [var same] => same,
                { Length: Define.MaxSkillLevel } each => each[i],
                _ => throw new FormatException($"{row.Place}: {value} is neither one value nor {Define.MaxSkillLevel}."),
            };
            return Difference().Replace(value, sum => (int.Parse(sum.Groups[1].Value) - int.Parse(sum.Groups[2].Value)).ToString());
        }
    });

    [GeneratedRegex(@"\[(\w+)\]")]
    private static partial Regex List();

    [GeneratedRegex(@"^(\d+)-(\d+)$")]
    private static partial Regex Difference();
}
