/*
 * Draws a sleeping cat from shape notation: one fixed body text, to which the eyes for the given
 * nap are appended before Drawing reads, keeps and paints the whole.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>How soundly the President sleeps.</summary>
public enum Nap { Sound, Light, Over }

public static partial class Controls
{
    /// <summary>
    /// Shapes are painted from first to last, so the tail stands before the body that covers its
    /// root, and the face comes after both.
    /// </summary>
    const string Cat = """
        chalk 13 M112 58c16 2 16 20 9 34
        .rust 13 M122 78c0 5 -1 10 -2 15
        chalk M14 64C6 40 26 16 58 15C96 14 122 32 118 64z
        .rust M60 15C82 14 100 22 108 34C96 46 72 42 60 15z
        .char M118 64C120 50 114 40 108 34C96 40 94 54 104 64z
        chalk M6 64C0 46 8 33 21 31L24 17L37 27Q45 25 52 28L65 19L66 34C75 44 74 64 64 64z
        .rust M65 19L66 34Q70 39 72 47Q54 44 50 28z
        .char M7 46Q10 34 21 31L31 29Q26 40 7 46z
        .pink M27 22l7 6l-7 3z
        .pink O35.5 53 3
        .ink 3 M35.5 55q-4 4 -7 1M35.5 55q4 4 7 1
        .red M40 62h12l3 15l-8 8l-8 -8z
        .yellow 3 M40 75L53 67
        """;
    /// <summary>
    /// The line break in front is needed: the raw text ends without one, and the eye would run into
    /// the tie's line.
    /// </summary>
    const string LeftShut = "\n.ink 3.5 M18 46q4.5 5 9 0";
    const string RightShut = "\n.ink 3.5 M43 46q4.5 5 9 0";
    const string LeftOpen = "\n.yellow O22.5 46 6\n.ink O22.5 46 2.5 5";
    const string RightOpen = "\n.yellow O47.5 46 6\n.ink O47.5 46 2.5 5";

    /// <summary>The company's President, who lies on whatever is being read. 126 × 66, tail and tie hang lower.</summary>
    public static void President(SKCanvas canvas, float x, float y, float scale = 1, Nap nap = Nap.Sound)
    {
        var eyes = nap switch { Nap.Sound => LeftShut + RightShut, Nap.Light => LeftShut + RightOpen, _ => LeftOpen + RightOpen };
        Drawing.Read(Cat + eyes).Draw(canvas, x, y, scale, 4.5f);
    }
}
