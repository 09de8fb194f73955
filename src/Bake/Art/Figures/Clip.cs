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
    /// <param name="isPart">Whether there is anything that such a motion can move by this name.</param>
    public static Clip Read(string text, Predicate<string> isPart)
    {
        if (text.Split(':') is not [var begin, var poses]
            || begin.Split(' ') is not [var time, .. var words] || !float.TryParse(time, out float seconds))
            throw new FormatException($"A motion begins with its seconds and a colon, not \"{text.Split('\n')[0]}\".");
        Key[] keys = [.. poses.Split('|').Select(pose => ArtData.Quote("pose", pose, ReadKey))];
        return keys.SelectMany(key => key.Joints.Keys).FirstOrDefault(part => !isPart(part)) is { } lost
            ? throw new FormatException($"Nothing that could move is called \"{lost}\".") : new(seconds, words.Contains("loop"), keys);
    }

    static Key ReadKey(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        return new(float.Parse(words[0]), words.Skip(1).Select(w => w.Split('=')).ToDictionary(w => w[0], w => ReadJoint(w[1])));
    }

    static Joint ReadJoint(string text) => text.Split(',').Select(float.Parse).ToArray() switch
    {
        [var turn] => new(turn),
        [var turn, var x, var y] => new(turn, x, y),
        [var turn, var x, var y, var wide, var high] => new(turn, x, y, wide, high),
        _ => throw new FormatException(),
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
