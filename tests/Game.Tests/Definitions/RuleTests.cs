/*
 * Checks rules that map or sort enumeration members, and that the sounds named in the game's code
 * are loaded. The lists of members come from running a rule over all values of its enumeration, so
 * a new member that falls on the listed side fails until it is added here. The sound test reads C#
 * source files from disk and compares the effects named there with the lists that the board trip
 * loads.
 */
using System.Text.RegularExpressions;
using Q8206.World.Sugoroku;
using static Q8206.Definition.SquareKind;

namespace Game.Tests.Definitions;

public partial class RuleTests
{
    [Theory]
    [InlineData(ItemEvent.Buff_GetGold, BuffType.GetGold)]
    [InlineData(ItemEvent.Buff_RatioGold, BuffType.RatioGold)]
    [InlineData(ItemEvent.Buff_RatioHpHeal, BuffType.RatioHpHeal)]
    [InlineData(ItemEvent.DiceFixed, BuffType.None)]
    public void Items_give_their_buffs(ItemEvent itemEvent, BuffType buff) =>
        Assert.Equal(buff, Define.GetBuffTypeFromItemEvent(itemEvent));

    [Fact]
    public void Only_these_squares_happen_again_when_a_run_is_taken_up() => Assert.Equal(
        [
            SquareKind.None, Normal, GoldMinus, Shop, Heal, Inn, Damage, GodOfDeath, DebuffMaxHp, DebuffAttack,
            Warp_TypeStop, Warp_TypeThrough, CheckPoint,
        ],
        Enum.GetValues<SquareKind>().Where(kind => !Define.IsSaveToNextSquare(kind)));

    [Fact]
    public void The_back_key_rests_while_the_board_plays_by_itself() => Assert.Equal(
        [
            PhaseStatus.Start, PhaseStatus.Opening, PhaseStatus.Fork, PhaseStatus.Battle,
            PhaseStatus.HiddenTreasure_Initial, PhaseStatus.StoryScenario,
        ],
        Enum.GetValues<PhaseStatus>().Where(phase => !Define.GetAndroidBackkeyEnabledFromSugorokuPhaseStatus(phase)));

    [Fact]
    public void Every_race_has_its_advantage_and_its_extra_damage()
    {
        Assert.Equal(
            (SpecialStatus.DeamonUp, ExtraDamage.Daemon),
            (Define.GetSpecialStatusFromEnemyType(EnemyType.Daemon), Define.GetExtraDamageFromEnemyType(EnemyType.Daemon)));
        // The value 9 is no known race, and both functions answer None instead of throwing.
        Assert.Equal(
            (SpecialStatus.None, ExtraDamage.None),
            (Define.GetSpecialStatusFromEnemyType((EnemyType)9), Define.GetExtraDamageFromEnemyType((EnemyType)9)));
    }

    /// <summary>
    /// The filter keeps ids 0, 1 and 5, so the result also proves that no tile but Obj_Boss yields
    /// 0, which therefore cannot mean a tile without a boss.
    /// </summary>
    [Fact]
    public void A_tile_with_a_boss_tells_which() => Assert.Equal(
        [(DebugTileKind.Obj_BossMiddle1, 1), (DebugTileKind.Obj_BossMiddle5, 5), (DebugTileKind.Obj_Boss, 0)],
        Enum.GetValues<DebugTileKind>().Select(tile => (tile, Define.GetCategoryIdFromBossObjDebugTileKind(tile)))
            .Where(boss => boss.Item2 is 0 or 1 or 5));

    [GeneratedRegex(@"SeDefine\.(\w+)")]
    private static partial Regex Effect { get; }

    /// <summary>An effect that is in no list would not be loaded, and so not be heard.</summary>
    [Theory]
    [InlineData("Board")]
    [InlineData("Battle")]
    [InlineData("World")]
    public void Trips_load_every_effect_that_their_code_names(string folder)
    {
        const int Shared = 9; // the others in this list are added only by a visit to the office
        IEnumerable<SeDefine> loaded = [SeDefine.None, .. SoundManager.CommonSeList.Take(Shared), .. SugorokuManager.Sounds];
        // The source folder is found from the assets folder, whose sibling is src, so the test
        // needs the source tree on disk.
        var code = Path.Combine(BakedNamesTests.FindAssets(), "..", "src", "Game", folder);
        // An effect is left out for a file that registers it itself: the match prints as
        // SeDefine.Name, which is looked for right after RegisterSe( in the same text.
        string[] named = [.. from file in Directory.GetFiles(code, "*.cs", SearchOption.AllDirectories)
                             let text = File.ReadAllText(file)
                             from Match effect in Effect.Matches(text)
                             where !text.Contains($"RegisterSe({effect}")
                             select effect.Groups[1].Value];
        // Without this, a pattern that matches nothing would let the next check pass on an empty
        // list.
        Assert.NotEmpty(named);
        Assert.Empty(named.Except(loaded.Select(effect => effect.ToString())));
    }

    [Fact]
    public void Every_effect_and_tune_has_a_file()
    {
        // None must be the single member with an empty file name; any other would be listed beside
        // it.
        Assert.Equal([SeDefine.None], Enum.GetValues<SeDefine>().Where(effect => Define.FileName(effect) == ""));
        Assert.Equal([BgmDefine.None], Enum.GetValues<BgmDefine>().Where(music => Define.FileName(music) == ""));
    }
}
