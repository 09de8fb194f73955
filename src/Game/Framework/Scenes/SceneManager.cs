namespace Q8206.Util;

using Texts = ScriptLocalization.ErrorMessageList;

/// <summary>
/// Leads from one scene to the next. A caller fades out first and then asks for the change; the new scene fades itself in
/// when it is ready. Whatever a scene left behind in the shell (dialogs, cover, back-key entries) ends with it.
/// </summary>
public sealed class SceneManager : Node
{
    /// <summary>Scenes that react to more than one finger.</summary>
    static readonly SceneName[] MultiTouchScene = [SceneName.Battle, SceneName.OfficeTop];

    internal SceneList Scenes { get; } = new();

    readonly List<SceneName> _oldScene = [];
    Node? _scene;

    public SceneName CurrentScene { get; private set; } = SceneName.Splash;

    /// <summary>The scenes that have been left since the last visit to the office, newest first.</summary>
    public IReadOnlyList<SceneName> OldScene => _oldScene;

    public bool IsSceneChange { get; private set; }

    /// <summary>Runs at the start of each change.</summary>
    public event Action? OnSceneChange;

    /// <summary>Asks for another scene. While a change runs, requests are ignored.</summary>
    /// <param name="saveFlag">Whether the scene that is left is added to <see cref="OldScene"/>.</param>
    public void ChangeScene(SceneName sceneName, bool saveFlag)
    {
        if (!IsSceneChange)
            Go().Forget();

        async Task Go()
        {
            try
            {
                await Run(Change(sceneName, saveFlag)).End;
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                ReturnToTitle(DiskNotice.Tell(error)).Forget();
                Fault.Report(error);
            }
        }
    }

    /// <summary>Covers the screen and then asks for the scene, as most ways from one to the next do.</summary>
    public void FadeTo(SceneName sceneName, bool saveFlag = true, float fadeTime = FadeManager.FadeTime)
    {
        Go().Forget();

        async Task Go()
        {
            try
            {
                await Director.I.Fade.FadeOut(fadeTime, keepsPicture: true);
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                Fault.Report(error); // the way on matters more than how it looks
            }
            ChangeScene(sceneName, saveFlag);
        }
    }

    public bool CheckScene(SceneName sceneName) => !IsSceneChange && _scene != null && CurrentScene == sceneName;

    /// <summary>Shows the very first scene.</summary>
    public void Begin(SceneName sceneName) => ChangeScene(sceneName, false);

    IEnumerator<Wait> Change(SceneName sceneName, bool saveFlag)
    {
        IsSceneChange = true;
        if (DataStore.IsReplaced)
            sceneName = SceneName.Splash; // the next scene was chosen for the former save
        Time.Speed = 1;
        Time.IsPaused = false;
        var director = Director.I;
        director.BackKey.ClearList();
        director.Resource.CancelWaiting();
        director.LocalLoad.CancelWaiting();
        director.Sound.CancelWaiting();
        director.Dialog.RemoveAllDialog();
        OnSceneChange?.Invoke();
        director.Dialog.EndLoading();
        if (saveFlag)
            _oldScene.Push(CurrentScene);
        bool staysOnTrip = IsTrip(CurrentScene) && IsTrip(sceneName);
        CurrentScene = sceneName;

        if (staysOnTrip) // board and battle share half of their textures, and release them after loading
            Engine.Current.Assets.Hold();
        else
            Engine.Current.Assets.LetGo();
        _scene?.Destroy();
        _scene = null;
        director.BackKey.SetEnabled(true);
        director.Overlay.SetEnableCover(false);
        yield return Wait.Frames(3); // routines of the old scene need some frames to end

        // The screen is covered now, so this is the time to free memory.
        director.Resource.ReleaseUnused();
        if (sceneName == SceneName.OfficeTop)
            _oldScene.Clear();
        Engine.Current.Pointers.AllowsMany = MultiTouchScene.Contains(sceneName);
        director.Fade.SetEnableRaycast(true);
        IsSceneChange = false;
        if (DataStore.IsReplaced)
            SaveChange.OpenAgain(); // now that no scene is left that could write old values into the new save
        Enter(Scenes.Create(sceneName));
    }

    static bool IsTrip(SceneName scene) => scene is SceneName.Battle or SceneName.Sugoroku;

    void Enter(Node scene)
    {
        if (IsSceneChange)
        {
            scene.Destroy(); // it has asked for another one while it was made
            return;
        }
        scene.Name = CurrentScene.ToString();
        _scene = scene;
        Engine.Current.Canvas.Insert(scene, 0);
    }

    /// <summary>
    /// The way out of a scene that cannot be made or left, or in which nothing can be touched any more. The player is told, and begins anew at the
    /// title. Where the title itself is broken, he can also quit.
    /// </summary>
    /// <param name="told">What he has been told already, if anything.</param>
    internal async Task ReturnToTitle(CommonManagerDialog? told = null)
    {
        IsSceneChange = false; // or no other scene could be entered any more
        var dialog = Director.I.Dialog;
        told ??= CurrentScene is SceneName.Title
            ? dialog.OpenDialog(Texts.CommonList_2, Texts.CommonList_1, ScreenWord.Start.Quit, ScreenWord.Start.TryAgain, isError: true)
            : dialog.OpenDialog(Texts.CommonList_2, $"{Texts.CommonList_1}\n\n{Texts.CommonList_10}", Texts.CommonList_8, isError: true);
        await told.Closed;
        if (await told.Answer is false)
            Engine.Current.Close();
        else if (!DataStore.IsReplaced) // that message leads to the splash by itself
            FadeTo(SceneName.Title);
    }
}
