namespace Q8206.Util;

/// <summary>The player's consent to advertisements. A service that fails is logged and changes nothing.</summary>
public static class GdprUtility
{
    static IAdConsent Service => Director.I.Services.AdConsent;

    /// <summary>Ends with the next form that the player has answered.</summary>
    static TaskCompletionSource? _answered;

    /// <inheritdoc cref="IAdConsent.ShowFormIfRequiredAsync"/>
    public static async Task<bool> LoadAndShowConsentFormIfRequired(Action<bool> asking)
    {
        bool isAllowed = await Guard(() => Service.ShowFormIfRequiredAsync(asking), false);
        Release();
        return isAllowed;
    }

    /// <summary>Ends when advertisements may be requested. If the player has refused, that takes until he changes his mind.</summary>
    public static async Task WaitCanRequestAds()
    {
        while (true)
        {
            await GetStatusAsync(); // makes the service check again
            if (Service.CanRequestAds)
                return;
            await (_answered ??= new()).Task;
        }
    }

    static void Release()
    {
        var waiting = _answered;
        _answered = null;
        waiting?.SetResult();
    }

    public static Task<PrivacyOptionsRequirement> GetStatusAsync() => Guard(Service.GetStatusAsync, PrivacyOptionsRequirement.Unknown);

    public static async Task ShowPrivacyOptionsForm()
    {
        await Guard(async () =>
        {
            await Service.ShowPrivacyOptionsAsync();
            return true;
        }, false, "Error showing privacy options form with error: ");
        Release();
    }

    /// <summary>Forgets the consent, so that the player is asked again at the next start.</summary>
    public static void Reset() => Service.Reset();

    static async Task<T> Guard<T>(Func<Task<T>> call, T otherwise, string trouble = "Consent: ")
    {
        try
        {
            return await call();
        }
        catch (Exception error)
        {
            Fault.Note(trouble + error.Message);
            return otherwise;
        }
    }
}
