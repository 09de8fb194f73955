using System.Diagnostics;
using System.Text.RegularExpressions;
using Q8206.Network;
using Q8206.Title;

namespace Game.Tests.Server;

/// <summary>For tests with the real server, which runs beside the game.</summary>
public abstract class ServerTest : GameTest
{
    protected const string DebugKey = "a key for developers";

    readonly string _folder = Directory.CreateTempSubdirectory("server").FullName;

    /// <summary>The server's database.</summary>
    protected string Memory => Path.Combine(_folder, LocalServer.Host.FileName);

    protected LocalServer.Host Server { get; }

    /// <summary>How far the server's clock is ahead.</summary>
    protected TimeSpan Ahead { get; set; }

    sealed class Clock(ServerTest test) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + test.Ahead;
    }

    /// <param name="transport">Sends the requests; over a real connection unless set.</param>
    /// <param name="assets">The game's own assets, for tests of whole scenes.</param>
    protected ServerTest(ITransport? transport = null, IAssets? assets = null) : base(assets)
    {
        RestClient.Transport = transport ?? new HttpTransport();
        Server = LocalServer.Host.Start(_folder, new() { WritesLetters = false, DebugKey = DebugKey, Time = new Clock(this) });
        var at = Server.Addresses;
        ServerConfig.Find = () => Task.FromResult(
            new ServerSettings(at.InvokeUrl, at.CooperationInvokeUrl, at.OAuth2Url, at.PageUrl, at.ApiKey, at.CooperationApiKey, at.OAuth2ClientId));
        Director.Scene.ChangeScene(SceneName.OfficeTop, false);
        Step(5);
    }

    public override void Dispose()
    {
        base.Dispose();
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Waits for a request. The game's clock stands still meanwhile.</summary>
    protected T Await<T>(Task<T> request)
    {
        for (long asked = Stopwatch.GetTimestamp(); !request.IsCompleted && Stopwatch.GetElapsedTime(asked).TotalSeconds < 300;)
            if (!Engine.Receive())
                Step();
        Assert.True(request.IsCompleted, "no answer");
        return request.Result;
    }

    /// <summary>Deletes the company on this device, and creates a new one.</summary>
    protected void Found(string name)
    {
        DataStore.DeleteAllFiles();
        Director.Common.Init();
        TitleConnection.Found(Await(UserRestClient.CreateUser(name, Failure.Leaves)).ResultData!, name);
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
    }

    /// <summary>
    /// Opens a scene. The test runner's own synchronisation context is replaced, as it would continue the scene's tasks on other threads.
    /// </summary>
    protected void Open(SceneName scene)
    {
        TakeThread();
        Director.Scene.ChangeScene(scene, true);
        Step(5);
    }

    /// <summary>Lets the game run until a node can be seen.</summary>
    protected T See<T>(Func<T, bool>? isIt = null) where T : Node
    {
        T? Shown(Node parent) => parent.Children.Reverse().Where(child => child.IsActive)
            .Select(child => child is T found && isIt?.Invoke(found) != false ? found : Shown(child)).FirstOrDefault(found => found != null);
        for (int i = 0; i < 5000; i++)
        {
            if (Engine.Receive())
                Thread.Sleep(1); // gives the server some time
            else
                Step();
            if (Shown(Engine.Canvas) is { } found && !Engine.Pointers.Cover.IsOn)
                return found;
        }
        throw new Xunit.Sdk.XunitException($"no {typeof(T).Name}");
    }

    protected void Press<T>(string name) where T : DialogBase
    {
        var dialog = See<T>();
        Tap(See<ButtonBase>(button => button.Name == name && button.Above<T>() == dialog).WorldPosition);
        Step(30);
    }

    /// <summary>Until then nothing can be pressed.</summary>
    protected void AwaitAnswers()
    {
        while (Engine.Receive())
            Thread.Sleep(1);
        Step(2);
    }

    /// <summary>What the page has given players to write down.</summary>
    readonly Dictionary<(string Name, bool IsApple), string> _notes = [];

    /// <summary>
    /// Signs in as the player would in a browser: opens the page that the game asked for, chooses a name, and follows the page back to the game.
    /// Answers with the text of the last page.
    /// </summary>
    /// <param name="back">How many pages the game has opened after the one to be used.</param>
    protected string SignInAs(string name, int back = 0)
    {
        AwaitAnswers(); // the game asks the server before it opens the page
        var desktop = (NoDesktop)Engine.Desktop;
        using var browser = new HttpClient();
        var address = desktop.Browsed[^(1 + back)];
        var who = (name, address.Query.Contains("Apple"));
        if (!_notes.ContainsKey(who))
            _notes[who] = Regex.Match(Submit(new("new", "yes")), "([A-Z0-9]{4}-){2}[A-Z0-9]{4}").Value;
        string last = Submit(new("password", _notes[who]));
        Step(2);
        return System.Net.WebUtility.HtmlDecode(last).Replace("<br>", "\n");

        string Submit(KeyValuePair<string, string> field) => Await(Task.Run(async () =>
        {
            var page = await browser.PostAsync(address, new FormUrlEncodedContent([new("name", name), field]));
            return await page.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
        }));
    }
}
