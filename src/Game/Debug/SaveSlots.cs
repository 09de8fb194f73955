/*
 * Shows one page of slots as rows, each with a title to edit and keys to load, store and delete.
 * _currentIndex says which page is meant; the page buttons set it, and UpdateList asks the server
 * and builds the rows anew. Each row's keys hold the number and the slot that were known when it
 * was built, so Store and Delete refresh the list after they succeed. Load changes the save of
 * this device and not the server, and needs no refresh. Failed requests are reported by
 * DebugRestClient, so the handlers here just stop.
 */
using Q8206.Network;

namespace Q8206.DebugUtil.DebugTop;

using Texts = ScriptLocalization.Debug;

/// <summary>Numbered slots on the server for whole saves, fifteen a page. The present save can be stored there, and another one loaded.</summary>
public sealed class SaveSlots : ListDialog
{
    /// <summary>
    /// Three pages of fifteen cover the slots 1 to 45; the pages begin at 1, 16 and 31.
    /// </summary>
    const int MaxListCount = 15, Pages = 3;

    readonly CommonButton[] _pageButtonList;
    /// <summary>
    /// The number of the first slot on the chosen page, not the number of the page.
    /// </summary>
    int _currentIndex = 1;

    public SaveSlots() : base(ScreenWord.Workshop.Slots)
    {
        List.Spacing = new(0, 8);
        _pageButtonList = [.. Enumerable.Range(0, Pages).Select(page =>
        {
            int first = FirstOf(page);
            var button = Card.Add(new CommonNoTextButton(null, $"{first}") { Bounds = SKRect.Create(150 + page * 90, -110, 80, 70) });
            button.SetClick(() =>
            {
                _currentIndex = first;
                UpdateList().Forget();
            });
            return button;
        })];
        Card.Add(new CommonNoTextButton("auto") { Name = "Refresh", Bounds = SKRect.Create(440, -110, 80, 70) })
            .SetClick(UpdateList);
    }

    /// <summary>The number of a page's first slot.</summary>
    public static int FirstOf(int page) => 1 + MaxListCount * page;

    public override void OpenDialog()
    {
        base.OpenDialog();
        UpdateList().Forget();
    }

    async Task UpdateList()
    {
        // Done before the request, so the choice shows at once. The button of the chosen page is
        // disabled.
        foreach (var (page, button) in _pageButtonList.Index())
            button.IsEnable = FirstOf(page) != _currentIndex;
        // Null means that the request failed and the developer has been told; the present rows
        // stay.
        if (await DebugRestClient.UpdateDataList(_currentIndex) is not { } slots)
            return;
        List.DestroyChildren();
        // The page has fifteen rows whatever the server sends. A slot that is absent or IsEmpty
        // reaches AddRow as null and becomes a free row.
        for (int number = _currentIndex; number < _currentIndex + MaxListCount; number++)
            AddRow(number, slots.Find(slot => slot.Id == number && !slot.IsEmpty));
    }

    /// <summary>
    /// A null slot makes a free row: darker paper, no title and no date. Its keys are still there,
    /// and Load and Delete answer with a refusal.
    /// </summary>
    void AddRow(int number, DebugSaveData? slot)
    {
        var paper = slot is null ? Palette.PaperShade : Palette.Card;
        var row = List.Add(new Drawn((sketch, box) => sketch.Piece(box, 10, 1, paper)) { Size = new(490, 150) });
        row.Write(string.Format(Texts.Debug_13, number), new SKRect(14, 4, 120, 70), new(24, FontWeight.Black) { Wraps = false });
        var name = row.Add(new FormField { Name = $"Title{number}", Bounds = new(124, 6, 476, 66) }).Input;
        name.Text = slot?.Title ?? "";
        row.Write(slot?.Date ?? "", new SKRect(14, 74, 180, 144), new(18));
        Key("Load", 0, ScreenWord.Workshop.Load, () => Load(number, slot));
        // The title is read at the click, so what was typed after the row was built is stored.
        Key("Store", 1, ScreenWord.Workshop.Store, () => Store(number, name.Text));
        Key("Delete", 2, ScreenWord.Workshop.Delete, () => Delete(number, slot));

        // Places 0, 1 and 2 put the keys at x = 184, 282 and 380. The slot's number in the name
        // keeps the keys of different rows apart.
        void Key(string id, int place, string text, Func<Task> act) => row
            .Add(new LabelButton(text) { Name = id + number, Bounds = SKRect.Create(184 + place * 98, 76, 94, 66) }).SetClick(act);
    }

    /// <summary>
    /// Only an answer of true counts as a yes.
    /// </summary>
    internal static async Task<bool> Ask(string question, string? title = null) =>
        await Director.I.Dialog.OpenDialog(title, question, Texts.Debug_6, Texts.Debug_5).Answer is true;

    /// <summary>
    /// Returns the dialog, so that a caller can wait for its answer, as TellChange does; Refuse and
    /// SayLoaded go on without waiting.
    /// </summary>
    static CommonManagerDialog Say(string what) => Director.I.Dialog.OpenDialog(null, what, Texts.Debug_16);

    /// <param name="log">The same message for the log.</param>
    internal static void Refuse(string log, string why)
    {
        Fault.Note(log);
        Say(why);
    }

    /// <summary>Tells whether another save could replace the one of this device.</summary>
    internal static void SayLoaded(bool isWhole, string done)
    {
        if (isWhole)
            Say(done);
        else
            Refuse("セーブデータの上書きに失敗しました。", ScreenWord.Workshop.Damaged);
    }

    static async Task Load(int number, DebugSaveData? slot)
    {
        if (slot is null)
            Refuse("データがないのでダウンロードできません。", Texts.Debug_14);
        else if (await Ask(string.Format(Texts.Debug_7, number)) && await DebugRestClient.DownloadData(number) is { } save)
            SayLoaded(DataStore.OverWrite(save.Data, slot.MD5), Texts.Debug_8);
    }

    async Task Store(int number, string name)
    {
        // A title is required, and it is checked before the question, which names both the slot
        // and the title.
        if (name == "")
            Refuse("セーブ名が設定されていません", Texts.Debug_9);
        else if (await Ask(string.Format(Texts.Debug_10, number, name)) && await DebugRestClient.UploadData(number, name))
            await TellChange(Texts.Debug_17);
    }

    async Task Delete(int number, DebugSaveData? slot)
    {
        if (slot is null)
            Refuse("削除するデータがありません。", Texts.Debug_15);
        else if (await Ask(string.Format(Texts.Debug_11, number)) && await DebugRestClient.DeleteData(number))
            await TellChange(Texts.Debug_12);
    }

    async Task TellChange(string what)
    {
        // Waits until the message is answered, and only then builds the rows anew.
        await Say(what).Answer;
        await UpdateList();
    }
}
