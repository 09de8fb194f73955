using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku;

/// <summary>How the way of the team is shown: it arrives, chooses dice and ways, jumps and warps.</summary>
static class TripScenes
{
    const float ArrivalPause = 0.5f, ReturnFade = 0.4f;

    public static void Register(BoardPresenter board)
    {
        board.Shows<Opening>(async _ =>
        {
            PlaceTeam(board);
            board.UI.ShowTrip(); // relics have given the team something for the way
            board.Chara.SetCharacterWidthImmediately(true);
            await board.Announcement!.Leave();
            await board.Show(new WarpEnds());
            await board.PauseScaled(ArrivalPause);
            board.Music.GoOn();
        });
        board.Shows<Returning>(back =>
        {
            PlaceTeam(board);
            if (board.Data.IsTutorial())
                board.Camera.LookAside(board.Chara.Position); // the leader talks first
            if (back.IsHushed)
                board.Music.Begin();
            else
                board.Music.GoOn(ReturnFade);
            return Uncover(board, ReturnFade);
        });

        board.Asks<ChooseWay, Direction4>(async fork =>
        {
            board.Chara.SetDirection(Direction4.Down);
            board.UI.Hand.Raise(true);
            board.UI.Guides.LeadOn(fork.Ways, fork.Squares);
            var gates = fork.Ways.ToLookup(way => way.Dir, way => board.Map.GetCheckPoint(board.Data.Square.GetSquarePos(way.Num, 1)));
            Rise(true);
            var choice = board.Dialog.OpenArrowDialog(fork.Ways, board.UI.Guides.HiddenBy);
            board.Camera.IsAtFork = true;
            board.ResetCamera();
            var way = await choice;
            board.Camera.IsAtFork = false;
            Rise(false, but: way);
            board.ResetCamera();
            board.UI.Hand.Raise(false);
            return way;

            // The keepers of all gates between which the player can choose stand up. The one whom he chooses stays up.
            void Rise(bool isUp, Direction4? but = null)
            {
                foreach (var gate in gates.Where(gate => gate.Key != but).SelectMany(static gate => gate))
                    gate?.Rise(isUp);
            }
        });

        board.Shows<DieRolls>(async roll =>
        {
            await board.Die.Roll(roll.Kind, roll.Number, board.UI.Hand.Taken);
            board.UI.Guides.OpenSquareNumGuide_Specified(roll.Number);
        });
        board.Shows<TeamSteps>(async step =>
        {
            var square = step.Square.Pos;
            // Whoever steps on a checkpoint has been let through.
            board.Map.GetCheckPoint(square)?.OpenGateAnimation();
            var place = CharacterManager.PlaceOf(square);
            board.Camera.MoveCamera(place, CharacterManager.MovementTime);
            await board.Chara.CharacterSquareMovement(square, step.Direction);
            // A boss holds the team up before it stands.
            if (board.UI.Guides.LeadTo(square))
                board.UI.Guides.CloseSquareNumGuide_All();
            if (!board.Data.IsBossAt(square))
                return;
            var beside = board.Chara.PlaceBeside(square, step.Direction, board.Map.HeightAt(square));
            board.Chara.Followers.Fade(static _ => 0, CharacterManager.MovementTime); // they would stand before him
            board.Camera.LookAtTeam();
            board.Camera.MoveCamera(Vector2.Min(beside, place), CharacterManager.MovementTime); // words come below both
            await board.Chara.StepBack(beside);
        });
        board.Shows<TeamTurns>(turn => board.Chara.SetDirection(turn.Direction));
        board.Shows<TeamStands>(_ =>
        {
            Director.I.Sound.StopSe(SeDefine.CharacterMovesThroughSquares);
            board.Chara.SetDirection(Direction4.Down);
            board.UI.Guides.CloseSquareNumGuide_All();
        });

        board.Shows<WarpBegins>(_ =>
        {
            board.Chara.SetCharacterWidth(true);
            return board.Pool.Play(BoardEffectKind.Warp);
        });
        board.Shows<TeamGlides>(glide =>
        {
            board.Camera.MoveCamera(CharacterManager.PlaceOf(glide.Target), CharacterManager.WarpTime);
            return board.Chara.CharacterWarpMovement(glide.Target);
        });
        board.Shows<WarpEnds>(_ =>
        {
            board.Chara.SetCharacterWidth(false);
            return board.Pool.Play(BoardEffectKind.WarpEnd);
        });
    }

    /// <summary>Lifts the cover as soon as everybody stands there. People fetch their looks by themselves, and would come after the land.</summary>
    public static async Task Uncover(BoardPresenter board, float seconds)
    {
        await board.Loaded();
        await Director.I.Fade.FadeIn(seconds).WaitAsync(board.Gone);
    }

    /// <summary>Puts the team where the save has it, and lets those stand on the board whom it can still meet.</summary>
    public static void PlaceTeam(BoardPresenter board)
    {
        foreach (var pos in board.Data.AbsentBosses)
            board.Map.RemoveTile_TargetSugorokuObject(pos);
        board.Chara.Place(board.Data.Square.GetSquarePos(board.Data.RouteListNum, board.Data.RouteListIndex));
        board.Camera.MoveCamera(board.Chara.Position);
        if (board.Data.HasBuff(BuffType.Smoke))
            board.Show(new SmokeRises()).Forget();
        foreach (var buff in board.Data.BuffSave.Keys.Select(static id => (BuffType)id).Where(Define.NeedBuffUnit).Except([BuffType.Smoke]))
            board.Chara.Followers.Join(buff).Forget();
        foreach (var companion in board.Data.CompanionList.Values)
            board.Chara.Companions.Join(Director.I.Resource.GetWorldCompanion(companion.Master.AnimeName));
    }
}
