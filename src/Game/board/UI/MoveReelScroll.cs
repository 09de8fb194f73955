using Q8206.Definition;
using Stage;

namespace Q8206.World.Sugoroku.Util;

/// <summary>
/// One reel. Its cells roll down, later reels for longer; it goes a little too far and swings back, and then the cell that was drawn stands
/// in the middle.
/// </summary>
/// <param name="reelNum">From 0, left to right.</param>
/// <param name="pitch">From one cell to the next.</param>
/// <param name="cell">Makes a cell with one of the symbols; its own middle is its place.</param>
public sealed class MoveReelScroll(int reelNum, float pitch, int symbols, Func<int, Node> cell) : Mask
{
    const int SurplusItemNum = 3, BaseRotateNum = 11;
    const float ReelSpeedRate = 7.5f, ReelBackSpeedRate = 0.6f;

    Node? _baseRect;

    /// <summary>A new play: the winner lies ready above, and no two neighbours are alike.</summary>
    public void Init(int winItem)
    {
        DestroyChildren();
        _baseRect = Add(new Node { Anchor = new(0.5f) });
        int count = BaseRotateNum + reelNum + 2 * SurplusItemNum + 1;
        var shown = new int[count];
        shown[SurplusItemNum] = winItem;
        for (int i = SurplusItemNum - 1; i >= 0; i--)
            shown[i] = Other(shown[i + 1]);
        for (int i = SurplusItemNum + 1; i < count; i++)
            shown[i] = Other(shown[i - 1]);
        for (int i = 0; i < count; i++)
            _baseRect.Add(cell(shown[i])).Position = new(0, i * pitch);
        _baseRect.Y = -(count - SurplusItemNum - 1) * pitch;

        int Other(int last) => Chance.Range(0, symbols) is var drawn && drawn == last ? (drawn + 1) % symbols : drawn;
    }

    /// <param name="onStop">Runs when it stands still.</param>
    public void StartRolling(Action onStop) => Run(Roll(onStop));

    IEnumerator<Wait> Roll(Action onStop)
    {
        var sound = Director.I.Sound;
        float speed = MathF.Floor(pitch / ReelSpeedRate), rest = -SurplusItemNum * pitch, end = rest + pitch / 3;
        sound.PlaySe(SeDefine.SlotReelsSnipping, isLoop: true);
        while (_baseRect!.Y < end)
        {
            _baseRect.Y += speed;
            yield return Wait.Frame;
        }
        sound.StopSe(SeDefine.SlotReelsSnipping);
        sound.PlaySe(SeDefine.SlotStop);
        while (_baseRect.Y > rest)
        {
            _baseRect.Y = MathF.Max(_baseRect.Y - speed * ReelBackSpeedRate, rest);
            yield return Wait.Frame;
        }
        onStop();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!Director.IsNull)
            Director.I.Sound.StopSe(SeDefine.SlotReelsSnipping);
    }
}
