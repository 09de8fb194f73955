namespace Bake.Art;

/// <summary>How far a bone is turned (degrees, positive = forwards), moved and stretched.</summary>
public readonly record struct Joint(float Turn, float X = 0, float Y = 0, float Wide = 1, float High = 1)
{
    public static readonly Joint Rest = new(0);

    public static Joint Blend(Joint a, Joint b, float t)
    {
        float Between(float from, float to) => from + (to - from) * t;
        return new(Between(a.Turn, b.Turn), Between(a.X, b.X), Between(a.Y, b.Y), Between(a.Wide, b.Wide), Between(a.High, b.High));
    }
}

/// <summary>A pose at a moment of a motion, 0 to 1. Bones that it leaves out rest.</summary>
public sealed record Key(float Time, Dictionary<string, Joint> Joints);

/// <summary>A motion as a few poses. As text: "seconds [loop]: time bone=turn[,x,y[,wide,high]] … | time …".</summary>
public sealed record Clip(float Seconds, bool Loop, Key[] Keys)
{
    public static Clip Read(string text)
    {
        if (text.Split(':') is not [var begin, var poses]
            || begin.Split(' ') is not [var time, .. var words] || !float.TryParse(time, out var seconds))
            throw new FormatException($"\"{text.Split('\n')[0]}\" does not begin as a motion does, with its seconds and a colon.");
        var keys = new List<Key>();
        foreach (var pose in poses.Split('|'))
            keys.Add(ReadKey(pose) is { } key && !(keys.LastOrDefault()?.Time > key.Time) ? key
                : throw new FormatException($"\"{pose.Trim()}\" is no pose, or comes after a later one."));
        return new(seconds, words.Contains("loop"), [.. keys]);
    }

    /// <summary>Null for what is none.</summary>
    static Key? ReadKey(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var joints = words.Skip(1).Select(word => word.Split('=')).ToArray();
        return words.Length > 0 && float.TryParse(words[0], out var time) && Array.TrueForAll(joints, joint => joint.Length == 2)
            ? new(time, joints.ToDictionary(joint => joint[0], joint => ReadJoint(joint[1]))) : null;
    }

    static Joint ReadJoint(string text) => text.Split(',').Select(float.Parse).ToArray() switch
    {
        [var turn] => new(turn),
        [var turn, var x, var y] => new(turn, x, y),
        [var turn, var x, var y, var wide, var high] => new(turn, x, y, wide, high),
        _ => throw new FormatException($"A joint has one, three or five numbers, not \"{text}\"."),
    };

    /// <summary>The pose at a moment, 0 to 1 through the motion.</summary>
    public Dictionary<string, Joint> At(float moment)
    {
        moment = Loop ? moment - MathF.Floor(moment) : Math.Clamp(moment, 0, 1);
        var from = Math.Max(0, Array.FindLastIndex(Keys, k => k.Time <= moment + 1e-5f));
        var to = from + 1 < Keys.Length ? from + 1 : Loop ? 0 : from;
        var (start, end) = (Keys[from].Time, to > from ? Keys[to].Time : 1);
        var t = end > start ? Math.Clamp((moment - start) / (end - start), 0, 1) : 0;
        t = t * t * (3 - 2 * t);
        Joint JointOf(string bone) =>
            Joint.Blend(Keys[from].Joints.GetValueOrDefault(bone, Joint.Rest), Keys[to].Joints.GetValueOrDefault(bone, Joint.Rest), t);
        return Keys.SelectMany(k => k.Joints.Keys).Distinct().ToDictionary(bone => bone, JointOf);
    }
}
