namespace Q8206.Util;

static class Coins
{
    const float Interval = 0.125f;

    /// <summary>The volume of all coins after the first.</summary>
    const float Others = 0.5f;

    /// <summary>Plays the sound of coins again and again while money is being counted.</summary>
    public static Routine RingCoins(this Node node, float seconds)
    {
        return node.Run(Ring());

        IEnumerator<Wait> Ring()
        {
            double start = Time.UnscaledNow;
            for (int i = 0; i * Interval <= seconds; i++)
            {
                yield return Wait.UnscaledSeconds((float)(start + i * Interval - Time.UnscaledNow)); // in time, however long a frame takes
                Director.I.Sound.PlaySe(SeDefine.GetGold)?.Fade(0, i == 0 ? 1 : Others, 0);
            }
        }
    }
}
