/*
 * Masters the sounds of a catalogue in parallel, checks each and hands it compressed to the
 * output. Faults gather in a bag that the threads share and are thrown together after the loop, so
 * a faulty sound is still written.
 */
using System.Collections.Concurrent;

namespace Bake.Sound;

/// <summary>Plays and records every sound of the game.</summary>
public static class SoundFiles
{
    public static void BakeEffects(Output output) => Bake(output, Catalogue.OfEffects(output.Content));

    public static void BakeScore(Output output, string score) => Bake(output, Catalogue.OfScore(output.Content, score));

    /// <exception cref="AggregateException">Something does not sound as it should; it holds every fault.</exception>
    static void Bake(Output output, Catalogue catalogue)
    {
        var faults = new ConcurrentBag<string>(catalogue.Lost);
        Parallel.ForEach(Partitioner.Create(catalogue.Items, loadBalance: true), item =>
        {
            var (wave, lufs) = item.Master();
            foreach (var fault in Checks.Run(item, wave, lufs))
                faults.Add($"{item.File} {item.Name}: {fault}");
            output.File($"Assets/AssetBundle/Sound/{item.File}.wav", Recorder.Compress(wave));
        });
        // Threads finish in any order; sorting keeps the report the same for the same faults.
        if (!faults.IsEmpty)
            throw new AggregateException(faults.Order().Select(fault => new InvalidDataException(fault)));
    }
}
