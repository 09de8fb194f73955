/// <summary>
/// Checks that Rejoin resumes looping music at its present place and leaves out an effect that has
/// ended.
/// </summary>
public class SoundDeviceTests : StageTest
{
    /// <summary>Samples on each side that tell by their height where they stand.</summary>
    static Sound Line(int length) => new([.. Enumerable.Range(0, 2 * length).Select(i => (short)(i / 2))]);

    [Fact]
    public void A_headset_that_comes_late_plays_music_from_where_it_is_and_nothing_that_has_ended()
    {
        const int SamplesAFrame = 48000 / 60, Frames = 4, Glide = 2560;
        Engine.Mixer.AddVoice("effects").Play(Line(2 * SamplesAFrame));
        Engine.Mixer.AddVoice("music").Play(Line(10 * SamplesAFrame), loops: true);
        Step(Frames);
        Engine.Mixer.Rejoin();
        var heard = new float[2 * (Glide + 1)];
        Engine.Mixer.Render(heard);
        // 3200 samples have passed and 2560 more precede the last one heard, which is thus 5760;
        // the effect ended at 1600.
        Assert.Equal(Frames * SamplesAFrame + Glide, heard[^1] * 32768, 1.0);
    }
}
