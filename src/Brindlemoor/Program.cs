/*
 * Starts the game from the command line and ends with an exit code. It reads the options and then
 * the settings; Play claims the data folder before it sets up the log, the server, the window and
 * the stores there. Play also fills the static hooks that the rest of the game calls, then starts
 * Begin without waiting for it, so that loading goes on while the host runs. An error before that
 * reaches the catch around Play. An error while loading is kept in broken and told after the host
 * has stopped.
 */
using Brindlemoor;
using Brindlemoor.Driving;
using Q8206;
using Q8206.Network;
using Stage.Desktop;
using Stage.Saves;

Options options;
try
{
    options = Options.Read(args);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n{Options.Usage}");
    return 2;
}

// Lives gets the raw arguments and takes over before the settings are read or the folder is
// claimed here.
if (options is { Script: not null, From: null })
    return Lives.Play(args);

try
{
    // Read inside the try, so that unreadable settings end in StartFailure with exit code 1. Kinds
    // of error that the filter does not name pass through.
    return Play(options, Settings.Read(Path.Combine(options.Data, "settings.json")));
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SettingsException or FolderTakenException or NoWindowException
    or NoFontException or NoAssetsException)
{
    return StartFailure.Tell(error, options);
}

static int Play(Options options, Settings settings)
{
    // A folder belongs to one process. Where another has it, that one takes the link and comes to the front.
    using var owner = FolderOwner.Claim(options.Data, options.Link, Desktop.Display);
    if (owner is null)
        return 0;

    var log = new ErrorLog(Path.Combine(options.Data, "errors.log"));
    Fault.Handler = error =>
    {
        if (error is SaveReplacedException)
            log.Write(error.Message); // which is no mistake in the game
        else
            log.Write(error);
        DiskNotice.Tell(error);
    };
    Fault.NoteHandler = text => log.Write(text);
    // An error that nobody hears of, since whoever waited has gone. It comes when the memory is collected.
    TaskScheduler.UnobservedTaskException += static (_, unheard) => MainThread.Post(() => Fault.Report(unheard.Exception.GetBaseException()));
    Settings.Current = settings;

    // Null unless a script plays; further down, a value here is the sign of a scripted run. The
    // server and Time.Calendar share this one clock, so both have the same date.
    var time = options.Script is null ? null : new PlayedTime(options.Data);
    using var server = settings.Server is null ? new OwnServer(options.Data, time ?? TimeProvider.System, options.Seed, settings.DebugApiKey) : null;
    // The server of our own is null only when the settings name another one, which is why the !
    // holds.
    ServerConfig.Find = () => server?.Settings() ?? Task.FromResult(settings.Server!);

    const string windowPlace = "window";
    var preferences = new Preferences(Path.Combine(options.Data, "preferences.json"));
    // A window becomes as large as the screen allows.
    var (width, height) = options.Window ?? (options.Script is null ? (5400, 9600) : (540, 960));
    // The remembered place counts only when the options give no size. At the end the host is
    // disposed first, then the server, then the owner, so the folder stays claimed until both are
    // done with it.
    using var host = new DesktopHost("Brindlemoor", width, height, DesktopHost.FindAssets("texts", "tables"), offscreen: options.Script != null,
        isRarelySeen: options is { Script: not null, HasWays: false },
        last: options.Window is null ? WindowPlace.Read(preferences.Get(windowPlace)) : null);
    // The language is the one from the options, else that of the system, else English. The fonts
    // belong to the host, so this cannot come before it.
    DataStore.Open(options.Data, settings.SavePassword, options.Language ?? host.Engine.Desktop.SystemLanguage ?? Language.English,
        host.Engine.Text.Fonts.HasLettersOf);
    host.Engine.Preferences = preferences;
    TimeManager.AskServer = static async isBackGround =>
        await AppRestClient.GetServerTime(Failure.Leaves, isBackGround: isBackGround) is { IsSuccess: true } time ? time.ResultData : null;
    if (options.Seed is { } seed)
        Chance.Seed(seed);
    if (time != null)
        Time.Calendar = time;
    var events = settings.EventLog ? new EventLog(Path.Combine(options.Data, "events.log")) : null;
    var services = events is null ? new OutsideServices() : new() { Attribution = events, Analytics = events };
    Exception? broken = null;
    // Runs at once as far as its first real wait, so whatever Launch uses, such as the stores, the
    // clock, the seed and the services, must be set above.
    Begin().Forget();

    // A scripted run takes its exit code from Run and never stores a window place.
    if (time != null)
        return new Run(host, server, time, log, options).Play();
    host.Engine.FocusChanged += hasFocus =>
    {
        if (!hasFocus)
            KeepPlace();
    };
    host.Run();
    KeepPlace();
    return broken is null ? 0 : StartFailure.Tell(broken, options);

    async Task Begin()
    {
        try
        {
            await Launch();
        }
        catch (Exception error)
        {
            // Set before the engine closes, because Play reads broken as soon as the host stops,
            // to choose between 0 and a told failure.
            Fault.Report(broken = error);
            host.Engine.Close(); // the window would stay black, and nothing in it could say why
        }
    }

    async Task Launch()
    {
        await ScriptLocalization.Load(host.Engine.Assets);
        if (DataStore.User.GetChosenLocalize() is var chosen && DataStore.User.GetLocalize() is var spoken && spoken != chosen)
            Fault.Note($"No font has the letters of {chosen}, so the game speaks {spoken}. {NoFontException.Good} has them, as Debian calls it.");
        var director = Director.Launch(services);
        director.Sound.LoadCommonSound().Forget(); // an error may come before the first scene that loads them
        director.Sound.TellsMissing = true;
        host.Engine.Assets.Missing = static address =>
            Fault.Report(new InvalidOperationException($"There is no picture {address}, which is to be seen.\n{Environment.StackTrace}"));
        director.Scheme.OnDeepLinkActivated(options.Link);
        // A later start that finds the folder taken ends with 0, and its link arrives here. The
        // link of this start has been handled just above.
        owner.Called += link =>
        {
            host.BringToFront();
            director.Scheme.OnDeepLinkActivated(link);
        };
        director.Scene.Begin(options.Open);
    }

    void KeepPlace()
    {
        // With a size from the options the place is left as it was, but the other preferences are
        // still saved.
        if (options.Window is null) // else it is no choice of the player's
            preferences.Set(windowPlace, $"{host.Place}");
        preferences.SaveIfPossible();
    }
}
