namespace Q8206.World.Sugoroku.Unit;

/// <summary>Somebody who walks on the board, or steps on the spot there.</summary>
public sealed class BoardFigure : SkeletonBase
{
    public BoardFigure() => Scale = new(CharacterManager.PersonHeight);

    /// <param name="pace">How fast the steps are; 1 for a walk.</param>
    public void SetDirection(Direction4 dir, float pace)
    {
        if (SkeletonAnimation.Data is null)
            return;
        string motion = dir switch
        {
            Direction4.Up => Define.AnimRunBack,
            Direction4.Right or Direction4.Left => Define.AnimRun,
            _ => Define.AnimRunFront,
        };
        if (GetAnimationName() != motion)
            SetAnimeLoop(motion);
        SetFlipX(dir == Direction4.Left);
        SetTimeScale(pace);
    }

    /// <summary>Does something, facing the player. Ends when he has done it; if he turns before, whoever waits is cancelled.</summary>
    /// <param name="isLoop">Again and again, until he turns.</param>
    public Task Act(string motion, bool isLoop = false)
    {
        SetFlipX(false);
        SetTimeScale(1);
        SetAnime(motion, isLoop);
        return AnimeEnd;
    }
}
