namespace Stage.Desktop;

/// <summary>The program is there without its pictures, sounds and texts. The message says what is missing where.</summary>
public sealed class NoAssetsException(string what) : Exception($"{what}. Please copy the game's whole folder again");
