/*
 * Checks that HelpPage stays empty until HelpHost is set, and then takes its folder from the saved
 * language.
 */
using Game.Tests.SaveData;
using Q8206.Data;
using Q8206.Definition;

namespace Game.Tests.Definitions;

public class UrlTests : SaveTest
{
    [Fact]
    public void Pages_follow_the_language_and_exist_only_with_a_host()
    {
        DataStore.User.SetLocalize(LocalizeType.TraditionalChinese);
        Assert.Equal("", UrlDefine.HelpPage);
        UrlDefine.HelpHost = "https://help.example";
        Assert.Equal("https://help.example/prod/html/tw/index.html", UrlDefine.HelpPage);
        // The host is static and would reach other tests.
        UrlDefine.HelpHost = "";
    }
}
