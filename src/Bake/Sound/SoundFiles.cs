using System.Collections.Concurrent;
using Q8206.Definition;

namespace Bake.Sound;

/// <summary>Plays and records every sound of the game.</summary>
public static class SoundFiles
{
    /// <exception cref="AggregateException">Something does not sound as it should; it holds every fault.</exception>
    public static void Bake(Output output)
    {
        var catalogue = new Catalogue(Path.Combine(output.Content, "sound"));
        var faults = new ConcurrentBag<string>([.. catalogue.Lost, .. Missing(catalogue)]);
        var files = new ConcurrentDictionary<string, byte[]>();
        Parallel.ForEach(Partitioner.Create(catalogue.Items, loadBalance: true), item =>
        {
            var wave = item.Master();
            foreach (var fault in Checks.Run(item, wave))
                faults.Add($"{item.File} {item.Name}: {fault}");
            files[item.File] = Recorder.Compress(wave);
        });
        if (!faults.IsEmpty)
            throw new AggregateException(faults.Order().Select(fault => new InvalidDataException(fault)));
        foreach (var (file, bytes) in files.OrderBy(f => f.Key, StringComparer.Ordinal))
            output.File($"Assets/AssetBundle/Sound/{file}.wav", bytes);
    }

    /// <summary>Names in the game's code that nothing plays.</summary>
    static IEnumerable<string> Missing(Catalogue catalogue)
    {
        var played = catalogue.Items.Select(item => (item.Name, item.File)).ToHashSet();
        return Enum.GetValues<BgmDefine>().SelectMany(bgm => Enumerable.Range(0, 11).Select(world => ($"{bgm}", Define.FileNameInWorld(bgm, world))))
            .Concat(Enum.GetValues<SeDefine>().SelectMany(se => Define.FileNames(se).Select(file => ($"{se}", file))))
            .Distinct().Where(sound => sound.Item2 != "" && !played.Contains(sound))
            .Select(sound => $"names.txt does not give {sound.Item1} the file {sound.Item2}");
    }
}
