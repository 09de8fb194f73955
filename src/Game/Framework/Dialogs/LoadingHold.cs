namespace Q8206.Util;

/// <summary>Keeps the loading overlay as one over several requests, until it is disposed, an error is told or the scene changes.</summary>
sealed class LoadingHold : IDisposable
{
    public LoadingHold() => Show();

    public void Show()
    {
        Director.I.Dialog.IsLoadingManual = true;
        Director.I.Dialog.ShowLoading();
    }

    /// <summary>Makes room for a question; requests still leave the overlay alone.</summary>
    public void Hide() => Director.I.Dialog.HideLoading();

    public void Dispose()
    {
        // Once the hold has ended without this, the overlay may belong to another scene's request.
        if (Director.IsNull || !Director.I.Dialog.IsLoadingManual)
            return;
        Director.I.Dialog.IsLoadingManual = false;
        Director.I.Dialog.HideLoading();
    }
}
