using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>
/// A pop-up. It waits closed in its screen, or is made for one use; opening and closing are short animations during which
/// nothing can be touched and the back key rests. Dialogs build their children in the constructor, on <see cref="Card"/>.
/// A dialog that is destroyed on the way gives cover and back key back and runs no callback; one whose screen is hidden meanwhile has
/// arrived when that comes back.
/// </summary>
public abstract class DialogBase : Node
{
    protected readonly Animator dialogAnimator;
    protected Action? openCallback, closeCallback;
    readonly Veil _veil;
    Routine? _routine;

    /// <summary>Open or opening, closing, or neither.</summary>
    bool? _isOpen;
    bool _isMoving;

    /// <summary>How dark it was already when it began to open.</summary>
    float _dark;

    /// <summary>Plays the open and close sounds.</summary>
    public bool IsSound { get; set; } = true;

    /// <summary>The back key closes it.</summary>
    public bool IsBakckey { get; set; } = true;

    /// <summary>Blocks touches while it moves.</summary>
    public bool IsCover { get; set; } = true;

    /// <summary>How dark it gets behind the card.</summary>
    public float Darkness { get => _veil.Strength; set => _veil.Strength = value; }

    /// <summary>What moves when the dialog opens; everything on it counts from its upper left corner.</summary>
    public Node Card { get; }

    public CommonButton? CloseButton { get; }

    /// <param name="card">Its place counts on the smallest canvas, 640 × 1136; on a larger one it keeps its distance from the middle.</param>
    /// <param name="veil">How dark it gets behind the card.</param>
    protected DialogBase(Node card, float veil = .6f)
    {
        Name = GetType().Name;
        Fill();
        IsActive = false;
        _veil = Add(new Veil(veil));
        Card = Add(card);
        card.Position -= Canvas.Least / 2;
        card.Anchor = new(.5f);
        CloseButton = (card as DialogCard)?.Close;
        CloseButton?.SetClick(() => CloseDialog());
        dialogAnimator = DialogStates.Of(this, 0.24f, 0.16f, Pose);
    }

    void Pose(float shown, float place)
    {
        if (_isOpen == true)
            _veil.Opacity = MathF.Max(_dark, shown); // another dialog may follow a closing one, so that keeps its veil
        PoseCard(shown, place);
    }

    /// <summary>How it looks part of the way: paper slides up, settles with one small overshoot, and drops away.</summary>
    /// <param name="shown">0 closed, 1 open.</param>
    /// <param name="place">The same, with the paper's own swing.</param>
    protected virtual void PoseCard(float shown, float place)
    {
        Card.Opacity = Math.Min(1, shown * 3);
        Card.Scale = new(0.8f + 0.2f * place);
        Card.Rotation = (1 - place) * -3;
    }

    public virtual void SetOpenAction(Action? action) => openCallback = action;
    public virtual void SetCloseAction(Action? action) => closeCallback = action;

    /// <summary>Ends when it has closed the next time, in whatever way; it takes the place of the close action.</summary>
    /// <param name="who">Who waits. When he is gone, the task is cancelled.</param>
    public Task Closed(Node who) => TaskExtension.CallbackAwait(SetCloseAction).WaitAsync(who.Gone);

    public virtual void OpenDialog()
    {
        _dark = IsActive ? _veil.Opacity : Director.I.Dialog.Dusk.TakeFor(this);
        IsActive = _isMoving = true;
        _isOpen = true;
        dialogAnimator.Set(DialogStates.IsOpen, true);
        if (IsBakckey)
        {
            Director.I.BackKey.AddKeyCallback(this, () => CloseDialog());
            Director.I.BackKey.SetEnabled(false, this);
        }
        Begin(OnOpenRoutine());
    }

    /// <summary>
    /// Closes it. One that is not open only runs its close action, since flows go on from there; one that is closing goes on closing.
    /// </summary>
    public virtual void CloseDialog()
    {
        if (!IsActive)
        {
            closeCallback?.Invoke();
            return;
        }
        if (_isOpen == false)
            return;
        _isOpen = false;
        _isMoving = true;
        dialogAnimator.Set(DialogStates.IsOpen, false);
        if (IsBakckey)
            Director.I.BackKey.SetEnabled(false, this);
        Begin(OnCloseRoutine());
    }

    void Begin(IEnumerator<Wait> routine)
    {
        _routine?.Stop();
        _routine = Run(routine);
    }

    protected virtual IEnumerator<Wait> OnOpenRoutine()
    {
        Begin(SeDefine.OpenDialog);
        while (dialogAnimator.Current != DialogStates.Stay)
            yield return Wait.Frame;
        Finish();
        TakeWriting();
        openCallback?.Invoke();
    }

    /// <summary>Who opens a dialog with a single field is going to write in it, and ends with Enter.</summary>
    void TakeWriting()
    {
        if (FieldsIn(Card).Take(2).ToArray() is not [var field])
            return;
        field.Submitted ??= _ => Card.Find<StampButton>()?.Tap();
        field.Focus();
    }

    static IEnumerable<InputField> FieldsIn(Node node) => node is InputField field ? [field] : node.Children.SelectMany(FieldsIn);

    protected virtual IEnumerator<Wait> OnCloseRoutine()
    {
        Begin(SeDefine.CloseDialog);
        while (dialogAnimator.Current != DialogStates.None)
            yield return Wait.Frame;
        if (IsBakckey)
            Director.I.BackKey.RemoveKeyCallback(this);
        Finish();
        Director.I.Dialog.Dusk.Fall(this);
        IsActive = false;
        try
        {
            closeCallback?.Invoke();
        }
        finally
        {
            OnClosed();
        }
    }

    /// <summary>Runs at the very end, after the close action.</summary>
    protected virtual void OnClosed() { }

    void Begin(SeDefine sound)
    {
        if (IsSound)
            Director.I.Sound.PlaySe(sound);
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this);
    }

    void Finish()
    {
        _isMoving = false;
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
        if (IsBakckey)
            Director.I.BackKey.SetEnabled(true);
    }

    protected override void OnEnable()
    {
        if (_isOpen is not { } isOpen)
            return;
        dialogAnimator.Set(DialogStates.IsOpen, isOpen);
        dialogAnimator.Arrive();
        if (_isMoving)
            Begin(isOpen ? OnOpenRoutine() : OnCloseRoutine());
    }

    protected override void OnDisable()
    {
        if (!IsActive)
            (_isOpen, _isMoving) = (null, false);
    }
}
