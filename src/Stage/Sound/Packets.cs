namespace Stage;

/// <summary>
/// The file of a sound: its length and loop point in samples, then Opus packets of 20 ms. What the decoder gives before
/// the sound begins is counted too, so that it begins, ends and loops at the very samples at which it was made to.
/// The loop point begins a packet, and behind the end the file goes on as the loop does.
/// </summary>
public sealed class Packets
{
    const int Mark = 0x32444E53; // SND2

    /// <summary>Samples a second on each side; the codec knows no other good one.</summary>
    public const int Rate = 48000;

    /// <summary>Samples of one packet on each side.</summary>
    public const int Frame = Rate / 50;

    /// <summary>Packets after which a decoder that starts in the middle gives the same samples as one that came from the start.</summary>
    public const int RunUp = 16;

    /// <summary>Samples over which the end of a loop glides into its start, since both were compressed apart.</summary>
    public const int Seam = Rate / 100;

    readonly byte[] _file;
    readonly int[] _ends;
    readonly int _start;

    public int Length { get; }

    /// <summary>The sample to which the end returns; -1 for a sound that plays once.</summary>
    public int LoopStart { get; }

    /// <summary>Samples that come out of the decoder before the sound begins.</summary>
    public int Lead { get; }

    /// <inheritdoc cref="Sound.IsJingle"/>
    public bool IsJingle { get; }

    /// <inheritdoc cref="Sound.Keys"/>
    public sbyte[] Keys { get; }

    Packets(byte[] file)
    {
        _file = file;
        using var reader = new BinaryReader(new MemoryStream(file));
        if (reader.ReadInt32() != Mark)
            throw new InvalidDataException("This is no sound of this version.");
        (Length, LoopStart, Lead, IsJingle) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean());
        Keys = [.. reader.ReadBytes(reader.ReadUInt16()).Select(static key => (sbyte)key)];
        _ends = new int[reader.ReadInt32()];
        var end = 0;
        for (var i = 0; i < _ends.Length; i++)
            _ends[i] = end += reader.ReadUInt16();
        _start = (int)reader.BaseStream.Position;
        if (_start + end != file.Length || Lead + Length + Seam > _ends.Length * Frame || LoopStart >= Length || LoopStart >= 0
            && (Lead + LoopStart) % Frame != 0)
            throw new InvalidDataException("The sound is damaged.");
    }

    public static Packets Read(byte[] file)
    {
        try
        {
            return new(file);
        }
        catch (Exception e) when (e is EndOfStreamException or OverflowException)
        {
            throw new InvalidDataException("The sound is cut short.", e);
        }
    }

    public ReadOnlySpan<byte> this[int index]
    {
        get
        {
            var from = index == 0 ? 0 : _ends[index - 1];
            return _file.AsSpan(_start + from, _ends[index] - from);
        }
    }

    public static byte[] Write(IReadOnlyCollection<byte[]> packets, int length, int loopStart, int lead, bool isJingle, sbyte[] keys)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        foreach (var number in (ReadOnlySpan<int>)[Mark, length, loopStart, lead])
            writer.Write(number);
        writer.Write(isJingle);
        writer.Write((ushort)keys.Length);
        foreach (sbyte key in keys)
            writer.Write(key);
        writer.Write(packets.Count);
        foreach (var packet in packets)
            writer.Write((ushort)packet.Length);
        foreach (var packet in packets)
            writer.Write(packet);
        return file.ToArray();
    }
}
