/*
 * Checks that a place survives reading and writing unchanged, negative numbers included, while
 * empty, incomplete or zero-sized text is read as null.
 */
using Stage.Desktop;

public class WindowPlaceTests
{
    [Theory]
    [InlineData("-12 30 540 960 True", true)]
    [InlineData("-12 30 540 960 False maximised", true)]
    [InlineData("", false)]
    [InlineData("1 2 0 960 False", false)]
    [InlineData("1 2 3 4", false)]
    public void A_place_is_read_as_it_was_written_and_anything_else_is_none(string text, bool isPlace) =>
        Assert.Equal(isPlace ? text : null, WindowPlace.Read(text)?.ToString());
}
