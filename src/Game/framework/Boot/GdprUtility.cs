using System.Diagnostics;

namespace Q8206.Util;

/// <summary>The player's consent to advertisements. A service that fails is logged and changes nothing.</summary>
public static class GdprUtility
{
    static IAdConsent Service => Director.I.Services.AdConsent;

    /// <summary>Answers whether advertisements may be asked for.</summary>
    public static Task<bool> LoadAndShowConsentFormIfRequired() => Guard(Service.ShowFormIfRequiredAsync, false);

    public static Task<PrivacyOptionsRequirement> GetStatusAsync() => Guard(Service.GetStatusAsync, PrivacyOptionsRequirement.Unknown);

    public static Task ShowPrivacyOptionsForm() => Guard(async () =>
    {
        await Service.ShowPrivacyOptionsAsync();
        return true;
    }, false);

    static async Task<T> Guard<T>(Func<Task<T>> call, T otherwise)
    {
        try
        {
            return await call();
        }
        catch (Exception error)
        {
            Trace.TraceError($"Consent: {error.Message}");
            return otherwise;
        }
    }
}
