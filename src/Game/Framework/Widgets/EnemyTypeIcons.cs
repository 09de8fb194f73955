namespace Q8206.Util;

/// <summary>
/// The eight races of enemies in a row. Those that live in the stage are in colour. The others are faint and not grey, since a ghost always is.
/// </summary>
public sealed class EnemyTypeIcons : Node
{
    static readonly string[] Names = ["slime", "beast", "ghost", "machine", "daemon", "golem", "undead", "dragon"];

    readonly Image[] _icons;

    /// <param name="size">The size of an icon.</param>
    /// <param name="step">The distance from one icon to the next.</param>
    public EnemyTypeIcons(float size, float step)
    {
        Size = new(step * Names.Length, size);
        _icons = [.. Enumerable.Range(0, Names.Length).Select(i => this.Icon(IconOf(EnemyType.Slime + i), i * step, 0, size))];
    }

    public static string IconOf(EnemyType type) => "race-" + Names[type - EnemyType.Slime];

    /// <summary>Shows one race alone, or nothing for none.</summary>
    public static void Show(Image icon, EnemyType type)
    {
        icon.IsActive = type is not EnemyType.None;
        if (icon.IsActive)
            icon.Show("ui/icon/" + IconOf(type));
    }

    public void SetActiveEnemy(IReadOnlySet<EnemyType> types)
    {
        foreach (var (i, icon) in _icons.Index())
            (icon.Grey, icon.Opacity) = types.Contains(EnemyType.Slime + i) ? (0, 1) : (1, .22f);
    }
}
