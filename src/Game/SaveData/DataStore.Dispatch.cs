/*
 * Holds the state of a running trip, from progress, route and money to the party, its items, the
 * battle and the missions. All of it lies under separate keys of the one dispatch file, so
 * deleting that file resets the whole trip and the values declared here as absent apply again.
 * Simple values are declared through Value and lists through SavedList, while the map, the battle,
 * the next square and the missions have handwritten accessors.
 */
namespace Q8206.Data;

using static Define.SaveFileName;
using static UserDispatchKind;

public static partial class DataStore
{
    /// <summary>The trip under way. Its file is deleted when the trip has been settled.</summary>
    public static partial class Dispatch
    {
        [Operations] private static readonly Topic<UserDispatchKind> _ = new(DispatchFile, Define.KeyName);
        /// <summary>
        /// Inside this class the bare name Dispatch means the class, so the kind is written with
        /// its enum.
        /// </summary>
        [Operations] private static readonly SavedValue<DispatchProgress> _progress = Value(UserDispatchKind.Dispatch, DispatchProgress.None);
        /// <summary>
        /// PhaseStatus is both an enum type and a kind imported by the using static line, hence the
        /// qualified names for the key and for the starting value.
        /// </summary>
        [Operations] private static readonly SavedValue<PhaseStatus> _phaseStatus = Value(UserDispatchKind.PhaseStatus, Definition.PhaseStatus.Start);

        /// <summary>
        /// NotNegative is passed as the reading filter only: a stored -1 reads as 0, but writing
        /// does not correct it. A trip without a stored count starts with 3 continues.
        /// </summary>
        [Operations]
        private static readonly SavedValue<int>
            _routeListNum = Value(RouteListNum, 0, NotNegative), _routeListIndex = Value(RouteListIndex, 0, NotNegative),
            _continueCount = Value(ContinueCount, 3), _experience = Value(Experience, 0),
            // Given back when the trip turns out to be unplayable.
            _paidStamina = Value(PaidStamina, 0);

        /// <summary>
        /// ReadMoney filters what is read and ClampMoney what is written, the same pair that guards
        /// the gold of the open fields.
        /// </summary>
        [Operations] private static readonly SavedValue<long> _playerGold = Value(PlayerGold, 0L, ReadMoney, ClampMoney);

        [Operations] private static readonly SavedList<UserWorldCharacterData> _characterList = new(DispatchFile, Define.KeyName(CharacterStatus));
        [Operations] private static readonly SavedList<UserWorldWorkerData> _workerList = new(DispatchFile, Define.KeyName(WorkerStatus));
        [Operations] private static readonly SavedList<UserWorldCompanionData> _companionList = new(DispatchFile, Define.KeyName(CompanionStatus));
        [Operations]
        private static readonly SavedList<UserTreasureData> _treasureList =
            new(DispatchFile, Define.KeyName(PlayerTreasure), static treasure => treasure.Id);
        [Operations] private static readonly SavedList<UserBuffData> _buffList = new(DispatchFile, Define.KeyName(PlayerBuff));
        [Operations]
        private static readonly SavedList<UserItemData> _itemList = new(DispatchFile, Define.KeyName(PlayerItem), static item => item.Id);
        [Operations] private static readonly SavedList<UserDiceData> _diceList = new(DispatchFile, Define.KeyName(DiceData));
        [Operations] private static readonly SavedList<UserFlagData> _flagList = new(DispatchFile, Define.KeyName(FlagData));

        static SavedValue<T> Value<T>(UserDispatchKind kind, T absent, Func<T, T>? reading = null, Func<T, T>? writing = null) where T : notnull =>
            new(DispatchFile, Define.KeyName(kind), absent, reading, writing);

        static int NotNegative(int stored) => Math.Max(stored, 0);

        public static NextSquareInfo GetNextSquareInfo() =>
            LoadData(DispatchFile, Define.KeyName(UserDispatchKind.NextSquareInfo), new NextSquareInfo());
        public static void SetNextSquareInfo(NextSquareInfo info) =>
            SaveData(DispatchFile, Define.KeyName(UserDispatchKind.NextSquareInfo), info);

        /// <summary>
        /// All three numbers must be there. A stored [2, 3] is not completed with a default track
        /// but gives world 1, stage 1 and the tutorial music.
        /// </summary>
        public static (int WorldId, int StageId, int FieldBgmId) GetSugorokuMap() =>
            Map.Get() is [var world, var stage, var music, ..] ? (world, stage, music) : (1, 1, (int)Define.TutorialBgm);
        /// <summary>
        /// The order must match the pattern in GetSugorokuMap. Leaving out fieldBgmId does not keep
        /// the stored music; it overwrites it with the tutorial track.
        /// </summary>
        public static void SetSugorokuMap(int worldId, int stageId, int fieldBgmId = (int)Define.TutorialBgm) =>
            Map.Set([worldId, stageId, fieldBgmId]);

        static readonly SavedList<int> Map = new(DispatchFile, Define.KeyName(SugorokuMap));

        /// <summary>
        /// Without a stored battle, both collections start empty. The open fields use [1] and [1]
        /// there, so the two defaults are not interchangeable.
        /// </summary>
        static readonly SavedRecord<UserBattleData> Battle =
            new(DispatchFile, Define.KeyName(BattleData), static () => new([], [], 0, 0, 0, 0, false, false, false));
        public static UserBattleData GetBattleData() => Battle.Get();
        public static void SetBattleData(UserBattleData battleData) => Battle.Set(battleData);
        /// <summary>
        /// Removes just the battle's key; the rest of the trip stays in the file.
        /// </summary>
        public static void DeleteBattleData() => DeleteKind(BattleData);

        /// <summary>
        /// GetMissionData looks at the raw text under this key first and reads this list only if
        /// the text is not empty.
        /// </summary>
        static readonly SavedList<UserMissionData> Missions =
            new(DispatchFile, Define.KeyName(MissionData), static mission => mission.Id);
        /// <summary>The same three missions on every trip, until something sets others.</summary>
        public static List<UserMissionData> GetMissionData() => LoadData(DispatchFile, Define.KeyName(MissionData), "") != ""
            ? Missions.Get()
            : [new() { Id = 1 }, new() { Id = 41, Percentage = 0.3f }, new() { Id = 3, Percentage = 1 }];
        /// <summary>
        /// Replaces the defaults as a whole: after one mission is set, the other default missions
        /// do not come back beside it.
        /// </summary>
        public static void SetMissionData(IEnumerable<UserMissionData> missions) => Missions.Set(missions);
    }
}
