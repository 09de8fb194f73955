using Q8206.Network;

namespace Q8206.DebugUtil.DebugTop;

using Texts = ScriptLocalization.Debug;

/// <summary>Numbered slots on the server for whole saves, fifteen a page. The present save can be stored there, and another one loaded.</summary>
public sealed class SaveSlots : ListDialog
{
    const int MaxListCount = 15, Pages = 3;

    readonly CommonButton[] _pageButtonList;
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
            .SetClick(() => UpdateList().Forget());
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
        foreach (var (page, button) in _pageButtonList.Index())
            button.IsEnable = FirstOf(page) != _currentIndex;
        if (await DebugRestClient.UpdateDataList(_currentIndex) is not { } slots)
            return;
        List.DestroyChildren();
        for (int number = _currentIndex; number < _currentIndex + MaxListCount; number++)
            AddRow(number, slots.Find(slot => slot.Id == number && !slot.IsEmpty));
    }

    void AddRow(int number, DebugSaveData? slot)
    {
        var paper = slot is null ? Palette.PaperShade : Palette.Card;
        var row = List.Add(new Drawn((sketch, box) => sketch.Piece(box, 10, 1, paper)) { Size = new(490, 150) });
        row.Write(string.Format(Texts.Debug_13, number), new SKRect(14, 4, 120, 70), new(24, FontWeight.Black) { Wraps = false });
        var name = row.Add(new FormField { Name = $"Title{number}", Bounds = new(124, 6, 476, 66) }).Input;
        name.Text = slot?.Title ?? "";
        row.Write(slot?.Date ?? "", new SKRect(14, 74, 180, 144), new(18));
        Key("Load", 0, ScreenWord.Workshop.Load, slot is null ? () => Refuse("データがないのでダウンロードできません。", Texts.Debug_14)
            : () => Ask(string.Format(Texts.Debug_7, number), () => Load(number, slot.MD5).Forget()));
        Key("Store", 1, ScreenWord.Workshop.Store, () => Store(number, name.Text));
        Key("Delete", 2, ScreenWord.Workshop.Delete, slot is null ? () => Refuse("削除するデータがありません。", Texts.Debug_15)
            : () => Ask(string.Format(Texts.Debug_11, number), () => Delete(number).Forget()));

        void Key(string id, int place, string text, Action act) =>
            row.Add(new LabelButton(text) { Name = id + number, Bounds = SKRect.Create(184 + place * 98, 76, 94, 66) }).SetClick(act);
    }

    static void Ask(string question, Action act) => Director.I.Dialog.OpenDialog(null, question, Texts.Debug_6, null, Texts.Debug_5, act);

    internal static void Say(string what, Action? then = null) => Director.I.Dialog.OpenDialog(null, what, Texts.Debug_16, then);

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

    async Task Load(int number, string md5)
    {
        if (await DebugRestClient.DownloadData(number) is { } save)
            SayLoaded(DataStore.OverWrite(save.Data, md5), Texts.Debug_8);
    }

    void Store(int number, string name)
    {
        if (name == "")
            Refuse("セーブ名が設定されていません", Texts.Debug_9);
        else
            Ask(string.Format(Texts.Debug_10, number, name), () => Upload(number, name).Forget());
    }

    async Task Upload(int number, string name)
    {
        if (await DebugRestClient.UploadData(number, name))
            Say(Texts.Debug_17, () => UpdateList().Forget());
    }

    async Task Delete(int number)
    {
        if (await DebugRestClient.DeleteData(number))
            Say(Texts.Debug_12, () => UpdateList().Forget());
    }
}
