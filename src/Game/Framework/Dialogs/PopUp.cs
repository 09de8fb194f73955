namespace Q8206.Util;

/// <summary>
/// The base of all dialogs, in the office and on trips. Opening and closing are short animations, during which touches and the back key are
/// blocked. The open and the close action run when their animation has ended, each time until they are replaced. A flow that goes on after the
/// dialog awaits <see cref="Closed"/>.
/// <para>
/// If the screen is hidden during an animation, the dialog is fully open or closed when the screen comes back, and the action runs then. If the
/// dialog is destroyed during one, touches and the back key work again, and no action runs.
/// </para>
/// </summary>
public abstract class PopUp : Node
{
    const string None = "None", Opening = "Open", Stay = "Stay", Closing = "Close", IsOpen = "isOpen";

    readonly Animator _dialogAnimator;
    protected Action? openCallback, closeCallback;
    readonly Waiters _opened = new();
    Waiters _closed = new();
    Routine? _way;

    /// <summary>Open or opening, closing, or neither.</summary>
    bool? _isOpen;
    bool _isMoving;

    /// <summary>Plays the sounds of opening and closing.</summary>
    public bool IsSound { get; set; }

    /// <summary>The back key acts on it while it is open.</summary>
    public bool IsBackkey { get; set; }

    /// <summary>Blocks touches while it moves.</summary>
    public bool IsCover { get; set; }

    protected bool IsClosing => IsActive && _isOpen == false;

    protected PopUp(float openSeconds, float closeSeconds)
    {
        Name = GetType().Name;
        Fill();
        IsActive = false;
        _dialogAnimator = new Animator(this)
            .Add(None)
            .Add(Opening, openSeconds, part => Pose(part, Ease.OutBack.At(part)))
            .Add(Stay)
            .Add(Closing, closeSeconds, part => Pose(1 - part, 1 - Ease.InQuad.At(part)))
            .When(IsOpen, true, None, Opening)
            .When(IsOpen, false, Opening, Closing)
            .Then(Opening, Stay)
            .When(IsOpen, false, Stay, Closing)
            .When(IsOpen, true, Closing, Opening)
            .Then(Closing, None);
    }

    /// <summary>How it looks on its way.</summary>
    /// <param name="shown">0 closed, 1 open.</param>
    /// <param name="place">The same, with the swing of paper.</param>
    protected abstract void Pose(float shown, float place);

    /// <summary>For <see cref="Pose"/>: a sheet that can be seen early, and swings into its place.</summary>
    /// <param name="from">The size that it grows from.</param>
    /// <param name="turn">The angle that it comes from.</param>
    protected static void Settle(Node sheet, float shown, float place, float from, float turn = 0)
    {
        sheet.Opacity = Math.Min(1, shown * 3);
        sheet.Scale = new(from + (1 - from) * place);
        sheet.Rotation = (1 - place) * turn;
    }

    protected abstract void PlaySound(bool opens);

    protected abstract void OnBackKey();

    public void SetOpenAction(Action? action) => openCallback = action;
    public void SetCloseAction(Action? action) => closeCallback = action;

    /// <summary>
    /// Completes when it stands there open, after its open action; an error in that goes to whoever waits. If it disappears before, he is cancelled.
    /// </summary>
    public Task Opened => _isOpen == true && !_isMoving ? Task.CompletedTask : _opened.Add(Gone);

    /// <summary>
    /// Completes when it has closed, in whatever way, and its close action has run; at once if it is not open. If it disappears without closing,
    /// as at a change of scene, whoever waits is cancelled.
    /// </summary>
    public Task Closed => IsActive ? _closed.Add(Gone) : Task.CompletedTask;

    public abstract void OpenDialog();

    /// <summary>
    /// Closes it. One that is not open only runs its close action, since flows go on from there; one that is closing goes on closing.
    /// </summary>
    public virtual void CloseDialog()
    {
        if (!IsActive)
            closeCallback?.Invoke();
        else if (!IsClosing)
            Move(opens: false);
    }

    /// <summary>Starts to open or close, also in the middle of the opposite.</summary>
    protected void Move(bool opens)
    {
        IsActive = true;
        (_isOpen, _isMoving) = (opens, true);
        _dialogAnimator.Set(IsOpen, opens);
        if (IsBackkey && opens)
            Director.I.BackKey.AddKeyCallback(this, OnBackKey);
        Travel();
        if (IsSound)
            PlaySound(opens); // last: if it fails, the dialog is on its way all the same
    }

    void Travel()
    {
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this);
        if (IsBackkey)
            Director.I.BackKey.SetEnabled(false, this);
        _way?.Stop();
        _way = Run(Way());
    }

    IEnumerator<Wait> Way()
    {
        do
            yield return Wait.Frame;
        while (_dialogAnimator.Current != (IsClosing ? None : Stay));
        Arrive();
    }

    /// <summary>The animation has ended, or is cut short: the dialog is open or closed now.</summary>
    protected void Arrive()
    {
        _isMoving = false;
        if (IsClosing)
            Vanish();
        else
            Stand();
    }

    void Stand()
    {
        Release();
        try
        {
            OnOpened();
            openCallback?.Invoke();
            _opened.Tell();
        }
        catch (Exception error)
        {
            _opened.Fail(error);
        }
    }

    void Vanish()
    {
        // The close action may open it again. Whoever waits from then on waits for the next time.
        var closed = _closed;
        _closed = new();
        IsActive = false; // first of all: after an error it would lie in front of everything, and nobody would see it
        try
        {
            Release();
            if (IsBackkey)
                Director.I.BackKey.RemoveKeyCallback(this);
            closeCallback?.Invoke();
        }
        finally
        {
            closed.Tell();
            OnClosed();
        }
    }

    /// <summary>Touches and the back key work again.</summary>
    void Release()
    {
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
        if (IsBackkey)
            Director.I.BackKey.SetEnabled(true);
    }

    /// <summary>Runs each time when it has opened, before the open action.</summary>
    protected virtual void OnOpened() { }

    /// <summary>Runs at the very end, after the close action, even if that has failed.</summary>
    protected virtual void OnClosed() { }

    protected override void OnEnable()
    {
        if (_isOpen is not { } isOpen)
            return;
        _dialogAnimator.Set(IsOpen, isOpen);
        _dialogAnimator.Arrive();
        if (_isMoving)
            Travel();
    }

    protected override void OnDisable()
    {
        if (IsActive)
            return;
        (_isOpen, _isMoving) = (null, false);
        _opened.Cancel();
        _closed.Cancel();
    }
}
