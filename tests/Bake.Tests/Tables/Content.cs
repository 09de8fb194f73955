/*
 * Finds the game's content by climbing from the build folder to the one with the solution, and
 * reads its tables once for all tests.
 */
using Bake.Art;
using Bake.Tables;

namespace Bake.Tests.Tables;

/// <summary>The game's own content, which these tests read but never change.</summary>
static class Content
{
    /// <summary>
    /// Must stay before Tables, whose initialiser needs it.
    /// </summary>
    public static readonly string Folder = Find();

    public static readonly GameTables Tables = GameTables.Read(Folder);

    private static string Find()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Brindlemoor.slnx")))
            root = Path.GetDirectoryName(root)!;
        // Art is read from here, so touch Folder first.
        ArtData.Folder = Path.Combine(root, "content", "art");
        return Path.Combine(root, "content");
    }
}
