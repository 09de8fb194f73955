namespace Q8206.Util;

/// <summary>
/// The grey pictures along which <see cref="FadeManager.EffectFadeOut"/> can close. A scene that wants to pick one makes this
/// while it loads.
/// </summary>
public sealed class FadeTexture
{
    static readonly string[] Names = ["torn", "punched", "stamps", "pleats", "confetti", "notes"];

    readonly ITexture?[] _textures = new ITexture?[Names.Length];

    public FadeTexture()
    {
        foreach (var (i, name) in Names.Index())
            Engine.Current.Assets.Load<ITexture>($"wipe/{name}", texture => _textures[i] = texture);
    }

    public IReadOnlyList<ITexture?> Textures => _textures;

    public ITexture? GetRandomTexture() => _textures[Chance.Range(0, _textures.Length)];
}
