namespace Q8206.Util;

/// <summary>
/// Whatever opens above a scene and closes again, at home and on trips. Both are short animations during which nothing can be touched and
/// the back key rests; the open and close actions run at their ends, and stay until others take their places.
/// <para>
/// One whose screen is hidden on the way has arrived when that comes back, and its action runs then. One that is destroyed on the way
/// gives cover and back key back and runs no action.
/// </para>
/// </summary>
public abstract class PopUp : Node
{
    const string None = "None", Opening = "Open", Stay = "Stay", Closing = "Close", IsOpen = "isOpen";

    readonly Animator _dialogAnimator;
    protected Action? openCallback, closeCallback;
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

    /// <summary>Sets out to be open, or closed, from wherever it is.</summary>
    protected void Move(bool opens)
    {
        IsActive = true;
        (_isOpen, _isMoving) = (opens, true);
        _dialogAnimator.Set(IsOpen, opens);
        if (IsSound)
            PlaySound(opens);
        if (IsBackkey && opens)
            Director.I.BackKey.AddKeyCallback(this, OnBackKey);
        Travel();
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

    /// <summary>Ends the way where it leads.</summary>
    protected void Arrive()
    {
        bool closes = IsClosing;
        _isMoving = false;
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
        if (IsBackkey)
            Director.I.BackKey.SetEnabled(true);
        if (!closes)
        {
            OnOpened();
            openCallback?.Invoke();
            return;
        }
        if (IsBackkey)
            Director.I.BackKey.RemoveKeyCallback(this);
        IsActive = false;
        try
        {
            DueAction?.Invoke();
        }
        finally
        {
            OnClosed();
        }
    }

    /// <summary>What the closing under way leads to.</summary>
    protected virtual Action? DueAction => closeCallback;

    /// <summary>Runs each time when it has opened, before the open action.</summary>
    protected virtual void OnOpened() { }

    /// <summary>Runs at the very end, after the close action, whatever that did.</summary>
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
        if (!IsActive)
            (_isOpen, _isMoving) = (null, false);
    }
}
