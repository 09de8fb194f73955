using Q8206.World.Sugoroku.UI;

/// <summary>The counters on top of a trip.</summary>
public class TripBarTests : GameTest
{
    readonly TripBar _bar;

    public TripBarTests() => _bar = Engine.Canvas.Add(new TripBar());

    [Fact]
    public void Two_gains_in_quick_succession_count_on_to_the_sum()
    {
        _bar.Gold.Set(1000);
        _bar.Gold.Add(500, 1);
        Step(30);
        long halfWay = _bar.Gold.Shown;
        Assert.InRange(halfWay, 1001, 1499);
        _bar.Gold.Add(-700, 1);
        Step(2);
        Assert.InRange(_bar.Gold.Shown, halfWay - 100, halfWay);
        Step(60);
        Assert.Equal(800, _bar.Gold.Shown);
    }

    [Theory] // what is heard: each level on the way up
    [InlineData(10, 45, "2", 0.75f, 2)]
    [InlineData(999, 0, "49", 0.95f, 0)]
    [InlineData(990, 45, "50", 1, 1)]
    [InlineData(1000, 5, "50", 1, 0)]
    [InlineData(1000, -30, "48", 0.5f, 0)]
    [InlineData(10, -45, "0", 0, 0)]
    public void Drive_fills_a_pencil_for_each_level(int before, int add, string level, float part, int heard)
    {
        int sounds = 0;
        Director.Sound.Played += se => sounds += se == SeDefine.MaxTensionGaugeEffect ? 1 : 0;
        _bar.Tension.Set(before);
        _bar.Tension.Add(add);
        Step(95);
        Assert.Equal((level, heard), (_bar.Tension.Find<Label>()!.Text, sounds));
        Assert.Equal(part, _bar.Tension.Find<Gauge>()!.Value, 0.001f);
    }
}
