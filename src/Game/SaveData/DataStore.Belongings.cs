/*
 * Maps the player's belongings to save files: each nested class ties one enum of kinds to one
 * file, and its fields read and write a single key there. Fields marked Operations are plain
 * bindings, while treasure names, the sort state and the potential sets go through handwritten
 * methods that shape the value or supply defaults. Those defaults are built on reading and not
 * stored, so they last only until the matching Set method is called.
 */
namespace Q8206.Data;

using static Define;
using static Define.SaveFileName;

public static partial class DataStore
{
    /// <summary>The pieces of equipment.</summary>
    public static partial class Equip
    {
        /// <summary>
        /// Because this field is named _, writing "_ = value" inside the class would address the
        /// field and fail to compile, not discard the value.
        /// </summary>
        [Operations] private static readonly Topic<UserEquipKind> _ = new(EquipFile, KeyName);
        [Operations]
        private static readonly SavedList<UserEquipData> _equipList =
            new(EquipFile, KeyName(UserEquipKind.EquipList), static piece => piece.Id);
    }

    /// <summary>The items in store.</summary>
    public static partial class Item
    {
        [Operations] private static readonly Topic<UserItemKind> _ = new(ItemFile, KeyName);
        [Operations] private static readonly SavedList<UserItemData> _itemList = new(ItemFile, KeyName(UserItemKind.ItemList));
        /// <summary>What the player packed for the last trip, to be offered again.</summary>
        [Operations] private static readonly SavedList<int> _prevWorldItem = new(ItemFile, KeyName(UserItemKind.PrevWorldItem));
    }

    /// <summary>The hidden treasures and the sets in which they are worn.</summary>
    public static partial class HiddenTreasure
    {
        /// <summary>
        /// TreasureMaxSetGroup is passed to both _index and _idList and also counts the default
        /// names, so changing it touches all three. Names that are already saved keep their old
        /// count.
        /// </summary>
        [Operations] private static readonly Topic<UserHiddenTreasureKind> _ = new(HiddenTreasureFile, KeyName);
        [Operations]
        private static readonly SavedList<UserHiddenTreasureData> _hiddenTreasureList =
            new(HiddenTreasureFile, KeyName(UserHiddenTreasureKind.HiddenTreasureList), static treasure => treasure.Id);
        /// <summary>The set in use.</summary>
        [Operations]
        private static readonly SavedValue<int> _index = OneOf(TreasureMaxSetGroup, HiddenTreasureFile, KeyName(UserHiddenTreasureKind.SelectIndex));
        /// <summary>The treasures' ids by set.</summary>
        [Operations]
        private static readonly SavedTable _idList =
            new(HiddenTreasureFile, KeyName(UserHiddenTreasureKind.SetIdList), TreasureMaxSetGroup);

        static readonly SavedList<string> Names =
            new(HiddenTreasureFile, KeyName(UserHiddenTreasureKind.SetNameList));
        static readonly SavedList<int> Sorting = new(HiddenTreasureFile, KeyName(UserHiddenTreasureKind.SortState));

        /// <summary>
        /// The presence of the key decides, not the content of the list. Default names are numbered
        /// from 1, so a maximum of 3 gives names for 1, 2 and 3, in the wording the localization
        /// has at the time of the call.
        /// </summary>
        public static List<string> GetNameList() => ExistsKey(UserHiddenTreasureKind.SetNameList)
            ? Names.Get()
            : [.. Enumerable.Range(1, TreasureMaxSetGroup)
                .Select(number => string.Format(ScriptLocalization.Office.Status_PotentialSetName, number))];
        /// <summary>
        /// Replaces the whole list, so pass the names of all sets, not just the changed one. From
        /// then on the default names are no longer used.
        /// </summary>
        public static void SetNameList(IEnumerable<string> names) => Names.Set(names);

        /// <summary>
        /// Needs at least two numbers: [2, 1] gives (2, 1), while an empty list or [2] gives (0,
        /// 0).
        /// </summary>
        public static (int Type, int Order) GetSortState() =>
            Sorting.Get() is [var type, var order, ..] ? (type, order) : (0, 0);
        public static void SetSortState(int type, int order) => Sorting.Set([type, order]);
    }

    /// <summary>The rewards taken for completed pages of the collection book.</summary>
    public static partial class Collection
    {
        [Operations] private static readonly Topic<UserCollectionKind> _ = new(CollectionFile, KeyName);
        [Operations]
        private static readonly SavedList<UserCollectionData> _collectionList =
            new(CollectionFile, KeyName(UserCollectionKind.CollectionList));
    }

    /// <summary>The sets of potentials, one of which counts on the next trip.</summary>
    public static partial class Potential
    {
        [Operations] private static readonly Topic<UserPotentialKind> _ = new(PotentialFile, KeyName);
        /// <summary>The set in use.</summary>
        [Operations]
        private static readonly SavedValue<int> _index = OneOf(PotentialMaxSetGroup, PotentialFile, KeyName(UserPotentialKind.SetIndex));

        /// <summary>
        /// GetList keys its dictionary by Index and would throw if two entries had the same one.
        /// SetList cannot write such a pair, since it takes its entries from a dictionary.
        /// </summary>
        static readonly SavedList<SaveSetList> Sets =
            new(PotentialFile, KeyName(UserPotentialKind.SetList), static set => set.Index);

        /// <summary>The slots by set.</summary>
        public static Dictionary<int, List<UserPotentialData>> GetList() =>
            ExistsKey(UserPotentialKind.SetList) ? Sets.Get().ToDictionary(set => set.Index, set => set.SetList) : GetDefaultSetList();
        public static void SetList(IReadOnlyDictionary<int, List<UserPotentialData>> sets) =>
            Sets.Set(sets.Select(set => new SaveSetList { Index = set.Key, SetList = set.Value }));

        /// <summary>
        /// The keys run from 0 to PotentialMaxSetGroup - 1. The inner lambda runs once per slot, so
        /// no two slots share an object and changing one leaves the others alone.
        /// </summary>
        public static Dictionary<int, List<UserPotentialData>> GetDefaultSetList() =>
            Enumerable.Range(0, PotentialMaxSetGroup)
            .ToDictionary(index => index, _ => Enumerable.Range(0, PotentialMaxGroupCount).Select(_ => new UserPotentialData()).ToList());
    }
}
