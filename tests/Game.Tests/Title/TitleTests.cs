/*
 * Checks the title from the choice of the next scene to its walking figures, enemies and logo,
 * along with the language, the version check and the rule for names. The tables of cases call pure
 * rules directly, while the other tests add nodes to the engine's canvas and step it frame by
 * frame. For the animated title, Open waits until Init has loaded everything, and Shown then
 * collects the visible figures. Settings and progress go through DataStore, so a test sets them
 * before it builds the node that reads them.
 */
using Game.Tests.Definitions;
using Q8206.Title;

namespace Game.Tests.Title;

/// <summary>The title with its figures.</summary>
public sealed class TitleTests() : GameTest(new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
{
    [Theory]
    [InlineData(TutorialState.End, false, DispatchProgress.Dispatch, SceneName.Sugoroku)]
    [InlineData(TutorialState.End, true, DispatchProgress.Return, SceneName.OfficeTop)]
    [InlineData(TutorialState.Phase7, false, DispatchProgress.Dispatch, SceneName.Comic)]
    [InlineData(TutorialState.None, true, DispatchProgress.None, SceneName.Sugoroku)]
    [InlineData(TutorialState.Phase5, true, DispatchProgress.Clear, SceneName.Sugoroku)]
    [InlineData(TutorialState.Phase6, true, DispatchProgress.Dispatch, SceneName.OfficeTop)]
    public void Play_goes_on_where_it_was_left(TutorialState tutorial, bool hasSeenComic, DispatchProgress progress, SceneName next) =>
        Assert.Equal(next, NextScene.Choose(tutorial, hasSeenComic, progress));

    [Fact]
    public void Whoever_has_seen_the_comic_but_never_left_gets_his_first_trip_once()
    {
        DataStore.Scenario.SetComicFlag(true);
        Assert.Equal(SceneName.Sugoroku, NextScene.Enter());
        Assert.Equal(((1, 0, 3), DispatchProgress.Dispatch), (DataStore.Dispatch.GetSugorokuMap(), DataStore.Dispatch.GetProgress()));
        // Moves the trip on to stage 2, so that a second Enter that began the first trip anew
        // would show as stage 1.
        DataStore.Dispatch.SetSugorokuMap(1, 2);
        NextScene.Enter();
        Assert.Equal(2, DataStore.Dispatch.GetSugorokuMap().StageId);
    }

    [Fact]
    public void The_computers_language_is_spoken_as_soon_as_its_letters_are_installed()
    {
        // The system speaks Korean but has letters for English alone, so English is taken. The
        // second Open comes without that check and gives Korean, so the makeshift choice did not
        // stick in the save.
        DataStore.Open(SaveFolder, systemLanguage: Language.Korean, hasLettersOf: static language => language is Language.English);
        Engine.Canvas.Add(new TitleManager());
        Assert.Equal(LocalizeType.English, DataStore.User.GetLocalize());
        DataStore.Open(SaveFolder);
        Assert.Equal(LocalizeType.Korean, DataStore.User.GetLocalize());
    }

    /// <summary>
    /// Versions are compared number by number: as text, 1.0.10 would come before 1.0.9. The last
    /// case has a part too large for an int and is ignored like any other unreadable one.
    /// </summary>
    [Theory]
    [InlineData("1.0.10", true)]
    [InlineData("1.0.9", false)]
    [InlineData("1.0.8", false)]
    [InlineData("soon", false)] // cannot be read, so it is ignored
    [InlineData("1.0.99999999999", false)]
    public void Only_a_newer_version_asks_for_an_update(string required, bool needsUpdate) =>
        Assert.Equal(needsUpdate, TitleConnection.NeedsUpdate(required));

    /// <summary>
    /// The limit counts width, not characters: 16 Latin letters or half-width kana fit, but just 8
    /// full-width kana or Hangul, which count double. Line breaks, emoji, combining marks and
    /// private-use characters are dropped, so a kana followed by a combining voice mark stays the
    /// plain kana.
    /// </summary>
    [Theory]
    [InlineData("abcdefghijklmnopq", "abcdefghijklmnop")]
    [InlineData("あいうえおかきくけ", "あいうえおかきく")]
    [InlineData("ｱｲｳｴｵｶｷｸｹｺｻｼｽｾｿﾀﾁ", "ｱｲｳｴｵｶｷｸｹｺｻｼｽｾｿﾀ")]
    [InlineData("가나다라마바사아자", "가나다라마바사아")]
    [InlineData("Müßige Öfen & Co.", "Müßige Öfen & Co")]
    [InlineData("Soup\r\n & Co.", "Soup & Co.")]
    [InlineData("The 👨‍👩‍👧's\uFE0F café", "The 's café")]
    [InlineData("か\u3099く\uE123", "かく")]
    public void Names_fit_the_header(string typed, string name) => Assert.Equal(name, NameRule.Fit(typed, ChangeNameDialog.MaxNameByte));

    [Fact]
    public void Typing_drops_what_no_name_can_hold_and_an_empty_name_is_not_taken()
    {
        DataStore.User.SetUserName("Yorozu Dispatch");
        var dialog = Engine.Canvas.Add(new ChangeNameDialog(isTitleScene: true));
        dialog.OpenDialog();
        Step(60);
        var field = dialog.Find<InputField>()!;
        field.Focus();
        Engine.Step([new(InputKind.Text, Text: "Soup & Sons")]);
        Assert.Equal("Soup & Sons", field.Text); // it replaces the suggested name
        var ok = dialog.Find<StampButton>()!;
        // The first case mixes ordinary spaces with a full-width one, which must count as blank
        // too.
        foreach (string nothing in (string[])["  　", ""])
        {
            field.Text = nothing;
            Tap(ok.WorldPosition);
            Step(60);
            Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]); // closes the message
            Step(60);
            Assert.Equal((false, true), (dialog.IsOk, field.IsFocused));
        }

        field.Focus();
        // The composition is a draft of the input method and must leave nothing behind. From the
        // final text the emoji and the line break go first, then the ten characters left are cut
        // to eight, 16 in width.
        Engine.Step([new(InputKind.Composition, Text: "すーぷ"), new(InputKind.Text, Text: "スープ🍜の上\nの会社です")]);
        Assert.Equal("スープの上の会社", field.Text);
        Tap(ok.WorldPosition);
        Step(60);
        Assert.Equal((true, "スープの上の会社"), (dialog.IsOk, DataStore.User.GetUserName()));
    }

    TitleAnimationManager Open()
    {
        var title = Engine.Canvas.Add(new TitleAnimationManager());
        var loaded = title.Init();
        // As long as Receive answers true, the loop sleeps a millisecond instead of stepping, so
        // those rounds cost the animation no frames. After 10,000 rounds it gives up and the
        // assertion below fails.
        for (int i = 0; i < 10_000 && !loaded.IsCompleted; i++)
            if (!Engine.Receive())
                Step();
            else
                Thread.Sleep(1);
        Assert.True(loaded.IsCompletedSuccessfully);
        return title;
    }

    /// <summary>
    /// Skips hidden branches whole and does not look inside a node that it has found.
    /// </summary>
    static IEnumerable<T> Shown<T>(Node parent) where T : Node =>
        parent.Children.Where(child => child.IsActive).SelectMany(child => child is T found ? [found] : Shown<T>(child));

    [Fact]
    public void Each_visit_has_another_time_of_day_and_the_first_group_sets_out_in_a_row_each_at_his_own_speed()
    {
        Assert.Equal([TitleType.Noon, TitleType.Evening, TitleType.Night, TitleType.Noon],
            Enumerable.Range(0, 4).Select(_ => new TitleAnimationManager().BackPattern));
        var title = Open();
        var walking = Shown<TitleCharacter>(title).OrderBy(character => character.X).ToArray();
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 10, 9], walking.Select(character => character.CharacterId));
        // Copied into an array of its own, because X changes while the figures walk.
        float[] before = [.. walking.Select(character => character.X)];
        Step(100);
        Assert.All(walking.Zip(before), pair => Assert.Equal(pair.First.Speed * 40, pair.Second - pair.First.X, .1f));
    }

    [Fact]
    public void Every_enemy_shows_once_before_any_shows_again()
    {
        DataStore.User.SetTitleType(TitleType.Night);
        var title = Open();
        List<TitleEnemy> seen = [];
        // Twelve sightings are two rounds of six kinds, with two minutes of frames as the limit.
        // Except keeps an enemy that stays in view from being counted in each frame.
        for (int i = 0; i < 60 * 120 && seen.Count < 12; i++)
        {
            Step();
            seen.AddRange(Shown<TitleEnemy>(title).Except(seen));
        }
        string[] names = [.. seen.Select(enemy => enemy.SkeletonGraphic.Data!.ToString()!)];
        Assert.Equal(6, names.Distinct().Count());
        Assert.Equal(6, names[..6].Distinct().Count());
        Assert.Equal(6, names[6..].Distinct().Count());
    }

    [Fact]
    public void A_tap_on_the_rising_logo_ends_the_rise()
    {
        var title = Engine.Canvas.Add(new TitleAnimationManager());
        var loaded = title.Init();
        while (!loaded.IsCompleted)
            if (!Engine.Receive())
                Step();
            else
                Thread.Sleep(1);
        var logo = title.Find<TitleLogoAnimation>()!;
        var rise = title.StartTitleLogo();
        Step(20);
        Assert.InRange(logo.Opacity, .1f, .4f);
        Assert.False(rise.IsCompleted);
        title.FinishTitleLogo();
        Assert.True(rise.IsCompletedSuccessfully);
        float rest = logo.Y;
        // If the tap had ended just the task and not the movement, the logo would still change
        // within these frames.
        Step(200);
        Assert.Equal((1f, rest), (logo.Opacity, logo.Y));
    }
}
