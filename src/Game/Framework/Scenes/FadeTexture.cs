namespace Q8206.Util;

/// <summary>The grey pictures for <see cref="FadeManager.EffectFadeOut"/>. Only one of them is loaded, when it is needed.</summary>
public static class FadeTexture
{
    static readonly string[] Names = ["torn", "punched", "stamps", "pleats", "confetti", "notes"];

    /// <summary>Loads one of them at random. If the scene ends, the task is cancelled.</summary>
    public static Task<ITexture?> GetRandomTexture() => GetTexture(Chance.Range(0, Names.Length));

    public static Task<ITexture?> GetTexture(int number) => Director.I.LocalLoad.LoadAsync<ITexture>($"wipe/{Names[number]}");
}
