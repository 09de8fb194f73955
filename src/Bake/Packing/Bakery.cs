using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using Stage.Saves;

namespace Bake;

/// <summary>Bakes the families whose pack is missing or made of something older.</summary>
/// <param name="content">The folder of what people edit.</param>
/// <param name="target">The folder of the packs.</param>
public sealed class Bakery(string content, string target, Recipes recipes)
{
    static readonly MethodInfo Packing = typeof(Output).GetMethod(nameof(Output.Write), BindingFlags.NonPublic | BindingFlags.Instance)!;

    /// <summary>Those that have to be baked.</summary>
    public IEnumerable<Family> Due(IEnumerable<Family> families) =>
        from family in families
        let hash = recipes.HashOf(family.Name, [family.Bake.Method, Packing], family.Content)
        where Pack.Open(PathOf(family))?.Recipe != hash
        select family;

    /// <summary>Returns the names of what was baked.</summary>
    /// <param name="report">Hears of each pack when it is done.</param>
    public IReadOnlyCollection<string> Run(IReadOnlyCollection<Family> families, Action<string>? report = null)
    {
        foreach (var old in Directory.GetFiles(target, "*.pack").Where(file => families.All(f => PathOf(f) != file)))
            File.Delete(old);
        var due = Due(families).Select(family => (Family: family, Recipe: recipes.Of([family.Bake.Method, Packing], family.Content))).ToArray();
        var done = 0;
        // One by one: dealt out in parts, the last of a part would wait for all before it.
        Parallel.ForEach(Partitioner.Create(due, loadBalance: true), f =>
        {
            var watch = Stopwatch.StartNew();
            var output = new Output(content);
            f.Recipe.Follow();
            f.Family.Bake(output);
            output.Write(PathOf(f.Family), f.Recipe.Hash);
            report?.Invoke($"{Interlocked.Increment(ref done)} of {due.Length}: {f.Family.Name}, {new FileInfo(PathOf(f.Family)).Length / 1e6:0.0} MB "
                + $"in {watch.Elapsed.TotalSeconds:0.0} s");
        });
        return [.. due.Select(f => f.Family.Name)];
    }

    /// <summary>Whether it was ever baked.</summary>
    public bool Has(Family family) => File.Exists(PathOf(family));

    string PathOf(Family family) => Path.Combine(target, family.Name + ".pack");

    /// <summary>Several builds may run at once: all but the first wait, and then find everything done.</summary>
    /// <param name="isEnough">Whether what others have baked by now will do. Then nobody waits any longer, and null is returned.</param>
    public static IDisposable? WaitForTurn(string target, Func<bool>? isEnough = null)
    {
        Directory.CreateDirectory(target);
        for (int tries = 0; tries == 0 || isEnough?.Invoke() != true; tries++)
        {
            if (tries == 1)
                Console.WriteLine("Waiting for the pictures and the music that an earlier start is still baking.");
            try
            {
                return new FileStream(Path.Combine(target, Pack.Turn), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException error) when (Disk.IsInUse(error))
            {
                Thread.Sleep(100);
            }
        }
        return null;
    }
}
