/*
 * Keeps the state of the trip under way in one save file, so that it can be taken up again:
 * progress, position on the map, battle, party, belongings and missions. All accessors go through
 * one SaveTopic, and each kind is an entry of its own, so related values change one by one.
 * Missing entries give the values a fresh trip starts with, which is why deleting the file is
 * enough to clear the last trip. The battle is stored as a single text written by SaveText, and
 * money passes through DataStore's own money checks.
 */
using Q8206.Definition;

namespace Q8206.Data;

using static UserDispatchKind;

public static partial class DataStore
{
    /// <summary>The trip under way. Its file is deleted when the trip has been settled.</summary>
    public static partial class Dispatch
    {
        private static readonly SaveTopic<UserDispatchKind> Values = new(Define.SaveFileName.DispatchFile, Define.KeyName);

        public static void DeleteKind(UserDispatchKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        /// <summary>
        /// The kind is written with its enum because inside this class the bare name Dispatch means
        /// the class itself.
        /// </summary>
        public static DispatchProgress GetProgress() => Values.Get(UserDispatchKind.Dispatch, DispatchProgress.None);
        public static void SetProgress(DispatchProgress progress) => Values.Set(UserDispatchKind.Dispatch, progress);

        /// <summary>
        /// The default is written with its namespace because the static using makes the bare name
        /// PhaseStatus in an expression mean the kind, not the enum that has Start.
        /// </summary>
        public static PhaseStatus GetPhaseStatus() => Values.Get(UserDispatchKind.PhaseStatus, Definition.PhaseStatus.Start);
        public static void SetPhaseStatus(PhaseStatus phase) => Values.Set(UserDispatchKind.PhaseStatus, phase);

        /// <summary>
        /// A negative stored number is read as 0, so -1 gives 0 and 4 gives 4. The setter stores
        /// the number unchanged; the lower bound is kept on reading only.
        /// </summary>
        public static int GetRouteListNum() => Math.Max(Values.Get(RouteListNum, 0), 0);
        public static void SetRouteListNum(int nowNum) => Values.Set(RouteListNum, nowNum);

        public static int GetRouteListIndex() => Math.Max(Values.Get(RouteListIndex, 0), 0);
        public static void SetRouteListIndex(int nowIndex) => Values.Set(RouteListIndex, nowIndex);

        /// <summary>
        /// A trip with nothing stored has 3, not 0. Deleting the entry therefore restores the 3,
        /// and using them up means storing 0.
        /// </summary>
        public static int GetContinueCount() => Values.Get(ContinueCount, 3);
        public static void SetContinueCount(int value) => Values.Set(ContinueCount, value);

        public static int GetExperience() => Values.Get(Experience, 0);
        public static void SetExperience(int exp) => Values.Set(Experience, exp);

        /// <summary>
        /// Money is limited on both ways: ClampMoney before it is stored, ReadMoney when it comes
        /// back. The 0L makes the entry a long; a plain 0 would make Get work with int.
        /// </summary>
        public static long GetPlayerGold() => ReadMoney(Values.Get(PlayerGold, 0L));
        public static void SetPlayerGold(long money) => Values.Set(PlayerGold, ClampMoney(money));

        public static NextSquareInfo GetNextSquareInfo() => Values.Get(UserDispatchKind.NextSquareInfo, new NextSquareInfo());
        public static void SetNextSquareInfo(NextSquareInfo info) => Values.Set(UserDispatchKind.NextSquareInfo, info);

        /// <summary>
        /// Three numbers in the order world, stage, music. They count only together: a stored [2,
        /// 5] gives (1, 1, Field01), not world 2 and stage 5. Numbers after the third are ignored.
        /// </summary>
        public static (int WorldId, int StageId, int FieldBgmId) GetSugorokuMap() =>
            Values.GetList<int>(SugorokuMap) is [var world, var stage, var music, ..] ? (world, stage, music) : (1, 1, (int)BgmDefine.Field01);

        /// <summary>
        /// Leaving out the music stores Field01 over the earlier choice. To change only the stage,
        /// pass on the music that GetSugorokuMap gave.
        /// </summary>
        public static void SetSugorokuMap(int worldId, int stageId, int fieldBgmId = (int)BgmDefine.Field01) =>
            Values.SetList(SugorokuMap, [worldId, stageId, fieldBgmId]);

        /// <summary>
        /// A missing or empty text means that no battle is stored and gives a blank one with empty
        /// lists, zeros and false flags, so callers need no null check.
        /// </summary>
        public static UserBattleData GetBattleData() =>
            Values.Get(BattleData, "") is { Length: > 0 } text ? SaveText.Read<UserBattleData>(text) : new([], [], 0, 0, 0, 0, false, false, false);
        public static void SetBattleData(UserBattleData battleData) => Values.Set(BattleData, SaveText.Write(battleData));
        /// <summary>
        /// After this GetBattleData gives the blank battle again, while the rest of the trip stays.
        /// </summary>
        public static void DeleteBattleData() => DeleteKind(BattleData);

        public static List<UserWorldCharacterData> GetCharacterList() => Values.GetList<UserWorldCharacterData>(CharacterStatus);
        public static void SetCharacterList(IEnumerable<UserWorldCharacterData> characterDatas) => Values.SetList(CharacterStatus, characterDatas);

        public static List<UserWorldWorkerData> GetWorkerList() => Values.GetList<UserWorldWorkerData>(WorkerStatus);
        public static void SetWorkerList(IEnumerable<UserWorldWorkerData> workerDatas) => Values.SetList(WorkerStatus, workerDatas);

        public static List<UserWorldCompanionData> GetCompanionList() => Values.GetList<UserWorldCompanionData>(CompanionStatus);
        public static void SetCompanionList(IEnumerable<UserWorldCompanionData> companionDatas) => Values.SetList(CompanionStatus, companionDatas);

        public static List<UserTreasureData> GetTreasureList() => Values.GetList<UserTreasureData>(PlayerTreasure);
        public static void SetTreasureList(IEnumerable<UserTreasureData> treasures) => Values.SetList(PlayerTreasure, treasures);

        public static List<UserBuffData> GetBuffList() => Values.GetList<UserBuffData>(PlayerBuff);
        public static void SetBuffList(IEnumerable<UserBuffData> buffs) => Values.SetList(PlayerBuff, buffs);

        /// <summary>
        /// The items carried on the trip, apart from the stock that DataStore.Item keeps in another
        /// file. Moving items between the two takes a write to each.
        /// </summary>
        public static List<UserItemData> GetItemList() => Values.GetList<UserItemData>(PlayerItem);
        public static void SetItemList(IEnumerable<UserItemData> items) => Values.SetList(PlayerItem, items);

        public static List<UserDiceData> GetDiceList() => Values.GetList<UserDiceData>(DiceData);
        public static void SetDiceList(IEnumerable<UserDiceData> dices) => Values.SetList(DiceData, dices);

        public static List<UserFlagData> GetFlagList() => Values.GetList<UserFlagData>(FlagData);
        public static void SetFlagList(IEnumerable<UserFlagData> flags) => Values.SetList(FlagData, flags);

        /// <summary>The same three missions on every trip, until something sets others.</summary>
        public static List<UserMissionData> GetMissionData() => Values.Get(MissionData, "") is { Length: > 0 } text
            ? SaveText.ReadList<UserMissionData>(text)
            : [new() { Id = 1 }, new() { Id = 41, Percentage = 0.3f }, new() { Id = 3, Percentage = 1 }];
        /// <summary>
        /// GetMissionData reads this entry as text through SaveText.ReadList, so that it can tell a
        /// missing entry and give its defaults. What SetList stores must therefore stay readable in
        /// that way.
        /// </summary>
        public static void SetMissionData(IEnumerable<UserMissionData> missions) => Values.SetList(MissionData, missions);
    }
}
