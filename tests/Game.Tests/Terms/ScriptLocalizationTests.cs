/*
 * Tests how ScriptLocalization loads its tables and finds texts in them. The tables and the
 * language are static and outlive a test, so the constructor, which xUnit runs before each case,
 * sets them again. The last test loads through LateAssets instead, which holds requests back until
 * the test answers them.
 */
using Q8206;

namespace Game.Tests.Terms;

public class ScriptLocalizationTests
{
    public ScriptLocalizationTests()
    {
        ScriptLocalization.Load("English", "Common/Button_Ok\tOK\nStageName/StageName_3_2\tCorrection-Tape Pass\nFont\tSans\n");
        // The C# string holds a backslash and the letter n here, which the accessor must return as
        // a real line break.
        ScriptLocalization.Load("Korean", "Common/Button_Ok\t확인\nCommon/Header_Money\t{0:N0}\\n원\n");
        ScriptLocalization.Language = "English";
    }

    [Fact]
    public void The_catalogue_has_lost_no_term_and_holds_each_once()
    {
        Assert.InRange(ScriptTerms.All.Count, 3319, int.MaxValue);
        Assert.Equal(ScriptTerms.All.Distinct(), ScriptTerms.All);
    }

    /// <summary>
    /// Three results are told apart: a text, an empty string for a term of the catalogue that the
    /// table lacks, and null for a name outside the catalogue. StageName_3 gives null although
    /// StageName_3_2 exists.
    /// </summary>
    [Theory]
    [InlineData("StageName", "StageName_3_2", "Correction-Tape Pass")]
    [InlineData("StageName", "StageName_3", null)]
    [InlineData("Default", "Font", "Sans")]
    [InlineData("Common", "Font", null)]
    [InlineData("ItemName", "ItemName_10006", "")]
    [InlineData("ItemName", "ItemName_999", null)]
    [InlineData("ErrorMessageList", "ErrorMessageList_10000", null)]
    [InlineData("Cooperation", "Mission_Name_Tamsolin09", "")]
    [InlineData("Cooperation", "Mission_Name_Tamsolin11", null)]
    [InlineData("SkillDetail", "SkillDetail_5_1", null)]
    [InlineData("WorkerFullName", "WorkerFullName_20_160", "")]
    [InlineData("WorkerFullName", "WorkerFullName_20_1", null)]
    public void A_composed_name_has_a_text_only_when_the_catalogue_has_it(string category, string term, string? text) =>
        Assert.Equal(text, ScriptLocalization.Find(category, term));

    [Fact]
    public void Accessors_follow_the_language_and_leave_placeholders_alone()
    {
        Assert.Equal("OK", ScriptLocalization.Common.Button_Ok);
        ScriptLocalization.Language = "Korean";
        Assert.Equal("확인", ScriptLocalization.Common.Button_Ok);
        Assert.Equal("{0:N0}\n원", ScriptLocalization.Common.Header_Money);
        Assert.Equal("", ScriptLocalization.Font);
    }

    [Fact]
    public void Loading_is_done_when_every_language_has_answered_even_without_a_table()
    {
        var assets = new LateAssets();
        var loading = ScriptLocalization.Load(assets);

        // The requests must have been made before this loop, since one added during it would make
        // the foreach throw.
        foreach (var (address, answer) in assets.Waiting)
        {
            Assert.False(loading.IsCompleted);
            answer(address == "Texts/English.txt" ? "Common/Button_Ok\tAll right\n" : null);
        }

        Assert.True(loading.IsCompleted);
        Assert.Equal("All right", ScriptLocalization.Common.Button_Ok);
        ScriptLocalization.Language = "Korean";
        // The constructor had loaded a Korean text for this button; the null answer leaves it
        // empty.
        Assert.Equal("", ScriptLocalization.Common.Button_Ok);
    }

    sealed class LateAssets : IAssets
    {
        public List<(string Address, Action<string?> Answer)> Waiting { get; } = [];

        public bool IsLoading => Waiting.Count > 0;

        public Picture? Find(string address) => null;

        public Task<T?> Load<T>(string address) where T : class
        {
            var loaded = new TaskCompletionSource<T?>();
            // The detour over object is needed because the compiler knows no conversion from
            // string to an unconstrained class T.
            Waiting.Add((address, text => loaded.SetResult((T?)(object?)text)));
            return loaded.Task;
        }
    }
}
