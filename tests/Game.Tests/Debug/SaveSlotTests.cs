using Game.Tests.Server;
using Q8206;
using Q8206.DebugUtil.DebugTop;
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
        DataStore.User.SetMoney(0);
        DataStore.User.SetId("");

        var slot = Assert.Single(Await(DebugRestClient.UpdateDataList(16)).ResultData!);
        Assert.Equal((16, "Rich \"enough\""), (slot.Id, slot.Title));
        var save = Await(DebugRestClient.DownloadData(16)).ResultData!;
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

    [Fact]
    public void A_slot_is_filled_and_loaded_by_its_buttons_unless_somebody_has_filled_it_anew()
    {
        Show(new SaveSlots());
        See<FormField>(static field => field.Name == "Title1").Input.Text = "Seven";
        DataStore.User.SetMoney(7);
        Choose<SaveSlots>("Store1");
        DataStore.User.SetMoney(0);
        Choose<SaveSlots>("Load1");
        Assert.Equal(7, DataStore.User.GetMoney());

        DataStore.User.SetMoney(8);
        Await(DebugRestClient.UploadData(1, "Eight"));
        DataStore.User.SetMoney(0);
        Choose<SaveSlots>("Load1");
        Assert.Equal(0, DataStore.User.GetMoney());
    }

    [Fact]
    public void Another_companys_backup_is_searched_and_played_under_the_own_name()
    {
        Found("Rich");
        DataStore.User.SetMoney(7);
        string rich = DataStore.User.GetId();
        Assert.True(Await(UserRestClient.UploadSaveData()).IsSuccess);
        Found("Poor");
        var (id, password) = (DataStore.User.GetId(), DataStore.User.GetPassword());

        Show(new BackUpBrowser());
        See<FormField>().Input.Text = rich;
        Press<BackUpBrowser>("Search");
        Choose<BackUpBrowser>("Load1");
        Assert.Equal((7, id, password), (DataStore.User.GetMoney(), DataStore.User.GetId(), DataStore.User.GetPassword()));
    }

    /// <summary>Below the messages, as in a scene.</summary>
    void Show(DialogBase page)
    {
        Engine.Canvas.Insert(page, 0);
        page.OpenDialog();
    }

    /// <summary>Presses a button, says yes, and reads what came of it.</summary>
    void Choose<T>(string button) where T : DialogBase
    {
        Press<T>(button);
        var question = See<CommonManagerDialog>();
        Confirm(question);
        Confirm(See<CommonManagerDialog>(dialog => dialog != question));
        Await(DebugRestClient.UpdateDataList(1)); // by then the page has heard the same, and its rows stand
        Step(30);

        void Confirm(CommonManagerDialog message)
        {
            Step(30); // it comes to rest
            Tap(message.RightButton.WorldPosition);
            Step(60);
        }
    }
}
