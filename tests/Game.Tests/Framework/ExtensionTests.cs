using Q8206;
using Q8206.Util;
using Stage;

namespace Game.Tests.Framework;

public class ExtensionTests
{
    [Fact]
    public void A_shuffle_never_draws_the_last_place()
    {
        // The state 0x80000000 is half of all, so it draws the middle of the first three places.
        var random = new XorShift32(0x80000000);
        Assert.Equal(2, new[] { 1, 2, 3, 4 }.Shuffle(ref random)[0]);
        var stepped = new XorShift32(0x80000000);
        for (var i = 0; i < 4; i++)
            stepped.Next();
        Assert.Equal(stepped.State, random.State);
    }

    [Fact]
    public void A_query_is_encoded_as_the_server_expects() => Assert.Equal(
        "/mail?id=5&text=a+b%2fc%3a%7e%27(*)&name=%e5%ae%b6",
        "/mail".AddQuerieParameter(new OrderedDictionary<string, object> { ["id"] = 5, ["text"] = "a b/c:~'(*)", ["name"] = "家" }));

    [Fact]
    public void Names_are_escaped_for_the_server() =>
        Assert.Equal("""a\"b\\c""", "a\"b\\\r\nc".ConvertJsonString());

    [Fact]
    public async Task The_first_report_of_an_operation_counts()
    {
        var failed = await TaskExtension.CallbackAwait<int>((success, error) =>
        {
            error(0);
            success(7);
        });
        Assert.Equal(new TaskResult<int>(false, 0), failed);
        Assert.Equal(new TaskResult(true), await TaskExtension.CallbackAwait((success, _) => success()));
    }
}
