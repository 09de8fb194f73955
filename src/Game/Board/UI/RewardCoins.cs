namespace Q8206.World.Sugoroku.Util;

/// <summary>Coins that burst from the team and fly to the counter.</summary>
public sealed class RewardCoins : Node
{
    const int Count = 10;
    const float DelayInterval = 0.05f, MinSpreadingRange = 60, MaxSpreadingRange = 120;
    const float SpreadingTime = 0.5f, StoppingTime = 0.2f, FocusingTime = 0.6f;

    const float GoldUIReflectionStartTime = 0.85f;

    readonly Pool<Image> _pool;

    public RewardCoins()
    {
        Name = "RewardCoins";
        Fill();
        _pool = new(() => Add(new Image("ui/icon/gold") { Size = new(48), Pivot = new(0.5f), IsActive = false }), null, static coin => coin.IsActive = false);
    }

    /// <summary>Ends when the counter can begin to count them, while they still fly.</summary>
    public Task Fly(Vector2 from, Vector2 to)
    {
        for (int i = 0; i < Count; i++)
        {
            var coin = _pool.Get();
            float way = Chance.Range(MinSpreadingRange, MaxSpreadingRange), angle = Chance.Range(0, 360) * MathF.PI / 180;
            var burst = from + way * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            // This node waits, not the coin: a coin is hidden until then, and hidden nodes play no tweens.
            After(i * DelayInterval, () =>
            {
                coin.IsActive = true;
                coin.Position = from;
                Tween.Sequence(coin).Append(Tween.Move(coin, burst, SpreadingTime).Ease(Ease.OutQuad)).Interval(StoppingTime)
                    .Append(Tween.Move(coin, to, FocusingTime).Ease(Ease.OutExpo)).OnComplete(() => _pool.Release(coin));
            });
        }
        return this.PauseScaled(GoldUIReflectionStartTime);
    }
}
