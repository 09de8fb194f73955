/*
 * Checks how long a bought pass speeds up fights. Begin sets a false real clock and the age of the
 * pass, then adds the button, which reports its speed to _speed. The tests move the clock, step
 * the engine and read the speed.
 */
using Q8206.World.Battle;
using Q8206.World.Battle.UI;
using Q8206.World.Data;

namespace Game.Tests.Battle;

/// <summary>How fast the player watches fights, and for how long.</summary>
public class SpeedTests : GameTest
{
    const long Now = 1_900_000_000;

    float _speed = 1;
    double _real;

    /// <summary>
    /// Takes the age of the pass in seconds, with the fastest speed already chosen.
    /// </summary>
    void Begin(long ago)
    {
        Time.RealSource = () => _real;
        Director.Time.Synchronise(Now);
        DataStore.User.SetBattleSpeedUpTime(Now - ago);
        DataStore.World.SetBattleSpeed(BattleSpeed.VeryFast);
        var trip = new RunState { WorldId = 1, StageId = 1, BattleData = new([1], [1], 0, 0, 7, 0, false, false, false) };
        var fight = new Fight(new(BakedBoards.Tables, trip), BakedBoards.Figures, new(1), new SingleRandom(1), new UnseenFight());
        Engine.Canvas.Add(new ChangeSpeedButton(fight, speed => _speed = speed)).Begin();
    }

    [Fact]
    public void The_pass_runs_out_behind_an_open_menu_and_leaves_the_usual_speed()
    {
        Begin(Define.BattleSpeedUpEffectTime - 1);
        Assert.Equal(1.7f, _speed);
        Time.IsPaused = true;
        // The pass had one second left. It must run out in real time although game time is paused.
        _real += 1;
        Step(31);
        Assert.Equal((1f, BattleSpeed.Normal), (_speed, DataStore.World.GetBattleSpeed()));
        Assert.True(Time.IsPaused);
    }

    [Fact]
    public void A_pass_that_is_over_gives_no_speed()
    {
        // A pass exactly as old as its limit is already over.
        Begin(Define.BattleSpeedUpEffectTime);
        Step(31);
        Assert.Equal(1, _speed);
    }
}
