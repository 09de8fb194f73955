using Simulate;

// Plays the rules without any scene, many times, and prints what comes of it: ./simulate trips 1-1 --count 1000
Dictionary<string, Action<Options>> kinds = new()
{
    ["trips"] = Trips.Run, ["fights"] = Fights.Run, ["campaign"] = Campaign.Run,
    ["choices"] = Choices.Run, ["share"] = Crowd.PlayShare,
};

if (args.Length == 0 || !kinds.TryGetValue(args[0], out var run))
{
    Console.Error.WriteLine($"What shall it be? {string.Join(", ", kinds.Keys)}");
    return 2;
}
// Nothing that is played here belongs to a company, but some rules look whether there is one.
var folder = Directory.CreateTempSubdirectory("brindlemoor-simulate").FullName;
DataStore.Open(folder);
try
{
    run(new(args));
    return 0;
}
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
finally
{
    DataStore.Close();
    Directory.Delete(folder, true);
}
