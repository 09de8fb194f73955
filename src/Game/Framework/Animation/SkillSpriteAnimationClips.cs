using System.Text.Json;

namespace Q8206.Util;

/// <summary>
/// The three phases of a skill's effect that is made of pictures, one after the other. As a file: { "Idle": [their addresses], "Start": […],
/// "End": […], "IsUseAdditive": true }.
/// </summary>
public sealed class SkillSpriteAnimationClips
{
    sealed record Addresses(string[]? Idle, string[]? Start, string[]? End, bool IsUseAdditive);

    readonly Addresses _addresses;
    readonly Dictionary<SkillEffectState, Picture[]> _pictures = [];

    SkillSpriteAnimationClips(Addresses addresses) => _addresses = addresses;

    /// <summary>It adds light instead of covering what lies below.</summary>
    public bool IsUseAdditive => _addresses.IsUseAdditive;

    /// <summary>Of the first phase that has any.</summary>
    public Picture? First => At(SkillEffectState.Idle, 0) ?? At(SkillEffectState.Start, 0) ?? At(SkillEffectState.End, 0);

    public static readonly IReadOnlyDictionary<SkillEffectState, float> NoSeconds = new Dictionary<SkillEffectState, float>();

    /// <summary>How long each phase takes, whether its pictures are there or not.</summary>
    public IReadOnlyDictionary<SkillEffectState, float> Seconds => field ??= new Dictionary<SkillEffectState, float>
    {
        [SkillEffectState.Idle] = SecondsOf(_addresses.Idle), [SkillEffectState.Start] = SecondsOf(_addresses.Start),
        [SkillEffectState.End] = SecondsOf(_addresses.End),
    };

    static float SecondsOf(string[]? pictures) => SpriteAnimation.SecondsOf(pictures?.Length ?? 1);

    /// <summary>What shows so many seconds into a phase; null when that has no pictures.</summary>
    public Picture? At(SkillEffectState state, float time)
    {
        // They are looked up when they are first needed, on the main thread.
        if (!_pictures.TryGetValue(state, out var clip))
        {
            var addresses = state switch
            {
                SkillEffectState.Start => _addresses.Start,
                SkillEffectState.End => _addresses.End,
                _ => _addresses.Idle,
            };
            _pictures[state] = clip = [.. (addresses ?? []).Select(Engine.Current.Assets.Find).OfType<Picture>()];
        }
        return SpriteAnimation.At(clip, time);
    }

    /// <summary>Reads the file; any thread may ask.</summary>
    public static SkillSpriteAnimationClips Read(byte[] file) => new(JsonSerializer.Deserialize<Addresses>(file)!);
}
