using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Lets the player choose a way at a fork: an arrow around the team for each. It stands on its way where it hides least of what has to be seen,
/// and gets smaller with the board when that is seen from farther away. All boxes are units of pictures around the team, y up.
/// </summary>
public sealed class ArrowDialog : SugorokuDialogBase, IOverBoard
{
    static readonly (Direction4 Dir, Vector2 Place, float Turn)[] Arrows =
        [(Direction4.Up, new(0, -180), 180), (Direction4.Right, new(112, -26), -90), (Direction4.Left, new(-112, -26), 90),
            (Direction4.Down, new(0, 112), 0)];

    /// <summary>In such steps an arrow looks for its place along its way, and so far off a phone still shows it.</summary>
    const float Farther = 4, Farthest = 320;

    /// <summary>The area for which it would go a unit farther.</summary>
    const float Effort = 3;

    readonly Func<Vector2> _team;
    readonly Func<float> _size;
    readonly Node _rect, _descriptionPanel;
    readonly Label _description;
    readonly ArrowButton[] _button;
    float _grown;

    /// <param name="team">Where the team is seen now, on the canvas.</param>
    /// <param name="size">How large a unit of the board's pictures is seen.</param>
    public ArrowDialog(Func<Vector2> team, Func<float> size)
    {
        (_team, _size) = (team, size);
        _rect = Add(new Node { Name = "Arrows" });
        _button = [.. Arrows.Select(arrow => _rect.Add(new ArrowButton(arrow.Turn) { Name = $"Arrow{arrow.Dir}", Position = arrow.Place }))];
        _descriptionPanel = Add(
            new Panel(PanelKind.Sticky) { Size = new(540, 140), Pivot = new(0.5f, 1), Anchor = new(0.5f, 1), Position = new(0, -50) });
        _description = _descriptionPanel.Write("", new(16, 18, 524, 126),
            new(28, FontWeight.Black) { Align = Align.Centre, LineHeight = 1.5f });
    }

    protected override void Pose(float shown, float place)
    {
        Opacity = shown;
        _grown = 0.6f + 0.4f * place;
    }

    /// <param name="hidden">How much a box would hide of what one has to see before one chooses. Arrows are no part of that: none is shown yet.</param>
    /// <returns>The direction that the player takes. Of two ways in the same one only the first can be chosen.</returns>
    public Task<Direction4> SetChoicesButton(IReadOnlyList<ForkInfo> forkList, Func<SKRect, float> hidden)
    {
        ResetDialog();
        _description.Text = forkList.Count > 1 ? ScriptLocalization.Sugoroku.Fork_Description : ScreenWord.Board.OneWayLeft;
        return this.Await<Direction4>(choose =>
        {
            foreach (var (i, (dir, place, _)) in Arrows.Index())
            {
                _button[i].Position = BestPlace(place, hidden);
                _button[i].Init(forkList.Any(fork => fork.Dir == dir), () => choose(dir));
            }
        });
    }

    static Vector2 BestPlace(Vector2 nearest, Func<SKRect, float> hidden)
    {
        var way = MathF.Abs(nearest.X) > MathF.Abs(nearest.Y) ? new Vector2(MathF.Sign(nearest.X), 0) : new(0, MathF.Sign(nearest.Y));
        var best = nearest;
        float least = float.MaxValue;
        for (var place = nearest; place.Length() <= Farthest; place += way * Farther)
        {
            float cost = hidden(BoxOf(place)) + Effort * (place - nearest).Length();
            if (cost < least)
                (best, least) = (place, cost);
        }
        return best;
    }

    static SKRect BoxOf(Vector2 arrow)
    {
        const float half = ArrowButton.Seen / 2 - ArrowButton.Margin;
        return new(arrow.X - half, -arrow.Y - half, arrow.X + half, -arrow.Y + half);
    }

    void IOverBoard.Note(List<SKRect> aroundTeam)
    {
        foreach (var button in _button)
            if (button.IsShown)
                aroundTeam.Add(BoxOf(button.Position));
    }

    /// <summary>The player looks around: the note makes room.</summary>
    public void MoveDialog() => _descriptionPanel.IsActive = false;

    public void ResetDialog() => _descriptionPanel.IsActive = true;

    /// <summary>The arrows stay with the team wherever the view goes.</summary>
    protected override void OnLateUpdate() => (_rect.Position, _rect.Scale) = (_team(), new(_grown * _size()));
}

/// <summary>An arrow that points the way; its shadows run ahead.</summary>
public sealed class ArrowButton : PressButton
{
    /// <summary>With its white edge.</summary>
    public const float Seen = Side * 1.16f;

    /// <summary>So much of that is empty on each side.</summary>
    public const float Margin = 6;

    /// <summary>It just fits between the leader's head and the sign on the third square above.</summary>
    const float Side = 88;

    /// <summary>It also feels the finger that aims at its tip or at the shadow that runs ahead.</summary>
    const float Touched = 150;

    const float ArrowMoveAmount = 30, ArrowMoveTime = 1.1f;

    readonly Node _turned, _arrow;
    readonly Image _pulse;
    Tween? _animation;

    public ArrowButton(float turn)
    {
        Size = new(Touched);
        _turned = Add(new Node { Size = new(Side), Pivot = new(0.5f), Position = Size / 2, Rotation = turn });
        _pulse = _turned.Add(new Image("ui/large/arrow") { Size = new(Side) });
        _arrow = _turned.Add(new Node { Size = new(Side) });
        // a white edge, so that it stands out from everything
        _arrow.Add(new Image("ui/large/arrow") { Size = new(Seen), Position = new((Side - Seen) / 2), Flash = 1 });
        _arrow.Add(new Image("ui/large/arrow") { Size = new(Side) });
    }

    protected override void OnSink(float depth) => _arrow.Y = -8 * depth;

    /// <param name="isWay">It is shown only where a way leads.</param>
    public void Init(bool isWay, Action action)
    {
        IsActive = isWay;
        SetClick(action);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _animation?.Kill();
        _pulse.Y = 0;
        _animation = Tween.Value(this, 0, 1, ArrowMoveTime, part =>
        {
            _pulse.Y = ArrowMoveAmount * 1.6f * part;
            _pulse.Opacity = 0.7f * (1 - part);
        }).Loops(-1);
    }
}
