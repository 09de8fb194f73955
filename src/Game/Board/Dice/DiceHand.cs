using Q8206.World.Sugoroku.UI;

namespace Q8206.World.Sugoroku.Dice;

/// <summary>
/// The cutting mat at the foot of the screen, with the dice to choose from. They slide in along a curve; while the board is busy they are
/// gone and the mat lies lower.
/// </summary>
public sealed class DiceHand : Node, IOverBoard
{
    const float DelayTime_Exit = 0.1f, DelayBetweenDice_Enter = 0.25f, DelayBetweenDice_Exit = 0.1f;

    /// <summary>Seconds a unit of the track.</summary>
    const float DiceMoveCoef = 0.0005f;

    /// <summary>
    /// After a fight the dice lie where the buttons of skills were a moment ago. They cannot be tapped for so long, since a finger may still be at
    /// it.
    /// </summary>
    const float AfterFight = 0.6f;

    const float StopDice_MoveTime = 0.3f;
    const int StopDice_MoveCount = 10;
    static readonly Vector2 StopDice_MaxMove = new(10, 0);

    const float Tall = 252, SunkBy = 110, SinkTime = 0.25f, CoverTime = 0.15f;

    /// <summary>From the left to the right edge. The origin is the middle of the mat; y points up.</summary>
    static readonly Vector2[] DiceLocusPos = [new(-390, 110), new(-220, 50), new(-160, 20), new(-75, 10), new(0, 0), new(75, 10), new(160, 20),
        new(220, 50), new(390, 110)];

    static readonly int[] DicePos_Three = [2, 4, 6], DicePos_Four = [1, 3, 5, 7];

    readonly Func<Vector2> _team;
    readonly Node _mat, _dice;
    readonly List<DiceButton> _buttons = [];
    Routine? _slide;
    Action<int>? _take;
    bool _isAfterFight = Director.I.Scene.OldScene is [SceneName.Battle, ..];

    /// <param name="team">Where the team is seen now, on the canvas.</param>
    public DiceHand(Func<Vector2> team)
    {
        _team = team;
        Anchors = (Vector2.UnitY, Vector2.One);
        Size = new(0, Tall);
        Position = new(0, -Tall);
        BlocksTouches = true; // also where the mat is still to rise: who is early for a die does not want to look around
        _mat = Add(new Drawn(DrawMat) { Anchors = (Vector2.Zero, Vector2.UnitX), Size = new(0, Tall + 50), Y = SunkBy });
        _dice = _mat.Add(new Node { Anchor = new(0.5f, 0), Position = new(0, 136) });
    }

    Vector2 IOverBoard.Low => new(0, Tall);

    public IReadOnlyList<DiceButton> Buttons => _buttons;

    /// <summary>Where the last die lay that the player has taken, on the canvas.</summary>
    public Vector2 Taken { get; private set; }

    /// <summary>A die was marked; null when none is any more.</summary>
    public event Action<DiceKind?>? Marked;

    static void DrawMat(Sketch sketch, SKRect box)
    {
        sketch.Piece(new SKRect(-4, 0, box.Right + 4, box.Bottom + 30), 26, 1, Palette.Green, shade: 0);
        var line = Palette.Tint(Palette.Green, .16f);
        for (int x = 40; x < box.Right; x += 40)
            sketch.Line(x, 24, x, box.Bottom, line, x % 200 == 0 ? 4 : 2);
        for (int y = 24; y < box.Bottom; y += 40)
            sketch.Line(14, y, box.Right - 14, y, line, 2);
        sketch.Stroke($"M14 {box.Bottom + 10}V28q0 -16 16 -16H{box.Right - 30}q16 0 16 16V{box.Bottom + 10}", Palette.Tint(Palette.Green, .5f), 3);
        sketch.Stroke($"O{box.Right - 74} 210 22O{box.Right - 34} 206 22", Palette.Tint(Palette.Green, .22f), 5); // somebody put his mug down twice
        for (int x = 40; x < box.Right - 20; x += 8)
            sketch.Line(x, 12, x, x % 40 == 0 ? 22 : 17, Palette.Tint(Palette.Green, .5f), 2);
    }

    /// <summary>Raises the mat for something that the player chooses, or sinks it.</summary>
    public void Raise(bool isUp)
    {
        Tween.Kill(_mat);
        Tween.MoveY(_mat, isUp ? 0 : SunkBy, SinkTime).Ease(isUp ? Ease.OutBack : Ease.InOutQuad, 0.8f);
    }

    /// <summary>Takes the dice out of sight while a question lies over them: their numbers would peep out below it.</summary>
    public void Cover(bool isCovered)
    {
        Tween.Kill(_dice);
        Tween.Fade(_dice, isCovered ? 0 : 1, CoverTime).Unscaled();
    }

    /// <summary>The dice lie there only to be looked at.</summary>
    public bool IsPresented { get; private set; }

    /// <summary>Lets the hand slide in to be looked at.</summary>
    /// <param name="isRight">It comes back from the left, where it went when the player did something else.</param>
    public Task Present(IReadOnlyList<DiceKind> hand, bool isRight = false)
    {
        IsPresented = true;
        return SlideIn(hand, isRight);
    }

    /// <summary>
    /// Lets the hand slide in, unless it lies there already, and answers with the place of the die that the player takes. By then nothing can be
    /// touched and the hand slides out again.
    /// </summary>
    /// <param name="only">The place of the one die that can be taken; it is marked for him.</param>
    /// <param name="isRight">As with <see cref="Present"/>.</param>
    public async Task<int> Choose(IReadOnlyList<DiceKind> hand, int? only = null, bool isRight = false)
    {
        if (!IsPresented)
            await SlideIn(hand, isRight);
        IsPresented = false;
        foreach (var button in _buttons)
            button.IsEnable = only is null || button.Index == only;
        if (only is { } place)
            Mark(_buttons[place]);
        return await this.Await<int>(take => _take = take);
    }

    Task SlideIn(IReadOnlyList<DiceKind> hand, bool isRight)
    {
        while (_buttons.Count > hand.Count)
        {
            _buttons[^1].Destroy();
            _buttons.RemoveAt(_buttons.Count - 1);
        }
        while (_buttons.Count < hand.Count)
        {
            var button = _dice.Add(new DiceButton(_buttons.Count));
            button.SetClick(() => Tap(button));
            _buttons.Add(button);
        }
        for (int i = 0; i < hand.Count; i++)
            _buttons[i].Kind = hand[i];
        Raise(true);
        _slide?.Stop();
        return (_slide = Run(Slide(isEnter: true, isRight: isRight))).End;
    }

    /// <summary>The player does something else first.</summary>
    public void Leave()
    {
        Unmark();
        Go(taken: null);
    }

    public void Unmark() => Mark(null);

    public DiceKind? MarkedKind => _buttons.Find(static button => button.IsSelected)?.Kind;

    void Tap(DiceButton button)
    {
        if (!button.IsSelected)
        {
            Mark(button);
            return;
        }
        try
        {
            button.IsSelected = false;
            Taken = button.Middle;
            if (DiceManager.IsFixedDice(button.Kind))
                button.Fly(_team() - new Vector2(0, SunkBy)); // the mat sinks meanwhile
            else
                button.IsActive = false; // from here on it tumbles
            Go(taken: button);
        }
        finally
        {
            _take?.Invoke(button.Index); // the die counts, however it looks on its way
        }
    }

    /// <summary>The whole hand goes at once: nobody takes two dice.</summary>
    void Go(DiceButton? taken)
    {
        foreach (var other in _buttons)
            other.IsEnable = false;
        _slide?.Stop();
        _slide = Run(Slide(isEnter: false, taken));
        Raise(false);
    }

    /// <summary>Marks one die, or none.</summary>
    void Mark(DiceButton? button)
    {
        foreach (var other in _buttons)
            other.IsSelected = other == button;
        Marked?.Invoke(button?.Kind);
    }

    /// <param name="isEnter">The hand slides in, otherwise out.</param>
    /// <param name="isRight">It comes from the left, the last die first.</param>
    IEnumerator<Wait> Slide(bool isEnter, DiceButton? taken = null, bool isRight = false)
    {
        foreach (var button in _buttons)
            button.IsEnable = false;
        if (isEnter)
            foreach (var button in _buttons)
                button.IsActive = false;
        else
            yield return Wait.Seconds(DelayTime_Exit);
        float last = 0;
        for (int i = 0; i < _buttons.Count; i++)
        {
            var button = _buttons[isRight ? _buttons.Count - 1 - i : i];
            if (button == taken || !isEnter && !button.IsActive)
                continue;
            last = Send(button, isEnter, isRight);
            Director.I.Sound.PlaySe(SeDefine.NewDiceRefill);
            if (i < _buttons.Count - 1)
                yield return Wait.Seconds(isEnter ? DelayBetweenDice_Enter : DelayBetweenDice_Exit);
        }
        if (!isEnter)
            yield break;
        yield return Wait.Seconds(_isAfterFight ? last + AfterFight : last);
        _isAfterFight = false;
    }

    /// <summary>Sends a die along the track, from an edge to its place or from there to the left, and answers how long that takes.</summary>
    float Send(DiceButton button, bool isEnter, bool isRight)
    {
        int slot = (_buttons.Count == 4 ? DicePos_Four : DicePos_Three)[button.Index];
        var (from, to) = isEnter ? (isRight ? 0 : DiceLocusPos.Length - 1, slot) : (slot, 0);
        int step = Math.Sign(to - from);
        button.IsActive = true;
        Tween.Kill(button);
        button.DiceMoveAnimation(false);
        button.Position = PlaceOf(from);
        var way = Tween.Sequence(button);
        float seconds = 0;
        for (int at = from; at != to; at += step)
        {
            float time = Vector2.Distance(PlaceOf(at), PlaceOf(at + step)) * DiceMoveCoef;
            way.Append(Tween.Move(button, PlaceOf(at + step), time).Ease(Ease.Linear));
            seconds += time;
        }
        way.OnComplete(() =>
        {
            button.IsActive = isEnter;
            if (isEnter)
                Tween.Punch(button, StopDice_MaxMove, StopDice_MoveTime, StopDice_MoveCount).OnComplete(() => button.DiceMoveAnimation(true));
        });
        return seconds;
    }

    /// <summary>The ends of the track lie beyond the edges of any window.</summary>
    Vector2 PlaceOf(int point) => DiceLocusPos[point] * new Vector2(point is 0 or 8 ? MathF.Max(1, Width / Canvas.Least.X) : 1, -1);
}
