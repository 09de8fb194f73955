/*
 * Puts the local save into slot 16 with DebugRestClient, fetches it back and deletes it. The
 * constructor sets a debug key in the static Settings.Current, and Dispose replaces those settings
 * so that the key does not reach other tests.
 */
using Game.Tests.Server;
using Q8206;
using Q8206.Data;
using Q8206.Network;

/// <summary>Saves that are put aside on the real server, and taken up again.</summary>
public sealed class SaveSlotTests : ServerTest
{
    public SaveSlotTests() => Settings.Current = new() { DebugApiKey = DebugKey };

    public override void Dispose()
    {
        base.Dispose();
        Settings.Current = new();
    }

    [Fact]
    public void A_save_put_aside_comes_back_whole()
    {
        DataStore.User.SetId("123456789");
        DataStore.User.SetMoney(7);
        Assert.True(Await(DebugRestClient.UploadData(16, "Rich \"enough\"")).IsSuccess);
        // Both values are wiped, so what is found at the end can only come from the download.
        DataStore.User.SetMoney(0);
        DataStore.User.SetId("");

        var slot = Assert.Single(Await(DebugRestClient.UpdateDataList(16)).ResultData!);
        Assert.Equal((16, "Rich \"enough\""), (slot.Id, slot.Title));
        var save = Await(DebugRestClient.DownloadData(16)).ResultData!;
        // A digest that does not match is refused and leaves the save untouched, money still 0.
        // Only the slot's own digest lets the data in.
        Assert.False(DataStore.OverWrite(save.Data, "another digest"));
        Assert.Equal(0, DataStore.User.GetMoney());
        Assert.True(DataStore.OverWrite(save.Data, slot.MD5));
        Assert.Equal((7, "123456789"), (DataStore.User.GetMoney(), DataStore.User.GetId()));

        Assert.True(Await(DebugRestClient.DeleteData(16)).IsSuccess);
        Assert.Empty(Await(DebugRestClient.UpdateDataList(16)).ResultData!);
    }

    [Fact]
    public void A_company_without_backups_is_told_apart_from_a_server_without_answers() =>
        Assert.Equal(40401, Await(DebugRestClient.SearchBackUpData("123456789", "prod")).ErrorCode);
}
