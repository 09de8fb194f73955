using Q8206.Definition;

namespace Q8206.World.Sugoroku;

/// <summary>
/// What the rules of the board ask of whoever shows a trip: the scene for a player, <see cref="RandomPlayer"/> for tests
/// and for counting what a stage pays. The rules first change the run and then tell it here, one thing at a time. A task
/// ends when the thing has been shown or answered, and may have ended at once; one that never ends, because its scene is
/// gone, ends the play too.
/// </summary>
public interface IBoardPresenter
{
    /// <summary>A new trip begins: the stage is announced and the team arrives.</summary>
    Task Open();

    /// <summary>A trip goes on, after a battle or a restart: the board appears with the team where it stands.</summary>
    Task Return();

    /// <summary>
    /// The hand slides in, the player picks a die, confirms it, and the hand slides out. Answers the die's place in the
    /// hand. Until then no die is used: which one is marked, and the numbers on the squares ahead, are the scene's affair.
    /// </summary>
    Task<int> ChooseDie(IReadOnlyList<DiceKind> hand);

    /// <summary>A die without a fixed number tumbles and lands with this one up. The squares so far ahead are marked.</summary>
    Task Roll(DiceKind kind, int number);

    /// <summary>An arrow for each way; answers the direction of the one that the player takes.</summary>
    Task<Direction4> ChooseWay(IReadOnlyList<ForkInfo> ways);

    /// <summary>The team jumps to the next square.</summary>
    Task Step(SquareInfo square, Direction4 direction);

    /// <summary>The team, and whoever walks with it, turns.</summary>
    void Face(Direction4 direction);

    /// <summary>The walk is over: the steps fall silent, the team turns to the player, the marks on the squares go.</summary>
    void Stand();

    /// <summary>The team gets slim and vanishes.</summary>
    Task StartWarp();

    /// <summary>The vanished team glides to another square.</summary>
    Task Warp(GridPoint target);

    /// <summary>The team is back in its full width.</summary>
    Task EndWarp();

    /// <summary>The event of a square begins, with the sound and the music that it has.</summary>
    void BeginEvent(SquareKind kind, SeDefine? sound, BgmDefine? music);

    /// <summary>The event is over: the stage's own music comes back.</summary>
    void EndEvent();

    /// <summary>A dialog that the player closes.</summary>
    Task Tell(string title, string body);

    /// <summary>The team has gained experience in a battle; it already has it.</summary>
    Task RaiseTension(int gain);
}
