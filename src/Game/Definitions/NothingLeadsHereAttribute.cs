namespace Q8206.Util;

/// <summary>
/// Nothing in the game leads to this type: neither players nor other code that they reach. It works all the same, and can be opened in the gallery
/// or by a test. A test finds all such types, so that the mark is always true.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface, Inherited = false)]
public sealed class NothingLeadsHereAttribute : Attribute;
