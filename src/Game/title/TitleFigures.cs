using Q8206.Util;
using Stage;
using Stage.Skeletons;

namespace Q8206.Title;

/// <summary>Somebody who crosses the title. Places count from the middle of the road.</summary>
/// <param name="pace">Units a frame for each unit of <see cref="Speed"/>.</param>
abstract class TitleFigure(float pace) : SkeletonGraphicBase
{
    const string AnimationName = "Run";

    /// <summary>People are 132 units high.</summary>
    const float Large = .66f;

    public float Speed { get; set; }

    /// <summary>Walks to the left.</summary>
    public bool IsFlip { get; private set; }

    public void MoveX() => X += (IsFlip ? -Speed : Speed) * pace;

    /// <summary>Whether it has gone out of sight on the side to which it walks.</summary>
    public bool HasLeft(float edge) => IsFlip ? X < -edge : X > edge;

    /// <summary>Starts beyond the edge from which it comes.</summary>
    public void Enter(float edge, bool isFlip = true)
    {
        IsFlip = isFlip;
        X = isFlip ? edge : -edge;
        Scale = new(isFlip ? -Large : Large, Large);
        IsActive = true;
    }

    public void SetAnime(SkeletonData? data, Rgba colour)
    {
        SetResource(data);
        SkeletonGraphic.Colour = colour;
        SetAnimeLoop(AnimationName);
    }
}

sealed class TitleCharacter(int characterId, float baseSpeed) : TitleFigure(0.4f)
{
    public int CharacterId => characterId;

    /// <summary>How fast he would walk alone.</summary>
    public float BaseSpeed => baseSpeed;
}

sealed class TitleEnemy() : TitleFigure(0.4f);

sealed class TitleDragon() : TitleFigure(1);
