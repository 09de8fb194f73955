namespace Stage.Skeletons;

/// <summary>Something that a motion tells the game at a moment, such as a blow that lands.</summary>
public readonly record struct MotionEvent(float Time, string Name);

/// <summary>One movement of a skeleton, in seconds.</summary>
public sealed record Motion(string Name, float Seconds, Timeline[] Timelines, MotionEvent[] Events)
{
    /// <summary>How a bone travels, for units that are moved by their own animation.</summary>
    public BoneTimeline? Travel(int bone)
    {
        foreach (var timeline in Timelines)
            if (timeline is BoneTimeline { Change: BoneChange.Move } line && line.Bone == bone)
                return line;
        return null;
    }
}

/// <summary>How one thing of a skeleton changes during a motion. Keys are in order of time.</summary>
public abstract class Timeline(float[] times)
{
    public float[] Times => times;

    public abstract void Apply(Skeleton skeleton, float time);

    /// <summary>Gives back what it changed, when another motion takes over.</summary>
    public abstract void Reset(Skeleton skeleton);

    /// <summary>The last key that has begun; the first before that.</summary>
    protected int KeyAt(float time)
    {
        int key = 0;
        while (key + 1 < times.Length && times[key + 1] <= time)
            key++;
        return key;
    }

    /// <summary>How far the way to the next key is done. Joints start and stop softly.</summary>
    protected float Share(int key, float time)
    {
        if (key + 1 == times.Length)
            return 0;
        float t = Math.Clamp((time - times[key]) / (times[key + 1] - times[key]), 0, 1);
        return t * t * (3 - 2 * t);
    }
}

public enum BoneChange : byte { Turn, Move, Stretch }

/// <summary>Turns or moves a bone, counted from its rest, or gives it a new scale. A turn's degrees stand in X.</summary>
public sealed class BoneTimeline(int bone, BoneChange change, float[] times, Vector2[] values) : Timeline(times)
{
    public int Bone => bone;
    public BoneChange Change => change;
    public Vector2[] Values => values;

    public Vector2 At(float time)
    {
        int key = KeyAt(time);
        float share = Share(key, time);
        return share == 0 ? values[key] : Vector2.Lerp(values[key], values[key + 1], share);
    }

    public override void Apply(Skeleton skeleton, float time)
    {
        var target = skeleton.Bones[bone];
        ref readonly var rest = ref target.Rest;
        var value = At(time);
        switch (change)
        {
            case BoneChange.Turn: target.Rotation = rest.Turn + value.X; break;
            case BoneChange.Move: target.Position = rest.Position + value; break;
            default: target.Scale = value; break;
        }
    }

    public override void Reset(Skeleton skeleton)
    {
        var target = skeleton.Bones[bone];
        ref readonly var rest = ref target.Rest;
        switch (change)
        {
            case BoneChange.Turn: target.Rotation = rest.Turn; break;
            case BoneChange.Move: target.Position = rest.Position; break;
            default: target.Scale = rest.Scale; break;
        }
    }
}

/// <summary>Shows one attachment after the other in a slot; null shows none.</summary>
public sealed class AttachmentTimeline(int slot, float[] times, string?[] names) : Timeline(times)
{
    public int Slot => slot;
    public string?[] Names => names;

    public override void Apply(Skeleton skeleton, float time) => skeleton.Slots[slot].Shows = names[KeyAt(time)];
    public override void Reset(Skeleton skeleton) => skeleton.Slots[slot].Shows = skeleton.Data.Slots[slot].Shows;
}

/// <summary>Tints one slot.</summary>
public sealed class ColourTimeline(int slot, float[] times, Rgba[] colours) : Timeline(times)
{
    public int Slot => slot;
    public Rgba[] Colours => colours;

    public override void Apply(Skeleton skeleton, float time)
    {
        int key = KeyAt(time);
        float share = Share(key, time);
        skeleton.Slots[slot].Colour = share == 0 ? colours[key] : Rgba.Mix(colours[key], colours[key + 1], share);
    }

    public override void Reset(Skeleton skeleton) => skeleton.Slots[slot].Colour = Rgba.White;
}
