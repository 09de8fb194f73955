namespace Q8206.World.Battle;

/// <summary>
/// On the field everybody stands on one line, and rules know no other. In the picture they stand in rows behind each other, so that faces are seen.
/// </summary>
/// <param name="Number">From the farthest to the nearest.</param>
readonly record struct Row(int Number)
{
    public const int Count = 5;

    /// <summary>For the orders of those within it.</summary>
    const int Orders = 100_000;

    /// <summary>How much farther to the right each row stands for each unit that it stands farther up.</summary>
    const float Slant = 0.3f;

    static readonly float[] Up = [0.84f, 0.5f, 0.16f, -0.18f, -0.52f], Sizes = [0.91f, 0.95f, 0.98f, 1.02f, 1.06f];

    /// <summary>Employees in front, their workers behind them. Bosses keep to the middle.</summary>
    static readonly int[] Employees = [3, 4, 2, 4, 3], Foes = [3, 1, 4, 2, 0];

    public static readonly Row Middle = new(2);

    public static Row OfEmployee(int index) => new(Employees[index % Employees.Length]);
    public static Row OfWorker(int number) => new(number % 3);
    public static Row OfFoe(int number) => new(Foes[number % Foes.Length]);

    /// <summary>Many stand in the same place: to both sides of it, each somewhere else.</summary>
    public static float Spread(int number) => (number * 0.618f % 1 * 2 - 1) * 0.44f;

    /// <summary>From the line to here.</summary>
    public Vector2 Place => new(Up[Number] * Slant, Up[Number]);

    /// <summary>Who stands farther away is smaller.</summary>
    public float Size => Sizes[Number];

    /// <summary>Of one of its people.</summary>
    public int SortOrder(int order) => Number * Orders + order;

    /// <summary>Of what lies behind all of them.</summary>
    public int Behind => SortOrder(1 - Orders / 2);
}
