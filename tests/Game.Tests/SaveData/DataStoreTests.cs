/*
 * Tests DataStore through its topics, such as User, Dispatch and World, whose getters and setters
 * stand above SaveData and LoadData with their file names and keys. Many tests set values, call
 * Restart to read them back from the disk, and compare. Two kinds of rules are told apart: a
 * setter limits what it is given, and a getter replaces what it cannot use, which a test provokes
 * by writing with SaveData past the setter.
 */
using System.Text;

namespace Game.Tests.SaveData;

public class DataStoreTests : SaveTest
{
    [Fact]
    public void A_new_player_reads_defaults_and_no_file_comes_into_being()
    {
        // All getters but those of the seeds, which are stored when they are asked for.
        var getters = typeof(DataStore).GetNestedTypes().SelectMany(topic => topic.GetMethods())
            .Where(method => method.IsStatic && method.Name.StartsWith("Get") && !method.Name.Contains("Seed")
                && method.GetParameters().Length == 0).ToList();
        // Guards the search by name: if it found nothing, the loop would pass without testing
        // anything.
        Assert.True(getters.Count > 80);
        // A getter that throws fails the test here; one that writes is caught by the check of the
        // folder at the end.
        foreach (var getter in getters)
            getter.Invoke(null, null);

        Assert.Equal((1, 1, 1, 0),
            (DataStore.User.GetYear(), DataStore.User.GetMonth(), DataStore.User.GetCompanyLevel(), DataStore.User.GetMoney()));
        Assert.Equal((1f, true, 0), (DataStore.User.GetBgmVolume(), DataStore.User.GetPushExpand(), DataStore.User.GetBattleSpeedUpTime()));
        Assert.Equal((DispatchProgress.None, 3, PhaseStatus.Start, -1),
            (DataStore.Dispatch.GetProgress(), DataStore.Dispatch.GetContinueCount(), DataStore.Dispatch.GetPhaseStatus(),
            DataStore.Dispatch.GetNextSquareInfo().DiceIndex));
        Assert.Equal((1, 1, 3), DataStore.Dispatch.GetSugorokuMap());
        Assert.Equal([(1, 0f), (41, 0.3f), (3, 1f)], DataStore.Dispatch.GetMissionData().Select(mission => (mission.Id, mission.Percentage)));
        Assert.Equal((BattleSpeed.None, 1, TutorialState.None, false),
            (DataStore.World.GetBattleSpeed(), DataStore.World.GetBeforeWorldId(), DataStore.Scenario.GetTutorial(),
            DataStore.Scenario.GetComicFlag()));
        Assert.Equal([0, 0, 0, 0, 0], DataStore.HiddenTreasure.GetIdList().Select(set => set.Value.Count));
        Assert.Equal([5, 5, 5, 5, 5], DataStore.Potential.GetList().Select(set => set.Value.Count));
        Assert.Equal(5, DataStore.HiddenTreasure.GetNameList().Count);
        Assert.Empty(Directory.GetFileSystemEntries(Folder));
    }

    [Fact]
    public void Money_is_stored_within_its_limits_in_one_file_that_tells_nothing()
    {
        // One more than the limit of 9,999,999,999, which the setter cuts off; the same holds
        // below zero.
        DataStore.User.SetMoney(10_000_000_000);
        // The name is the MD5 digest of UserFile.json, as the last test shows.
        Assert.Equal(["d18bbce568a23288e536048e08da3125"], SaveFiles);
        Assert.All(Directory.GetFiles(Folder),
            path => Assert.Equal(-1, File.ReadAllBytes(path).AsSpan().IndexOf(Encoding.ASCII.GetBytes("006_Money"))));
        Restart();
        Assert.Equal(9_999_999_999, DataStore.User.GetMoney());

        DataStore.User.SetMoney(-10_000_000_000);
        Assert.Equal(-9_999_999_999, DataStore.User.GetMoney());
        // Goes past the setter, so the getter meets a value beyond the limit; it answers 0 rather
        // than cutting it down.
        DataStore.SaveData(Define.SaveFileName.UserFile, "006_Money", 10_000_000_000);
        Assert.Equal(0, DataStore.User.GetMoney());
    }

    [Theory] // paid and free coins before, how many of which kind are added, paid and free coins after
    [InlineData(5, 999_989, 10, PaymentType.Paid, 15, 999_984)]
    [InlineData(5, 999_989, 10, PaymentType.Free, 5, 999_994)]
    [InlineData(5, 999_989, 4, PaymentType.Free, 5, 999_993)]
    [InlineData(999_990, 9, 20, PaymentType.Paid, 999_999, 0)]
    public void Free_coins_make_room_for_paid_ones(long paid, long free, long add, PaymentType type, long paidAfter, long freeAfter)
    {
        SetCoins(paid, free);
        // Both kinds share a limit of 999,999. In the first case 5 + 999,989 + 10 is 5 too many,
        // so the free coins go down by 5 to 999,984; in the second the 10 are free themselves and
        // just 5 of them fit. In the last, 999,990 + 20 is cut to 999,999 and the 9 free coins go.
        DataStore.User.AddBlackMoney(add, type);
        Assert.Equal((paidAfter, freeAfter), Coins());
    }

    [Theory]
    [InlineData(50, true, 0, 80)]
    [InlineData(30, true, 0, 100)]
    [InlineData(20, true, 10, 100)]
    [InlineData(200, false, 30, 100)]
    public void Paid_coins_are_spent_first(long use, bool enough, long paidAfter, long freeAfter)
    {
        SetCoins(30, 100);
        // With 30 paid and 100 free coins, 50 takes the 30 and then 20 free ones, which leaves 80.
        // 200 is more than the 130 there are, so nothing is taken, not even in part.
        Assert.Equal(enough, DataStore.User.UseBlackMoney(use));
        Assert.Equal((paidAfter, freeAfter), Coins());
    }

    static void SetCoins(long paid, long free)
    {
        DataStore.User.SetBlackMoney(paid, PaymentType.Paid);
        DataStore.User.SetBlackMoney(free, PaymentType.Free);
    }

    static (long, long) Coins() => (DataStore.User.GetBlackMoney(PaymentType.Paid), DataStore.User.GetBlackMoney(PaymentType.Free));

    [Fact] // as in a shop: after a crash there must be both or neither
    public void A_purchase_is_one_commit_over_two_files()
    {
        DataStore.User.SetMoney(1000);
        // Together commits what the setters inside it have written as one step; an exception drops
        // the changes to both files.
        void Buy(int price, int item) => DataStore.Together(() =>
        {
            DataStore.User.SetMoney(DataStore.User.GetMoney() - price);
            DataStore.Item.SetItemList([.. DataStore.Item.GetItemList(), new() { Id = item, Quantity = 1 }]);
            // Checked after both changes, so that there is something to undo when the second
            // purchase makes 300 - 700 = -400.
            if (DataStore.User.GetMoney() < 0)
                throw new InvalidOperationException("Too dear");
        });

        Buy(700, item: 5);
        Assert.Throws<InvalidOperationException>(() => Buy(700, item: 6));
        // The first pass reads the running store, the second what Restart finds on the disk.
        for (int start = 0; start < 2; start++, Restart())
            Assert.Equal((300, 5), (DataStore.User.GetMoney(), Assert.Single(DataStore.Item.GetItemList()).Id));
    }

    [Fact]
    public void The_computers_language_counts_until_one_is_chosen()
    {
        DataStore.Open(Folder, systemLanguage: Stage.Language.TraditionalChinese);
        Assert.Equal(LocalizeType.TraditionalChinese, DataStore.User.GetLocalize());
        DataStore.User.SetLocalize((LocalizeType)9);
        // The getter does not accept 9, so the computer's language counts again; None on the other
        // hand is a choice and is returned as such.
        Assert.Equal(LocalizeType.TraditionalChinese, DataStore.User.GetLocalize());
        DataStore.User.SetLocalize(LocalizeType.None);
        Assert.Equal(LocalizeType.None, DataStore.User.GetLocalize());
    }

    [Fact]
    public void A_language_reads_as_English_until_its_letters_are_installed()
    {
        DataStore.User.SetLocalize(LocalizeType.Korean);
        DataStore.Open(Folder, hasLettersOf: static language => language is Stage.Language.English);
        // English is an answer of the getter alone: the stored choice stays Korean and comes back
        // after Restart.
        Assert.Equal(LocalizeType.English, DataStore.User.GetLocalize());
        Restart();
        Assert.Equal(LocalizeType.Korean, DataStore.User.GetLocalize());
    }

    [Fact]
    public void First_seeds_come_from_the_players_id_and_stay()
    {
        // Reading stores the seed: this 1, asked for before there is an id, still stands after
        // SetId.
        Assert.Equal(1, DataStore.User.GetGachaSeedWeapon());
        DataStore.User.SetId("123456789");
        // Armor starts at the id plus 2, talents at the id plus 10.
        Assert.Equal((1, 123_456_791, 123_456_799),
            (DataStore.User.GetGachaSeedWeapon(), DataStore.User.GetGachaSeedArmor(), DataStore.User.GetPotentialSeed()));
        // A new id no longer matters, as the seeds were stored at the first reading.
        DataStore.User.SetId("7");
        Restart();
        Assert.Equal(123_456_791, DataStore.User.GetGachaSeedArmor());
    }

    [Fact]
    public void Values_out_of_range_read_as_the_safe_one()
    {
        DataStore.World.SetBattleSpeed((BattleSpeed)7);
        DataStore.Scenario.SetTutorial((TutorialState)11);
        DataStore.Dispatch.SetProgress((DispatchProgress)9);
        DataStore.Dispatch.SetRouteListIndex(-2);
        DataStore.Worker.SetMaxWorker(150);
        Restart();
        // Progress comes back as it was stored, 9. The speed falls back to Normal, which is not
        // its default None; the tutorial falls back to None and the index -2 to 0.
        Assert.Equal((BattleSpeed.Normal, TutorialState.None, (DispatchProgress)9, 0, 100),
            (DataStore.World.GetBattleSpeed(), DataStore.Scenario.GetTutorial(), DataStore.Dispatch.GetProgress(),
                DataStore.Dispatch.GetRouteListIndex(), DataStore.Worker.GetMaxWorker()));
        // SetMaxWorker cuts 150 to 100, but the same 150 written directly reads as 1.
        DataStore.SaveData(Define.SaveFileName.WorkerFile, "003_MaxWorker", 150);
        Assert.Equal(1, DataStore.Worker.GetMaxWorker());
    }

    /// <summary>Records are looked up by their ids, which must not fail on a damaged save.</summary>
    [Fact]
    public void Of_two_records_with_one_number_the_first_counts()
    {
        DataStore.Character.SetCharacterList([new() { Id = 2, Level = 5 }, new() { Id = 3 }, new() { Id = 2, Level = 9 }]);
        // Written as raw JSON, since a dictionary cannot hold the key 0 twice.
        DataStore.SaveData("Potential.json", "002_SetList", """{"target":[{"a":0,"b":[{"a":7}]},{"a":0,"b":[{"a":8}]}]}""");
        DataStore.SaveData("CharacterFile.json", "003_Deck", """{"target":[{"a":1,"b":[2]},{"a":1,"b":[3]}]}""");
        Assert.Equal([(2, 5), (3, 0)], DataStore.Character.GetCharacterList().Select(employee => (employee.Id, employee.Level)));
        Assert.Equal(7, Assert.Single(DataStore.Potential.GetList()[0]).MasterId);
        Assert.Equal([2], Assert.Single(DataStore.Character.GetDeck()).Value);
    }

    [Fact]
    public void Values_and_files_go_one_by_one()
    {
        DataStore.World.SetBeforeWorldId(3);
        DataStore.World.SetBattleAutoSkill(true);
        DataStore.Worker.SetMonthCount(2);
        DataStore.SaveData(Define.SaveFileName.TakeOverFile, "001_UserId", "7");
        // Takes away one value: BattleAutoSkill in the same file must survive, and the world reads
        // as its default 1 again.
        DataStore.World.DeleteKind(UserWorldKind.BeforeWorldId);
        Restart();
        Assert.Equal((false, true, 1), (DataStore.World.ExistsKey(UserWorldKind.BeforeWorldId), DataStore.World.GetBattleAutoSkill(),
            DataStore.World.GetBeforeWorldId()));
        DataStore.World.DeleteFile();
        Assert.Equal((false, 2), (DataStore.World.GetBattleAutoSkill(), DataStore.Worker.GetMonthCount()));
        // Spares TakeOverFile, which goes with DeleteNotBackUpAllFiles instead.
        DataStore.DeleteUserAllFiles();
        Assert.Equal((0, "7"), (DataStore.Worker.GetMonthCount(), DataStore.LoadData(Define.SaveFileName.TakeOverFile, "001_UserId", "")));
        DataStore.DeleteNotBackUpAllFiles();
        Assert.Empty(SaveFiles);
    }

    [Fact]
    public void What_is_set_without_being_stored_waits_for_it()
    {
        DataStore.SaveData(Define.SaveFileName.ItemFile, "own", 5, isSync: false);
        // Drops what was set with isSync: false, so the fallback 0 is read; SyncData is what
        // brings such a value to the file.
        DataStore.ClearSaveList();
        Assert.Equal(0, DataStore.LoadData(Define.SaveFileName.ItemFile, "own", 0));
        DataStore.SaveData(Define.SaveFileName.ItemFile, "own", 5, isSync: false);
        DataStore.SyncData(Define.SaveFileName.ItemFile);
        Restart();
        Assert.Equal(5, DataStore.LoadData(Define.SaveFileName.ItemFile, "own", 0));
    }

    [Fact]
    public void The_battle_speed_up_has_the_key_without_a_name()
    {
        DataStore.User.SetBattleSpeedUpTime(5);
        Restart();
        Assert.Equal([""], DataStore.GetFileKeys(Define.SaveFileName.UserFile));
        Assert.Equal((true, 5), (DataStore.User.ExistsKey(UserDataKind.BattleSpeedUpTime), DataStore.User.GetBattleSpeedUpTime()));
        DataStore.User.DeleteKind(UserDataKind.BattleSpeedUpTime);
        Assert.Equal(0, DataStore.User.GetBattleSpeedUpTime());
    }

    [Fact]
    public void Tables_keep_their_order_and_may_be_empty()
    {
        // 3 is set before 0, and team 0 is empty: neither the order nor the empty team may get
        // lost.
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [3] = [1, 4], [0] = [] });
        // An empty table is stored as such and differs from none at all, which reads as five sets.
        DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>>());
        var sets = DataStore.Potential.GetDefaultSetList();
        sets[2][4].Lock = true;
        DataStore.Potential.SetList(sets);
        Restart();
        Assert.Equal("3:1,4 0:", string.Join(' ', DataStore.Character.GetDeck().Select(team => $"{team.Key}:{string.Join(',', team.Value)}")));
        Assert.Empty(DataStore.HiddenTreasure.GetIdList());
        Assert.True(DataStore.Potential.GetList()[2][4].Lock);
    }

    [Fact]
    public void Stories_achievements_and_unlocked_contents_count_once()
    {
        for (int i = 0; i < 2; i++)
        {
            DataStore.Scenario.AddStoryScenario((StoryScenario)21);
            DataStore.User.SetOpenContent(OpenContent.Potential);
            DataStore.Cooperation.AddCooperationAchievement(1, CooperationMissionType.Special);
            DataStore.Cooperation.AddCooperationAchievement(1, CooperationMissionType.Repeat_Daily);
        }
        Assert.Single(DataStore.Scenario.GetStoryScenarioList());
        Assert.Equal([(int)OpenContent.Potential], DataStore.User.GetOpenList());
        // Number and type together make a mission, so number 1 is there twice; the second round of
        // the loop adds nothing.
        Assert.Equal([(true, false), (true, false)], DataStore.Cooperation.GetCooperationAchievementList()
            .Select(mission => (mission.IsCleared, mission.IsSendData)));
    }

    [Fact]
    public void A_new_start_deletes_the_company_for_good_but_no_field()
    {
        DataStore.User.SetMoney(5);
        DataStore.Dispatch.SetProgress(DispatchProgress.Clear);
        // Gold is kept by world and limited like money: 20,000,000,000 becomes 9,999,999,999.
        DataStore.TempWorld.SetPlayerGold(20_000_000_000, worldId: 3);
        DataStore.TempWorld.SetPlayerGold(2, worldId: 4);
        bool isReset = false;
        DataStore.ResetShell = () => isReset = true;
        DataStore.DeleteAllFiles();
        // ResetShell is static, so the test's own action is taken out again.
        DataStore.ResetShell = static () => { };
        Assert.True(isReset);
        Assert.Empty(SaveFiles);
        Assert.Single(Directory.GetFiles(Folder, "commit.*"));
        Restart();
        Assert.Equal((0, 9_999_999_999, 2), (DataStore.User.GetMoney(), DataStore.TempWorld.GetPlayerGold(3), DataStore.TempWorld.GetPlayerGold(4)));

        // The fields have a deletion of their own, which takes their folders along.
        DataStore.TempWorld.DeleteAllFile();
        Assert.Equal(0, DataStore.TempWorld.GetPlayerGold(3));
        Assert.Empty(Directory.GetDirectories(Folder));
    }

    /// <summary>
    /// Each segment of the folder gets a digest of its own, even the empty one between the slashes
    /// of a//b, and is closed by a slash. Without a file name the path ends there.
    /// </summary>
    [Theory]
    [InlineData("UserFile.json", "", "d18bbce568a23288e536048e08da3125")]
    [InlineData("", "Worlds", "44aca240b79b98511728c3020cc5b4fc/")]
    [InlineData("", "a//b", "0cc175b9c0f1b6a831c399e269772661/d41d8cd98f00b204e9800998ecf8427e/92eb5ffee6ae2fec3ad71c777531578f/")]
    public void File_names_are_digests_segment_by_segment(string file, string folder, string path) =>
        Assert.Equal(path, DataStore.GetMd5FileName(file, folder));
}
