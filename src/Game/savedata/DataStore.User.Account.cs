/*
 * Keeps the single values of the player's account in the save: login, stamina, videos, passes and
 * notices. The accessors use Values and DeleteKind, which they share with the rest of User, and
 * each kind is one entry. The default given to Get decides both the type and what a new player
 * sees, so it must match the type the setter stores. Nothing here compares times or counts down;
 * callers do that and store the result.
 */
using Q8206.Definition;

namespace Q8206.Data;

using static UserDataKind;

public static partial class DataStore
{
    public static partial class User
    {
        // The server account.

        public static string GetId() => Values.Get(UserId, "");
        /// <summary>
        /// Store the id before any draw seed is asked for. CreateSeed adds an offset to it and the
        /// result is kept: id 120 gives 121 for weapons, but without an id the seed is 1 and stays
        /// so when the id comes later.
        /// </summary>
        public static void SetId(string id) => Values.Set(UserId, id);

        public static string GetPassword() => Values.Get(UserPassword, "");
        public static void SetPassword(string word) => Values.Set(UserPassword, word);

        public static int GetLoginCount() => Values.Get(LoginCount, 0);
        public static void SetLoginCount(int count) => Values.Set(LoginCount, count);

        public static bool GetLoginDateChange() => Values.Get(LoginDateChange, false);
        /// <summary>
        /// Reading does not clear the mark. Whoever acts on it has to store false afterwards, and
        /// the same holds for the weekly one.
        /// </summary>
        public static void SetLoginDateChange(bool isLogin) => Values.Set(LoginDateChange, isLogin);

        public static bool GetResetWeekly() => Values.Get(ResetWeekly, false);
        public static void SetResetWeekly(bool isReset) => Values.Set(ResetWeekly, isReset);

        public static string GetTransferId() => Values.Get(TransferId, "");
        public static void SetTransferId(string idText) => Values.Set(TransferId, idText);

        public static bool GetAccountLock() => Values.Get(AccountLock, false);
        public static void SetAccountLock(bool isLock) => Values.Set(AccountLock, isLock);

        public static bool GetDeleteData() => Values.Get(DeleteData, false);
        /// <summary>
        /// Only notes the wish in the save; this call deletes nothing.
        /// </summary>
        public static void SetDeleteData(bool isDelete) => Values.Set(DeleteData, isDelete);
        /// <summary>
        /// Afterwards GetTransferId gives an empty text, as for a player who never had one.
        /// </summary>
        public static void DeleteTransferId() => DeleteKind(TransferId);

        // Stamina, time away and videos; times are server time in seconds.

        public static int GetStamina() => Values.Get(Stamina, 0);
        public static void SetStamina(int stamina) => Values.Set(Stamina, stamina);

        public static long GetStaminaTime() => Values.Get(StaminaTime, 0L);
        /// <summary>
        /// Time and amount are separate entries. A caller who works out regained stamina has to
        /// store both, or the next calculation starts from a pair that does not belong together.
        /// </summary>
        public static void SetStaminaTime(long time) => Values.Set(StaminaTime, time);

        public static int GetStaminaVideo() => Values.Get(StaminaVideo, 0);
        public static void SetStaminaVideo(int count) => Values.Set(StaminaVideo, count);

        public static long GetStaminaVideoTime() => Values.Get(StaminaVideoTime, 0L);
        public static void SetStaminaVideoTime(long time) => Values.Set(StaminaVideoTime, time);

        public static long GetOfflineTime() => Values.Get(OfflineTime, 0L);
        public static void SetOfflineTime(long time) => Values.Set(OfflineTime, time);

        public static int GetVideoBonus() => Values.Get(VideoBonus, 0);
        public static void SetVideoBonus(int bonusCount) => Values.Set(VideoBonus, bonusCount);

        public static long GetVideoBonusBcTime() => Values.Get(VideoBonusTimeBC, 0L);
        /// <summary>
        /// This time and the one for PP have an entry each, so storing one leaves the other as it
        /// was.
        /// </summary>
        public static void SetVideoBonusBcTime(long time) => Values.Set(VideoBonusTimeBC, time);

        public static long GetVideoBonusPpTime() => Values.Get(VideoBonusTimePP, 0L);
        public static void SetVideoBonusPpTime(long time) => Values.Set(VideoBonusTimePP, time);

        public static long GetBattleSpeedUpTime() => Values.Get(BattleSpeedUpTime, 0L);
        public static void SetBattleSpeedUpTime(long time) => Values.Set(BattleSpeedUpTime, time);

        // Passes: bought for good, or when a timed one was bought.

        public static bool GetStaminaInfinity() => Values.Get(StaminaSkipInfinity, false);
        /// <summary>
        /// Does not touch the time of the timed pass, and GetStaminaSkipTime does not look at this
        /// flag. To learn whether a pass holds, a caller has to ask both; the video passes work the
        /// same way.
        /// </summary>
        public static void SetStaminaInfinity(bool isInfinity) => Values.Set(StaminaSkipInfinity, isInfinity);

        public static long GetStaminaSkipTime() => Values.Get(StaminaSkipTime, 0L);
        public static void SetStaminaSkipTime(long time) => Values.Set(StaminaSkipTime, time);

        public static bool GetVideoSkipInfinity() => Values.Get(VideoSkipInfinity, false);
        public static void SetVideoSkipInfinity(bool isInfinity) => Values.Set(VideoSkipInfinity, isInfinity);

        public static long GetVideoSkipTime() => Values.Get(VideoSkipTime, 0L);
        public static void SetVideoSkipTime(long time) => Values.Set(VideoSkipTime, time);

        // Notices that the player wants.

        public static bool GetPushStamina() => Values.Get(PushStamina, true);
        /// <summary>
        /// Notices count as wanted until the player turns them off: a missing entry reads as true,
        /// so the refusal must be stored as false and deleting the entry would turn the notice on
        /// again.
        /// </summary>
        public static void SetPushStamina(bool isEnable) => Values.Set(PushStamina, isEnable);

        public static bool GetPushExpand() => Values.Get(PushExpand, true);
        public static void SetPushExpand(bool isEnable) => Values.Set(PushExpand, isEnable);

        public static bool GetPushOfflineReward() => Values.Get(PushOfflineReward, true);
        public static void SetPushOfflineReward(bool isEnable) => Values.Set(PushOfflineReward, isEnable);
    }
}
