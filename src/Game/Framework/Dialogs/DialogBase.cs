namespace Q8206.Util;

/// <summary>
/// A dialog of the screens between trips, in front of a darkened screen. It builds its children in the constructor, on <see cref="Card"/>.
/// It waits closed in its screen for <see cref="OpenDialog"/>, or is made for one use.
/// </summary>
/// <example>
/// <code>
/// sealed class SoupDialog : DialogBase
/// {
///     public SoupDialog(string soup) : base(new DialogCard(new(60, 360, 580, 700), ScreenWord.Home.Soup)) =>
///         Card.Write(soup, new SKRect(30, 60, 490, 300), Lettering.Body with { Align = Align.Centre });
/// }
///
/// await Director.I.Dialog.ShowDialog(new SoupDialog("Pea"), this); // until it has closed
/// </code>
/// </example>
public abstract class DialogBase : PopUp, IConfirmed
{
    readonly Veil _veil;
    TouchArea? _besides;

    /// <summary>How dark it gets behind the card.</summary>
    public float Darkness { get => _veil.Strength; set => _veil.Strength = value; }

    /// <summary>What moves when the dialog opens; everything on it counts from its upper left corner.</summary>
    public Node Card { get; }

    public CommonButton? CloseButton { get; }

    /// <param name="card">Its place counts on the smallest canvas, 640 × 1136; on a larger one it keeps its distance from the middle.</param>
    /// <param name="veil">How dark it gets behind the card.</param>
    protected DialogBase(Node card, float veil = .6f) : base(0.24f, 0.16f)
    {
        (IsSound, IsBackkey, IsCover) = (true, true, true);
        _veil = Add(new Veil(veil));
        Card = Add(card);
        card.Position -= Canvas.Least / 2;
        card.Anchor = new(.5f);
        CloseButton = (card as DialogCard)?.Close;
        CloseButton?.SetClick(() => CloseDialog());
    }

    /// <summary>Whether a touch beside the card closes the dialog, or does what <see cref="OnBeside"/> says. At first it has no effect.</summary>
    public void SetCoverClose(bool isEnable)
    {
        if (_besides is null)
        {
            _besides = _veil.Add(new TouchArea { Name = "Besides" });
            _besides.Fill();
            _besides.Tapped += OnBeside;
        }
        _besides.IsActive = isEnable;
    }

    protected virtual void OnBeside() => CloseDialog();

    /// <summary>Enter or Space: does what a touch anywhere does. A dialog that waits for one button presses it.</summary>
    public virtual void Confirm()
    {
        if (_besides is { IsActive: true })
            OnBeside();
    }

    protected sealed override void Pose(float shown, float place)
    {
        if (!IsClosing)
            _veil.Deepen(shown);
        PoseCard(shown, place);
    }

    /// <summary>How it looks part of the way: paper slides up, settles with one small overshoot, and drops away.</summary>
    /// <param name="shown">0 closed, 1 open.</param>
    /// <param name="place">The same, with the paper's own swing.</param>
    protected virtual void PoseCard(float shown, float place) => Settle(Card, shown, place, 0.8f, -3);

    protected override void PlaySound(bool opens) => Director.I.Sound.PlaySe(opens ? SeDefine.OpenDialog : SeDefine.CloseDialog);

    protected override void OnBackKey() => CloseDialog();

    /// <summary>Opens it, also while it is still closing.</summary>
    public override void OpenDialog()
    {
        _veil.TakeOver();
        Move(opens: true);
    }

    /// <summary>Puts the cursor into the first text field, if there is one. Enter then presses the dialog's main button.</summary>
    protected override void OnOpened()
    {
        InputField[] fields = [.. InputField.AllIn(Card)];
        foreach (var field in fields)
            field.Submitted ??= _ => Card.Find<StampButton>()?.Tap();
        fields.FirstOrDefault()?.Focus();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!IsActive)
            Director.I.Dialog.Dusk.Fall(this, _veil);
    }
}
