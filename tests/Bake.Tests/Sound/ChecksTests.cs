/*
 * Plants many errors at once in a small sound folder and checks that effects, scores and file
 * names report all of them. The faults come from three places: the bake of the effects, the bake
 * of each score, and Catalogue.Misnamed, which needs no bake. They are gathered in one list before
 * anything is compared.
 */
using Bake.Sound;

namespace Bake.Tests.Sound;

public sealed class ChecksTests : IDisposable
{
    readonly Bakes _bakes = new();

    public void Dispose() => _bakes.Dispose();

    [Fact]
    public void Whatever_would_sound_wrong_is_named_all_at_once()
    {
        _bakes.Write("content/sound/names/tunes.txt", "group music -20\nShort BGM9001 music loops\n");
        _bakes.Write("content/sound/names/effects.txt", """
            group touch -21
            ButtonOK   SE0008  touch loops
            OpenDialog SE0002  touch once
            Forgotten  SE9999  touch once
            """);
        // OpenDialog lasts 9000 ms, hence "lasts 9" below.
        _bakes.Write("content/sound/effects/touch.txt", "ButtonOK stamp\nOpenDialog recorder c5 for 9000\n");
        _bakes.Write("content/sound/music/worlds.txt", "");
        _bakes.Write("content/sound/music/nameless.txt", "tune Nameless");
        _bakes.Write("content/sound/music/copy.txt", "like short.txt");
        // One bar of four beats at tempo 60 lasts 4 s, far below 45. c5 over b4 is 72 on 71, a
        // semitone, from the first beat on.
        _bakes.Write("content/sound/music/short.txt", """
            tune Short
            tempo 60
            part lead recorder
            part second strings
            play |: A
            [A]
            chords | C |
            lead   | c5 . . . |
            second | b4 . . . |
            """);
        var faults = FaultsOf(SoundFiles.BakeEffects).Concat(Catalogue.Scores(_bakes.Content)
            .SelectMany(score => FaultsOf(output => SoundFiles.BakeScore(output, score)))).Concat(Catalogue.Misnamed(_bakes.Content)).ToList();
        string[] wanted =
        [
            "Forgotten has no sound", "SE0008 ButtonOK: should loop", "SE0002 OpenDialog: lasts 9", "BGM9001 Short: lasts 4 s, not 45 to 130",
            "BGM9001 Short: never quotes the motif", "BGM9001 Short: lead and second rub at 0.0 s (72 on 71)",
            "Nameless is not in sound/names/tunes.txt", "copy.txt and short.txt are both called Short",
        ];
        // Only the beginnings are compared, and further faults may be in the list.
        Assert.All(wanted, fault => Assert.Contains(faults, message => message.StartsWith(fault)));

        // Every bake has to fail here: one that raises no AggregateException fails the test.
        IEnumerable<string> FaultsOf(Action<Output> bake) =>
            Assert.Throws<AggregateException>(() => bake(new(_bakes.Content))).InnerExceptions.Select(fault => fault.Message);
    }
}
