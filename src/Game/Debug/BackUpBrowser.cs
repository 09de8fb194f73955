/*
 * Finds the backups stored for a typed id in a chosen environment and offers each as a row with a
 * load button. The dialog is in one of two states, which SetFound switches: ready to search, or
 * showing results with the fields covered. Search leads from the first to the second, and Reset
 * leads back. A row's button runs Load, which asks first, then downloads the backup and hands it
 * to Workbench.
 */
using Q8206.Network;

namespace Q8206.DebugUtil.DebugTop;

using Texts = ScriptLocalization.Debug;

/// <summary>Lists the backups of any company, newest first, and loads one of them. This device keeps its own id and password.</summary>
public sealed class BackUpBrowser : ListDialog
{
    const int IdLength = 9, DateParts = 6;

    /// <summary>
    /// The drop-down's choice is an index into this array, and the chosen string goes into the
    /// requests as it stands.
    /// </summary>
    static readonly string[] Environments = ["dev", "prod"];

    readonly InputField _userIdInputField;
    readonly DropDown _dropDown;
    readonly CommonButton _searchButton, _resetButton;

    /// <summary>Covers the search fields while results are shown.</summary>
    readonly Node _cover;

    public BackUpBrowser() : base(ScreenWord.Workshop.Backups)
    {
        List.Spacing = new(0, 8);
        _userIdInputField = Card.Add(new FormField("000000000") { Bounds = new(10, -112, 226, -42) }).Input;
        _userIdInputField.Limit = IdLength;
        _dropDown = Card.Add(new DropDown(Environments) { Bounds = new(236, -112, 396, -42) });
        _cover = Card.Add(new Drawn(static (sketch, box) => sketch.Box(box, 12, Palette.Steel.WithAlpha(140)))
        {
            Bounds = new(4, -116, 400, -34), BlocksTouches = true,
        });
        _searchButton = Card.Add(new LabelButton(ScreenWord.Workshop.Search) { Name = "Search", Bounds = new(406, -116, 550, -38) });
        _searchButton.SetClick(() => Search(_userIdInputField.Text, Environments[_dropDown.Chosen]));
        _resetButton = Card.Add(new LabelButton(ScreenWord.Workshop.Reset) { Name = "Reset", Bounds = _searchButton.Bounds });
        _resetButton.SetClick(Reset);
        // Comes last because it uses the list, the cover and both buttons.
        Reset();
    }

    /// <summary>Clears the results, so that the next search can begin.</summary>
    void Reset()
    {
        List.DestroyChildren();
        SetFound(false);
    }

    /// <summary>
    /// Both buttons have the same bounds, so just one of them may be active at a time.
    /// </summary>
    void SetFound(bool isFound)
    {
        _cover.IsActive = _resetButton.IsActive = isFound;
        _searchButton.IsActive = !isFound;
    }

    async Task Search(string userId, string environment)
    {
        if (userId.Length != IdLength)
        {
            SaveSlots.Refuse("ユーザーIDのフォーマットが正しくありません。", string.Format(ScreenWord.Workshop.NeedsId, IdLength));
            return;
        }
        // Without an answer the dialog stays ready to search, and the same id can be tried again.
        if (await DebugRestClient.SearchBackUpData(userId, environment) is not { } backups)
            return;
        if (backups.Count == 0)
        {
            SaveSlots.Refuse("バックアップデータがありません。", ScreenWord.Workshop.NoBackup);
            return;
        }
        SetFound(true);
        foreach (var (i, backup) in backups.OrderByDescending(static backup => SortKey(backup.KeyFile)).Index())
        {
            string date = DateOf(backup.KeyFile);
            var row = List.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 1, Palette.Card)) { Size = new(490, 100) });
            row.Write(string.Format(Texts.Debug_13, i + 1), new SKRect(14, 4, 110, 96), new(24, FontWeight.Black) { Wraps = false });
            row.Write(string.Format(Texts.Debug_18, date, backup.KeyFile), new SKRect(112, 4, 370, 96), new(20));
            var load = row.Add(new LabelButton(ScreenWord.Workshop.Load) { Name = $"Load{i + 1}", Bounds = new(376, 14, 480, 86) });
            load.SetClick(() => Load(userId, backup.KeyFile, date, environment));
        }
    }

    static async Task Load(string userId, string key, string date, string environment)
    {
        // The order counts: nothing is downloaded before the player agrees, and nothing is loaded
        // or reported if the download yields null.
        if (await SaveSlots.Ask(string.Format(Texts.Debug_3, key, date), Texts.Debug_2)
            && await DebugRestClient.DownloadBackUpData(userId, key, environment) is { } save)
            SaveSlots.SayLoaded(Workbench.LoadBackUp(save.Data, save.MD5), Texts.Debug_4);
    }

    /// <summary>
    /// Names are compared as numbers, not as text. One that is not a number after ".bin" is removed
    /// counts as 0 and so sorts behind the positive ones.
    /// </summary>
    static long SortKey(string key) => long.TryParse(key.Replace(".bin", ""), out long number) ? number : 0;

    /// <summary>The date in a backup's name, which consists of six parts with two digits each. Empty for any other name.</summary>
    static string DateOf(string key)
    {
        // "123456789012.bin" gives 12, 34, 56, 78, 90 and 12, which makes six parts; "x.bin"
        // becomes 0, a single part, and gets no date.
        object[] parts = [.. $"{SortKey(key)}".Chunk(2).Select(static part => new string(part))];
        return parts.Length == DateParts ? string.Format(Texts.Debug_1, parts) : "";
    }
}
