/*
 * Checks what a DataManager keeps about a team on its trip: buffs, hit points, levels, fights,
 * workers, companions, gear, flags and items. Most tests change the shared _data, which the
 * constructor builds anew for each test from the stored run. Tests about loading fill the
 * DataStore first and then build a DataManager of their own, since it takes over the record when
 * it is created.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

public class TeamTests : BoardTest
{
    readonly DataManager _data;

    public TeamTests() => _data = new(Tables, RunState.Load(), [Route(0, "S....")]);

    /// <summary>
    /// The default value of 1 serves tests in which only the number of turns matters.
    /// </summary>
    static UserBuffData Buff(BuffType type, int turns, float value = 1) => new() { Id = (int)type, Remaining = turns, ValueF = value };

    /// <summary>A value as it is on the highest level of a trip.</summary>
    static int Grown(int value) => (int)MathF.Ceiling(value * (1 + Define.MaxAddPercentage_MaxHP) - 0.01f);

    /// <summary>
    /// Ends the given number of turns and gathers the types of the buffs reported as ended, in
    /// order. An empty list means that nothing ended in that time.
    /// </summary>
    List<BuffType> EndTurns(int turns) => [.. Enumerable.Range(0, turns).SelectMany(_ => _data.DecreaseBuffRemainingTurn())];

    [Fact]
    public void Extra_dice_last_as_long_as_the_longer_one()
    {
        _data.AddBuff([Buff(BuffType.DicePlus, 3), Buff(BuffType.DicePlus, 5)]);

        // With 3 and 5 turns the dice must last 5, not 3 and not 8: nothing ends in three turns,
        // one end is told in the next two, and it isn't told again.
        Assert.Empty(EndTurns(3));
        Assert.Equal([BuffType.DicePlus], EndTurns(2));
        Assert.Empty(EndTurns(1));
    }

    [Fact]
    public void Smoke_gets_longer_and_begins_anew_when_it_had_been_taken_away()
    {
        var smoke = Buff(BuffType.Smoke, 2);
        _data.AddBuff([smoke, Buff(BuffType.Smoke, 3)]);
        // Here the turns add up, 2 + 3 = 5, and they are added to the entry that was there first.
        Assert.Equal(5, smoke.Remaining);
        _data.RemoveBuff([smoke]);
        _data.AddBuff([Buff(BuffType.Smoke, 1), Buff(BuffType.Companion, 1)]);

        // Had the removed smoke kept its 5 turns, the new one would last 6 and nothing would end
        // within three.
        Assert.Equal([BuffType.Smoke], EndTurns(3));
        // A companion buff of one turn is still there after three, so the end of a turn doesn't
        // take it away.
        Assert.True(_data.BuffSave.ContainsKey((int)BuffType.Companion));
    }

    [Fact]
    public void A_removed_buff_has_no_effect_and_its_end_is_told_at_the_end_of_the_turn()
    {
        var strength = Buff(BuffType.RatioAttack, 9);
        _data.AddBuff([strength]);
        _data.RemoveBuff([strength]);

        Assert.False(_data.HasBuff(BuffType.RatioAttack));
        // Nine turns were left, but the removed buff is told as ended once within the next two.
        Assert.Equal([BuffType.RatioAttack], EndTurns(2));
    }

    [Fact]
    public void Lasting_buffs_with_one_icon_become_one()
    {
        UserBuffData Lasting(float value, string icon) => new() { Id = (int)BuffType.RatioGold, IsInfinity = 1, ValueF = value, IconName = icon };
        _data.AddBuff([Lasting(0.1f, "a"), Lasting(0.2f, "a"), Lasting(0.3f, "b"), new() { Id = 77 }]);

        // 0.1 and 0.2 share icon "a" and merge into 0.3, while icon "b" keeps its own 0.3. The sum
        // over both entries is 0.6.
        Assert.Equal([0.3f, 0.3f], _data.BuffSave[(int)BuffType.RatioGold].Select(buff => buff.ValueF));
        Assert.Equal(0.6f, _data.BuffValueSum(BuffType.RatioGold));
        Assert.Empty(EndTurns(9));
    }

    [Fact]
    public void Nobody_falls_on_the_board_and_hit_points_keep_their_share()
    {
        var chara = _data.CharaList.Values.Single();
        var max = _data.MaxHp(chara);
        // Damage far beyond the hit points leaves 1, and the healing after it stops at the
        // maximum.
        _data.ChangeAllCharaHp_Value(-100_000);
        Assert.Equal(1, chara.WorldSave.Hp);
        _data.ChangeAllCharaHp_Rate(2);
        Assert.Equal(max, chara.WorldSave.Hp);

        var friend = _data.AddCompanion(1)!.WorldSave;
        _data.ChangeAllCharaExperience(1000);
        // The 1000 before already lead to the highest level, so this 1 must not lift the
        // experience above its limit.
        _data.ChangeAllCharaExperience(1);
        // The member was at full health, so his hit points have to rise along with their maximum.
        Assert.Equal((Define.SugorokuMaxLevel, Define.MaxTotalExperience, Grown(max)),
            (chara.WorldSave.Level, chara.WorldSave.Experience, chara.WorldSave.Hp));
        Assert.Equal(friend.MaxHp, friend.Hp);
        _data.ChangeAllCharaHp_GodOfDeath();
        Assert.Equal((1, 1), (chara.WorldSave.Hp, friend.Hp));
        Assert.Equal(0.5f / max, _data.GetAllCharacterHPAverageRate(), 0.0001f);
    }

    [Fact]
    public void An_unhurt_member_keeps_full_health_on_each_level_and_after_a_curse()
    {
        var chara = _data.CharaList.Values.Single();
        // Starts from full health, because the loop checks that a full member stays full, not that
        // a level heals.
        _data.ChangeAllCharaHp_Rate(1);
        for (int level = chara.WorldSave.Level; level < Define.SugorokuMaxLevel; level++)
        {
            _data.ChangeAllCharaLevel(1);
            // The level stands on both sides only so that a failure shows at which level it
            // happened.
            Assert.Equal((chara.WorldSave.Level, _data.MaxHp(chara)), (chara.WorldSave.Level, chara.WorldSave.Hp));
        }
        // The curse halves the maximum while all levels are lost. Once it is lifted, the hit
        // points must be back at the full maximum of level 0, not at the halved one.
        var curse = Buff(BuffType.RatioMaxHp, 9, -0.5f);
        _data.AddBuff([curse]);
        _data.ChangeAllCharaLevel(-Define.SugorokuMaxLevel);
        _data.RemoveBuff([curse]);
        Assert.Equal((0, _data.MaxHp(chara)), (chara.WorldSave.Level, chara.WorldSave.Hp));
    }

    [Fact]
    public void A_fight_has_a_line_up_of_the_stage_and_survives_a_restart()
    {
        var lineUp = Tables.EnemyAppearMaster.Single(row => (row.World, row.Stage, row.EnemyGroup) == (1, 1, EnemyGroup.Middle));
        _data.AddBuff([Buff(BuffType.RatioBattleExp, 3, 0.2f)]);
        Assert.True(_data.SetBattleData(EnemyGroup.Middle, 1, new SingleRandom(1)));
        _data.Phase = PhaseStatus.Battle;
        _data.SavePhaseStatus();
        // All that follows is read from the DataStore, so the fight and the phase must have been
        // stored before this restart.
        Restart();
        var fight = DataStore.Dispatch.GetBattleData();

        Assert.Equal(PhaseStatus.Battle, DataStore.Dispatch.GetPhaseStatus());
        // An enemy with a Num of 2 stands twice in a row, in the order of the line-up.
        Assert.Equal(lineUp.EnemyList.SelectMany(enemy => Enumerable.Repeat(enemy.Id, enemy.Num)), fight.Ids);
        var (lowest, highest) = (lineUp.EnemyList.Min(enemy => enemy.MinLevel), lineUp.EnemyList.Max(enemy => enemy.MaxLevel));
        Assert.All(fight.Levels, level => Assert.InRange(level, lowest, highest));
        // Experience is rounded up twice, before and after the bonus of 0.2. With 10.5 that gives
        // 11, then 13.2 and so 14; rounding only at the end would give 13.
        var experience = MathF.Ceiling(lineUp.TensionRate * _data.SugorokuWorldMaster.BaseTensionValue);
        Assert.Equal((int)MathF.Ceiling(1.2f * experience), fight.Exp);
        // A group without a line-up gives false.
        Assert.False(_data.SetBattleData((EnemyGroup)77, 0, new SingleRandom(1)));
    }

    [Fact]
    public void Workers_have_a_share_of_their_employee_and_rise_with_him()
    {
        var ids = Tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == 1).Select(worker => worker.WorkerId).ToList();
        // The unknown id 999 comes last, after the employee's real workers.
        var employee = new UserCharacterData { Id = 1, Level = 3, CareerCount = 1, WorkerIds = [.. ids, 999] };
        DataStore.Character.SetCharacterList([employee]);
        RunRecord.Begin(Tables, 1, 1, [RunRecord.CreateMember(Tables, employee)]);
        var data = new DataManager(Tables, RunState.Load(), []);
        var worker = data.WorkerList.Values.First();

        // At most five workers come along, in the order of the employee's list, and 999 is not
        // among them.
        Assert.Equal(ids.Take(5), data.WorkerList.Keys);
        Assert.Equal(Define.GetWorkerHp(worker.Owner.Master, 3), worker.WorldSave.Hp);
        data.ChangeAllCharaExperience(1000);
        // MaxHp and Attack are read after the rise and must still hold the values from before it;
        // only those in WorldSave grow.
        Assert.Equal((Define.SugorokuMaxLevel, Grown(worker.MaxHp), Grown(worker.Attack)),
            (worker.WorldSave.Level, worker.WorldSave.Hp, worker.WorldSave.Attack));
    }

    /// <summary>The trip was stored by another version of the game.</summary>
    [Fact]
    public void A_new_companion_replaces_nobody_even_if_another_one_is_unknown()
    {
        int known = Tables.CompanionMaster.Keys.First();
        DataStore.Dispatch.SetCompanionList([new() { Id = 0, MasterId = 999, MaxHp = 1 }, new() { Id = 1, MasterId = known, MaxHp = 1 }]);
        var data = new DataManager(Tables, RunState.Load(), []);
        data.AddCompanion(known);

        // The companion with the unknown master is left out, which leaves one. Numbering by count
        // would give the new one id 1, which is taken, so it must get 2.
        Assert.Equal([1, 2], data.CompanionList.Keys);
    }

    [Fact]
    public void A_team_takes_its_gear_on_a_trip()
    {
        DataStore.Equip.SetEquipList([new() { Id = 7, EquipId = 1 }, new() { Id = 8, EquipId = 2 }]);
        var employee = new UserCharacterData { Id = 1, Level = 3, CareerCount = 1, WeaponId = 8, ArmorId = 99 };
        DataStore.Character.SetCharacterList([employee]);
        RunRecord.Begin(Tables, 1, 1, [RunRecord.CreateMember(Tables, employee)]);
        var chara = new DataManager(Tables, RunState.Load(), []).CharaList.Values.Single();

        // WeaponId names the owned piece with Id 8, whose EquipId is 2. Armor 99 is not owned and
        // an accessory was never chosen, so both are null.
        Assert.Equal((2, null, null), (chara.EquipWeapon?.EquipId, chara.EquipArmor, chara.EquipAccessory));
    }

    [Fact]
    public void Flags_count_what_happened_in_each_place()
    {
        UserFlagData Passed(int place) => new() { Id = (int)FlagKind.Checkpoint, SubId = place, Count = 7 };
        _data.AddFlagList([Passed(1), Passed(2), Passed(1)]);
        // The Count of 7 that the flags bring along is ignored; each entry added counts one for
        // its place.
        Assert.Equal([(1, 2), (2, 1)], _data.FlagSave.Select(flag => (flag.SubId, flag.Count)));
        // Removing takes away the whole flag of place 1, whatever its count, and place 3, which
        // has none, does no harm.
        _data.RemoveFlagList([Passed(1), Passed(3)]);
        // Setting a count doesn't create a flag, so place 1 stays away.
        _data.SetFlagCount(Passed(1), 5);
        _data.SetFlagCount(Passed(2), 5);
        Assert.Equal([(2, 5)], _data.FlagSave.Select(flag => (flag.SubId, flag.Count)));
    }

    [Fact]
    public void A_bag_takes_99_of_a_kind()
    {
        // Both calls succeed although 98 + 5 is 103; what exceeds 99 is dropped.
        Assert.True(_data.GetItem(5, 98) && _data.GetItem(5, 5));
        Assert.Equal(99, _data.ItemSave[5].Quantity);
        // The 99th use removes the entry, and the 100th finds nothing and must not fail.
        for (var used = 0; used < 100; used++)
            _data.UseItem(5);
        Assert.Empty(_data.ItemSave);
    }
}
