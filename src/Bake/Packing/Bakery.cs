using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Bake;

/// <summary>Bakes the families whose pack is missing or made of something older.</summary>
public sealed class Bakery(string root, string target)
{
    /// <summary>What every pack depends on.</summary>
    const string Common = "src/Bake/Packing src/Stage/Assets/Pack.cs";

    readonly ConcurrentDictionary<string, byte[]> _hashes = [];

    /// <summary>Returns the names of what was baked.</summary>
    /// <param name="report">Hears of each pack when it is done.</param>
    public IReadOnlyCollection<string> Run(IReadOnlyCollection<Family> families, Action<string>? report = null)
    {
        foreach (var old in Directory.GetFiles(target, "*.pack").Where(file => families.All(f => PathOf(f) != file)))
            File.Delete(old);
        var due = families.Select(family => (Family: family, Recipe: RecipeOf(family)))
            .Where(f => Pack.Open(PathOf(f.Family))?.Recipe != f.Recipe).ToArray();
        var done = 0;
        // One by one: dealt out in parts, the last of a part would wait for all before it.
        Parallel.ForEach(Partitioner.Create(due, loadBalance: true), f =>
        {
            var watch = Stopwatch.StartNew();
            var output = new Output(Path.Combine(root, "content"));
            f.Family.Bake(output);
            output.Write(PathOf(f.Family), f.Recipe);
            report?.Invoke($"{Interlocked.Increment(ref done)} of {due.Length}: {f.Family.Name}, {new FileInfo(PathOf(f.Family)).Length / 1e6:0.0} MB "
                + $"in {watch.Elapsed.TotalSeconds:0.0} s");
        });
        return [.. due.Select(f => f.Family.Name)];
    }

    string PathOf(Family family) => Path.Combine(target, family.Name + ".pack");

    /// <summary>Several builds may run at once: all but the first wait, and then find everything done.</summary>
    public static IDisposable WaitForTurn(string target)
    {
        Directory.CreateDirectory(target);
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(target, Pack.Turn), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(100);
            }
        }
    }

    string RecipeOf(Family family)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in $"{Common} {family.MadeOf}".Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(FilesOf).Distinct()
            .Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(root, file).Replace('\\', '/') + "\n"));
            hash.AppendData(_hashes.GetOrAdd(file, static path => SHA256.HashData(File.ReadAllBytes(path))));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    IEnumerable<string> FilesOf(string name)
    {
        var path = Path.Combine(root, name);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories)
            : File.Exists(path) ? [path]
            : throw new FileNotFoundException($"A family names \"{name}\", which does not exist.");
    }
}
