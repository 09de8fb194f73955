namespace Q8206.Title;

/// <summary>Where play goes on after the title.</summary>
public static class NextScene
{
    /// <summary>Chooses it from the save. A player who has seen the comic but never left the office gets his first trip here.</summary>
    public static SceneName Enter()
    {
        var tutorial = DataStore.Scenario.GetTutorial();
        var progress = DataStore.Dispatch.GetProgress();
        var next = Choose(tutorial, DataStore.Scenario.GetComicFlag(), progress);
        if (next == SceneName.Sugoroku && tutorial == TutorialState.None && progress == DispatchProgress.None)
            DataStore.Together(static () =>
            {
                DataStore.Dispatch.SetSugorokuMap(1, 0);
                DataStore.Dispatch.SetProgress(DispatchProgress.Dispatch);
            });
        return next;
    }

    public static SceneName Choose(TutorialState tutorial, bool hasSeenComic, DispatchProgress progress) =>
        tutorial == TutorialState.End ? progress == DispatchProgress.Dispatch ? SceneName.Sugoroku : SceneName.OfficeTop
        : hasSeenComic ? Define.GetSceneNameFromTutorialState(tutorial)
        : SceneName.Comic;
}
