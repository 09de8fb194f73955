namespace Q8206.World.Battle;

/// <summary>
/// On the field everybody stands on one line, and rules know no other. In the picture they stand in rows behind each other, and the more somebody
/// matters to the player, the nearer he stands: helpers have the first two rows, then come bosses, other foes, and the staff.
/// </summary>
/// <param name="Number">From the farthest to the nearest.</param>
/// <param name="Aside">How many people have room between somebody and his place on the line, since many have the same.</param>
readonly record struct Row(int Number, float Aside = 0)
{
    public const int Count = 7;

    const int Bosses = 2, Foes = 4, Staff = 6;

    /// <summary>How far above the line the nearest row stands, and each further one above the one before it.</summary>
    const float Nearest = -0.45f, Step = 0.35f;

    /// <summary>How much smaller people look for each unit that they stand farther up.</summary>
    const float Smaller = 0.15f;

    /// <summary>For the orders of those within a row.</summary>
    const int Orders = 100_000;

    /// <summary>Of what lies on the ground, of helpers' numbers, of what skills do before all but the staff, and of all other numbers.</summary>
    public static readonly int Ground = new Row(-1).SortOrder(0), Crowd = new Row(Bosses).Behind - 1, Skills = new Row(Staff - 1).Behind - 1,
        Signs = new Row(Count).SortOrder(0);

    public static Row OfEmployee(int index) => Between(index, Staff, 1.2f);

    /// <summary>On the outside, and behind the staff: some are as broad as two.</summary>
    /// <param name="place">Those who have joined on the way come after all employees.</param>
    public static Row OfCompanion(int place) => OfEmployee(place) with { Number = Staff - 1 };

    /// <summary>Behind the staff: farther away bosses and workers would hide that anybody has come.</summary>
    public static Row OfGuest(int number) => OfHelper(number) with { Number = Staff - 1 };

    /// <summary>The two smallest stand in front, and the others look through between them.</summary>
    /// <param name="smaller">How many are smaller of those who come with him.</param>
    /// <param name="count">Of them all: at most four.</param>
    public static Row OfFoe(int smaller, int count) =>
        new(Foes - smaller / 2, (smaller % 2 == 0 ? -0.7f : 0.7f) * ((count - 1) / 2f - smaller / 2));

    /// <summary>Two stand below their gauges, and a third one, who has none, between them.</summary>
    public static Row OfBoss(int number, int count) => new(Bosses, count == 1 || number > 1 ? 0 : number == 0 ? -1.5f : 1.5f);

    public static Row OfHelper(int number) => new(number % 2, (number * 0.618f % 1 * 2 - 1) * 0.44f);

    /// <summary>
    /// Where a helper stands when nobody of the staff does any more. They have more room, so that one sees who is left, and most of it lies on the
    /// side from which they come, or they would hide the foes.
    /// </summary>
    public Row InFront => new(Staff - 1 + Number % 2, Aside * 3 - 0.8f);

    /// <summary>The first stands in the middle, the next to the left and right in turn; those in the row behind look through between.</summary>
    static Row Between(int number, int front, float room)
    {
        int away = (number + 1) / 2;
        return new(front - away % 2, (number % 2 == 0 ? away : -away) * room / 2);
    }

    /// <summary>From the line to here.</summary>
    public float Up => Nearest + (Count - 1 - Number) * Step;

    /// <summary>Who stands farther away is smaller.</summary>
    public float Size => 1 - Smaller * Up;

    /// <summary>Of one of its people.</summary>
    public int SortOrder(int order) => Number * Orders + order;

    /// <summary>Of what lies behind all of them.</summary>
    public int Behind => SortOrder(1 - Orders / 2);
}
