/*
 * Pins the strings that Define derives from enumeration members: save keys, sound files, animation
 * names and language codes. Each test passes a member to a static function and compares the text,
 * and numbers without a member are tried too. The save keys matter most, since a value stored
 * under one key is not found under another.
 */
namespace Game.Tests.Definitions;

public class NameTests
{
    /// <summary>
    /// A key need not echo its member: LocalMessages is stored under 048_UserDataKind, and
    /// BattleSpeedUpTime has an empty key like the undefined numbers.
    /// </summary>
    [Theory]
    [InlineData(UserDataKind.UserName, "001_UserName")]
    [InlineData(UserDataKind.Localize, "018_Localize")]
    [InlineData(UserDataKind.UserId, "013_UserId")]
    [InlineData(UserDataKind.VideoSkipTime, "042_VideoSkipTime")]
    [InlineData(UserDataKind.BattleSpeedUpTime, "")]
    [InlineData(UserDataKind.PushStamina, "043_PushStamina")]
    [InlineData(UserDataKind.LocalMessages, "048_UserDataKind")]
    [InlineData(UserDataKind.PaidLetters, "051_PaidLetters")]
    [InlineData((UserDataKind)999, "")]
    [InlineData((UserDataKind)(-1), "")]
    public void User_keys_never_change(UserDataKind kind, string key) => Assert.Equal(key, Define.KeyName(kind));

    /// <summary>
    /// The number in a key is not the member's value: SugorokuMap has 016 in its key, while the
    /// value 16 gives an empty one.
    /// </summary>
    [Theory]
    [InlineData(UserDispatchKind.ContinueCount, "012_ContinueCount")]
    [InlineData(UserDispatchKind.SugorokuMap, "016_SugorokuMap")]
    [InlineData(UserDispatchKind.BattleData, "031_BattleData")]
    [InlineData((UserDispatchKind)16, "")]
    public void Dispatch_keys_never_change(UserDispatchKind kind, string key) => Assert.Equal(key, Define.KeyName(kind));

    /// <summary>Otherwise one would replace the other in the save.</summary>
    [Fact]
    public void Every_saved_value_has_a_key_of_its_own() => Assert.All(
        typeof(Define).GetMethods().Where(static method => method.Name == nameof(Define.KeyName)),
        static keyName =>
        {
            // Reflection finds the overloads of KeyName and takes the enumeration from the first
            // parameter, so a new overload is checked without a change here. Empty keys count as
            // well, so two members of one enumeration cannot both lack a key.
            var keys = Enum.GetValues(keyName.GetParameters()[0].ParameterType).Cast<object>().Select(kind => keyName.Invoke(null, [kind]));
            Assert.Distinct(keys);
        });

    [Theory]
    [InlineData(SeDefine.ButtonOK, "SE0008")]
    [InlineData(SeDefine.BeforeIndicateGachaIcon, "SE0026-2")]
    [InlineData(SeDefine.ItemGet, "SE1019")]
    [InlineData(SeDefine.None, "")]
    [InlineData((SeDefine)105, "")]
    public void Effects_have_their_files(SeDefine effect, string file) => Assert.Equal(file, Define.FileName(effect));

    /// <summary>
    /// AnimeName returns a format string, filled here with pattern 2 and spot 1, each padded to two
    /// digits.
    /// </summary>
    [Theory]
    [InlineData(OfficeAnimation.Working, "Desk0201")]
    [InlineData(OfficeAnimation.Vending, "Vending0201")]
    [InlineData(OfficeAnimation.None, "")]
    public void Staff_animations_are_named_by_pattern_and_spot(OfficeAnimation animation, string name) =>
        Assert.Equal(name, string.Format(Define.AnimeName(animation), 2, 1));

    [Theory]
    [InlineData(LocalizeType.TraditionalChinese, "Chinese (Taiwan)", "tw")]
    [InlineData(LocalizeType.None, "English", "en")]
    [InlineData((LocalizeType)6, "English", "en")]
    public void Languages_outside_the_five_read_as_English(LocalizeType language, string name, string code) =>
        Assert.Equal((name, code), (Define.Localize(language), Define.Path(language)));
}
