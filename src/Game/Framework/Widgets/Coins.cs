namespace Q8206.Util;

static class Coins
{
    const float Interval = 0.125f;

    /// <summary>How loud those are that follow the first.</summary>
    const float Others = 0.5f;

    /// <summary>Coins ring one after the other while money is counted.</summary>
    public static Routine RingCoins(this Node node, float seconds)
    {
        return node.Run(Ring());

        IEnumerator<Wait> Ring()
        {
            for (int i = 0; i * Interval <= seconds; i++)
            {
                Director.I.Sound.PlaySe(SeDefine.GetGold)?.Fade(0, i == 0 ? 1 : Others, 0);
                yield return Wait.UnscaledSeconds(Interval);
            }
        }
    }
}
