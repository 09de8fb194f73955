using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Unit;

/// <summary>The Deadline steps out behind the leader, strikes once, and has other appointments.</summary>
public sealed class Deadline : Node
{
    const float FadeTime = 0.6f, StayTime = 0.8f;

    readonly BoardFigure _figure;

    public Deadline()
    {
        Position = new(38, -6);
        (Z, Opacity) = (0.01f, 0); // a little farther away than the leader
        _figure = Add(new BoardFigure());
    }

    /// <summary>Comes, and ends in the moment in which he strikes.</summary>
    /// <param name="delay">How long he is only there.</param>
    public async Task Strike(float delay)
    {
        Director.I.Sound.PlaySe(SeDefine.OccurSignificantNegativeEvents);
        _figure.SetResource(
            await Director.I.LocalLoad.LoadAsync<SkeletonData>(string.Format(Define.ResourceLoad.CharaWorldOtherPath, "WorldOther007")));
        _figure.SetAnimeLoop("Idle_Front");
        Tween.Fade(this, 0.9f, FadeTime);
        await this.PauseScaled(delay);
        _figure.Act("Attack_Front").Forget();
    }

    public async Task Leave()
    {
        await this.PauseScaled(StayTime);
        await Tween.Fade(this, 0, FadeTime).End;
        Destroy();
    }
}
