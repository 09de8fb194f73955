using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>
/// Closes a trip that has ended, and turns the calendar to the next month. The settlement has normally paid everything; if something is left, it is
/// paid here.
/// </summary>
public static class ReturnedDispatch
{
    public const int MaxYear = 999, Months = 12;

    /// <summary>
    /// How the trip ended; <see cref="DispatchProgress.None"/> when there was none to close. A trip that never reached its settlement is just
    /// deleted, since nobody could go on with it from here.
    /// </summary>
    public static DispatchProgress Close()
    {
        var progress = DataStore.Dispatch.GetProgress();
        if (progress is DispatchProgress.None)
            return progress;
        if (progress is DispatchProgress.Dispatch)
        {
            Fault.Note("A trip without an end has been found in the office, and is deleted.");
            DataStore.Dispatch.DeleteFile();
            return DispatchProgress.None;
        }
        var (year, month) = After(DataStore.User.GetYear(), DataStore.User.GetMonth());
        DataStore.Together(() =>
        {
            DataStore.User.SetYear(year);
            DataStore.User.SetMonth(month);
            DataStore.User.SetMoney(DataStore.User.GetMoney() + DataStore.Dispatch.GetPlayerGold());
            Gain(DataStore.Dispatch.GetExperience());
            DataStore.Dispatch.DeleteFile();
        });
        return progress;
    }

    static void Gain(int experience)
    {
        var (before, after) = (CompanyValues.Current, CompanyValues.Current.Grow(experience));
        if (after == before)
            return;
        DataStore.User.SetCompanyExp(after.Exp);
        DataStore.User.SetCompanyLevel(after.Level);
        Director.I.Common.SetMaxStamina(after.Level);
    }

    /// <summary>The next month. The year stops at 999, but its months still go on.</summary>
    static (int Year, int Month) After(int year, int month) => month < Months ? (year, month + 1) : (Math.Min(year + 1, MaxYear), 1);
}
