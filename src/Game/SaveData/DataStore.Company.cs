/*
 * Maps the company's employees, workers, office rooms and partner-app records to save files, with
 * one file and one enum of kinds per nested class. Most of it is declarations: a field names its
 * file, its key, the value used when nothing is stored and, where needed, filters for reading and
 * writing. Fields marked Operations are used through Get and Set methods named after them, as
 * AddCooperationAchievement does when it reads the achievement list, extends it and stores it
 * whole.
 */
namespace Q8206.Data;

using static Define;
using static Define.SaveFileName;

public static partial class DataStore
{
    /// <summary>The employees and their teams.</summary>
    public static partial class Character
    {
        [Operations] private static readonly Topic<UserCharacterKind> _ = new(CharacterFile, KeyName);
        [Operations]
        private static readonly SavedList<UserCharacterData> _characterList =
            new(CharacterFile, KeyName(UserCharacterKind.CharacterList), static employee => employee.Id);
        /// <summary>The employees' ids by team.</summary>
        [Operations] private static readonly SavedTable _deck = new(CharacterFile, KeyName(UserCharacterKind.Deck));
        /// <summary>
        /// Selects one of the teams in _deck. The number of teams comes from OrganizationMaxGroup,
        /// which _deck itself is not given.
        /// </summary>
        [Operations]
        private static readonly SavedValue<int> _deckIndex = OneOf(OrganizationMaxGroup, CharacterFile, KeyName(UserCharacterKind.DeckIndex));
    }

    /// <summary>The workers who help the employees.</summary>
    public static partial class Worker
    {
        [Operations] private static readonly Topic<UserWorkerKind> _ = new(WorkerFile, KeyName);
        [Operations]
        private static readonly SavedList<UserWorkerData> _workerList =
            new(WorkerFile, KeyName(UserWorkerKind.WorkerList), static worker => worker.Id);

        /// <summary>
        /// The two filters of _maxWorker differ. Writing clamps to the range from 0 to
        /// MaxWorkerCount, but a stored number above the maximum reads as 1, not as the maximum.
        /// With a maximum of 5, writing 7 stores 5, while a 7 already in the file reads as 1. The
        /// two month counters have no filter.
        /// </summary>
        [Operations]
        private static readonly SavedValue<int>
            _maxWorker = new(WorkerFile, KeyName(UserWorkerKind.MaxWorker), 0,
                reading: count => count > MaxWorkerCount ? 1 : count, writing: count => Math.Clamp(count, 0, MaxWorkerCount)),
            _monthCount = new(WorkerFile, KeyName(UserWorkerKind.MonthCount), 0),
            _monthVideoCount = new(WorkerFile, KeyName(UserWorkerKind.MonthVideoCount), 0);
    }

    /// <summary>The rooms of the office and the building work on their floors.</summary>
    public static partial class Office
    {
        [Operations] private static readonly Topic<UserOfficeKind> _ = new(OfficeFile, KeyName);
        [Operations]
        private static readonly SavedList<UserOfficeData> _officeDataList =
            new(OfficeFile, KeyName(UserOfficeKind.OfficeDataList), static room => room.Id);
        /// <summary>
        /// Stored under the key of OpenFloor, not of a kind named after the field, so look for that
        /// kind when tracing the saved data.
        /// </summary>
        [Operations]
        private static readonly SavedList<UserFloorData> _floorDataList =
            new(OfficeFile, KeyName(UserOfficeKind.OpenFloor), static floor => floor.Id);
    }

    /// <summary>What the company shares with the partner apps.</summary>
    public static partial class Cooperation
    {
        [Operations] private static readonly Topic<UserCooperationKind> _ = new(CooperationFile, KeyName);
        /// <summary>Of the player's account on the linkage server.</summary>
        [Operations]
        private static readonly SavedValue<string> _cooperationPassword =
            new(CooperationFile, KeyName(UserCooperationKind.Password), "");
        /// <summary>
        /// An entry is told apart by Id and Type together, so the same Id may appear once for each
        /// type, and no Id selector is passed here.
        /// </summary>
        [Operations]
        private static readonly SavedList<UserCooperationMissionData> _cooperationAchievementList =
            new(CooperationFile, KeyName(UserCooperationKind.Achievement));
        /// <summary>Missions of linked games that have been paid; see <see cref="Q8206.Cooperation.MissionKey"/>.</summary>
        [Operations] private static readonly SavedList<string> _paidMissions = new(CooperationFile, KeyName(UserCooperationKind.PaidMissions));

        /// <summary>Each achievement counts once.</summary>
        public static void AddCooperationAchievement(int id, CooperationMissionType type)
        {
            var achievements = GetCooperationAchievementList();
            // With (5, A) known, adding (5, B) appends an entry, while adding (5, A) again writes
            // nothing and leaves the known entry as it is.
            if (!achievements.Exists(known => known.Id == id && known.Type == type))
                SetCooperationAchievementList([.. achievements, new() { Id = id, Type = type, IsCleared = true }]);
        }
    }
}
