using Bake.Art;
using Bake.Tables;

namespace Bake.Maps;

/// <summary>A square as its writer means it.</summary>
/// <param name="Label">On a warp: the road that it leads to. On a battle: its own line-up; 0 for any.</param>
public readonly record struct PlannedSquare(SquareKind Kind, int Label = 0);

/// <summary>A road, and those that begin at its end.</summary>
/// <param name="Label">0 unless warps lead to it.</param>
public sealed record PlannedRoad(int Label, List<PlannedSquare> Squares, List<PlannedRoad> Branches);

/// <summary>What a stage is known by: the line "land LANDMARK | beside the road | under a road | what grows | with the boss".</summary>
/// <param name="Landmark">Stands where the first road ends.</param>
/// <param name="Beside">Large things along all roads.</param>
/// <param name="Crossed">Flat bands that the first road crosses; one that is drawn upright where it leads sideways.</param>
/// <param name="Grows">Instead of the world's usual mix.</param>
/// <param name="WithBoss">Stands wherever a boss waits, for what is said there is said of it. May be left out.</param>
public sealed record PlannedLand(string[] Landmark, string[] Beside, string[] Crossed, string[] Grows, string[] WithBoss);

/// <summary>The colours by which one stage is told from another: the line "ground LIGHT COLOUR NAME".</summary>
/// <param name="Light">Lies on the whole country; white changes nothing.</param>
/// <param name="Colour">Of the ground under the roads.</param>
/// <param name="Floor">What that ground is.</param>
public sealed record PlannedGround(SKColor Light, SKColor Colour, string Floor);

/// <summary>A stage as it stands in content/maps.</summary>
/// <param name="Roads">The first begins at the start, the others are reached by warp.</param>
/// <param name="IsStraight">Its road never turns.</param>
public sealed record StagePlan(int World, int Stage, int Seed, bool IsStraight, List<PlannedRoad> Roads)
{
    public PlannedLand Land { get; private set; } = new([], [], [], [], []);
    public PlannedGround Ground { get; private set; } = new(SKColors.White, SKColors.White, "sheet");

    public static List<StagePlan> ReadAll(string content)
    {
        var kinds = Square.ReadAll(content);
        return [.. Recipes.FilesIn(Path.Combine(content, "maps"))
            .SelectMany(file => Read(Path.GetFileName(file), File.ReadLines(Recipe.Allow(file)), kinds))];
    }

    /// <exception cref="FormatException">Says which line cannot be read, and why.</exception>
    public static List<StagePlan> Read(string file, IEnumerable<string> lines, IReadOnlyList<Square> kinds)
    {
        List<StagePlan> stages = [];
        // The road that each depth of indentation belongs to, and how deep it is.
        Stack<(int Indent, PlannedRoad Road)> open = new();
        foreach (var (number, written) in lines.Index())
        {
            var line = written.Split('#')[0].TrimEnd();
            if (line.Trim() == "")
                continue;
            try
            {
                if (line.StartsWith("stage"))
                {
                    var begun = ReadHead(line);
                    if (stages.Exists(stage => stage.Stage == begun.Stage))
                        throw new FormatException($"stage {begun.World}-{begun.Stage} stands above already");
                    stages.Add(begun);
                    open.Clear();
                    continue;
                }
                if (line.StartsWith("land "))
                {
                    stages[^1].Land = ReadLand(stages[^1].World, line["land ".Length..]);
                    continue;
                }
                if (line.StartsWith("ground "))
                {
                    stages[^1].Ground = ReadGround(line);
                    continue;
                }
                int indent = line.Length - line.TrimStart().Length;
                while (open.Count > 0 && open.Peek().Indent >= indent)
                    open.Pop();
                var road = ReadRoad(line.Trim(), kinds);
                if (open.Count > 0)
                    open.Peek().Road.Branches.Add(road);
                else
                    stages[^1].Roads.Add(road);
                open.Push((indent, road));
            }
            catch (Exception error) when (error is FormatException or ArgumentException or KeyNotFoundException)
            {
                throw new FormatException($"{file}:{number + 1}: {error.Message}", error);
            }
        }
        return stages;
    }

    static StagePlan ReadHead(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is not ["stage", var name, "seed", var seed, .. var rest] || name.Split('-') is not [var world, var stage])
            throw new FormatException($"a stage begins like \"stage 1-2 seed 3\", not \"{line}\"");
        var plan = new StagePlan(int.Parse(world), int.Parse(stage), int.Parse(seed), rest is ["straight"], []);
        return plan is { World: > 0 and <= Define.LastWorld, Stage: <= Define.LastStage } ? plan : throw new FormatException($"there is no stage {name}");
    }

    static PlannedLand ReadLand(int world, string line)
    {
        string[][] parts = [.. line.Split('|').Select(part => part.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
        if (parts is not [var landmark, var beside, var crossed, var grows, .. { Length: < 2 } last])
            throw new FormatException($"land is written \"LANDMARK | beside | crossed | grows | with the boss\", not \"{line}\"");
        if (parts.SelectMany(names => names).FirstOrDefault(name => !Worlds.HasProp(world, name)) is { } unknown)
            throw new FormatException($"nothing in content/art/worlds is called \"{world} {unknown}\"");
        return new(landmark, beside, crossed, grows, [.. last.SelectMany(names => names)]);
    }

    static PlannedGround ReadGround(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [_, var light, var colour, var floor]
        && SKColor.TryParse(light, out var lit) && SKColor.TryParse(colour, out var dye) && (floor == "sheet" || Floors.IsSlabs(floor))
        ? new(lit, dye, floor) : throw new FormatException($"ground is written \"ground FFF0CC C7A672 sheet\", or with paving or boardwalk at its end, not \"{line}\"");

    static PlannedRoad ReadRoad(string line, IReadOnlyList<Square> kinds)
    {
        int label = 0;
        if (line.IndexOf(':') is > 0 and var colon)
            (label, line) = (int.Parse(line[..colon]), line[(colon + 1)..]);
        return new(label, [.. line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(sign => ReadSquare(sign, kinds))], []);
    }

    static PlannedSquare ReadSquare(string sign, IReadOnlyList<Square> kinds)
    {
        int label = 0;
        return kinds.FirstOrDefault(square => square.Sign == sign[..1]) is { } found && (sign.Length == 1 || int.TryParse(sign[1..], out label))
            ? new(found.Kind, label) : throw new FormatException($"no square is written \"{sign}\"");
    }
}
