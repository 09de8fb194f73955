/*
 * Builds the board's scene and turns calls from the rules into tasks that end with the callback of
 * a movement, an effect or a dialog, by way of CallbackAwait. The constructor stacks the nodes and
 * wires up the player's looking around; dice, steps, warps and events then share the same team,
 * camera and UI. ResetCamera undoes what LookAround did, Stand closes the guides that Roll opened,
 * and EndEvent brings back the field music only if BeginEvent put it aside.
 */
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using Stage;
using static Q8206.Util.TaskExtension;
using DialogManager = Q8206.World.Sugoroku.UI.DialogManager;

namespace Q8206.World.Sugoroku;

/// <summary>
/// Shows a trip to the player and hands his answers to the rules. Every task ends when the thing has been seen; when the scene goes, none
/// of them ever does.
/// </summary>
public sealed class BoardPresenter : Node, IBoardPresenter
{
    /// <summary>
    /// Times are in seconds; Through is an opacity, where 1 is the solid figure that ResetCamera
    /// restores.
    /// </summary>
    const float ArrivalPause = 0.5f, CheerTime = 1.6f, ReturnFade = 0.4f, MusicFade = 0.5f, LookBack = 0.5f, Through = 0.3f;

    readonly DataManager _data;
    readonly SugorokuMap _map;
    readonly CharacterManager _chara;
    readonly CameraManager _camera;
    readonly MoveSugorokuCamera _touch;
    readonly DiceBehaviour _die;
    /// <summary>
    /// True from a BeginEvent with music until EndEvent, so that an event without its own tune
    /// leaves the field music alone.
    /// </summary>
    bool _isPlayingEventBgm;

    public BoardPresenter(DataManager data, SugorokuMap map, CharacterManager chara)
    {
        Fill();
        (_data, _map, _chara) = (data, map, chara);
        _map.Add(chara);
        Add(map);
        Pool = new(map, chara);
        _camera = Add(new CameraManager(map, () => chara.Position));
        // Added before the UI, the die and the dialogs, because it has to lie under them and leave
        // them their presses.
        _touch = Add(new MoveSugorokuCamera(_camera, GetCameraOperative));
        UI = Add(new MainUIManager(data, map));
        _die = Add(new DiceBehaviour());
        Dialog = Add(new DialogManager(new ArrowDialog(() => map.ToCanvas(chara.Position))));
        Add(UI.Menu);

        UI.BtnCameraReset.SetClick(ResetCamera);
        UI.Hand.Marked += _ => ResetCamera();
        _touch.Touched += LookAround;
        // The arrow dialog is placed by the team's position on the canvas, so it has to follow
        // when the board shifts.
        _touch.OnMoveCamera += () =>
        {
            if (Dialog.ArrowDialog.IsActive)
                Dialog.ArrowDialog.MoveDialog();
        };
    }

    public MainUIManager UI { get; }
    public DialogManager Dialog { get; }
    public PoolManager Pool { get; }

    // Looking around.

    /// <summary>Only while the game waits for the player, and never in a lesson.</summary>
    bool GetCameraOperative() => !_data.IsTutorial() && _data.Phase is PhaseStatus.Action or PhaseStatus.Fork;

    /// <summary>The team must not hide what the player wants to see.</summary>
    void LookAround()
    {
        _chara.SetCharacterAlpha(Through, LookBack);
        UI.BtnCameraReset.IsActive = true;
    }

    /// <summary>
    /// Ends the looking around: the team is solid again and in the middle, as far as the board's
    /// edge lets the camera go. The wheel's zoom stays, because only the place is set.
    /// </summary>
    void ResetCamera()
    {
        // A glide left running would add its speed to the camera's place on the next update and
        // carry it off the team again.
        _touch.Stop();
        UI.BtnCameraReset.IsActive = false;
        _chara.SetCharacterAlpha(1, LookBack);
        _camera.MoveCamera(_chara.Position);
        if (Dialog.ArrowDialog.IsActive)
            Dialog.ArrowDialog.ResetDialog();
    }

    // The trip.

    /// <summary>Puts the team where the save has it.</summary>
    void PlaceTeam()
    {
        _chara.Place(_data.Square.GetSquarePos(_data.RouteListNum, _data.RouteListIndex));
        _camera.MoveCamera(_chara.Position);
    }

    public async Task Open()
    {
        PlaceTeam();
        // The team starts in the state in which StartWarp leaves it, so that EndWarp below can let
        // it land as after a warp.
        _chara.SetCharacterWidthImmediately(true);
        await CallbackAwait(Add(new OpeningUIManager(_data)).StartOpening);
        await EndWarp();
        await CallbackAwait(end => After(ArrivalPause, end));
        PlayFieldBgm();
    }

    public Task Return()
    {
        // Team, camera and music are set before the fade in, so that the board is already right
        // when it appears.
        PlaceTeam();
        PlayFieldBgm();
        return CallbackAwait(end => Director.I.Fade.FadeIn(end, ReturnFade));
    }

    void PlayFieldBgm() => Director.I.Sound.PlayMainBgm(_data.FieldBgm);

    public async Task<int> ChooseDie(IReadOnlyList<DiceKind> hand)
    {
        int die = await CallbackAwait<int>(chosen => UI.Hand.Choose(hand, chosen));
        ResetCamera(); // the player may have looked around since he marked it
        return die;
    }

    public async Task Roll(DiceKind kind, int number)
    {
        await CallbackAwait(end => _die.Roll(kind, number, needBeforeRotatingDelay: true, end));
        // The guide stays open while the team walks, until Stand closes it.
        UI.Guides.OpenSquareNumGuide_Specified(number);
    }

    public async Task<Direction4> ChooseWay(IReadOnlyList<ForkInfo> ways)
    {
        _chara.SetDirection(Direction4.Down);
        UI.Hand.Raise(true);
        var way = await CallbackAwait<Direction4>(chosen => Dialog.OpenArrowDialog(ways, chosen));
        ResetCamera();
        UI.Hand.Raise(false);
        return way;
    }

    public Task Step(SquareInfo square, Direction4 direction)
    {
        // Whoever steps on a checkpoint has been let through.
        _map.GetCheckPoint(square.Pos)?.OpenGateAnimation();
        // Camera and team set off together, but only the end of the team's movement ends the task.
        _camera.MoveCamera(CharacterManager.PlaceOf(square.Pos), CharacterManager.MovementTime);
        return CallbackAwait(end => _chara.CharacterSquareMovement(square.Pos, direction, end));
    }

    public void Face(Direction4 direction) => _chara.SetDirection(direction);

    public void Stand()
    {
        Director.I.Sound.StopSe(SeDefine.CharacterMovesThroughSquares);
        _chara.SetDirection(Direction4.Down);
        UI.Guides.CloseSquareNumGuide_All();
    }

    public Task StartWarp()
    {
        _chara.SetCharacterWidth(true);
        return CallbackAwait(end => Pool.Play(TemplateKind.WarpStart, end));
    }

    public Task Warp(GridPoint target)
    {
        _camera.MoveCamera(CharacterManager.PlaceOf(target), CharacterManager.WarpTime);
        return CallbackAwait(end => _chara.CharacterWarpMovement(target, end));
    }

    public Task EndWarp()
    {
        _chara.SetCharacterWidth(false);
        return CallbackAwait(end => Pool.Play(TemplateKind.WarpEnd, end));
    }

    /// <summary>
    /// Null sound plays nothing. Null music returns before the flag is set, so the field music runs
    /// on and EndEvent has nothing to undo.
    /// </summary>
    public void BeginEvent(SquareKind kind, SeDefine? sound, BgmDefine? music)
    {
        if (sound is { } heard)
            Director.I.Sound.PlaySe(heard);
        if (music is not { } tune)
            return;
        _isPlayingEventBgm = true;
        Director.I.Sound.FadeOutMainBgm(fadeTime: MusicFade);
        Director.I.Sound.FadeInSubBgm(tune, MusicFade);
    }

    public void EndEvent()
    {
        if (!_isPlayingEventBgm)
            return;
        _isPlayingEventBgm = false;
        Director.I.Sound.FadeOutSubBgm(fadeTime: MusicFade);
        Director.I.Sound.FadeInMainBgm(_data.FieldBgm, MusicFade);
    }

    public Task Tell(string title, string body) => CallbackAwait(end => Dialog.OpenTextDialog(title, body, end));

    public Task RaiseTension(int gain)
    {
        UI.SetTension(gain);
        // The effect is not awaited: the task is already complete, and the trip goes on while it
        // plays.
        Pool.Play(TemplateKind.TensionUp);
        return Task.CompletedTask;
    }

    /// <summary>The road is behind the team.</summary>
    public Task Arrive()
    {
        _chara.Cheer();
        // Waits a fixed 1.6 seconds, not for the end of the cheering itself.
        return CallbackAwait(end => After(CheerTime, end));
    }
}
