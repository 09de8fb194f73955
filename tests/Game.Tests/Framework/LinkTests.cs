/// <summary>
/// Checks links in both directions: those that come into the game through SchemeManager, and
/// addresses that the game opens in the browser or in its own pages. A test desktop records what
/// would go to the browser, so nothing really opens. The game's own pages appear as web view
/// dialogs, one at a time from a queue, and a task tells when the last has closed. Closing by the
/// player completes that task, while removal by the game cancels it.
/// </summary>
public class LinkTests : GameTest
{
    SchemeManager Scheme => Director.Scheme;
    /// <summary>
    /// The cast holds because tests run with NoDesktop, which keeps a list of the addresses handed
    /// to the browser.
    /// </summary>
    List<Uri> Browsed => ((NoDesktop)Engine.Desktop).Browsed;

    /// <summary>
    /// An unknown host is reported as None but its values still arrive. In the third link "word"
    /// has no equals sign and "a=b=c" has two, so both are left out; d is decoded except for %26,
    /// which would otherwise read as a separator.
    /// </summary>
    [Theory]
    [InlineData("brindlemoor://oauth2?code=abc&state=x", SchemeManager.HostType.OAuth2, "code=abc state=x")]
    [InlineData("brindlemoor://other?code=abc&state=x", SchemeManager.HostType.None, "code=abc state=x")]
    [InlineData("brindlemoor://oauth2?word&a=b=c&d=%E6%BC%86%26", SchemeManager.HostType.OAuth2, "d=漆%26")] // separators of a query stay escaped
    public void A_link_gives_its_host_and_values(string url, SchemeManager.HostType host, string queries)
    {
        string heard = "";
        Scheme.OnDeepLinkEvent += (at, values) => heard = $"{at} {string.Join(' ', values.Select(value => $"{value.Key}={value.Value}"))}";
        Scheme.OnDeepLinkActivated(url);
        Assert.Equal($"{host} {queries}", heard);
    }

    [Theory]
    [InlineData("brindlemoor://other?code=1&code=2")]
    [InlineData("no link")]
    public void A_link_that_makes_no_sense_changes_nothing(string url)
    {
        Scheme.OnDeepLinkActivated("brindlemoor://oauth2?code=abc");
        // Attached after the good link, so it fails the test if the bad one is reported. Host and
        // Queries must keep what the good link set, even for a link whose repeated key shows up
        // only while its values are read.
        Scheme.OnDeepLinkEvent += (_, _) => Assert.Fail("heard");
        Scheme.OnDeepLinkActivated(url);
        Assert.Equal((SchemeManager.HostType.OAuth2, "abc"), (Scheme.Host, Scheme.Queries["code"]));
    }

    /// <summary>
    /// The https address is accepted even with a space in it. A file, a bare path, a plain word and
    /// the game's own scheme are refused, and none of the five opens a page inside the game.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a b", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("calculator", false)]
    [InlineData("brindlemoor://oauth2?code=1", false)]
    public void Only_addresses_on_the_web_open_outside(string url, bool opens)
    {
        Assert.Equal(opens, CustomOpenURL.OpenURL(url));
        Assert.Equal(opens ? 1 : 0, Browsed.Count);
        Assert.Null(Director.Dialog.GetCurrentWebViewDailog());
    }

    [Fact]
    public void Without_a_browser_the_player_is_told_and_gets_the_address()
    {
        ((NoDesktop)Engine.Desktop).HasBrowser = false;
        // The result is false because nothing was opened, but the address lies in the clipboard so
        // that the player can paste it elsewhere.
        Assert.False(CustomOpenURL.OpenURL("https://example.org/sign-in"));
        Assert.Equal("https://example.org/sign-in", Engine.Desktop.Clipboard);
        Assert.NotNull(Engine.Canvas.Find<CommonManagerDialog>());

        Scheme.OnDeepLinkActivated("brindlemoor://oauth2?code=abc"); // he has signed in there
        Step(60);
        // The arriving link makes the message about the missing browser pointless, so it must
        // close without a press.
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>());
    }

    [Fact]
    public void Every_page_can_be_read_in_the_game_in_every_language()
    {
        foreach (string language in new[] { "jp", "en", "kr", "tw", "cn" })
            foreach (string name in new[] { "help", "terms", "privacy", "links", "support" })
            {
                // The added query must not keep the page from being found. The language is
                // compared so that a page in another language cannot pass as a translation.
                var page = OwnPage.Find(OwnPage.PathOf(name, language) + "?refresh=1");
                Assert.Equal(language, page!.Language);
                // Translations must have the same sections in the same order as the English page;
                // the icons tell this without comparing texts.
                Assert.Equal(OwnPage.Get(name, "en").Matters.Select(matter => matter.Icon), page.Matters.Select(matter => matter.Icon));
            }
    }

    [Fact]
    public void Whoever_asks_for_help_reads_where_his_data_lies()
    {
        CustomOpenURL.OpenURL(UrlDefine.Support);
        var page = Director.Dialog.GetCurrentWebViewDailog()!;
        // The page shows the save folder of the running game on a line of its own at the end of a
        // label.
        Assert.Contains(page.All<Label>(), label => label.Text.EndsWith($"\n{SaveFolder}"));
    }

    [Fact]
    public void A_page_stays_in_the_middle_of_a_window_that_gets_narrower()
    {
        // Opened in a wide window and then narrowed to 640, the card must move to 320. A position
        // worked out just once at opening would leave it off the middle.
        Engine.Canvas.SetWindow(new(1260, 540));
        CustomOpenURL.OpenURL(UrlDefine.HelpPage);
        Step(60);
        Engine.Canvas.SetWindow(new(640, 1136));
        Assert.Equal(320, Director.Dialog.GetCurrentWebViewDailog()!.Card.WorldPosition.X, 0.1f);
    }

    [Fact]
    public void Pages_in_line_follow_each_other_until_the_last_one_is_closed()
    {
        var dialogs = Director.Dialog;
        dialogs.AddWebViewData(WebViewType.Normal, UrlDefine.HelpPage);
        dialogs.AddWebViewData(WebViewType.Normal, "https://example.org/?refresh=1");
        var end = dialogs.OpenWebViewList();
        Step(60);
        var first = dialogs.GetCurrentWebViewDailog()!;
        // The help page gets a refresh number of ten digits added to its address.
        Assert.Matches(@"/index\.html\?refresh=\d{10}$", first.Data.Url);
        // The tag "done" closes the first page, which lets the next one in the queue open; the
        // task for the whole queue must still be pending.
        first.ExecuteTagAction("done");
        Step(60);
        var second = dialogs.GetCurrentWebViewDailog()!;
        // The second address is on the web, so it goes to the browser as well, while a dialog
        // still stands in the game and holds its place in the queue.
        Assert.Equal((true, false, "https://example.org/?refresh=1"), (first.IsGone, end.IsCompleted, Assert.Single(Browsed).AbsoluteUri));
        // What follows "openext-" is opened in the browser and the page stays, so Browsed grows to
        // 2.
        second.ExecuteTagAction("openext-https://example.org/more");
        Assert.Equal((2, false), (Browsed.Count, second.IsGone));
        second.CloseWebView();
        Step(60);
        Assert.Equal((true, null), (end.IsCompletedSuccessfully, dialogs.GetCurrentWebViewDailog()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_awaits_a_page_goes_on_if_the_player_closes_it_but_not_if_the_game_does(bool isPlayer)
    {
        var end = SFSafariView.OpenURL(UrlDefine.HelpPage);
        Step(60);
        if (isPlayer)
            Director.Dialog.GetCurrentWebViewDailog()!.CloseWebView();
        else
            SFSafariView.Dismiss();
        Step(60);
        // Either way the page is gone, but just the player's own closing lets the waiting code go
        // on; Dismiss cancels the task, so code after an await is not run.
        Assert.Equal((isPlayer, !isPlayer, null), (end.IsCompletedSuccessfully, end.IsCanceled, Director.Dialog.GetCurrentWebViewDailog()));
    }

    [Fact]
    public void A_change_of_scene_ends_the_page_and_forgets_the_others()
    {
        var dialogs = Director.Dialog;
        // Two pages are queued, so that one is showing and one still waiting when the scene
        // changes.
        for (int i = 0; i < 2; i++)
            dialogs.AddWebViewData(WebViewType.TermsOfService, UrlDefine.TermsOfService);
        var end = dialogs.OpenWebViewList();
        dialogs.RemoveAllDialog();
        Assert.True(end.IsCanceled);
        // Opening the list again shows nothing, which proves that the waiting page was dropped
        // too. The search includes hidden nodes, so a page that was merely switched off would be
        // found.
        dialogs.OpenWebViewList().Forget();
        Assert.Null(dialogs.GetCurrentWebViewDailog());
        Assert.Null(Engine.Canvas.Find<WebView>(hidden: true));
    }
}
