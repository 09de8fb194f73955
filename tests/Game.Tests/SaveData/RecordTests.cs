/*
 * Checks that records in old save files keep their meaning when the game reads and stores them
 * again. A table of cases holds stored text, the text expected afterwards and a call that passes
 * the record through its getter and setter. The theory writes the stored text, runs that call and
 * compares the raw text in the file. The remaining tests cover records that need more than one
 * round trip, and the conversions between stored and calculated values. The base class opens an
 * empty save for each test, so cases that share a file and key do not meet.
 */
namespace Game.Tests.SaveData;

public class RecordTests : SaveTest
{
    /// <summary>File, key, how a record was stored, how the game stores it again, and what reads and writes it.</summary>
    static readonly (string File, string Key, string Stored, string Written, Action Rewrite)[] Cases =
    [
        ("CharacterFile.json", "001_CharacterList", """{"a":5,"unknown":1}""", """{"a":5,"b":0,"c":0,"d":0,"e":[],"f":1,"g":0,"h":0,"i":0,"j":0}""",
            () => DataStore.Character.SetCharacterList(DataStore.Character.GetCharacterList())),
        ("CharacterFile.json", "003_Deck", """{"a":2,"b":null}""", """{"a":2,"b":[]}""", () => DataStore.Character.SetDeck(DataStore.Character.GetDeck())),
        ("HiddenTreasureFile.json", "004_SetNameList", "null", "\"\"", () => DataStore.HiddenTreasure.SetNameList(DataStore.HiddenTreasure.GetNameList())),
        ("Dispatch.json", "006_PlayerBuff", """{"a":1,"b":null,"c":3,"d":1,"e":null}""", """{"a":1,"b":"","c":3,"d":1,"e":""}""",
            () => DataStore.Dispatch.SetBuffList(DataStore.Dispatch.GetBuffList())),
        ("Equip.json", "001_EquipList", """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":42,"h":1,"i":10,"j":9}""", """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":0,"h":1,"i":10,"j":9}""",
            () => DataStore.Equip.SetEquipList(DataStore.Equip.GetEquipList())),
        ("Worker.json", "001_WorkerList", """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":5,"h":7}""", """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":0,"h":0}""",
            () => DataStore.Worker.SetWorkerList(DataStore.Worker.GetWorkerList())),
        ("HiddenTreasureFile.json", "001_HiddenTreasureList", """{"a":1,"b":2,"c":1,"d":1}""", """{"a":1,"b":2,"c":1,"d":1}""",
            () => DataStore.HiddenTreasure.SetHiddenTreasureList(DataStore.HiddenTreasure.GetHiddenTreasureList())),
        ("HiddenTreasureFile.json", "001_HiddenTreasureList", """{"a":1,"b":2,"c":256,"d":-1}""", """{"a":1,"b":2,"c":1,"d":1}""",
            () => DataStore.HiddenTreasure.SetHiddenTreasureList(DataStore.HiddenTreasure.GetHiddenTreasureList())),
        ("Collection.json", "001_CollectionList", """{"a":3,"c":2}""", """{"a":3,"c":2}""",
            () => DataStore.Collection.SetCollectionList(DataStore.Collection.GetCollectionList())),
        ("Cooperation.json", "002_Achievement", """{"a":1,"b":12,"c":2,"d":1}""", """{"a":1,"b":12,"c":0,"d":1}""",
            () => DataStore.Cooperation.SetCooperationAchievementList(DataStore.Cooperation.GetCooperationAchievementList())),
        ("Office.json", "002_OpenFloor", """{"a":1,"b":9,"c":5000000000,"d":2}""", """{"a":1,"b":0,"c":5000000000,"d":2}""",
            () => DataStore.Office.SetFloorDataList(DataStore.Office.GetFloorDataList())),
        ("World.json", "001_WorldList", """{"a":3,"b":2,"e":true}""", """{"a":3,"b":2,"c":0,"d":false,"e":true}""",
            () => DataStore.World.SetWorldProgressList(DataStore.World.GetWorldProgressList())),
        ("UserFile.json", "007_History", """{"a":2,"b":3,"c":9,"d":21}""", """{"a":2,"b":3,"c":9,"d":21}""",
            () => DataStore.User.SetHistoryList(DataStore.User.GetHistoryList())),
        ("Dispatch.json", "009_MissionData", """{"a":1,"b":3,"c":4,"d":0.3,"e":5}""", """{"a":1,"b":0,"c":0,"d":0.3,"e":0}""",
            () => DataStore.Dispatch.SetMissionData(DataStore.Dispatch.GetMissionData())),
        ("Dispatch.json", "002_CharacterStatus",
            """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":[7,8],"h":0.5,"i":9,"j":[{"a":1,"b":2500},{"a":99,"b":1},{"a":100,"b":3}]}""",
            """{"a":1,"b":2,"c":3,"d":4,"e":5,"f":6,"g":[7,8],"h":0.5,"i":9,"j":[{"a":1,"b":2500},{"a":0,"b":1},{"a":100,"b":3}]}""",
            () => DataStore.Dispatch.SetCharacterList(DataStore.Dispatch.GetCharacterList())),
        ("Dispatch.json", "017_CompanionStatus", """{"a":1,"b":2,"d":3,"e":4,"f":5}""", """{"a":1,"b":2,"d":3,"e":4,"f":5}""",
            () => DataStore.Dispatch.SetCompanionList(DataStore.Dispatch.GetCompanionList())),
        ("Dispatch.json", "006_PlayerBuff", """{"a":1,"b":"1,5","c":3,"d":1,"e":"\"Icon\""}""", """{"a":1,"b":"1,5","c":3,"d":1,"e":"\"Icon\""}""",
            () => DataStore.Dispatch.SetBuffList(DataStore.Dispatch.GetBuffList())),
    ];

    /// <summary>
    /// The theory gets an index instead of the case itself, because a case holds a delegate, which
    /// xUnit cannot write down as test data. A new entry in the table is picked up through its
    /// length.
    /// </summary>
    public static TheoryData<int> Numbers => [.. Enumerable.Range(0, Cases.Length)];

    /// <summary>
    /// The expected texts show the rules: an unknown property is dropped, a missing one is filled
    /// in, and null becomes an empty text or list. A number that the record does not accept becomes
    /// 0, as the floor's "b" of 9 does, while flags of 256 and -1 become 1.
    /// </summary>
    [Theory]
    [MemberData(nameof(Numbers))]
    public void Stored_letters_keep_their_meaning(int number)
    {
        var (file, key, stored, written, rewrite) = Cases[number];
        // Lists are stored under "target". With two dollar signs only double braces insert a
        // value, so the single braces belong to the JSON. A stored null thus becomes a list with
        // one null in it.
        DataStore.SaveData(file, key, $$"""{"target":[{{stored}}]}""");
        rewrite();
        Assert.Equal($$"""{"target":[{{written}}]}""", DataStore.LoadData(file, key, ""));
    }

    /// <summary>
    /// The unknown kind 5 reads as Normal, yet 5 is written back. The record must therefore keep
    /// the number beside its meaning, or saving would turn the battle into a normal one.
    /// </summary>
    [Fact]
    public void A_battle_keeps_a_kind_it_does_not_know()
    {
        // The 6000000000 in "e" does not fit into 32 bits, so the gold has to be read and written
        // as a long.
        const string Text = """{"a":[1,2],"b":[3,4],"c":7,"d":5,"e":6000000000,"f":0.25,"g":false,"h":true,"i":false}""";
        DataStore.SaveData("Dispatch.json", "031_BattleData", Text);
        var battle = DataStore.Dispatch.GetBattleData();
        Assert.Equal((EnemyGroup.Normal, 6_000_000_000, true), (battle.Group, battle.BaseGold, battle.IsWin));
        DataStore.Dispatch.SetBattleData(battle);
        Assert.Equal(Text, DataStore.LoadData("Dispatch.json", "031_BattleData", ""));
        DataStore.Dispatch.DeleteBattleData();
        // After deletion the getter still gives a battle, with an empty list of ids, so callers
        // need no check for null.
        Assert.Empty(DataStore.Dispatch.GetBattleData().Ids);
    }

    /// <summary>
    /// The comma has to count as a decimal point: a reader that took it for a thousands separator
    /// would make 15 of "1,5". An empty text means 0 and does not throw.
    /// </summary>
    [Theory]
    [InlineData("1.5", 1.5f)]
    [InlineData("1,5", 1.5f)] // stored by a computer that uses decimal commas
    [InlineData("-2", -2f)]
    [InlineData("", 0f)]
    public void A_buffs_strength_is_read_from_either_way_of_writing(string text, float value) =>
        Assert.Equal(value, new UserBuffData { Value = text }.ValueF);

    [Fact]
    public void Strengths_are_stored_with_their_precision()
    {
        Assert.Equal("0.3333333", new UserBuffData { ValueF = 1 / 3f }.Value);
        // These strengths are stored as whole ten-thousandths, so the fifth decimal of 0.12345 is
        // lost and 1234 remains. The float 0.29f lies slightly below 0.29, and plainly cutting off
        // its exact product would give 2899 instead of 2900.
        Assert.Equal([1234, -5000, 2900], new[] { 0.12345f, -0.5f, 0.29f }.Select(value => new UserStatusUpData { ValueF = value }.Value));
        Assert.Equal(0.25f, new UserStatusUpData { Value = 2500 }.ValueF);
        // The flag is a number, and 2 counts as complete just as 1 would.
        Assert.True(new UserCollectionData { GetComplete = 2 }.IsGetComplete);
    }

    [Fact]
    public void A_field_keeps_its_enemies_and_the_players_place()
    {
        // A field without a stored position answers null, which differs from a player who stands
        // at (0, 0).
        Assert.Null(DataStore.TempWorld.GetFieldPlayerPosition(3));
        // The blocks, unlike the position, exist before anything is stored: the getter makes up as
        // many as it is asked for.
        Assert.Equal(3, DataStore.TempWorld.GetFieldBlocks(3, 3).Length);
        DataStore.TempWorld.SetFieldPlayerPosition(new(1.5f, -2), 3);
        // The enemy is in the second block, so it must be found at index 1 below. The first block
        // stays empty to show that the places in the list are kept.
        DataStore.TempWorld.SetFieldBlocks([new(), new() { Ememys = [new() { ID = 7, LocalPosition = new(3, 4) }] }], 3);
        Restart();
        Assert.Equal(new(1.5f, -2), DataStore.TempWorld.GetFieldPlayerPosition(3));
        Assert.Equal(new(3, 4), DataStore.TempWorld.GetFieldBlock(3, 1).Ememys[0].LocalPosition);
        // Field 4 was never written, so this fails if the fields share one stored position.
        Assert.Null(DataStore.TempWorld.GetFieldPlayerPosition(4));
    }
}
