/*
 * Answers the board's questions with random but valid choices and finishes every showing at once,
 * so that ProgressManager can play a trip with no scene. Its methods are virtual, so a subclass
 * can watch or change single moments.
 */
using Q8206.Definition;
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>Plays without a scene: picks dice and ways at random and closes every dialog at once.</summary>
public class RandomPlayer(IRandom random) : IBoardPresenter
{
    /// <summary>
    /// The upper bound is exclusive: a hand of 3 gives 0 to 2.
    /// </summary>
    public virtual Task<int> ChooseDie(IReadOnlyList<DiceKind> hand) => Task.FromResult(random.Range(0, hand.Count));

    /// <summary>
    /// Answers with the direction of an offered way, since ProgressManager looks the way up by it.
    /// </summary>
    public virtual Task<Direction4> ChooseWay(IReadOnlyList<ForkInfo> ways) =>
        Task.FromResult(ways[random.Range(0, ways.Count)].Dir);

    public virtual Task Open() => Task.CompletedTask;
    public virtual Task Return() => Task.CompletedTask;
    public virtual Task Roll(DiceKind kind, int number) => Task.CompletedTask;
    public virtual Task Step(SquareInfo square, Direction4 direction) => Task.CompletedTask;
    public virtual void Face(Direction4 direction) { }
    public virtual void Stand() { }
    public virtual Task StartWarp() => Task.CompletedTask;
    public virtual Task Warp(GridPoint target) => Task.CompletedTask;
    public virtual Task EndWarp() => Task.CompletedTask;
    public virtual void BeginEvent(SquareKind kind, SeDefine? sound, BgmDefine? music) { }
    public virtual void EndEvent() { }
    public virtual Task Tell(string title, string body) => Task.CompletedTask;
    public virtual Task RaiseTension(int gain) => Task.CompletedTask;
}
