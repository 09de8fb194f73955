namespace Q8206.Util;

/// <summary>An empty node as a mark for scenes. Nothing uses it.</summary>
public sealed class OperationMode : Node;
