using System.Text.RegularExpressions;

namespace Bake.Texts;

/// <summary>Marks what is read in one piece, for <see cref="Label"/>, which knows the rules of languages, but not those of this game.</summary>
static partial class Bonds
{
    /// <summary>
    /// A bonus against somebody, such as 対竜 攻撃＋25%, up to the second blank or the end of the phrase; a level, such as Lv 10; and a time,
    /// such as 5回合. Numbers may still be missing.
    /// </summary>
    [GeneratedRegex(@"[対對对][^ 、。！？，；\\]* [^ 、。！？，；\\]*|Lv (\d+|\{.*?\})|(\d+|\{\d.*?\})(回合|[時小分][間時时鐘钟])")]
    private static partial Regex Piece { get; }

    public static string Mark(string text) => Piece.Replace(text, $"{Label.Bond}$0{Label.Bond}");
}
