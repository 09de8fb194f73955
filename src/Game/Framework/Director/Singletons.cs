namespace Q8206.Util;

/// <summary>A scene object of which there is one at a time, found through <see cref="I"/>.</summary>
public abstract class SingletonBehaviour<T> : Node where T : SingletonBehaviour<T>
{
    static T? _instance;

    /// <summary>The instance; when none has woken yet, the first of its type in the tree, hidden ones included.</summary>
    public static T I
    {
        get
        {
            if (IsNull)
            {
                _instance = Engine.IsRunning ? Engine.Current.Canvas.Find<T>(hidden: true) : null;
                if (_instance is null)
                    Fault.Note($"There is no {typeof(T).Name}: no object carries it.");
            }
            return _instance!;
        }
    }

    /// <summary>Whether there is none. Never searches.</summary>
    public static bool IsNull => _instance is null or { IsGone: true };

    /// <summary>Makes this the instance if there is none; a second one destroys itself and answers false.</summary>
    protected bool CheckInstance()
    {
        if (IsNull)
            _instance = (T)this;
        if (_instance == this)
            return true;
        Destroy();
        return false;
    }

    protected override void OnWake() => CheckInstance();

    /// <summary>Otherwise this field would keep the whole scene in memory, with its pictures, until there is another instance.</summary>
    protected override void OnDestroy()
    {
        if (_instance == this)
            _instance = null;
    }
}

/// <summary>A plain object of which there is one, made when it is first asked for.</summary>
[NothingLeadsHere]
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? _instance;

    public static T I => _instance ??= new T();
    public static bool IsNull => _instance is null;
    public static void ClearInstance() => _instance = null;
}
