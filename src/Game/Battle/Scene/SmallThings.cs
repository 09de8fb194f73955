using System.Runtime.InteropServices;

namespace Q8206.World.Battle;

/// <summary>
/// What is in the air for a moment: sparks, stars, scraps of paper, dust. Blows come by the dozen, so that these are no nodes but entries of a
/// list, which is all that a frame costs. Most lie behind the people of their row and leave faces free.
/// </summary>
sealed class SmallThings
{
    const float ScrapSeconds = 0.55f, ScrapGravity = -14;
    const int Scraps = 6;

    /// <summary>Beyond all rows, and before all people.</summary>
    const int Behind = -1, Before = Row.Count;

    /// <param name="At">On the field, or seen from whoever it stays with.</param>
    /// <param name="Clip">Its pictures, one after the other.</param>
    record struct Thing(int Layer, Vector2 At, Picture?[] Clip, float Seconds)
    {
        public float Age;

        /// <summary>How far it flies in a second, and how much faster it falls in each.</summary>
        public Vector2 Way { get; set; }
        public float Gravity { get; init; }

        /// <summary>Degrees, and how many more of them in a second.</summary>
        public float Angle { get; set; }
        public float Spin { get; init; }

        public Vector2 Scale { get; init; } = Vector2.One;
        public Rgba Colour { get; init; } = Rgba.White;

        public UnitView? With { get; init; }

        public readonly Vector2 Place => With is null ? At : With.Middle + At;

        /// <summary>Over all others of its layer.</summary>
        public bool IsOnTop { get; init; }
    }

    /// <summary>Shows those of one layer.</summary>
    sealed class Layer(SmallThings things, int number) : Node
    {
        protected override void OnDraw(Painter painter)
        {
            things.Draw(painter, number, isOnTop: false);
            things.Draw(painter, number, isOnTop: true);
        }
    }

    readonly BattleField _field;
    readonly List<Thing> _things = new(200);
    readonly Picture?[] _hit = Clip("battle/hit", 3), _great = Clip("battle/great", 4), _plug = Clip("battle/plug", 4);
    readonly Picture?[][] _scraps = [.. Clip("battle/scrap", 3).Select(scrap => new[] { scrap })];
    readonly Picture?[][] _dust = [.. Enumerable.Range(1, UnitBase.DustLooks).Select(look => Clip($"battle/dust-{look}", 3))];
    int _thrown;

    public SmallThings(BattleField field, Stage.World world)
    {
        _field = field;
        for (int i = Behind; i <= Before; i++)
            world.Add(new Layer(this, i) { SortOrder = new Row(i).Behind });
    }

    public static Picture?[] Clip(string name, int count, int from = 1) =>
        [.. Enumerable.Range(from, count).Select(i => Engine.Current.Assets.Find($"{name}-{i}"))];

    public void Spark(in Spark spark, UnitView view)
    {
        var at = view.FromFight(spark.At);
        var (clip, seconds) = spark.IsCritical ? (_great, 0.24f) : (_hit, 0.16f);
        _things.Add(new(view.Row.Number, at, clip, seconds) { Scale = spark.Scale, Angle = spark.Angle, IsOnTop = spark.IsCritical });
        if (spark.IsCritical)
            Scatter(view, at, Scraps);
    }

    /// <param name="ahead">Seconds that they have flown already.</param>
    void Scatter(UnitView view, Vector2 at, int count, float ahead = 0)
    {
        for (; count > 0; count--)
        {
            // Spreads them well enough without random numbers, of which the fight must not lose any.
            float turn = ++_thrown * 2.4f % MathF.Tau, speed = 3 + _thrown * 1.7f % 4;
            var way = new Vector2(MathF.Cos(turn) * speed, 2 + MathF.Abs(MathF.Sin(turn)) * speed);
            _things.Add(new(view.Row.Number, at + way * ahead, _scraps[_thrown % _scraps.Length], ScrapSeconds)
            {
                Way = way, Gravity = ScrapGravity, Angle = turn * 57, Spin = 500,
            });
        }
    }

    /// <summary>A moment that counts has a star behind everybody, and the greatest ones let paper fly.</summary>
    public void Burst(UnitView view, float size, int scraps)
    {
        _things.Add(new(Behind, view.Middle, _great, 0.35f) { Scale = new(size), Angle = _thrown++ * 40 });
        Scatter(view, view.Middle, scraps, ahead: 0.25f);
    }

    /// <summary>Somebody uses a skill, and has it shine behind him wherever he runs.</summary>
    public void Flash(UnitView view, float size) =>
        _things.Add(new(view.Row.Number, default, _great, 0.3f) { With = view, Scale = new(size), Spin = 240, Colour = Palette.Yellow });

    /// <summary>Off and on again: a plug finds its socket above somebody.</summary>
    public void PlugIn(UnitView view) =>
        _things.Add(new(Before, view.Position + new Vector2(0, view.High + 1), _plug, 1) { Way = new(0, 0.2f) });

    public void Dust(UnitView view, int look)
    {
        int ahead = view.Unit.Direction;
        _things.Add(new(view.Row.Number, view.Position - new Vector2(0.4f * ahead, -0.15f), _dust[look], 0.35f)
        {
            Way = new(-0.5f * ahead, 0.2f), Scale = new(ahead, 1),
        });
    }

    /// <param name="seconds">That have passed on the field.</param>
    public void Step(float seconds)
    {
        var things = CollectionsMarshal.AsSpan(_things);
        int kept = 0;
        foreach (ref var thing in things)
        {
            thing.Age += seconds;
            thing.Way += new Vector2(0, thing.Gravity * seconds);
            thing.At += thing.Way * seconds;
            thing.Angle += thing.Spin * seconds;
            if (thing.Age < thing.Seconds)
                things[kept++] = thing;
        }
        _things.RemoveRange(kept, _things.Count - kept);
    }

    /// <summary>They were drawn for a view from farther away, and grow less than people when it comes nearer.</summary>
    void Draw(Painter painter, int layer, bool isOnTop)
    {
        var unit = Matrix3x2.CreateScale(1 / MathF.Sqrt(BattleField.FarGrownup * _field.Grownup));
        foreach (ref readonly var thing in CollectionsMarshal.AsSpan(_things))
        {
            if (thing.Layer != layer || thing.IsOnTop != isOnTop
                || thing.Clip[(int)(thing.Age / thing.Seconds * thing.Clip.Length)] is not { } picture)
                continue;
            var at = _field.ToPicture(thing.Place);
            var place = Matrix3x2.CreateScale(thing.Scale) * unit * Matrix3x2.CreateRotation(thing.Angle * (MathF.PI / 180))
                * Matrix3x2.CreateTranslation(at) * painter.Box;
            picture.Draw(painter.List, Matrix3x2.CreateTranslation(-picture.Size / 2) * place, picture.Size, thing.Colour);
        }
    }
}
