/*
 * Gives a test a temporary project with a content and an assets folder and runs the real Bakery on
 * it. The constructor writes the greeting, Run bakes and answers with what was baked, and Dispose
 * deletes everything.
 */
namespace Bake.Tests;

/// <summary>A project folder of its own for one test, with one text as its content.</summary>
public sealed class Bakes : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("bake").FullName;

    public string Content => Path.Combine(_root, "content");
    public string Assets => Path.Combine(_root, "assets");

    public Bakes() => Write("content/greeting.txt", "Hello");

    public void Write(string file, string text)
    {
        var path = Path.Combine(_root, file);
        // A test may write into assets before any bake has made that folder.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public IReadOnlyCollection<string> Run(params Family[] families)
    {
        // Held until the bake is over, so that two threads in Run follow one another.
        using var turn = Bakery.WaitForTurn(Assets);
        return new Bakery(Content, Assets, new(Content, [])).Run(families);
    }

    public static readonly Family Greeting =
        new("greeting", static output => output.Text("greeting", File.ReadAllText(Recipe.Allow(Path.Combine(output.Content, "greeting.txt")))));

    public void Dispose() => Directory.Delete(_root, recursive: true);
}
