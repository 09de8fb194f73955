using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using DialogManager = Q8206.World.Sugoroku.UI.DialogManager;

namespace Q8206.World.Sugoroku;

/// <summary>
/// Shows a trip to the player and hands his answers to the rules. How each thing is shown stands in the tables that <see cref="Tables"/>
/// names.
/// </summary>
public sealed class BoardPresenter : Node, IBoardPresenter
{
    /// <summary>One for the trip itself, and one for each family of squares that has more to show than words.</summary>
    static readonly Action<BoardPresenter>[] Tables = [TripScenes.Register, ItemScenes.Register, EventScenes.Register, PlaceScenes.Register,
        ChanceScenes.Register, DieScenes.Register, GateScenes.Register, DrawScenes.Register, CompanionScenes.Register, StoryScenes.Register,
        LessonScenes.Register];

    const float LookBack = 0.5f, Through = 0.3f, Faint = 0.5f, CheerTime = 1.6f;

    readonly MoveSugorokuCamera _touch;

    public BoardPresenter(DataManager data, SugorokuMap map, CharacterManager chara)
    {
        Fill();
        (Data, Map, Chara, Music) = (data, map, chara, new(data.Tune));
        map.Add(chara);
        Add(map);
        Pool = new(map, chara);
        Camera = Add(new CameraManager(map, new RoadAhead(data), chara));
        _touch = Add(new MoveSugorokuCamera(Camera, GetCameraOperative));
        Func<Vector2> team = () => map.ToCanvas(chara.Position);
        UI = Add(new MainUIManager(data, map, Camera, team));
        Die = Add(new DiceBehaviour());
        Dialog = Add(new DialogManager(new ArrowDialog(team, () => Camera.UnitSize), new TilemapDialog(new PartyFigures(data))));
        Talk = Add(new ScenarioDialog());
        Add(UI.Menu);

        UI.BtnCameraReset.SetClick(ResetCamera);
        UI.Hand.Marked += die =>
        {
            UI.ShowWhereItLeads(die);
            if (die is not null || !UI.BtnCameraReset.IsActive) // who looks around goes on with it
                ResetCamera();
        };
        _touch.Touched += UI.Buffs.CloseDetails;
        _touch.Touched += LookAround;
        _touch.OnMoveCamera += () =>
        {
            if (Dialog.ArrowDialog.IsActive)
                Dialog.ArrowDialog.MoveDialog();
        };
        foreach (var register in Tables)
            register(this);
    }

    public DataManager Data { get; }

    /// <summary>Lies over the board when a trip begins that is not a lesson.</summary>
    public OpeningUIManager? Announcement { get; init; }

    public SugorokuMap Map { get; }
    public CharacterManager Chara { get; }
    public CameraManager Camera { get; }
    public DiceBehaviour Die { get; }

    public EventMusic Music { get; }

    public MainUIManager UI { get; }
    public DialogManager Dialog { get; }
    public ScenarioDialog Talk { get; }
    public PoolManager Pool { get; }

    // Looking around.

    /// <summary>Only while the game waits for the player, and never in a lesson.</summary>
    bool GetCameraOperative() => !Data.IsTutorial() && Data.Phase is PhaseStatus.Action or PhaseStatus.Fork;

    /// <summary>The team must not hide what the player wants to see.</summary>
    void LookAround()
    {
        if (UI.BtnCameraReset.IsActive)
            return;
        Fade(static _ => Through);
        UI.BtnCameraReset.IsActive = true;
    }

    /// <summary>Lets the board shine through the team.</summary>
    /// <param name="seen">How much is seen of whoever stands so many squares right of the leader.</param>
    void Fade(Func<int, float> seen)
    {
        Chara.SetCharacterAlpha(seen(0), LookBack);
        Chara.Followers.Fade(seen, LookBack);
    }

    /// <summary>Whether somebody hides a sign to which the marked die can lead: on his own square or above it.</summary>
    bool IsInTheWay(int besideLeader)
    {
        var square = Data.Square.GetSquarePos(Data.RouteListNum, Data.RouteListIndex);
        square = square with { X = square.X + besideLeader };
        return IsGoal(square) || IsGoal(square with { Y = square.Y + 1 });
    }

    bool IsGoal(GridPoint sign) => Data.Square.KindOf(sign) is not SquareKind.Normal && UI.Hand.MarkedKind is { } die
        && DiceManager.Row(die).RollList.Any(number =>
            Data.Square.GetSquareInfoAheadList(number, Data.RouteListNum, Data.RouteListIndex).Exists(square => square.Pos == sign));

    public void ResetCamera()
    {
        _touch.Stop();
        UI.BtnCameraReset.IsActive = false;
        Fade(beside => IsInTheWay(beside) ? Faint : 1);
        Camera.MoveCamera(Chara.Position);
        if (Dialog.ArrowDialog.IsActive)
            Dialog.ArrowDialog.ResetDialog();
    }

    /// <summary>The road is behind the team.</summary>
    public Task Arrive()
    {
        Chara.Cheer();
        return this.PauseScaled(CheerTime);
    }

    // What the rules say.

    readonly Dictionary<Type, Func<Cue, Task>> _cues = [];
    readonly Dictionary<Type, Func<object, Task>> _questions = [];

    /// <summary>How a cue is shown. One that nobody waits for has been seen at once.</summary>
    public void Shows<TCue>(Func<TCue, Task> show) where TCue : Cue => _cues[typeof(TCue)] = cue => show((TCue)cue);

    /// <inheritdoc cref="Shows{TCue}(Func{TCue, Task})"/>
    public void Shows<TCue>(Action<TCue> show) where TCue : Cue => Shows<TCue>(cue =>
    {
        show(cue);
        return Task.CompletedTask;
    });

    /// <summary>How a question reaches the player.</summary>
    public void Asks<TQuestion, T>(Func<TQuestion, Task<T>> ask) where TQuestion : Question<T> =>
        _questions[typeof(TQuestion)] = question => ask((TQuestion)question);

    public Task Show(Cue cue) => _cues[cue.GetType()](cue);
    public Task<T> Ask<T>(Question<T> question) => (Task<T>)_questions[question.GetType()](question);

    /// <summary>Whether there is a way to show a cue or to ask a question.</summary>
    public bool Knows(Type type) => _cues.ContainsKey(type) || _questions.ContainsKey(type);
}
