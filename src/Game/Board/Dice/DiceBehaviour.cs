namespace Q8206.World.Sugoroku.Dice;

/// <summary>The die that tumbles over the board: it spins, bounces twice, rolls once more and lies there with its number on top.</summary>
public sealed class DiceBehaviour : Node
{
    const float DelayTime_BeforeRotating = 0.5f, DelayTime_DoRotating = 0.35f, StopDelayTime = 0.3f;

    /// <summary>Degrees a second of the free spin.</summary>
    const float MinRollAmount = 1440, MaxRollAmount = 2160;

    const float VerticalRotationAmount_BoundTwo = 900, LastRollingAmount = 180;
    const float DiceSize_Initial = 140, DiceSize_Default = 80;

    /// <summary>How high it flies on the way from the hand.</summary>
    const float Throw = 60;

    /// <summary>A piece of its way.</summary>
    /// <param name="To">From the middle of the screen, as parts of its width and height.</param>
    /// <param name="Height">How high it jumps, in units.</param>
    /// <param name="Size">How large it gets on the way.</param>
    readonly record struct Bounce(float To, float Seconds, float Height, float Size);

    const float Start = 0.25f;
    static readonly Bounce[] Bounces = [new(0, 0.7f, 260, 190), new(-0.09375f, 0.45f, 70, 120), new(-0.1875f, 0.3f, 0, DiceSize_Default)];

    readonly Drawn _shadow;
    readonly SolidDie _obj;

    public DiceBehaviour()
    {
        Name = "RollingDie";
        Fill();
        _shadow = Add(new Drawn(static (sketch, box) => sketch.Fill($"O{box.MidX} {box.MidY} 48 12", Palette.Ink.WithAlpha(70)))
        {
            Size = new(96, 24), Pivot = new(0.5f), Anchor = new(0.5f),
        });
        _obj = Add(new SolidDie { Anchor = new(0.5f) });
        IsActive = false;
    }

    /// <summary>The number that lies on top.</summary>
    public int Top => _obj.Top;

    /// <summary>Rolls until a number lies on top.</summary>
    /// <param name="from">Where it flies up from, on the canvas: the player has taken it from his hand. Null for one that nobody threw.</param>
    /// <param name="action">Runs when the player has seen it.</param>
    public void Roll(DiceKind kind, int number, Vector2? from, Action action)
    {
        IsActive = true;
        _obj.Show(kind == DiceKind.Lower);
        Run(Tumble(number, from - new Vector2(Width, Height) / 2, action));
    }

    /// <param name="from">Seen from the middle.</param>
    IEnumerator<Wait> Tumble(int number, Vector2? from, Action action)
    {
        var sound = Director.I.Sound;

        // The way back from where it will lie: a last half turn, the whirl of the second bounce, and before that it spins freely.
        var up = SolidDie.Up(number);
        var rollAxis = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, new(-Width, -Height, 0)));
        var spinAxis = Vector3.Normalize(new(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f), Chance.Range(0.2f, 1f)));
        float spin = Chance.Range(MinRollAmount, MaxRollAmount);
        float whirl = VerticalRotationAmount_BoundTwo * Bounces[1].Seconds, free = DelayTime_DoRotating + Bounces[0].Seconds;

        _shadow.IsActive = false;
        for (float time = 0; from is { } hand && time < DelayTime_BeforeRotating; time += Time.Delta)
        {
            float part = time / DelayTime_BeforeRotating;
            _obj.Size = new(DiceButton.Wide + (DiceSize_Initial - DiceButton.Wide) * part);
            _obj.Position = Vector2.Lerp(hand, GroundAt(Start), Ease.OutQuad.At(part)) - new Vector2(0, 4 * Throw * part * (1 - part));
            Turn(LastRollingAmount + whirl, (free + DelayTime_BeforeRotating - time) * spin);
            yield return Wait.Frame;
        }
        _shadow.IsActive = true;
        Place(Start, 0, DiceSize_Initial);
        sound.PlaySe(SeDefine.RollingDice, isLoop: true);
        for (float time = 0; time < DelayTime_DoRotating; time += Time.Delta)
        {
            Turn(LastRollingAmount + whirl, (free - time) * spin);
            yield return Wait.Frame;
        }
        sound.StopSe(SeDefine.RollingDice);
        sound.PlaySe(SeDefine.JumpTreasureChest);

        float at = Start, size = DiceSize_Initial;
        for (int i = 0; i < Bounces.Length; i++)
        {
            var bound = Bounces[i];
            if (bound.Height == 0)
                sound.PlaySe(SeDefine.BouncingDice, bound.Seconds / 2); // half a turn leads over two edges
            for (float time = 0; time < bound.Seconds; time += Time.Delta)
            {
                float part = time / bound.Seconds;
                Place(at + (bound.To - at) * part, 4 * bound.Height * part * (1 - part), part < 0.5f
                    ? size + (bound.Size - size) * Ease.OutQuart.At(part * 2) : bound.Size
                        + (DiceSize_Default - bound.Size) * Ease.InQuart.At(part * 2 - 1));
                Turn(i == 0 ? LastRollingAmount + whirl : i == 1 ? LastRollingAmount + whirl * (1 - part) : LastRollingAmount * (1 - part), i == 0
                    ? (bound.Seconds - time) * spin : 0);
                yield return Wait.Frame;
            }
            (at, size) = (bound.To, DiceSize_Default);
            sound.PlaySe(SeDefine.BouncingDice);
        }
        Place(at, 0, DiceSize_Default);
        Turn(0, 0);
        yield return Wait.Seconds(StopDelayTime);
        IsActive = false;
        action();

        void Turn(float rolling, float spinning) => _obj.Turn = Quaternion.Concatenate(
            Quaternion.Concatenate(up, Quaternion.CreateFromAxisAngle(rollAxis, -rolling * MathF.PI / 180)),
            Quaternion.CreateFromAxisAngle(spinAxis, -spinning * MathF.PI / 180));
    }

    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Director.I.Sound.StopSe(SeDefine.RollingDice);
    }

    Vector2 GroundAt(float part) => new Vector2(Width, Height) * part;

    void Place(float at, float height, float size)
    {
        var ground = GroundAt(at);
        _obj.Size = new(size);
        _obj.Position = ground - new Vector2(0, height);
        _shadow.Position = ground + new Vector2(6, DiceSize_Default * 0.6f);
        _shadow.Scale = new(size / DiceSize_Default * (1 - height / 700));
    }
}
