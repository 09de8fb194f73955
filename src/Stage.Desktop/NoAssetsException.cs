namespace Stage.Desktop;

/// <summary>The program is there without its pictures, sounds and texts. The message says where they were looked for.</summary>
public sealed class NoAssetsException(string where) : Exception(where);
