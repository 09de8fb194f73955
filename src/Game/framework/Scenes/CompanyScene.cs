using Stage;

namespace Q8206.Util;

/// <summary>
/// A screen of the company: it loads in the dark, has the header on top, and its back key leads where its return button does. What goes
/// wrong while it loads leads to the title, with a word.
/// </summary>
public abstract class CompanyScene : Node
{
    protected HeaderManager HeaderManager { get; }

    protected CompanyScene()
    {
        Fill();
        HeaderManager = new();
    }

    /// <summary>Loads what the scene shows, and lets the light in.</summary>
    protected abstract Task Load();

    protected abstract void Return();

    protected override void OnEnable() => Director.I.BackKey.AddKeyCallback(this, Return);

    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Director.I.BackKey.RemoveKeyCallback(this);
    }

    protected override void OnStart()
    {
        HeaderManager.LoadData();
        HeaderManager.SetActive(true);
        this.Begin(Load, ScreenWord.Home.SomethingWrong);
    }
}
