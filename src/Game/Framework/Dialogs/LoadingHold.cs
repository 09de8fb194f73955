namespace Q8206.Util;

/// <summary>Keeps the loading overlay as one over several requests, until it is disposed, an error is told or the scene changes.</summary>
sealed class LoadingHold : IDisposable
{
    public LoadingHold() => Show();

    public void Show()
    {
        Director.I.Dialog.ShowLoading();
        Director.I.Dialog.IsLoadingManual = true;
    }

    /// <summary>Hides the overlay while the player is asked something. Requests still do not show it by themselves.</summary>
    public void Hide() => Director.I.Dialog.HideLoading();

    public void Dispose()
    {
        // If something else has ended the hold, the overlay may belong to another scene's request by now.
        if (!Director.IsNull && Director.I.Dialog.IsLoadingManual)
            Director.I.Dialog.EndLoading();
    }
}
