/*
 * Checks the terms that Define puts together from enum values. The constructor loads a language in
 * which each key translates to itself, so an expected name is simply the key that was looked up.
 */
using Q8206;
using Q8206.Definition;

namespace Game.Tests.Definitions;

/// <summary>Names that are put together must meet terms that exist. Here each term's text is its own key.</summary>
public class TermTests : IDisposable
{
    /// <summary>
    /// Read before the constructor's body switches the language, which is static, so that Dispose
    /// can put it back for other tests.
    /// </summary>
    private readonly string _language = ScriptLocalization.Language;

    public TermTests()
    {
        ScriptLocalization.Load("Keys", string.Join('\n', ScriptTerms.All.Select(key => $"{key}\t{key}")));
        ScriptLocalization.Language = "Keys";
    }

    public void Dispose() => ScriptLocalization.Language = _language;

    /// <summary>
    /// The pixel variants share the name of their speaker. None and a number outside the enum give
    /// no name.
    /// </summary>
    [Theory]
    [InlineData(ScenarioTalker.Devil_Pixel, "Common/ScenarioTalker_Devil")]
    [InlineData(ScenarioTalker.Chara1_Pixel, "CharaNickName/CharaNickName_1")]
    [InlineData(ScenarioTalker.Chara20, "CharaNickName/CharaNickName_20")]
    [InlineData(ScenarioTalker.None, "")]
    [InlineData((ScenarioTalker)55, "")]
    public void Speakers_have_names(ScenarioTalker talker, string term) => Assert.Equal(term, Define.GetTalkerName(talker));

    /// <summary>
    /// The regional variant uses the terms without its suffix, and an app may have a mission but no
    /// name. Mission 5 is written with two digits, 05.
    /// </summary>
    [Theory]
    [InlineData(CooperationAppli.TamsolinTW, "Cooperation/Appli_Tamsolin", "Cooperation/Mission_Desc_Tamsolin05")]
    [InlineData(CooperationAppli.Brindle, "", "Cooperation/Mission_Desc_Brindlemoor05")]
    [InlineData(CooperationAppli.None, "", "")]
    public void Apps_have_names_and_missions(CooperationAppli appli, string name, string mission) =>
        Assert.Equal((name, mission), (Define.GetAppliName(appli), Define.GetMissionDescription(appli, 5)));

    [Fact]
    public void Every_title_speaker_and_buff_of_the_board_has_a_term()
    {
        // GetValues sorts by value, so the range leaves out the lowest one.
        Assert.All(Enum.GetValues<CompanyStatus>()[1..], status => Assert.Equal($"Define/CompanyStatus_{(int)status}", Define.StatusName(status)));
        Assert.All(Enum.GetValues<ScenarioTalker>()[1..], talker => Assert.NotEqual("", Define.GetTalkerName(talker)));
        // Exactly these three have no name. A new buff without a term lengthens the list and fails
        // here.
        Assert.Equal(
            [BuffType.None, BuffType.ExactlyStop, BuffType.Continue],
            Enum.GetValues<BuffType>().Where(buff => Define.GetBuffName(buff) == ""));
    }
}
