/*
 * Checks the recipe that Recipes makes for a bake: a hash, and the content files that the bake
 * depends on. Pairs of lambdas show which differences in code must change the hash and which must
 * not; the small types at the end exist to differ in just one respect each. Other tests change
 * files in a temporary content folder, look at what the game's own drawings depend on, and run a
 * bake that reads a file its code does not name.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Bake.Tests;

public sealed class RecipesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test and each row of data, so no test sees another's
    /// files.
    /// </summary>
    readonly Bakes _bakes = new();

    public void Dispose() => _bakes.Dispose();

    /// <summary>
    /// Only the method is handed over, not the delegate, so the recipe has to come from the code.
    /// Each call makes a new Recipes.
    /// </summary>
    Recipe Of(Delegate bake) => new Recipes(_bakes.Content, []).Of([bake.Method]);

    /// <summary>Two ways to bake, and whether they come out the same, as far as the code can tell.</summary>
    public static TheoryData<string, Func<object?>, Func<object?>, bool> Pairs => new()
    {
        { "the same under other names", () => Sum([1, 2], x => x * 3), () => Total([1, 2], y => y * 3), true },
        { "a number in a lambda", () => Sum([1, 2], x => x * 3), () => Sum([1, 2], x => x * 4), false },
        { "a number in what is called", () => Sum([1, 2], x => x * 3), () => SumFromOne([1, 2], x => x * 3), false },
        { "a constant from elsewhere", () => Math.Max(Low.Most, 2), () => Math.Max(High.Most, 2), false },
        { "a list of numbers", () => (int[])[1, 2, 3, 4, 5], () => (int[])[1, 2, 3, 4, 6], false },
        { "the start of a static field", () => Low.Table, () => High.Table, false },
        { "an override", () => Ask(new Low()), () => Ask(new High()), false },
        { "names of an enumeration", () => $"{Day.Monday}", () => $"{Tag.Montag}", false },
        { "a name that only a serialiser reads", () => JsonSerializer.Serialize(new Card(7)), () => JsonSerializer.Serialize(new Karte(7)), false },
        { "types given to a package", () => new object[0].OfType<int>(), () => new object[0].OfType<long>(), false },
        { "a deed that nobody asks for", () => new Square(() => 1).Name, () => new Square(() => 2).Name, true },
        { "a deed that is done", () => new Square(() => 1).Do(), () => new Square(() => 2).Do(), false },
    };

    /// <summary>
    /// The comparison is read from the left: whether the two hashes are equal must itself equal
    /// isSame. The name of the pair is shown when it fails.
    /// </summary>
    [Theory]
    [MemberData(nameof(Pairs))]
    public void Code_that_can_give_something_else_has_another_recipe(string what, Func<object?> one, Func<object?> other, bool isSame) =>
        Assert.True(Of(one).Hash == Of(other).Hash == isSame, what);

    [Fact]
    public void Content_counts_where_the_code_names_it_or_its_folder()
    {
        _bakes.Write("content/songs/one.txt", "la");
        _bakes.Write("content/songs/two.txt", "lo");
        // The second text names no file but begins with the folder, so every file in songs counts.
        // The third has the word without the slash, and nothing counts. The process number keeps
        // the compiler from making a constant of the text.
        Func<string> file = () => "songs/one.txt", folder = () => $"songs/{Environment.ProcessId}.txt", none = () => "songs of old";
        string Files(Delegate bake) => string.Join(' ', Of(bake).Files.Select(Path.GetFileName).Order());
        Assert.Equal(("one.txt", "one.txt two.txt", ""), (Files(file), Files(folder), Files(none)));

        // First a file that the code does not name is changed and the hash must stay, then the
        // named one is changed and it must not.
        var before = Of(file).Hash;
        _bakes.Write("content/songs/two.txt", "lu");
        Assert.Equal(before, Of(file).Hash);
        _bakes.Write("content/songs/one.txt", "li");
        Assert.NotEqual(before, Of(file).Hash);
    }

    /// <summary>Else whoever tries out a number, or words a line anew, would wait for hundreds of pictures each time.</summary>
    [Theory]
    [InlineData("faces")]
    [InlineData("title")]
    [InlineData("employees")]
    public void Tables_and_stories_leave_drawings_as_they_are(string name)
    {
        var drawings = Families.In(Content.Folder).Single(family => family.Name == name);
        var files = new Recipes(Content.Folder, []).Of([drawings.Bake.Method]).Files.Select(file => Recipes.PlaceOf(file, Content.Folder));
        Assert.All(files, file => Assert.False(file.StartsWith("tables/") || file.StartsWith("texts/stories/"), file));
    }

    [Fact]
    public void Whoever_reads_what_his_code_does_not_name_is_stopped()
    {
        // The path comes from listing the folder, so no text in the lambda names it, and the bake
        // must fail although the file exists. The test writes none itself: greeting.txt is there
        // from the start.
        var sly = new Family("sly", static output => output.Text("all", File.ReadAllText(Recipe.Allow(Directory.GetFiles(output.Content)[0]))));
        Assert.Contains("greeting.txt", Assert.Throws<AggregateException>(() => _bakes.Run(sly)).InnerException!.Message);
    }

    /// <summary>
    /// Sum and Total differ only in names and must give one hash. SumFromOne adds 1, a difference
    /// that shows only if the called method is read too.
    /// </summary>
    static int Sum(int[] numbers, Func<int, int> of) => numbers.Sum(of);
    static int Total(int[] them, Func<int, int> each) => them.Sum(each);
    static int SumFromOne(int[] numbers, Func<int, int> of) => 1 + numbers.Sum(of);
    /// <summary>
    /// The call names only Level, so the difference between Low and High lies in the override that
    /// runs.
    /// </summary>
    static int Ask(Level level) => level.Answer();

    /// <summary>
    /// Both members are 1, so only the name printed tells them apart.
    /// </summary>
    enum Day { Monday = 1 }
    enum Tag { Montag = 1 }

    /// <summary>
    /// The same 7 becomes {"n":7} here and {"m":7} with Karte. Only the attribute differs.
    /// </summary>
    sealed record Card([property: JsonPropertyName("n")] int Number);
    sealed record Karte([property: JsonPropertyName("m")] int Number);

    delegate int Deed();

    /// <summary>
    /// Name never touches the deed, so its lambda must not count. Do calls it, so it must.
    /// </summary>
    sealed record Square(Deed Deed)
    {
        public string Name => "square";
        public int Do() => Deed();
    }

    abstract class Level
    {
        public abstract int Answer();
    }

    sealed class Low : Level
    {
        /// <summary>
        /// The compiler writes a constant into the code that uses it, so the callers hold 5 and 6
        /// themselves.
        /// </summary>
        public const int Most = 5;
        /// <summary>
        /// ToUpper keeps this from being a constant: the value is set when the type is initialised,
        /// and the bake only refers to the field.
        /// </summary>
        public static readonly string Table = "one".ToUpper();
        public override int Answer() => 1;
    }

    sealed class High : Level
    {
        public const int Most = 6;
        public static readonly string Table = "two".ToUpper();
        public override int Answer() => 2;
    }
}
