namespace Stage;

/// <summary>A critically damped spring: it draws something to its end as fast as it can without swinging across.</summary>
public static class Spring
{
    /// <summary>Lets it draw for so long, and answers how far beyond the end the thing still is.</summary>
    /// <param name="beyond">How far that was before.</param>
    /// <param name="time">About so many seconds it takes for most of the way.</param>
    public static float Draw(float beyond, ref float velocity, float time, float seconds)
    {
        float omega = 2 / time, decay = MathF.Exp(-omega * seconds), pull = (velocity + omega * beyond) * seconds;
        velocity = (velocity - omega * pull) * decay;
        return (beyond + pull) * decay;
    }
}
