namespace Bake.Tests;

/// <summary>A project folder of its own for one test, with one text as its content.</summary>
public sealed class Bakes : IDisposable
{
    public string Root { get; } = Directory.CreateTempSubdirectory("bake").FullName;
    public string Assets => Path.Combine(Root, "assets");

    public Bakes()
    {
        Write("src/Bake/Packing/Common.cs", "");
        Write("src/Stage/Assets/Pack.cs", "");
        Write("content/greeting.txt", "Hello");
    }

    public void Write(string file, string text)
    {
        var path = Path.Combine(Root, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public IReadOnlyCollection<string> Run(params Family[] families)
    {
        using var turn = Bakery.WaitForTurn(Assets);
        return new Bakery(Root, Assets).Run(families);
    }

    public Family Greeting =>
        new("greeting", "content/greeting.txt", output => output.Text("greeting", File.ReadAllText(Path.Combine(Root, "content/greeting.txt"))));

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
