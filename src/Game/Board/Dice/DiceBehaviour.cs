namespace Q8206.World.Sugoroku.Dice;

/// <summary>The die that tumbles over the board: it spins, bounces twice, rolls once more and lies there with its number on top.</summary>
public sealed class DiceBehaviour : Node
{
    const float DelayTime_BeforeRotating = 0.5f, DelayTime_DoRotating = 0.35f, StopDelayTime = 0.3f;

    /// <summary>Degrees a second of the free spin.</summary>
    const float MinRollAmount = 1440, MaxRollAmount = 2160;

    const float VerticalRotationAmount_BoundTwo = 900, LastRollingAmount = 180;
    const float DiceSize_Initial = 140, DiceSize_Default = 80;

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
    /// <param name="action">Runs when the player has seen it.</param>
    public void Roll(DiceKind kind, int number, bool needBeforeRotatingDelay, Action action)
    {
        IsActive = true;
        _obj.Show(kind == DiceKind.Lower);
        _obj.IsActive = _shadow.IsActive = false;
        Run(Tumble(number, needBeforeRotatingDelay, action));
    }

    IEnumerator<Wait> Tumble(int number, bool needBeforeRotatingDelay, Action action)
    {
        if (needBeforeRotatingDelay)
            yield return Wait.Seconds(DelayTime_BeforeRotating);
        var sound = Director.I.Sound;
        _obj.IsActive = _shadow.IsActive = true;

        // The way back from where it will lie: a last half turn, the whirl of the second bounce, and before that it spins freely.
        var up = SolidDie.Up(number);
        var rollAxis = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, new(-Width, -Height, 0)));
        var spinAxis = Vector3.Normalize(new(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f), Chance.Range(0.2f, 1f)));
        float spin = Chance.Range(MinRollAmount, MaxRollAmount);
        float whirl = VerticalRotationAmount_BoundTwo * Bounces[1].Seconds, free = DelayTime_DoRotating + Bounces[0].Seconds;

        Place(Start, 0, DiceSize_Initial);
        sound.PlaySe(SeDefine.RollingDice, isLoop: true);
        for (float time = 0; time < DelayTime_DoRotating; time += Time.Delta)
        {
            Turn(LastRollingAmount + whirl, (free - time) * spin);
            yield return Wait.Frame;
        }
        sound.StopSe(SeDefine.RollingDice);
        sound.PlaySe(SeDefine.JumpTreasureChest);

        float from = Start, size = DiceSize_Initial;
        for (int i = 0; i < Bounces.Length; i++)
        {
            var bound = Bounces[i];
            if (bound.Height == 0)
                sound.PlaySe(SeDefine.BouncingDice, bound.Seconds / 2); // half a turn leads over two edges
            for (float time = 0; time < bound.Seconds; time += Time.Delta)
            {
                float part = time / bound.Seconds;
                Place(from + (bound.To - from) * part, 4 * bound.Height * part * (1 - part), part < 0.5f
                    ? size + (bound.Size - size) * Ease.OutQuart.At(part * 2) : bound.Size
                        + (DiceSize_Default - bound.Size) * Ease.InQuart.At(part * 2 - 1));
                Turn(i == 0 ? LastRollingAmount + whirl : i == 1 ? LastRollingAmount + whirl * (1 - part) : LastRollingAmount * (1 - part), i == 0
                    ? (bound.Seconds - time) * spin : 0);
                yield return Wait.Frame;
            }
            (from, size) = (bound.To, DiceSize_Default);
            sound.PlaySe(SeDefine.BouncingDice);
        }
        Place(from, 0, DiceSize_Default);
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

    void Place(float at, float height, float size)
    {
        var ground = new Vector2(Width, Height) * at;
        _obj.Size = new(size);
        _obj.Position = ground - new Vector2(0, height);
        _shadow.Position = ground + new Vector2(6, DiceSize_Default * 0.6f);
        _shadow.Scale = new(size / DiceSize_Default * (1 - height / 700));
    }
}
