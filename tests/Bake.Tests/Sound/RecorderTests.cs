using Bake.Sound;

namespace Bake.Tests.Sound;

public class RecorderTests
{
    [Theory] // seconds, samples before the loop: an effect in memory, a tune that is decoded while it plays
    [InlineData(0.3, 0)]
    [InlineData(9, 0)]
    [InlineData(9, 200_123)]
    public void What_is_heard_is_what_was_recorded_to_the_sample_also_where_it_loops(double seconds, int loop)
    {
        var length = (int)(seconds * Packets.Rate) + 17;
        var wave = new Wave(new float[length], new float[length], loop);
        for (var i = 0; i < length; i++)
        {
            // Chords that fit whole into the loop, so that its seam is as smooth as the rest.
            double turn = 2 * Math.PI * i / (length - loop);
            wave.Left[i] = (float)(0.2 * Math.Sin(turn * Math.Round(220 * seconds)) + 0.1 * Math.Sin(turn * Math.Round(1700 * seconds)));
            wave.Right[i] = (float)(0.2 * Math.Cos(turn * Math.Round(330 * seconds)));
        }
        var mixer = new Mixer();
        mixer.AddVoice("music").Play(Stage.Sound.Read(Recorder.Compress(wave)), loops: true);
        var heard = new float[2 * (length + Packets.Rate)];
        mixer.Render(heard);

        double signal = 0, noise = 0, last = 0, click = 0, largest = 0;
        for (var i = length - 4800; i < length + 4800; i++)
        {
            double left = wave[i].Left, off = heard[2 * i] - left, step = Math.Abs(off - last);
            signal += left * left;
            noise += off * off;
            last = off;
            if (i == length)
                click = step;
            else if (i > length - 4800)
                largest = Math.Max(largest, step);
        }
        Assert.InRange(10 * Math.Log10(signal / noise), 20, 99);
        Assert.InRange(click, 0, largest);
    }
}
