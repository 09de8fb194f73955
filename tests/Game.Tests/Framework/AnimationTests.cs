using Q8206.Util;
using Stage.Skeletons;

public class AnimationTests
{
    static SkeletonData Data() => new("Someone", "",
        [new("root", -1, Joint.Rest), new("Main", 0, Joint.Rest)], [], [new("", [])],
        [new("Run", 1, [], []), new("Attack", 1, [], []), new("Hurt", 1, [], [])]);

    static (SkeletonBase Figure, List<string> Told) Runner()
    {
        var figure = new SkeletonBase();
        Assert.True(figure.SetResource(Data()));
        return (figure, []);
    }

    [Fact]
    public void Only_the_animation_asked_for_last_runs_its_action()
    {
        var (figure, told) = Runner();
        figure.SetAnimeOneTime("Attack", () => told.Add("attack"));
        figure.SkeletonAnimation.Step(.5f);
        figure.SetAnimeOneTime("Hurt", () =>
        {
            told.Add("hurt");
            figure.SetAnimeLoop("Run", () => told.Add("run"));
        });
        figure.SkeletonAnimation.Step(1);
        figure.SkeletonAnimation.Step(2.5f);
        figure.SetAnimeOneTime("Attack");
        figure.SkeletonAnimation.Step(1);
        Assert.Equal(["hurt", "run", "run"], told);
        Assert.Equal("Attack", figure.GetAnimationName());
    }

    [Fact]
    public void The_same_look_again_changes_nothing_and_tells_nothing_twice()
    {
        var (figure, told) = Runner();
        figure.SetAnimeLoop("Run", () => told.Add("run"));
        figure.SkeletonAnimation.Step(.6f);
        Assert.False(figure.SetResource(figure.SkeletonAnimation.Data));
        Assert.False(figure.SetResource(null));
        Assert.Equal(.6f, figure.SkeletonAnimation.Player!.Time);
        figure.SkeletonAnimation.Step(.6f);
        Assert.Equal(["run"], told);
    }

    [Fact]
    public void A_figure_is_flipped_once_however_often_it_is_told()
    {
        var (figure, _) = Runner();
        figure.SetFlipX(true);
        figure.SetFlipX(true);
        Assert.Equal(-1, figure.SkeletonAnimation.Skeleton!.Scale.X);
        figure.SetFlipX(false);
        Assert.Equal(1, figure.SkeletonAnimation.Skeleton.Scale.X);
    }
}
