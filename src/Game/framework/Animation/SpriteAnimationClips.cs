using System.Text.Json;
using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>The pictures of one short effect, in playing order.</summary>
public sealed record SpriteAnimationClipData(Picture[] Sprites)
{
    public static readonly SpriteAnimationClipData Empty = new([]);

    internal static SpriteAnimationClipData Load(string[]? addresses) =>
        addresses is null ? Empty : new([.. addresses.Select(Engine.Current.Assets.Find).OfType<Picture>()]);
}

/// <summary>Several effects, known by their number.</summary>
/// <param name="IsUseAdditive">They add light instead of covering what lies below.</param>
public sealed record SpriteAnimationClips(SpriteAnimationClipData[] Clips, bool IsUseAdditive = false);

/// <summary>
/// The three phases of a skill's effect. As a file: { "Idle": [addresses of pictures], "Start": […], "End": […], "IsUseAdditive": true }.
/// </summary>
public sealed class SkillSpriteAnimationClips
{
    sealed record Addresses(string[]? Idle, string[]? Start, string[]? End, bool IsUseAdditive);

    readonly Addresses _addresses;

    SkillSpriteAnimationClips(Addresses addresses) => _addresses = addresses;

    public static readonly IReadOnlyDictionary<SkillEffectState, float> NoSeconds = new Dictionary<SkillEffectState, float>();

    /// <summary>How long each phase takes, whether its pictures are there or not.</summary>
    public IReadOnlyDictionary<SkillEffectState, float> Seconds => field ??= new Dictionary<SkillEffectState, float>
    {
        [SkillEffectState.Idle] = SecondsOf(_addresses.Idle), [SkillEffectState.Start] = SecondsOf(_addresses.Start),
        [SkillEffectState.End] = SecondsOf(_addresses.End),
    };

    static float SecondsOf(string[]? pictures) => ((pictures?.Length ?? 1) - 1) * SpriteAnimation.FrameRate;

    /// <summary>Idle, start, end. The pictures are looked up when they are first needed, on the main thread.</summary>
    public SpriteAnimationClipData[] Clips =>
        field ??= [.. new[] { _addresses.Idle, _addresses.Start, _addresses.End }.Select(SpriteAnimationClipData.Load)];

    public SpriteAnimationClipData IdleClip => Clips[0];
    public SpriteAnimationClipData StartClip => Clips[1];
    public SpriteAnimationClipData EndClip => Clips[2];
    public bool IsUseAdditive => _addresses.IsUseAdditive;

    /// <summary>Reads the file; any thread may ask.</summary>
    public static SkillSpriteAnimationClips Read(byte[] file) => new(JsonSerializer.Deserialize<Addresses>(file)!);
}
