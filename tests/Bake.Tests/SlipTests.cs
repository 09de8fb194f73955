using Bake.Art;
using Shape = Bake.Art.Shape;

namespace Bake.Tests;

/// <summary>What a fault quotes leads to the line.</summary>
public class SlipTests
{
    static SlipTests() => _ = Content.Folder; // finds the drawings

    static void Quotes(string slip, Action read) => Assert.Contains($"\"{slip}\"", Assert.Throws<FormatException>(read).Message);

    [Theory]
    [InlineData("red O0 0 30; red O0 0", "red O0 0")]
    [InlineData("red O0 0 30\n@nothing 0 0", "@nothing 0 0")]
    [InlineData("red O0 0 30\nred 3", "red 3")]
    public void A_line_that_is_no_shape_is_quoted(string drawing, string slip) => Quotes(slip, () => Shape.Read(drawing));

    [Theory]
    [InlineData("loop: 0 body=3\n| .5 body=0", "loop: 0 body=3")]
    [InlineData("1: 0 body=3 | .5 body", ".5 body")]
    [InlineData("1: 0 body=3 | .5 bdy=0", "bdy")]
    [InlineData("1: 0 body=3 | .5 body=3,0", ".5 body=3,0")]
    public void A_pose_that_is_none_is_quoted(string motion, string slip) => Quotes(slip, () => Clip.Read(motion, static part => part == "body"));
}
