/*
 * Keeps what the player owns in save files: equipment, items, hidden treasures, collection rewards
 * and potentials. Each nested class wraps one SaveTopic, bound to its own file, and uses an enum
 * kind to pick the entry in it. Getters turn an entry into typed data and setters hand over a
 * whole new value, so a caller changes a list by reading it, altering it and storing all of it.
 * Where a player needs something before the first save, the getter builds defaults without storing
 * them. Values are not checked against the game's limits here.
 */
using Q8206.Definition;
using Q8206.Util;

namespace Q8206.Data;

public static partial class DataStore
{
    /// <summary>The pieces of equipment.</summary>
    public static partial class Equip
    {
        private static readonly SaveTopic<UserEquipKind> Values = new(Define.SaveFileName.EquipFile, Define.KeyName);

        /// <summary>
        /// Removes one entry and leaves the rest of the topic; the next read of that kind falls
        /// back to its default.
        /// </summary>
        public static void DeleteKind(UserEquipKind kind) => Values.Delete(kind);
        /// <summary>
        /// Within this class the simple name DeleteFile means this method, which hides the outer
        /// DataStore.DeleteFile that takes a file name.
        /// </summary>
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserEquipData> GetEquipList() => Values.GetList<UserEquipData>(UserEquipKind.EquipList);
        public static void SetEquipList(IEnumerable<UserEquipData> equips) => Values.SetList(UserEquipKind.EquipList, equips);
    }

    /// <summary>The items in store.</summary>
    public static partial class Item
    {
        private static readonly SaveTopic<UserItemKind> Values = new(Define.SaveFileName.ItemFile, Define.KeyName);

        public static void DeleteKind(UserItemKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserItemData> GetItemList() => Values.GetList<UserItemData>(UserItemKind.ItemList);
        /// <summary>
        /// Takes the complete stock. Passing only the new items would lose the others.
        /// </summary>
        public static void SetItemList(IEnumerable<UserItemData> items) => Values.SetList(UserItemKind.ItemList, items);

        /// <summary>What the player packed for the last trip, to be offered again.</summary>
        public static List<int> GetPrevWorldItem() => Values.GetList<int>(UserItemKind.PrevWorldItem);
        public static void SetPrevWorldItem(IEnumerable<int> ids) => Values.SetList(UserItemKind.PrevWorldItem, ids);
    }

    /// <summary>The hidden treasures and the sets in which they are worn.</summary>
    public static partial class HiddenTreasure
    {
        private static readonly SaveTopic<UserHiddenTreasureKind> Values = new(Define.SaveFileName.HiddenTreasureFile, Define.KeyName);

        public static void DeleteKind(UserHiddenTreasureKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();
        /// <summary>
        /// Tells a stored entry from a missing one. GetIdList and GetNameList ask it first, so that
        /// defaults are built only when nothing was stored and a stored value is never topped up
        /// with them.
        /// </summary>
        public static bool ExistsKey(UserHiddenTreasureKind kind) => Values.Exists(kind);

        public static List<UserHiddenTreasureData> GetHiddenTreasureList() =>
            Values.GetList<UserHiddenTreasureData>(UserHiddenTreasureKind.HiddenTreasureList);
        public static void SetHiddenTreasureList(IEnumerable<UserHiddenTreasureData> treasures) =>
            Values.SetList(UserHiddenTreasureKind.HiddenTreasureList, treasures);

        /// <summary>The set in use.</summary>
        public static int GetIndex() => Values.Get(UserHiddenTreasureKind.SelectIndex, 0);
        /// <summary>
        /// Stored as given, without a look at whether such a set exists. The default sets have the
        /// keys 0 to Define.TreasureMaxSetGroup - 1, so the index 0 of a new player fits the first
        /// of them.
        /// </summary>
        public static void SetIndex(int index) => Values.Set(UserHiddenTreasureKind.SelectIndex, index);

        /// <summary>The treasures' ids by set.</summary>
        public static Dictionary<int, List<int>> GetIdList() => ExistsKey(UserHiddenTreasureKind.SetIdList)
            ? Values.GetTable(UserHiddenTreasureKind.SetIdList)
            : Enumerable.Range(0, Define.TreasureMaxSetGroup).ToDictionary(index => index, _ => new List<int>());
        /// <summary>
        /// The table must hold all sets, the empty ones too. Once it is stored, GetIdList builds no
        /// more defaults: after storing a table with only key 2, the keys 0 and 1 are missing from
        /// what is read.
        /// </summary>
        public static void SetIdList(IReadOnlyDictionary<int, List<int>> sets) => Values.SetTable(UserHiddenTreasureKind.SetIdList, sets);

        /// <summary>
        /// Until names are stored, they are made anew from the localized format at each call. The
        /// numbers shown count from 1 while the sets' keys count from 0, so the name at position 0
        /// carries the number 1.
        /// </summary>
        public static List<string> GetNameList() => ExistsKey(UserHiddenTreasureKind.SetNameList)
            ? Values.GetList<string>(UserHiddenTreasureKind.SetNameList)
            : [.. Enumerable.Range(1, Define.TreasureMaxSetGroup).Select(number => string.Format(ScriptLocalization.Office.Status_PotentialSetName, number))];
        public static void SetNameList(IEnumerable<string> names) => Values.SetList(UserHiddenTreasureKind.SetNameList, names);

        /// <summary>
        /// The pattern needs at least two numbers and ignores further ones. A missing or shorter
        /// list gives (0, 0), so [3, 1] is read as type 3, order 1, but [3] alone loses its type.
        /// </summary>
        public static (int Type, int Order) GetSortState() =>
            Values.GetList<int>(UserHiddenTreasureKind.SortState) is [var type, var order, ..] ? (type, order) : (0, 0);
        public static void SetSortState(int type, int order) => Values.SetList(UserHiddenTreasureKind.SortState, [type, order]);
    }

    /// <summary>The rewards taken for completed pages of the collection book.</summary>
    public static partial class Collection
    {
        private static readonly SaveTopic<UserCollectionKind> Values = new(Define.SaveFileName.CollectionFile, Define.KeyName);

        public static void DeleteKind(UserCollectionKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserCollectionData> GetCollectionList() => Values.GetList<UserCollectionData>(UserCollectionKind.CollectionList);
        public static void SetCollectionList(IEnumerable<UserCollectionData> pages) => Values.SetList(UserCollectionKind.CollectionList, pages);
    }

    /// <summary>The sets of potentials, one of which counts on the next trip.</summary>
    public static partial class Potential
    {
        private static readonly SaveTopic<UserPotentialKind> Values = new(Define.SaveFileName.PotentialFile, Define.KeyName);

        public static void DeleteKind(UserPotentialKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();
        public static bool ExistsKey(UserPotentialKind kind) => Values.Exists(kind);

        /// <summary>The set in use.</summary>
        public static int GetIndex() => Values.Get(UserPotentialKind.SetIndex, 0);
        public static void SetIndex(int index) => Values.Set(UserPotentialKind.SetIndex, index);

        /// <summary>The slots by set.</summary>
        public static Dictionary<int, List<UserPotentialData>> GetList() => ExistsKey(UserPotentialKind.SetList)
            ? Values.GetList<SaveSetList>(UserPotentialKind.SetList).ToDictionary(set => set.Index, set => set.SetList)
            : GetDefaultSetList();
        /// <summary>
        /// Turns each pair of the table into a SaveSetList record, as GetList expects. A
        /// dictionary's keys are distinct, which matters because ToDictionary in GetList throws
        /// when two records have the same Index.
        /// </summary>
        public static void SetList(IReadOnlyDictionary<int, List<UserPotentialData>> sets) =>
            Values.SetList(UserPotentialKind.SetList, sets.Select(set => new SaveSetList { Index = set.Key, SetList = set.Value }));

        /// <summary>
        /// Builds sets with the keys 0 to Define.PotentialMaxSetGroup - 1, each with
        /// Define.PotentialMaxGroupCount slots. Every slot is an object of its own, so changing one
        /// does not show in another. Nothing is stored until the caller passes the result to
        /// SetList.
        /// </summary>
        public static Dictionary<int, List<UserPotentialData>> GetDefaultSetList() => Enumerable.Range(0, Define.PotentialMaxSetGroup)
            .ToDictionary(index => index, _ => Enumerable.Range(0, Define.PotentialMaxGroupCount).Select(_ => new UserPotentialData()).ToList());
    }
}
