using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>
/// A pop-up. It waits closed in its screen, or is made for one use; opening and closing are short animations during which
/// nothing can be touched and the back key rests. Dialogs build their children in the constructor, on <see cref="Card"/>.
/// A dialog that is destroyed or hidden on the way gives cover and back key back and runs no callback.
/// </summary>
public abstract class DialogBase : Node
{
    protected readonly Animator dialogAnimator;
    protected Action? openCallback, closeCallback;
    readonly Veil _veil;
    Routine? _routine;
    bool _isClosing;

    /// <summary>Plays the open and close sounds.</summary>
    public bool IsSound { get; set; } = true;

    /// <summary>The back key closes it.</summary>
    public bool IsBakckey { get; set; } = true;

    /// <summary>Blocks touches while it moves.</summary>
    public bool IsCover { get; set; } = true;

    /// <summary>How dark it gets behind the card.</summary>
    public float Darkness { set => _veil.Strength = value; }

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

    /// <summary>How it looks part of the way: paper slides up, settles with one small overshoot, and drops away.</summary>
    /// <param name="shown">0 closed, 1 open.</param>
    /// <param name="place">The same, with the paper's own swing.</param>
    protected virtual void Pose(float shown, float place)
    {
        _veil.Opacity = shown;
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
        _isClosing = false;
        IsActive = true;
        dialogAnimator.Set(DialogStates.IsOpen, true);
        Begin(OnOpenRoutine());
        if (!IsBakckey)
            return;
        Director.I.BackKey.AddKeyCallback(this, () => CloseDialog());
        Director.I.BackKey.SetEnabled(false, this);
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
        if (_isClosing)
            return;
        _isClosing = true;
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
        openCallback?.Invoke();
    }

    protected virtual IEnumerator<Wait> OnCloseRoutine()
    {
        Begin(SeDefine.CloseDialog);
        while (dialogAnimator.Current != DialogStates.None)
            yield return Wait.Frame;
        _isClosing = false;
        if (IsBakckey)
            Director.I.BackKey.RemoveKeyCallback(this);
        Finish();
        IsActive = false;
        closeCallback?.Invoke();
    }

    void Begin(SeDefine sound)
    {
        if (IsSound)
            Director.I.Sound.PlaySe(sound);
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this);
    }

    void Finish()
    {
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
        if (IsBakckey)
            Director.I.BackKey.SetEnabled(true);
    }

    protected override void OnDisable() => _isClosing = false;
}
