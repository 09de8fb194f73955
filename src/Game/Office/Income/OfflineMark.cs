/*
 * Keeps a tappable bag in step with SideIncome. Each time the node is enabled, and if side income
 * is unlocked, a coroutine waits for the time, starts the count and then copies the hours to the
 * button once a second. The button stays hidden while there is nothing to collect, and its dial is
 * redrawn when the number changes.
 */
namespace Q8206.OfficeTop;

/// <summary>The bag that floats over the chief as soon as there is side income. Its dial fills in twelve hours.</summary>
public sealed class OfflineMark : Node
{
    const float Radius = 60, Bound = 1.2f;

    readonly SideIncome _income;
    readonly BagButton _offlineButton;

    /// <param name="clicked">Called when the bag was tapped.</param>
    public OfflineMark(SideIncome income, Action clicked)
    {
        _income = income;
        _offlineButton = Add(new BagButton { IsActive = false });
        _offlineButton.SetClick(clicked);
    }

    protected override void OnEnable()
    {
        if (SideIncome.IsOpen)
            Run(Watch());
    }

    IEnumerator<Wait> Watch()
    {
        // SideIncome.Begin reads the current time, so it has to wait for this. It runs once, as
        // the loop's initializer and before Hours is read, because it may set the starting time
        // that Hours counts from.
        yield return Wait.Until(static () => Director.I.Time.IsInitTime);
        for (SideIncome.Begin(); ;)
        {
            _offlineButton.Hours = _income.Hours;
            _offlineButton.IsActive = _income.Hours > 0;
            yield return Wait.UnscaledSeconds(1);
        }
    }

    /// <summary>
    /// The negated absolute sine keeps Y between -5 and 0, so the bag hops up from its resting
    /// place and never sinks below it.
    /// </summary>
    protected override void OnUpdate() => _offlineButton.Y = -5 * MathF.Abs(MathF.Sin(Animator.Phase(Bound) * MathF.PI));

    sealed class BagButton : PressButton
    {
        readonly Drawn _dial;

        public BagButton()
        {
            Name = "Bag";
            Pivot = new(.5f, 1);
            Size = new(2 * Radius);
            _dial = Add(new Drawn(Draw));
            _dial.Fill();
            this.Icon("bag", Radius - 39, Radius - 42, 78);
        }

        public int Hours
        {
            get;
            set
            {
                // The watcher writes this every second, though the number seldom changes; equal
                // values skip the redraw.
                if (field == value)
                    return;
                field = value;
                _dial.Redraw();
            }
        }

        protected override void OnSink(float depth) => Opacity = 1 - .15f * Math.Max(0, depth);

        void Draw(Sketch sketch, SKRect box)
        {
            sketch.Fill($"O{Radius} {Radius} {Radius}", Palette.Ink);
            sketch.Fill($"O{Radius} {Radius} {Radius - 6}", Palette.Card);
            using var dial = new SKPathBuilder();
            dial.MoveTo(Radius, Radius);
            // Starts at the top, so a quarter of the maximum hours sweeps 90 degrees. The sweep
            // stops at 359.9 because Skia takes it modulo 360, and a full turn would leave no arc.
            dial.ArcTo(SKRect.Inflate(box, -6, -6), -90, MathF.Min(359.9f, 360f * Hours / Define.MaxOfflineRewardTime), false);
            dial.Close();
            using var part = dial.Detach();
            sketch.Fill(part, Palette.Yellow);
        }
    }
}
