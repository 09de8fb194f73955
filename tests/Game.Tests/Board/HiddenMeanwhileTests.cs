/*
 * Checks that animations and values on the board are right again after their nodes were hidden,
 * used up or closed. The tests work on real scene nodes and move time on by hand, through Step,
 * Tap and the helper Moves, which compares a position before and after one engine step.
 */
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.UI;

/// <summary>Things on the board may be hidden while they move. When they come back, they have to go on as usual.</summary>
public class HiddenMeanwhileTests : BoardSceneTest
{
    static bool Moves(Func<Vector2> place)
    {
        var before = place();
        Engine.Current.Step();
        return place() != before;
    }

    [Fact]
    public void A_flag_sways_again_after_a_close_look()
    {
        Open(15, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        // The tap on a die brings up the number guides, whose first child is the flag.
        Tap(Engine.Canvas.Find<DiceButton>()!);
        var (flag, guides) = (All<SquareNumGuide>()[0].Children[0], All<MainUIManager>()[0].Guides);
        Assert.True(Moves(() => flag.Position));
        guides.IsHidden = true;
        Step(5);
        guides.IsHidden = false;
        Assert.True(Moves(() => flag.Position));
    }

    [Fact]
    public void The_arrows_of_the_date_stamp_move_whenever_they_can_be_used()
    {
        TakeThread();
        var stamp = Engine.Canvas.Add(new NumberSelectDialog());
        stamp.OpenDialog();
        Step(30);
        var (less, more) = (stamp.Children[0].Children.Single(node => node.Name == "Less"), Named("More"));
        Assert.True(Moves(() => more.Children[0].Position));
        // One tap fewer than there are numbers leads from the first to the last, where More can no
        // longer be used and Less has to move.
        for (int i = 1; i < NumberSelectScroll.Numbers; i++)
            Tap(more);
        Assert.Equal((false, true), (more.IsActive, Moves(() => less.Children[0].Position)));
        Tap(less);
        Assert.True(Moves(() => more.Children[0].Position));
    }

    /// <summary>When the question closes, the answer that was not chosen is still hopping.</summary>
    [Fact]
    public void Both_answers_of_a_bet_stay_at_one_height_however_often_it_is_asked()
    {
        TakeThread();
        var bet = Engine.Canvas.Add(new HighAndLowDialog());
        for (int i = 0; i < 4; i++)
        {
            // The question is not awaited, since its answer is the tap further down in the same
            // round.
            bet.SetChoicesButton().Forget();
            // Compared before the next step, so that a height left over from the hopping of the
            // last round would show.
            Assert.Equal(Named("High").Y, Named("Low").Y);
            Step(50);
            Tap(Named("High"));
            Step(20);
        }
    }

    /// <summary>During a lesson the stamps are hidden, as the person who speaks is in their place.</summary>
    [Fact]
    public void A_stamp_that_was_hidden_during_a_change_shows_the_new_values()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        var (chara, stamp) = (board.Data.CharaList.Values.First(), Engine.Canvas.Find<CharacterInfoMini>()!);
        board.Data.AddBuff([new() { Id = (int)BuffType.RatioMaxHp, ValueF = 0.9f, IsInfinity = 1 }]);
        Step(10);
        // Makes sure that the change was being shown when the stamp is hidden; otherwise its
        // absence below would prove nothing.
        Assert.NotNull(stamp.Find<LevelUpInfoMini>());
        board.UI.SwitchDisplay_CharaInfoMini(false);
        board.UI.SwitchDisplay_CharaInfoMini(true);
        Assert.Null(stamp.Find<LevelUpInfoMini>());
        // The buff has changed the maximum, so the gauge must be measured against the new one. The
        // cast keeps the division from being cut to a whole number.
        Assert.Equal(chara.WorldSave.Hp / (float)board.Data.MaxHp(chara), stamp.Find<LifeGauge>()!.Value);
    }
}
