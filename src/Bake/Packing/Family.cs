namespace Bake;

/// <summary>Assets that are baked together into one pack, anew when something they are made of has changed.</summary>
/// <param name="Name">The file's name below assets.</param>
/// <param name="MadeOf">Files and folders below the project's root, separated by spaces: the content, and the code that bakes it.</param>
/// <param name="Bake">Hands everything to the output. Families run side by side, so it must not change anything shared.</param>
public sealed record Family(string Name, string MadeOf, Action<Output> Bake);
