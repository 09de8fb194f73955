using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using LocalServer;
using LocalServer.Services;
using Microsoft.Data.Sqlite;
using Host = LocalServer.Host;

if (OperatingSystem.IsWindows()) // its consoles know only the letters of their own country, unless they are asked for more
{
    Console.OutputEncoding = Encoding.UTF8;
    // Most versions lose letters that are typed as UTF-8.
    Console.InputEncoding = Console.IsInputRedirected ? Encoding.UTF8 : Encoding.Unicode;
}
if (args is ["--help" or "-h" or "help", ..])
{
    Console.WriteLine(Options.Usage);
    return 0;
}
HashSet<string> complaints = [];
long hour = 0;
Host host;
try
{
    var options = Options.Read(args);
    if (options.Words.Length > 0)
    {
        using var data = Host.OpenUsed(options.Folder);
        Console.WriteLine(Operator.Do(data, new(), options.Words));
        return 0;
    }
    Say(Console.Error, $"Opening {options.Folder}. After an update of the server this can take some minutes.");
    host = Start(options);
}
catch (Exception error) when (WhyOf(error) is { } why)
{
    Say(Console.Error, why);
    return error is ArgumentException ? 2 : 1;
}
using var running = host;
Say(Console.Out, "Put this into the settings.json of each installation:");
Say(Console.Out,
    JsonSerializer.Serialize(new { server = host.Addresses }, new JsonSerializerOptions(JsonSerializerDefaults.Web) { WriteIndented = true }));
if (Letters.Fault != "")
    Say(Console.Error, $"{Letters.Fault}\nUntil that is mended, the server sends no letters of its own.");
if (Operator.ToDo(host.Data) is { Length: > 0 } toDo)
    Say(Console.Out, toDo);

var end = new TaskCompletionSource();
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
_ = Task.Run(() =>
{
    while (Console.ReadLine() is { } line)
        if (line.Trim() != "")
            Say(Console.Out, Obey(Split(line)));
});
await end.Task;
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true; // the server closes in order
    end.TrySetResult();
}

// On a full disk it waits for room: nobody may be there to start it again.
Host Start(Options options)
{
    var rules = new Rules { DebugKey = Environment.GetEnvironmentVariable("DEBUG_KEY") ?? "", OnFault = Complain };
    while (true)
        try
        {
            return Host.Start(options.Folder, rules, options.Door);
        }
        catch (SqliteException error) when (Host.IsDiskFull(error))
        {
            Complain(error);
            Thread.Sleep(TimeSpan.FromSeconds(5));
        }
}

// The output may lie on a disk that is full, or be closed, and the server runs all the same.
static void Say(TextWriter to, string text)
{
    try
    {
        to.WriteLine(text);
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
    }
}

// While something is wrong, every request may fail for the same reason: the operator reads each once an hour.
void Complain(Exception error)
{
    string why = (error.InnerException ?? error) is SqliteException sql && WhyOf(sql) is { } known ? known
        : error.InnerException is null ? error.Message : $"{error}";
    lock (complaints)
    {
        if (hour != (hour = Environment.TickCount64 / 3_600_000))
            complaints.Clear();
        if (complaints.Add(why))
            Task.Run(() => Say(Console.Error, $"{DateTimeOffset.Now:u} {why}")); // whoever marks text in a terminal may hold it up for hours
    }
}

// Whatever goes wrong, the next line may go well.
string Obey(string[] words)
{
    try
    {
        return host.Operate(words);
    }
    catch (Exception error)
    {
        return WhyOf(error) ?? error.ToString();
    }
}

// What an operator can do something about, in a sentence; nothing for faults of the server's own.
static string? WhyOf(Exception error) => error switch
{
    SqliteException sql when Host.IsDiskFull(sql) => "The disk is full.",
    SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB } =>
        $"{Host.FileName} is damaged, or something else. --help tells how to restore a copy.",
    SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_BUSY } =>
        $"Another server is at work with {Host.FileName}. If it is an earlier version, end it and start this one.",
    SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CANTOPEN or SQLitePCL.raw.SQLITE_READONLY } => $"{Host.FileName} cannot be written there.",
    InvalidDataException => $"{error.Message}\n--help tells how to restore a copy.",
    ArgumentException or IOException or UnauthorizedAccessException or LaterVersionException => error.Message,
    _ => null,
};

// Words in quotes may hold blanks.
static string[] Split(string line)
{
    List<string> words = [];
    var word = new StringBuilder();
    bool isQuoted = false, isWord = false;
    foreach (char c in line + " ")
        if (c == '"')
            (isQuoted, isWord) = (!isQuoted, true);
        else if (isQuoted || !char.IsWhiteSpace(c))
        {
            word.Append(c);
            isWord = true;
        }
        else if (isWord)
        {
            words.Add(word.ToString());
            word.Clear();
            isWord = false;
        }
    return [.. words];
}
