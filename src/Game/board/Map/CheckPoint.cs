/*
 * Shows a checkpoint's gate and keeper as one skeleton, whose animation changes together with
 * CurrentState. It starts closed, and both switching methods ignore a call for the state it is
 * already in, so a running animation is not started again.
 */
using Q8206.Definition;
using Q8206.Util;
using Stage;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Map;

/// <summary>The gate on a checkpoint's square, with its keeper.</summary>
public sealed class CheckPoint : Node
{
    public enum CheckPointState { Close, Open, Talk }

    const string CloseAnimationName = "Close", OpenAnimationName = "Open", OpenMotionAnimationName = "OpenMotion", TalkAnimationName = "Talk";

    readonly SkeletonCustomColor _bodySkeleton;

    public CheckPoint(GridPoint pos, SkeletonData? gate)
    {
        Pos = pos;
        _bodySkeleton = Add(new SkeletonCustomColor { Scale = new(Unit.CharacterManager.PersonHeight) });
        if (gate is null)
            return;
        _bodySkeleton.SetResource(gate);
        // CurrentState needs no setting here, because Close is the enum's first value and so its
        // default.
        _bodySkeleton.SetAnimeOneTime(CloseAnimationName);
    }

    public GridPoint Pos { get; }
    public CheckPointState CurrentState { get; private set; }

    /// <summary>The keeper talks, or stands in the way again.</summary>
    public void SwitchTalkAnimation(bool isTalk)
    {
        // False leads to Close from any other state, so it also shuts a gate that is open.
        var state = isTalk ? CheckPointState.Talk : CheckPointState.Close;
        if (CurrentState == state)
            return;
        CurrentState = state;
        if (isTalk)
            _bodySkeleton.SetAnimeLoop(TalkAnimationName);
        else
            _bodySkeleton.SetAnimeOneTime(CloseAnimationName);
    }

    /// <summary>Lets the team pass.</summary>
    public void OpenGateAnimation()
    {
        if (CurrentState == CheckPointState.Open)
            return;
        CurrentState = CheckPointState.Open;
        // The state is Open from the first moment of the motion; the loop takes over when the
        // motion has ended.
        _bodySkeleton.SetAnimeOneTime(OpenMotionAnimationName, () => _bodySkeleton.SetAnimeLoop(OpenAnimationName));
    }
}
