using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.World.UI;

/// <summary>
/// A dialog that board and battle share. It is a card over a darkened scene, which closes by its cross, the back key or an answer.
/// </summary>
public abstract class TripDialog : Sugoroku.Util.SugorokuDialogBase
{
    readonly Veil _veil;

    protected DialogCard Card { get; }

    /// <param name="card">Its place counts on the smallest canvas; on a larger one it keeps its distance from the middle.</param>
    /// <param name="veil">How dark it gets behind the card.</param>
    protected TripDialog(DialogCard card, float veil = .62f)
    {
        (IsSound, IsBackkey, IsCover) = (true, true, true);
        _veil = Add(new Veil(veil));
        Card = Add(card);
        card.Position -= Canvas.Least / 2;
        card.Anchor = new(0.5f);
        card.Close?.SetClick(CloseDialog);
        SetBackkeyAction(CloseDialog);
    }

    protected override void Pose(float shown, float place)
    {
        _veil.Opacity = shown;
        Card.Opacity = Math.Min(1, shown * 3);
        Card.Scale = new(0.8f + 0.2f * place);
        Card.Rotation = (1 - place) * -3;
    }

    protected override void PlaySound(bool opens) => Director.I.Sound.PlaySe(opens ? SeDefine.OpenDialogRetro : SeDefine.CloseDialogRetro);

    /// <summary>Two answers side by side, at the foot of the card.</summary>
    protected void AddAnswers(string no, Action onNo, string yes, Action onYes)
    {
        float top = Card.Height - 114, middle = Card.Width / 2;
        var left = Card.Add(new LabelButton(no) { Name = "No", Bounds = new(middle - 248, top, middle - 12, top + 84) });
        left.SetClick(onNo);
        var right = Card.Add(new StampButton(yes) { Name = "Yes", Bounds = new(middle + 12, top, middle + 248, top + 84) });
        right.SetClick(onYes);
    }
}

/// <summary>A question of a trip, to be awaited.</summary>
/// <param name="card">See <see cref="TripDialog"/>.</param>
/// <param name="withdrawal">What it means to close it without an answer.</param>
/// <param name="veil">How dark it gets behind the card.</param>
public abstract class TripQuestion<T>(DialogCard card, T withdrawal, float veil = .62f) : TripDialog(card, veil)
{
    T? _answer;

    /// <summary>Opens it and answers when it has closed.</summary>
    public Task<T> Ask()
    {
        _answer = withdrawal;
        var end = TaskExtension.CallbackAwait<T>(answer => SetCloseAction(() => answer(_answer!)));
        OpenDialog();
        return end.WaitAsync(Gone);
    }

    protected void Answer(T answer)
    {
        _answer = answer;
        CloseDialog();
    }
}
