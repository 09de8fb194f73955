using System.Runtime.InteropServices;

namespace Q8206.World.Battle;

/// <summary>
/// What hits cost and what heals, above the heads. Hits on one unit that would lie on each other are one number, which leaps with each of them;
/// numbers of several units step aside for each other, and what a blow costs each of ours is written once for all who stand together. What it costs
/// helpers is written for one of them. Blows come by the dozen, so that these are no nodes but entries of a list.
/// </summary>
sealed class Numbers(BattleField field) : Node
{
    static readonly Rgba Critical = SKColor.Parse("#FFD93B"), Healing = SKColor.Parse("#7FD66B"), Hurting = SKColor.Parse("#FF5A44");

    const float Seconds = 0.4f, Rise = 0.7f, AboveHead = 0.22f, GreatScale = 1.5f;

    /// <summary>A number comes larger than it stays, but still has room.</summary>
    const float LeapSeconds = 0.1f, Leap = 0.3f;

    /// <summary>The losses of ours are smaller: their bars tell more, and what they do to foes matters more.</summary>
    const float ScaleOfOurs = 0.65f;

    /// <summary>Beside a boss, what others lose is smaller than what he loses.</summary>
    const float ScaleBesideBoss = 0.75f;

    /// <summary>How far apart ours may stand for one number to be read for both.</summary>
    const float Together = 2;

    /// <summary>
    /// How often a number looks for room beside others and above them, in steps of its own size. When skills hit a whole heap there is none for
    /// many, and those are not written: nobody could read them.
    /// </summary>
    const int Tries = 4, Columns = 2;
    const float Apart = 0.95f, Hair = 0.01f;

    /// <param name="At">Where it leaps from, on the field.</param>
    /// <param name="Size">On the field.</param>
    record struct Number(UnitView Over, bool IsHealing, int Value, Rgba Colour, float Scale, Vector2 At, Vector2 Size)
    {
        /// <summary>Seconds since the first hit, and since the last one.</summary>
        public float Age, Since;

        /// <summary>How far up nothing lies over the field: there it stops.</summary>
        public float Sky = float.MaxValue;

        /// <summary>Of the first hit.</summary>
        public int First { get; } = Value;

        public readonly Vector2 Now => At with { Y = Math.Min(At.Y + Rise * Since / Seconds, Sky - Size.Y / 2) };
    }

    readonly List<Number> _numbers = new(60);
    readonly Picture?[] _digits = SmallThings.Clip("battle/digit", 10, 0), _backs = SmallThings.Clip("battle/digit-back", 10, 0);

    /// <summary>Where they are read now, on the canvas.</summary>
    public IEnumerable<SKRect> Places() => _numbers.Select(number =>
    {
        var (from, to) = (field.ToCanvas(number.Now - number.Size / 2), field.ToCanvas(number.Now + number.Size / 2));
        return new SKRect(from.X, to.Y, to.X, from.Y);
    });

    public void Heal(int value, UnitView view) => Add(value, view, true, Healing, 1);

    public void Hurt(int value, UnitView view, bool isCritical)
    {
        if (view.Unit is EnemyUnit foe)
            Add(value, view, false, isCritical ? Critical : Rgba.White,
                (isCritical ? GreatScale : 1) * (foe.Fight.Enemy.HasBoss && !view.IsBoss ? ScaleBesideBoss : 1));
        else
            Add(value, view, false, Hurting, ScaleOfOurs);
    }

    void Add(int value, UnitView view, bool isHealing, Rgba colour, float scale)
    {
        if (value <= 0 || !field.Shows(view.Position.X, beside: 0))
            return;
        bool isWritten = false;
        var numbers = CollectionsMarshal.AsSpan(_numbers);
        for (int i = 0; i < numbers.Length; i++)
        {
            ref var number = ref numbers[i];
            if (number.IsHealing != isHealing || number.Age >= Seconds)
                continue;
            if (number.Over != view)
            {
                isWritten |= (view.IsHelper || number.First == value) && !view.IsFoe && !number.Over.IsFoe
                    && MathF.Abs(number.Over.Position.X - view.Position.X) < Together;
                continue;
            }
            (number.Value, number.Since) = (number.Value + value, 0);
            if (scale > number.Scale)
                (number.Colour, number.Scale) = (colour, scale);
            number.Size = SizeOf(number.Value, number.Scale);
            number.At = FindRoom(number.At, number.Size, view, i) ?? number.At; // it has grown
            return;
        }
        if (isWritten)
            return;
        var size = SizeOf(value, scale);
        var at = new Vector2(field.Inside(view.Position.X, size.X / 2), view.Position.Y + view.High + AboveHead);
        if (FindRoom(at, size, view) is { } place)
            _numbers.Add(new(view, isHealing, value, colour, scale, place, size));
    }

    /// <summary>With some room at its sides, or two numbers would read as one.</summary>
    Vector2 SizeOf(int value, float scale) =>
        (_digits[0]?.Size ?? default) * new Vector2(DigitsOf(value) + 1.6f, 1) * scale / field.Grownup / field.Unit;

    /// <summary>Beside and above those that already lie there: losses of ours to the left, those of foes to the right.</summary>
    /// <param name="own">The number that looks for it, if it is already written.</param>
    Vector2? FindRoom(Vector2 at, Vector2 size, UnitView view, int own = -1)
    {
        int side = view.IsFoe ? 1 : -1;
        for (int i = 0; i < Tries; i++)
        {
            var place = at + new Vector2(i % Columns * side * size.X, i / Columns * size.Y) * Apart;
            place.Y = Math.Min(place.Y, field.Sky(place.X, size.X / 2) - size.Y / 2);
            if (IsFree(place, size, own))
                return place;
        }
        return null;
    }

    bool IsFree(Vector2 place, Vector2 size, int own)
    {
        if (!field.Shows(place.X, Hair - size.X / 2))
            return false;
        var numbers = CollectionsMarshal.AsSpan(_numbers);
        for (int i = 0; i < numbers.Length; i++)
        {
            if (i == own)
                continue;
            ref readonly var other = ref numbers[i];
            var (away, room) = (Vector2.Abs(other.Now - place), (other.Size + size) / 2);
            if (away.X < room.X && away.Y < room.Y)
                return false;
        }
        return true;
    }

    static int DigitsOf(int value)
    {
        int count = 1;
        for (; value > 9; value /= 10)
            count++;
        return count;
    }

    /// <param name="seconds">That have passed on the field.</param>
    public void Step(float seconds)
    {
        var numbers = CollectionsMarshal.AsSpan(_numbers);
        int kept = 0;
        foreach (ref var number in numbers)
        {
            number.Age += seconds;
            number.Since += seconds;
            number.Sky = field.Sky(number.At.X, number.Size.X / 2);
            if (number.Since < Seconds)
                numbers[kept++] = number;
        }
        _numbers.RemoveRange(kept, _numbers.Count - kept);
    }

    protected override void OnDraw(Painter painter)
    {
        var unit = Matrix3x2.CreateScale(1 / field.Grownup);
        foreach (ref readonly var number in CollectionsMarshal.AsSpan(_numbers))
        {
            float leap = 1 + Leap * MathF.Max(0, 1 - number.Since / LeapSeconds);
            var at = field.ToPicture(number.Now with { X = field.Inside(number.At.X, leap * number.Size.X / 2) });
            Draw(painter, Matrix3x2.CreateScale(number.Scale * leap) * unit * Matrix3x2.CreateTranslation(at) * painter.Box, number);
        }
    }

    /// <summary>All contours lie behind all faces, so that digits can stand close together.</summary>
    void Draw(Painter painter, in Matrix3x2 place, in Number number)
    {
        int count = DigitsOf(number.Value);
        foreach (var (digits, colour) in (ReadOnlySpan<(Picture?[], Rgba)>)[(_backs, Rgba.White), (_digits, number.Colour)])
        {
            int rest = number.Value;
            for (int i = count - 1; i >= 0; i--, rest /= 10)
                if (digits[rest % 10] is { } digit)
                    digit.Draw(painter.List, Matrix3x2.CreateTranslation((i - count / 2f) * digit.Size.X, -digit.Size.Y / 2) * place,
                        digit.Size, colour);
        }
    }
}
