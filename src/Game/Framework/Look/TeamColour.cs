namespace Q8206.Util;

/// <summary>
/// The colours behind the faces of a team. They depend on the place in the team, so that somebody has the same one on every screen, and another one
/// than his neighbours.
/// </summary>
public static class TeamColour
{
    static readonly SKColor[] Grounds = [Palette.Pink, Palette.Yellow, Palette.Sky, Palette.Mint, Palette.Lilac];

    /// <param name="place">The place, from 0. Companions who join during a trip come after the employees.</param>
    public static SKColor Of(int place) => Grounds[place % Grounds.Length];
}
