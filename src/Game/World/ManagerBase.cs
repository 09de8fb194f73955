using Q8206.World.UI;
using Stage.Saves;

namespace Q8206.World.Data;

/// <summary>
/// The manager of a scene in which a trip is played. <see cref="Init"/> tells all of it from top to bottom: the trip is loaded, then its figures,
/// then its sounds, and then it is played.
/// </summary>
/// <typeparam name="T">The manager itself.</typeparam>
public abstract class ManagerBase<T> : SingletonBehaviour<T> where T : ManagerBase<T>
{
    public enum InitState { None, DataLoaded, SkeletonLoaded, SoundLoaded, Completed }

    /// <summary>Seeds <see cref="Random"/>; 0 draws a seed.</summary>
    public uint Seed { get; init; } = 1;

    public SingleRandom Random { get; private set; } = null!;

    /// <summary>The trip, from the first stage on.</summary>
    protected DataBase DataBase { get; private set; } = null!;

    public InitState InitializeState { get; private set; }

    /// <summary>The speed that the scene asked for last.</summary>
    public float TimeScale { get; private set; } = 1;

    protected override void OnWake()
    {
        if (!CheckInstance())
            return;
        Random = new(Seed);
        this.Begin(Init, Break);
    }

    /// <summary>
    /// The scene itself. It loads tables and save, then with <see cref="LoadGraphics"/> and <see cref="LoadSounds"/> what is seen and heard of them.
    /// </summary>
    protected abstract Task Init();

    /// <summary>
    /// Something in the trip has gone wrong, perhaps while it was loaded. Its last record is worth another try; when the same place breaks again, the
    /// player may end the trip instead, and the first one begins anew. A disk that refuses a record says nothing about the trip.
    /// </summary>
    protected void Break(Exception error)
    {
        if (DataBase is { State.IsInSave: false } || DataStore.Dispatch.GetProgress() is not DispatchProgress.Dispatch)
            this.Leave(SceneName.Title, ScreenWord.Home.SomethingWrong); // no trip waits behind the title
        else if (error is CommitException || !IsBrokenAgain())
            this.Leave(SceneName.Title, ScreenWord.Board.SomethingWrong);
        else
            this.Begin(ComeHome, unsettled =>
            {
                if (unsettled is CommitException)
                    this.Leave(SceneName.Title, ScreenWord.Board.SomethingWrong);
                else
                    this.Begin(GiveUp, ScreenWord.Board.SomethingWrong);
            });
    }

    static bool IsBrokenAgain()
    {
        var place = (DataStore.Dispatch.GetPhaseStatus(), DataStore.Dispatch.GetRouteListNum(), DataStore.Dispatch.GetRouteListIndex()).ToString();
        bool isAgain = Director.I.TempData.Get(TempKey.BrokenTrip, "") == place;
        Director.I.TempData.Add(TempKey.BrokenTrip, place);
        return isAgain;
    }

    /// <summary>Offers to settle the broken trip. One that is not even loaded, or belongs to the lessons, can only be given up.</summary>
    async Task ComeHome()
    {
        if (DataBase is null || DataBase.IsTutorial())
            await GiveUp();
        else if (await IsEnough(ScriptLocalization.Common.Menu_ReturnPenalty))
            await EndTrip(TripEnd.Left);
    }

    async Task GiveUp()
    {
        if (DataBase?.IsTutorial() ?? DataStore.Scenario.IsTutorial)
        {
            RunRecord.Delete(Director.I.Common);
            this.Leave(SceneName.Title, ScreenWord.Board.TripRenewed);
        }
        else if (await IsEnough(ScreenWord.Board.OnlyStaminaBack))
        {
            RunRecord.Delete(Director.I.Common);
            Director.I.Scene.FadeTo(SceneName.OfficeTop, saveFlag: false);
        }
    }

    /// <summary>Whether the player calls the team home. Otherwise the title leads to another try.</summary>
    Task<bool> IsEnough(string loss) => this.Choose(SceneName.Title, $"{ScreenWord.Board.WrongAgain}\n{loss}",
        ScriptLocalization.Common.Menu_ReturnTitleButton, ScriptLocalization.Common.Menu_Return);

    /// <summary>Settles the trip and shows what came of it.</summary>
    protected virtual async Task EndTrip(TripEnd end)
    {
        await DataBase.Settle(end);
        ShowReceipt();
    }

    /// <summary>Shows what has come of a settled trip. It is paid by then: where its receipt breaks, the title leads to the office.</summary>
    protected void ShowReceipt() => this.Begin(() =>
    {
        Add(new ResultDialog(DataBase)).OpenDialog();
        return Task.CompletedTask;
    }, ScreenWord.Home.SomethingWrong);

    /// <summary>Loads the figures and pictures of a trip.</summary>
    protected async Task LoadGraphics(DataBase trip)
    {
        (DataBase, InitializeState) = (trip, InitState.DataLoaded);
        await trip.LoadGraphicData();
        InitializeState = InitState.SkeletonLoaded;
    }

    /// <summary>Loads the sounds, after which nothing is left to load.</summary>
    protected async Task LoadSounds(IEnumerable<BgmDefine> tunes, IEnumerable<SeDefine> effects)
    {
        var sound = Director.I.Sound;
        sound.World = DataBase.WorldId;
        sound.RegisterBgm(tunes);
        sound.RegisterSe(effects);
        await sound.LoadCommonSound();
        InitializeState = InitState.SoundLoaded;
        // Gives memory back now, since doing it during play would make the game stutter.
        Engine.Current.Assets.LetGo();
        FreedMemory.Collect();
        InitializeState = InitState.Completed;
    }

    public void SetTimeScale(float value)
    {
        TimeScale = value;
        Time.Speed = value;
    }
}
