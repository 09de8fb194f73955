/*
 * Checks how the counters for gold and drive move from the old value to the new one. Gains are
 * given to the bar, Step lets time pass, and the tests read what is shown.
 */
using Q8206.World.Sugoroku.UI;

/// <summary>The counters at the upper edge during a trip.</summary>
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
        // The count turns round from where it is, towards 1500 - 700 = 800. A jump to 1500 first
        // would leave this range.
        Assert.InRange(_bar.Gold.Shown, halfWay - 100, halfWay);
        Step(60);
        Assert.Equal(800, _bar.Gold.Shown);
    }

    const int Pencil = Define.RequiredExperience_LevelUpOne, Half = Pencil / 2, All = Define.MaxTotalExperience, Last = Define.SugorokuMaxLevel;

    [Theory] // the last number: one sound for each level on the way up
    [InlineData(Half, 2 * Pencil, 2, Half, 2)]
    [InlineData(All - 1, 0, Last - 1, Pencil - 1, 0)]
    [InlineData(All - Half, 2 * Pencil, Last, Pencil, 1)]
    [InlineData(All, 5, Last, Pencil, 0)]
    [InlineData(All, -Pencil - Half, Last - 2, Pencil - Half, 0)]
    [InlineData(Half, -2 * Pencil, 0, 0, 0)]
    public void Drive_fills_a_pencil_for_each_level(int before, int add, int level, int part, int heard)
    {
        // Half a pencil plus two crosses two levels, hence two sounds. Sums stay between 0 and
        // All, and the highest level shows a full pencil instead of an empty one.
        int sounds = 0;
        Director.Sound.Played += se => sounds += se == SeDefine.MaxTensionGaugeEffect ? 1 : 0;
        _bar.Tension.Set(before);
        _bar.Tension.Add(add);
        Step(95);
        Assert.Equal(($"{level}", heard), (_bar.Tension.Find<Label>()!.Text, sounds));
        Assert.Equal(part / (float)Pencil, _bar.Tension.Find<Gauge>()!.Value, 0.001f);
    }
}
