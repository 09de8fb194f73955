namespace Q8206.Util;

/// <summary>A mere mark that a scene can carry. It does nothing, and nobody looks for it.</summary>
public sealed class OperationMode : Node;
