namespace Bake;

/// <summary>Assets that are baked together into one pack, anew when something they are made of has changed: see <see cref="Recipes"/>.</summary>
/// <param name="Name">The file's name below assets.</param>
/// <param name="Bake">Hands everything to the output. Families run side by side, so it must not change anything shared.</param>
/// <param name="Content">Files that no code names, because they come and go; by their <see cref="Recipes.PlaceOf"/>.</param>
public sealed record Family(string Name, Action<Output> Bake, params string[] Content);
