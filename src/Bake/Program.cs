using System.Diagnostics;
using Bake;
using Bake.Art;
using Bake.Checks;
using Bake.Texts;

// dotnet run --project src/Bake              bakes what has changed into assets, and checks that all content fits together
// dotnet run --project src/Bake -- check     checks it also when nothing has changed since it last passed, and lists what is not yet made
// dotnet run --project src/Bake -- soon      the same, but tunes that are heard later and were never baked are left for another call
// dotnet run --project src/Bake -- ROOT      the same for the project in another folder
// dotnet run --project src/Bake -- ROOT icon FILE    only draws the icon that the program has on Windows
// dotnet run --project src/Bake -- ROOT licences FILE PACKAGE...    only writes down the licences of these packages
var root = args.FirstOrDefault(arg => arg is not ("check" or "soon")) ?? AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "Brindlemoor.slnx")))
    root = Path.GetDirectoryName(Path.GetFullPath(root).TrimEnd(Path.DirectorySeparatorChar))
        ?? throw new DirectoryNotFoundException("Brindlemoor.slnx lies in no folder above.");
var (content, assets) = (Path.Combine(root, "content"), Path.Combine(root, "assets"));
// What was found out about recipes, and the recipe of the last check that the content passed.
var (noted, passed) = (Path.Combine(assets, ".recipes"), Path.Combine(assets, ".checked"));
ArtData.Content = content;
if (args is [_, "licences", var licences, .. var packages])
{
    Licences.Write(licences, packages);
    return 0;
}
if (args is [.., "icon", var icon])
{
    Bake.Pictures.ProgramIcon.Write(icon);
    return 0;
}

var watch = Stopwatch.StartNew();
try
{
    bool isSoon = args.Contains("soon");
    var all = Families.In(content);
    var others = new Lazy<Bakery>(() => new(content, assets, new(content, [])));
    using var turn = Bakery.WaitForTurn(assets, () => isSoon && !others.Value.Due(all.Where(static family => !Families.IsForLater(family))).Any());
    if (turn is null)
        return 0;
    var recipes = new Recipes(content, File.Exists(noted) ? File.ReadAllLines(noted) : []);
    var bakery = new Bakery(content, assets, recipes);
    var wanted = all.Where(family => !isSoon || !Families.IsForLater(family) || bakery.Has(family)).ToArray();
    var baked = bakery.Run(wanted, Console.WriteLine);
    if (baked.Count > 0)
    {
        Console.WriteLine($"Baked in {watch.Elapsed.TotalSeconds:0.0} s.");
        if (Lettering.Unwritten.ToArray() is { Length: > 0 } unwritten)
            Console.WriteLine($"Pictures lack the letters of {string.Join(", ", unwritten)} until a font here has them, such as fonts-noto-cjk.");
    }
    if (baked.Count > 0 || wanted.Length < all.Length)
        File.Delete(passed); // which also says that another call has something left to do
    var made = recipes.HashOf("check", [ContentCheck.ByItself]);
    File.WriteAllLines(noted, recipes.Notes);
    if (wanted.Length < all.Length || File.Exists(passed) && File.ReadAllText(passed) == made && !args.Contains("check"))
        return 0;
    var faults = ContentCheck.Run(content, assets).Faults;
    Report(faults);
    if (faults.Count > 0)
        return 1;
    File.WriteAllText(passed, made);
    return 0;
}
catch (AggregateException e)
{
    // What many pictures are made of fails with each of them, but is one fault. A text that is missing may be why.
    var causes = from failed in e.Flatten().InnerExceptions
                 group Cause(failed) by failed.GetBaseException().Message into same
                 select same.MinBy(fault => fault.Length);
    Report(TextCheck.Faults(Path.Combine(content, "texts")).Union(causes));
    return 1;
}
catch (Exception e) when (e is TypeInitializationException or FormatException or UnauthorizedAccessException or IOException)
{
    Report([Cause(e)]);
    return 1;
}

// What is read once for all says only that it could not be, and keeps the reason within.
static string Cause(Exception e) => e is TypeInitializationException ? e.GetBaseException().Message : e.Message;

// In the form that builds list among their errors.
void Report(IEnumerable<string> faults)
{
    foreach (var fault in faults)
        Console.Error.WriteLine($"Bake : error : {Whereabouts.Find(fault, content)}");
}
