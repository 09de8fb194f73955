/*
 * Turns the command line into the folder, the door and the operator's words that the program
 * starts with. Read walks the leading pairs of option and value and has Open load a certificate on
 * the way; OwnPlace is asked only afterwards, and only when no folder was named. What these
 * methods reject leaves as an ArgumentException, whose message the program prints before it ends
 * with code 2. If words remain after the options, the program carries them out once and starts no
 * server.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace LocalServer;

/// <summary>How the server is started by itself, instead of by a game.</summary>
/// <param name="Words">What an operator asks of it. Then nobody is served.</param>
sealed record Options(string Folder, Door Door, string[] Words)
{
    /// <summary>
    /// A const can take in only other constant strings, so Operator.Usage and Host.FileName have to
    /// stay const as well.
    /// </summary>
    public const string Usage = $"""
        Serves several installations of the game, each with the settings that it prints when it starts:
          dotnet run --project src/LocalServer -- [--data DIR] [--port N] [--listen ADDRESS --certificate FILE.pfx [--name NAME]]
        Other computers are served only over HTTPS. The certificate's password stands in CERTIFICATE_PASSWORD. Where it names no single computer,
        NAME is what the others call this one. A DEBUG_KEY in the environment opens /debug to developers.
        Left in the background, it wants nohup in front: without it the system stops it as soon as it would read what you type.
        So that nobody fills the disk, each address can begin 800 companies and sign-ins a day, and no save can be larger than 256 KB.

        Words after that are for an operator. They work while the server runs, and can be typed into it as well:
        {Operator.Usage}
        All companies lie in {Host.FileName}, in ~/.local/share/BrindlemoorServer or wherever --data says. For ~/.local/share,
        Windows has %LOCALAPPDATA%, and macOS ~/Library/Application Support.
        To restore a copy: stop the server, put the copy in the place of {Host.FileName}, and delete {Host.FileName}-wal and {Host.FileName}-shm.
        Companies that were founded or have moved since the copy was made get a new ID at their next start, and have to be linked again.
        """;

    /// <exception cref="ArgumentException">The words make no sense; the message says why.</exception>
    public static Options Read(string[] args)
    {
        string folder = "", name = "";
        int port = 41080, next = 0;
        var address = IPAddress.Loopback;
        X509Certificate2? certificate = null;
        // Each round uses up an option and its value, and the first argument without "--" in its
        // place ends the walk. With "--port 5000 list", next goes from 0 to 2 and args[2..] leaves
        // "list" for the operator. An option given twice keeps its last value.
        for (; next < args.Length && args[next].StartsWith("--"); next += 2)
        {
            string value = next + 1 < args.Length ? args[next + 1] : throw new ArgumentException($"{args[next]} wants a value");
            switch (args[next])
            {
                case "--data": folder = Path.GetFullPath(value); break;
                // Parsing as ushort also checks the range: 65535 passes, while 70000 and -1 are
                // refused.
                case "--port": port = ushort.TryParse(value, out ushort number) ? number : throw new ArgumentException($"{value} is no port"); break;
                case "--listen":
                    address = IPAddress.TryParse(value, out var parsed) ? parsed : throw new ArgumentException($"{value} is no address such as 192.168.1.5");
                    break;
                // Has to stand before the case below, which has the same label and would otherwise
                // take missing files too. The full path in the message shows where a relative name
                // was looked for.
                case "--certificate" when !File.Exists(value): throw new ArgumentException($"There is no file {Path.GetFullPath(value)}");
                case "--certificate": certificate = Open(value); break;
                case "--name": name = value; break;
                case var other: throw new ArgumentException($"What is {other}? See --help");
            }
        }
        return new(folder != "" ? folder : Path.Combine(OwnPlace(), "BrindlemoorServer"), new(address, port, certificate, name), args[next..]);
    }

    /// <summary>Its password is no argument, since everybody on a computer can read those.</summary>
    static X509Certificate2 Open(string certificate)
    {
        try
        {
            // Without the variable the password is null, and the file is opened as one that has
            // none.
            var opened = X509CertificateLoader.LoadPkcs12FromFile(certificate, Environment.GetEnvironmentVariable("CERTIFICATE_PASSWORD"));
            return opened.HasPrivateKey ? opened : throw new ArgumentException($"{certificate} does not contain the certificate's key");
        }
        catch (CryptographicException error)
        {
            // The program has no sentence for a CryptographicException, so a wrong password or a
            // broken file is turned into the kind of error that it reports and ends on.
            throw new ArgumentException($"{certificate} does not open as a PFX file: {error.Message}", error);
        }
    }

    /// <summary>Also where nothing has made the folder yet, which must not lead to the one that the server was started in.</summary>
    static string OwnPlace() =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } own
        ? own : throw new ArgumentException("You have no folder of your own here: name one with --data");
}
