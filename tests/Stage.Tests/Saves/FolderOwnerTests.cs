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
            Assert.Null(FolderOwner.Claim(folder));
            Assert.Empty(calls);
            Step(); // On the game's thread.
            Assert.Equal(["game://oauth2?code=社長", ""], calls);
        }
        using var next = FolderOwner.Claim(folder);
        Assert.NotNull(next);
        next.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
