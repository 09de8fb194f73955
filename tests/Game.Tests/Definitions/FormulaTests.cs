/*
 * Pins the results of arithmetic helpers on Define with fixed pairs of input and output. The tests
 * share no state and call the static functions directly, so a failure points at one formula. The
 * cases sit on the edges of each rule: the last level, the point where rounding turns, the second
 * where a deadline passes. Several expected values follow from float arithmetic, so rewriting a
 * formula in another number type can fail here.
 */
namespace Game.Tests.Definitions;

public class FormulaTests
{
    /// <summary>
    /// Levels 1 to 31 are asked for, one more than the curve has; level 31 repeats the 99999 of
    /// level 30 instead of growing on.
    /// </summary>
    [Fact]
    public void The_company_rises_on_a_curve_to_level_30() => Assert.Equal(
        [
            0, 22, 125, 344, 707, 1234, 1947, 2863, 3997, 5365, 6982, 8861, 11014, 13454, 16193, 19241, 22610, 26310,
            30352, 34744, 39498, 44622, 50125, 56017, 62306, 69000, 76109, 83639, 91600, 99999, 99999,
        ],
        Enumerable.Range(1, 31).Select(Define.GetCompanyTotalExp));

    /// <summary>
    /// A total plus its next price is the total of the following level: 9450 + 1000 = 10450 for
    /// level 20. From level 100 on the price is 0 and the total stands still.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 100)]
    [InlineData(19, 9450, 1000)]
    [InlineData(20, 10450, 1100)]
    [InlineData(40, 51450, 3150)]
    [InlineData(60, 142950, 6500)]
    [InlineData(80, 367950, 16600)]
    [InlineData(99, 785950, 28000)]
    [InlineData(100, 813950, 0)]
    [InlineData(101, 813950, 0)]
    public void Levels_grow_dearer_in_steps(int level, long total, long next) => Assert.Equal(
        (total, next), (Define.GetCharacterTotalMoney(level), Define.GetCharacterNextRankMoney(level)));

    [Theory]
    [InlineData(100, 61)]
    [InlineData(101, 61)]
    public void A_worker_has_a_share_rounded_up_in_single_precision(int baseHp, int hp) =>
        Assert.Equal(hp, Define.GetWorkerHp(new MasterCharacterData { BaseHp = baseHp }, 1));

    /// <summary>
    /// Each level adds 2% of the base, so level 60 makes 220 of 100, yet level 10 gives 121 and not
    /// 120; the row holds that extra point. The two bonuses multiply: 100 * 1.1 * 1.5 = 165, where
    /// adding them would give 160.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0, 0, 100)]
    [InlineData(1, 100, 0, 0, 102)]
    [InlineData(10, 100, 0, 0, 121)]
    [InlineData(50, 1000, 0, 0, 2000)]
    [InlineData(60, 100, 0, 0, 220)]
    [InlineData(0, 100, 0.1f, 0.5f, 165)]
    public void Hit_points_grow_with_the_run(int level, int baseHp, float statusUp, float buff, int hp) =>
        Assert.Equal(hp, Define.GetSugorokuHP(level, baseHp, statusUp, buff));

    /// <summary>
    /// Both amounts exceed the int limit of 2,147,483,647, so an int anywhere on the way would
    /// break the result.
    /// </summary>
    [Fact]
    public void Gold_beyond_32_bits_survives_a_buff() =>
        Assert.Equal(6_000_000_000, Define.GetBattleEnemyDropGoldAmount(4_000_000_000, 1.5f));

    /// <summary>
    /// The sum is held between 0 and 1000: 990 + 25 stops at 1000, and 10 - 25 stops at 0.
    /// </summary>
    [Theory]
    [InlineData(990, 25, 1000)]
    [InlineData(10, -25, 0)]
    [InlineData(10, 25, 35)]
    public void The_experience_of_a_run_has_ends(int experience, int add, int sum) =>
        Assert.Equal(sum, Define.GetAccumulatedExperience(experience, add));

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(19, 0, 19)]
    [InlineData(20, 1, 0)]
    [InlineData(1000, Define.SugorokuMaxLevel, 0)]
    public void A_level_of_a_run_and_what_is_left_make_up_its_experience(int experience, int level, int rest)
    {
        Assert.Equal((level, rest), (Define.GetLevelForAccumulatedExperience(experience), Define.GetRemainderOfAccumulatedExperience(experience)));
        // The two functions must stay inverse: the experience at which the level begins plus the
        // remainder gives back the input, as 20 + 0 for level 1.
        Assert.Equal(experience, Define.GetAccumulatedExperienceForLevel(level) + rest);
    }

    /// <summary>
    /// The product 0.53f * 100 lies just under 53, so cutting off decimals would show 52. Halves go
    /// away from zero, unlike the default of Math.Round, which would turn 12.5 into 12.
    /// </summary>
    [Theory]
    [InlineData(0.53f * 100, 53)]
    [InlineData(12.5f, 13)]
    [InlineData(12.49f, 12)]
    [InlineData(-12.5f, -13)]
    [InlineData(-12.4f, -12)]
    public void Percentages_show_the_nearest_whole_number(float value, int shown) =>
        Assert.Equal(shown, Define.GetRoundedToOneDemicalPlace(value));

    /// <summary>
    /// 1249.9 must give 1200: rounding it to 1250 first would carry it up to 1300.
    /// </summary>
    [Theory]
    [InlineData(1234, 1200)]
    [InlineData(1250, 1300)]
    [InlineData(1249.9f, 1200)]
    [InlineData(-1250, -1300)]
    [InlineData(49.9f, 0)]
    [InlineData(50, 100)]
    public void Gold_is_rounded_to_hundreds_by_its_tens(float value, int rounded) =>
        Assert.Equal(rounded, Define.GetRoundedToNearestHundred(value));

    /// <summary>
    /// A deadline is the last second before 3:00, and 3:00 itself opens the next period: the weekly
    /// one then ends 604799 seconds later, seven days less one second.
    /// </summary>
    [Theory]
    [InlineData(1704646800, CooperationMissionType.Repeat_Weekly, 1704650399)] // Monday 2:00 in Japan, still Sunday
    [InlineData(1704650400, CooperationMissionType.Repeat_Weekly, 1705255199)] // Monday 3:00
    [InlineData(1704646800, CooperationMissionType.Repeat_Daily, 1704650399)]
    [InlineData(1704650400, CooperationMissionType.Repeat_Daily, 1704736799)]
    [InlineData(1704650400, CooperationMissionType.Repeat_Monthly, 1706723999)]
    public void Missions_end_at_three_in_the_morning_of_Japan(long now, CooperationMissionType type, long deadline) =>
        Assert.Equal(deadline, Define.GetCooperationMissionDeadLine(now, type));

    /// <summary>
    /// With the same times 6 and 5, a daily mission counts as received under deadline 9 but not
    /// under 0, while a special one keeps its state under 0.
    /// </summary>
    [Theory]
    [InlineData(CooperationMissionType.Special, 0, 0, 0, CooperationMissionStatus.NOT_CLEARED)]
    [InlineData(CooperationMissionType.Special, 0, 5, 0, CooperationMissionStatus.CLEARED)]
    [InlineData(CooperationMissionType.Special, 6, 5, 0, CooperationMissionStatus.RECIEVED)]
    [InlineData(CooperationMissionType.Repeat_Daily, 6, 5, 0, CooperationMissionStatus.NOT_CLEARED)]
    [InlineData(CooperationMissionType.Repeat_Daily, 6, 5, 9, CooperationMissionStatus.RECIEVED)]
    public void Repeated_missions_start_again_when_their_time_is_over(
        CooperationMissionType type, long received, long cleared, long deadline, CooperationMissionStatus status) =>
        Assert.Equal(status, Define.GetMissionStatus(type, received, cleared, deadline));

    /// <summary>
    /// The parts weigh 10000, 100 and 1: 2.13.0 gives 20000 + 1300 + 0.
    /// </summary>
    [Theory]
    [InlineData("1.0.9", 10009)]
    [InlineData("2.13.0", 21300)]
    public void Versions_can_be_compared(string version, int number) =>
        Assert.Equal(number, Define.CalcVersion(version));

    [Theory]
    [InlineData("")]
    [InlineData("1.0")]
    [InlineData("1.0.x")]
    public void A_text_that_is_no_version_is_refused(string version) =>
        Assert.Throws<FormatException>(() => Define.CalcVersion(version));
}
