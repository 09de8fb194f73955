using Q8206.World.UI;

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

    /// <summary>Something has gone wrong in the scene.</summary>
    protected virtual void Break(Exception error) => this.Leave(SceneName.Title, ScreenWord.Board.SomethingWrong);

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
