using Stage.Saves;

namespace Q8206.World.Sugoroku.UI;

/// <summary>What the company has been told on its trips. When it is told again, it need not wait for the player.</summary>
public sealed class Hearsay
{
    readonly HashSet<int> _known = [.. DataStore.Scenario.GetHeardTexts()];

    public bool Knows(string text) => _known.Contains(Mark(text));

    public void Remember(IEnumerable<string> texts)
    {
        int before = _known.Count;
        _known.UnionWith(texts.Select(Mark));
        if (_known.Count == before)
            return;
        try
        {
            DataStore.Scenario.SetHeardTexts(_known);
        }
        catch (CommitException error)
        {
            Fault.Note($"What was said is not stored: {error.Message}"); // no reason to break off a trip; the next text takes it along
        }
    }

    /// <summary>
    /// A number for the text. Only letters count, since amounts in it change from time to time. These numbers are saved, so a text must always give
    /// the same one.
    /// </summary>
    static int Mark(string text)
    {
        uint mark = 2166136261;
        foreach (char letter in text.Where(char.IsLetter))
            mark = unchecked((mark ^ letter) * 16777619);
        return unchecked((int)mark);
    }
}
