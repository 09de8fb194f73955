using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.World.Sugoroku.Util;

/// <summary>
/// A dialog of a trip. It belongs to its scene and waits there hidden; opening and closing are short animations. Each of the
/// three actions is a single slot that stays until another takes its place.
/// </summary>
public abstract class SugorokuDialogBase : Node
{
    readonly Animator _dialogAnimator;
    Action? _openCallback, _closeCallback, _backkeyCallback;
    Routine? _routine;
    bool _isClosing;

    /// <summary>What the closing under way leads to.</summary>
    Action? _due;

    /// <summary>Plays the sound of opening.</summary>
    public bool IsSound { get; set; }

    /// <summary>The back key runs its own action while it is open.</summary>
    public bool IsBackkey { get; set; }

    /// <summary>Blocks touches while it moves.</summary>
    public bool IsCover { get; set; }

    protected SugorokuDialogBase()
    {
        Name = GetType().Name;
        Fill();
        IsActive = false;
        _dialogAnimator = DialogStates.Of(this, 0.2f, 0.14f, Pose);
    }

    /// <summary>How it looks on its way.</summary>
    /// <param name="shown">0 closed, 1 open.</param>
    /// <param name="place">The same, with the swing of paper.</param>
    protected abstract void Pose(float shown, float place);

    public void SetOpenAction(Action? action) => _openCallback = action;
    public void SetCloseAction(Action? action) => _closeCallback = action;
    public void SetBackkeyAction(Action? action) => _backkeyCallback = action;

    /// <summary>Opens it. One that is open already only runs its open action, which shows the new content.</summary>
    public virtual void OpenDialog()
    {
        // Whoever waited for the end of the closing goes on first.
        if (_isClosing)
            End();
        if (IsActive)
        {
            _openCallback?.Invoke();
            return;
        }
        IsActive = true;
        _dialogAnimator.Set(DialogStates.IsOpen, true);
        if (IsBackkey)
        {
            Director.I.BackKey.AddKeyCallback(this, () => _backkeyCallback?.Invoke());
            Director.I.BackKey.SetEnabled(false, this);
        }
        _routine = Run(OpenRoutine());
    }

    /// <summary>Closes it. One that is closed already only runs its close action, so that flows can always go on from there.</summary>
    public virtual void CloseDialog()
    {
        if (!IsActive)
        {
            _closeCallback?.Invoke();
            return;
        }
        _due = _closeCallback;
        if (_isClosing)
            return;
        _isClosing = true;
        _routine?.Stop();
        _dialogAnimator.Set(DialogStates.IsOpen, false);
        if (IsBackkey)
            Director.I.BackKey.SetEnabled(false, this);
        _routine = Run(CloseRoutine());
    }

    /// <summary>Opens it, and ends when it stands there.</summary>
    public Task Open() => TaskExtension.CallbackAwait(end =>
    {
        SetOpenAction(end);
        OpenDialog();
    });

    /// <summary>Closes it, and ends when it is gone.</summary>
    public Task Close() => TaskExtension.CallbackAwait(end =>
    {
        SetCloseAction(end);
        CloseDialog();
    });

    IEnumerator<Wait> OpenRoutine()
    {
        if (IsSound)
            Director.I.Sound.PlaySe(SeDefine.OpenDialogRetro);
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this);
        while (_dialogAnimator.Current != DialogStates.Stay)
            yield return Wait.Frame;
        GiveBack();
        _openCallback?.Invoke();
    }

    IEnumerator<Wait> CloseRoutine()
    {
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this);
        while (_dialogAnimator.Current != DialogStates.None)
            yield return Wait.Frame;
        End();
    }

    void End()
    {
        var due = _due;
        (_isClosing, _due) = (false, null);
        GiveBack();
        if (IsBackkey)
            Director.I.BackKey.RemoveKeyCallback(this);
        IsActive = false;
        due?.Invoke();
    }

    void GiveBack()
    {
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
        if (IsBackkey)
            Director.I.BackKey.SetEnabled(true);
    }

    protected override void OnDisable() => _isClosing = false;
}
