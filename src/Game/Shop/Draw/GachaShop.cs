/*
 * Lets the player choose weapons, armour or accessories by tab and draw one or eleven pieces at
 * once. Load fetches the equipment tables, builds the draw and opens on weapons; until then _draw
 * is null and a roll does nothing. RollGacha passes the chosen type and a count to EquipDraw, and
 * Show swaps the machine for the result panel. That panel comes back through two callbacks:
 * RollGacha for another draw, Show(null) for the machine. ChangeTab sets _currentType, which the
 * samples, the room checks and the rolls read.
 */
using static Q8206.ScriptLocalization;

namespace Q8206.Shop;

/// <summary>A machine that gives equipment away.</summary>
[NothingLeadsHere]
public sealed class GachaShop : CompanyScene
{
    const int Single = 1, Multiple = 11;

    /// <summary>How many pieces can be drawn at once.</summary>
    public static readonly int[] Counts = [Single, Multiple];

    /// <summary>
    /// Centres of the sample discs within _front. ShowSamples puts a box of 100 by 100 around each,
    /// so (196, 300) covers 146 to 246 across and 250 to 350 down.
    /// </summary>
    static readonly (float X, float Y)[] Corners = [(196, 300), (548, 330), (176, 694), (572, 660)];

    readonly Node _front, _samples;
    readonly GachaTabButton[] _tabButtons;
    readonly CommonButton _singleButton, _multipleButton;
    readonly GachaResult _gachaResult;
    IReadOnlyList<MasterEquipData> _equips = [];
    EquipDraw? _draw;
    TitleTape? _title;
    ItemType _currentType;

    public GachaShop()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Orange, .6f)));
        Add(new Rays(900, Palette.Card.WithAlpha(60)) { Anchor = new(.5f), Position = new(0, -20) });
        // Anchored at half and moved back by half of Canvas.Least, so that the fixed coordinates
        // of its children count from the corner of a centred area.
        _front = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        _front.Add(new Drawn(static (sketch, box) => sketch.Box(box, 25, Palette.Ink.WithAlpha(50)))
        {
            Bounds = new(166, 786, 586, 836),
        });
        _front.Add(new ScreenFigure(ScreenFigure.Vendor, "Idle") { Position = new(376, 806), Scale = new(-2.5f, 2.5f) });
        _samples = _front.Add(new Node());
        _tabButtons =
        [
            new(ItemType.Weapon, ScreenWord.Draw.Weapon), new(ItemType.Armor, ScreenWord.Draw.Armour),
            new(ItemType.Accessory, ScreenWord.Draw.Accessory),
        ];
        foreach (var (i, tab) in _tabButtons.Index())
        {
            // The tabs stand at heights 398, 532 and 666. They belong to the scene and not to
            // _front, which is why Show has to hide them separately.
            Add(tab).Place(398 + i * 134);
            tab.SetClick(() => ChangeTab(tab.Type, isMoving: true));
        }
        _singleButton = _front.Add(new LabelButton(Times(Single)) { Name = "DrawOne", IsCostly = true, Bounds = new(150, 860, 352, 962) });
        _multipleButton = _front.Add(new StampButton(Times(Multiple)) { Name = "DrawEleven", IsCostly = true, Bounds = new(366, 860, 612, 962) });
        _singleButton.SetClick(() => RollGacha(Single));
        _multipleButton.SetClick(() => RollGacha(Multiple));
        _front.Add(new LabelButton(Office.Shop_ProvisionRatio) { Name = "Rates", Bounds = new(440, 972, 612, 1032) }).SetClick(TellRates);
        // Again takes the count from the panel and rolls with the type still chosen, as the tabs
        // are hidden meanwhile.
        _gachaResult = Add(new GachaResult { IsActive = false, Again = RollGacha, Closed = () => Show(null) });
        AddCounter();
        Add(HeaderManager);
    }

    public static string Times(int count) => string.Format(ScreenWord.Draw.Times, count);

    protected override SeDefine[] Sounds =>
        [SeDefine.IndicateGachaNormalIcon, SeDefine.IndicateGachaRareIcon, SeDefine.BeforeIndicateGachaIcon];

    protected override async Task Load()
    {
        _equips = await DataStore.Equip.LoadEquipMaster();
        _draw = new(_equips, await DataStore.Equip.LoadEquipSpecialMaster());
        // Comes after both tables, because the samples are picked from _equips, and before Open,
        // so that the first tab is already in place without a movement.
        ChangeTab(ItemType.Weapon, isMoving: false);
        await Open();
    }

    protected override void Return()
    {
        // While the result is on view, going back concerns the result and not the whole shop.
        if (_gachaResult.IsActive)
            _gachaResult.Leave();
        else
            base.Return();
    }

    void ChangeTab(ItemType type, bool isMoving)
    {
        _currentType = type;
        foreach (var tab in _tabButtons)
            tab.Choose(tab.Type == type, isMoving);
        // Each change makes a new title, so the old one has to go first or they would pile up. On
        // the first call there is none yet.
        _title?.Destroy();
        _title = _front.Add(new TitleTape(370, 158, type switch
        {
            ItemType.Weapon => Office.Shop_WeaponGachaShop,
            ItemType.Armor => Office.Shop_ArmorGachaShop,
            _ => Office.Shop_AccessoryGachaShop,
        }, Palette.Red, size: 38, minWidth: 330));
        ShowSamples();
        ShowRoom();
    }

    /// <summary>Shows examples of what can be drawn, at the corners of the machine.</summary>
    void ShowSamples()
    {
        const int Grades = 5;
        _samples.DestroyChildren();
        // The index counts only rows of the chosen type, since that filter runs first. Rows 4, 9,
        // 14 and so on are kept, the last of each five, so the order of the table decides which
        // pieces are shown.
        var best = _equips.Where(row => row.ItemType == _currentType).Where(static (_, i) => i % Grades == Grades - 1).ToArray();
        for (int i = 0; i < Corners.Length; i++)
        {
            var disc = _samples.Add(new Drawn(SKRect.Create(Corners[i].X - 50, Corners[i].Y - 50, 100, 100), static (sketch, box) =>
            {
                sketch.Piece($"O{box.MidX} {box.MidY} {box.MidX - 3}", Palette.Tint(Palette.Sky, .4f), shade: 0, drop: 4);
            }));
            // With fewer than four samples the remainder starts over: three fill the corners as 0,
            // 1, 2, 0. With none the discs stay empty, and the check also prevents a division by
            // zero.
            if (best.Length > 0)
                disc.Add(new Image(ItemPicture.Of(best[i % best.Length])) { Bounds = new(18, 18, 82, 82) });
        }
    }

    /// <summary>Turns the buttons off for which there is not enough room left.</summary>
    void ShowRoom()
    {
        // The two are asked separately, as one piece may still fit where eleven don't. This runs
        // on a change of tab and when the result is closed, because a draw may have used up the
        // room.
        _singleButton.IsEnable = EquipDraw.HasRoom(_currentType, Single);
        _multipleButton.IsEnable = EquipDraw.HasRoom(_currentType, Multiple);
    }

    void RollGacha(int count)
    {
        // The pattern covers a roll before loading, a null answer and an empty list alike: the
        // screen then stays as it is.
        if (_draw?.Roll(_currentType, count) is { Count: > 0 } drawn)
            Show(drawn);
    }

    /// <summary>
    /// Shows the drawn pieces, or with null the machine again. The panel gets a function for the
    /// room instead of a fixed answer, so it can ask again after further draws.
    /// </summary>
    void Show(IReadOnlyList<UserEquipData>? drawn)
    {
        bool isDrawn = drawn is not null;
        HeaderManager.ChangeMode(isDrawn ? HeaderManager.HeaderMode.BlackMoney : HeaderManager.HeaderMode.Normal);
        _front.IsActive = !isDrawn;
        foreach (var tab in _tabButtons)
            tab.IsActive = !isDrawn;
        _gachaResult.IsActive = isDrawn;
        if (drawn is not null)
            _gachaResult.Show(drawn, _equips, count => EquipDraw.HasRoom(_currentType, count));
        else
            ShowRoom();
    }

    /// <summary>
    /// Writes one line for each weight, the first with one mark, the fifth with five. The weights
    /// are printed as per cent unchanged, so they have to add up to 100.
    /// </summary>
    static void TellRates() => Director.I.Dialog.OpenDialog(Office.Shop_ProvisionRatio,
        string.Join('\n', EquipDraw.RarityWeights.Select(static (weight, i) => $"{new string('◆', i + 1)}  {weight} %")));
}

/// <summary>A tab at the left edge. The chosen one is pulled out.</summary>
[NothingLeadsHere]
sealed class GachaTabButton : SheetButton
{
    /// <summary>
    /// A resting tab lies 42 to the left of its chosen place at 0; the chosen one is also enlarged
    /// to 1.1.
    /// </summary>
    const float Out = 42, Large = 1.1f, Seconds = .1f;

    bool _isChosen;

    public GachaTabButton(ItemType type, string text) : base(new(140, 124))
    {
        Type = type;
        Name = $"Tab{type}";
        SetSE(SeDefine.ButtonOKSmall);
        // The pivot in the middle of the left side makes the tab grow to the right and evenly up
        // and down, so its left side doesn't move when it is scaled.
        Pivot = new(0, .5f);
        // Goes into the picture's name with four digits, so a weapon asks for IconWeapon0003.
        int shown = type switch { ItemType.Weapon => 3, ItemType.Armor => 23, _ => 38 };
        Sheet.Add(new Image(ItemPicture.Of(type, $"Icon{type}{shown:0000}")) { Bounds = new(56, 14, 120, 78) });
        Sheet.Write(text, new SKRect(46, 80, 130, 112), Lettering.Word with { Size = 21 });
    }

    public ItemType Type { get; }

    public void Place(float y) => Position = new(-Out, y);

    public void Choose(bool isChosen, bool isMoving)
    {
        _isChosen = isChosen;
        // The chosen tab takes no more clicks, but it must not look switched off, so IsGrey is
        // cleared after IsEnable is set.
        IsEnable = !isChosen;
        Sheet.IsGrey = false;
        Sheet.Redraw();
        float seconds = isMoving ? Seconds : 0;
        Tween.MoveX(this, isChosen ? 0 : -Out, seconds).Ease(Ease.Linear).Unscaled();
        Tween.Scale(this, isChosen ? Large : 1, seconds).Ease(Ease.Linear).Unscaled();
    }

    /// <summary>
    /// Begins at -20, so that the rounded corners on the left stay beyond the edge even when the
    /// tab is pulled out to 0.
    /// </summary>
    protected override void DrawSheet(Sketch sketch, SKRect box) =>
        sketch.Piece(new SKRect(-20, 0, box.Right, box.Bottom), 12, 1, _isChosen ? Palette.Card : Palette.Manila, drop: 4 * Lift);
}
