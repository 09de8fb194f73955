/// <summary>
/// Checks what the mixer puts out, frame by frame, without a sound device. Line makes a sound whose
/// samples count 1, 2, 3 and so on, and Render scales the output back to these numbers, so an
/// expected array tells which samples were read. Both go through the one _mixer of the test, whose
/// voices keep their place between calls of Render, so a second call hears what follows the first.
/// </summary>
public class MixerTests
{
    readonly Mixer _mixer = new();

    /// <summary>A rising line on the left; the right side is silent.</summary>
    static Sound Line(int length, int rate = 48000, int loopStart = 0)
    {
        var samples = new short[2 * length];
        for (int i = 0; i < length; i++)
            samples[2 * i] = (short)(32 * (i + 1));
        // Sample i is 32 * (i + 1) of 32768, which Render times 1024 turns back into i + 1. A line
        // of 1024 samples or more would overflow a short.
        return new(samples, rate, loopStart);
    }

    /// <summary>The left side, counted in steps of the line.</summary>
    float[] Render(int frames, int rate = 48000)
    {
        var stereo = new float[2 * frames];
        _mixer.Render(stereo, rate);
        return [.. stereo.Where((_, i) => i % 2 == 0).Select(s => MathF.Round(s * 1024, 2))];
    }

    [Theory] // pitch, rate of the sound and of the device, what is heard
    [InlineData(1, 48000, 48000, new[] { 1f, 2, 3, 4, 0, 0 })]
    [InlineData(2, 48000, 48000, new[] { 1f, 3, 0, 0, 0, 0 })]
    [InlineData(1, 24000, 12000, new[] { 1f, 3, 0, 0, 0, 0 })]
    public void A_voice_follows_pitch_and_rates(float pitch, int soundRate, int deviceRate, float[] heard)
    {
        var voice = _mixer.AddVoice("music");
        voice.Pitch = pitch;
        voice.Play(Line(4, soundRate));
        Assert.Equal(heard, Render(6, deviceRate));
    }

    [Fact]
    public void What_goes_round_begins_without_a_click_and_returns_to_its_loop_point()
    {
        _mixer.AddVoice("music").Play(Line(4, loopStart: 2), loops: true);
        // A looping sound fades in, hence the 0. The samples go 1 2 3 4 3 4, so after 2560 frames,
        // an even number, the next is a 3.
        Assert.Equal(0, Render(2560)[0]);
        Assert.Equal([3, 4, 3, 4], Render(4));
    }

    [Theory] // seconds, in samples, and what is heard then
    [InlineData(1, 4)]
    [InlineData(4, 3)]
    [InlineData(7, 4)]
    public void What_goes_round_goes_on_where_somebody_left_it(int played, int heard)
    {
        // The tiny addition keeps rounding from landing one sample early. Started at 4, the voice
        // is already back at the loop point, and 2560 frames later it reads a 3.
        _mixer.AddVoice("music").Play(Line(4, loopStart: 2), loops: true, played / 48000.0 + 1e-6);
        Assert.Equal(heard, Render(2561)[2560]);
    }

    [Fact]
    public void The_same_sound_begins_anew_each_time_it_is_played()
    {
        var voice = _mixer.AddVoice("effects");
        var click = Line(2);
        for (int i = 0; i < 5; i++)
        {
            for (int times = 0; times <= i; times++)
                voice.Play(click);
            Assert.Equal([1, 2, 0], Render(3));
        }
    }

    [Fact]
    public void Between_samples_a_slow_voice_plays_the_curve_through_them()
    {
        var voice = _mixer.AddVoice("music");
        voice.Pitch = 0.5f;
        voice.Play(Line(600));
        // Frame n reads position n / 2, so frame 3 lies at 1.5, between 2 and 3. The first two
        // frames are left out because the curve there also depends on what lies before the sound.
        Assert.Equal([2, 2.5f, 3, 3.5f, 4], Render(7)[2..]);
    }

    [Fact]
    public void No_change_clicks()
    {
        // Swells softly, then stays as it is.
        var steady = new Sound([.. Enumerable.Range(0, 9600).Select(i => (short)Math.Min(16384, 4 * i))], loopStart: 4200);
        var voice = _mixer.AddVoice("music");
        float last = 0;
        void Play() => voice.Play(steady, true);
        foreach (var (change, frames) in new (Action, int)[] { (Play, 9600), (() => voice.Volume = 0.2f, 9600), (() => voice.IsPaused = true, 9600),
            (() => voice.IsPaused = false, 9600), (() => voice.Volume = 1, 9600), (Play, 9600), (voice.Stop, 256), (Play, 9600), (voice.Stop, 9600) })
        {
            change();
            var heard = Render(frames);
            // The last value of the previous change is put in front, so a jump between two calls
            // of Render is caught too. Full level is 512 here.
            Assert.All(heard.Prepend(last).Zip(heard), pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, 4));
            last = heard[^1];
        }
        Assert.Equal(0, last);
    }

    [Fact]
    public void Group_volume_and_place_count_and_crowds_never_clip()
    {
        var voice = _mixer.AddVoice("effects");
        _mixer.Group("effects").Volume = 0.5f;
        voice.Place(new(-20, 0), 0, 40); // half as loud, and mostly from the left
        voice.Play(new Sound([.. Enumerable.Repeat((short)16384, 200)]));
        var stereo = new float[2];
        _mixer.Render(stereo);
        // Left: 0.5 for the sample, times 0.5 for the group, times 0.5 for the distance. The right
        // side gets a quarter of that.
        Assert.Equal([0.125f, 0.03125f], stereo);
        for (int i = 0; i < 30; i++)
            _mixer.AddVoice("music").Play(new Sound([.. Enumerable.Repeat((short)32000, 200)]));
        _mixer.Render(stereo);
        Assert.All(stereo, s => Assert.InRange(s, 0.9f, 1));
    }
}
