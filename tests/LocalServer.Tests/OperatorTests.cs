/*
 * Checks what an operator relies on outside the game: the address derived from a certificate,
 * backups made while the server runs, and the rule that orders need a folder a server has used.
 * The backup test sends its orders through the running Server and then opens the copy as a folder
 * of its own; the folder test works with Host alone, beside the inherited server.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using LocalServer.State;

namespace LocalServer.Tests;

public class OperatorTests : ServerTest
{
    [Theory] // what the certificate names, what the operator says, and where games find the server
    [InlineData("DNS:dice.example", "", "https://dice.example")]
    [InlineData("IP:127.0.0.1", "", "https://127.0.0.1")]
    [InlineData("DNS:*.home", "dice.home", "https://dice.home")]
    [InlineData("DNS:*.home", "", null)]
    public void The_settings_name_a_computer_for_which_the_certificate_vouches(string known, string name, string? root)
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=Home", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        if (known.Split(':') is ["DNS", var dns])
            names.AddDnsName(dns);
        else
            names.AddIpAddress(IPAddress.Parse(known[3..]));
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        var door = new Door(IPAddress.Loopback, 0, certificate, name);
        // The door itself can be built either way; the complaint comes when Root is read. A
        // wildcard such as *.home names no single computer, so without the operator's name there
        // is no address to give.
        if (root is null)
            Assert.Throws<ArgumentException>(() => door.Root);
        else
            Assert.Equal(root, door.Root);
    }

    [Fact]
    public async Task A_copy_made_while_people_play_holds_all_that_they_have()
    {
        await Found("Yorozu");
        string copies = Directory.CreateTempSubdirectory("copies").FullName, copy = Path.Combine(copies, Host.FileName);
        // Leaves behind what an interrupted backup would: the unfinished file, its journal and its
        // lock. The next backup has to clear away all three.
        foreach (string part in (string[])["", "-journal", ".lock"])
            File.WriteAllText(Path.Combine(copies, "yesterday.unfinished") + part, "killed half-way");
        // This copy is still being written, so the sweep must spare it, unlike yesterday's.
        using (var written = new UnfinishedCopy(Path.Combine(copies, "another")))
        {
            File.WriteAllText(written.Path, "half of it");
            Exception? Copy() => Record.Exception(() => Server.Operate("backup", copy));
            // Four backups race for one target. Exactly one returns no exception, and the others
            // must fail with an error that says why.
            var errors = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => Task.Run(Copy)));
            Assert.Single(errors, error => error is null);
            Assert.All(errors.OfType<Exception>(), static error => Assert.Matches("exists|being used", error.Message)); // whoever comes too late
            Assert.Equal("half of it", File.ReadAllText(written.Path));
        }
        // Disposing the unfinished copy has removed it as well, so only the finished backup
        // remains.
        Assert.Equal([copy], Directory.GetFiles(copies));
        Assert.Throws<ArgumentException>(() => Server.Operate("backup", copy)); // never over an older one
        // The backup carries the name the server looks for, so its folder opens like a server's
        // own. It is closed again before the folder is deleted.
        using (var restored = Host.OpenUsed(copies))
            Assert.Contains("Yorozu", Operator.Do(restored, new(), ["accounts"]));
        Directory.Delete(copies, true);
    }

    [Fact]
    public void Orders_want_a_folder_in_which_a_server_has_run()
    {
        // OpenUsed must refuse a missing folder without creating it, and also one that was merely
        // opened. Only Start makes it count as used.
        string folder = Path.Combine(Folder, "another");
        Assert.Throws<ArgumentException>(() => Host.OpenUsed(folder));
        Assert.False(Directory.Exists(folder));
        Host.Open(folder).Dispose(); // as a first start leaves it that is killed
        Assert.Throws<ArgumentException>(() => Host.OpenUsed(folder));
        Host.Start(folder).Dispose();
        Host.OpenUsed(folder).Dispose();
    }
}
