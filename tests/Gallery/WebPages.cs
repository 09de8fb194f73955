using Q8206;

namespace Gallery;

/// <summary>The game's own web pages.</summary>
sealed class WebPages : Page
{
    public override (int Pictures, int Frames) Motion => (4, 1);

    public override void Before(int picture)
    {
        var dialogs = Director.I.Dialog;
        dialogs.RemoveAllDialog();
        dialogs.AddWebViewData(picture == 1 ? WebViewType.TermsOfService : WebViewType.Normal,
            picture switch { 0 => UrlDefine.HelpPage, 1 => UrlDefine.TermsOfService, 2 => UrlDefine.Support, _ => "https://example.org/" });
        dialogs.OpenWebViewList();
        for (int i = 0; i < 40; i++)
        {
            Stage.Engine.Current.Step();
            Thread.Sleep(2); // the figure loads
        }
    }
}
