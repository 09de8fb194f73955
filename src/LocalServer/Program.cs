using System.Net;
using System.Runtime.InteropServices;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;
using LocalServer;
using Host = LocalServer.Host;

const string usage = $"""
    Serves several installations of the game, each with the settings that it prints when it starts:
      LocalServer [--data DIR] [--port N] [--listen ADDRESS --certificate FILE.pfx]
    The environment may hold CERTIFICATE_PASSWORD, and a DEBUG_KEY that opens /debug to developers.
    Words after that are for an operator. They work while the server runs, and can be typed into it as well:
    {Operator.Usage}
    """;

string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "BrindlemoorServer");
int port = 41080, next = 0;
var address = IPAddress.Loopback;
X509Certificate2? certificate = null;
try
{
    for (; next + 1 < args.Length && args[next].StartsWith("--"); next += 2)
        switch (args[next])
        {
            case "--data": folder = Path.GetFullPath(args[next + 1]); break;
            case "--port": port = int.Parse(args[next + 1]); break;
            case "--listen": address = IPAddress.Parse(args[next + 1]); break;
            // The password of the file is no argument, since everybody on a computer can read those.
            case "--certificate":
                certificate = X509CertificateLoader.LoadPkcs12FromFile(args[next + 1], Environment.GetEnvironmentVariable("CERTIFICATE_PASSWORD"));
                break;
            default: throw new ArgumentException(usage);
        }
    if (next < args.Length)
    {
        using var data = Host.Open(folder);
        Console.WriteLine(Operator.Do(data, new(), args[next..]));
        return 0;
    }
}
catch (Exception error) when (error is ArgumentException or FormatException or System.Security.Cryptography.CryptographicException)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}

Host host;
try
{
    host = Host.Start(folder, new() { DebugKey = Environment.GetEnvironmentVariable("DEBUG_KEY") ?? "" }, new(address, port, certificate));
}
catch (Exception error) when (error is IOException or ArgumentException or InvalidDataException or LaterVersionException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
using var running = host;
Console.WriteLine("Put this into the settings.json of each installation:");
Console.WriteLine(
    JsonSerializer.Serialize(new { server = host.Addresses }, new JsonSerializerOptions(JsonSerializerDefaults.Web) { WriteIndented = true }));

var end = new TaskCompletionSource();
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
_ = Task.Run(() =>
{
    while (Console.ReadLine() is { } line)
        if (line.Trim() != "")
            try
            {
                Console.WriteLine(host.Operate(Split(line)));
            }
            catch (ArgumentException error)
            {
                Console.WriteLine(error.Message);
            }
});
await end.Task;
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true; // the server closes in order
    end.TrySetResult();
}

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
