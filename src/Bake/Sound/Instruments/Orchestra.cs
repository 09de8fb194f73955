/*
 * Hands out instruments by name, already balanced against each other in loudness. The raw settings
 * stand in one static table; a second is built from it when the class is initialised, by playing a
 * test note on each entry, measuring it and keeping a copy with a matching gain. Lookups read only
 * the second table, and whoever asks for a name gets the same shared object. An entry that throws
 * while it is weighed makes the whole class unusable, not just its own name.
 */
using static System.Math;

namespace Bake.Sound;

/// <summary>Everything that can sound. A new instrument is one more entry.</summary>
public static class Orchestra
{
    /// <summary>
    /// Entries leave Gain at 1, because weighing replaces it. A name used twice raises no error:
    /// the later entry silently overwrites the earlier one.
    /// </summary>
    static readonly Dictionary<string, Instrument> All = new()
    {
        // Plucked
        ["guitar"] = new Pluck(0.42, 3),
        ["lute"] = new Pluck(0.6, 2.6) { Place = 0.15 },
        ["koto"] = new Pluck(0.8, 4) { Place = 0.1, Damp = 0.5 },
        ["harp"] = new Pluck(0.3, 3.5) { Place = 0.4, Damp = 0.9 },
        ["harpsichord"] = new Pluck(0.95, 3.5) { Place = 0.11, Damp = 0.05 },
        ["pizzicato"] = new Pluck(0.15, 0.6) { Place = 0.3 },
        ["bass"] = new Pluck(0.1, 1.9) { Place = 0.3, Damp = 0.07, Home = 40 },

        // Struck
        ["marimba"] = new Strike(new(1, 1, 1), new(3.93, 0.3, 0.16), new(9.6, 0.1, 0.05)) { Knock = (0.3, 900, 0.012) },
        ["celesta"] = new Strike(new(1, 1, 1.7), new(2, 0.12, 0.9), new(4.01, 0.22, 0.5), new(10.4, 0.05, 0.12)),
        ["musicbox"] = new Strike(new(1, 1, 1.5), new(3.01, 0.2, 0.5), new(6.27, 0.16, 0.25)) { Knock = (0.2, 3000, 0.006) },
        ["timpani"] = new Strike(new(1, 1, 0.9), new(1.5, 0.5, 0.6), new(1.98, 0.3, 0.4)) { Drop = 0.15, Knock = (0.6, 250, 0.03), Home = 40 },

        // Blown, bowed and pumped
        ["recorder"] = new Blow(n => n switch { 1 => 1, 2 => 0.08, 3 => 0.2, 4 => 0.03, 5 => 0.05, _ => 0 }, 0.03, 0.07) { Vibrato = 0.12, Breath = 0.1 },
        ["flute"] = new Blow(n => 1.2 * Exp(-0.9 * n), 0.05, 0.09) { Vibrato = 0.22, Breath = 0.2 },
        ["whistle"] = new Blow(n => n == 1 ? 1 : 0.02 / n, 0.04, 0.06) { Vibrato = 0.3, Breath = 0.12 },
        ["clarinet"] = new Blow(n => (n % 2 == 1 ? 1 : 0.08) / Pow(n, 1.15), 0.035, 0.06) { Vibrato = 0.06, Breath = 0.03 },
        ["bassoon"] = new Blow(n => Exp(-Pow(n - 3.2, 2) / 7) + 0.25 / n, 0.03, 0.05) { Vibrato = 0.08, Home = 55 },
        ["accordion"] = new Blow(n => 1 / Pow(n, 0.95), 0.05, 0.07) { Beat = 4.3, Open = 9 },
        ["horn"] = new Blow(n => 1.0 / n, 0.06, 0.1) { Vibrato = 0.08, Open = 3, Home = 55 },
        ["brass"] = new Blow(n => 1 / Pow(n, 0.6), 0.035, 0.07) { Vibrato = 0.1, Open = 7 },
        ["tuba"] = new Blow(n => 1 / Pow(n, 0.9), 0.04, 0.06) { Open = 5, Home = 40 },
        ["organ"] = new Blow(n => n switch { 1 => 0.8, 2 => 1, 3 => 0.5, 4 => 0.6, 6 => 0.3, 8 => 0.3, _ => 0 }, 0.02, 0.12) { Breath = 0.04 },
        ["strings"] = new Blow(n => 1 / Pow(n, 0.9), 0.14, 0.25) { Vibrato = 0.1, Beat = 2.1, Open = 6 },
        ["hum"] = new Blow(n => n switch { 1 => 1, 2 => 0.5, 3 => 0.3, 4 => 0.12, _ => 0.02 }, 0.12, 0.2) { Vibrato = 0.25, Beat = 1.3 },
        ["calculator"] = new Blow(n => n % 2 / (double)n, 0.004, 0.03) { Open = 14 },

        // Office things that are struck
        ["typewriter"] = Strike.Thing(new(1900, 0.5, 0.05), new(3300, 0.35, 0.03), new(420, 0.5, 0.04)) with { Knock = (1.2, 3800, 0.025) },
        ["linebell"] = Strike.Thing(new(2350, 1, 1.4), new(4720, 0.25, 0.7), new(6300, 0.2, 0.4)),
        ["stamp"] = Strike.Thing(new(104, 1, 0.17), new(236, 0.75, 0.08), new(640, 0.4, 0.035)) with { Drop = 0.8, Knock = (1.3, 1150, 0.03) },
        ["punch"] = Strike.Thing(new(760, 0.6, 0.05), new(2500, 0.4, 0.03)) with { Drop = 0.2, Knock = (1, 2600, 0.02) },
        ["stapler"] = Strike.Thing(new(1250, 0.5, 0.04), new(310, 0.7, 0.06), new(3900, 0.3, 0.03)) with { Knock = (1.1, 3200, 0.03) },
        ["keys"] = Strike.Thing(new(1050, 0.4, 0.03), new(1570, 0.3, 0.025)) with { Knock = (0.8, 2400, 0.014) },
        ["tick"] = Strike.Thing(new(2750, 0.5, 0.022), new(1400, 0.3, 0.02)) with { Knock = (0.4, 5000, 0.008) },
        ["drawer"] = Strike.Thing(new(138, 1, 0.3), new(331, 0.5, 0.35), new(797, 0.3, 0.3), new(1530, 0.15, 0.2)) with { Knock = (0.8, 500, 0.07) },
        ["mug"] = Strike.Thing(new(1480, 0.8, 0.3), new(3420, 0.4, 0.16), new(5300, 0.2, 0.08)) with { Knock = (0.3, 3000, 0.01) },
        ["coin"] = Strike.Thing(new(3150, 0.6, 0.35), new(4690, 0.6, 0.3), new(7400, 0.3, 0.15)) with { Knock = (0.3, 6000, 0.01) },
        ["eraser"] = Strike.Thing(new(210, 1, 0.1), new(400, 0.3, 0.05)) with { Drop = 0.6, Knock = (0.2, 800, 0.015) },
        ["safe"] = Strike.Thing(new(49, 1.3, 0.8), new(77, 0.8, 0.6), new(121, 0.4, 0.4)) with { Drop = 0.8, Knock = (0.9, 220, 0.25) },

        // Office things that are rubbed
        ["paper"] = Sheet(2600, 3800, 0.8) with { Grain = 260, Peak = 0.2 },
        ["slide"] = Sheet(1500, 5200, 0.7) with { Grain = 900, Peak = 0.55 },
        ["brush"] = Sheet(6800, 4600, 0.9) with { Peak = 0.25 },
        ["scratch"] = Sheet(4200, 5600, 0.35) with { Grain = 1400, Peak = 0.5, Flutter = 13 },
        ["tape"] = Sheet(1150, 2300, 0.1) with { Grain = 2500, Peak = 0.75, Flutter = 71 },
        ["flutter"] = Sheet(2400, 4200, 0.8) with { Flutter = 23, Peak = 0.3 },
        ["tear"] = Sheet(1800, 4600, 0.6) with { Grain = 500, Flutter = 47, Peak = 0.7 },
        ["draught"] = Sheet(420, 900, 0.25) with { Peak = 0.6 },
        ["wind"] = Sheet(500, 560, 0.22) with { Steady = true },
        ["grass"] = Sheet(3600, 3400, 0.9) with { Steady = true, Grain = 700 },
        ["rumble"] = Sheet(85, 60, 0.6) with { Peak = 0.15 },
        ["fire"] = Sheet(700, 420, 0.8) with { Grain = 150, Peak = 0.1 },
    };

    /// <summary>
    /// Office makes Weigh measure the sheet as an effect and keeps it out of the voices that
    /// Checks.Score compares. Home is the pitch at which it is weighed.
    /// </summary>
    static Rub Sheet(double from, double to, double width) => new(from, to, width) { Office = true, Home = 60 };

    /// <summary>
    /// Must stay below All: static fields are initialised in the order they are written, and above
    /// it All would still be null.
    /// </summary>
    static readonly Dictionary<string, Instrument> Weighed = All.ToDictionary(e => e.Key, e => Weigh(e.Value));

    /// <summary>
    /// Names must match exactly, capitals included. The type of the exception matters: Read in
    /// Catalogue catches FormatException and puts the place of the slip before the message.
    /// </summary>
    public static Instrument Find(string name) => Weighed.TryGetValue(name, out var found) ? found
        : throw new FormatException($"no instrument \"{name}\" in Orchestra.cs");

    static Instrument Weigh(Instrument instrument)
    {
        // The balance holds exactly only for this pitch, length and force. A Blow with Open set,
        // for instance, lets more overtones through when played harder, so its loudness does not
        // simply follow Force.
        var sound = instrument.Play(new Tone(Notation.Hertz(instrument.Home), 0.5, 0.8));
        // Both sides share one array, so changing this wave in place would change each sample
        // twice. Equal sides match what Desk.Add makes of a sound in the middle at volume 1, as
        // cos(45°) × 1.414 is about 1.
        var wave = new Wave(sound, sound);
        // A knock is as loud as its loudest moment, a tone as loud as it is on the whole.
        double lufs = instrument.Office ? Loudness.OfEffect(wave) : Loudness.OfMusic(wave);
        // Brings the test note to -20 LUFS: one measured at -26 gets 10^(6/20), about 2, and one
        // at -14 gets about 0.5. The copy of a Blow shares its wave caches with the raw entry,
        // which does no harm because Gain is applied only after the waves are read.
        return instrument with { Gain = Pow(10, (-20 - lufs) / 20) };
    }
}
