namespace Q8206.Util;

/// <summary>
/// What is behind the faces of a team. The colour goes with the place in it: the same on every screen, and another one than the neighbours'.
/// </summary>
public static class TeamColour
{
    static readonly SKColor[] Grounds = [Palette.Pink, Palette.Yellow, Palette.Sky, Palette.Mint, Palette.Lilac];

    /// <param name="place">From 0. Whoever joins on the way stands behind the employees.</param>
    public static SKColor Of(int place) => Grounds[place % Grounds.Length];
}
