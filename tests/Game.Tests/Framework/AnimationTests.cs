/*
 * Checks the timing of picture clips and of skeleton animations, which tests move on by hand with
 * DoUpdate and Step. Clip holds four distinct pictures, so that the one shown can be told by
 * reference. Runner gives a figure the small skeleton from Data, whose animations last one second
 * each, and the tests watch the tasks that report their ends.
 */
using Stage.Skeletons;

public class AnimationTests
{
    static readonly Picture[] Clip = [.. Enumerable.Range(0, 4).Select(_ => new Picture(default, default))];

    /// <summary>
    /// The rows fit a period of about 0.033 seconds: changes come after 0.5, 1.5 and 2.5 periods,
    /// near 0.0165, 0.0495 and 0.0825. Long after the end, the last picture stays.
    /// </summary>
    [Theory] // the first and the last picture are shown for half as long as the others
    [InlineData(0.016f, 0)]
    [InlineData(0.017f, 1)]
    [InlineData(0.049f, 1)]
    [InlineData(0.050f, 2)]
    [InlineData(0.083f, 3)]
    [InlineData(5, 3)]
    public void Pictures_change_in_the_middle_between_two_periods(float time, int shown) =>
        Assert.Same(Clip[shown], SpriteAnimation.At(Clip, time));

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void A_clip_tells_when_it_ends_or_begins_again(bool isLoop, int told)
    {
        int heard = 0;
        var effect = new SpriteAnimation();
        effect.SetClips([Clip]);
        effect.SetAnime(0, isLoop, () => heard++);
        // Sixteen steps of 0.025 seconds make 0.4 seconds, in which a loop reports three ends and
        // a single run just one.
        for (int i = 0; i < 16; i++)
            effect.DoUpdate(0.025f);
        Assert.Equal(told, heard);
    }

    static SkeletonData Data() => new("Someone", "",
        [new("root", -1, Joint.Rest), new("Main", 0, Joint.Rest)], [], [new("", [])],
        [new("Run", 1, [], []), new("Attack", 1, [], []), new("Hurt", 1, [], [])]);

    static SkeletonBase Runner()
    {
        var figure = new SkeletonBase();
        Assert.True(figure.SetResource(Data()));
        return figure;
    }

    [Fact]
    public void Only_the_animation_asked_for_last_tells_its_end()
    {
        var figure = Runner();
        var attack = figure.SetAnimeOneTime("Attack");
        figure.SkeletonAnimation.Step(.5f);
        // The new animation starts halfway through the old one, whose task is cancelled at once
        // instead of staying open.
        var hurt = figure.SetAnimeOneTime("Hurt");
        Assert.True(attack.IsCanceled);
        figure.SkeletonAnimation.Step(1);
        Assert.True(hurt.IsCompletedSuccessfully);
        figure.SetAnimeLoop("Run");
        for (int cycle = 0; cycle < 2; cycle++)
        {
            // The task has to be read again in each cycle, since the one from the cycle before is
            // already completed.
            var run = figure.AnimeEnd;
            Assert.False(run.IsCompleted);
            figure.SkeletonAnimation.Step(1);
            Assert.True(run.IsCompletedSuccessfully);
        }
        Assert.Equal("Run", figure.GetAnimationName());
    }

    [Fact]
    public void Nobody_waits_for_a_figure_that_has_no_look() =>
        Assert.True(new SkeletonBase().SetAnimeOneTime("Attack").IsCompletedSuccessfully);

    [Fact]
    public void The_same_look_again_changes_nothing()
    {
        var figure = Runner();
        figure.SetAnimeLoop("Run");
        var run = figure.AnimeEnd;
        figure.SkeletonAnimation.Step(.6f);
        // Neither the same data nor null restarts the animation: the time stays at 0.6, and
        // another 0.6 passes the end at 1.
        Assert.False(figure.SetResource(figure.SkeletonAnimation.Data));
        Assert.False(figure.SetResource(null));
        Assert.Equal(.6f, figure.GetAnimationTime());
        figure.SkeletonAnimation.Step(.6f);
        Assert.True(run.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_figure_is_flipped_once_however_often_it_is_told()
    {
        var figure = Runner();
        figure.SetFlipX(true);
        figure.SetFlipX(true);
        // The position is given unflipped; flipping mirrors x in world space, so (2, 1) appears at
        // (-2, 1).
        figure.SetRootBoneLocalPosition(new(2, 1));
        Assert.True(figure.GetFlipX());
        Assert.Equal(new Vector2(-2, 1), figure.MainBone!.WorldPosition);
        figure.SetFlipX(false);
        Assert.Equal(new Vector2(2, 1), figure.MainBone.WorldPosition);
    }
}
