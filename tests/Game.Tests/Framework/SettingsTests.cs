using Q8206;

namespace Game.Tests.Framework;

/// <summary>Players copy these settings by hand. Every mistake has to be reported when the game starts.</summary>
public sealed class SettingsTests : IDisposable
{
    const string
        Addresses = """{"server":{"invokeUrl":"https://home/prod","cooperationInvokeUrl":"https://a","oAuth2Url":"https://a","pageUrl":"https://a" """,
        Keys = ""","apiKey":"a","cooperationApiKey":"b","oAuth2ClientId":"c" """;

    readonly string _file = Path.GetTempFileName();

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void A_server_is_read_also_with_comments_and_a_comma_too_many()
    {
        File.WriteAllText(_file, Addresses + Keys + ",}, /* ours */ }");
        Assert.Equal("https://home/prod", Settings.Read(_file).Server?.InvokeUrl);
    }

    [Theory]
    [InlineData("")]
    [InlineData(Addresses + Keys + "}")] // the last brace was not copied
    [InlineData(Addresses + "}}")]
    [InlineData("""{"sever":{}}""")]
    [InlineData("""{"invokeUrl":"https://home/prod"}""")] // only the inner braces were copied
    [InlineData("""{"savePassword":null}""")]
    [InlineData("""{"debugUrl":"http://192.168.1.5/debug"}""")] // would send the key without encryption
    public void Mistakes_are_reported_with_the_name_of_the_file(string text)
    {
        File.WriteAllText(_file, text);
        Assert.StartsWith($"{_file}\n", Assert.Throws<SettingsException>(() => Settings.Read(_file)).Message);
    }
}
