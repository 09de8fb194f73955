/*
 * Takes a backup of the save as a Base64 zip from GenerateCompressSaveData, gives it to OverWrite
 * together with its MD5 digest, and checks what the store holds then. It is all or nothing: a good
 * backup replaces the whole save, a bad one returns false and leaves it as it was. Hand-made
 * archives come from Pack, and FillThirteenFiles puts old files in place, so that a loss or a
 * leftover can be counted.
 */
using System.IO.Compression;
using System.Text;

namespace Game.Tests.SaveData;

public class BackupTests : SaveTest
{
    /// <summary>
    /// Entries are stored uncompressed, so that a test can find and change their bytes inside the
    /// archive.
    /// </summary>
    static string Pack(params (string Name, byte[] Contents)[] entries)
    {
        var archive = new MemoryStream();
        // The zip writes its directory when it is disposed, so the bytes are taken after this
        // block.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, contents) in entries)
            {
                using var entry = zip.CreateEntry(name, CompressionLevel.NoCompression).Open();
                entry.Write(contents);
            }
        return Convert.ToBase64String(archive.ToArray());
    }

    /// <summary>
    /// Hides System.IO.File within this class.
    /// </summary>
    static byte[] File(string text) => Encoding.UTF8.GetBytes(text);

    void FillThirteenFiles()
    {
        foreach (var name in Define.SaveFileName.BackUpFileList.Where(name => name != Define.SaveFileName.CompanyExpFile))
            DataStore.SaveData(name, "key", "old");
        Assert.Equal(13, SaveFiles.Length);
    }

    [Fact]
    public void A_backup_moves_to_another_installation_and_replaces_all_that_is_there()
    {
        DataStore.User.SetMoney(123);
        DataStore.User.SetPassword("secret");
        DataStore.Dispatch.SetProgress(DispatchProgress.Return);
        var backup = DataStore.GenerateCompressSaveData();
        using (var zip = new ZipArchive(new MemoryStream(Convert.FromBase64String(backup))))
        {
            // UserFile comes from the money and the password, Dispatch from the progress; files
            // without data are not packed.
            Assert.Equal(["UserFile.json", "Dispatch.json"], zip.Entries.Select(entry => entry.Name));
            // The password must not be in it: whoever keeps backups should not be able to log in.
            Assert.DoesNotContain("secret", new StreamReader(zip.Entries[0].Open()).ReadToEnd());
        }

        var other = Path.Combine(Folder, "other");
        DataStore.Open(other, password: "another");
        // Every file that a backup may hold exists here beforehand, so the two left after
        // OverWrite show that the others were deleted.
        foreach (var name in Define.SaveFileName.BackUpFileList)
            DataStore.SaveData(name, "key", "old");
        // The digest is that of the Base64 text, not of the archive's bytes.
        Assert.True(DataStore.OverWrite(backup, Cryption.GetMD5Hash(backup)));
        Assert.Equal(2, Directory.GetFiles(other).Count(path => Path.GetFileName(path).Length == 32));
        // Opened again, so that the values come from the disk and not from memory.
        DataStore.Open(other, password: "another");
        Assert.Equal((123, DispatchProgress.Return), (DataStore.User.GetMoney(), DataStore.Dispatch.GetProgress()));
        Assert.False(DataStore.ExistsKey("UserFile.json", "key"));
    }

    [Fact]
    public void What_the_game_has_written_it_takes_back()
    {
        // OverWrite checks the contents of a backup too, and must not refuse what the setters
        // themselves write: lists, tables, empty, quoted and Japanese texts.
        DataStore.Character.SetCharacterList([new() { Id = 1, WorkerIds = [1, 2] }]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1] });
        DataStore.Potential.SetList(DataStore.Potential.GetDefaultSetList());
        DataStore.HiddenTreasure.SetNameList(["", "社長 \"quoted\""]);
        DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 2 }]);
        DataStore.Dispatch.SetBattleData(new([1], [2], 0, 3, 4, .5f, false, true, false));
        DataStore.Dispatch.SetMissionData(DataStore.Dispatch.GetMissionData());
        DataStore.Dispatch.SetBuffList([new() { Id = 1, ValueF = 1.5f }]);
        DataStore.Dispatch.SetSugorokuMap(1, 2);
        var backup = DataStore.GenerateCompressSaveData();
        Assert.True(DataStore.OverWrite(backup, Cryption.GetMD5Hash(backup)));
        Assert.Equal([1, 2], DataStore.Character.GetCharacterList()[0].WorkerIds);
    }

    [Fact]
    public void A_damaged_backup_changes_nothing()
    {
        FillThirteenFiles();
        var whole = Pack(("UserFile.json", File("{}")), ("Dispatch.json", File("{}")));
        var digest = Cryption.GetMD5Hash(whole);
        var flipped = Convert.FromBase64String(Pack(("UserFile.json", File("{}")), ("Dispatch.json", File("{}")), ("World.json", File("""{"key":1234567}"""))));
        // Turns the 4 into a 5, which is still valid JSON; what no longer fits is the checksum
        // that a zip keeps for each entry.
        flipped[flipped.AsSpan().IndexOf("4567"u8)] ^= 1;
        // Valid JSON of 2,500,002 bytes, so that its size is the reason for a refusal.
        var blanks = File(new string(' ', 2_500_000) + "{}");
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(blanks);

        (string, string?)[] cases =
        [
            (whole, digest.ToUpperInvariant()),
            (whole, digest[..^1] + (digest[^1] == '0' ? '1' : '0')),
            ("no Base64", null),
            (Convert.ToBase64String(File("no archive")), null),
            (Pack(("UserFile.json", File("{}")), ("Dispatch.json", File("{}")), ("World.json", File("{ \"key\":"))), null),
            (Convert.ToBase64String(flipped), null),
            // Packed, such files can be small and keep the game busy for minutes.
            (Pack(("UserFile.json", blanks), ("Dispatch.json", blanks)), null),
            (Pack(("UserFile.json", packed.ToArray())), null),
            // Written by a later version. With such a list every start of the game would fail.
            (Pack(("UserFile.json", File("{}")), ("CharacterFile.json", File("""{"001_CharacterList":"{\"target\":[{\"a\":\"one\"}]}"}"""))), null),
            (Pack(("Dispatch.json", File("""{"031_BattleData":"{\"a\":7}"}"""))), null),
        ];
        // A case without a digest gets the right one here, so that it is refused for its contents.
        Assert.All(cases, backup => Assert.False(DataStore.OverWrite(backup.Item1, backup.Item2 ?? Cryption.GetMD5Hash(backup.Item1))));
        Assert.Equal(13, SaveFiles.Length);
        Assert.Equal("old", DataStore.LoadData("UserFile.json", "key", ""));
    }

    [Fact]
    public void Lists_and_texts_that_are_null_count_as_empty_and_spoil_no_backup()
    {
        // Null stands here for a whole value, for the list under target and for fields within a
        // record; OverWrite has to accept all three.
        var backup = Pack(("CharacterFile.json", File("""{"001_CharacterList":"{\"target\":[{\"a\":1,\"e\":null}]}","002_DeckList":null}""")),
            ("Dispatch.json", File("""{"006_PlayerBuff":"{\"target\":[{\"a\":1,\"b\":null}]}","031_BattleData":"{\"a\":null}","005_PlayerTreasure":"{\"target\":null}"}""")));
        Assert.True(DataStore.OverWrite(backup, Cryption.GetMD5Hash(backup)));
        Assert.Empty(DataStore.Character.GetCharacterList()[0].WorkerIds);
        Assert.Equal("", DataStore.Dispatch.GetBuffList()[0].Value);
        Assert.Empty(DataStore.Dispatch.GetBattleData().Ids);
    }

    [Fact]
    public void Other_names_in_a_backup_are_ignored_and_an_empty_one_empties_the_save()
    {
        FillThirteenFiles();
        // Unknown names are passed over whatever they contain: the question mark in Stranger.json
        // is no JSON and still does not spoil the backup.
        var backup = Pack(("UserFile.json", File("""{"006_Money":7}""")), ("../evil.json", File("{}")), ("Stranger.json", File("?")));
        Assert.True(DataStore.OverWrite(backup, Cryption.GetMD5Hash(backup)));
        Assert.Equal(7, DataStore.User.GetMoney());
        // Of thirteen files one is left, as the backup brings UserFile alone.
        Assert.Single(SaveFiles);

        // An archive without entries counts as a good backup, unlike one that cannot be read.
        var empty = Pack();
        Assert.True(DataStore.OverWrite(empty, Cryption.GetMD5Hash(empty)));
        Assert.Empty(SaveFiles);
    }
}
