using Q8206.Definition;

namespace Q8206.Util;

/// <summary>Plays the sound effects that controls and scenes ask for.</summary>
public sealed class SoundManager
{
    /// <summary>Hears of every effect.</summary>
    public event Action<SeDefine>? Played;

    public void PlaySe(SeDefine se) => Played?.Invoke(se);
}
