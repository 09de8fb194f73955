using System.Numerics;
using System.Runtime.InteropServices;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.World.Battle;

/// <summary>
/// What is in the air for a moment: sparks, numbers, scraps of paper, dust. Blows come by the dozen, so that these are no nodes but entries of
/// a list, which is all that a frame costs.
/// </summary>
sealed class SmallThings : Node
{
    public static readonly Rgba Critical = SKColor.Parse("#FFD93B"), Healed = SKColor.Parse("#7FD66B"), Hurt = SKColor.Parse("#FF5A44");

    /// <summary>However far away the field is, nothing of it gets smaller than this share.</summary>
    const float Least = 0.4f;

    const float LeastNumber = 0.55f, NumberSeconds = 0.4f, NumberRise = 0.7f, NumberUp = 0.5f;
    const float ScrapSeconds = 0.55f, ScrapGravity = -14;
    const int Scraps = 9;

    /// <summary>With so many numbers in the air nobody can read more of them.</summary>
    const int Crowd = 9;

    /// <param name="At">On the field.</param>
    /// <param name="Way">Lengths a second.</param>
    /// <param name="Clip">Its pictures, one after the other; none for numbers.</param>
    record struct Thing(
        Vector2 At, Vector2 Way, float Gravity, float Seconds, Picture?[] Clip, Vector2 Scale, float Angle, float Spin, Rgba Colour, int Number)
    {
        public float Age;
    }

    readonly BattleField _field;
    readonly List<Thing> _things = new(200);
    readonly Picture?[] _hit = Clip("battle/hit", 3), _great = Clip("battle/great", 4), _plug = Clip("battle/plug", 4);
    readonly Picture?[][] _scraps = [.. Clip("battle/scrap", 3).Select(scrap => new[] { scrap })];
    readonly Picture?[][] _dust = [.. Enumerable.Range(1, UnitBase.DustLooks).Select(look => Clip($"battle/dust-{look}", 3))];
    readonly Picture?[] _digits = Clip("battle/digit", 10, 0), _digitBacks = Clip("battle/digit-back", 10, 0);
    int _thrown, _numbers;

    public SmallThings(BattleField field)
    {
        _field = field;
        LetsTouchesThrough = true;
    }

    static Picture?[] Clip(string name, int count, int from = 1) =>
        [.. Enumerable.Range(from, count).Select(i => Engine.Current.Assets.Find($"{name}-{i}"))];

    public void Spark(in Spark spark, UnitView view)
    {
        var at = spark.At + (view.Position - view.Unit.Position);
        Add(new(at, default, 0, spark.IsCritical ? 0.24f : 0.16f, spark.IsCritical ? _great : _hit, spark.Scale, spark.Angle, 0, Rgba.White, 0));
        for (int i = 0; spark.IsCritical && i < Scraps; i++)
        {
            // Scattered evenly enough; the fight's own chance is none of their business.
            float turn = ++_thrown * 2.4f % MathF.Tau, speed = 3 + _thrown * 1.7f % 4;
            Add(new(at, new(MathF.Cos(turn) * speed, 2 + MathF.Abs(MathF.Sin(turn)) * speed), ScrapGravity, ScrapSeconds,
                _scraps[_thrown % _scraps.Length], Vector2.One, turn * 57, 500, Rgba.White, 0));
        }
    }

    /// <summary>Somebody uses a skill, and has it shine above the middle.</summary>
    public void Flash(UnitView view) =>
        Add(new(view.Position + new Vector2(0, 0.7f), default, 0, 0.3f, _great, new(0.8f), 0, 240, (Rgba)Palette.Yellow, 0));

    /// <summary>Off and on again: a plug finds its socket above somebody.</summary>
    public void PlugIn(UnitView view) =>
        Add(new(view.Position + new Vector2(0, 2.2f), new(0, 0.2f), 0, 1, _plug, Vector2.One, 0, 0, Rgba.White, 0));

    public bool IsCrowded => NumbersInTheAir >= Crowd;

    int NumbersInTheAir
    {
        get
        {
            int count = 0;
            foreach (var thing in _things)
                count += thing.Number > 0 ? 1 : 0;
            return count;
        }
    }

    /// <summary>Numbers that come together step aside for each other, and are smaller the more there are: the figures matter more.</summary>
    public void Number(int value, UnitView view, Rgba colour, float scale)
    {
        if (value <= 0)
            return;
        var aside = new Vector2((_numbers * 2 % 5 - 2) * 0.45f, NumberUp * MathF.Max(1, view.Unit.HeightScale / 2) + _numbers % 4 * 0.3f);
        _numbers++;
        scale *= Math.Clamp(1.1f - 0.05f * NumbersInTheAir, LeastNumber, 1);
        Add(new(view.Position + aside, new(0, NumberRise / NumberSeconds), 0, NumberSeconds, [], new(scale), 0, 0, colour, value));
    }

    public void Dust(UnitView view, int look)
    {
        int ahead = view.Unit.Direction;
        Add(new(view.Position - new Vector2(0.4f * ahead, -0.15f), new(-0.5f * ahead, 0.2f), 0, 0.35f, _dust[look], new(ahead, 1), 0, 0,
            Rgba.White, 0));
    }

    void Add(in Thing thing) => _things.Add(thing);

    protected override void OnLateUpdate()
    {
        var things = CollectionsMarshal.AsSpan(_things);
        int kept = 0;
        foreach (ref var thing in things)
        {
            thing.Age += Time.Delta;
            thing.Way += new Vector2(0, thing.Gravity * Time.Delta);
            thing.At += thing.Way * Time.Delta;
            thing.Angle += thing.Spin * Time.Delta;
            if (thing.Age < thing.Seconds)
                things[kept++] = thing;
        }
        _things.RemoveRange(kept, _things.Count - kept);
    }

    protected override void OnDraw(Painter painter)
    {
        float zoom = MathF.Max(_field.Zoom, Least);
        foreach (ref readonly var thing in CollectionsMarshal.AsSpan(_things))
        {
            var place = Matrix3x2.CreateScale(thing.Scale * zoom) * Matrix3x2.CreateRotation(thing.Angle * (MathF.PI / 180))
                * Matrix3x2.CreateTranslation(_field.ToCanvas(thing.At)) * painter.Box;
            if (thing.Number > 0)
                DrawNumber(painter, place, thing);
            else if (thing.Clip[(int)(thing.Age / thing.Seconds * thing.Clip.Length)] is { } picture)
                picture.Draw(painter.List, Matrix3x2.CreateTranslation(-picture.Size / 2) * place, picture.Size, thing.Colour);
        }
    }

    /// <summary>All contours lie behind all faces, so that digits can stand close together. A number leaps up and settles.</summary>
    void DrawNumber(Painter painter, Matrix3x2 place, in Thing thing)
    {
        place = Matrix3x2.CreateScale(1 + 0.5f * MathF.Max(0, 1 - thing.Age / 0.1f)) * place;
        int count = 1;
        for (int rest = thing.Number; rest > 9; rest /= 10)
            count++;
        foreach (var (digits, colour) in (ReadOnlySpan<(Picture?[], Rgba)>)[(_digitBacks, Rgba.White), (_digits, thing.Colour)])
        {
            int rest = thing.Number;
            for (int i = count - 1; i >= 0; i--, rest /= 10)
                if (digits[rest % 10] is { } digit)
                    digit.Draw(painter.List, Matrix3x2.CreateTranslation((i - count / 2f) * digit.Size.X, -digit.Size.Y / 2) * place,
                        digit.Size, colour);
        }
    }
}
