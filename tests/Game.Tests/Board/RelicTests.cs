/*
 * Checks when relics act and how strongly, mostly by playing the same short turn with and without
 * the relic and comparing what was told. Live prepares state, hand, road and answers for a Moment
 * and returns the cues as lines of text, with lines on experience and skill added. The expected
 * numbers are taken from the relic tables, so a change of balance need not break the tests. The
 * later tests cover limits, the end of a bonus, shared draws and relics that act together.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static DiceKind;
using static HiddenTreasureEvent;

public class RelicTests : BagTest
{
    /// <summary>The moments at which relics can act.</summary>
    public enum Moment
    {
        /// <summary>
        /// Live turns these into a situation. A value without a case of its own there gets the dice
        /// 1, 2 and 3, a quiet road and a throw of the first die.
        /// </summary>
        TripBegins, TurnEnds, HurtTurnEnds, HurtUsesItem, DieOfFive, OpenDie, PlainSquare, Pins, FightBegins, BossWaits, TeamContinued, ThreeOfAKind,
        BonnieWalksAlong,
    }

    static int Gold => Tables.SugorokuWorldMaster[(1, 1)].BaseGold;

    static MasterHiddenTreasureData Row(HiddenTreasureEvent relic) => Tables.HiddenTreasureMaster[(int)relic];

    /// <summary>What a team with the relic has or sees more than one without it. Words in capitals stand for the relic's numbers.</summary>
    [Theory]
    [InlineData(InitialItem_DiceRafting, Moment.TripBegins, "item 77")]
    [InlineData(InitialItem_DicePlus, Moment.TripBegins, "item 81")]
    [InlineData(InitialItem_DrawingWhistle, Moment.TripBegins, "item 76")]
    [InlineData(InitialItem_HealRank2, Moment.TripBegins, "item 65")]
    [InlineData(InitialItem_HealRank1, Moment.TripBegins, "item 64")]
    [InlineData(InitialItem_HealRank3, Moment.TripBegins, "item 66")]
    [InlineData(InitialItem_BuffAttack, Moment.TripBegins, "item 84")]
    [InlineData(InitialItem_BuffCritical, Moment.TripBegins, "item 85")]
    [InlineData(InitialItem_BuffMaxHp, Moment.TripBegins, "item 83")]
    [InlineData(InitialBuff_AddDice, Moment.TripBegins, "DicePlus +1, 4 dice")]
    [InlineData(InitialBuff_CompensatoryAttack, Moment.TripBegins, "RatioAttack +SHARE, RatioMaxHp -ALSO")]
    [InlineData(InitialBuff_CompensatoryMaxHP, Moment.TripBegins, "RatioMaxHp +SHARE, RatioAttack -ALSO")]
    [InlineData(InitialOther_Tension01, Moment.TripBegins, "experience AMOUNT")]
    [InlineData(InitialOther_Tension02, Moment.TripBegins, "experience AMOUNT")]
    [InlineData(TurnEnd_HPHeal, Moment.TurnEnds, "life +SHARE")]
    [InlineData(TurnEndOrUsedItem_UnderFiftyAttack, Moment.TurnEnds, "")]
    [InlineData(TurnEndOrUsedItem_UnderFiftyAttack, Moment.HurtTurnEnds, "RatioAttack +SHARE")]
    [InlineData(TurnEndOrUsedItem_UnderFiftyAttack, Moment.HurtUsesItem, "RatioAttack +SHARE")]
    [InlineData(InitialItem_ProtectionAmulet, Moment.TripBegins, "item 79")]
    [InlineData(MapDamage_MapDamageToGold, Moment.Pins, "gold +CLAIM")]
    [InlineData(SelectDice_AttackGainedOverFive, Moment.DieOfFive, "RatioAttack +SHARE")]
    [InlineData(SelectDice_GoldGainedOverFive, Moment.DieOfFive, "gold +GOLD")]
    [InlineData(StopSquare_HPHealGainInNormal, Moment.PlainSquare, "life +SHARE")]
    [InlineData(Continue_MaxHP, Moment.TeamContinued, "RatioMaxHp +SHARE")]
    [InlineData(StartBattle_ReduceSkillCoolTime, Moment.FightBegins, "readier")]
    [InlineData(StartBattle_HPHeal, Moment.FightBegins, "life +SHARE")]
    [InlineData(TensionUp_HPHeal, Moment.PlainSquare, "life +0.01")]
    [InlineData(Continue_Attack, Moment.TeamContinued, "RatioAttack +SHARE")]
    [InlineData(Other_DiceBingo, Moment.ThreeOfAKind, "gold +700")]
    [InlineData(Other_DiceBingo, Moment.TurnEnds, "")]
    [InlineData(StopSquare_BossHPHeal, Moment.BossWaits, "life +SHARE")]
    [InlineData(InitialBuff_OnlyOpening, Moment.TripBegins, "RatioMaxHp +SHARE for TURNS, RatioAttack +SHARE for TURNS")]
    [InlineData(SelectDice_HPHeal_NormalDice, Moment.OpenDie, "life +PIPS")]
    [InlineData(SelectDice_HPHeal_NormalDice, Moment.DieOfFive, "")]
    [InlineData(Other_DoubleFairyAndDevilMagicEffect, Moment.BonnieWalksAlong, "drive 100, experience 100")]
    [InlineData(Other_ItemSquare, Moment.TripBegins, "Item, draws THING, item THING")]
    public void Every_relic_acts_at_its_moment(HiddenTreasureEvent relic, Moment moment, string effect)
    {
        var (without, with, row) = (Live(moment), Live(moment, relic), Row(relic));
        // Which item is drawn is left to chance, so its name is read from the line that tells the
        // draw and put in for THING.
        string? drawn = with.Find(static line => line.StartsWith("draws "));
        // Replace respects case, so GOLD is filled in while the word "gold" stays. PIPS is four
        // times the share, as the open die is expected to show a 4.
        effect = effect.Replace("THING", drawn?.Split(' ')[1]).Replace("SHARE", $"{row.Share:0.##}").Replace("ALSO", $"{row.AlsoShare:0.##}")
            .Replace("AMOUNT", $"{row.Amount}").Replace("TURNS", $"{row.Also}").Replace("PIPS", $"{4 * row.Share:0.##}")
            .Replace("GOLD", $"{Gold * row.Amount}").Replace("CLAIM", $"{Define.GetRoundedToNearestHundred(-Define.DamageRate * Gold * row.Amount)}");
        // Remove takes out one equal line and tells whether there was one. If "life +0.1" came
        // twice with the relic and once without, it would remain once, so repeated effects are not
        // lost.
        Assert.Equal(effect, string.Join(", ", with.Where(line => !without.Remove(line))));
    }

    [Fact]
    public void A_relic_that_no_table_has_does_nothing() => Assert.Equal(Live(Moment.TripBegins), Live(Moment.TripBegins, (HiddenTreasureEvent)999));

    static List<string> Live(Moment moment, params HiddenTreasureEvent[] relics)
    {
        // The first die is the one thrown. For three of a kind it is the Num1, which leaves the
        // three fours in the hand; otherwise a Num1 leads to the square after the start.
        var state = Worn(relics, moment switch
        {
            Moment.DieOfFive => [Num5, Num1, Num2],
            Moment.OpenDie => [Normal, Num1, Num2],
            Moment.ThreeOfAKind => [Num1, Num4, Num4, Num4],
            _ => [Num1, Num2, Num3],
        });
        // The cool time starts at 1000 so that a lower value at the end shows as "readier".
        var one = state.Characters[0];
        (state.Gold, one.SkillCool) = (700, 1000);
        // One point of life puts the member under the limit at which the relic for weak teams
        // acts.
        if (moment is Moment.HurtTurnEnds or Moment.HurtUsesItem)
            one.Hp = 1;
        if (moment is Moment.BonnieWalksAlong)
            state.Buffs[(int)BuffType.Fairy] = [new() { Id = (int)BuffType.Fairy, Remaining = 3 }];
        if (moment is Moment.TripBegins)
            state.Phase = PhaseStatus.Start;
        // The team comes back from a battle that it won after a continue, so the play begins with
        // the end of the fight and not with a turn.
        if (moment is Moment.TeamContinued)
        {
            state.Phase = PhaseStatus.Battle;
            state.BattleData = new([], [], 0, 0, 0, 0, isContinue: true, isWin: true, isExistClearedScenario: false);
        }
        // The lens has an effect of its own, but that is told with and without the relic and so
        // drops out of the comparison.
        var lens = ItemOf(ItemEvent.Buff_RatioCritical);
        if (moment is Moment.HurtUsesItem)
            state.Items[lens.Id] = new() { Id = lens.Id, Quantity = 1 };
        // With no answers the play gets no further than the first question, which is enough for
        // what happens before a turn.
        var told = Play(state, moment switch
        {
            Moment.TripBegins or Moment.TeamContinued => new(),
            Moment.HurtUsesItem => new(new TurnChoice.Item(lens)),
            _ => new(new TurnChoice.Die(0)),
        }, moment switch
        {
            Moment.PlainSquare => "S.SSS",
            Moment.FightBegins => "SbSSS",
            Moment.BossWaits => "SBSSS",
            Moment.Pins => "SpSSS",
            _ => Quiet,
        }).Told;
        // Experience and cool time are read from the state, so that relics which change them
        // without a cue are noticed too.
        return [.. told, $"experience {one.Experience}", one.SkillCool < 1000 ? "readier" : "as ready"];
    }

    [Theory]
    [InlineData(33, 0.04f)]
    [InlineData(50, 0.05f)]
    [InlineData(150, 0.16f)]
    [InlineData(-30, 0)]
    public void Gained_drive_heals(int gain, float life)
    {
        var (witness, data) = (new Witness(), new DataManager(Tables, Worn([TensionUp_HPHeal]), [Route(0, Quiet)]));
        // The change of drive is called directly, without a turn, so no other event adds lines.
        new ProgressManager(data, witness, new SingleRandom(1), new NoWaiting()).Event.ChangeTensionProcess(gain);
        // A loss of drive is still told, but no healing may follow it.
        Assert.Equal(life == 0 ? [$"drive {gain}"] : [$"drive {gain}", $"life +{life:0.##}"], witness.Seen);
    }

    [Fact]
    public void A_relic_raises_the_attack_for_high_numbers_only_a_few_times()
    {
        var state = Worn([SelectDice_AttackGainedOverFive], Num5);
        // Plays two throws more than the relic allows. Each starts from square 0 with a new five,
        // since the last throw moved the team and used the die.
        for (int i = 0; i < Row(SelectDice_AttackGainedOverFive).Also + 2; i++)
        {
            (state.RouteListIndex, state.Dice[0]) = (0, Num5);
            Play(state, new(new TurnChoice.Die(0)));
        }
        var buff = Assert.Single(state.Buffs[(int)BuffType.RatioAttack]);
        var relic = Row(SelectDice_AttackGainedOverFive);
        // The bonus gathers in one buff and stops at the limit: a share of 0.1 with a limit of 3,
        // for example, ends at 0.3 after five throws, not at 0.5.
        Assert.Equal(relic.Share * relic.Also, buff.ValueF, 5);
    }

    [Fact]
    public void The_attack_bonus_of_a_weak_team_ends_when_it_is_healed()
    {
        var state = Worn([TurnEndOrUsedItem_UnderFiftyAttack], Num1);
        // The full life is kept so that the team can be healed between the two turns.
        int hp = state.Characters[0].Hp;
        state.Characters[0].Hp = 1;
        Play(state, new(new TurnChoice.Die(0)));
        // Shows that the bonus was there; without this the last check would also pass if the relic
        // did nothing.
        Assert.NotEmpty(state.Buffs);
        state.Characters[0].Hp = hp;
        var (_, data, _) = Play(state, new(new TurnChoice.Die(0)));
        // The flag that counts the bonus has to go together with the buff, so that neither
        // outlives the healing.
        Assert.Equal((false, 0), (data.HasBuff(BuffType.RatioAttack), data.FlagCount(FlagKind.TurnEnd_UnderFiftyAttack)));
    }

    [Fact]
    public void Three_relics_share_one_draw_of_what_a_plain_square_becomes()
    {
        var data = new DataManager(Tables,
            Worn([StopSquare_ChangeNormalToGold, StopSquare_ChangeNormalToNormalChest, StopSquare_ChangeNormalToHappening]), [Route(0, Quiet)]);
        var witness = new Witness();
        // The events of the other squares are replaced by ones that do nothing, so forty thousand
        // squares change no state and the witness notes just the kind.
        var events = SquareEvents.All.Keys.Where(kind => kind is not SquareKind.Normal)
            .ToDictionary(kind => kind, SquareEvent (_) => static _ => Task.CompletedTask);
        var board = new ProgressManager(data, witness, new SingleRandom(1), new NoWaiting(), events).Event;
        const int Times = 40_000;
        for (int i = 0; i < Times; i++)
            board.EventSquare(SquareKind.Normal, 0);
        var kinds = witness.Seen.CountBy(static line => line).ToDictionary();
        // Each kind must come up as often as its own share says. If the relics drew one after
        // another, two shares of 0.1 would give 0.1 and 0.09, which the tolerance of 0.005 would
        // tell apart.
        foreach (var (kind, relic) in (ReadOnlySpan<(string, HiddenTreasureEvent)>)[("GoldPlus", StopSquare_ChangeNormalToGold),
            ("ChestNormal", StopSquare_ChangeNormalToNormalChest), ("Happening", StopSquare_ChangeNormalToHappening)])
            Assert.Equal(Row(relic).Share, (float)kinds[kind] / Times, 0.005f);
    }

    [Fact]
    public void Additional_drive_from_a_relic_does_not_heal_more()
    {
        var plain = Live(Moment.PlainSquare, TensionUp_HPHeal);
        var more = Live(Moment.PlainSquare, TensionUp_HPHeal, StopSquare_TensionGainInNormal);
        // Skips the six characters of "drive " and reads the number behind them.
        int Drive(List<string> told) => int.Parse(told.Single(line => line.StartsWith("drive"))[6..]);
        // The additional drive is rounded up: 11 with a share of 0.25, for example, becomes 14.
        Assert.Equal(Math.Ceiling(Drive(plain) * (1 + Row(StopSquare_TensionGainInNormal).Share)), Drive(more));
        // The healing is the same in both runs, so it is reckoned from the drive before the second
        // relic adds to it.
        Assert.Equal(plain.Single(line => line.StartsWith("life")), more.Single(line => line.StartsWith("life")));
    }
}
