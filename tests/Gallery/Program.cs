/*
 * Finds the gallery's pages by reflection and either shows them in a window or writes them as PNG
 * files. Main reads the options, then goes to Show, or to Shoot once for each wanted page. Both
 * get their host from Open, which prepares store, language and texts; this has to come before a
 * page is constructed, since page constructors already use them. In Shoot, the page's Before and
 * Motion decide what happens before and between the pictures.
 */
using System.Reflection;
using Gallery;
using Q8206;
using Stage.Desktop;

// dotnet run --project tests/Gallery                                  opens the gallery in a window
// dotnet run --project tests/Gallery -- --shot NAME|all FOLDER        writes pictures, without a display
//     --language Japanese|English|Korean|…    also for the window; Japanese unless given
//     --pictures 20 --frames 5                so many pictures of any page, so many frames apart
//     --width 1000 --height 1136              of the pictures; 640 × 1136 unless given
//     --stage 1-2 --team 1,5,7 --seed 3       what the page Board plays
static partial class Program
{
    const int ListWidth = 260;
    /// <summary>
    /// Read from the command line when the class is initialised, before Main looks at its
    /// arguments; a value that is no whole number makes int.Parse throw.
    /// </summary>
    static readonly int Width = Number("width") ?? 640, Height = Number("height") ?? 1136;

    public static Language Language { get; private set; } = Language.Japanese;

    /// <summary>
    /// A new page needs no registration, but it must not be abstract and needs a public constructor
    /// without parameters for Activator.
    /// </summary>
    static readonly Type[] Pages = [.. Assembly.GetExecutingAssembly().GetTypes().Where(type => type.IsSubclassOf(typeof(Page)) && !type.IsAbstract)
        .OrderBy(type => type.Name)];

    static int Main(string[] args)
    {
        // Set before any host opens, because Open stores the language and Say reads it while pages
        // are built.
        if (After(args, "--language") is { } wish)
        {
            if (!Enum.TryParse(wish, true, out Language language))
                return Fail($"{wish} is none of {string.Join(", ", Enum.GetNames<Language>())}.");
            Language = language;
        }
        if (After(args, "--shot") is not { } name)
            return Show();
        var wanted = Pages.Where(page => name == "all" || page.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).ToArray();
        if (wanted.Length == 0)
            return Fail($"No page is called {name}. There are {string.Join(", ", Pages.Select(page => page.Name))}.");
        // What is left starts with --shot, so element 2 is the folder. It has to follow the name
        // directly; without it, pictures go to the current folder.
        string folder = args.SkipWhile(arg => arg != "--shot").ElementAtOrDefault(2) ?? ".";
        Directory.CreateDirectory(folder);
        foreach (var page in wanted)
        {
            // Japanese gives Album.png, English gives Album-English.png, so languages do not
            // overwrite each other.
            string path = Path.Combine(folder, $"{page.Name}{(Language == Language.Japanese ? "" : "-" + Language)}.png");
            File.WriteAllBytes(path, Shoot(page));
            Console.WriteLine(path);
        }
        return 0;
    }

    /// <summary>What follows an option, for pages that have some.</summary>
    public static string? Option(string name) => After(Environment.GetCommandLineArgs(), "--" + name);

    public static int? Number(string name) => Option(name) is { } value ? int.Parse(value) : null;

    /// <summary>
    /// Gives null both when the option is missing and when nothing follows it.
    /// </summary>
    static string? After(string[] args, string option) => Array.IndexOf(args, option) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

    static int Fail(string why)
    {
        Console.Error.WriteLine(why);
        return 1;
    }

    static DesktopHost Open(int width, bool offscreen)
    {
        var host = new DesktopHost("Gallery", width, Height, DesktopHost.FindAssets(), offscreen);
        host.Engine.Assets.Missing = static address => Console.Error.WriteLine($"There is no picture {address}.");
        DataStore.Open(Scratch.NewFolder());
        DataStore.User.SetLocalize((LocalizeType)Language);
        var texts = ScriptLocalization.Load(host.Engine.Assets);
        // Loading only moves on while the engine receives what has arrived, so this loop drives
        // it; the texts must be there before Director starts.
        while (!texts.IsCompleted)
            host.Engine.Receive();
        Director.Launch();
        return host;
    }

    /// <summary>All pictures of a page, side by side.</summary>
    static byte[] Shoot(Type type)
    {
        using var host = Open(Width, offscreen: true);
        var page = (Page)Activator.CreateInstance(type)!;
        host.Engine.Canvas.Insert(page, 0);
        Page.Settle(2);
        // Numbers from the command line win over the page's own Motion.
        var (count, frames) = (Number("pictures") ?? page.Motion.Pictures, Number("frames") ?? page.Motion.Frames);
        // A single picture gets one more frame after Before; in a row, each is taken straight
        // after it.
        if (count == 1)
        {
            page.Before(0);
            Page.Settle(1);
            return host.Picture();
        }
        using var row = new SKBitmap(Width * count, Height);
        using (var canvas = new SKCanvas(row))
        {
            for (int i = 0; i < count; i++)
            {
                page.Before(i);
                using var picture = SKImage.FromEncodedData(host.Picture());
                canvas.DrawImage(picture, Width * i, 0, SKSamplingOptions.Default);
                // Comes on top of any frames that Before plays itself.
                Page.Settle(frames);
            }
        }
        using var png = row.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    static int Show()
    {
        using var host = Open(Width + ListWidth, offscreen: false);
        host.Engine.Canvas.Insert(new Browser(Pages, ListWidth), 0);
        host.Run();
        return 0;
    }
}
