using Q8206.World.Sugoroku.UI;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Unit;

/// <summary>
/// Those who have climbed out of coffee rings, at the leader's feet. They are as small as toys there, or a vending machine would hide the signs.
/// </summary>
public sealed class Companions : Node, IOverBoard
{
    /// <summary>How broad and how high there is room for each, in units of pictures.</summary>
    const float Room = 66;

    /// <summary>Below the faces of Norma, of Bonnie and of each other; the last stands in the middle.</summary>
    static readonly Vector2[] Places = [new(-42, -20), new(42, -20), new(0, -34)];

    readonly List<BoardFigure> _figures = [];

    void IOverBoard.Note(List<SKRect> aroundTeam)
    {
        foreach (var figure in _figures)
            aroundTeam.Add(SKRect.Create(figure.X - Room / 2, figure.Y, Room, Room));
    }

    /// <summary>Somebody goes with the team from now on.</summary>
    public void Join(SkeletonData? look)
    {
        var figure = Add(new BoardFigure { Position = Places[_figures.Count % Places.Length], Z = -0.01f * (_figures.Count + 1) });
        figure.SetResource(look);
        figure.SetDirection(Direction4.Down, CharacterManager.Calm);
        figure.SkeletonAnimation.Fit(new(Room));
        _figures.Add(figure);
    }

    public void SetDirection(Direction4 dir, float pace)
    {
        foreach (var figure in _figures)
            figure.SetDirection(dir, pace);
    }
}
