/*
 * Holds what one person looks like, as names of parts and colours with defaults for what is not
 * given. Nothing is looked up here, so a wrong name shows only where it is used. A person cannot
 * be changed after it is made: In returns a copy with another face, and Dyes turns the colour
 * names into a table by role. People keeps its rigs by person and view, so equality matters as
 * well as content.
 */
namespace Bake.Art;

public enum View { Front, Side, Back }

/// <summary>The look of one person, as people.json gives it. Every view, pose, portrait and stamp comes from it.</summary>
public sealed record Person
{
    public string Build { get; init; } = "plain";
    public string Head { get; init; } = "round";
    public string Skin { get; init; } = "peach";
    public string Hair { get; init; } = "crop";
    public string HairColor { get; init; } = "ink";
    public string Outfit { get; init; } = "suit";
    public string Top { get; init; } = "char";
    public string Tie { get; init; } = "red";
    public string? Bottom { get; init; }
    public string Shirt { get; init; } = "chalk";
    public string Shoe { get; init; } = "ink";
    public string Accent { get; init; } = "red";
    public string Eyes { get; init; } = "dot";
    public string Brows { get; init; } = "calm";
    public string? BrowColor { get; init; }
    public string Mouth { get; init; } = "smile";
    public string Nose { get; init; } = "button";
    /// <summary>
    /// Arrays are compared by reference. Copies made with "with" share them, so the same person in
    /// the same mood finds its rig again; an equal array made anew would count as another person.
    /// </summary>
    public string[] Extra { get; init; } = [];
    public string[] Worn { get; init; } = [];
    public string? Back { get; init; }
    public string? Prop { get; init; }
    /// <summary>What they do in the office when they need a break: one of the motions.</summary>
    public string Special { get; init; } = "cheer";

    /// <summary>The same person in another mood; the face alone changes.</summary>
    public Person In(string mood) => mood switch
    {
        "" => this,
        "happy" => this with { Eyes = "happy", Brows = "up", Mouth = "open" },
        "angry" or "effort" => this with { Eyes = OpenEyes, Brows = "angry", Mouth = "shout" },
        "sad" => this with { Eyes = OpenEyes, Brows = "worry", Mouth = "frown" },
        "surprised" => this with { Eyes = "wide", Brows = "up", Mouth = "oh" },
        "hurt" => this with { Eyes = "squint", Brows = "worry", Mouth = "wave" },
        "down" => this with { Eyes = "cross", Brows = "none", Mouth = "wave" },
        "asleep" => this with { Eyes = "shut", Mouth = "tiny" },
        _ => throw new ArgumentException($"There is no mood \"{mood}\"."),
    };

    /// <summary>
    /// Eyes that are closed by nature become dots, so that anger and sadness can be seen; other
    /// eyes, such as "wide", are kept.
    /// </summary>
    string OpenEyes => Eyes is "happy" or "shut" ? "dot" : Eyes;

    /// <summary>
    /// The table is built anew on each call. Brows without a colour follow the hair, but "sand"
    /// becomes "sand--". Missing trousers take the colour of the top for a suit, uniform, kimono or
    /// robe, and "char" for other outfits.
    /// </summary>
    internal Dictionary<string, string> Dyes => new()
    {
        ["skin"] = Skin,
        ["hair"] = HairColor,
        ["brow"] = BrowColor ?? (HairColor is "chalk" or "sand" ? HairColor + "--" : HairColor),
        ["top"] = Top,
        ["tie"] = Tie,
        ["bottom"] = Bottom ?? (Outfit is "suit" or "uniform" or "kimono" or "robe" ? Top : "char"),
        ["shirt"] = Shirt,
        ["shoe"] = Shoe,
        ["accent"] = Accent,
    };
}
