using Bake.Checks;

public sealed class WhereaboutsTests : IDisposable
{
    readonly string _content = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_content, recursive: true);

    [Theory]
    [InlineData("There is no colour \"redd\".", "clip.txt:2: There is no colour \"redd\".")]
    [InlineData("The given key 'baer' was not present.", "clip.txt:3: The given key 'baer' was not present.")]
    [InlineData("The same key has already been added. Key: baer", "clip.txt:3: The same key has already been added. Key: baer")]
    [InlineData("There is no colour \"own\".", "There is no colour \"own\".")] // everywhere
    [InlineData("maps/clip.txt(1): \"redd\" again.", "maps/clip.txt(1): \"redd\" again.")]
    public void A_fault_begins_with_the_places_of_the_word_that_it_quotes(string fault, string told)
    {
        File.WriteAllText(Path.Combine(_content, "clip.txt"), "# redder own\n.redd O0 0 30\nart baer\nown\nown\nown\n");
        Assert.Equal(told, Whereabouts.Find(fault, _content));
    }
}
