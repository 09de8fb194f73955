/*
 * Tests when LatePacks.Await waits for a pack: while somebody holds the turn file open for
 * himself, a missing address is waited for, and without such a holder the answer is null.
 */
namespace Stage.Tests;

public sealed class LatePacksTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("late").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    void Bake(string address) => Pack.Write(Path.Combine(_folder, address + ".pack"), "", [], new Dictionary<string, byte[]> { [address] = [7] },
        new Dictionary<string, PackedPicture>());

    [Fact]
    public async Task What_is_still_being_baked_is_waited_for_and_what_never_comes_is_not()
    {
        var packs = new LatePacks(_folder);
        Bake("early");
        Assert.Null(packs.Await("late"));

        Task<(Pack Pack, PackedFile File)?> late, never;
        // Closing this stream leaves the file on disk, so it is the lock and not the file's
        // presence that keeps "never" waiting until the block ends.
        using (new FileStream(Path.Combine(_folder, Pack.Turn), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        {
            never = Task.Run(() => packs.Await("never"));
            late = Task.Run(() => packs.Await("late"));
            await Task.Delay(250);
            Assert.False(late.IsCompleted || never.IsCompleted);
            Bake("late");
            Assert.True(await late is (var pack, var file) && pack.Read(file) is [7]);
            Assert.False(never.IsCompleted);
        }
        Assert.Null(await never);
    }
}
