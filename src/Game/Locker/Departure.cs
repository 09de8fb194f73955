namespace Q8206.Locker;

/// <summary>
/// The animation with which a team departs: header and buttons slide out, the team runs into the locker, and the view zooms in after them until all
/// is white. Nothing can be touched meanwhile.
/// </summary>
/// <param name="room">The changing room, 640 × 1136.</param>
sealed class Departure(HeaderManager header, LockerDisplay display, Node room) : Node
{
    const float BandTime = 0.5f, BandWay = 100;
    const float StepBackTime = 0.8f, StepBack = 0.07f, Pause = 0.6f, Halt = 0.25f;
    const float RushTime = 0.6f, Rush = 3.4f;

    /// <summary>The point on which the view zooms in: the path inside the locker.</summary>
    static readonly Vector2 Goal = new(320, 600);

    readonly List<ScreenFigure> _team = [];
    Drawn? _white;

    /// <summary>Ends when the screen is white.</summary>
    public Task Play(IEnumerable<int> team, IReadOnlyDictionary<int, MasterCharacterProfileData> profiles)
    {
        Fill();
        BlocksTouches = true;
        _white = Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.White)) { Opacity = 0 });
        _white.Fill();
        foreach (int id in team)
        {
            _team.Add(room.Add(new ScreenFigure(profiles[id].AnimeName, Define.AnimRunBack)));
            Place(_team.Count - 1, 0, 0);
        }
        room.Pivot = Goal / Canvas.Least;
        room.Position += Goal;
        return Run(MoveLockerIn()).End;
    }

    /// <summary>Puts a member on his way: from below the screen to the front of the locker, and then into it, where he gets smaller.</summary>
    void Place(int i, float come, float go)
    {
        var start = new Vector2(204 + i * 58, 1180 - i % 2 * 26 - 180 * Ease.OutQuad.At(come));
        _team[i].Position = Vector2.Lerp(start, new(280 + i * 20, 770 - i % 2 * 14), go);
        _team[i].Scale = new(.75f - .4f * go);
    }

    IEnumerator<Wait> MoveLockerIn()
    {
        header.FadeOut(BandTime);
        var sound = Director.I.Sound;
        sound.PlaySe(SeDefine.Footsteps, isLoop: true); // the music has stopped, and the steps are heard
        var (top, bottom) = (display.Top, display.Bottom);
        var (headerY, topY, bottomY) = (header.Y, top.Y, bottom.Y);
        for (float elapsed = 0; elapsed < StepBackTime; elapsed += Time.Unscaled)
        {
            float band = Math.Min(elapsed / BandTime, 1);
            (header.Y, top.Y, bottom.Y) = (headerY - BandWay * band, topY - BandWay * band, bottomY + BandWay * band);
            display.Opacity = 1 - band;
            room.Scale = new(1 - StepBack * elapsed / StepBackTime);
            for (int i = 0; i < _team.Count; i++)
                Place(i, elapsed / StepBackTime, 0);
            yield return Wait.Frame;
        }
        display.IsActive = false;
        sound.FadeOutSe(SeDefine.Footsteps, Halt);
        yield return Wait.UnscaledSeconds(Pause);

        sound.PlaySe(SeDefine.SuckedIntoLocker);
        for (float elapsed = 0; elapsed < RushTime; elapsed += Time.Unscaled)
        {
            float part = elapsed / RushTime;
            room.Scale = new(1 - StepBack + Rush * part * part);
            _white!.Opacity = part;
            for (int i = 0; i < _team.Count; i++)
                Place(i, 1, part);
            yield return Wait.Frame;
        }
        _white!.Opacity = 1;
    }
}
