/*
 * Stores saves in slots on a test server, loads them again, and does the same through the pages
 * with their buttons. The first tests call DebugRestClient directly and check data and messages;
 * the later ones show a page and go through Choose, which presses, confirms and closes the result.
 * Settings.Current is shared by the whole process, so the constructor sets the key and Dispose
 * puts the defaults back.
 */
using Game.Tests.Server;
using Q8206;
using Q8206.DebugUtil.DebugTop;
using Q8206.Network;

/// <summary>Saves that are stored in slots on the real server, and loaded again.</summary>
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
        // The quotation marks in the title below must survive the way to the server and back.
        DataStore.User.SetId("123456789");
        DataStore.User.SetMoney(7);
        Assert.True(Await(DebugRestClient.UploadData(16, "Rich \"enough\"")));
        // Money and id are wiped, so that their later values can come only from the slot.
        DataStore.User.SetMoney(0);
        DataStore.User.SetId("");

        var slot = Assert.Single(Await(DebugRestClient.UpdateDataList(16))!);
        Assert.Equal((16, "Rich \"enough\""), (slot.Id, slot.Title));
        var save = Await(DebugRestClient.DownloadData(16))!;
        // With a digest that doesn't match, OverWrite refuses and leaves the data as it was; the
        // same data with the slot's digest is taken.
        Assert.False(DataStore.OverWrite(save.Data, "another digest"));
        Assert.Equal(0, DataStore.User.GetMoney());
        Assert.True(DataStore.OverWrite(save.Data, slot.MD5));
        Assert.Equal((7, "123456789"), (DataStore.User.GetMoney(), DataStore.User.GetId()));

        Assert.True(Await(DebugRestClient.DeleteData(16)));
        Assert.Empty(Await(DebugRestClient.UpdateDataList(16))!);
    }

    [Fact]
    public void Each_call_that_fails_says_so_in_its_own_words_and_a_company_without_backups_is_no_failure()
    {
        // These stand in the order of the calls below, since the dialogs are compared with them
        // one by one.
        string[] words = ["NoBackup", "ListFailed", "DownloadFailed", "UploadFailed", "DeleteFailed", "SearchFailed", "BackupFailed"];
        ScriptLocalization.Load("English", string.Join('\n', words.Select(static word => $"Workshop.{word}\t{word}")));
        // The key is still the right one here: the search works but finds nothing. It returns null
        // as a failure does, so only the message tells the two apart.
        Assert.Null(Await(DebugRestClient.SearchBackUpData("123456789", "prod")));
        Settings.Current = new() { DebugApiKey = "another key" };
        Assert.Null(Await(DebugRestClient.UpdateDataList(1)));
        Assert.Null(Await(DebugRestClient.DownloadData(1)));
        Assert.False(Await(DebugRestClient.UploadData(1, "")));
        Assert.False(Await(DebugRestClient.DeleteData(1)));
        Assert.Null(Await(DebugRestClient.SearchBackUpData("123456789", "prod")));
        Assert.Null(Await(DebugRestClient.DownloadBackUpData("123456789", "1.bin", "prod")));
        Assert.Equal(words, Director.Dialog.DialogRoot.Children.Select(static dialog => dialog.Find<ScrollView>()!.Find<Label>()!.Text));
        // A failed call must also take away its loading dialog, or the screen would stay covered.
        Assert.False(Director.Dialog.IsActiveLoadingDialog());
    }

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
        // This fills the slot without the page, whose row still describes the save with 7. Load1
        // must then load neither, so the money stays 0.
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
        // Puts Rich's save on the server before Poor becomes the current company; without it the
        // search would find nothing.
        Assert.True(Await(UserRestClient.UploadSaveData(Failure.Leaves)).IsSuccess);
        Found("Poor");
        var (id, password) = (DataStore.User.GetId(), DataStore.User.GetPassword());

        Show(new BackUpBrowser());
        See<FormField>().Input.Text = rich;
        Press<BackUpBrowser>("Search");
        Choose<BackUpBrowser>("Load1");
        // Only the progress is taken over. With Rich's id or password, this device would go on as
        // the other company.
        Assert.Equal((7, id, password), (DataStore.User.GetMoney(), DataStore.User.GetId(), DataStore.User.GetPassword()));
    }

    /// <summary>Shows a page below the messages, as in a scene.</summary>
    void Show(DialogBase page)
    {
        Engine.Canvas.Insert(page, 0);
        page.OpenDialog();
    }

    /// <summary>Presses a button, answers yes, and closes the message about the result.</summary>
    void Choose<T>(string button) where T : DialogBase
    {
        Press<T>(button);
        var question = See<CommonManagerDialog>();
        Confirm(question);
        // The question may still be there when the result appears, so it has to be excluded by
        // reference.
        Confirm(See<CommonManagerDialog>(dialog => dialog != question));
        Await(DebugRestClient.UpdateDataList(1)); // by the time of this answer the page has the same one, and shows its rows
        Step(30);

        void Confirm(CommonManagerDialog message)
        {
            Step(30); // until it does not move any more
            Tap(message.RightButton.WorldPosition);
            Step(60);
        }
    }
}
