/*
 * Draws pieces of one kind of equipment from a seed that is kept in the save. Roll checks the
 * room, lets Draw make the pieces, gives them free ids, and stores them together with the seed for
 * the next draw. Both must go into the same commit: with the pieces alone, the next draw would
 * start from the old seed again.
 */
using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>
/// Draws equipment, free of charge. The result depends on a stored seed for each kind, so that starting the game again does not change it.
/// </summary>
[NothingLeadsHere]
public sealed class EquipDraw(IReadOnlyList<MasterEquipData> equips, IReadOnlyList<MasterEquipSpecialData> specials)
{
    const int Races = (int)EnemyType.Dragon;

    /// <summary>The weights of the rarities 1 to 5.</summary>
    public static IReadOnlyList<float> RarityWeights { get; } = [60, 30, 6.5f, 3, .5f];

    public static bool HasRoom(ItemType kind, int count) =>
        DataStore.Equip.GetEquipList().Count(piece => piece.ItemType == kind) + count <= Define.MaxWeaponCount;

    /// <summary>Draws so many pieces and stores them in one commit; none when there is no room for all of them.</summary>
    public IReadOnlyList<UserEquipData> Roll(ItemType kind, int count)
    {
        if (!HasRoom(kind, count))
            return [];
        List<UserEquipData> drawn = [];
        DataStore.Together(() =>
        {
            var owned = DataStore.Equip.GetEquipList();
            // Ids are shared by all kinds, and gaps are filled first: if 1, 2 and 4 are taken, two
            // new pieces get 3 and 5.
            var free = Enumerable.Range(1, Define.MaxEquipCount).Except(owned.Select(static piece => piece.Id)).Take(count).ToArray();
            (drawn, int seed) = Draw(kind, count);
            foreach (var (piece, id) in drawn.Zip(free))
                piece.Id = id;
            DataStore.Equip.SetEquipList([.. owned, .. drawn]);
            SetSeed(kind, seed);
        });
        return drawn;
    }

    (List<UserEquipData> Drawn, int Next) Draw(ItemType kind, int count)
    {
        int[] things = [.. equips.Where(row => row.ItemType == kind).Select(static row => row.Id)];
        int[] effects = [.. specials.Where(row => row.ItemType == kind).Select(static row => row.Id)];
        var source = new ChanceSource(GetSeed(kind));
        List<UserEquipData> drawn = [];
        while (drawn.Count < count)
        {
            // Each piece has a source of its own, seeded with the state that the one before it
            // left behind.
            source = new((int)source.State.A);
            // The members are set in the order written, and each takes the next number from the
            // source. Another order would give other pieces for the same seed. Both effects are
            // drawn from the same list, so they can be equal.
            drawn.Add(new()
            {
                ItemType = kind, EquipId = things[source.Range(0, things.Length)],
                Rare = Talents.RarityAt(source.Range(0, RarityWeights.Sum()), RarityWeights),
                SpecialOne = effects[source.Range(0, effects.Length)], EnemyTypeOne = (EnemyType)source.Range(1, Races + 1),
                SpecialTwo = effects[source.Range(0, effects.Length)], EnemyTypeTwo = (EnemyType)source.Range(1, Races + 1),
            });
        }
        return (drawn, (int)source.State.A);
    }

    static int GetSeed(ItemType kind) => kind switch
    {
        ItemType.Weapon => DataStore.User.GetGachaSeedWeapon(),
        ItemType.Armor => DataStore.User.GetGachaSeedArmor(),
        _ => DataStore.User.GetGachaSeedAccessory(),
    };

    /// <summary>
    /// The cases must match those of GetSeed, or a kind would store its seed where it does not read
    /// it.
    /// </summary>
    static void SetSeed(ItemType kind, int seed)
    {
        Action<int> set = kind switch
        {
            ItemType.Weapon => DataStore.User.SetGachaSeedWeapon,
            ItemType.Armor => DataStore.User.SetGachaSeedArmor,
            _ => DataStore.User.SetGachaSeedAccessory,
        };
        set(seed);
    }
}
