namespace Q8206.World.Sugoroku.UI;

/// <summary>One reel. It runs downwards for eleven cells or more, swings a little too far, and rests on the one that was drawn.</summary>
/// <param name="reelNum">Each runs one cell longer than the one to its left.</param>
/// <param name="contentSpace">From one cell to the next.</param>
/// <param name="kinds">How many different cells there are.</param>
/// <param name="cell">Makes one of them; its pivot stands in the middle of its place.</param>
public sealed class MoveReelScroll(int reelNum, float contentSpace, int kinds, Func<int, Node> cell) : Mask
{
    const int SurplusItemNum = 3, BaseRotateNum = 11;
    const float ReelSpeedRate = 7.5f, ReelBackSpeedRate = 0.6f;

    /// <summary>How long the player looks at where it rests.</summary>
    public const float RollEndInterval = 1;

    Node? _strip;

    /// <summary>The cells from top to bottom, by number; the prize is the fourth. No two neighbours are alike.</summary>
    public static int[] Symbols(int reelNum, int prize, int kinds)
    {
        var symbols = new int[SurplusItemNum + BaseRotateNum + reelNum + SurplusItemNum + 1];
        symbols[SurplusItemNum] = prize;
        for (int i = SurplusItemNum - 1; i >= 0; i--)
            symbols[i] = Other(symbols[i + 1]);
        for (int i = SurplusItemNum + 1; i < symbols.Length; i++)
            symbols[i] = Other(symbols[i - 1]);
        return symbols;

        int Other(int neighbour) => Chance.Range(0, kinds) is var drawn && drawn == neighbour ? (drawn + 1) % kinds : drawn;
    }

    /// <summary>Puts cells on it, so that it will stop on this one.</summary>
    public void Init(int prize)
    {
        _strip?.Destroy();
        _strip = Add(new Node { Anchor = new(0.5f) });
        foreach (var (i, symbol) in Symbols(reelNum, prize, kinds).Index())
            _strip.Add(cell(symbol)).Position = new(0, i * contentSpace);
        Place(0);
    }

    /// <summary>Shows the strip after it has run so far. It begins with its last cells and ends with its first.</summary>
    void Place(float way) => _strip!.Y = way - (SurplusItemNum + BaseRotateNum + reelNum) * contentSpace;

    /// <summary>Ends when it rests.</summary>
    public Task StartRolling() => Run(Roll()).End;

    IEnumerator<Wait> Roll()
    {
        var sound = Director.I.Sound;
        float speed = MathF.Floor(contentSpace / ReelSpeedRate), goal = (BaseRotateNum + reelNum) * contentSpace, way = 0;
        // One after the other, or they would sound like one that is much too loud.
        sound.PlaySe(SeDefine.SlotReelsSnipping, delayTime: 0.02f * reelNum, isLoop: true);
        while (way < goal + contentSpace / 3)
        {
            Place(way += speed);
            yield return Wait.Frame;
        }
        sound.StopSe(SeDefine.SlotReelsSnipping);
        sound.PlaySe(SeDefine.SlotStop);
        while (way > goal)
        {
            Place(way = MathF.Max(way - speed * ReelBackSpeedRate, goal));
            yield return Wait.Frame;
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!Director.IsNull)
            Director.I.Sound.StopSe(SeDefine.SlotReelsSnipping);
    }
}
