namespace Q8206.Util;

/// <summary>The grey pictures along which <see cref="FadeManager.EffectFadeOut"/> can close. One at a time is loaded, when it is wanted.</summary>
public static class FadeTexture
{
    static readonly string[] Names = ["torn", "punched", "stamps", "pleats", "confetti", "notes"];

    /// <summary>One of them; cancelled with the scene.</summary>
    public static Task<ITexture?> GetRandomTexture() => GetTexture(Chance.Range(0, Names.Length));

    public static async Task<ITexture?> GetTexture(int number)
    {
        ITexture? texture = null;
        await Director.I.LocalLoad.LoadAsync<ITexture>($"wipe/{Names[number]}", found => texture = found);
        return texture;
    }
}
