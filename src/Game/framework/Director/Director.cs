using Q8206.Util;
using Stage;

namespace Q8206;

/// <summary>The one object that outlives all scenes and leads to every manager.</summary>
public sealed class Director : SingletonBehaviour<Director>
{
    public AndroidBackKey BackKey { get; }
    public OverlayManager Overlay { get; }
    public SoundManager Sound { get; }
    public LocalLoadManager LocalLoad { get; } = new();

    Director()
    {
        Fill();
        Sound = Add(new SoundManager());
        BackKey = Add(new AndroidBackKey());
        Overlay = Add(new OverlayManager());
    }

    /// <summary>Makes the Director, before the first scene.</summary>
    public static Director Launch() => Engine.Current.Canvas.Add(new Director());
}
