/*
 * Checks that UrlDefine.HelpPage follows the saved language and the host in Settings.Current, read
 * anew at each call.
 */
using Game.Tests.SaveData;
using Q8206;

namespace Game.Tests.Definitions;

public class UrlTests : SaveTest
{
    [Fact]
    public void Pages_follow_the_language_and_lie_in_the_game_until_there_is_a_host()
    {
        DataStore.User.SetLocalize(LocalizeType.TraditionalChinese);
        Assert.Equal("/prod/html/tw/index.html", UrlDefine.HelpPage);
        Settings.Current = new() { HelpHost = "https://help.example" };
        Assert.Equal("https://help.example/prod/html/tw/index.html", UrlDefine.HelpPage);
        // Settings.Current is static, so the host would otherwise outlive this test.
        Settings.Current = new();
    }
}
