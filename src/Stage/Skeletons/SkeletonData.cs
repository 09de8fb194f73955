namespace Stage.Skeletons;

/// <summary>Place, turn and size of a bone as its parent sees them: y up, degrees counter-clockwise.</summary>
public readonly record struct Joint(Vector2 Position, float Turn, Vector2 Scale)
{
    public static readonly Joint Rest = new(default, 0, Vector2.One);
}

/// <param name="Parent">Index of a bone before it, -1 for the root.</param>
/// <param name="StaysLevel">Follows its parent's place but not its turn, as a lantern does.</param>
/// <param name="IsWritten">Has letters on it, which stay readable when the figure looks the other way.</param>
public sealed record BoneData(string Name, int Parent, Joint Joint, bool StaysLevel = false, bool IsWritten = false);

/// <summary>A place in the drawing order that shows one attachment of a bone, or none.</summary>
/// <param name="Shows">Name of the attachment at rest.</param>
public sealed record SlotData(string Name, int Bone, string? Shows);

public abstract record Attachment(string Name);

/// <summary>A picture, cut from the skeleton's texture in texels, that hangs on a bone.</summary>
/// <param name="Corner">Where its upper left corner lies.</param>
public sealed record PictureAttachment(string Name, int X, int Y, int Width, int Height, Vector2 Corner, Vector2 Size) : Attachment(Name);

/// <summary>An area that can be touched, as a polygon in the space of its bone. Never drawn.</summary>
public sealed record BoxAttachment(string Name, Vector2[] Corners) : Attachment(Name);

/// <summary>Attachments by slot and name. A skin holds only what differs from the first one.</summary>
public sealed class Skin(string name, IEnumerable<(int Slot, Attachment Attachment)> attachments)
{
    readonly Dictionary<(int, string), Attachment> _attachments = attachments.ToDictionary(a => (a.Slot, a.Attachment.Name), a => a.Attachment);

    public string Name => name;
    public IEnumerable<(int Slot, Attachment Attachment)> Attachments => _attachments.Select(a => (a.Key.Item1, a.Value));
    public Attachment? Find(int slot, string name) => _attachments.GetValueOrDefault((slot, name));
}

/// <summary>
/// All that figures of one look share: bones, slots in drawing order, skins and motions. Lengths are world units.
/// No motion moves the first bone, the root, nor the one below it, on which "Main" hangs with the figure: they are the game's.
/// From the root it takes back the way that a motion goes, so that the unit goes it instead; by the other it moves the figure about.
/// </summary>
/// <param name="Atlas">Address of the texture that holds the pictures.</param>
public sealed record SkeletonData(string Name, string Atlas, BoneData[] Bones, SlotData[] Slots, Skin[] Skins, Motion[] Motions)
{
    readonly Dictionary<string, Motion> _motions = Motions.ToDictionary(m => m.Name);

    /// <summary>Figures that show another look by now. Fights put looks on and off all the time.</summary>
    readonly Stack<Skeleton> _idle = [];

    /// <summary>Given by whoever loads the pictures; a figure without it moves unseen.</summary>
    public ITexture? Texture { get; set; }

    public Motion? FindMotion(string name) => _motions.GetValueOrDefault(name);
    public int FindBone(string name) => Array.FindIndex(Bones, b => b.Name == name);
    public int FindSlot(string name) => Array.FindIndex(Slots, s => s.Name == name);

    /// <summary>A figure at rest.</summary>
    internal Skeleton Take() => _idle.TryPop(out var idle) ? idle : new(this);

    internal void GiveBack(Skeleton figure)
    {
        figure.Skin = Skins[0];
        figure.Reset();
        _idle.Push(figure);
    }

    public override string ToString() => Name;
}
