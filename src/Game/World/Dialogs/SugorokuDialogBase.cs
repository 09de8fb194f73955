namespace Q8206.World.Sugoroku.Util;

/// <summary>A dialog of a trip. It belongs to its scene and waits there hidden.</summary>
public abstract class SugorokuDialogBase() : PopUp(0.2f, 0.14f)
{
    Action? _backkeyCallback;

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

    /// <summary>Opens it, and ends when it stands there. One that is open already, or on its way, goes on with its new content at once.</summary>
    public Task Open()
    {
        bool isThere = IsActive && !IsClosing;
        OpenDialog();
        return isThere ? Task.CompletedTask : Opened;
    }

    /// <summary>Closes it, and ends when it is gone.</summary>
    public Task Close()
    {
        CloseDialog();
        return Closed;
    }
}
