namespace Q8206.World.UI;

/// <summary>
/// A dialog of a trip that is a card over a darkened scene. It closes by its cross, the back key or an answer.
/// </summary>
/// <example>
/// <code>
/// sealed class SoupDialog : TripDialog
/// {
///     public SoupDialog() : base(new DialogCard(new(60, 360, 580, 700), ScreenWord.Board.Soup)) =>
///         Card.Write(ScreenWord.Board.SoupOfToday, new SKRect(30, 60, 490, 300), Lettering.Body with { Align = Align.Centre });
/// }
///
/// _soup = Add(new SoupDialog()); // once, in the scene
/// _soup.OpenDialog();
/// </code>
/// </example>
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
        if (!IsClosing)
            _veil.Deepen(shown);
        Settle(Card, shown, place, 0.8f, -3);
    }

    protected override void OnEnable()
    {
        _veil.TakeOver();
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!IsActive)
            Director.I.Dialog.Dusk.Fall(this, _veil);
    }

    protected override void PlaySound(bool opens) => Director.I.Sound.PlaySe(opens ? SeDefine.OpenDialogRetro : SeDefine.CloseDialogRetro);

    /// <summary>Two answers side by side, at the foot of the card.</summary>
    protected void AddAnswers(string no, Action onNo, string yes, Action onYes)
    {
        float top = Card.Height - 114, middle = Card.Width / 2;
        var left = Card.Add(new LabelButton(no) { Name = "No", Bounds = new(middle - 248, top, middle - 12, top + 84) });
        left.SetClick(onNo);
        var right = Card.Add(new StampButton(yes) { Name = "Yes", IsCostly = true, Bounds = new(middle + 12, top, middle + 248, top + 84) });
        right.SetClick(onYes);
    }
}

/// <summary>A question of a trip, to be awaited.</summary>
/// <example>
/// <code>
/// sealed class SoupQuestion : TripQuestion&lt;bool&gt;
/// {
///     public SoupQuestion() : base(new DialogCard(new(60, 360, 580, 700), ScreenWord.Board.MoreSoup), withdrawal: false) =>
///         AddAnswers(ScriptLocalization.Common.Button_No, () => Answer(false), ScriptLocalization.Common.Button_Yes, () => Answer(true));
/// }
///
/// if (await new SoupQuestion().AskIn(this)) …
/// </code>
/// </example>
/// <param name="card">See <see cref="TripDialog"/>.</param>
/// <param name="withdrawal">What it means to close it without an answer.</param>
/// <param name="veil">How dark it gets behind the card.</param>
public abstract class TripQuestion<T>(DialogCard card, T withdrawal, float veil = .62f) : TripDialog(card, veil)
{
    T? _answer;

    /// <summary>Opens it and answers when it has closed.</summary>
    public async Task<T> Ask()
    {
        OpenDialog(); // if it is still closing, whoever asked before gets his answer now
        _answer = withdrawal;
        await Closed;
        return _answer!;
    }

    /// <summary>Asks once, in a scene that does not keep it.</summary>
    public async Task<T> AskIn(Node scene)
    {
        scene.Add(this);
        try
        {
            return await Ask();
        }
        finally
        {
            Destroy();
        }
    }

    protected void Answer(T answer)
    {
        _answer = answer;
        CloseDialog();
    }
}
