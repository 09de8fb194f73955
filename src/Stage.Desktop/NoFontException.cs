namespace Stage.Desktop;

/// <summary>There is not one letter to write with.</summary>
public sealed class NoFontException() : Exception($"please install one, such as {Good}, as Debian calls it")
{
    public const string Good = "fonts-noto-cjk";
}
