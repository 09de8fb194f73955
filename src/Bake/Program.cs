using System.Diagnostics;
using Bake;
using Bake.Art;

// dotnet run --project src/Bake              bakes what has changed into assets
// dotnet run --project src/Bake -- ROOT      the same for the project in another folder
var root = args.FirstOrDefault() ?? AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "Brindlemoor.slnx")))
    root = Path.GetDirectoryName(Path.GetFullPath(root).TrimEnd(Path.DirectorySeparatorChar)) ?? throw new DirectoryNotFoundException("Brindlemoor.slnx lies in no folder above.");
ArtData.Folder = Path.Combine(root, "content", "art");

var watch = Stopwatch.StartNew();
try
{
    var baked = new Bakery(root, Path.Combine(root, "assets")).Run(Families.All, Console.WriteLine);
    if (baked.Count > 0)
        Console.WriteLine($"Baked in {watch.Elapsed.TotalSeconds:0.0} s.");
    return 0;
}
catch (AggregateException e)
{
    // In the form that builds list among their errors.
    foreach (var fault in e.Flatten().InnerExceptions.Select(fault => fault.Message).Distinct())
        Console.Error.WriteLine($"Bake : error : {fault}");
    return 1;
}
