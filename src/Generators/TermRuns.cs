using System.Text.RegularExpressions;

namespace Brindlemoor.Generators;

/// <summary>Families of terms that differ by their numbers, written as one name.</summary>
internal static class TermRuns
{
    static readonly Regex Run = new(@"(\d+)\.\.(\d+)");

    /// <summary>"Step_08..10" gives Step_08, Step_09 and Step_10; the first of several runs changes slowest.</summary>
    public static IEnumerable<string> Expand(string name)
    {
        var run = Run.Match(name);
        if (!run.Success)
            return [name];
        var (first, last) = (run.Groups[1].Value, run.Groups[2].Value);
        var digits = first[0] == '0' ? first.Length : 1;
        return Enumerable.Range(int.Parse(first), int.Parse(last) - int.Parse(first) + 1)
            .SelectMany(number => Expand(
                name.Substring(0, run.Index) + number.ToString("D" + digits) + name.Substring(run.Index + run.Length)));
    }
}
