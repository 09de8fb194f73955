/*
 * Turns the saved history into rows of a time line, grouped by year. Init loads the profiles,
 * clears the old rows, then lets AddYear write the heading with the people who joined and
 * AddEvents the events below it. Both end in AddRow, which keeps the dialog's own list in step
 * with the visible one; Init needs that list at the end to mark where the line starts and stops.
 */
namespace Q8206.Util;

/// <summary>The company's chronicle: worlds cleared, people who joined, promotions, by the game's own years and months.</summary>
public sealed class HistoryDialog : ListDialog
{
    readonly List<HistoryRow> _historyItems = [];
    /// <summary>
    /// Lies on the card and not in the list, so ClearHistory leaves it alone.
    /// </summary>
    readonly Node _blank;

    public HistoryDialog() : base(ScriptLocalization.Office.History_Title, Palette.Plum)
    {
        List.Padding = new(8, 8, 0, 16);
        _blank = Card.Add(
            new Drawn(static (sketch, box) => sketch.Stroke($"M4 0V{box.Bottom}", Palette.PaperShade, 8, 1, 18)) { Bounds = new(56, 86, 64, 570) });
        _blank.Icon("attack", -38, 424, 84);
        _blank.Add(new ScreenFigure(17) { Position = new(218, 500), Scale = new(1.65f) });
    }

    /// <summary>
    /// Fits the ascending order in which Init adds the rows.
    /// </summary>
    protected override bool IsNewestLast => true;

    /// <summary>Writes everything that the save remembers, oldest first.</summary>
    public async Task Init()
    {
        // Awaited before anything is cleared: the old rows stay until the profiles are there, and
        // the rest runs without a pause, so two calls cannot mix their rows.
        var profiles = await DataStore.Character.LoadCharacterProfileMaster().WaitAsync(Gone);
        ClearHistory();
        foreach (var year in DataStore.User.GetHistoryList().OrderBy(row => row.Year).ThenBy(row => row.Month).GroupBy(row => row.Year))
        {
            // An empty row separates two years; the first year gets none before it.
            if (_historyItems.Count > 0)
                AddHistoryItem("", "");
            AddYear(year.Key, [.. year.Where(row => row.HistoryType == HistoryType.JoinCompany).Select(row => row.Value)], profiles);
            AddEvents(year);
        }
        _blank.IsActive = _historyItems.Count == 0;
        if (_historyItems is [var first, ..])
            first.IsFirst = true;
        // The time line ends at the last circle. Rows after that have none.
        foreach (var row in _historyItems[Math.Max(_historyItems.FindLastIndex(static row => row.Mark > 0), 0)..])
            row.IsLast = true;
    }

    /// <summary>
    /// Adds one row for each person who joined, with the year only on the first. A year without any
    /// still gets one row for its title.
    /// </summary>
    void AddYear(int year, int[] joined, List<MasterCharacterProfileData> profiles)
    {
        string title = Format("History_Year", year);
        if (joined.Length == 0)
            AddRow(new HistoryYearItem(title));
        foreach (var (i, employee) in joined.Index())
        {
            var row = AddRow(new HistoryYearItem(i == 0 ? title : "", employee, i));
            // Without a profile or an icon name the row keeps its picture unset.
            if (profiles.Find(profile => profile.Id == employee)?.MiniIconName is { Length: > 0 } icon)
                row.CharacterIcon!.Picture = Engine.Current.Assets.Find(string.Format(Define.ResourceLoad.IconCharaOfficePersonMiniPath, icon));
        }
    }

    /// <summary>Adds the events of a year. The month is written only before its first event.</summary>
    void AddEvents(IEnumerable<UserHistoryData> year)
    {
        // For events in months 3, 3 and 5 the labels are 3, blank and 5. This relies on the rows
        // being sorted by month.
        int month = 0;
        foreach (var row in year)
        {
            if (TextOf(row) is { } text)
                AddHistoryItem(row.Month == month ? "" : Format("History_Month", row.Month), text);
            month = row.Month;
        }
    }

    /// <summary>
    /// The type decides what Value means: a world, an employee or a status. Null means that the
    /// event gets no row.
    /// </summary>
    static string? TextOf(UserHistoryData row) => row.HistoryType switch
    {
        HistoryType.ClearWorld => Format("History_ClearWorld", Localization.GetText(LocalizeSheet.WorldName, row.Value)),
        HistoryType.JoinCompany => Format("History_JoinCompany", Localization.GetText(LocalizeSheet.CharaName, row.Value)),
        HistoryType.Promotion => Format("History_Promotion", DataStore.User.GetUserName(),
            Define.StatusName((CompanyStatus)row.Value)),
        _ => null,
    };

    /// <summary>
    /// A missing text becomes an empty string instead of making string.Format throw.
    /// </summary>
    static string Format(string key, params ReadOnlySpan<object?> values) =>
        string.Format(Localization.GetText(LocalizeSheet.Office, key) ?? "", values);

    public void AddHistoryItem(string monthText, string contentText) => AddRow(new HistoryItem(monthText, contentText, Format("History_Month", 12)));

    /// <summary>
    /// Rows must be added through here: one put only into List would outlive ClearHistory and miss
    /// the marks for first and last.
    /// </summary>
    T AddRow<T>(T row) where T : HistoryRow
    {
        _historyItems.Add(row);
        return List.Add(row);
    }

    public void ClearHistory()
    {
        foreach (var row in _historyItems)
            row.Destroy();
        _historyItems.Clear();
    }
}
