/*
 * Shows pieces of gear as tiles and puts their effects into words. EquipScroll keeps the pieces
 * and the ids of those being worn, and fills an EquipItem from them by index. The same tile can
 * also stand for an empty place, with a plus sign and a paper background. GearTexts builds names
 * and effect descriptions from a piece and the master tables.
 */
namespace Q8206.Drawers;

/// <summary>Pieces of gear.</summary>
[NothingLeadsHere]
public sealed class EquipScroll(Gear gear) : MarkScroll<EquipItem>(static () => new EquipItem(), new(EquipItem.Side))
{
    IReadOnlyList<UserEquipData> _pieces = [];
    HashSet<int> _worn = [];

    public void UpdateEquip(IEnumerable<UserEquipData> pieces)
    {
        // Copied into a list, so that an index keeps meaning the same piece while the user
        // scrolls, and the query is not run again for each tile.
        _pieces = [.. pieces];
        // Collected once per update from the three slots of every employee. Whoever changes what
        // is worn has to call UpdateEquip again for the badges to follow.
        _worn = [.. DataStore.Character.GetCharacterList().SelectMany(static one => (int[])[one.WeaponId, one.ArmorId, one.AccessoryId])];
        InitScroll(_pieces.Count);
    }

    protected override void Show(EquipItem item, int index) =>
        item.Show(_pieces[index], gear.Tables.EquipMaster[_pieces[index].EquipId], _worn.Contains(_pieces[index].Id));
}

/// <summary>A piece of gear, or a place for one, 112 × 112.</summary>
[NothingLeadsHere]
public sealed class EquipItem : MarkItem
{
    public const float Side = 112;
    const float IconSide = 128;

    readonly EquipIcon _icon;
    readonly Image _plus;
    readonly Label _levelText;
    readonly Badge _worn;

    public EquipItem() : base(new(Side))
    {
        // Scales the icon from 128 to the tile's 112, a factor of 0.875.
        _icon = Sheet.Add(new EquipIcon { Scale = new(Side / IconSide) });
        _plus = Sheet.Icon("plus", 28, 26, 56);
        _levelText = Sheet.Write("", new SKRect(36, 82, 104, 106), Lettering.Number with
        {
            Size = 19,
            Align = Align.Right,
            Outline = Palette.Card,
            OutlineWidth = 4,
        });
        _worn = Sheet.Add(new Badge(102, 12, "E"));
        // Begins as an empty place, so the tile is in a proper state before it is given a piece.
        Show(null, null);
    }

    public override bool IsSelected { get => _icon.IsChosen; set => _icon.IsChosen = value; }

    /// <param name="piece">Null for an empty place.</param>
    /// <param name="rarity">The rarity that is shown; with 0 it is the piece's own.</param>
    public void Show(UserEquipData? piece, MasterEquipData? master, bool isWorn = false, int rarity = 0)
    {
        // 0 marks an empty place. DrawSheet decides by this value whether to draw the paper, so it
        // is set before Redraw.
        ItemId = piece?.Id ?? 0;
        Name = piece is null ? "Empty" : $"Piece{piece.Id}";
        _icon.IsActive = piece is not null;
        _plus.IsActive = piece is null;
        _worn.IsActive = isWorn;
        _levelText.Text = piece is null ? "" : string.Format(ScriptLocalization.Office.Employee_Level, piece.Level);
        Sheet.Redraw();
        if (piece is null || master is null)
            return;
        // Lets a caller show a piece with another frame: rarity 4 on a piece of rarity 3 gives the
        // frame for 4, while the piece itself stays unchanged.
        _icon.SetFrame(rarity > 0 ? rarity : piece.Rare);
        _icon.SetIcon(ItemPicture.Of(master));
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        if (ItemId == 0)
            sketch.Piece(box, 14, 1, Palette.Paper, shade: 0, drop: 4 * Lift);
    }
}

/// <summary>The texts that describe gear.</summary>
[NothingLeadsHere]
static class GearTexts
{
    /// <summary>
    /// The lowest rarities at which the effects open: a piece of rarity 3 has the first one, and
    /// from 4 on it has both.
    /// </summary>
    const int OpenFirstEffect = 3, OpenSecondEffect = 4;

    /// <summary>The name of a piece with its rarity.</summary>
    public static string Name(UserEquipData piece, int more = 0) =>
        string.Format(Define.Word("EquipRarity", piece.Rare + more), Localization.GetText(LocalizeSheet.Equip, piece.EquipId));

    /// <summary>What both special effects are worth, or when they open.</summary>
    /// <param name="isRaised">Whether to add what the effect gains with the next rarity.</param>
    public static string[] Effects(DrawerTables tables, UserEquipData piece, bool isRaised) =>
    [
        Effect(tables.EquipSpecialMaster[piece.SpecialOne], piece.EnemyTypeOne, piece.Rare, OpenFirstEffect, isRaised),
        Effect(tables.EquipSpecialMaster[piece.SpecialTwo], piece.EnemyTypeTwo, piece.Rare, OpenSecondEffect, isRaised),
    ];

    /// <summary>
    /// Below the opening rarity the text only names the rarity that is needed, using the name
    /// pattern with an empty name. Otherwise it gives the present value, or with isRaised the
    /// present and the next one.
    /// </summary>
    static string Effect(MasterEquipSpecialData special, EnemyType enemy, int rarity, int open, bool isRaised)
    {
        if (rarity < open)
            return string.Format(ScriptLocalization.Office.Equip_EffectUnlock, string.Format(Define.Word("EquipRarity", open), ""));
        // Parameters begin at rarity 1, so rarity 3 reads index 2 now and index 3 next. At the
        // highest rarity the limit makes both indexes equal, and the same value appears twice
        // instead of reading past that rarity.
        var (now, next) = (special.Parameters[rarity - 1], special.Parameters[Math.Min(rarity, Gear.MaxRarity - 1)]);
        string name = Define.Word(now.TargetParameter);
        // Attack and critical effects name the enemy they work against; for other parameters the
        // enemy is left out of the text.
        bool isAgainst = now.TargetParameter is TargetParameter.Attack or TargetParameter.Critical;
        if (!isRaised)
            return (isAgainst ? string.Format(ScriptLocalization.Office.EmployeeDetail_5, Define.Word(enemy), name) : name)
                + " " + string.Format(ScriptLocalization.Office.EmployeeDetail_20, now.Value);
        return isAgainst
            ? string.Format(ScriptLocalization.Office.Equip_EffectValue, Define.Word(enemy), name, now.Value, next.Value)
            : string.Format(ScriptLocalization.Office.Equip_EffectValueOwn, name, now.Value, next.Value);
    }
}
