namespace Q8206.World.Battle;

/// <summary>
/// On the field everybody stands on one line, and rules know no other. In the picture they stand in rows behind each other, so that faces are seen:
/// helpers in the first three, then foes, bosses, and the staff.
/// </summary>
/// <param name="Number">From the farthest to the nearest.</param>
/// <param name="Aside">How many people have room between somebody and his place on the line, since many have the same.</param>
readonly record struct Row(int Number, float Aside = 0)
{
    public const int Count = 8;

    /// <summary>
    /// Before all rows lies what skills do, before that the staff, whose faces are what a player looks for, and over everybody bars and numbers.
    /// </summary>
    public const int Effects = 1_000_000, Staff = 2 * Effects, Signs = 3 * Effects;

    /// <summary>For the orders of those within it.</summary>
    const int Orders = 100_000;

    /// <summary>How much farther to the right each row stands for each unit that it stands farther up.</summary>
    const float Slant = 0.3f;

    static readonly float[]
        Up = [0.9f, 0.7f, 0.5f, 0.36f, 0.16f, 0.16f, -0.18f, -0.52f],
        Sizes = [0.91f, 0.93f, 0.95f, 0.97f, 0.98f, 0.98f, 1.02f, 1.06f];

    /// <summary>All run to the same foe. There they stand so that each looks past those in front.</summary>
    static readonly Row[] Employees = [new(7), new(6, -0.45f), new(6, 0.45f), new(7, -0.7f), new(5)];

    /// <summary>Several bosses run as one. So far to both sides they stand, and each is seen.</summary>
    const float Beside = 1.1f;

    public static Row OfEmployee(int index) => Employees[index % Employees.Length];

    /// <summary>Whoever helps them stands farther back.</summary>
    public static Row OfHelper(int number) => new(number % 3, Somewhere(number));

    public static Row OfFoe(int number) => new(4 - number % 2, Somewhere(number));

    public static Row OfBoss(int number, int count) => new(5, count > 1 ? (2f * number / (count - 1) - 1) * Beside : 0);

    /// <summary>Another place for each of a crowd.</summary>
    static float Somewhere(int number) => (number * 0.618f % 1 * 2 - 1) * 0.44f;

    /// <summary>From the line to here.</summary>
    public Vector2 Place => new(Up[Number] * Slant, Up[Number]);

    /// <summary>Who stands farther away is smaller.</summary>
    public float Size => Sizes[Number];

    /// <summary>Of one of its people.</summary>
    public int SortOrder(int order) => Number * Orders + order;

    /// <summary>Of the one of them who is seen before everybody in all rows.</summary>
    public static int Foremost => new Row(Count).Behind - 1;

    /// <summary>Of what lies behind all of them.</summary>
    public int Behind => SortOrder(1 - Orders / 2);
}
