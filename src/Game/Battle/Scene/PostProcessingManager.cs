namespace Q8206.World.Battle;

/// <summary>Shows the whole field, but no buttons, in the colours of a time that stands still.</summary>
public sealed class PostProcessingManager : Graded
{
    const float Turn = 60, Paler = -0.6f, WidestFringe = 2.6f;
    const float FadeSeconds = 0.3f, FringeSeconds = 0.6f;

    /// <summary>Seconds of the fight until time goes on. They need not pass as fast as the player's.</summary>
    float _left;

    /// <summary>How much of the look there is.</summary>
    float Strength
    {
        get;
        set => (field, Hue, Saturation) = (value, Turn * value, Paler * value);
    }

    public void SetSkillTimeStopEffect(float seconds)
    {
        _left = seconds;
        Tween.Kill(this);
        Tween.Value(this, Strength, 1, FadeSeconds, value => Strength = value).Ease(Ease.OutCirc);
        Tween.Value(this, WidestFringe, 0, FringeSeconds, value => Fringe = value).Ease(Ease.Linear);
    }

    /// <param name="seconds">That have passed in the fight.</param>
    public void Step(float seconds)
    {
        if (_left > 0 && (_left -= seconds) <= 0)
            End();
    }

    /// <summary>Brings the usual colours back. The end of a fight does not wait until time goes on: a victory should not be green.</summary>
    public void End()
    {
        _left = Fringe = 0;
        Tween.Kill(this);
        Tween.Value(this, Strength, 0, FadeSeconds, value => Strength = value).Ease(Ease.OutCirc);
    }
}
