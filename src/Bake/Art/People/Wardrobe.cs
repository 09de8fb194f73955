namespace Bake.Art;

/// <summary>
/// What people are made of: tables of drawings in content/art/people, each entry named in people.json.
/// Heads, hair, hats and faces: chin at 0 0, crown at 0 -71, half width 36. Clothes: neck at 0 0, hem at y = 60, half width 25.
/// </summary>
static class Wardrobe
{
    /// <summary>Half widths at shoulder, waist and hem, length of torso and legs, thickness of the limbs.</summary>
    public sealed record Build(float Shoulder, float Waist, float Hem, float Torso, float Leg, float Limb);

    public static readonly Dictionary<string, Build> Builds = new()
    {
        ["plain"] = new(24, 22, 24, 58, 54, 15),
        ["slim"] = new(21, 18, 21, 58, 58, 13.5f),
        ["tall"] = new(24, 20, 22, 64, 66, 14.5f),
        ["small"] = new(20, 20, 22, 48, 42, 13.5f),
        ["broad"] = new(32, 27, 26, 62, 52, 17),
        ["round"] = new(25, 35, 32, 58, 44, 16),
        ["tiny"] = new(17, 17, 19, 40, 32, 12),
    };

    public static readonly Dictionary<string, string>
        Heads = ArtData.ReadTable("art/people/heads.txt"),
        Hair = ArtData.ReadTable("art/people/hair.txt"),
        Eyes = ArtData.ReadTable("art/people/eyes.txt"),
        Brows = ArtData.ReadTable("art/people/brows.txt"),
        Mouths = ArtData.ReadTable("art/people/mouths.txt"),
        Noses = ArtData.ReadTable("art/people/noses.txt"),
        Extras = ArtData.ReadTable("art/people/extras.txt"),
        Hats = ArtData.ReadTable("art/people/hats.txt"),
        Clothes = ArtData.ReadTable("art/people/clothes.txt"),
        Backs = ArtData.ReadTable("art/people/backs.txt"),
        Props = ArtData.ReadTable("art/people/props.txt");

    /// <summary>Extras that lie under the eyes; the others lie over them.</summary>
    public static bool LiesUnderEyes(string extra) => extra is "blush" or "freckles" or "beard" or "lines" or "bags" or "tache";

    /// <summary>Props that hang or point, and so stay level while the hand turns.</summary>
    public static bool StaysLevel(string? prop) =>
        prop is "torch" or "megaphone" or "wateringcan" or "medkit" or "basket" or "nametags" or "bucket" or "deskbell" or "parcel" or "inkpot";

    /// <summary>Long hair, drawn with its own temple in the side view.</summary>
    public static bool CoversEars(string hair) => hair is "bob" or "long" or "waves";

    /// <summary>Colours of torso, upper and lower sleeve.</summary>
    public static (string Torso, string Sleeve, string Fore) Cloth(string outfit) => outfit switch
    {
        "vest" => ("top", "shirt", "shirt"),
        "apron" => ("shirt", "shirt", "skin"),
        "shirt" or "tee" or "dress" or "chief" => ("top", "top", "skin"),
        _ => ("top", "top", "top"),
    };
}
