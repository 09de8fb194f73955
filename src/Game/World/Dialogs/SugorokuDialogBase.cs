namespace Q8206.World.Sugoroku.Util;

/// <summary>A dialog of a trip. It belongs to its scene and waits there hidden.</summary>
public abstract class SugorokuDialogBase() : PopUp(0.2f, 0.14f)
{
    Action? _backkeyCallback, _due;

    public void SetBackkeyAction(Action? action) => _backkeyCallback = action;

    protected override void OnBackKey() => _backkeyCallback?.Invoke();

    /// <summary>A back-key action: buttons that close a dialog have a sound of their own, a key has none.</summary>
    protected void CloseByKey()
    {
        Director.I.Sound.PlaySe(SeDefine.CloseDialogRetro);
        CloseDialog();
    }

    protected override void PlaySound(bool opens)
    {
        if (opens)
            Director.I.Sound.PlaySe(SeDefine.OpenDialogRetro);
    }

    /// <summary>Opens it. One that is open already only runs its open action, which shows the new content.</summary>
    public override void OpenDialog()
    {
        // If it is still closing, that ends at once, and its close action runs before the dialog opens again.
        if (IsClosing)
            Arrive();
        if (IsActive)
            openCallback?.Invoke();
        else
            Move(opens: true);
    }

    public override void CloseDialog()
    {
        _due = closeCallback;
        base.CloseDialog();
    }

    /// <summary>The close action as it was when the closing began. One that is set later is for the next time.</summary>
    protected override Action? DueAction => _due;

    /// <summary>Opens it, and ends when it stands there.</summary>
    public Task Open() => this.Await(end =>
    {
        SetOpenAction(end);
        OpenDialog();
    });

    /// <summary>Closes it, and ends when it is gone.</summary>
    public Task Close()
    {
        CloseDialog();
        return Closed;
    }
}
