/// <summary>
/// Checks in time how tweens, routines and sequences move nodes, call back and end, along with the
/// easings and random numbers behind them. Each test sets something going, steps the engine and
/// compares positions, task states or the log that callbacks write to. Sixty steps make a second,
/// so 0.5 s is 30 frames. xUnit builds a new instance for each case, which therefore begins with an
/// empty log and its own node on the canvas.
/// </summary>
public class TweenTests : StageTest
{
    readonly Node _node;
    readonly List<string> _log = [];

    public TweenTests() => _node = Engine.Canvas.Add(new Node());

    Tween Logged(Tween tween, string name = "") => tween.OnComplete(() => _log.Add(name + "complete")).OnKill(() => _log.Add(name + "kill"));

    /// <summary>
    /// The ends alone would not tell one easing from another, hence the points between: InOutQuad
    /// at 0.75 is 1 - 0.5² / 2 = 0.875, and OutBack mirrors InBack, 1 - (-0.0877) = 1.0877.
    /// </summary>
    [Fact]
    public void Every_easing_runs_from_start_to_end()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            float end = ease >= Ease.Flash ? 0 : 1; // an even number of flashes comes home
            Assert.True(MathF.Abs(ease.At(0)) < 0.002f && MathF.Abs(ease.At(1) - end) < 0.002f, $"{ease}: {ease.At(0)} to {ease.At(1)}");
        }
        // A few known points, so that no family or half is mixed up.
        Assert.Equal([0.25f, 0.75f, 0.875f, -0.0877f, 1.0877f, 0.2344f],
            new[] { Ease.InQuad.At(0.5f), Ease.OutQuad.At(0.5f), Ease.InOutQuad.At(0.75f), Ease.InBack.At(0.5f), Ease.OutBack.At(0.5f),
            Ease.InBounce.At(0.5f) }.Select(v => MathF.Round(v, 4)));
    }

    /// <summary>Whoever awaits a tween or a routine goes on in the frame in which it ends, and is cancelled when it is broken off.</summary>
    [Theory]
    [InlineData(false, "arrives", TaskStatus.RanToCompletion)]
    [InlineData(false, "is killed", TaskStatus.RanToCompletion)]
    [InlineData(false, "is hidden", TaskStatus.Canceled)]
    [InlineData(false, "begins hidden", TaskStatus.Canceled)]
    [InlineData(true, "arrives", TaskStatus.RanToCompletion)]
    [InlineData(true, "is killed", TaskStatus.Canceled)]
    [InlineData(true, "is hidden", TaskStatus.Canceled)]
    [InlineData(true, "begins hidden", TaskStatus.Canceled)]
    public void What_lasts_can_be_awaited(bool isRoutine, string end, TaskStatus status)
    {
        _node.IsActive = end != "begins hidden";
        Lasting way = isRoutine ? _node.After(0.5f, static () => { }) : Tween.MoveX(_node, 100, 0.5f);
        if (_node.IsActive)
        {
            Step(20);
            Assert.False(way.End.IsCompleted);
        }
        // 20 + 11 frames pass the 30 of half a second by one. What began hidden falls through to
        // Kill or Stop, which must not alter its cancelled state, though a tween killed in motion
        // counts as completed.
        if (end == "arrives")
            Step(11);
        else if (end == "is hidden")
            _node.IsActive = false;
        else if (way is Tween tween)
            tween.Kill();
        else
            ((Routine)way).Stop();
        Assert.Equal((status, status), (way.End.Status, way.End.Status));
    }

    [Fact]
    public void All_who_await_the_same_end_go_on_in_its_frame_in_the_order_in_which_they_came()
    {
        TakeThread();
        var way = Tween.MoveX(_node, 100, 0.5f);
        string[] all = ["first", "second", "third"];
        // Follow runs at once up to its await, so the three wait in array order before the first
        // frame. The loop stops after the frame that logs anybody, so a straggler would be missing
        // from the list.
        Array.ForEach(all, Follow);
        while (_log.Count == 0)
            Step();
        Assert.Equal(all, _log);

        async void Follow(string who)
        {
            await way.End;
            _log.Add(who);
        }
    }

    [Fact]
    public void A_tween_reads_its_start_after_its_delay_and_reports_its_end_once()
    {
        // The delay takes 30 frames, so X changes during it and frame 45 is half-way from 50 to
        // 100, at 75; a start read at creation would give 50. The late Kill adds no second entry.
        var tween = Logged(Tween.MoveX(_node, 100, 0.5f).Delay(0.5f).Ease(Ease.Linear));
        Step(15);
        _node.X = 50;
        Step(30);
        Assert.Equal(75, _node.X, 0.1);
        Step(60);
        tween.Kill();
        Assert.Equal((100, "complete,kill"), (_node.X, string.Join(',', _log)));
    }

    [Theory]
    [InlineData("a routine's first step")]
    [InlineData("a later step")]
    [InlineData("a tween")]
    [InlineData("what follows a tween")]
    [InlineData("what tidies up after it")]
    [InlineData("a part of a sequence")]
    public void An_error_goes_to_whoever_awaits_what_lasts_and_is_reported_if_nobody_does(string broken)
    {
        TakeThread();
        var reported = KeepErrors();
        // Nobody awaits this one, so its error must be reported; that of the second, which is
        // awaited, must leave the count at 1 and reach the log instead.
        var unheard = Begin();
        Step(10);
        _ = Follow(Begin());
        Step(10);
        Assert.Equal((1, $"awaited: {broken}"), (reported.Count, Assert.Single(_log)));
        // Whoever comes late must not go on as if nothing had happened. What he reports is known.
        _ = Follow(unheard);
        Fault.Report(reported[0]);
        Assert.Equal((1, 2), (reported.Count, _log.Count));

        // The sequence would last 12 frames, so its awaiter can have the error after 10 only if a
        // failing part does not wait for the interval behind it.
        Lasting Begin() => broken switch
        {
            "a routine's first step" => _node.After(0, Break),
            "a later step" => _node.After(0.1f, Break),
            "a tween" => Tween.Value(_node, 0, 1, 0.1f, _ => Break()),
            "what follows a tween" => Tween.MoveX(_node, 100, 0.1f).OnComplete(Break),
            "what tidies up after it" => Tween.MoveX(_node, 100, 0.1f).OnKill(Break),
            _ => Tween.Sequence(_node).Append(Tween.MoveX(_node, 100, 0.1f).OnComplete(Break)).Interval(0.1f),
        };

        void Break() => throw new InvalidOperationException(broken);

        async Task Follow(Lasting way)
        {
            try
            {
                await way.End;
            }
            catch (InvalidOperationException error)
            {
                _log.Add($"awaited: {error.Message}");
            }
        }
    }

    [Fact]
    public void What_tidies_up_after_a_tween_runs_also_when_something_else_fails_there()
    {
        Fault.Handler = error => _log.Add(error.Message);
        try
        {
            Failing("tween");
            Tween.Sequence(_node).Append(Failing("part")).OnKill(() => _log.Add("sequence ended"));
            Step(10);
        }
        finally
        {
            Fault.Handler = null;
        }
        // Tween and part fail in the same frame, yet the clean-up callbacks, even that of the
        // enclosing sequence, come before either error is reported.
        Assert.Equal(["tween ended", "part ended", "sequence ended", "tween failed", "part failed"], _log);

        Tween Failing(string name) => Tween.MoveX(_node, 100, 0.1f).OnComplete(() => throw new InvalidOperationException($"{name} failed"))
            .OnKill(() => _log.Add($"{name} ended"));
    }

    [Theory]
    [InlineData(LoopKind.Restart, 25, 100)]
    [InlineData(LoopKind.BackAndForth, 75, 0)]
    [InlineData(LoopKind.Incremental, 125, 200)]
    public void Loops(LoopKind kind, float inSecond, float atEnd)
    {
        // Frame 75 is a quarter into the second round: Restart is at 25 again, BackAndForth has
        // come back to 75 and Incremental adds 25 to the first 100. Frame 135 is past both rounds.
        Tween.MoveX(_node, 100, 1).Ease(Ease.Linear).Loops(2, kind);
        Step(75);
        Assert.Equal(inSecond, _node.X, 0.1);
        Step(60);
        Assert.Equal(atEnd, _node.X, 0.1);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_their_places_each_time_round()
    {
        // A round lasts 1.5 s, since the joined Y move runs beside the X move and adds nothing.
        // The part's callbacks, kill included, run in each round, the sequence's own only after
        // the last.
        Tween.Sequence(_node)
            .Append(Logged(Tween.MoveX(_node, 100, 0.5f).Ease(Ease.Linear), "x "))
            .Join(Tween.MoveY(_node, 50, 0.25f).Ease(Ease.Linear))
            .Then(() => _log.Add($"at {_node.X}"))
            .Interval(0.5f)
            .Append(Tween.MoveX(_node, 0, 0.5f).Ease(Ease.Linear))
            .Loops(2).OnComplete(() => _log.Add("end"));
        Step(15);
        Assert.Equal((50, 50), ((int)MathF.Round(_node.X), (int)MathF.Round(_node.Y)));
        Step(60); // 1.25 s: half-way back
        Assert.Equal(50, _node.X, 0.1);
        Step(120);
        Assert.Equal(["x complete", "x kill", "at 100", "x complete", "x kill", "at 100", "end"], _log);
    }

    [Fact]
    public void What_is_hastened_arrives_at_once_and_what_goes_round_for_ever_goes_on()
    {
        var child = _node.Add(new Node());
        Logged(Tween.MoveX(child, 100, 1).Delay(1), "x ");
        child.After(5, () => _log.Add("waited"));
        var endless = Tween.MoveY(child, 50, 1).Loops(-1);
        // Reaches the child's tweens and routines too, past a delay of 1 s and a wait of 5 s. The
        // endless loop has no end to jump to and must stay undone.
        _node.Hasten();
        Step(1);
        Assert.Equal((100, false, "x complete,x kill,waited"), (child.X, endless.IsDone, string.Join(',', _log)));
    }

    [Fact]
    public void Killing_by_node_calls_back_and_hiding_does_not()
    {
        Logged(Tween.MoveX(_node, 100, 1), "a ");
        Tween.Kill(_node);
        Logged(Tween.MoveX(_node, 100, 1), "b ");
        _node.IsActive = false;
        Step(90);
        Assert.Equal(["a kill"], _log);
    }

    /// <summary>Lets its child rise whenever it is shown; the child's own turn comes after that.</summary>
    sealed class Lift(bool changesItsMind) : Node
    {
        /// <summary>
        /// If it changes its mind, the node hides itself while still being enabled, and the tween
        /// just begun must not move the child.
        /// </summary>
        protected override void OnEnable()
        {
            Tween.MoveY(Children[0], 10, 1);
            IsActive = !changesItsMind;
        }
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 0)]
    public void Whatever_is_shown_can_set_its_children_in_motion_at_once(bool changesItsMind, float height)
    {
        var lift = new Lift(changesItsMind);
        // Added before the lift reaches the canvas, because OnEnable needs Children[0].
        var child = lift.Add(new Node());
        Engine.Canvas.Add(lift);
        Step(61);
        Assert.Equal(height, child.Y, 0.001f);
    }

    [Fact]
    public void Scaled_ones_stand_still_in_a_pause()
    {
        Time.IsPaused = true;
        Tween.MoveX(_node, 100, 0.5f);
        Tween.MoveY(_node, 100, 0.5f).Unscaled();
        Step(60);
        Assert.Equal(new Vector2(0, 100), _node.Position);
    }

    [Fact]
    public void Jolts_and_jumps_come_home()
    {
        Chance.Seed(1);
        Tween.Shake(_node, new(10), 0.5f);
        Step(10);
        Assert.NotEqual(default, _node.WorldPosition);
        Step(30);
        Assert.Equal(default, _node.WorldPosition);
        Tween.Jump(_node, new(60, 0), 30, 2, 1);
        // A quarter of the way: X is 15 of 60, and Y is at the top of the first of two hops, where
        // upwards is negative.
        Step(15);
        Assert.Equal(new Vector2(15, -30), new(MathF.Round(_node.X), MathF.Round(_node.Y)));
        Step(60);
        Tween.Punch(_node, new(0, 20), 0.3f);
        Tween.Path(Engine.Canvas.Add(new Node()), [new(10, 0), new(10, 10)], 1);
        Step(60);
        Assert.Equal(new Vector2(60, 0), _node.WorldPosition);
    }

    [Fact]
    public void Several_shakes_leave_a_node_where_others_move_it()
    {
        Tween.Shake(_node, new(10), 0.5f);
        Step(5);
        Tween.Shake(_node, new(10), 0.5f);
        Tween.PunchScale(_node, new(1), 0.2f);
        var killed = Tween.Punch(_node, new(9, 0), 1);
        Step(5);
        // Written in mid-shake: the jolts must sit on top of this value and not put back an older
        // one. The matrix includes them, so it differs from 100 now and returns to it once they
        // have ended.
        _node.X = 100; // a camera that follows somebody
        Step();
        var now = _node.Matrix.Translation;
        Assert.InRange(now.X, 50, 99.9f + 50);
        Assert.NotEqual(100, now.X);
        killed.Kill();
        Step(60);
        Assert.True(Vector2.Distance(new(100, 0), _node.Matrix.Translation) < 0.001f, $"{_node.Matrix}");
        Assert.Equal(1, _node.Matrix.M11, 0.001f);
    }

    [Fact]
    public void Chance_is_the_same_for_ever()
    {
        // Literal numbers guard the generator itself, not only its repeatability. The state is
        // taken after three draws, so putting it back repeats the fourth.
        Chance.Seed(1);
        uint[] first = [Chance.Next(), Chance.Next(), Chance.Next()];
        var state = Chance.State;
        int draw = Chance.Range(0, 1000);
        Chance.State = state;
        Assert.Equal(draw, Chance.Range(0, 1000));
        Assert.Equal([2442144158u, 3238099751u, 3819917871u], first);
        var small = new XorShift32(1);
        Assert.Equal([270369u, 67634689u], [small.Next(), small.Next()]);
    }

    [Fact]
    public void A_chain_takes_as_long_as_its_parts()
    {
        var node = Engine.Canvas.Add(new Node());
        int hops = 0;
        void Hop()
        {
            // The count rises before the target is worked out, so five jumps lead to 10, 20 and on
            // to 50, and the sixth call only counts.
            if (hops++ < 5)
                Tween.Jump(node, new(hops * 10, 0), 1, 1, 0.3f).OnComplete(Hop);
        }
        Hop();
        // After 89 frames the fifth jump is still under way and frame 90 must end it, so no hop
        // may lose a frame when a callback starts the next.
        Step(5 * 18 - 1);
        Assert.Equal(5, hops);
        Step();
        Assert.Equal((6, 50), (hops, node.X));
    }
}
