/*
 * Checks how master tables are loaded through DataStore and how MasterJson turns their
 * short-lettered JSON into records. The loading tests put files into FakeAssets, start a load, let
 * it answer and then look at the table and at the requests made. The other tests read small rows
 * through the Row and Skill helpers or MasterJson.Read, and look at defaults, unknown enumeration
 * numbers and the record type picked for a skill. DataStore is static, so the constructor gives it
 * a new resource loader for each test.
 */
using System.Text.Json;
using Q8206;
using Q8206.World.Battle;

namespace Game.Tests.Definitions;

public class MasterTests
{
    const string Items = "Assets/AssetBundle/Master/Item/Item.json";

    readonly FakeAssets _assets = new();

    public MasterTests() => DataStore.Resource = new(_assets);

    [Fact]
    public async Task A_table_comes_with_the_batch_stays_and_can_be_removed()
    {
        _assets.Files[Items] = """{"target":[{"a":1,"j":"IconItem0001"},{"a":2}]}""";
        // Registering only puts the table in line for the batch, so it still reads as empty until
        // StartLoadAll has been answered.
        DataStore.Item.RegisterItemMaster();
        Assert.Empty(DataStore.Item.GetItemMaster());
        var loading = DataStore.Resource.StartLoadAll();
        _assets.Answer();
        await loading;
        Assert.Equal(2, DataStore.Item.GetItemMaster().Count);

        // Clearing the returned collection and releasing the batch must both leave the kept table
        // whole: the next load again finds 2 rows, and the single entry in Asked shows that it
        // made no second request.
        DataStore.Item.GetItemMaster().Clear();
        DataStore.Resource.ReleaseLoadAll();
        Assert.Equal(2, (await DataStore.Item.LoadItemMaster()).Count);
        Assert.Single(_assets.Asked);

        DataStore.Item.RemoveItemMaster();
        Assert.Empty(DataStore.Item.GetItemMaster());
    }

    [Fact]
    public async Task A_table_that_failed_to_load_is_empty_and_can_be_tried_again()
    {
        // No file is there when the first request is answered, so that load ends with an empty
        // table instead of an exception. The failure is not kept, which lets the second call find
        // the row added in between.
        var failed = DataStore.Item.LoadItemMaster();
        _assets.Answer();
        _assets.Files[Items] = """{"target":[{"a":1}]}""";
        var loaded = DataStore.Item.LoadItemMaster();
        _assets.Answer();
        Assert.Equal((0, 1), ((await failed).Count, (await loaded).Count));
    }

    [Fact]
    public void What_a_row_lacks_is_empty_or_the_first_member()
    {
        var item = Row<MasterItemData>("{}");
        Assert.Equal(("", ItemType.None), (item.Icon, item.ItemType));
        Assert.Empty(Row<MasterOfficeData>("{}").FloorList);
        Assert.Equal(BuffActivation.Given, Row<MasterBuffData>("{}").BuffActivation);
        // A document without its target list, or with null for it, gives an empty table and not an
        // error.
        Assert.Empty(MasterJson.Read<MasterItemData>("{}"));
        Assert.Empty(MasterJson.Read<MasterItemData>("""{"target":null}"""));
    }

    [Fact]
    public void Numbers_outside_an_enumeration_read_as_its_first_member_unless_any_will_do()
    {
        Assert.Equal(BuffActivation.Given, Row<MasterBuffData>("""{"c":0}""").BuffActivation);
        Assert.Equal(BuffActivation.EveryTurn, Row<MasterBuffData>("""{"c":2}""").BuffActivation);
        Assert.Equal(ScenarioTalker.None, Row<MasterStoryScenarioData>("""{"e":998}""").Talker);
        Assert.Equal(ItemType.None, Row<MasterItemData>("""{"b":2}""").ItemType);
        // This enumeration keeps a number that has no member, unlike those above, which fall back
        // to their first member.
        Assert.Equal((HiddenTreasureKind)99, Row<MasterHiddenTreasureData>("""{"b":99}""").Kind);
        // One JSON value feeds two properties: 99 is no SpecialStatus and becomes None there, but
        // stays 99 as the level.
        var room = Row<MasterOfficeData>("""{"b":99}""");
        Assert.Equal((SpecialStatus.None, 99), (room.Status, room.Level));
    }

    [Fact]
    public void Some_flags_are_set_by_any_number_and_some_by_1_alone()
    {
        Assert.True(Row<MasterBuffData>("""{"f":2}""").IsDisplayIcon);
        Assert.False(Row<MasterBattleCommentData>("""{"d":2}""").IsAllowGeneral);
        Assert.True(Row<MasterBattleCommentData>("""{"d":1}""").IsAllowGeneral);
    }

    [Fact]
    public void An_attack_without_settings_is_a_plain_one()
    {
        // The entry is for attack 1 and carries 0 and -1, yet both knockback rates come out as 2,
        // just as for attack 2, which has no entry. GetAttack therefore gives a usable attack for
        // a number without settings.
        var skeleton = Row<MasterEnemySkeletonData>("""{"f":[{"a":1,"b":2,"c":0,"d":-1,"e":1.5}]}""");
        var attack = skeleton.GetAttack(1);
        Assert.Equal((2, 2, 1.5f, false), (attack.KnockbackAddRateX, attack.KnockbackAddRateY, attack.DamageRate, attack.IsExclusionBodyCollider));
        attack = skeleton.GetAttack(2);
        Assert.Equal((2, 2, 1, HitType.OnceEachCollider), (attack.KnockbackAddRateX, attack.KnockbackAddRateY, attack.DamageRate, attack.HitType));
    }

    [Fact]
    public void Each_skill_is_read_with_the_record_of_its_template()
    {
        // The rows stand in a bare array here, without the target wrapper. The number in b picks
        // the record type, 3 for the buff and 8 for the laser, and levels count from 1, so
        // CoolDown(1) reads the first lv entry.
        var skills = MasterJson.Read<MasterSkillData>(
            """[{"a":1,"b":3,"c":3,"d":0,"lv":[{"a":5,"b":9.5}]},{"a":2,"b":8,"c":1,"e":"Line1","f":"ff8000","g":"Noise","h":"","lv":[{"e":2}]}]""");
        var buff = Assert.IsType<MasterSkillDataBuff>(skills[0]);
        Assert.Equal((SkillBuffTarget.Group, 9.5f), (buff.Target, buff.CoolDown(1)));
        var laser = Assert.IsType<MasterSkillDataLaser>(skills[1]);
        Assert.Equal((new Rgba(255, 128, 0, 255), 2), (laser.LaserTextureColor, laser.GetLvData(1).DurationTime));
        // Asking for level 99 does not throw here, although the skill has one level; names that
        // are lacking come back as empty strings in their places.
        Assert.Equal(["Line1", "Noise", "", "", ""], laser.GetEffectNames(99));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(999)]
    public void A_skill_without_a_template_is_refused(int template) =>
        Assert.Throws<JsonException>(() => Row<MasterSkillData>($$"""{"a":1,"b":{{template}}}"""));

    [Fact]
    public void A_skill_has_the_levels_that_it_has()
    {
        // Three entries make levels 1 to 3, so 0 and 4 are refused. The third has l as 0 and no 1
        // anywhere, yet its Column reads 1.
        var skill = Skill(SkillTemplate.Pillar, """{"b":1},{"b":2},{"b":3,"l":0,"n":4,"e":"BattleEffect0008"}""");
        Assert.Equal(3, skill.CoolDown(3));
        Assert.Equal(["BattleEffect0008"], skill.GetEffectNames(3));
        Assert.Throws<ArgumentOutOfRangeException>(() => skill.CoolDown(4));
        Assert.Throws<ArgumentOutOfRangeException>(() => skill.UseTimes(0));
        var pillar = ((MasterSkillDataPillar)skill).GetLvData(3);
        Assert.Equal((1, 4), (pillar.Column, pillar.Row));
    }

    /// <summary>
    /// Placeholder 0 is a word and the numbers follow it. They reach the formatter as numbers,
    /// since N1 could not turn a ready-made string 30 into 30.0.
    /// </summary>
    [Theory]
    [InlineData(SkillTemplate.Missile, """{"a":1.5,"b":9,"c":4,"d":2,"f":5,"k":3}""", "{0} {1} {2} {3} {4} {5} {6}", "Attack 1.5 9 4 2 5 3")]
    [InlineData(SkillTemplate.Recovery, """{"a":30,"b":9}""", "{1:N1} {2}, {5}", "30.0 9, All")]
    [InlineData(SkillTemplate.TimeStop, """{"a":3}""", "Foes wait, politely.", "Foes wait, politely.")]
    public void The_text_of_a_skill_can_name_its_numbers(SkillTemplate template, string level, string text, string detail)
    {
        // The key ends in 7 because Skill builds its rows with that id; a tab parts key and text.
        ScriptLocalization.Load("English", $"SkillDetail/SkillDetail_7\t{text}");
        ScriptLocalization.Language = "English";
        Assert.Equal(detail, Skill(template, level).GetDetail(1));
    }

    /// <summary>
    /// Ties each enumeration member to a record by name, so a template added without its record
    /// fails here.
    /// </summary>
    [Fact]
    public void Every_template_has_its_record()
    {
        foreach (var template in Enum.GetValues<SkillTemplate>())
            Assert.Equal($"MasterSkillData{template}", Skill(template).GetType().Name);
    }

    static MasterSkillData Skill(SkillTemplate template, string levels = "") =>
        Row<MasterSkillData>($$"""{"a":7,"b":{{(int)template}},"c":1,"d":2,"lv":[{{levels}}]}""");

    /// <summary>
    /// Uses the game's own options; the default ones would know nothing of its fallbacks for odd
    /// values.
    /// </summary>
    static T Row<T>(string row) => JsonSerializer.Deserialize<T>(row, MasterJson.Options)!;
}
