using Stage.Skeletons;

namespace Q8206.Title;

/// <summary>A figure that walks across the title. Positions are counted from the middle of the road.</summary>
/// <param name="pace">Units a frame for each unit of <see cref="Speed"/>.</param>
/// <param name="slowest">The lowest speed at which its animation may be played, as a share of the normal one.</param>
abstract class TitleFigure(float pace, string motion, float slowest = 1) : SkeletonGraphicBase
{
    /// <summary>A figure that is slower than the moving road would slide backwards. It gets the road's speed multiplied by this instead.</summary>
    const float Hurry = 1.5f;

    /// <summary>The speed, in units a frame, that fits the walk at its normal pace.</summary>
    const float Stride = 2.3f;

    /// <summary>The scale of the figures, which makes people 132 units high.</summary>
    const float Large = .66f;

    float _step;

    public float Speed { get; init; }

    /// <summary>Walks to the left.</summary>
    public bool IsFlip { get; private set; }

    public void MoveX() => X += IsFlip ? -_step : _step;

    /// <summary>Whether it has gone out of sight on the side to which it walks.</summary>
    public bool HasLeft(float edge) => IsFlip ? X < -edge : X > edge;

    /// <summary>Starts beyond the edge from which it comes.</summary>
    /// <param name="ground">Units by which the road itself goes by in a frame. Feet keep to it.</param>
    /// <param name="rank">Its place in the group, from 0.</param>
    public void Enter(float edge, float ground = 0, int rank = 0, bool isFlip = true)
    {
        _step = Speed * pace;
        if (_step <= ground)
            _step = ground * Hurry;
        if (ground > 0)
            SkeletonGraphic.Speed = Math.Clamp((_step - ground) / Stride, slowest, 1);
        IsFlip = isFlip;
        X = isFlip ? edge : -edge;
        Scale = new(isFlip ? -Large : Large, Large);
        IsActive = true;
        GoOutOfStep(rank);
    }

    public void SetAnime(SkeletonData? data, Rgba colour)
    {
        SetResource(data);
        SkeletonGraphic.Colour = colour;
        SetAnimeLoop(motion);
    }
}

sealed class TitleCharacter(int characterId) : TitleFigure(0.4f, "Walk", 0.35f)
{
    public int CharacterId => characterId;
}

/// <summary>Every enemy has a funny run of his own, which would be lost if it were played much slower.</summary>
sealed class TitleEnemy() : TitleFigure(0.4f, Define.AnimRun, 0.7f);

sealed class TitleDragon() : TitleFigure(1, "Walk");
