// Measures what players would feel. `dotnet run -c Release --project tests/Benchmark [SECTION…]`
(string Name, Action Run)[] sections =
[
    ("saves", Benchmark.Saves.Run),
    ("figures", Benchmark.Figures.Run),
    ("frames", Benchmark.Frames.Run),
    ("board", Benchmark.Boards.Run),
    ("office", Benchmark.Offices.Run),
    ("fight", Benchmark.Battles.Run),
    ("sound", Benchmark.Sounds.Run),
    ("start", Benchmark.Starts.Run),
    ("evening", Benchmark.Evenings.Run),
];

foreach (var (name, run) in sections)
    if (args.Length == 0 || args.Contains(name))
    {
        Console.WriteLine(name);
        run();
    }
