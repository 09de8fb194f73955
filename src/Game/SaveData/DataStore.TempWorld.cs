/*
 * Stores the state of the open fields, such as the player's position, field blocks, gold, party
 * and current scene. Place turns a kind, with an optional world and block, into a file, key and
 * folder; GetData, SaveData and DeleteKind go through it, so a value is found again only with the
 * same kind and ids it was saved with. Positions, blocks, battles and lists are converted to text
 * by SaveText, while numbers, flags and scenes are passed on directly.
 */
namespace Q8206.Data;

using static UserTempWorldKind;

public static partial class DataStore
{
    /// <summary>The open fields: each world has files of its own, and only the battle is shared.</summary>
    [NothingLeadsHere]
    public static partial class TempWorld
    {
        /// <summary>
        /// Null ids are for data that does not belong to a world or a block; only the field blocks
        /// pass a block index.
        /// </summary>
        static (string File, string Key, string Folder) Place(UserTempWorldKind kind, int? worldId, int? blockIndex) =>
            (TempWorldDefine.FileName(kind), TempWorldDefine.KeyName(kind), TempWorldDefine.ForderName(kind, worldId, blockIndex));

        static T GetData<T>(UserTempWorldKind kind, T defaultValue, int? worldId = null, int? blockIndex = null)
        {
            var (file, key, folder) = Place(kind, worldId, blockIndex);
            return LoadData(file, key, defaultValue, folderName: folder);
        }

        /// <summary>
        /// Takes the value first, unlike the DataStore method of the same name, which takes file
        /// and key before it.
        /// </summary>
        static void SaveData<T>(T value, UserTempWorldKind kind, int? worldId = null, int? blockIndex = null) where T : notnull
        {
            var (file, key, folder) = Place(kind, worldId, blockIndex);
            // The qualifier is needed: the SaveData of this class hides the outer one, so the bare
            // name would not reach it.
            DataStore.SaveData(file, key, value, folderName: folder);
        }

        public static void DeleteKind(UserTempWorldKind kind, int? worldId = null, int? blockIndex = null)
        {
            var (file, key, folder) = Place(kind, worldId, blockIndex);
            DeleteFileKey(file, key, folderName: folder);
        }

        /// <summary>
        /// Works on the whole file, so other kinds that share its name and folder go too;
        /// DeleteKind removes a single key.
        /// </summary>
        public static void DeleteFile(UserTempWorldKind kind, int? worldId = null) =>
            DataStore.DeleteFile(TempWorldDefine.FileName(kind), TempWorldDefine.ForderName(kind, worldId));

        public static void DeleteAllFile() => DeleteFolder(TempWorldDefine.Forder);

        /// <summary>
        /// Null means that no position is stored, which lets a caller tell a new world from a
        /// player standing at (0, 0).
        /// </summary>
        public static Vector2? GetFieldPlayerPosition(int worldId) =>
            GetData(FieldPlayerPos, "", worldId) is { Length: > 0 } text ? SaveText.Read<Vector2>(text) : null;
        public static void SetFieldPlayerPosition(Vector2 position, int worldId) =>
            SaveData(SaveText.Write(position), FieldPlayerPos, worldId);

        public static UserFieldBlockData GetFieldBlock(int worldId, int blockIndex) =>
            GetData(FieldBlock, "", worldId, blockIndex) is { Length: > 0 } text ? SaveText.Read<UserFieldBlockData>(text) : new();
        public static void SetFieldBlock(UserFieldBlockData block, int worldId, int blockIndex) =>
            SaveData(SaveText.Write(block), FieldBlock, worldId, blockIndex);

        /// <summary>
        /// The result always has count entries, with block i at position i. If only block 1 of 3 is
        /// stored, the entries at 0 and 2 are new, empty-constructed blocks.
        /// </summary>
        public static UserFieldBlockData[] GetFieldBlocks(int worldId, int count) =>
            [.. Enumerable.Range(0, count).Select(index => GetFieldBlock(worldId, index))];
        /// <summary>
        /// The array position becomes the block index. Blocks beyond the end of the array are not
        /// deleted: saving 2 blocks over 5 leaves blocks 2, 3 and 4 as they were.
        /// </summary>
        public static void SetFieldBlocks(UserFieldBlockData[] blocks, int worldId) => Together(() =>
        {
            for (int i = 0; i < blocks.Length; i++)
                SetFieldBlock(blocks[i], worldId, i);
        });

        /// <summary>
        /// False for a world without a stored flag, so a world counts as not initialized until
        /// SetFieldInit is called.
        /// </summary>
        public static bool GetFieldInit(int worldId) => GetData(FieldInit, false, worldId);
        public static void SetFieldInit(bool isInit, int worldId) => SaveData(isInit, FieldInit, worldId);

        /// <summary>
        /// Filtered on reading as well as on writing, so a stored amount passes ReadMoney even
        /// though SetPlayerGold has already clamped it.
        /// </summary>
        public static long GetPlayerGold(int worldId) => ReadMoney(GetData(PlayerGold, 0L, worldId));
        public static void SetPlayerGold(long gold, int worldId) => SaveData(ClampMoney(gold), PlayerGold, worldId);

        public static List<UserWorldCharacterData> GetCharacterList(int worldId) =>
            GetList<UserWorldCharacterData>(CharacterStatus, worldId);
        public static void SetCharacterList(IEnumerable<UserWorldCharacterData> characters, int worldId) =>
            SetList(characters, CharacterStatus, worldId);

        public static List<UserWorldWorkerData> GetWorkerList(int worldId) =>
            GetList<UserWorldWorkerData>(WorkerStatus, worldId);
        public static void SetWorkerList(IEnumerable<UserWorldWorkerData> workers, int worldId) =>
            SetList(workers, WorkerStatus, worldId);

        public static List<UserItemData> GetItemList(int worldId) => GetList<UserItemData>(ItemData, worldId);
        public static void SetItemList(IEnumerable<UserItemData> items, int worldId) => SetList(items, ItemData, worldId);

        public static SceneName GetCurrentScene(int worldId) => GetData(CurrentScene, SceneName.Field, worldId);
        public static void SetCurrentScene(SceneName scene, int worldId) => SaveData(scene, CurrentScene, worldId);

        /// <summary>
        /// Areas start at 1 here, not 0, when nothing is stored.
        /// </summary>
        public static int GetCurrentArea(int worldId) => GetData(CurrentArea, 1, worldId);
        public static void SetCurrentArea(int area, int worldId) => SaveData(area, CurrentArea, worldId);

        /// <summary>
        /// No world id is passed, here or in SetBattleData, so both reach the same place whichever
        /// world is being played.
        /// </summary>
        public static UserBattleData GetBattleData() =>
            GetData(BattleData, "") is { Length: > 0 } text ? SaveText.Read<UserBattleData>(text) : new([1], [1], 0, 0, 0, 0, false, false, false);
        public static void SetBattleData(UserBattleData battle) => SaveData(SaveText.Write(battle), BattleData);
        public static void DeleteBattleData(int worldId) => DeleteFile(BattleData, worldId);

        /// <summary>
        /// Unlike the single records, empty text is not checked here but handed to ReadList as it
        /// is.
        /// </summary>
        static List<T> GetList<T>(UserTempWorldKind kind, int worldId) =>
            SaveText.ReadList<T>(GetData(kind, "", worldId));
        /// <summary>
        /// The list is written as one text under one key, so a change to one entry means passing
        /// the complete list again.
        /// </summary>
        static void SetList<T>(IEnumerable<T> list, UserTempWorldKind kind, int worldId) =>
            SaveData(SaveText.WriteList(list), kind, worldId);
    }
}
