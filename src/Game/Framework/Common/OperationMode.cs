namespace Q8206.Util;

/// <summary>An empty node as a mark for scenes.</summary>
[NothingLeadsHere]
public sealed class OperationMode : Node;
