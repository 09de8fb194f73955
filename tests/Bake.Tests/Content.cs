using Bake.Art;
using Bake.Checks;
using Bake.Tables;

namespace Bake.Tests;

/// <summary>The game's own content, which these tests read but never change.</summary>
static class Content
{
    public static readonly string Root = FindRoot();

    public static readonly string Folder = Path.Combine(Root, "content");

    public static readonly GameTables Tables = GameTables.Read(Folder);

    public static readonly BakedAssets Assets = Bake(Path.Combine(Root, "assets"));

    static string FindRoot()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Brindlemoor.slnx")))
            root = Path.GetDirectoryName(root)!;
        ArtData.Content = Path.Combine(root, "content");
        return root;
    }

    /// <summary>After a build there is nothing left to bake.</summary>
    static BakedAssets Bake(string folder)
    {
        new Bakery(Folder, folder, new(Folder, [])).Run(Families.In(Folder));
        return new(folder);
    }
}
