namespace Stage;

/// <summary>
/// A stereo sound that voices can play. A baked one stays compressed and is decoded while it plays: it takes little room, and a scene that
/// brings a hundred effects starts at once. Sounds that are made while the program runs lie in memory as samples.
/// </summary>
public sealed class Sound
{
    internal short[]? Samples { get; }
    internal Packets? Packets { get; }

    /// <summary>Samples a second on each side.</summary>
    public int Rate { get; }

    /// <summary>Samples on each side.</summary>
    public int Length { get; }

    /// <summary>The sample to which a looping voice returns from the end.</summary>
    public int LoopStart { get; }

    public double Seconds => Length / (double)Rate;

    /// <summary>Whether it is a little tune in C, which takes the key of the music that plays.</summary>
    public bool IsJingle { get; init; }

    /// <summary>Of music, <see cref="KeysASecond"/>: by how many semitones a jingle has to move to go with it.</summary>
    public sbyte[] Keys { get; init; } = [];

    public const int KeysASecond = 2;

    /// <summary>The sample that is heard so many seconds after the beginning, however often it has gone round.</summary>
    internal int SampleAt(double seconds)
    {
        long at = (long)(seconds * Rate);
        return (int)(at < Length ? at : LoopStart + (at - LoopStart) % Math.Max(1, Length - LoopStart));
    }

    /// <summary>Its starts, which voices take by turns: fights start hundreds of sounds. First those that end, then those that go round.</summary>
    readonly Start?[] _starts = new Start?[6];

    /// <summary>A start that is neither the last one of a voice nor the one that is being heard of it.</summary>
    internal Start StartAfter(Start? last, Start? heard, bool loops)
    {
        for (int i = loops ? 3 : 0; ; i++)
            if ((_starts[i] ??= new(this, loops)) is var start && start != last && start != heard)
                return start;
    }

    /// <param name="samples">Left and right by turns.</param>
    public Sound(short[] samples, int rate = Packets.Rate, int loopStart = 0) =>
        (Samples, Rate, Length, LoopStart) = (samples, rate, samples.Length / 2, loopStart);

    Sound(Packets packets)
    {
        (Rate, Length, LoopStart) = (Packets.Rate, packets.Length, Math.Max(0, packets.LoopStart));
        (IsJingle, Keys) = (packets.IsJingle, packets.Keys);
        var decoder = new Decoder();
        decoder.Seek(packets, 0);
        decoder.Read(new float[2]); // a damaged file is found now, and the first note needs no warming up
        Packets = packets;
    }

    /// <summary>Reads a baked file. Any thread may do it.</summary>
    /// <exception cref="InvalidDataException">It is no such file.</exception>
    public static Sound Read(byte[] file) => new(Packets.Read(file));
}
