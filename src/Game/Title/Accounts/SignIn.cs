using Q8206.Network;

namespace Q8206.Util;

/// <summary>What linking and receiving a company have in common, after the player has signed in outside the game.</summary>
static class SignIn
{
    public static void Note(string text) => Director.I.Dialog.OpenDialog(null, text);

    /// <summary>The company that the outside account is linked to, with an empty id if there is none; null after an error.</summary>
    public static async Task<ExternalUserData?> Find(string code)
    {
        var token = await OAuth2RestClient.GetToken(code, Failure.Told);
        if (token.IsSuccess)
        {
            var user = await OAuth2RestClient.GetUserData(Failure.Told);
            if (user.ResultData is { } found)
                return found with { Id = found.Id ?? "" };
            if (user.IsEnded)
                return null;
        }
        if (!token.IsEnded)
            await Forget();
        return null;
    }

    /// <summary>Deletes a sign-in from the server that was not used for anything.</summary>
    public static Task Forget() => OAuth2RestClient.ExternalUserDelete(Failure.Told);
}
