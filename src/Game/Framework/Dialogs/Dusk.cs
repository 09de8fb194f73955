namespace Q8206.Util;

/// <summary>
/// The dark that a closed dialog leaves behind. The next one takes it over; when none follows at once, it lifts. Otherwise the screen would
/// flash up between two dialogs.
/// </summary>
public sealed class Dusk
{
    const int Patience = 4;
    const float LiftTime = 0.16f;

    Veil? _veil;
    long _fell;

    /// <summary>Whether another dialog may still follow.</summary>
    public bool IsWaiting => _veil is { IsShown: true } && Time.Frame < _fell + Patience;

    /// <param name="behind">The veil of the dialog that has closed.</param>
    internal void Fall(Node dialog, Veil behind)
    {
        TakeFor(behind.Strength);
        _fell = Time.Frame;
        _veil = new Veil(behind.Strength) { LetsTouchesThrough = true };
        dialog.Parent!.Insert(_veil, dialog.Order);
        _veil.Run(Lift(_veil));
    }

    /// <summary>Removes the dark, and answers with which opacity the next veil has to begin to look just as dark.</summary>
    /// <param name="strength">How dark the next veil is at full opacity.</param>
    internal float TakeFor(float strength)
    {
        if (_veil is not { IsShown: true } veil)
            return 0;
        _veil = null;
        veil.Destroy();
        return MathF.Min(1, veil.Opacity * veil.Strength / MathF.Max(strength, .01f));
    }

    static IEnumerator<Wait> Lift(Veil veil)
    {
        yield return Wait.Frames(Patience);
        for (float elapsed = 0; elapsed < LiftTime; elapsed += Time.Unscaled)
        {
            veil.Opacity = 1 - elapsed / LiftTime;
            yield return Wait.Frame;
        }
        veil.Destroy();
    }
}
