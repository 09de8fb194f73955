using Q8206.World.Sugoroku.UI;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.Unit;

/// <summary>The whole team on the board, shown as its leader. Only those who have joined him on the way are seen beside him.</summary>
public sealed class CharacterManager : Node, IOverBoard
{
    /// <summary>Units of pictures for a grown-up.</summary>
    public const float PersonHeight = 150;

    public static readonly Vector2 OffsetPos = new(0.5f);

    /// <summary>From the middle of a square on which somebody waits: beside him on the road, and below.</summary>
    static readonly Vector2 Beside = new(0.9f, 0), Below = new(0.3f, -1.1f);

    /// <summary>Only those who are no taller than this stand in front of the leader, and they reach no higher than his chin.</summary>
    const float Small = 140, Chin = 60;

    /// <summary>Seconds for the way to the next square, and for the way of a warp.</summary>
    public const float MovementTime = 0.3f, WarpTime = 1;

    const float WidthTime = 0.33f;
    const float HighJump = 1, Jump = 0.5f;

    /// <summary>Waiting, the team steps on the spot at this pace.</summary>
    public const float Calm = 0.4f;

    /// <summary>The motion of falling, after which the figure lies there.</summary>
    public const string Fall = "Fall_Front";

    const float SmokeAlpha = 0.5f, SmokeTime = 0.75f;

    /// <summary>People stand a little in front of the middle of their square.</summary>
    const float Foot = -14;

    readonly float _square;
    readonly Node _chara;
    readonly BoardFigure _bodySkeleton;
    readonly Drawn _spot;
    Tween? _fade, _width;

    /// <summary>How much of it shows, as asked for last.</summary>
    float _nowTransparentRate = 1;
    bool _isInSmoke;

    /// <param name="square">Height of a square, in units of pictures: what jumps are measured in.</param>
    public CharacterManager(float square)
    {
        Name = "Team";
        Z = -0.35f; // in front of whoever waits on the same square
        _square = square;
        _spot = Add(new Drawn(static (sketch, box) => sketch.Stroke($"O{box.MidX} {box.MidY} 40 17", Palette.Card, 7))
        {
            Size = new(96, 48), Pivot = new(0.5f), Position = new(0, -6), SortOrder = Map.SugorokuMap.SpotOrder,
        });
        Followers = Add(new Followers { Position = new(0, Foot), Z = 0.1f }); // a keeper fits between them and the leader
        _chara = Add(new Node { Position = new(0, Foot) });
        _bodySkeleton = _chara.Add(new BoardFigure());
        Companions = _chara.Add(new Companions());
    }

    /// <summary>Who walks along.</summary>
    public Followers Followers { get; }

    /// <summary>They jump, get thin and fade together with the leader.</summary>
    public Companions Companions { get; }

    /// <summary>The leader, with the ring at his feet.</summary>
    void IOverBoard.Note(List<SKRect> aroundTeam) => aroundTeam.Add(new(-60, -17, 60, 134));

    /// <summary>Who waits for the leader on the first board; null on every other.</summary>
    public TutorialUnits? TutorialUnits { get; set; }

    /// <summary>It jumps or glides. Whoever moves it awaits that before the next move.</summary>
    public bool IsMoving { get; private set; }

    public void SetResource(SkeletonData? data)
    {
        _bodySkeleton.SetResource(data);
        SetDirection(Direction4.Down);
    }

    /// <summary>Puts it on a square at once.</summary>
    public void Place(GridPoint square) => Position = PlaceOf(square);

    public static Vector2 PlaceOf(GridPoint square) => new Vector2(square.X, square.Y) + OffsetPos;

    /// <summary>Jumps to a square.</summary>
    public async Task CharacterSquareMovement(GridPoint square, Direction4 dir)
    {
        IsMoving = true;
        SetDirection(dir);
        var place = PlaceOf(square);
        TutorialUnits?.TutorialUnitMovement(place, dir, MovementTime);
        float height = (dir == Direction4.Down ? HighJump : Jump) * _square;
        await Move(place, MovementTime, Ease.Linear, part => _chara.Y = Foot + 4 * height * part * (1 - part));
        Director.I.Sound.PlaySe(SeDefine.CharacterMovesThroughSquares);
    }

    /// <summary>
    /// Where both faces are seen when it has come to a square on which somebody waits. As in a photograph, whoever is small stands in front; the
    /// team keeps out of the way of all others, on the square before. They look to the left, so from below it keeps to the right.
    /// </summary>
    /// <param name="dir">Where it went.</param>
    /// <param name="height">Of whoever waits, in units of pictures.</param>
    public Vector2 PlaceBeside(GridPoint square, Direction4 dir, float height) => PlaceOf(square) + dir switch
    {
        _ when height <= Small => new(0, (height - Chin) / _square),
        Direction4.Right => -Beside,
        Direction4.Left => Beside,
        _ => Below,
    };

    /// <summary>Steps aside for somebody. There is no jump, so that it does not look like another square.</summary>
    public Task StepBack(Vector2 place)
    {
        var step = Move(place, MovementTime, Ease.OutQuad);
        SetDirection(Direction4.Down);
        return step;
    }

    /// <summary>Glides to a square.</summary>
    public Task CharacterWarpMovement(GridPoint square) => Move(PlaceOf(square), WarpTime, Ease.OutQuad);

    async Task Move(Vector2 to, float seconds, Ease ease, Action<float>? along = null)
    {
        IsMoving = true;
        var from = Position;
        await Tween.Value(this, 0, 1, seconds, part =>
        {
            Position = Vector2.Lerp(from, to, part);
            along?.Invoke(part);
        }).Ease(ease).End;
        IsMoving = false;
    }

    /// <summary>All of them turn, and whoever walks along.</summary>
    public void SetDirection(Direction4 dir)
    {
        float pace = IsMoving ? 1 : Calm;
        _bodySkeleton.SetDirection(dir, pace);
        Followers.SetDirection(dir, pace);
        Companions.SetDirection(dir, pace);
    }

    /// <summary>Something happens to the leader: it shows until he turns again.</summary>
    public void Act(string motion) => _bodySkeleton.Act(motion, isLoop: motion != Fall).Forget();

    /// <summary>Lets the board shine through.</summary>
    public void SetCharacterAlpha(float transparentRate, float animeSpeed)
    {
        if (_nowTransparentRate == transparentRate)
            return;
        _nowTransparentRate = transparentRate;
        Fade(animeSpeed);
    }

    /// <summary>Enemies do not see the team, and the player sees it faintly, whatever else there is to see.</summary>
    public bool IsInSmoke
    {
        get => _isInSmoke;
        set
        {
            _isInSmoke = value;
            Fade(value ? SmokeTime : 0, delay: value ? SmokeTime : 0); // the cloud comes first
        }
    }

    void Fade(float seconds, float delay = 0)
    {
        _fade?.Kill();
        _fade = Tween.Fade(_chara, IsInSmoke ? SmokeAlpha : _nowTransparentRate, seconds).Delay(delay).Ease(Ease.Linear);
    }

    /// <summary>Gets thin until nobody sees it, or back to its full width.</summary>
    public void SetCharacterWidth(bool isSlimDown)
    {
        _width?.Kill();
        _width = Tween.Value(this, _chara.Scale.X, isSlimDown ? 0 : 1, WidthTime, SetWidth).Ease(isSlimDown ? Ease.OutExpo : Ease.InExpo);
        _spot.IsActive = !isSlimDown;
    }

    public void SetCharacterWidthImmediately(bool isSlimDown)
    {
        _width?.Kill();
        SetWidth(isSlimDown ? 0 : 1);
        _spot.IsActive = !isSlimDown;
    }

    void SetWidth(float width)
    {
        _chara.Scale = new(width, 1);
        Followers.Breadth = width;
    }

    /// <summary>The road is behind them.</summary>
    public void Cheer() => Act("Cheer_Front");
}
