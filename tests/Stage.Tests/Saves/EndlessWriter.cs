using Stage.Saves;

/// <summary>A program of its own that commits over three files until it is killed, and says after each commit which one it was.</summary>
static class EndlessWriter
{
    public static readonly string[] Files = [new('a', 32), new('b', 32), new('c', 32)];

    static void Main(string[] arguments)
    {
        KilledProgram.EndWithTests();
        using var store = new SaveStore(arguments[0]);
        for (int i = store.File(Files[0]).Get("commit", 0) + 1; ; i++)
        {
            store.Together(() =>
            {
                foreach (var path in Files)
                {
                    var file = store.File(path);
                    file.Set("commit", i);
                    file.Set("filler", new string('x', i * 7919 % 60_000)); // Different sizes tear at different places.
                    store.Save(file);
                }
            });
            Console.WriteLine(i);
        }
    }
}
