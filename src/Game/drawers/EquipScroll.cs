using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Drawers;

/// <summary>Pieces of gear, five in a row. A piece that scrolls out of sight loses its mark: nothing happens to what nobody sees.</summary>
public sealed class EquipScroll : CommonInfiniteScroll<EquipItem>
{
    /// <summary>A card is narrower than a page.</summary>
    const float CardScale = .94f;

    readonly Gear _gear;
    IReadOnlyList<UserEquipData> _pieces = [];
    HashSet<int> _worn = [];

    public EquipScroll(Gear gear) : base(static () => new EquipItem())
    {
        _gear = gear;
        CellSize = new(EquipItem.Side);
        Spacing = new(8, 18);
        Padding = new(0, 20, 0, 16);
    }

    /// <summary>Lies on a card about 600 wide.</summary>
    public SKRect OnCard { init =>
        (Scale, Position, Size) = (new(CardScale), new(value.Left, value.Top), new(Canvas.Least.X, value.Height / CardScale)); }

    /// <summary>A piece was tapped. Without it none can be.</summary>
    public Action<EquipItem>? TouchCallback { get; set
        {
            field = value;
            foreach (var item in itemList)
                item.IsEnable = value is not null;
        }
    }

    /// <summary>Marks may have gone because the list has moved.</summary>
    public Action? ScrolledCallback { get; init; }

    /// <summary>Those that are marked.</summary>
    public IEnumerable<EquipItem> Selected => itemList.Where(static item => item.IsSelected);

    public void UpdateEquip(IEnumerable<UserEquipData> pieces)
    {
        _pieces = [.. pieces];
        _worn = [.. DataStore.Character.GetCharacterList().SelectMany(static one => (int[])[one.WeaponId, one.ArmorId, one.AccessoryId])];
        InitScroll(_pieces.Count);
    }

    /// <summary>Marks these and no others.</summary>
    public void SetSelectMark(params IEnumerable<int> ids)
    {
        foreach (var item in itemList)
            item.IsSelected = ids.Contains(item.Piece!.Id);
    }

    protected override void OnScrollMove()
    {
        base.OnScrollMove();
        ScrolledCallback?.Invoke();
    }

    protected override void InfoChange(EquipItem item, int index)
    {
        var piece = _pieces[index];
        item.Show(piece, _gear.Tables.EquipMaster[piece.EquipId], _worn.Contains(piece.Id));
        item.IsSelected = false;
        item.IsEnable = TouchCallback is not null;
        item.SetClick(() => TouchCallback?.Invoke(item));
    }
}

/// <summary>A piece of gear, or a place for one, 112 × 112.</summary>
public sealed class EquipItem : SheetButton
{
    public const float Side = 112;
    const float IconSide = 128;

    readonly EquipIcon _icon;
    readonly Image _plus;
    readonly Label _levelText;
    readonly Badge _worn;

    public EquipItem() : base(new(Side))
    {
        IsSe = IsCover = false; // the next one may follow at once
        _icon = Sheet.Add(new EquipIcon { Scale = new(Side / IconSide) });
        _plus = Sheet.Icon("plus", 28, 26, 56);
        _levelText = Sheet.Write("", new SKRect(36, 82, 104, 106), Lettering.Number with
        {
            Size = 19, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 4,
        });
        _worn = Sheet.Add(new Badge(102, 12, "E"));
        Show(null, null);
    }

    /// <summary>Null for an empty place.</summary>
    public UserEquipData? Piece { get; private set; }

    public bool IsSelected { get => _icon.IsChosen; set => _icon.IsChosen = value; }

    /// <param name="rarity">Its own unless set.</param>
    public void Show(UserEquipData? piece, MasterEquipData? master, bool isWorn = false, int rarity = 0)
    {
        Piece = piece;
        Name = piece is null ? "Empty" : $"Piece{piece.Id}";
        _icon.IsActive = piece is not null;
        _plus.IsActive = piece is null;
        _worn.IsActive = isWorn;
        _levelText.Text = piece is null ? "" : string.Format(ScriptLocalization.Office.Employee_Level, piece.Level);
        Sheet.Redraw();
        if (piece is null || master is null)
            return;
        _icon.SetFrame(rarity > 0 ? rarity : piece.Rare);
        _icon.SetIcon(master.Picture());
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        if (Piece is null)
            sketch.Piece(box, 14, 1, Palette.Paper, shade: 0, drop: 4 * Lift);
    }

    /// <summary>That it cannot be tapped is nothing to look grey for.</summary>
    protected override void OnEnableChange() { }
}

/// <summary>How gear is written about.</summary>
static class GearTexts
{
    const int OpenFirstEffect = 3, OpenSecondEffect = 4;

    public static string Picture(this MasterEquipData master) => $"Assets/AssetBundle/Equip/Icon{master.ItemType}/{master.IconName}.png";

    /// <summary>With its stars.</summary>
    public static string Name(UserEquipData piece, int more = 0) =>
        string.Format(Word("EquipRarity", piece.Rare + more), Localization.GetText(LocalizeSheet.Equip, piece.EquipId));

    /// <summary>What both special effects are worth now and with one more star, or when they open.</summary>
    public static string[] Effects(DrawerTables tables, UserEquipData piece) =>
    [
        Effect(tables.EquipSpecialMaster[piece.SpecialOne], piece.EnemyTypeOne, piece.Rare, OpenFirstEffect),
        Effect(tables.EquipSpecialMaster[piece.SpecialTwo], piece.EnemyTypeTwo, piece.Rare, OpenSecondEffect),
    ];

    static string Effect(MasterEquipSpecialData special, EnemyType enemy, int rarity, int open)
    {
        if (rarity < open)
            return string.Format(ScriptLocalization.Office.Equip_EffectUnlock, string.Format(Word("EquipRarity", open), ""));
        var (now, next) = (special.Parameters[rarity - 1], special.Parameters[Math.Min(rarity, Gear.MaxRarity - 1)]);
        string name = Word("Parameter", (int)now.TargetParameter);
        return now.TargetParameter is TargetParameter.Attack or TargetParameter.Critical
            ? string.Format(ScriptLocalization.Office.Equip_EffectValue, Word("EnemyType", (int)enemy), name, now.Value, next.Value)
            : string.Format(ScriptLocalization.Office.Equip_EffectValueOwn, name, now.Value, next.Value);
    }

    static string Word(string key, int id) => Localization.GetText(LocalizeSheet.Define, key, id) ?? "";
}
