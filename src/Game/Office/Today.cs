using Q8206.Data;

namespace Q8206.OfficeTop;

/// <summary>What begins anew with the first login of a day.</summary>
public static class Today
{
    public static void Begin()
    {
        if (!DataStore.User.GetLoginDateChange())
            return;
        DataStore.Together(() =>
        {
            DataStore.User.SetLoginDateChange(false);
            DataStore.User.SetVideoBonus(0);
            DataStore.User.SetStaminaVideo(0);
        });
    }
}
