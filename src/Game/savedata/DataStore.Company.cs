/*
 * Keeps the state of the company in save files: employees and teams, workers, the office and the
 * link with partner apps. Each nested class owns a SaveTopic for one file and reads or writes it
 * by enum kind, with a default for single values that are missing. Lists and tables are handed
 * over whole. Most setters store what they get, but the number of workers is kept within a limit,
 * and achievements are added through a method that reads the list, looks for a match and writes it
 * back.
 */
using Q8206.Definition;
using Q8206.Util;

namespace Q8206.Data;

public static partial class DataStore
{
    /// <summary>The employees and their teams.</summary>
    public static partial class Character
    {
        private static readonly SaveTopic<UserCharacterKind> Values = new(Define.SaveFileName.CharacterFile, Define.KeyName);

        public static void DeleteKind(UserCharacterKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserCharacterData> GetCharacterList() => Values.GetList<UserCharacterData>(UserCharacterKind.CharacterList);
        public static void SetCharacterList(IEnumerable<UserCharacterData> characters) => Values.SetList(UserCharacterKind.CharacterList, characters);

        /// <summary>The employees' ids by team.</summary>
        public static Dictionary<int, List<int>> GetDeck() => Values.GetTable(UserCharacterKind.Deck);
        public static void SetDeck(IReadOnlyDictionary<int, List<int>> deck) => Values.SetTable(UserCharacterKind.Deck, deck);

        /// <summary>
        /// The team in use, 0 when nothing is stored. Deck and index are separate entries and
        /// neither is checked against the other, so a caller who removes a team must also see to
        /// the index.
        /// </summary>
        public static int GetDeckIndex() => Values.Get(UserCharacterKind.DeckIndex, 0);
        public static void SetDeckIndex(int index) => Values.Set(UserCharacterKind.DeckIndex, index);
    }

    /// <summary>The workers who help the employees.</summary>
    public static partial class Worker
    {
        private static readonly SaveTopic<UserWorkerKind> Values = new(Define.SaveFileName.WorkerFile, Define.KeyName);

        public static void DeleteKind(UserWorkerKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserWorkerData> GetWorkerList() => Values.GetList<UserWorkerData>(UserWorkerKind.WorkerList);
        public static void SetWorkerList(IEnumerable<UserWorkerData> workers) => Values.SetList(UserWorkerKind.WorkerList, workers);

        /// <summary>
        /// A stored count above the limit, which SetMaxWorker cannot produce, is read as 1 and not
        /// cut down to the limit. Were the limit 5, a stored 9 would give 1 and a stored 5 would
        /// give 5. With nothing stored the result is 0.
        /// </summary>
        public static int GetMaxWorker() => Values.Get(UserWorkerKind.MaxWorker, 0) is var count && count > Define.MaxWorkerCount ? 1 : count;
        /// <summary>
        /// Clamps before storing: were the limit 5, 9 would be stored as 5 and -2 as 0.
        /// </summary>
        public static void SetMaxWorker(int count) => Values.Set(UserWorkerKind.MaxWorker, Math.Clamp(count, 0, Define.MaxWorkerCount));

        public static int GetMonthCount() => Values.Get(UserWorkerKind.MonthCount, 0);
        /// <summary>
        /// The accessors only store the count. Starting again from 0 is up to the caller, and the
        /// count of videos has its own entry that must be set separately.
        /// </summary>
        public static void SetMonthCount(int count) => Values.Set(UserWorkerKind.MonthCount, count);

        public static int GetMonthVideoCount() => Values.Get(UserWorkerKind.MonthVideoCount, 0);
        public static void SetMonthVideoCount(int count) => Values.Set(UserWorkerKind.MonthVideoCount, count);
    }

    /// <summary>The rooms of the office and the building work on their floors.</summary>
    public static partial class Office
    {
        private static readonly SaveTopic<UserOfficeKind> Values = new(Define.SaveFileName.OfficeFile, Define.KeyName);

        public static void DeleteKind(UserOfficeKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserOfficeData> GetOfficeDataList() => Values.GetList<UserOfficeData>(UserOfficeKind.OfficeDataList);
        public static void SetOfficeDataList(IEnumerable<UserOfficeData> offices) => Values.SetList(UserOfficeKind.OfficeDataList, offices);

        /// <summary>
        /// The floors lie under the kind OpenFloor, so that is the kind to pass to DeleteKind to
        /// drop them; the rooms under OfficeDataList stay.
        /// </summary>
        public static List<UserFloorData> GetFloorDataList() => Values.GetList<UserFloorData>(UserOfficeKind.OpenFloor);
        public static void SetFloorDataList(IEnumerable<UserFloorData> floors) => Values.SetList(UserOfficeKind.OpenFloor, floors);
    }

    /// <summary>What the company shares with the partner apps.</summary>
    public static partial class Cooperation
    {
        private static readonly SaveTopic<UserCooperationKind> Values = new(Define.SaveFileName.CooperationFile, Define.KeyName);

        public static void DeleteKind(UserCooperationKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();
        /// <summary>
        /// Tells a missing password from a stored empty one, since GetCooperationPassword gives an
        /// empty text for both.
        /// </summary>
        public static bool ExistsKey(UserCooperationKind kind) => Values.Exists(kind);

        /// <summary>The password of the player's account on the linkage server.</summary>
        public static string GetCooperationPassword() => Values.Get(UserCooperationKind.Password, "");
        public static void SetCooperationPassword(string password) => Values.Set(UserCooperationKind.Password, password);

        public static List<UserCooperationMissionData> GetCooperationAchievementList() =>
            Values.GetList<UserCooperationMissionData>(UserCooperationKind.Achievement);
        /// <summary>
        /// Stores the list as it is, without looking for duplicates. AddCooperationAchievement is
        /// the way to add a single one.
        /// </summary>
        public static void SetCooperationAchievementList(IEnumerable<UserCooperationMissionData> achievements) =>
            Values.SetList(UserCooperationKind.Achievement, achievements);

        /// <summary>Each achievement counts once.</summary>
        public static void AddCooperationAchievement(int id, CooperationMissionType type)
        {
            var achievements = GetCooperationAchievementList();
            // Id and type together make the key: id 5 under two types gives two entries, while the
            // same pair a second time writes nothing. The match does not look at IsCleared, so an
            // entry already known keeps its flag.
            if (!achievements.Exists(known => known.Id == id && known.Type == type))
                SetCooperationAchievementList([.. achievements, new() { Id = id, Type = type, IsCleared = true }]);
        }
    }
}
