/*
 * Shows the set in use, its points and a sorted, filtered list of the owned relics. One RelicSets
 * is created here and handed to the list and to both dialogs, so that they work on the same index,
 * sets and owned relics. A tap on a row comes back through SelectCallback to Select, which changes
 * the set and then refreshes the marks and the header. ShowSet refreshes the header alone, while
 * UpdateScroll gives the list new data. The constructor fills in neither, so UpdateTreasure has to
 * be called before the page shows a set or any relics.
 */
namespace Q8206.OfficeTop;

/// <summary>The page of relics, where the player chooses which of them go on a trip, as far as the points allow.</summary>
public sealed class StatusTreasure : Node
{
    /// <summary>
    /// The numbers matter: they are the positions in the sort drop-down and also what SetSortState
    /// stores. A new order belongs at the end, with another word requested in the constructor.
    /// </summary>
    enum SortType { Tp, Rarity, Equipped }

    readonly RelicSets _sets;
    readonly Label _setNameText;
    readonly RelicPoints _points;
    readonly DropDown _sort, _pullDown;
    readonly CommonButton _allSaleButton, _orderButton;
    readonly TreasureScroll _scroll;
    bool _isDescending;

    /// <summary>The rarity of the relics that are listed; 0 for all.</summary>
    public int Rarity => _pullDown.Chosen;

    public StatusTreasure(HomeTables tables, int rarity)
    {
        Fill();
        _sets = new(tables);
        var tape = Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Plum)) { Bounds = new(20, 20, 270, 69), Rotation = -1 });
        _setNameText = tape.Write("", new SKRect(14, 2, 236, 51), Lettering.Word with { Size = 28, Colour = Palette.Card });
        Add(new LabelButton(ScriptLocalization.Office.Status_TreasureChangeSet) { Bounds = new(282, 12, 446, 80) }).SetClick(ChangeSet);
        _points = Add(new RelicPoints { Bounds = new(20, 90, 620, 158) });

        _sort = Add(new DropDown([.. Words("Status_TreasureSortType", 3)]) { Bounds = new(20, 170, 204, 230) });
        _orderButton = Add(new CommonButton("", KeyKind.Plain) { Name = "Order", Bounds = new(208, 166, 324, 236) });
        _orderButton.SetClick(ChangeOrder);
        // Position 0 lists everything and positions 1 to 3 are compared with the rarity itself.
        // The handler is attached after Chosen is set, so it cannot run while _scroll is still
        // null.
        _pullDown = Add(new DropDown([.. Words("Status_TreasureSortListItem", 4)]) { Bounds = new(328, 170, 480, 230), Chosen = rarity });
        _pullDown.Changed = _ => UpdateScroll();
        Add(new LabelButton(ScriptLocalization.Office.Status_TreasureAllRemove) { Name = "TakeOffAll", Bounds = new(484, 166, 620, 236) })
            .SetClick(RemoveAll);
        _allSaleButton = Add(new NoteButton(ScriptLocalization.Office.Status_TreasureAllOrganize) { Bounds = new(454, 12, 620, 80) });
        _allSaleButton.SetClick(Sell);
        _allSaleButton.BackImage.FontSize = 22;
        // A stored number that no SortType has falls back to 0, which is Tp. Only an order of 1
        // means descending.
        var (type, order) = DataStore.HiddenTreasure.GetSortState();
        (_sort.Chosen, _isDescending) = (Enum.IsDefined((SortType)type) ? type : 0, order == 1);
        // Attached after the stored order has been put back, so that restoring it neither writes
        // it again nor reaches _scroll before it exists.
        _sort.Changed = _ => KeepSort();
        ShowOrder();

        _scroll = Add(new TreasureScroll
        {
            Anchors = (new(0, 0), new(1, 1)), Position = new(0, 242), Size = new(-16, -246), SelectCallback = Select,
        });
        Add(new ScrollBar(_scroll) { Anchors = (new(1, 0), new(1, 1)), Size = new(20, -268), Position = new(-28, 252) });
    }

    /// <summary>
    /// A missing text becomes an empty word instead of being dropped, because the position of each
    /// word is the value that the drop-down reports.
    /// </summary>
    static IEnumerable<string> Words(string key, int count) =>
        Enumerable.Range(0, count).Select(i => Localization.GetText(LocalizeSheet.Office, key, i) ?? "");

    /// <summary>To be called when worlds, rooms or relics may have changed.</summary>
    public void UpdateTreasure()
    {
        ShowSet(isNoWait: true);
        UpdateScroll();
    }

    /// <summary>
    /// Leaves the rows alone. The sale button and its badge go together: both are on as soon as one
    /// relic is owned twice or more.
    /// </summary>
    void ShowSet(bool isNoWait)
    {
        _setNameText.Text = _sets.Names[_sets.Index];
        _points.Show(_sets.Points, _sets.MaxPoints, isNoWait);
        _allSaleButton.Badge.IsActive = _allSaleButton.IsEnable = _sets.Owned.Exists(static relic => relic.Spares > 0);
    }

    void UpdateScroll() => _scroll.UpdateData([.. Sorted().Where(relic => _pullDown.Chosen == 0 || relic.Item.Rarity == _pullDown.Chosen)], _sets);

    /// <summary>
    /// Sorts all owned relics by one number. For Equipped a relic in the set counts 0 and any other
    /// 1, so ascending puts the chosen ones first and descending puts them last.
    /// </summary>
    IEnumerable<Relic> Sorted()
    {
        Func<Relic, int> key = (SortType)_sort.Chosen switch
        {
            SortType.Tp => static relic => relic.Master.TreasurePoint,
            SortType.Rarity => static relic => relic.Item.Rarity,
            _ => relic => _sets.Contains(relic.Id) ? 0 : 1,
        };
        return _isDescending ? _sets.Owned.OrderByDescending(key) : _sets.Owned.OrderBy(key); // equal ones stay in the order of items
    }

    void ShowOrder() => _orderButton.Text = _isDescending
        ? ScriptLocalization.Office.Status_TreasureSortOrder_1 : ScriptLocalization.Office.Status_TreasureSortOrder_0;

    void ChangeOrder()
    {
        _isDescending = !_isDescending;
        ShowOrder();
        KeepSort();
    }

    void KeepSort()
    {
        DataStore.HiddenTreasure.SetSortState(_sort.Chosen, _isDescending ? 1 : 0);
        UpdateScroll();
    }

    /// <summary>
    /// Change returns false when the points do not suffice, and then the set is as before.
    /// Otherwise Contains, asked after the change, tells whether the relic was added or removed,
    /// and so which sound fits. The list keeps its present data, so under the Equipped order a
    /// tapped row stays in its place until the next UpdateScroll.
    /// </summary>
    void Select(Relic relic)
    {
        bool isChanged = _sets.Change(relic);
        Director.I.Sound.PlaySe(!isChanged ? SeDefine.ButtonDisable : _sets.Contains(relic.Id) ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        if (!isChanged)
            _points.Flash();
        _scroll.ResetInfo();
        ShowSet(isNoWait: false);
    }

    async Task RemoveAll()
    {
        if (!await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Status_TreasureAllRemove,
            ScriptLocalization.Office.Status_TreasureAllRemoveText, ScriptLocalization.Common.Button_No, yes: SeDefine.ButtonOKBig))
        {
            return;
        }
        _sets.Clear();
        _scroll.ResetInfo();
        ShowSet(isNoWait: false);
    }

    /// <summary>
    /// The dialog writes to _sets directly, so its outcome is found by comparing the index. The
    /// list is rebuilt only for another set, because the marks and the Equipped order depend on it
    /// and a new name does not.
    /// </summary>
    async Task ChangeSet()
    {
        int before = _sets.Index;
        await Director.I.Dialog.ShowDialog(new TreasureChangeSetDialog(_sets), this);
        ShowSet(isNoWait: true); // it may have another name
        if (_sets.Index != before)
            UpdateScroll();
    }

    /// <summary>
    /// SellSpares puts a new list into Owned, so a different reference means that a sale took
    /// place. After a cancel it is still the same list.
    /// </summary>
    async Task Sell()
    {
        var before = _sets.Owned;
        await Director.I.Dialog.ShowDialog(new TreasureBulkOrganizeDialog(_sets), this);
        if (_sets.Owned != before) // sold
            UpdateTreasure();
    }
}
