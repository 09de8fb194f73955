using Q8206.Definition;

namespace Q8206.Data;

using static UserDataKind;

public static partial class DataStore
{
    public static partial class User
    {
        public static List<UserHistoryData> GetHistoryList() => Values.GetList<UserHistoryData>(History);
        public static void SetHistoryList(IEnumerable<UserHistoryData> historyDatas) => Values.SetList(History, historyDatas);

        /// <summary>Enters something into the company's history under today's date of its calendar.</summary>
        public static void AddHistory(HistoryType type, int value) =>
            SetHistoryList([.. GetHistoryList(), new() { Year = GetYear(), Month = GetMonth(), HistoryType = type, Value = value }]);

        public static List<int> GetOpenList() => Values.GetList<int>(OpenList);
        public static void SetOpenList(IEnumerable<int> openList) => Values.SetList(OpenList, openList);

        /// <summary>Whether the player has unlocked it.</summary>
        public static bool GetOpenContent(OpenContent type) => GetOpenList().Contains((int)type);

        public static void SetOpenContent(OpenContent type)
        {
            if (!GetOpenContent(type))
                SetOpenList([.. GetOpenList(), (int)type]);
        }

        // Each draw stores the seed of the next one, so that starting the game again does not change what comes.

        public static int GetGachaSeedWeapon() => Seed(GachaWeapon, 1);
        public static void SetGachaSeedWeapon(int seed) => Values.Set(GachaWeapon, seed);

        public static int GetGachaSeedArmor() => Seed(GachaArmor, 2);
        public static void SetGachaSeedArmor(int seed) => Values.Set(GachaArmor, seed);

        public static int GetGachaSeedAccessory() => Seed(GachaAccessory, 3);
        public static void SetGachaSeedAccessory(int seed) => Values.Set(GachaAccessory, seed);

        public static int GetGachaSeedWorker() => Seed(GachaWorker, 4);
        public static void SetGachaSeedWorker(int seed) => Values.Set(GachaWorker, seed);

        public static int GetPotentialSeed() => Seed(PotentialSeed, 10);
        public static void SetPotentialSeed(int seed) => Values.Set(PotentialSeed, seed);

        /// <summary>The first seed comes from the player's id and is stored when it is asked for.</summary>
        private static int Seed(UserDataKind kind, int offset)
        {
            if (!ExistsKey(kind))
                Values.Set(kind, CreateSeed(offset));
            return Values.Get(kind, 0);
        }

        public static int CreateSeed(int offset) => (int.TryParse(GetId(), out var id) ? id : 0) + offset;
    }
}
