namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Lies over the board, and says here what it hides now. The camera finds whatever belongs to the board's scene from the beginning, and brings the
/// team, the road ahead and its flags into what is left.
/// </summary>
public interface IOverBoard
{
    /// <summary>How far it reaches in from the left and the lower edge of the screen.</summary>
    Vector2 Low => default;

    /// <summary>And from the right and the upper one.</summary>
    Vector2 High => default;

    /// <summary>It shows a text. While that is read no way has to be chosen, so only the team must be seen beside it, not the road.</summary>
    bool IsText => false;

    /// <summary>It has made room for a while. The view stays as it is, and names may stand there.</summary>
    bool IsAway => false;

    /// <summary>Notes boxes that go with the team, in units of pictures around it, y up.</summary>
    void Note(List<SKRect> aroundTeam) { }
}
