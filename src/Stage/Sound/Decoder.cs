using Concentus;

namespace Stage;

/// <summary>Turns packets into samples, from any sample on.</summary>
sealed class Decoder
{
    static Decoder() => OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same sound on every machine

    readonly IOpusDecoder _opus = OpusCodecFactory.CreateDecoder(Packets.Rate, 2);
    readonly float[] _frame = new float[2 * Packets.Frame], _seam = new float[2 * Packets.Seam];
    Packets? _packets;
    int _next, _at;

    /// <summary>Goes to a sample of the sound; what comes before it is decoded unheard.</summary>
    public void Seek(Packets packets, int sample)
    {
        var (packet, rest) = Math.DivRem(packets.Lead + sample, Packets.Frame);
        _packets = packets;
        _opus.ResetState();
        _next = Math.Max(0, packet - Packets.RunUp);
        while (_next <= packet)
            Decode();
        _at = 2 * rest;
    }

    /// <summary>Returns from the end to the loop point, or to the start of a sound that has none.</summary>
    public void Loop()
    {
        bool isSmooth = _packets!.LoopStart >= 0;
        if (isSmooth)
            Read(_seam);
        Seek(_packets, Math.Max(0, _packets.LoopStart));
        for (int i = 0; isSmooth && i < _seam.Length; i++)
            _frame[i] = _seam[i] + (_frame[i] - _seam[i]) * i / _seam.Length;
    }

    /// <summary>Gives the next samples, left and right by turns.</summary>
    public void Read(Span<float> stereo)
    {
        while (true)
        {
            var part = _frame.AsSpan(_at, Math.Min(_frame.Length - _at, stereo.Length));
            part.CopyTo(stereo);
            _at += part.Length;
            stereo = stereo[part.Length..];
            if (stereo.IsEmpty)
                return;
            Decode();
        }
    }

    void Decode()
    {
        _opus.Decode(_packets![_next++], _frame, Packets.Frame, false);
        _at = 0;
    }
}
