/*
 * Gives typed access to the values of the user's save file. Each getter names its key and the
 * value that stands in while nothing is stored, and the setter beside it writes the same key, so
 * the two must keep to one type. Enumerations are read through Member, which also turns away
 * numbers that name no member. The language alone has a fallback that is worked out, from
 * SystemLanguage by way of DefaultLanguage.
 */
using Q8206.Definition;
using Q8206.Util;

namespace Q8206.Data;

using static UserDataKind;

public static partial class DataStore
{
    /// <summary>The company: its name, calendar, money, passes, settings and account.</summary>
    public static partial class User
    {
        private static readonly SaveTopic<UserDataKind> Values = new(Define.SaveFileName.UserFile, Define.KeyName);

        /// <summary>
        /// A language tag such as "ja-JP". It has to be set before GetLocalize is asked, as long as
        /// no language is stored; afterwards the stored choice wins.
        /// </summary>
        internal static string SystemLanguage { get; set; } = "";

        public static void DeleteKind(UserDataKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();
        public static bool ExistsKey(UserDataKind kind) => Values.Exists(kind);

        public static string GetUserName() => Values.Get(UserName, ScriptLocalization.CharaName.CharaName_21);
        public static void SetUserName(string userName) => Values.Set(UserName, userName);

        public static CompanyStatus GetStatus() => Member(Status, CompanyStatus.SectionHead);
        public static void SetStatus(CompanyStatus status) => Values.Set(Status, status);

        public static int GetYear() => Values.Get(Year, 1);
        public static void SetYear(int year) => Values.Set(Year, year);

        public static int GetMonth() => Values.Get(Month, 1);
        public static void SetMonth(int month) => Values.Set(Month, month);

        public static int GetCompanyLevel() => Values.Get(CompanyLevel, 1);
        public static void SetCompanyLevel(int level) => Values.Set(CompanyLevel, level);

        public static int GetCompanyExp() => Values.Get(UserDataKind.CompanyExp, 0);
        public static void SetCompanyExp(int exp) => Values.Set(UserDataKind.CompanyExp, exp);

        public static float GetBgmVolume() => Values.Get(BgmVolume, 1f);
        public static void SetBgmVolume(float volume) => Values.Set(BgmVolume, volume);

        public static float GetSeVolume() => Values.Get(SeVolume, 1f);
        public static void SetSeVolume(float volume) => Values.Set(SeVolume, volume);

        public static TitleType GetTitleType() => Member(UserDataKind.TitleType, Definition.TitleType.Noon);
        public static void SetTitleType(TitleType type) => Values.Set(UserDataKind.TitleType, type);

        /// <summary>The computer's language until the player has chosen one.</summary>
        public static LocalizeType GetLocalize() => Member(Localize, DefaultLanguage(SystemLanguage));
        public static void SetLocalize(LocalizeType localize) => Values.Set(Localize, localize);

        /// <summary>
        /// Splits the tag and matches its parts by exact case: "ja_JP.UTF-8" begins with "ja" and
        /// gives Japanese, "zh-Hant-TW" gives TraditionalChinese. Chinese needs a known script or
        /// region as its second part, so a bare "zh" ends up as English, like any other language.
        /// </summary>
        private static LocalizeType DefaultLanguage(string tag) => tag.Split('-', '_', '.') switch
        {
            ["ja", ..] => LocalizeType.Japanese,
            ["ko", ..] => LocalizeType.Korean,
            ["zh", "Hans" or "CN" or "SG", ..] => LocalizeType.SimplifiedChinese,
            ["zh", "Hant" or "TW" or "HK" or "MO", ..] => LocalizeType.TraditionalChinese,
            _ => LocalizeType.English,
        };

        /// <summary>
        /// The stored number may name no member of T, and then the fallback is returned instead;
        /// the file itself is left as it is. The fallback is not checked. IsDefined knows only
        /// declared members, so a combination of flags without a name of its own would be refused.
        /// </summary>
        private static T Member<T>(UserDataKind kind, T fallback) where T : struct, Enum =>
            Values.Get(kind, fallback) is var value && Enum.IsDefined(value) ? value : fallback;
    }
}
