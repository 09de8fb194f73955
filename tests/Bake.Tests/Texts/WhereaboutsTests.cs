/*
 * Tests how Whereabouts.Find puts a place before a fault, by looking in the content folder for the
 * quoted word or the row of the named id. The fault stays as it is when nothing is found, when the
 * word stands in too many places, or when it begins with a place already.
 */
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
    [InlineData("clip.txt:1: \"redd\" again.", "clip.txt:1: \"redd\" again.")]
    [InlineData("Character (4, 1) and 4 more: Grade is high.", "employees.txt:2: Character (4, 1) and 4 more: Grade is high.")]
    [InlineData("Character (5, 1): Grade is high.", "Character (5, 1): Grade is high.")] // made by a rule
    public void A_fault_begins_with_the_places_of_the_word_that_it_quotes(string fault, string told)
    {
        Directory.CreateDirectory(Path.Combine(_content, "tables"));
        File.WriteAllText(Path.Combine(_content, "tables/employees.txt"), "Id  Grade\n4   9\n40  1\n");
        File.WriteAllText(Path.Combine(_content, "clip.txt"), "# redder own\n.redd O0 0 30\nart baer\nown\nown\nown\n");
        Assert.Equal(told, Whereabouts.Find(fault, _content));
    }
}
