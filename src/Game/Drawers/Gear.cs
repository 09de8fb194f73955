namespace Q8206.Drawers;

/// <summary>The company's gear. What happens to a piece and to the employees who wear it is one commit.</summary>
public sealed class Gear(DrawerTables tables)
{
    public const int MaxMaterialCount = 3, MaxRarity = 5;

    static readonly ItemType[] Slots = [ItemType.Weapon, ItemType.Armor, ItemType.Accessory];

    public DrawerTables Tables => tables;

    /// <summary>How high the level of a piece of a rarity can get.</summary>
    public static int TopLevel(int rarity) => rarity * 10;

    /// <summary>All pieces for a slot, as far as the tables know them.</summary>
    public IEnumerable<UserEquipData> Of(ItemType slot) => DataStore.Equip.GetEquipList().Where(piece => piece.ItemType == slot
        && tables.EquipMaster.ContainsKey(piece.EquipId)
        && tables.EquipSpecialMaster.ContainsKey(piece.SpecialOne) && tables.EquipSpecialMaster.ContainsKey(piece.SpecialTwo));

    /// <summary>One of them; null for 0, too.</summary>
    public UserEquipData? Find(ItemType slot, int id) => Of(slot).FirstOrDefault(piece => piece.Id == id);

    /// <summary>The piece that somebody wears in a slot; 0 for none.</summary>
    public static int WornBy(UserCharacterData employee, ItemType slot) => slot switch
    {
        ItemType.Weapon => employee.WeaponId,
        ItemType.Armor => employee.ArmorId,
        ItemType.Accessory => employee.AccessoryId,
        _ => 0,
    };

    static void Wear(UserCharacterData employee, ItemType slot, int piece)
    {
        switch (slot)
        {
            case ItemType.Weapon: employee.WeaponId = piece; break;
            case ItemType.Armor: employee.ArmorId = piece; break;
            case ItemType.Accessory: employee.AccessoryId = piece; break;
        }
    }

    /// <summary>Gives somebody a piece, or takes his off with 0. Others who wear it keep it, too.</summary>
    public static void Wear(int employeeId, ItemType slot, int piece)
    {
        var staff = DataStore.Character.GetCharacterList();
        if (staff.Find(employee => employee.Id == employeeId) is not { } employee)
            return;
        Wear(employee, slot, piece);
        DataStore.Character.SetCharacterList(staff);
    }

    /// <summary>The shop takes used things, but it does not pay for them.</summary>
    public static void Sell(IReadOnlySet<int> pieces) => Remove(DataStore.Equip.GetEquipList(), pieces);

    /// <summary>Uses up three pieces and raises a fourth of the same kind and rarity. False, and nothing has changed, when they do not fit.</summary>
    public static bool Merge(int original, IReadOnlySet<int> materials)
    {
        var pieces = DataStore.Equip.GetEquipList();
        if (pieces.Find(piece => piece.Id == original) is not { Rare: < MaxRarity } raised || materials.Count != MaxMaterialCount
            || pieces.Count(piece => materials.Contains(piece.Id) && IsLike(piece, raised)) != MaxMaterialCount)
            return false;
        raised.Rare++;
        Remove(pieces, materials);
        return true;
    }

    /// <summary>Another piece that can be used to raise this one.</summary>
    public static bool IsLike(UserEquipData piece, UserEquipData other) =>
        piece.Id != other.Id && (piece.EquipId, piece.Rare) == (other.EquipId, other.Rare);

    static void Remove(List<UserEquipData> pieces, IReadOnlySet<int> gone)
    {
        var staff = DataStore.Character.GetCharacterList();
        bool isWorn = false;
        foreach (var employee in staff)
            foreach (var slot in Slots)
                if (gone.Contains(WornBy(employee, slot)))
                {
                    Wear(employee, slot, 0);
                    isWorn = true;
                }
        DataStore.Together(() =>
        {
            DataStore.Equip.SetEquipList(pieces.Where(piece => !gone.Contains(piece.Id)));
            if (isWorn)
                DataStore.Character.SetCharacterList(staff);
        });
    }
}
