namespace Q8206.Drawers;

/// <summary>The company's gear. A change of a piece and of the employees who wear it is one commit.</summary>
[NothingLeadsHere]
public sealed class Gear(DrawerTables tables)
{
    public const int MaxMaterialCount = 3, MaxRarity = 5;

    static readonly ItemType[] Slots = [ItemType.Weapon, ItemType.Armor, ItemType.Accessory];

    public DrawerTables Tables => tables;

    /// <summary>The highest level that a piece of this rarity can reach.</summary>
    public static int TopLevel(int rarity) => rarity * 10;

    /// <summary>The company's pieces for a slot, without those that are missing in the tables.</summary>
    public IEnumerable<UserEquipData> Of(ItemType slot) => DataStore.Equip.GetEquipList().Where(piece => piece.ItemType == slot
        && tables.EquipMaster.ContainsKey(piece.EquipId)
        && tables.EquipSpecialMaster.ContainsKey(piece.SpecialOne) && tables.EquipSpecialMaster.ContainsKey(piece.SpecialTwo));

    /// <summary>The piece with this id; null if there is none, and for 0.</summary>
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

    /// <summary>Puts a piece into a slot of an employee; 0 empties the slot. Several employees can wear the same piece.</summary>
    public static void Wear(int employeeId, ItemType slot, int piece)
    {
        var staff = DataStore.Character.GetCharacterList();
        if (staff.Find(employee => employee.Id == employeeId) is not { } employee)
            return;
        Wear(employee, slot, piece);
        DataStore.Character.SetCharacterList(staff);
    }

    /// <summary>Removes pieces from the company. It gets nothing for them.</summary>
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

    /// <summary>Whether one piece can be used up to raise the other.</summary>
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
