/// <summary>
/// Checks how labels count, reveal, shrink, break and rasterise their text, and which fonts they
/// find for it. Most tests of line breaking compare widths: Measure with a given room answers the
/// width of the longest line, which must equal that of a label holding just the expected line. This
/// keeps them independent of the widths in a font. Full-width letters are as wide as the text size,
/// so at size 20 a room of 125 holds six. Tests that depend on installed fonts return early without
/// them.
/// </summary>
public class LabelTests : StageTest
{
    const string Sample = "<b>五十文字</b>のとても長い文章が<color=#E4523B>一文字ずつ</color>ゆっくり現れて、最後に全部が見えるまで待ちますので、どうか五分だけお待ちください。";

    Label Add(string text, Vector2 size, TextStyle? style = null, bool rich = true) =>
        Engine.Canvas.Add(new Label(text, style) { Size = size, IsRich = rich });

    [Fact]
    public void A_marked_up_text_appears_letter_by_letter_and_whole_when_ended()
    {
        var label = Add(Sample, new(500, 200));
        int killed = 0;
        var tween = Tween.Reveal(label, 1).OnKill(() => killed++);
        Step(30);
        int letters = label.LetterCount;
        // Half of the time shows half of the 59 letters, rounded down.
        Assert.Equal((59, 29), (letters, label.VisibleLetters));
        // Each visible letter is one quad of six indices.
        int Quads() => Engine.Paint().Indices.Length / 6;
        Assert.Equal(29, Quads());
        tween.Kill();
        // A second Kill must not call OnKill again. The first one has already shown the whole
        // text.
        tween.Kill();
        Assert.Equal((letters, 1), (Quads(), killed));
    }

    /// <summary>
    /// Spaces count as letters, line breaks do not: "two\nlines" has 8. An unknown tag or a lone
    /// bracket is plain text, and without markup every tag is.
    /// </summary>
    [Theory]
    [InlineData("a <b>bold</b> word", true, 11)]
    [InlineData("a <b>bold</b> word", false, 18)]
    [InlineData("1 < 2 > 0 <unknown>", true, 19)]
    [InlineData("<size=50%>two\nlines</size>", true, 8)]
    public void Only_known_tags_are_no_letters(string text, bool rich, int letters) =>
        Assert.Equal(letters, Add(text, new(500, 100), rich: rich).LetterCount);

    [Fact]
    public void A_long_text_wraps_then_shrinks_then_is_squeezed()
    {
        var style = new TextStyle(30);
        const string text = "The Suggestion-Box Mimic takes suggestions personally";
        var one = Add(text, new(2000, 40), style);
        var shrunk = Add(text, new(300, 80), style);
        var squeezed = Add(text.Replace(' ', '-'), new(300, 30), style);
        // The shrinking stops at 20, two thirds of the style's 30, even where the text still lacks
        // room.
        Assert.Equal((30, true, 20), (one.WrittenSize, shrunk.WrittenSize is > 20 and < 30, squeezed.WrittenSize));
        Engine.Paint();
        foreach (var vertex in Engine.Paint().Vertices)
            Assert.True(vertex.Position.X < 2000);
        var wide = one.Measure();
        Assert.Equal(wide.X / 2, new Label(text, style with { Size = 15 }).Measure().X, 0.01); // sizes are not rounded
    }

    /// <summary>
    /// The first one has seven letters and breaks into 今日は and スライム, so its longest line has four,
    /// although six would fit.
    /// </summary>
    [Theory] // letters of the longest line, where there is room for six
    [InlineData("今日はスライム", 4)]
    [InlineData("書類を却下します", 5)]
    [InlineData("速い。新メニュー", 5)]
    [InlineData("書類を送りしました", 6)]
    [InlineData("先代の赤えんぴつを", 6)]
    [InlineData("箱も静かになります", 5)]
    [InlineData("所有骰子都已經重擲了", 6)]
    [InlineData("只畫路。多擲一次", 4)] // not 只畫路。多擲
    [InlineData("只画路，多掷一次", 4)]
    [InlineData("名前をお付けください", 6)]
    [InlineData("猫は「黒い箱」に", 6)]
    [InlineData("最初の戦闘開始時だ", 5)]
    [InlineData("アイスクリームソーダ", 6)]
    [InlineData("アイスクリム黒猫", 6)]
    public void Japanese_words_are_broken_only_when_they_are_longer_than_a_line(string text, int longest) =>
        Assert.Equal(longest * 20, new Label(text, new(20)).Measure(125).X, 0.5);

    /// <summary>
    /// Seven letters fit into 185 at 185 / 7 ≈ 26. Ten would need 18.5, so that word keeps its 30
    /// and is broken.
    /// </summary>
    [Theory] // how large the letters of a word are where there is room for six of them
    [InlineData("ダイスクリップ", 24, 28)]
    [InlineData("名前入りダイスクリップ", 24, 28)]
    [InlineData("アイスクリームソーダ", 30, 30)] // so much smaller it would look like something else
    public void A_word_that_is_hardly_longer_than_a_line_gets_smaller_instead_of_being_broken(string text, float least, float most) =>
        Assert.InRange(Add(text, new(185, 200), new(30)).WrittenSize, least, most);

    [Theory] // and the longest line, where there is room for nearly seven letters
    [InlineData("書類です。5ターン", "書類です。")]
    [InlineData("多一顆骰子\u20605回合\u2060內有效", "5回合內有效")]
    [InlineData("隊伍現在的\u2060Lv 10\u2060起晉升", "Lv 10起晉升")]
    [InlineData("攻撃力の75%の回復", "75%の回復")]
    [InlineData("出る目は4・5・6だ", "4・5・6だ")]
    public void A_number_stays_with_what_it_counts(string text, string longest) =>
        Assert.Equal(new Label(longest, new(20)).Measure().X, new Label(text, new(20)).Measure(135).X, 0.5);

    /// <summary>
    /// The expected line is written without U+2060, so these marks must also add no width.
    /// </summary>
    [Fact]
    public void A_Chinese_line_ends_with_a_phrase_and_tears_no_bond() => Assert.Equal(new Label("到職時是Lv 1。升到隊伍的Lv 9，", new(20)).Measure().X,
        new Label("到職時是\u2060Lv 1\u2060。升到隊伍的\u2060Lv 9\u2060，含晉升共需資金2,200。", new(20)).Measure(330).X, 0.5);

    [Fact]
    public void A_short_last_word_gets_company()
    {
        var label = new Label("Critical +180% for 5 turns.", new(20));
        // The room is 4 short of the whole text. Filling the first line would leave "turns."
        // alone, so the break comes before "for".
        Assert.Equal(new Label("Critical +180%", new(20)).Measure().X, label.Measure(label.Measure().X - 4).X, 0.5);
    }

    /// <summary>
    /// The room is given as a text too, whose width plus 1 is used. In the first case filling it
    /// would leave "5 turns." below; breaking after "HP" is more even and makes the second line the
    /// longest.
    /// </summary>
    [Theory] // and the longest line, where there is room for so much
    [InlineData("Heals 8% HP a turn for 5 turns.", "Heals 8% HP a turn for", "a turn for 5 turns.")] // not as much as there is room for
    [InlineData("Back by lunch, I should think, or…", "Back by lunch, I should", "I should think, or…")] // after a comma
    [InlineData("Your signature, please. Here.", "Your signature, please.", "Your signature, please.")] // a sentence may be short
    [InlineData("Start each trip with a No-Thank-You Charm.", "Start each trip with a No", "a No-Thank-You Charm.")]
    [InlineData("기기를 바꿔도 이어서 플레이할 수 있어요.", "기기를 바꿔도 이어서 플레이할", "기기를 바꿔도 이어서")]
    [InlineData("짝이 맞으면 아무도 못 따라와요. 속도 +100%.", "짝이 맞으면 아무도 못 따라와요.", "짝이 맞으면 아무도 못 따라와요.")]
    [InlineData("I see. ...So be it, then.", "...So be it, then.", "...So be it, then.")] // what trails off begins something new
    public void Short_texts_with_spaces_take_even_lines_and_end_them_where_one_would_breathe(string text, string room, string longest) =>
        Assert.Equal(new Label(longest, new(20)).Measure().X, new Label(text, new(20)).Measure(new Label(room, new(20)).Measure().X + 1).X, 0.5);

    /// <summary>
    /// In the third text the second sentence has 19 letters and would need two lines of its own. So
    /// 12 of them join the first 5, which makes exactly 17.
    /// </summary>
    [Theory] // and the longest line, where there is room for seventeen letters
    [InlineData("話し合いには応じません。必ず3マス進みます。", "話し合いには応じません。")]
    [InlineData("小さな穴も見逃しません。5ターンの間、会心+180%。", "5ターンの間、会心+180%。")]
    [InlineData("敵が来た。今日は書類を却下してから家に帰ります。", "敵が来た。今日は書類を却下してから")] // else it takes three
    [InlineData("速い。今日は書類を全部却下しました。", "速い。今日は書類を")] // else the first is lonely
    public void A_sentence_begins_a_line_where_that_takes_no_more_of_them(string text, string longest) =>
        Assert.Equal(new Label(longest, new(20)).Measure().X, new Label(text, new(20)).Measure(345).X, 0.5);

    /// <summary>
    /// The break comes right after a slash, although three more letters would have fitted.
    /// </summary>
    [Fact] // else whatever stands beside it gets too small to be read
    public void The_path_of_a_file_goes_on_in_the_next_line() => Assert.Equal(new Label("share/Brindlemoor", new(20)).Measure().X,
        new Label("/home/kiyo/.local/share/Brindlemoor", new(20)).Measure(new Label("/home/kiyo/.local/sha", new(20)).Measure().X).X, 0.5);

    /// <summary>
    /// 速い。対竜 would fit into the first line, but that would tear the bound pair at its space.
    /// </summary>
    [Fact]
    public void What_is_bound_together_stands_on_one_line() =>
        Assert.Equal(new Label("対竜 攻撃", new(20)).Measure().X, new Label("速い。\u2060対竜 攻撃\u2060", new(20)).Measure(125).X, 0.5);

    [Theory] // how many units of the world the view is high, and the letters are
    [InlineData(10, 0.3f)]
    [InlineData(1136, 34)]
    [InlineData(2272, 34)]
    public void Letters_in_a_world_are_rasterised_as_large_as_they_are_seen(float height, float size)
    {
        var world = Engine.Canvas.Add(new World { Size = new(640, 1136), Camera = { HalfHeight = height / 2 } });
        world.Add(new Label("8", new(size)));
        var corners = Engine.Paint().Vertices;
        // Texture coordinates run from 0 to 1, so 1024 turns them into texels. The letter is seen
        // at 0.3 * 1136 / 10 ≈ 34, at 34, and at 34 / 2 = 17.
        float seen = corners[3].Position.Y - corners[0].Position.Y, texels = (corners[3].Uv.Y - corners[0].Uv.Y) * 1024;
        Assert.InRange(texels / seen, 0.95f, 1.5f);
    }

    [Fact]
    public void Letters_are_rasterised_anew_for_what_stays_enlarged_but_not_for_what_grows_for_a_moment()
    {
        var label = Add("8", new(300, 40));
        float Detail(float scale)
        {
            label.Scale = new(scale);
            var corners = Engine.Paint().Vertices;
            return (corners[3].Uv.Y - corners[0].Uv.Y) * 1024 / (corners[3].Position.Y - corners[0].Position.Y);
        }
        Detail(1);
        // The first painting at double scale still uses the old letter, with half a texel for each
        // unit. Only the second at the same scale gets a new one.
        Assert.Equal(0.5f, Detail(2), 0.05f);
        Assert.Equal(1, Detail(2), 0.05f);
    }

    [Fact]
    public void Labels_that_change_every_frame_cost_no_memory()
    {
        var label = Add("", new(300, 40));
        // Formatting into the stack keeps the test itself from allocating, which would spoil the
        // count.
        Span<char> digits = stackalloc char[12];
        long before = 0;
        for (int i = 0; i < 300; i++)
        {
            // The first 200 frames may still allocate. From here on, 100 frames must add nothing
            // on this thread.
            if (i == 200)
                before = GC.GetAllocatedBytesForCurrentThread();
            (i * 7919).TryFormat(digits, out int length);
            label.SetText(digits[..length]);
            Step();
            Engine.Paint();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void What_Latin_fonts_have_only_narrow_is_no_box()
    {
        const string latin = "/usr/share/fonts/truetype/dejavu";
        if (!Directory.Exists(latin))
            return; // nothing here to try it with
        var fonts = Fonts.From([latin]);
        // The full-width tilde is answered with the narrow one. Glyph 0 means that no letter was
        // found, as for 語 here.
        Assert.Equal(fonts.Find('~', 0), fonts.Find('～', 0));
        Assert.NotEqual(0, fonts.Find('～', 0).Glyph);
        Assert.Equal(0, fonts.Find('語', 0).Glyph);
    }

    [Fact]
    public void Fonts_under_other_names_serve_the_languages_whose_letters_they_have()
    {
        if (Fonts.FromSystem().Faces.Select(face => face.File).FirstOrDefault(file => file?.EndsWith("NotoSansCJK-Bold.ttc") == true) is not { } known)
            return; // nothing here to try it with
        var folder = Directory.CreateTempSubdirectory("fonts");
        try
        {
            // The new name says nothing about languages, so they can only be found from what the
            // file contains.
            File.Copy(known, Path.Combine(folder.FullName, "Letters.ttc"));
            var fonts = Fonts.From([folder.FullName]);
            var faces = Enum.GetValues<Language>().Select(language => fonts.Of(language, FontWeight.Bold)).ToArray();
            Assert.All(Enum.GetValues<Language>(), language => Assert.True(fonts.HasLettersOf(language)));
            Assert.Equal(4, faces.Distinct().Count()); // each region its own, and English any of them
            // Kana, Hangul, and a traditional and a simplified character: each face must have them
            // all, whatever its language.
            Assert.All("あ한語语", letter => Assert.All(faces, face => Assert.NotEqual(0, fonts.Faces[face].GlyphOf(letter))));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
