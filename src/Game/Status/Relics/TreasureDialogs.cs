/*
 * Holds the dialogs that StatusTreasure opens over its RelicSets: one to choose and rename sets,
 * with its row button and name prompt, and one to sell spare relics. Choosing, renaming and
 * selling are written through RelicSets at once, while the dialog is open. The page awaits each
 * dialog and then reads RelicSets again to see what changed. The name prompt is the exception: it
 * stores nothing and only leaves its answer in Chosen for the caller.
 */
namespace Q8206.OfficeTop;

/// <summary>The list of the five sets. A tap puts a set into use, and the pencil changes its name.</summary>
public sealed class TreasureChangeSetDialog : DialogBase
{
    readonly RelicSets _sets;
    /// <summary>
    /// The position in the array is the number of the set, which Show relies on.
    /// </summary>
    readonly TreasureChangeSetButton[] _setButtons;

    /// <summary>
    /// Builds a row for each set, 120 apart: set 0 starts at 68 and set 2 at 308. Show comes last
    /// because it needs the finished array of buttons.
    /// </summary>
    public TreasureChangeSetDialog(RelicSets sets)
        : base(new DialogCard(new(40, 200, 600, 920), ScriptLocalization.Office.Status_TreasureEquipText, tape: Palette.Plum))
    {
        _sets = sets;
        _setButtons =
        [
            .. Enumerable.Range(0, Define.TreasureMaxSetGroup).Select(set =>
            {
                float y = 68 + set * 120;
                var button = Card.Add(new TreasureChangeSetButton { Name = $"Set{set}", Bounds = SKRect.Create(26, y, 412, 102) });
                // The set is stored on the tap and the dialog stays open, so closing it afterwards
                // does not bring the earlier set back.
                button.SetClick(() =>
                {
                    _sets.Use(set);
                    Show();
                });
                Card.Add(new CommonNoTextButton("edit") { Name = $"Name{set}", Bounds = SKRect.Create(450, y + 4, 86, 94) })
                    .SetClick(() => Rename(set));
                return button;
            }),
        ];
        Show();
    }

    /// <summary>
    /// Refreshes all rows, since a tap takes the mark from one row and gives it to another. Every
    /// set is measured against the same maximum.
    /// </summary>
    void Show()
    {
        foreach (var (set, button) in _setButtons.Index())
            button.Show(_sets.Names[set], string.Format(ScriptLocalization.Office.Status_TreasureValue, _sets.PointsOf(set), _sets.MaxPoints),
                set == _sets.Index);
    }

    /// <summary>
    /// Null means that the prompt was closed without OK, and the old name stays. Any other text is
    /// written to the save by RelicSets.Rename before the rows are refreshed.
    /// </summary>
    async Task Rename(int set)
    {
        var dialog = new TreasureChangeSetNameDialog(_sets.Names[set]);
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (dialog.Chosen is { } name)
            _sets.Rename(set, name);
        Show();
    }
}

/// <summary>A set with its name and points, 412 × 102.</summary>
public sealed class TreasureChangeSetButton : SheetButton
{
    readonly Label _setName, _points;
    readonly Node _markIcon;

    public TreasureChangeSetButton() : base(new(412, 102))
    {
        SetSE(SeDefine.ButtonOKSmall);
        _setName = Sheet.Write("", new SKRect(24, 10, 400, 54), new(28, FontWeight.Black) { Wraps = false });
        Sheet.Icon("relic", 22, 56, 34);
        _points = Sheet.Write("", new SKRect(64, 54, 220, 94), Lettering.Number with { Size = 24 });
        _markIcon = Sheet.Icon("check", 352, 40, 52);
    }

    /// <summary>
    /// The redraw is needed because the colour of the sheet depends on whether the check mark is
    /// active, which DrawSheet reads.
    /// </summary>
    public void Show(string name, string points, bool isSelect)
    {
        (_setName.Text, _points.Text) = (name, points);
        _markIcon.IsActive = isSelect;
        Sheet.Redraw();
    }

    /// <summary>
    /// The pattern also accepts a null icon, which is what the field holds until the constructor
    /// has reached its last line. The sheet is then drawn white, as for a set not in use.
    /// </summary>
    protected override void DrawSheet(Sketch sketch, SKRect box) =>
        sketch.Piece(box, 12, 1, _markIcon is { IsActive: true } ? Palette.Tint(Palette.Yellow, .5f) : Palette.White, drop: 4 * Lift);
}

/// <summary>Asks for a set's name.</summary>
public sealed class TreasureChangeSetNameDialog : DialogBase
{
    const int MaxNameByte = 24;

    public TreasureChangeSetNameDialog(string name)
        : base(new DialogCard(new(50, 340, 590, 700), ScriptLocalization.Office.Status_TreasureChangeSetName, tape: Palette.Plum), .45f)
    {
        var input = Card.Add(new FormField { Bounds = new(34, 90, 506, 172) }).Input;
        input.Name = "NameInput";
        input.Hold(MaxNameByte);
        input.Text = name;
        Card.Write(ScriptLocalization.Office.Status_TreasureDefaultSetName, new SKRect(34, 182, 506, 218),
            new(22) { Align = Align.Right, Colour = Palette.Shade(Palette.Stone, .25f) });
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(34, 240, 262, 328) }).SetClick(() => CloseDialog());
        // Chosen is set before closing, because the code that awaits the dialog reads it as soon
        // as the dialog has ended. Cancel leaves it null.
        Card.Add(new StampButton(ScriptLocalization.Common.Button_Ok) { Name = "NameOk", Bounds = new(278, 240, 506, 328) }).SetClick(() =>
        {
            Chosen = input.Text;
            CloseDialog();
        });
    }

    /// <summary>Null when it was closed without a new name.</summary>
    public string? Chosen { get; private set; }
}

/// <summary>Offers to sell all relics but one of each.</summary>
public sealed class TreasureBulkOrganizeDialog : DialogBase
{
    const int Columns = 4;

    /// <summary>
    /// Lists each relic owned more than once with the number that would go, and shows the money
    /// before and after. Nothing is sold until the button is pressed.
    /// </summary>
    public TreasureBulkOrganizeDialog(RelicSets sets)
        : base(new DialogCard(new(40, 240, 600, 880), ScriptLocalization.Office.Status_TreasureAllOrganize, tape: Palette.Yellow))
    {
        Card.Write(ScriptLocalization.Office.Status_TreasureBuyWarningText, new SKRect(30, 58, 530, 98), Lettering.Word with { Size = 24 });
        var content = new Node { Name = "Spares" };
        Relic[] spares = [.. sets.Owned.Where(static relic => relic.Spares > 0)];
        // Fills rows of four from the left. The sixth relic has i = 5, so it is in column 1 of row
        // 1, at x = 40 + 122 = 162 and y = 14 + 128 = 142.
        foreach (var (i, relic) in spares.Index())
            content.Add(new ItemFrame(relic.Item.Rarity, ItemPicture.Of(relic.Item),
                string.Format(ScriptLocalization.Office.Status_TreasureMultiplicationValue, relic.Spares))
            {
                Bounds = SKRect.Create(40 + i % Columns * 122, 14 + i / Columns * 128, 106, 106),
            });
        // Adding Columns - 1 rounds the number of rows up. Five relics give (5 + 3) / 4 = 2 rows
        // and a height of 270, just what the view shows without scrolling; none give 14.
        content.Size = new(560, 14 + (spares.Length + Columns - 1) / Columns * 128);
        Card.Add(new ScrollView(content) { Bounds = new(0, 106, 560, 376) });
        Card.Add(new Dots { Bounds = new(36, 382, 524, 386) });
        // These amounts are for display. SellSpares reads the money and works out the value again
        // when the sale is made.
        long money = DataStore.User.GetMoney(), value = sets.SparesValue;
        var number = Lettering.Number with { Align = Align.Right };
        Card.Write(ScriptLocalization.Office.Status_TreasureGetMoneyText, new SKRect(52, 392, 200, 436), new(26));
        Card.Write($"+{value:N0}", new SKRect(240, 392, 508, 438), number with { Size = 32, Colour = Palette.Green });
        Card.Icon("funds", 48, 442, 50);
        Card.Write($"{money:N0}", new SKRect(100, 444, 278, 492), number with { Size = 28, Colour = Palette.Shade(Palette.Stone, .2f) });
        Card.Add(new Drawn(static (sketch, _) => sketch.Fill("M0 0l22 12l-22 12z", Palette.Green)) { Bounds = new(306, 456, 328, 480) });
        Card.Write($"{money + value:N0}", new SKRect(336, 444, 508, 492), number with { Size = 36 });
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(32, 512, 260, 602) }).SetClick(() => CloseDialog());
        var sell = Card.Add(new StampButton(ScriptLocalization.Office.Status_TreasureOverBuy)
        {
            Name = "Sell", IsCostly = true, Bounds = new(276, 512, 528, 602),
        });
        sell.IsEnable = spares.Length > 0;
        sell.SetSE(SeDefine.ButtonOKBig);
        // The sale comes before the closing, so that the page finds the new Owned list when its
        // wait for the dialog ends.
        sell.SetClick(() =>
        {
            sets.SellSpares();
            CloseDialog();
        });
    }
}
