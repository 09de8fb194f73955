/*
 * Checks when a family is baked again and how builds at the same time take turns. Each test has a
 * folder of its own, and Run answers with the names of the families it baked, so an empty answer
 * means that every pack was still good. Packs stay between the runs of a test, which is how a
 * second run can judge what the first one left.
 */
namespace Bake.Tests;

public sealed class BakeryTests : IDisposable
{
    readonly Bakes _bakes = new();

    public void Dispose() => _bakes.Dispose();

    [Fact]
    public void Only_what_is_made_of_something_new_is_baked_again()
    {
        Family[] families = [Bakes.Greeting, new("constant", output => output.Text("number", "7"))];
        // Sorted, since the test asks what was baked and not in which order.
        Assert.Equal(["constant", "greeting"], _bakes.Run(families).Order());
        Assert.Empty(_bakes.Run(families));

        _bakes.Write("content/greeting.txt", "Good morning");
        Assert.Equal(["greeting"], _bakes.Run(families));
    }

    [Fact]
    public void A_bake_that_fails_leaves_no_pack_that_looks_finished()
    {
        Assert.ThrowsAny<Exception>(() => _bakes.Run(new Family("broken", _ => throw new FormatException("no such colour"))));
        // It has the same name as the broken one, so a pack left by the failure would be taken for
        // this family's and nothing would be baked.
        Assert.Equal(["broken"], _bakes.Run(new Family("broken", output => output.Text("mended", "yes"))));
    }

    /// <summary>Emptied by a power cut, cut off, or written by another version.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0\0\0\0\0")]
    [InlineData("\bBRINDLE1")]
    [InlineData("\bBRINDLE0 and more")]
    public void A_pack_that_does_not_open_is_baked_again(string contents)
    {
        _bakes.Write("assets/greeting.pack", contents);
        Assert.Equal(["greeting"], _bakes.Run(Bakes.Greeting));
    }

    [Fact]
    public void A_pack_whose_end_is_missing_is_baked_again()
    {
        // A good pack comes first, so that only the one byte cut from its end can be the reason
        // for the second bake.
        _bakes.Run(Bakes.Greeting);
        using (var pack = File.OpenWrite(Path.Combine(_bakes.Assets, "greeting.pack")))
            pack.SetLength(pack.Length - 1);
        Assert.Equal(["greeting"], _bakes.Run(Bakes.Greeting));
    }

    [Fact]
    public void Two_builds_at_once_bake_everything_once()
    {
        var baked = 0;
        var slow = new Family("slow", output =>
        {
            Interlocked.Increment(ref baked);
            // Keeps the first build busy long enough for the second to arrive and wait; that one
            // must then find the finished pack.
            Thread.Sleep(200);
            output.Text("slow", "done");
        });
        Parallel.Invoke(() => _bakes.Run(slow), () => _bakes.Run(slow));
        Assert.Equal(1, baked);
    }

    /// <summary>Another start of the game, while its later tunes are still being played.</summary>
    [Fact]
    public void Whoever_has_what_he_needs_does_not_wait_for_the_rest()
    {
        // Held to the end of the test, so the second call can never get the turn. It comes back
        // with null once its condition holds, here at the third time of asking.
        using var turn = Bakery.WaitForTurn(_bakes.Assets);
        int packs = 0;
        Assert.Null(Bakery.WaitForTurn(_bakes.Assets, () => ++packs == 3));
    }
}
