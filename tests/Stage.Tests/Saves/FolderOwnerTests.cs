using System.Text;
using Stage.Saves;

public class FolderOwnerTests : StageTest
{
    [Fact]
    public void A_second_process_hands_over_its_link_and_gets_nothing()
    {
        var folder = Directory.CreateTempSubdirectory("owner").FullName;
        var calls = new List<string>();
        using (var first = FolderOwner.Claim(folder)!)
        {
            first.Called += calls.Add;
            Assert.Null(FolderOwner.Claim(folder, "game://oauth2?code=社長"));
            string again = OperatingSystem.IsWindows() ? folder.ToUpperInvariant() // which leaves links to administrators
                : Directory.CreateSymbolicLink(folder + "-link", folder).FullName;
            Assert.Null(FolderOwner.Claim(again + "/"));
            File.Delete(folder + "-link");
            Assert.Empty(calls);
            Step(); // On the game's thread.
            Assert.Equal(["game://oauth2?code=社長", ""], calls);

            // A name that is still being written, or found no room on the disk, is none.
            var (nameFile, name) = (Path.Combine(folder, "lock.name"), File.ReadAllText(Path.Combine(folder, "lock.name")));
            File.WriteAllText(nameFile, "");
            var written = Task.Delay(300).ContinueWith(_ => File.WriteAllText(nameFile, name));
            Assert.Null(FolderOwner.Claim(folder, "unfinished"));
            SpinWait.SpinUntil(() => written.IsCompleted); // whoever has written need not have closed the file

            // Windows lets nobody read what somebody writes.
            var writing = new FileStream(nameFile, FileMode.Create, FileAccess.Write, FileShare.None);
            written = Task.Delay(300).ContinueWith(_ =>
            {
                using (writing)
                    writing.Write(Encoding.UTF8.GetBytes(name));
            });
            Assert.Null(FolderOwner.Claim(folder, "unreadable"));
            SpinWait.SpinUntil(() => written.IsCompleted);
            Step();
            Assert.Equal(["unfinished", "unreadable"], calls[2..]);

            // Its window comes to the front where nobody sees it from here.
            var taken = Assert.Throws<FolderTakenException>(() => FolderOwner.Claim(folder, display: ":7"));
            Assert.Contains($"process {Environment.ProcessId}", taken.Message);
        }
        using var next = FolderOwner.Claim(folder);
        Assert.NotNull(next);
        File.WriteAllText(Path.Combine(folder, "lock.name"), "nobody"); // as if it hung
        Assert.Throws<FolderTakenException>(() => FolderOwner.Claim(folder));
        next.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_disk_that_refuses_is_no_other_process()
    {
        if (!OperatingSystem.IsLinux())
            return; // which lets nobody write to a running program
        var folder = Directory.CreateTempSubdirectory("owner").FullName;
        File.CreateSymbolicLink(Path.Combine(folder, "lock"), Environment.ProcessPath!);
        Assert.IsNotType<FolderTakenException>(Record.Exception(() => FolderOwner.Claim(folder)));
        Directory.Delete(folder, recursive: true);
    }
}
