using Q8206.Definition;
using Stage;

namespace Q8206.Util;

static class Coins
{
    const float Interval = 0.125f;

    /// <summary>Coins ring one after the other while money is counted.</summary>
    public static Routine RingCoins(this Node node, float seconds)
    {
        return node.Run(Ring());

        IEnumerator<Wait> Ring()
        {
            for (int i = 0; i * Interval <= seconds; i++)
            {
                Director.I.Sound.PlaySe(SeDefine.GetGold);
                yield return Wait.UnscaledSeconds(Interval);
            }
        }
    }
}
