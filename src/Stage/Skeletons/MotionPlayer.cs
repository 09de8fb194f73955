namespace Stage.Skeletons;

/// <summary>Plays one motion of a figure at a time, once or in a loop. Whoever owns it steps it.</summary>
public sealed class MotionPlayer(Skeleton skeleton)
{
    Skeleton _skeleton = skeleton;
    int _plays;
    bool _isOver;

    public Motion? Motion { get; private set; }
    public bool IsLooping { get; private set; }

    /// <summary>Seconds into the motion.</summary>
    public float Time { get; private set; }

    /// <summary>The same before the last step; it is the greater one when a loop began anew.</summary>
    public float LastTime { get; private set; }

    public float Speed { get; set; } = 1;

    /// <summary>A motion came to its end: a looping one does each time round.</summary>
    public event Action<Motion>? Completed;

    /// <summary>The motion reached one of its <see cref="Motion.Events"/>.</summary>
    public event Action<string>? Reached;

    /// <summary>The joints are set, the bones not yet placed: the moment to change joints by hand.</summary>
    public event Action? Posed;

    /// <summary>Goes on with another figure, which stands at rest.</summary>
    internal void Change(Skeleton figure)
    {
        Stop();
        _skeleton = figure;
    }

    public void Play(string name, bool loop)
    {
        var next = _skeleton.Data.FindMotion(name) ?? throw new ArgumentException($"{_skeleton.Data} has no motion \"{name}\"");
        Stop();
        (Motion, IsLooping) = (next, loop);
        Pose();
    }

    /// <summary>Ends the motion without completing it; the figure goes back to rest, except for what the game moved.</summary>
    public void Stop()
    {
        _plays++;
        if (Motion is { } old)
            foreach (var line in old.Timelines)
                line.Reset(_skeleton);
        (Motion, Time, LastTime, _isOver) = (null, 0, 0, false);
    }

    /// <summary>Poses the figure again, after the game moved its bones or turned it round.</summary>
    public void Pose()
    {
        if (Motion is { } motion)
            foreach (var line in motion.Timelines)
                line.Apply(_skeleton, Time);
        Posed?.Invoke();
        _skeleton.Place();
    }

    public void Step(float seconds)
    {
        LastTime = Time;
        if (Motion is not { } motion || _isOver)
        {
            Pose();
            return;
        }
        float time = Time + seconds * Speed, length = motion.Seconds;
        int ends = time < length ? 0 : IsLooping && length > 0 ? (int)(time / length) : 1;
        Time = ends == 0 ? time : IsLooping && length > 0 ? Math.Max(0, time - ends * length) : length;
        Pose();
        Tell(motion, ends);
    }

    /// <summary>Who listens may play another motion; nothing of the old one is told after that.</summary>
    void Tell(Motion motion, int ends)
    {
        var (plays, from) = (_plays, LastTime);
        for (; ends > 0; ends--, from = 0)
        {
            if (!Tell(motion, from, float.MaxValue, plays))
                return;
            _isOver = !IsLooping;
            Completed?.Invoke(motion);
            if (plays != _plays || _isOver)
                return;
        }
        Tell(motion, from, Time, plays);
    }

    bool Tell(Motion motion, float from, float to, int plays)
    {
        foreach (var e in motion.Events)
        {
            if (e.Time >= from && e.Time < to)
                Reached?.Invoke(e.Name);
            if (plays != _plays)
                return false;
        }
        return true;
    }
}
