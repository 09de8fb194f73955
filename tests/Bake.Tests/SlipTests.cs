/*
 * Checks that the readers of drawings, motions and music colours quote the faulty piece of their
 * input in a FormatException. Quotes does this for shapes and clips that are passed in as text.
 * The last test writes a small sound folder, because there the fault lies in another file than the
 * one that is read.
 */
using Bake.Art;
using Bake.Sound;
using Shape = Bake.Art.Shape;

namespace Bake.Tests;

/// <summary>What a fault quotes leads to the line.</summary>
public class SlipTests
{
    /// <summary>
    /// Reading Folder runs Content.Find, which also sets ArtData.Folder.
    /// </summary>
    static SlipTests() => _ = Content.Folder; // finds the drawings

    /// <summary>
    /// The quotation marks count: "red O0 0" is not found in a message that quotes "red O0 0 30".
    /// </summary>
    static void Quotes(string slip, Action read) => Assert.Contains($"\"{slip}\"", Assert.Throws<FormatException>(read).Message);

    [Theory]
    [InlineData("red O0 0 30; red O0 0", "red O0 0")]
    [InlineData("red O0 0 30\n@nothing 0 0", "@nothing 0 0")]
    [InlineData("red O0 0 30\nred 3", "red 3")]
    public void A_line_that_is_no_shape_is_quoted(string drawing, string slip) => Quotes(slip, () => Shape.Read(drawing));

    /// <summary>
    /// The reader is told that body is the only part, so bdy is unknown to it.
    /// </summary>
    [Theory]
    [InlineData("loop: 0 body=3\n| .5 body=0", "loop: 0 body=3")]
    [InlineData("1: 0 body=3 | .5 body", ".5 body")]
    [InlineData("1: 0 body=3 | .5 bdy=0", "bdy")]
    [InlineData("1: 0 body=3 | .5 body=3,0", ".5 body=3,0")]
    public void A_pose_that_is_none_is_quoted(string motion, string slip) => Quotes(slip, () => Clip.Read(motion, static part => part == "body"));

    [Theory]
    [InlineData("11 Short tempo 98", "\"11 Short tempo 98\" is not a world, a tune, and pairs such as: tempo 98, lead horn.")]
    [InlineData("7 Short tempo", "\"7 Short tempo\" is not a world, a tune, and pairs such as: tempo 98, lead horn.")]
    [InlineData("7 Short led horn", "there is no part \"led\"")]
    [InlineData("7 Short lead hron", "no instrument \"hron\" in Orchestra.cs")]
    public void Colours_that_no_world_can_have_are_found_in_their_line(string line, string fault)
    {
        using var bakes = new Bakes();
        bakes.Write("content/sound/names/tunes.txt", "group music -20\nShort BGM9001 music loops\n");
        bakes.Write("content/sound/music/worlds.txt", $"// world, tune\n{line}\n");
        bakes.Write("content/sound/music/short.txt", "tune Short\npart lead recorder\nplay A\n[A]\nchords | C |\nlead | c5 |\n");
        // The score itself is in order. Its colours are looked up in worlds.txt, and that is the
        // file the fault must name.
        var slip = Assert.Throws<FormatException>(() => Catalogue.OfScore(bakes.Content, Path.Combine(bakes.Content, "sound/music/short.txt")));
        Assert.Equal($"worlds.txt:2: {fault}", slip.Message);
    }
}
