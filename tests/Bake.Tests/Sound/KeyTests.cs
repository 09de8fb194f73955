/*
 * Checks how jingles fit the music: Tune.Render gives the keys that a jingle in C is moved by, and
 * Effect.Render tells whether an effect is a jingle at all.
 */
using Bake.Sound;

namespace Bake.Tests.Sound;

public sealed class KeyTests : IDisposable
{
    readonly Bakes _bakes = new();

    public void Dispose() => _bakes.Dispose();

    [Theory]
    [InlineData("C", 0)]
    [InlineData("Bb", -2)]
    [InlineData("D", 2)]
    [InlineData("Cm", 3)]
    public void A_jingle_in_C_moves_the_shortest_way_to_what_the_band_plays(string chord, int key)
    {
        // Keys are semitones from C. Bb could be 10 up or 2 down, and the shorter way gives -2. Cm
        // has the notes of Eb major, 3 up.
        _bakes.Write("content/sound/music/held.txt", $"""
            tune Held
            tempo 60
            part lead recorder
            part comp guitar low c4
            play |: A
            [A]
            chords | {chord} |
            comp   | x . . . |
            """);
        var tune = new Tune(Path.Combine(_bakes.Content, "sound/music/held.txt"));
        Assert.All(tune.Render().Keys, found => Assert.Equal(key, found));
    }

    /// <summary>Nothing hurts less than a bell that is meant to please: what sings in C goes along, what warns does not.</summary>
    [Theory]
    [InlineData("stamp + celesta g5 c6 d6 e6 every 70", true)]
    [InlineData("bassoon e4 eb4 d4 every 130", false)]
    [InlineData("stamp c4 d4 e4 every 80", false)]
    [InlineData("marimba c4 e4 g4 every 80 + loop 240", false)]
    public void What_sings_in_C_is_a_jingle(string effect, bool isJingle) => Assert.Equal(isJingle, new Effect(effect).Render().IsJingle);
}
