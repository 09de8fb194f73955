using Q8206.Data;

namespace Q8206.OfficeTop;

/// <summary>Who could join the company.</summary>
public static class Scouting
{
    /// <summary>Somebody who comes only with an offer of the store.</summary>
    const int StoreOnly = 9999;

    /// <summary>Those who can be hired for funds, and whom the company can pay now.</summary>
    public static IEnumerable<MasterCharacterProfileData> Affordable(HomeTables tables)
    {
        var employed = DataStore.Character.GetCharacterList().Select(employee => employee.Id).ToHashSet();
        long money = DataStore.User.GetMoney();
        return tables.CharacterProfileMaster.Values.Where(profile => !employed.Contains(profile.Id) && profile.ScoutId != StoreOnly
            && profile is { ScoutMoney: > 0, ScoutBlackMoney: 0 } && profile.ScoutMoney <= money
            && Unlocks.IsCleared(profile.ScoutId, profile.ScoutArea));
    }
}
