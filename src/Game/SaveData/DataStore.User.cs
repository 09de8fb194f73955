/*
 * Ties each saved value of the company to a key in the user file, with what it counts as while
 * nothing is stored and, where needed, a rule for reading or writing. The name and the language go
 * straight through LoadData and SaveData, because their fallbacks are worked out at the time of
 * the call. History and unlocked content are lists, to which an entry is added by writing a new
 * list. A save must be open before the name or the language is read or written, or the store
 * throws.
 */
namespace Q8206.Data;

using static Define.SaveFileName;
using static UserDataKind;

public static partial class DataStore
{
    /// <summary>The company: its name, calendar, money, passes, settings and account. Times are server time in seconds.</summary>
    public static partial class User
    {
        [Operations] private static readonly Topic<UserDataKind> _ = new(UserFile, Define.KeyName);
        /// <summary>
        /// The level is clamped as it is read: a stored 0 counts as 1, and one above the maximum as
        /// the maximum.
        /// </summary>
        [Operations]
        private static readonly SavedValue<int>
            _year = Value(Year, 1), _month = Value(Month, 1),
            _companyLevel = Value(CompanyLevel, 1, static level => Math.Clamp(level, 1, Define.MaxCompanyLevel)),
            _companyExp = Value(UserDataKind.CompanyExp, 0),
            _stamina = Value(Stamina, 0), _staminaVideo = Value(StaminaVideo, 0), _videoBonus = Value(VideoBonus, 0),
            _loginCount = Value(LoginCount, 0);

        /// <summary>
        /// Amounts are treated differently in each direction: one beyond MaxMoney on either side is
        /// cut to that limit when written, but reads as 0 when found in the file. Debts down to
        /// -MaxMoney are valid.
        /// </summary>
        [Operations]
        private static readonly SavedValue<long>
            _money = Value(Money, 0L, ReadMoney, ClampMoney), _sideMoney = Value(SideMoney, 0L, ReadMoney, ClampMoney),
            _potentialPoint = Value(PotentialPoint, 0L, ReadMoney, ClampMoney),
            _staminaTime = Value(StaminaTime, 0L), _staminaVideoTime = Value(StaminaVideoTime, 0L),
            _videoBonusBcTime = Value(VideoBonusTimeBC, 0L), _videoBonusPpTime = Value(VideoBonusTimePP, 0L),
            _offlineTime = Value(OfflineTime, 0L), _battleSpeedUpTime = Value(BattleSpeedUpTime, 0L),
            // When a pass for a time was bought, also after it has run out.
            _staminaSkipTime = Value(StaminaSkipTime, 0L), _videoSkipTime = Value(VideoSkipTime, 0L);

        /// <summary>
        /// The three push settings count as on until something else is stored.
        /// </summary>
        [Operations]
        private static readonly SavedValue<bool>
            _staminaInfinity = Value(StaminaSkipInfinity, false), _videoSkipInfinity = Value(VideoSkipInfinity, false),
            _loginDateChange = Value(LoginDateChange, false), _resetWeekly = Value(ResetWeekly, false),
            _accountLock = Value(AccountLock, false), _deleteData = Value(UserDataKind.DeleteData, false),
            _pushStamina = Value(PushStamina, true), _pushExpand = Value(PushExpand, true), _pushOfflineReward = Value(PushOfflineReward, true);

        [Operations] private static readonly SavedValue<float> _bgmVolume = Value(BgmVolume, 1f), _seVolume = Value(SeVolume, 1f);

        [Operations]
        private static readonly SavedValue<string>
            _id = Value(UserId, ""), _password = Value(UserPassword, ""), _transferId = Value(TransferId, "");

        /// <summary>
        /// An unknown number reads as SectionHead, whereas Known would give the member numbered 0.
        /// </summary>
        [Operations]
        private static readonly SavedValue<CompanyStatus> _status =
            Value(Status, CompanyStatus.SectionHead, MemberOr(CompanyStatus.SectionHead));
        [Operations]
        private static readonly SavedValue<TitleType> _titleType =
            Value(UserDataKind.TitleType, Definition.TitleType.Noon, MemberOr(Definition.TitleType.Noon));

        [Operations] private static readonly SavedList<UserHistoryData> _historyList = new(UserFile, Define.KeyName(History));
        /// <summary>
        /// Holds the numbers of OpenContent members, so renumbering that enumeration would change
        /// what existing saves have unlocked.
        /// </summary>
        [Operations] private static readonly SavedList<int> _openList = new(UserFile, Define.KeyName(OpenList));

        /// <summary>
        /// The key is made from the kind. If that key changes, the value under the old one is no
        /// longer found and the absent value takes its place.
        /// </summary>
        static SavedValue<T> Value<T>(UserDataKind kind, T absent, Func<T, T>? reading = null, Func<T, T>? writing = null) where T : notnull =>
            new(UserFile, Define.KeyName(kind), absent, reading, writing);

        public static void DeleteTransferId() => DeleteKind(TransferId);

        /// <summary>
        /// The fallback is looked up at each call and never stored here; a field would fix it once,
        /// when the class is initialised.
        /// </summary>
        public static string GetUserName() =>
            LoadData(UserFile, Define.KeyName(UserName), ScriptLocalization.CharaName.CharaName_21);
        public static void SetUserName(string userName) => SaveData(UserFile, Define.KeyName(UserName), userName);

        /// <summary>What the player has chosen, and until then the computer's language.</summary>
        public static LocalizeType GetChosenLocalize() =>
            LoadData(UserFile, Define.KeyName(Localize), SystemLanguage) is var stored && Enum.IsDefined(stored) ? stored : SystemLanguage;

        /// <summary>In which the game speaks: the chosen one, or English as long as no font here has its letters.</summary>
        public static LocalizeType GetLocalize() =>
            GetChosenLocalize() is var chosen && (chosen is LocalizeType.None || HasLettersOf?.Invoke((Language)chosen) is not false)
                ? chosen : LocalizeType.English;

        /// <summary>
        /// Stores the choice even if GetLocalize must answer English for lack of letters, so it
        /// takes effect once they are there.
        /// </summary>
        public static void SetLocalize(LocalizeType localize) => SaveData(UserFile, Define.KeyName(Localize), localize);

        /// <summary>Enters something into the company's history under today's date of its calendar.</summary>
        public static void AddHistory(HistoryType type, int value) =>
            SetHistoryList([.. GetHistoryList(), new() { Year = GetYear(), Month = GetMonth(), HistoryType = type, Value = value }]);

        /// <summary>Whether the player has unlocked it.</summary>
        public static bool GetOpenContent(OpenContent type) => GetOpenList().Contains((int)type);

        public static void SetOpenContent(OpenContent type)
        {
            // Keeps each number in the list once: with 3 stored, unlocking 5 writes 3 and 5, and
            // unlocking 5 again writes nothing.
            if (!GetOpenContent(type))
                SetOpenList([.. GetOpenList(), (int)type]);
        }
    }
}
