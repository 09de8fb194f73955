using Concentus;
using Concentus.Enums;

namespace Bake.Sound;

/// <summary>Compresses a wave. Where it loops, the codec hears what the player will hear, so the seam stays smooth.</summary>
public static class Recorder
{
    const int BitsASecond = 96000;

    public static byte[] Compress(Wave wave)
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same file on every machine
        var encoder = OpusCodecFactory.CreateEncoder(Packets.Rate, 2, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR, encoder.Complexity) = (BitsASecond, true, 10);
        int before = wave.Loop == 0 ? Packets.RunUp * Packets.Frame : 0;
        // The loop point begins a packet.
        if (wave.Loop >= 0)
            before += Packets.Frame - (before + encoder.Lookahead + wave.Loop) % Packets.Frame;
        int lead = before + encoder.Lookahead;
        var packets = new byte[(lead + wave.Left.Length + Packets.Seam + Packets.Frame - 1) / Packets.Frame][];
        var frame = new float[2 * Packets.Frame];
        var packet = new byte[4000];
        for (int i = 0; i < packets.Length; i++)
        {
            for (int k = 0; k < Packets.Frame; k++)
                (frame[2 * k], frame[2 * k + 1]) = wave[i * Packets.Frame + k - before];
            packets[i] = packet[..encoder.Encode(frame, Packets.Frame, packet, packet.Length)];
        }
        return Packets.Write(packets, wave.Left.Length, wave.Loop, lead, wave.IsJingle, wave.Keys);
    }
}
