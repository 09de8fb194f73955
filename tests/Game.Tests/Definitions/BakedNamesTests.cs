/*
 * Compares the names of pictures and figures used in tables and code with what the asset packs
 * contain. The packs are opened once into static fields, and names are compared without folder and
 * extension. A name left over after Except is one that no pack can supply.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Definitions;

/// <summary>All pictures and figures that tables and code name must have been baked.</summary>
public partial class BakedNamesTests
{
    /// <summary>
    /// Must stay above the sets below, because static fields are filled in the order of the text.
    /// </summary>
    static readonly Pack[] Packs = [.. Directory.GetFiles(FindAssets(), "*.pack").Select(path => Pack.Open(path)!)];

    internal static readonly HashSet<string> Pictures = [.. Packs.SelectMany(pack => pack.Pictures.Keys)];

    static readonly HashSet<string> Baked =
        [.. Packs.SelectMany(pack => pack.Pictures.Keys.Concat(pack.Files.Keys))
            .Select(address => Path.GetFileNameWithoutExtension(address).Replace("_SkeletonData", ""))];

    /// <summary>
    /// Finds quoted names that begin with a known prefix and end in a digit: "Icon12" counts,
    /// "IconFrame" doesn't. Group 1 is the name without its quotation marks.
    /// </summary>
    [GeneratedRegex("\"((Icon|LockerWorld|Battle(BG|FL|Sky)|World(Person|Worker|Companion)|CooperationBanner_)\\w*\\d)\"")]
    private static partial Regex AssetName { get; }

    /// <summary>
    /// Climbs from the folder of the running tests to the one with the solution file.
    /// </summary>
    internal static string FindAssets()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Brindlemoor.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "assets");
    }

    [Fact]
    public void Everything_that_tables_name_is_baked()
    {
        var named = from pack in Packs
                    from file in pack.Files
                    where file.Key.StartsWith("Assets/AssetBundle/Master/")
                    let text = System.Text.Encoding.UTF8.GetString(pack.Read(file.Value))
                    from Match name in AssetName.Matches(text)
                    select name.Groups[1].Value;
        var all = named.ToHashSet();
        // Without names the next check would pass for nothing, so a pattern or path that no longer
        // fits shows here.
        Assert.True(all.Count > 500, $"Only {all.Count} names were found in the tables.");
        Assert.Empty(all.Except(Baked));
    }

    [Fact]
    public void Everybody_who_speaks_has_a_portrait() =>
        Assert.Empty(Enum.GetValues<ScenarioTalker>().Where(talker => talker != ScenarioTalker.None).Select(Define.GetTalkerIconFileName)
            .Except(Baked));
}
