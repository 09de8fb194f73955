using Q8206.Cooperation;
using Q8206.MailBox;
using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.Util;

/// <summary>
/// Gifts that a service outside the game has to confirm before the player gets them, such as those in letters. Each is entered in the save before
/// the service is asked; when it has confirmed, the gift is paid and the entry deleted in one commit. Entries that are left, since the game was
/// closed or no answer came, are asked for again at the next login, and the services then answer as they did the first time. So nothing gets lost,
/// and nothing is paid twice.
/// </summary>
public static class Bookings
{
    /// <summary>
    /// Asks a service to confirm gifts, and answers with the ids of those that it has confirmed. With isQuiet the player sees nothing of it.
    /// </summary>
    delegate Task<TaskResult<IReadOnlyCollection<string>>> Ask(IReadOnlyCollection<UserBookingData> goods, bool isQuiet);

    /// <param name="GetPaid">Which gifts have been paid, in case the service loses its own record of it.</param>
    /// <param name="AddPaid">Adds to them, in the same commit as the payment.</param>
    sealed record Service(Ask Ask, Func<List<string>>? GetPaid = null, Action<IEnumerable<string>>? AddPaid = null);

    static readonly Dictionary<BookingService, Service> Services = new()
    {
        [BookingService.Mail] = new(static async (letters, isQuiet) =>
        {
            string[] ids = [.. letters.Select(static letter => letter.Id)];
            var result = await UserRestClient.ReceiveMessage(ids, Failure.ForCaller, isQuiet: isQuiet);
            return new(result.IsSuccess, ids, result.ErrorCode) { IsEnded = result.IsEnded };
        }, DataStore.User.GetPaidLetters, PaidLetters.Remember),
        [BookingService.Linkage] = new(
            static (missions, isQuiet) => MissionKey.Receive([.. missions.Select(static mission => mission.Id)], isQuiet),
            DataStore.Cooperation.GetPaidMissions, MissionKey.Remember),
        [BookingService.Offerwall] = new(static (earned, _) => Director.I.Offerwall.Spend(earned)),
    };

    /// <summary>
    /// Enters gifts in the save and asks the service to confirm them. Answers with those that it has confirmed, which the caller then pays. Refused
    /// ones are deleted from the save; without an answer all stay there for the next login.
    /// </summary>
    public static async Task<TaskResult<List<UserBookingData>>> Book(BookingService service,
        IEnumerable<(string Id, List<MessageItemData> Items)> goods)
    {
        List<UserBookingData> noted = [.. goods.Select(one => new UserBookingData { Service = service, Id = one.Id, Items = one.Items })];
        await DiskNotice.Insist(() => DataStore.User.SetBookings([.. Without(noted), .. noted]));
        return Settle(noted, await Services[service].Ask(noted, isQuiet: false));
    }

    /// <summary>Deletes the refused gifts from the save, and answers with the confirmed ones.</summary>
    static TaskResult<List<UserBookingData>> Settle(List<UserBookingData> goods, TaskResult<IReadOnlyCollection<string>> answer)
    {
        if (!answer.IsSuccess && !IsRefusal(answer.ErrorCode))
            return new(false, null, answer.ErrorCode) { IsEnded = answer.IsEnded };
        var booked = goods.FindAll(one => answer.IsSuccess && answer.ResultData!.Contains(one.Id));
        if (booked.Count < goods.Count)
            DataStore.User.SetBookings(Without(goods.Except(booked)));
        return new(answer.IsSuccess, booked, answer.ErrorCode);
    }

    /// <summary>Whether the service has refused the gifts for good. After any other error it may confirm them the next time.</summary>
    static bool IsRefusal(int code) => code is > 40000 and < 50000 and not ServerFault.NotLoggedIn;

    /// <summary>
    /// Pays confirmed gifts that have not been paid yet, in one commit with everything that belongs to it. Employees and items that this version does
    /// not know are left out.
    /// </summary>
    /// <param name="others">Gifts that no service has to confirm.</param>
    /// <param name="also">Further changes for the same commit.</param>
    /// <returns>What the player can be shown of it.</returns>
    public static IReadOnlyList<Reward> Pay(IReadOnlyCollection<UserBookingData> booked, HomeTables tables,
        IEnumerable<MessageItemData>? others = null, Action? also = null)
    {
        IReadOnlyList<Reward> paid = [];
        UserBookingData[] due = [.. StillNoted(booked).GroupBy(static noted => noted.Service)
            .SelectMany(static service => service.ExceptBy(Services[service.Key].GetPaid?.Invoke() ?? [], static noted => noted.Id))];
        DataStore.Together(() =>
        {
            foreach (var service in due.GroupBy(static noted => noted.Service))
                Services[service.Key].AddPaid?.Invoke(service.Select(static noted => noted.Id));
            var items = due.SelectMany(static noted => noted.Items).Concat(others ?? []).Where(item => IsKnown(item, tables));
            paid = Payment.Pay([.. items.Select(static item => new Reward(item.Type, item.Id, item.Quantity))], [.. tables.WorkerMaster.Values]);
            DataStore.User.SetBookings(Without(booked));
            also?.Invoke();
        });
        if (due.Length > 0)
            UserRestClient.KeepCopy(); // the service would not confirm them again for an older copy of the save
        return paid;
    }

    static bool IsKnown(MessageItemData item, HomeTables tables)
    {
        bool isKnown = item.Type switch
        {
            ItemType.Money or ItemType.BlackMoney or ItemType.PotentialPoint => true, // their ids do not matter
            ItemType.Character => tables.CharacterProfileMaster.ContainsKey(item.Id),
            _ => tables.ItemMaster.ContainsKey(item.Id),
        };
        if (!isKnown)
            Fault.Note($"Somebody sends {item.Quantity} of a {item.Type} with the number {item.Id}, which there is not.");
        return isKnown;
    }

    /// <summary>Puts confirmed gifts into letters on this device, from which the player takes them himself.</summary>
    /// <returns>The number of items in the letters.</returns>
    public static int Send(IReadOnlyCollection<UserBookingData> booked, LocalMessageType letter)
    {
        UserBookingData[] due = [.. StillNoted(booked)];
        DataStore.Together(() =>
        {
            foreach (var one in due)
                DataStore.User.AddLocalMessage(new(letter, one.Items));
            DataStore.User.SetBookings(Without(due));
        });
        if (due.Length > 0)
            UserRestClient.KeepCopy();
        return due.Sum(static one => one.Items.Sum(static item => item.Quantity));
    }

    /// <summary>The gifts of a service that have been asked for, and are neither paid nor refused.</summary>
    public static List<UserBookingData> Open(BookingService service) => DataStore.User.GetBookings().FindAll(one => one.Service == service);

    /// <summary>To be called after a login: asks for all open gifts again, and pays them. The player sees nothing of it but the money.</summary>
    public static async Task Resume(BookingService service)
    {
        var open = Open(service).FindAll(static one => CanPay(one.Items));
        if (open.Count == 0)
            return;
        var tables = await HomeTables.Load(Director.I);
        foreach (var some in open.Chunk(UserRestClient.MostLetters))
            await Resume(service, [.. some], tables);
    }

    /// <summary>
    /// Asks for all of them in one request, since there may be thousands. If the service refuses that, some of them may still be good: each half is
    /// asked for by itself, and so on, until only the refused ones are left out.
    /// </summary>
    static async Task Resume(BookingService service, List<UserBookingData> goods, HomeTables tables)
    {
        var answer = await Services[service].Ask(goods, isQuiet: true);
        if (goods.Count > 1 && !answer.IsSuccess && IsRefusal(answer.ErrorCode))
            foreach (var half in goods.Chunk((goods.Count + 1) / 2))
                await Resume(service, [.. half], tables);
        else if (Settle(goods, answer).ResultData is { } booked)
            Pay(booked, tables);
    }

    /// <summary>Whether gifts can be paid now. A pass for a day begins with its payment, so the server's time has to be known.</summary>
    public static bool CanPay(IEnumerable<MessageItemData> items) =>
        Director.I.Time.IsInitTime || !items.Any(static item => item.Id is Define.StaminaSkipItemId or Define.VideoSkipItemId);

    static IEnumerable<UserBookingData> StillNoted(IReadOnlyCollection<UserBookingData> goods) =>
        DataStore.User.GetBookings().Where(noted => goods.Any(one => IsSame(one, noted)));

    static IEnumerable<UserBookingData> Without(IEnumerable<UserBookingData> goods) =>
        DataStore.User.GetBookings().Where(noted => !goods.Any(one => IsSame(one, noted)));

    static bool IsSame(UserBookingData one, UserBookingData other) => (one.Service, one.Id) == (other.Service, other.Id);
}
