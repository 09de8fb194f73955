/*
 * Plays the event of one kind of square without a player, so that it can be filmed. Before
 * prepares the board ahead of the first picture, starts the event and keeps its task in _event.
 * From then on OnUpdate watches that task and presses whatever button Last finds in the dialog.
 */
using Q8206;
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Util;

namespace Gallery;

/// <summary>The event of a kind of square, which plays itself: --kind Shop --gold 3000 --item 79 --hurt 500 --pictures 20 --frames 30.</summary>
sealed class BoardSquare : Board
{
    public override (int, int) Motion => (10, 40);

    Task? _event;

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        base.Before(picture);
        var board = Find<BoardPresenter>()!;
        if (Program.Number("hurt") is { } points)
            board.Data.ChangeAllCharaHp_Value(-points);
        // AddGold takes a difference: with 500 in hand and 3000 wanted, it is given 2500.
        board.Data.AddGold((Program.Number("gold") ?? 3000) - board.Data.Gold);
        foreach (var die in board.UI.Hand.Children[0].Children[0].Children)
            die.IsActive = false;
        board.UI.Hand.Raise(false);
        board.UI.Tools.Raise(false);
        Settle();
        if (Program.Number("item") is { } item)
            board.Data.GetItem(item);
        var kind = Enum.Parse<SquareKind>(Program.Option("kind") ?? nameof(SquareKind.Shop));
        Director.I.Common.IsSkipVideo = true; // nobody presses anything in a film
        board.Data.Phase = PhaseStatus.Event;
        _event = new ProgressManager(board.Data, board, new GlobalRandom(), GameClock.Scaled).Event.EventSquare(kind, 0,
            board.Data.Square.GetAllCheckpointPos().FirstOrDefault());
    }

    /// <summary>Presses whatever leads on, of several things the last.</summary>
    protected override void OnUpdate()
    {
        if (_event is null || Time.Frame % 40 != 0 || Engine.Current.Pointers.Cover.IsOn)
            return;
        // The task is not awaited here, so its failure is thrown by hand to stop the film.
        if (_event.IsFaulted)
            throw _event.Exception;
        if (Last(Find<BoardPresenter>()!.Dialog) is { } button)
            Press(button);
    }

    /// <summary>
    /// Searches depth first from the last child, leaves out inactive branches whole, and gives null
    /// if nothing fits. "and" binds tighter than "or", so a FrontCoverButton fits even when
    /// disabled.
    /// </summary>
    public static Node? Last(Node node) => !node.IsActive ? null
        : node is FrontCoverButton or ButtonBase { IsEnable: true, Name: not "Cancel" } and not CloseButton
        ? node : node.Children.Reverse().Select(Last).FirstOrDefault(found => found != null);
}
