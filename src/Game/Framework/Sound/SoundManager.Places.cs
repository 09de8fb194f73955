/*
 * Sends placed effects to one of two pools of players: plain starts and the calls that stop, pause
 * or re-time them go through PlacedPool, while the fades address _se3D directly.
 */
namespace Q8206.Util;

/// <summary>Effects that sound from where a node is. While <see cref="IsSound3d"/> is off, most of them play like any other.</summary>
public partial class SoundManager
{
    /// <summary>
    /// IsSound3d can be set only during construction, so StopSe3D and the like search the same pool
    /// in which PlaySe3D started the effect.
    /// </summary>
    SoundPool PlacedPool => IsSound3d ? _se3D : _se;

    /// <summary>
    /// With IsSound3d off the node is replaced by null, so the plain pool gets no place to follow.
    /// </summary>
    public SoundPlayer? PlaySe3D(SeDefine seType, Node? transform, float delayTime = 0, bool isLoop = false, float timeScale = 1,
        int index = 0, bool isLimit = true) =>
        PlacedPool.FadeIn(seType, IsSound3d ? transform : null, 0, delayTime, isLoop, timeScale, index, isLimit);

    public SoundPlayer? FadeInSe3D(SeDefine seType, Node? transform, float fadeTime = DefaultFadeTime, float delayTime = 0, bool isLoop = false,
        float timeScale = 1, int index = 0, bool isLimit = true) =>
        _se3D.FadeIn(seType, transform, fadeTime, delayTime, isLoop, timeScale, index, isLimit);

    public void StopSe3D(SeDefine se) => PlacedPool.Stop(se);
    /// <summary>
    /// Searches _se3D whatever IsSound3d says, as that is where FadeInSe3D starts its effects.
    /// </summary>
    public void FadeOutSe3D(SeDefine se, float fadeTime) => _se3D.FadeOut(se, fadeTime);
    public void PauseSe3D(SeDefine se) => PlacedPool.Pause(se);
    public void UnPauseSe3D(SeDefine se) => PlacedPool.UnPause(se);
    public void SetTimeScaleSe3D(float timeScale, SeDefine se) => PlacedPool.SetTimeScale(timeScale, se);
    public void FadeVolumeSe3D(float endVolume, SeDefine se, float fadeTime = DefaultFadeTime, float delayTime = 0) =>
        _se3D.FadeVolume(endVolume, se, fadeTime, delayTime);
}
