using Q8206;

/// <summary>Only the parts that all scenes of the office have in common, for tests of those.</summary>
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
        Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
    }
}
