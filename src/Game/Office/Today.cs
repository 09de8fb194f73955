using Q8206.Network;

namespace Q8206.OfficeTop;

/// <summary>What begins anew with the first login of a day.</summary>
public static class Today
{
    /// <summary>A game that is left open over night logs in again by itself. When the server cannot be reached, the day begins later.</summary>
    public static async Task LogIn()
    {
        if (Director.I.Time.IsInitTime && Director.I.Common.LoginDay != Director.I.Time.Today)
            await AppRestClient.Login(Failure.Noted, isQuiet: true);
    }

    /// <summary>
    /// Begins a new day, which clears the count of watched videos. If the player has earned their bonus and not claimed it, it is paid now. Answers
    /// with it, or null when no day has begun.
    /// </summary>
    public static IReadOnlyList<Reward>? Begin()
    {
        if (!DataStore.User.GetLoginDateChange())
            return null;
        bool isPaid = false;
        DataStore.Together(() =>
        {
            isPaid = VideoReward.Claim();
            DataStore.User.SetLoginDateChange(false);
            DataStore.User.SetVideoBonus(0);
            DataStore.User.SetStaminaVideo(0);
        });
        return isPaid ? [VideoReward.Bonus] : [];
    }
}
