namespace Q8206.World.Data;

/// <summary>
/// The manager of a scene in which a trip is played. It loads in stages: tables and save, then figures, then sounds; what
/// a scene does each frame waits for the last of them.
/// </summary>
/// <typeparam name="T">The manager itself.</typeparam>
public abstract class ManagerBase<T> : SingletonBehaviour<T> where T : ManagerBase<T>
{
    public enum InitState { None, DataLoaded, SkeletonLoaded, SoundLoaded, Completed }

    /// <summary>Seeds <see cref="Random"/>; 0 draws a seed.</summary>
    public uint Seed { get; init; } = 1;

    public SingleRandom Random { get; private set; } = null!;

    /// <summary>The trip, from the first stage on.</summary>
    protected DataBase DataBase { get; set; } = null!;

    public InitState InitializeState { get; private set; }

    /// <summary>The speed that the scene asked for last.</summary>
    public float TimeScale { get; private set; } = 1;

    protected override void OnWake()
    {
        if (!CheckInstance())
            return;
        Random = new(Seed);
        Init();
    }

    /// <summary>
    /// Creates the parts of the scene and starts to load the trip. When that has loaded, the subclass sets <see cref="DataBase"/> and calls
    /// <see cref="OnDataLoaded"/>.
    /// </summary>
    protected abstract void Init();

    /// <summary>Loads figures and pictures; <see cref="OnGraphicLoaded"/> follows.</summary>
    protected virtual void OnDataLoaded()
    {
        InitializeState = InitState.DataLoaded;
        DataBase.LoadGraphicData(OnGraphicLoaded);
    }

    /// <summary>Starts to load sounds; <see cref="OnSoundLoaded"/> follows.</summary>
    protected virtual void OnGraphicLoaded() => InitializeState = InitState.SkeletonLoaded;

    protected virtual void OnSoundLoaded()
    {
        InitializeState = InitState.SoundLoaded;
        OnInitCompleted();
    }

    protected virtual void OnInitCompleted()
    {
        InitializeState = InitState.Completed;
        // Gives memory back now, since doing it during play would make the game stutter.
        Engine.Current.Assets.LetGo();
        FreedMemory.Collect();
    }

    public void SetTimeScale(float value)
    {
        TimeScale = value;
        Time.Speed = value;
    }
}
