using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Map;

/// <summary>The gate on a checkpoint's square, with its keeper. Until somebody comes he squats there, so that nothing around him is hidden.</summary>
public sealed class CheckPoint : Node
{
    public enum CheckPointState { Close, Open, Talk }

    const string CloseAnimationName = "Close", OpenAnimationName = "Open", OpenMotionAnimationName = "OpenMotion", TalkAnimationName = "Talk",
        IdleAnimationName = "Idle";

    const float Squatting = 0.5f * Unit.CharacterManager.PersonHeight, RiseTime = 0.35f;

    /// <summary>Standing up, he is drawn behind the leader but in front of those who walk along: all of them can be on the same square.</summary>
    const float InFront = -0.2f;

    readonly SkeletonBase _bodySkeleton;

    public CheckPoint(GridPoint pos, SkeletonData? gate)
    {
        Pos = pos;
        _bodySkeleton = Add(new SkeletonBase { Scale = new(Squatting) });
        if (gate is null)
            return;
        _bodySkeleton.SetResource(gate);
        _bodySkeleton.SetAnimeLoop(IdleAnimationName);
    }

    public GridPoint Pos { get; }
    public CheckPointState CurrentState { get; private set; }

    /// <summary>Whether the keeper stands at his full height.</summary>
    public bool IsUp { get; private set; }

    /// <summary>The keeper stands up to his full height for whoever has come, or squats down again.</summary>
    public void Rise(bool isUp)
    {
        (IsUp, Z) = (isUp, isUp ? InFront : 0);
        Tween.Kill(_bodySkeleton);
        Tween.Scale(_bodySkeleton, isUp ? Unit.CharacterManager.PersonHeight : Squatting, RiseTime).Ease(isUp ? Ease.OutBack : Ease.OutQuad);
    }

    /// <summary>The keeper talks, or stands in the way again.</summary>
    public void SwitchTalkAnimation(bool isTalk)
    {
        var state = isTalk ? CheckPointState.Talk : CheckPointState.Close;
        if (CurrentState == state)
            return;
        CurrentState = state;
        if (isTalk)
            _bodySkeleton.SetAnimeLoop(TalkAnimationName);
        else
            Play(CloseAnimationName, IdleAnimationName).Forget();
    }

    /// <summary>Lets the team pass.</summary>
    public void OpenGateAnimation()
    {
        if (CurrentState == CheckPointState.Open)
            return;
        CurrentState = CheckPointState.Open;
        Director.I.Sound.PlaySe(SeDefine.OpenLocker);
        Play(OpenMotionAnimationName, OpenAnimationName).Forget();
    }

    async Task Play(string once, string thenAgainAndAgain)
    {
        await _bodySkeleton.SetAnimeOneTime(once);
        _bodySkeleton.SetAnimeLoop(thenAgainAndAgain);
    }
}
