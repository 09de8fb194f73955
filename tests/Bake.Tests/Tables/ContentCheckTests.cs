/*
 * Checks that ContentCheck passes the game's own content and names each error planted in it.
 * Errors in tables are planted in memory: With copies the tables with some rows changed, and
 * Planted maps the expected line to such a copy. Errors in how a row is written, and in the texts,
 * are planted in files, for which each test has its own copy of the tables and texts. Faults joins
 * the two: tables from memory, texts from that copy.
 */
using Bake.Checks;
using Bake.Tables;
using Q8206.World.Battle;

namespace Bake.Tests.Tables;

public sealed class ContentCheckTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each has its own folder and may spoil the files
    /// in it. Dispose deletes it.
    /// </summary>
    readonly string _content = Directory.CreateTempSubdirectory("content").FullName;

    public ContentCheckTests()
    {
        // GetFiles does not go into folders below, so the stories are listed on their own. Art and
        // sound are not copied.
        foreach (var folder in (ReadOnlySpan<string>)["tables", "texts", "texts/stories"])
        {
            Directory.CreateDirectory(Path.Combine(_content, folder));
            foreach (var file in Directory.GetFiles(Path.Combine(Content.Folder, folder)))
                File.Copy(file, Path.Combine(_content, folder, Path.GetFileName(file)));
        }
    }

    string Texts => Path.Combine(_content, "texts");

    public void Dispose() => Directory.Delete(_content, true);

    /// <summary>
    /// The texts are read from the copy at each call, so a test has to change its file before it
    /// calls this.
    /// </summary>
    IReadOnlyList<string> Faults(GameTables tables) => ContentCheck.Run(tables, Texts, Content.Assets).Faults;

    [Fact]
    public void The_content_of_the_game_fits_together() => Assert.Empty(Faults(Content.Tables));

    [Fact]
    public void A_sound_that_the_game_plays_but_nobody_wrote_is_named()
    {
        // The texts folder holds no baked pack, so no sound is found there, and the check must
        // miss those that the game plays.
        var nothing = new BakedAssets(Texts);
        Assert.Contains("Field01: no line of content/sound gives the file BGM0003-02.", ContentCheck.Run(Content.Tables, Texts, nothing).Faults);
    }

    [Fact]
    public void A_sound_that_the_game_never_plays_is_named()
    {
        // The pack holds a single sound, without any bytes: its name alone has to raise the fault.
        // The many other sounds that are now missing raise faults too, but the test looks for one
        // line only.
        var sounds = new Dictionary<string, byte[]> { ["Assets/AssetBundle/Sound/SE0008.2.wav"] = [] };
        Pack.Write(Path.Combine(_content, "sounds.pack"), "", [], sounds, new Dictionary<string, PackedPicture>());
        Assert.Contains("ButtonOK: SE0008.2 is never heard, because Define.Files.cs does not count it.",
            ContentCheck.Run(Content.Tables, Texts, new(_content)).Faults);
    }

    /// <summary>What the check must say, and the error that it says it of.</summary>
    static readonly Dictionary<string, GameTables> Planted = new()
    {
        ["Character (3, 1): SkillID names 999, which is not in Skill."] =
            With<MasterCharacterData>(row => (row.Id, row.ClassId) == (3, 1), row => row with { SkillID = 999 }),
        ["EnemyAppear 2 and 12 more: EnemyList names (1, 4), which is not in World with its enemies."] =
            With<MasterWorldData>(row => row.Id == 1, row => row with { EnemyList = [.. row.EnemyList.Where(enemy => enemy.Id != 4)] }),
        ["Map 1-1: no square is battle 7 of group Boss, for which EnemyAppear 11 waits."] =
            With<MasterEnemyAppearData>(row => (row.World, row.Stage, row.EnemyGroup) == (1, 1, EnemyGroup.Boss),
                row => row with { EnemyGroupSubId = 7 }),
        ["Map 1-1, route 2: the boss on square 8 has no number, so that each of the stage can be fought there."] =
            With<MasterEnemyAppearData>(row => (row.World, row.Stage, row.EnemyGroup) == (1, 1, EnemyGroup.Boss),
                row => row with { EnemyGroupSubId = 7 }),
        ["Square: in squares.txt the line of Start is missing."] =
            With<MasterSquareData>(row => row.Kind is SquareKind.Start, row => row with { Kind = SquareKind.Stop_Middle }),
        ["Square 99: Kind has no row in SquareEvents.cs, so nothing happens there."] =
            With<MasterSquareData>(row => row.Kind is SquareKind.Witch, row => row with { Kind = (SquareKind)99 }),
        ["Square 99: Kind has no text Square_NAME_Title."] =
            With<MasterSquareData>(row => row.Kind is SquareKind.Witch, row => row with { Kind = (SquareKind)99 }),
        ["Square Stop_Middle: no map has one."] =
            With<MasterSquareData>(row => row.Kind is SquareKind.Start, row => row with { Kind = SquareKind.Stop_Middle }),
        ["Map 10-4: there is none."] =
            With<MasterSugorokuWorldData>(row => (row.WorldId, row.StageId) == (10, 3), row => row with { StageId = 4 }),
        ["World 10: EnemyList names (10, 27), which is not in any line-up of the world, so nobody meets him."] =
            With<MasterEnemyAppearData>(row => row.World == 10,
                row => row with { EnemyList = [.. row.EnemyList.Where(enemy => enemy.Id != 27)] }),
        ["EnemyAppear 2: EnemyList does not begin with the goat that speaks in the first lesson."] =
            With<MasterEnemyAppearData>(row => row.Id == 2, row => row with { EnemyList = [.. row.EnemyList.Reverse()] }),
        ["EnemyAppear 11: EnemyList does not begin with its bosses, who stand in front and have the first gauges."] =
            With<MasterEnemyAppearData>(row => row.Id == 11, row => row with { EnemyList = [.. row.EnemyList.Reverse()] }),
        ["Map 1-0: its fights pay 550, but the lessons after it cost 600."] =
            With<MasterEnemyAppearData>(row => row.Id == 2, row => row with { GoldRate = 0.5f }),
        ["BattleComment 31 and 5 more: IsAllowGeneral or that of narrower lines keeps it from ever being spoken."] =
            With<MasterBattleCommentData>(row => row.WorldId > 0, row => row with { IsAllowGeneral = false }),
        ["Potential: a talent of rarity 4 is missing."] =
            With<MasterPotentialData>(row => row.Rarity == 4, row => row with { Rarity = 5 }),
        ["HiddenTreasure 7: ItemId names 777, which is not in Item."] =
            With<MasterHiddenTreasureData>(row => row.Id == 7, row => row with { ItemId = 777 }),
        ["HiddenTreasure 999: Id is no member of HiddenTreasureEvent."] =
            With<MasterHiddenTreasureData>(row => row.Id == 60, row => row with { Id = 999 }),
        ["HiddenTreasure 999: Id has no row in Relics.cs, so the relic does nothing."] =
            With<MasterHiddenTreasureData>(row => row.Id == 60, row => row with { Id = 999 }),
        ["HiddenTreasure: in relics.txt the line of Other_ItemSquare is missing."] =
            With<MasterHiddenTreasureData>(row => row.Id == 56, row => row with { Id = 999 }),
        ["Item 61: Icon names IconItem9061, but nothing is drawn as Assets/AssetBundle/Item/IconItem9061.png."] =
            With<MasterItemData>(row => row.Id == 61, row => row with { Icon = "IconItem9061" }),
        ["Worker 9: this key stands 2 times."] =
            With<MasterWorkerData>(row => row.WorkerId == 10, row => row with { WorkerId = 9 }),
        ["CharacterProfile 8: ScoutMoney is 0, so whoever clears the stage gets this employee for nothing; only those whom the guide announces are free."] =
            With<MasterCharacterProfileData>(row => row.Id == 8, row => row with { ScoutMoney = 0 }),
        ["StoryScenario 5: Talker has no name."] =
            With<MasterStoryScenarioData>(row => row.Id == 5, row => row with { Talker = (ScenarioTalker)121 }),
        ["StoryScenario 6: Kind is no member of StoryScenario."] =
            With<MasterStoryScenarioData>(row => row.Id == 6, row => row with { Kind = (StoryScenario)999 }),
        ["StoryScenario.Enter_9_3: content/texts/stories has no lines under a heading \"# 21 · …\"."] =
            With<MasterStoryScenarioData>(row => row.Kind is StoryScenario.Enter_9_3, row => row with { Kind = StoryScenario.End_9_3 }),
        ["StoryScenario.Enter_World3 is never told: Enter_World2 has the same moment."] =
            With<MasterStoryScenarioData>(row => row.Kind is StoryScenario.Enter_World3, row => row with { WorldId = 2 }),
        ["StageClearScenario 2: Talker names 21, but nothing is drawn as Assets/AssetBundle/ScenarioTalker/IconScenarioTalker0021.png."] =
            With<MasterStageClearScenarioData>(row => row.Id == 2, row => row with { Talker = (ScenarioTalker)21 }),
        ["Skill 104: Id stands in no row of employees.txt, so nobody has the skill."] =
            With<MasterCharacterData>(row => row.SkillID == 104, row => row with { SkillID = 1 }),
        ["Skill 1: Count is missing or 0, so the skill does nothing."] =
            With<MasterSkillData>(row => row.Id == 1, row => row is MasterSkillDataMeteor files
                ? files with { Levels = [.. files.Levels.Select(level => level with { Count = 0 })] } : row),
        ["Skill 2: Template has no icon skill-TEMPLATE in content/art/icons."] =
            With<MasterSkillData>(row => row.Id == 2, row => row with { Template = (SkillTemplate)99 }),
        ["Mission: there is no row, and the game does not start a trip without."] =
            Content.Tables.With<MasterMissionData>([]),
    };

    /// <summary>
    /// Only the expected line is passed to the test, which looks up the tables by it. So each line
    /// has to be different, even where two of them come from the same planted error, as with the
    /// boss of map 1-1.
    /// </summary>
    public static TheoryData<string> Lines => [.. Planted.Keys];

    /// <summary>
    /// Gives new tables in which every row that fits is changed, and leaves the game's own as they
    /// are. Several rows may fit: the goat taken from world 1 is missed by 13 line-ups, and the
    /// line says "2 and 12 more". If no row fits, nothing is planted and the expected line does not
    /// appear.
    /// </summary>
    static GameTables With<T>(Func<T, bool> where, Func<T, T> change) where T : MasterDataBase =>
        Content.Tables.With(Content.Tables.Rows<T>().Select(row => where(row) ? change(row) : row));

    /// <summary>
    /// One change may cause further faults, so the line only has to be among them. It is compared
    /// whole, so a new wording in the check has to be copied here.
    /// </summary>
    [Theory, MemberData(nameof(Lines))]
    public void An_error_in_a_table_is_named_by_table_row_and_column(string line) => Assert.Contains(line, Faults(Planted[line]));

    /// <summary>
    /// Each row breaks one rule. In the first, the marks 2, 6, 2 and 2 make twelve, but 6 is above
    /// 5. In the second, 3, 4, 3 and 3 are all in range but make 13. The talent has four values
    /// instead of five.
    /// </summary>
    [Theory]
    [InlineData("employees", "21 3 104 2 6 2 2 Free 1 3 -", "The field Attack must be between 1 and 5.")]
    [InlineData("employees", "21 3 104 3 4 3 3 Free 1 3 -", "the marks are not twelve in all.")]
    [InlineData("enemies", "99 120 110% 110% 0.9 - - -", "The field Hp must be between 0 and 99.")]
    [InlineData("talents", "SpeedUp 1,2,4,7", "Values needs 5 values.")]
    [InlineData("worlds", "11 1 38 38,38,38 1,2,3 38,19,40 1 42 Field03 Boss01 Boss03 Money:1 1,1,1 1,1,1",
        "Each value of Together must be between 1 and 2.")]
    public void What_no_row_can_say_is_named_by_file_and_row(string table, string row, string fault)
    {
        var file = Path.Combine(_content, "tables", table + ".txt");
        // No line break is added, so the table has to end with one, or the row would be joined to
        // the last line.
        File.AppendAllText(file, row);

        // Takes an exception of any type. Its whole text is searched below, with the exceptions
        // inside it, so it does not matter how deep the fault lies. If nothing is thrown, the text
        // is empty and the test fails.
        var error = Record.Exception(() => GameTables.Read(_content));

        // The row was added at the end, so its line number is the number of lines in the file.
        Assert.Contains($"{table}.txt:{File.ReadAllLines(file).Length}: {fault}", $"{error}");
    }

    /// <summary>
    /// The line break after a key keeps EnemyName_1 from being found in EnemyName_10. In the last
    /// case the doubled backslash stands for a backslash and an n, as they are written in the file.
    /// </summary>
    [Theory]
    [InlineData("EnemyName", "EnemyName_1\n", "EnemyName_43\n", "catalogue.txt: EnemyName/EnemyName_1 has no text")]
    [InlineData("stories/Story", "StoryScenario_7 2\n", "StoryScenario_226 2\n", "catalogue.txt: StoryScenario/StoryScenario_7 has no text")]
    [InlineData("stories/Story", "en Oh, GOOD goat!", "en Oh, GOOD goat! What an excellent animal!",
        "StoryScenario/StoryScenario_7 in en does not fit into 3 rows of the talk box")]
    [InlineData("ItemDetail", "[relics.Also]%", "[relics.Amounts]%", "ItemDetail/ItemDetail_29 in ja names a list or a cell that does not exist")]
    [InlineData("Cooperation", "from\\n{0}.", "from there.", "Cooperation/Receive_Body in en has other placeholders than the rest")]
    public void An_error_in_the_texts_is_named(string category, string text, string error, string line)
    {
        var file = Path.Combine(Texts, category + ".txt");
        var texts = File.ReadAllText(file);
        // Only the first place is changed. If the text is no longer in the file, IndexOf gives -1
        // and the slice below throws, so a case that has grown stale fails instead of passing.
        var place = texts.IndexOf(text, StringComparison.Ordinal);
        File.WriteAllText(file, texts[..place] + error + texts[(place + text.Length)..]);

        // The tables are the game's own here, so the planted text is the only change.
        Assert.Contains(Faults(Content.Tables), fault => fault.Contains(line));
    }
}
