using Q8206;

/// <summary>What every scene of the office has, and nothing else: for tests of what they share.</summary>
sealed class PlainScene : Node
{
    readonly HeaderManager _header;
    readonly HistoryDialog _history;

    public PlainScene()
    {
        Fill();
        _header = Add(new HeaderManager());
        _history = Add(new HistoryDialog());
        var menu = Add(new MenuDialog());
        menu.SetChangeNameCallback(() => _header.SetName(DataStore.User.GetUserName()));
    }

    protected override void OnStart()
    {
        Director.I.BackKey.AddKeyCallback(this, Director.I.Common.EndApplication);
        _header.LoadData();
        _header.SetActive(true);
        _history.Init();
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
