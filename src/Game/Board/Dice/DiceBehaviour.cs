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
    /// <param name="Roll">Degrees by which it turns towards its number. Until it does, it spins freely.</param>
    readonly record struct Bounce(float To, float Seconds, float Height, float Size, float Roll)
    {
        public float SizeAt(float part, float from) => part < 0.5f
            ? from + (Size - from) * Ease.OutQuart.At(part * 2) : Size + (DiceSize_Default - Size) * Ease.InQuart.At(part * 2 - 1);
    }

    const float Start = 0.25f;
    static readonly Bounce[] Bounces =
    [
        new(0, 0.7f, 260, 190, 0),
        new(-0.09375f, 0.45f, 70, 120, 0.45f * VerticalRotationAmount_BoundTwo),
        new(-0.1875f, 0.3f, 0, DiceSize_Default, LastRollingAmount),
    ];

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

    /// <summary>Rolls until a number lies on top and the player has seen it.</summary>
    /// <param name="from">Where it flies up from, on the canvas: the player has taken it from his hand. Null for one that nobody threw.</param>
    public async Task Roll(DiceKind kind, int number, Vector2? from)
    {
        IsActive = true;
        _obj.Show(kind == DiceKind.Lower);
        await Run(Tumble(number, from - new Vector2(Width, Height) / 2)).End;
        IsActive = false;
    }

    /// <param name="from">Seen from the middle.</param>
    IEnumerator<Wait> Tumble(int number, Vector2? from)
    {
        var sound = Director.I.Sound;

        // The number is known already. So each turn is reckoned backwards from how the die will lie in the end.
        var up = SolidDie.Up(number);
        var rollAxis = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, new(-Width, -Height, 0)));
        var spinAxis = Vector3.Normalize(new(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f), Chance.Range(0.2f, 1f)));
        float spin = Chance.Range(MinRollAmount, MaxRollAmount);
        float rolling = Bounces.Sum(static bounce => bounce.Roll), free = DelayTime_DoRotating + Bounces[0].Seconds;

        _shadow.IsActive = false;
        for (float time = 0; from is { } hand && time < DelayTime_BeforeRotating; time += Time.Delta)
        {
            float part = time / DelayTime_BeforeRotating;
            _obj.Size = new(DiceButton.Wide + (DiceSize_Initial - DiceButton.Wide) * part);
            _obj.Position = Vector2.Lerp(hand, GroundAt(Start), Ease.OutQuad.At(part)) - new Vector2(0, 4 * Throw * part * (1 - part));
            Turn(rolling, free + DelayTime_BeforeRotating - time);
            yield return Wait.Frame;
        }
        _shadow.IsActive = true;
        Place(Start, 0, DiceSize_Initial);
        sound.PlaySe(SeDefine.RollingDice, isLoop: true);
        for (float time = 0; time < DelayTime_DoRotating; time += Time.Delta)
        {
            Turn(rolling, free - time);
            yield return Wait.Frame;
        }
        sound.StopSe(SeDefine.RollingDice);
        sound.PlaySe(SeDefine.JumpTreasureChest);

        float at = Start, size = DiceSize_Initial;
        foreach (var bound in Bounces)
        {
            if (bound.Height == 0)
                sound.PlaySe(SeDefine.BouncingDice, bound.Seconds / 2); // half a turn leads over two edges
            for (float time = 0; time < bound.Seconds; time += Time.Delta)
            {
                float part = time / bound.Seconds;
                Place(at + (bound.To - at) * part, 4 * bound.Height * part * (1 - part), bound.SizeAt(part, size));
                Turn(rolling - bound.Roll * part, bound.Roll == 0 ? bound.Seconds - time : 0);
                yield return Wait.Frame;
            }
            (at, size) = (bound.To, DiceSize_Default);
            rolling -= bound.Roll;
            sound.PlaySe(SeDefine.BouncingDice);
        }
        Place(at, 0, DiceSize_Default);
        Turn(0, 0);
        yield return Wait.Seconds(StopDelayTime);

        // How far it is from its end: degrees that it still has to roll, seconds that it still has to spin.
        void Turn(float roll, float seconds) => _obj.Turn = Quaternion.Concatenate(
            Quaternion.Concatenate(up, Quaternion.CreateFromAxisAngle(rollAxis, -roll * MathF.PI / 180)),
            Quaternion.CreateFromAxisAngle(spinAxis, -seconds * spin * MathF.PI / 180));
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
