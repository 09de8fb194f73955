namespace Q8206.World.Sugoroku;

/// <summary>
/// What the rules of the board need of whoever shows a trip: the scene for a player, <see cref="Unseen"/> for tests and for counting what a
/// stage pays. The rules first change the run and then tell it here, one thing at a time. A task ends when the thing has been shown or
/// answered, which can be at once. If the scene is destroyed before that, the task is cancelled, and the rules stop there.
/// </summary>
public interface IBoardPresenter
{
    Task<T> Ask<T>(Question<T> question);

    Task Show(Cue cue);
}

/// <summary>
/// Something that the rules want to know of the player. It carries what his dialog shows, and knows how somebody answers who plays without
/// one. A new question is a record beside its event, and its dialog a line in the scene.
/// </summary>
public abstract record Question<T>
{
    public abstract T Answer(Policy policy);
}

/// <summary>Something that has happened on the trip and is to be seen.</summary>
public abstract record Cue;

/// <summary>How somebody answers who plays without a scene.</summary>
/// <param name="IsGreedy">He takes what is worth most; otherwise anything.</param>
public sealed record Policy(Data.IRandom Random, bool IsGreedy = false)
{
    public T Any<T>(IReadOnlyList<T> answers) => answers[Random.Range(0, answers.Count)];

    public T Best<T>(IReadOnlyList<T> answers, Func<T, double> worth) => IsGreedy ? answers.MaxBy(worth)! : Any(answers);
}

/// <summary>Plays a trip that nobody sees.</summary>
public class Unseen(Policy policy) : IBoardPresenter
{
    public virtual Task<T> Ask<T>(Question<T> question) => Task.FromResult(question.Answer(policy));
    public virtual Task Show(Cue cue) => Task.CompletedTask;
}
