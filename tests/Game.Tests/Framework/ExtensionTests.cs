/*
 * Checks the helpers for lists, texts, queries and callbacks with small inputs whose results can
 * be worked out by hand. The helpers are called directly, without a running game. The edge cases
 * are empty lists and texts, a count of 0 and a second report from the same operation.
 */
using Q8206;

namespace Game.Tests.Framework;

public class ExtensionTests
{
    [Fact]
    public void A_shuffle_never_draws_the_last_place()
    {
        // With two items the draw for the first place has one choice left, so the order must turn
        // round whatever the random state is.
        Assert.Equal([2, 1], new List<int> { 1, 2 }.Shuffle());
        Assert.Equal([1], new List<int> { 1 }.Shuffle());

        // The state 0x80000000 is half of all, so it draws the middle of the first three places.
        var random = new XorShift32(0x80000000);
        Assert.Equal(2, new[] { 1, 2, 3, 4 }.Shuffle(ref random)[0]);
        var stepped = new XorShift32(0x80000000);
        // Four items advance the generator four times. Code that goes on using the same generator
        // relies on this count.
        for (var i = 0; i < 4; i++)
            stepped.Next();
        Assert.Equal(stepped.State, random.State);
    }

    [Fact]
    public void A_list_is_a_pile_whose_top_is_the_first_place()
    {
        // Push puts 1 in front, giving 1, 2, 3, 2. Pop takes that 1, PopLast the 2 at the end, and
        // moving the remaining 2 behind the 3 leaves 3, 2; the missing 7 changes nothing.
        var list = new List<int> { 2, 3, 2 };
        list.Push(1);
        Assert.Equal((1, 2), (list.Pop(), list.PopLast()));
        Assert.Equal((true, false), (list.MoveToLast(2), list.MoveToLast(7)));
        Assert.Equal([3, 2], list);
        list.Clear();
        // Taking from an empty list gives the default 0 from either end instead of throwing.
        Assert.Equal((0, 0, true), (list.Pop(), list.PopLast(), list.IsNullOrEmpty()));
    }

    [Theory]
    [InlineData("0123456789", 3, "012 345 678 9")]
    [InlineData("0123456789", 0, "")]
    [InlineData("", 3, "")]
    public void A_text_is_cut_into_pieces(string text, int count, string pieces) =>
        Assert.Equal(pieces, string.Join(' ', text.SubstringAtCount(count)));

    /// <summary>
    /// A space becomes a plus, hex digits are lower case, and ~ and ' are escaped while brackets
    /// and the star stay.
    /// </summary>
    [Fact]
    public void A_query_is_encoded_as_the_server_expects() => Assert.Equal(
        "/mail?id=5&text=a+b%2fc%3a%7e%27(*)&name=%e5%ae%b6",
        "/mail".AddQuerieParameter(new OrderedDictionary<string, object> { ["id"] = 5, ["text"] = "a b/c:~'(*)", ["name"] = "家" }));

    [Fact]
    public void A_path_without_parameters_stays_as_it_is() => Assert.Equal("/mail", "/mail".AddQuerieParameter(null));

    /// <summary>
    /// Quote and backslash each get a backslash in front, while the line break is dropped.
    /// </summary>
    [Fact]
    public void Names_are_escaped_for_the_server() =>
        Assert.Equal("""a\"b\\c""", "a\"b\\\r\nc".ConvertJsonString());

    [Fact]
    public async Task The_first_report_of_an_operation_counts()
    {
        // The error comes first with the value 0, so the later success(7) must be ignored.
        var failed = await TaskExtension.CallbackAwait<int>((success, error) =>
        {
            error(0);
            success(7);
        });
        Assert.Equal(new TaskResult<int>(false, 0), failed);
        Assert.Equal(new TaskResult(true), await TaskExtension.CallbackAwait((success, _) => success()));
    }
}
