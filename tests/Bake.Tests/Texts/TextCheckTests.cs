/*
 * Tests how text files become tables and how their faults are told. Each test writes small files
 * into a temporary folder, then lets TextTables.Table expand them for one language, or TextCheck
 * name what is wrong with them. xUnit makes a new object for each test case, so the two files of
 * the constructor are there every time and nothing of an earlier case is left. The last test
 * checks the real texts instead.
 */
using Bake.Texts;

namespace Bake.Tests.Texts;

public sealed class TextCheckTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("texts").FullName;

    public TextCheckTests()
    {
        // The words between the bars go to the terms of a run in order: in English, Equip_1 gets
        // Office and Equip_2 gets Fine.
        Write("lists.txt", "grade\n  ja 備品の|上等な\n  en Office|Fine\n  ko 비품|고급\n  tw 備品|上等\n  cn 备品|上等\n");
        // Header_Year is left out on purpose, as a case below expects its placeholder to be
        // unknown.
        Write("placeholders.txt", "Common/Header_Money {0} amount\n");
    }

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void A_rule_gives_each_term_of_a_run_its_words()
    {
        Write("Equip.txt", "# rulers\nEquip_1..2\n  ja [grade]定規\n  en [grade] Ruler\n  ko [grade] 자\n  tw [grade]尺\n  cn [grade]尺\n");
        // A cell is chosen by the number that ends the term, not by the term's place in the line:
        // SkillDetail_2_3 is the fourth term here and still takes the third cell, 140. The
        // brackets around a lone number, [1], stay as they are.
        Write("SkillDetail.txt", "SkillDetail_1_1..3 SkillDetail_2_3\n  all [100|120|140]%\\n[1]\n");

        var sources = new TextSources(_folder);

        Assert.Equal(
            "Equip/Equip_1\tOffice Ruler\nEquip/Equip_2\tFine Ruler\n" +
            "SkillDetail/SkillDetail_1_1\t100%\\n[1]\nSkillDetail/SkillDetail_1_2\t120%\\n[1]\n" +
            "SkillDetail/SkillDetail_1_3\t140%\\n[1]\nSkillDetail/SkillDetail_2_3\t140%\\n[1]\n",
            TextTables.Table(sources, "en"));
        Assert.Equal("Equip/Equip_2\t고급 자", TextTables.Table(sources, "ko").Split('\n')[1]);
    }

    [Theory]
    [InlineData("速い。対竜 攻撃+{0:0.#}%。", "速い。|対竜 攻撃+{0:0.#}%|。")]
    [InlineData("Advised Lv {0} ({1})", "Advised |Lv {0}| ({1})")]
    [InlineData("多一顆骰子5回合內有效", "多一顆骰子|5回合|內有效")]
    public void What_is_read_in_one_piece_is_marked(string text, string marked)
    {
        // The word "all" gives the text to all languages, so the ja table serves for Chinese and
        // English samples too. Label.Bond becomes a bar to make the seams comparable: 5回合 has one
        // on either side.
        Write("Common.txt", $"Button_Ok\n  all {text}\n");
        Assert.Equal($"Common/Button_Ok\t{marked}\n", TextTables.Table(new(_folder), "ja").Replace(Label.Bond, '|'));
    }

    [Theory]
    [InlineData("Common", "Button_Ok", "OK", "OK", null)]
    [InlineData("Common", "Button_Ok  ", "OK ", "OK", null)]
    [InlineData("Common", "Cancel\nButton_Ok", "OK", "OK", "Common.txt:1: Common/Cancel in ja, en, ko, tw, cn has no text")]
    [InlineData("Common", "Button_Okay", "OK", "OK", "Common.txt:1: Common/Button_Okay is no term of catalogue.txt")]
    [InlineData("Common", "Button_Ok Button_Ok", "OK", "OK", "Common.txt:1: Common/Button_Ok stands in Common.txt:1 already")]
    [InlineData("Common", "Button_Ok", "OK", "", "Common.txt:1: Common/Button_Ok in en has no text")]
    [InlineData("Common", "Button_Ok", "OK", "OK\n  en Okay", "Common.txt:4: \"en Okay\" is no text of a new language.")]
    [InlineData("Common", "Button_Ok", "OK", "OK\n  jp OK", "Common.txt:4: \"jp OK\" is no text of a new language.")]
    [InlineData("Common", "Button_Ok", "OK", "Yes, by all means",
        "Common.txt:1: Common/Button_Ok in en has 17 characters, a button at most 14: Yes, by all means")]
    [InlineData("Common", "Header_Money", "{0:N0}", "{0:N0}", null)]
    [InlineData("Common", "Header_Money", "{0:N0}", "money", "Common.txt:1: Common/Header_Money in en has other placeholders than the rest: money")]
    [InlineData("Common", "Header_Money", "{0:N0}", "{0:N0", "Common.txt:1: Common/Header_Money in en has a broken placeholder: {0:N0")]
    [InlineData("Common", "Header_Year", "{0}", "{0}",
        "Common.txt:1: Common/Header_Year in ja, en, ko, tw, cn has a placeholder that placeholders.txt does not know: {0}")]
    [InlineData("Equip", "Equip_1", "定規", "[grad] Ruler", "Equip.txt:1: Equip/Equip_1 in en names a list or a cell that does not exist: [grad] Ruler")]
    public void A_planted_fault_is_named(string category, string term, string others, string english, string? fault)
    {
        Write($"{category}.txt", $"{term}\n  ja {others}\n  en {english}\n  ko {others}\n  tw {others}\n  cn {others}\n");

        // The folder has a single file of terms, so the rest of the catalogue is without text;
        // those complaints are dropped, or the cases without a fault would fail.
        var faults = TextCheck.Faults(_folder).Where(line => !line.StartsWith("catalogue.txt")).ToList();

        if (fault == null)
            Assert.Empty(faults);
        else
            Assert.Contains(fault, faults);
    }

    [Fact]
    public void A_missing_term_is_named()
    {
        // Stops one short of Tutorial_175, which must then be named. Font has no file at all.
        Write("Tutorial.txt", "Tutorial_1..174\n  all !\n");

        var faults = TextCheck.Faults(_folder).ToList();

        Assert.Contains("catalogue.txt: Font has no text", faults);
        Assert.Contains("catalogue.txt: Tutorial/Tutorial_175 has no text", faults);
    }

    const string Tea = "welcome\n  all Tea | Please.\n", Help = "page help\n  all Help\nstamina\n  all Tea? | Please.\n";

    /// <summary>The server and the game read them in the same way.</summary>
    [Theory]
    [InlineData(Tea, Help, null)]
    [InlineData("# tea \r\n\r\nwelcome  seals=1 \t\r\n\tja\tお茶 | どうぞ。 \r\n  en  Tea | Please.\t\n \n  ko 차 | 드세요.\n tw 茶 | 請。\n  cn 茶 | 请。", Help, null)]
    [InlineData("welcome\n  jp お茶 | どうぞ。\n", Help, "letters.txt:2: \"jp お茶 | どうぞ。\" is no text of a new language.")]
    [InlineData("# tea\nwelcome\n  ja お茶 | どうぞ。\n  en Tea | Please.\n  ko\n", Help, "letters.txt:2: \"welcome\" has no text in ko, tw, cn")]
    [InlineData("welcome\n  all Tea\n", Help, "letters.txt:1: \"welcome\" has no title and text, parted by \" | \": Tea")]
    [InlineData("ranke 5\n  all Tea | Please.\n", Help, "letters.txt:1: \"ranke 5\" begins with no occasion, such as: welcome, rank 5, from 03-01")]
    [InlineData("rank 31\n  all Tea | Please.\n", Help, "letters.txt:1: \"rank 31\" begins with no occasion, such as: welcome, rank 5, from 03-01")]
    [InlineData("rank 5 seels=1\n  all Tea | Please.\n", Help, "letters.txt:1: \"rank 5 seels=1\" cannot hold that: There is no thing 'seels'")]
    [InlineData(Tea + Tea, Help, "letters.txt:3: \"welcome\" has the occasion of another letter, and only one of them is sent")]
    [InlineData(Tea, "stamina\n  all Tea? | Please.\n", "pages.txt:1: \"stamina\" belongs to no page")]
    [InlineData(Tea, Help + "staminaa\n  all Tea? | Please.\n", "pages.txt:5: \"staminaa\" is no icon of content/art/icons")]
    [InlineData(Tea, Help + "stamina\n  all Tea?\n", "pages.txt:5: \"stamina\" has no title and text, parted by \" | \": Tea?")]
    public void A_letter_or_page_that_somebody_could_not_read_is_named(string letters, string pages, string? fault)
    {
        Write("letters.txt", letters);
        Write("pages.txt", pages);
        // The whole list is compared, so a fault must not bring a second one with it.
        Assert.Equal(fault is null ? [] : [fault], TextCheck.PageFaults(_folder));
    }

    [Fact]
    public void The_texts_of_the_game_have_no_fault() => Assert.Empty(TextCheck.Faults(Path.Combine(Content.Folder, "texts")));

    void Write(string file, string text) => File.WriteAllText(Path.Combine(_folder, file), text);
}
