using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Unit;

/// <summary>
/// Kasahara and Norma on the first board. They wait below the place where the leader appears, and vanish into his pouch when he has a die to
/// take. This node is where he is, and they hang on it.
/// </summary>
public sealed class TutorialUnits : Node
{
    const float FlightTime = 0.8f, First = 0.2f, Second = 0.55f;

    readonly Vector2 _pouch;

    /// <param name="square">Width and height of one, in units of pictures.</param>
    public TutorialUnits(Vector2 square)
    {
        Name = "Callers";
        Z = Define.TutorialInitialOffset.Y; // they stand in front of whatever lies in between
        _pouch = new(0, square.Y / 2);
        var place = Define.TutorialInitialOffset * square;
        TutorialKakaricho = Add(new BoardFigure { Position = place });
        TutorialDevil = Add(GetDevil_Tutorial(place));
    }

    public BoardFigure TutorialKakaricho { get; }
    public BoardFigure TutorialDevil { get; }

    /// <summary>She keeps to somebody's side, as she does on later trips.</summary>
    static BoardFigure GetDevil_Tutorial(Vector2 side) => new() { Position = side + Followers.PlaceOf(BuffType.Devil) };

    public async Task Dress(SkeletonData? kakaricho)
    {
        TutorialKakaricho.SetResource(kakaricho);
        TutorialKakaricho.SetDirection(Direction4.Down, CharacterManager.Calm);
        await Followers.Dress(TutorialDevil, BuffType.Devil);
        SetUnitDirection(Direction4.Down);
    }

    public void SetUnitDirection(Direction4 dir) => TutorialDevil.SetDirection(dir, CharacterManager.Calm);

    /// <summary>They go wherever he goes, also in his pouch.</summary>
    public void TutorialUnitMovement(Vector2 to, Direction4 dir, float movementTime)
    {
        SetUnitDirection(dir);
        Tween.Move(this, to, movementTime).Ease(Ease.Linear);
    }

    /// <summary>Both fly to the leader, one after the other, and get smaller and smaller.</summary>
    public Task Vanish() => Task.WhenAll(Vanish(TutorialKakaricho, First), Vanish(TutorialDevil, Second));

    async Task Vanish(BoardFigure figure, float delay)
    {
        Director.I.Sound.PlaySe(SeDefine.JumpTreasureChest, delay);
        figure.SetDirection(Direction4.Up, 1);
        Tween.Move(figure, _pouch, FlightTime).Delay(delay).Ease(Ease.OutQuart);
        await Tween.Scale(figure, 0, FlightTime).Delay(delay).Ease(Ease.InQuad).End;
        figure.IsActive = false;
    }
}
