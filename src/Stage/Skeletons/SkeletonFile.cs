/*
 * Turns a skeleton's data into a flat binary stream and back. The stream names no fields and
 * carries no version: Write and Read walk the data in the same order, so a field added, moved or
 * widened on one side must change likewise on the other, and files must be baked anew. Arrays
 * carry their count in front, while attachments and timelines carry a kind byte from which the
 * reader picks the type to build. Bones and slots refer to each other by index, so array order is
 * part of the content.
 */
namespace Stage.Skeletons;

/// <summary>Skeletons as files: written when content is baked, read when the game loads them.</summary>
public static class SkeletonFile
{
    /// <summary>
    /// The numbers go into files, so new kinds belong at the end. None is never written, and a zero
    /// byte where a kind is due makes both readers throw.
    /// </summary>
    enum Kind : byte { None, Picture, Box, Bone, Attachment, Colour }

    public static void Write(SkeletonData data, Stream stream)
    {
        // The caller keeps the stream open and owns it; disposing the writer only flushes it.
        using var to = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        to.Write(data.Name);
        to.Write(data.Atlas);
        to.WriteAll(data.Bones, static (to, bone) =>
        {
            to.Write(bone.Name);
            // Signed, so that the root's -1 comes back as -1.
            to.Write((short)bone.Parent);
            to.Write(bone.Joint.Position);
            to.Write(bone.Joint.Turn);
            to.Write(bone.Joint.Scale);
            to.Write(bone.StaysLevel);
            to.Write(bone.IsWritten);
        });
        to.WriteAll(data.Slots, static (to, slot) =>
        {
            to.Write(slot.Name);
            to.Write((short)slot.Bone);
            // BinaryWriter takes no null string, so an empty one stands for "shows nothing";
            // ReadName turns it back into null.
            to.Write(slot.Shows ?? "");
        });
        to.WriteAll(data.Skins, static (to, skin) =>
        {
            to.Write(skin.Name);
            // Copied into an array because WriteAll has to put the count before the first entry.
            to.WriteAll([.. skin.Attachments], static (to, entry) =>
            {
                to.Write((short)entry.Slot);
                Write(to, entry.Attachment);
            });
        });
        to.WriteAll(data.Motions, static (to, motion) =>
        {
            to.Write(motion.Name);
            to.Write(motion.Seconds);
            to.WriteAll(motion.Timelines, Write);
            to.WriteAll(motion.Events, static (to, e) =>
            {
                to.Write(e.Time);
                to.Write(e.Name);
            });
        });
    }

    /// <summary>
    /// A new kind of attachment needs a case here and one in ReadAttachment.
    /// </summary>
    static void Write(BinaryWriter to, Attachment attachment)
    {
        switch (attachment)
        {
            case PictureAttachment picture:
                to.Write((byte)Kind.Picture);
                to.Write(picture.Name);
                // Stored as signed shorts, so texel numbers up to 32767 come back unchanged.
                foreach (int number in (ReadOnlySpan<int>)[picture.X, picture.Y, picture.Width, picture.Height])
                    to.Write((short)number);
                to.Write(picture.Corner);
                to.Write(picture.Size);
                break;
            case BoxAttachment box:
                to.Write((byte)Kind.Box);
                to.Write(box.Name);
                to.WriteAll(box.Corners, Write);
                break;
        }
    }

    static void Write(BinaryWriter to, Timeline line)
    {
        // Kind, times and target lead every timeline, so that ReadTimeline can read them before it
        // knows the type.
        to.Write((byte)(line switch { BoneTimeline => Kind.Bone, AttachmentTimeline => Kind.Attachment, _ => Kind.Colour }));
        to.WriteAll(line.Times, static (to, time) => to.Write(time));
        switch (line)
        {
            case BoneTimeline bone:
                to.Write((short)bone.Bone);
                to.Write((byte)bone.Change);
                to.WriteAll(bone.Values, Write);
                break;
            case AttachmentTimeline attachment:
                to.Write((short)attachment.Slot);
                to.WriteAll(attachment.Names, static (to, name) => to.Write(name ?? ""));
                break;
            case ColourTimeline colour:
                to.Write((short)colour.Slot);
                // Red ends up in the lowest byte, and BinaryWriter puts that one first: 1, 2, 3, 4
                // becomes 0x04030201 and lies in the file as 1, 2, 3, 4, which the reader takes
                // byte by byte.
                to.WriteAll(colour.Colours, static (to, c) => to.Write(c.R | c.G << 8 | c.B << 16 | c.A << 24));
                break;
        }
    }

    public static SkeletonData Read(Stream stream)
    {
        using var from = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        // C# evaluates arguments from left to right, so their order here is the order of the file.
        // Reordering a record's parameters therefore changes what is read into them.
        return new(from.ReadString(), from.ReadString(),
            from.ReadAll(static from =>
                new BoneData(from.ReadString(), from.ReadInt16(), new(from.ReadVector(), from.ReadSingle(), from.ReadVector()), from.ReadBoolean(),
                    from.ReadBoolean())),
            from.ReadAll(static from => new SlotData(from.ReadString(), from.ReadInt16(), from.ReadName())),
            from.ReadAll(static from => new Skin(from.ReadString(), from.ReadAll(static from => ((int)from.ReadInt16(), ReadAttachment(from))))),
            from.ReadAll(static from => new Motion(from.ReadString(), from.ReadSingle(), from.ReadAll(ReadTimeline),
                from.ReadAll(static from => new MotionEvent(from.ReadSingle(), from.ReadString())))));
    }

    static Attachment ReadAttachment(BinaryReader from) => (Kind)from.ReadByte() switch
    {
        Kind.Picture => new PictureAttachment(from.ReadName()!, from.ReadInt16(), from.ReadInt16(), from.ReadInt16(), from.ReadInt16(),
            from.ReadVector(), from.ReadVector()),
        Kind.Box => new BoxAttachment(from.ReadName()!, from.ReadAll(ReadVector)),
        var kind => throw new InvalidDataException($"Not an attachment: {kind}"),
    };

    static Timeline ReadTimeline(BinaryReader from)
    {
        var kind = (Kind)from.ReadByte();
        var times = from.ReadAll(static from => from.ReadSingle());
        // Read after the times, as written, although the constructors take it first.
        int target = from.ReadInt16();
        return kind switch
        {
            Kind.Bone => new BoneTimeline(target, (BoneChange)from.ReadByte(), times, from.ReadAll(ReadVector)),
            Kind.Attachment => new AttachmentTimeline(target, times, from.ReadAll(ReadName)),
            Kind.Colour => new ColourTimeline(target, times,
                from.ReadAll(static from => new Rgba(from.ReadByte(), from.ReadByte(), from.ReadByte(), from.ReadByte()))),
            _ => throw new InvalidDataException($"Not a timeline: {kind}"),
        };
    }

    /// <summary>
    /// The count is a short, so an array may hold at most 32767 elements; an empty one is just a
    /// zero.
    /// </summary>
    static void WriteAll<T>(this BinaryWriter to, T[] all, Action<BinaryWriter, T> write)
    {
        to.Write((short)all.Length);
        foreach (var one in all)
            write(to, one);
    }

    static T[] ReadAll<T>(this BinaryReader from, Func<BinaryReader, T> read)
    {
        var all = new T[from.ReadInt16()];
        for (int i = 0; i < all.Length; i++)
            all[i] = read(from);
        return all;
    }

    /// <summary>
    /// BinaryWriter has no overload for a vector, so calls with one land here.
    /// </summary>
    static void Write(this BinaryWriter to, Vector2 vector)
    {
        to.Write(vector.X);
        to.Write(vector.Y);
    }

    static Vector2 ReadVector(this BinaryReader from) => new(from.ReadSingle(), from.ReadSingle());

    /// <summary>Interned, so that a slot sees at once that it shows the same as before.</summary>
    static string? ReadName(this BinaryReader from) => from.ReadString() is { Length: > 0 } name ? string.Intern(name) : null;
}
