namespace Stage.Desktop;

/// <summary>This computer cannot show the game. The message says why, to whoever can mend it.</summary>
public sealed class NoWindowException(string why) : Exception(why);
