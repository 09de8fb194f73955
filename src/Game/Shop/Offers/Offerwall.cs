using Q8206.Network;
using Common = Q8206.ScriptLocalization.Common;

namespace Q8206.Shop;

/// <summary>Leads players to the odd jobs of an outside service, and sends them by mail what they have earned there.</summary>
public sealed class Offerwall(IOfferwall service)
{
    const string Placement = "offerwall_unit";

    /// <summary>How long the player waits for the service, and how long the next time if it has not answered. Later seals are not lost.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5), NextPatience = TimeSpan.FromSeconds(.5);

    Task<bool>? _connection;

    /// <summary>The player has waited for the full time, and the service has not answered since.</summary>
    bool _isSilent;

    /// <summary>Asks to be let in, once: where the service doesn't answer or refuses, there are no jobs until the next start.</summary>
    public Task<bool> Connect() => _connection ??= Ask();

    async Task<bool> Ask()
    {
        try
        {
            return await service.ConnectAsync(Settings.Current.OfferwallSdkKey).WaitAsync(Outside.Patience, GameClock.Unscaled);
        }
        catch (Exception error)
        {
            Fault.Note($"Odd jobs: {error.Message}");
            return false;
        }
    }

    /// <summary>Shows the jobs. The music rests meanwhile; where nothing can be shown, the player is back at once.</summary>
    public async Task Show()
    {
        var sound = Director.I.Sound;
        sound.IsBgmSilent = true;
        try
        {
            await Outside.Ask(async asking =>
            {
                if (await Connect())
                    await service.ShowAsync(Placement, asking);
            });
        }
        catch (OperationCanceledException) { } // the screen with the jobs was left
        catch (Exception error)
        {
            Fault.Note($"Odd jobs: {error.Message}");
        }
        finally
        {
            sound.IsBgmSilent = false;
        }
    }

    /// <summary>Takes what has been earned, and answers how many seals come by mail now.</summary>
    public async Task<int> Collect()
    {
        using var late = new CancellationTokenSource(_isSilent ? NextPatience : Patience, GameClock.Unscaled);
        int seals = 0;
        try
        {
            if (!await Hear(Connect()).WaitAsync(late.Token))
                return 0;
            // Seals whose transfer was interrupted are asked for again, under the same number, so that they count only once.
            seals += await Take([.. Bookings.Open(BookingService.Offerwall).Select(static one => (one.Id, one.Items))], late.Token);
            if (await Hear(service.GetBalanceAsync()).WaitAsync(late.Token) is > 0 and var balance)
                seals += await Take([($"{Guid.NewGuid():N}", [new()
                {
                    Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = balance,
                }])], late.Token);
        }
        catch (Exception error)
        {
            Fault.Note($"Odd jobs: {error.Message}");
        }
        _isSilent = late.IsCancellationRequested;
        return seals;
    }

    /// <summary>Notes that the service answers again, also when the answer comes too late to be used.</summary>
    async Task<T> Hear<T>(Task<T> answer)
    {
        var said = await answer;
        _isSilent = false;
        return said;
    }

    async Task<int> Take(List<(string, List<MessageItemData>)> wanted, CancellationToken late)
    {
        if (wanted.Count == 0)
            return 0;
        var answer = await Hear(Bookings.Book(BookingService.Offerwall, wanted)).WaitAsync(late);
        return answer.ResultData is { } booked ? Bookings.Send(booked, LocalMessageType.Offerwall) : 0;
    }

    /// <summary>Tells how many seals have arrived, if any. Ends when the player has closed the message.</summary>
    public static Task Tell(int seals) => seals == 0 ? Task.CompletedTask
        : Director.I.Dialog.OpenDialog(Common.Offerwall_Title, string.Format(Common.Offerwall_Message, seals)).Closed;

    /// <summary>
    /// Asks the service for the seals of these entries, and answers with the ids of those that it has granted. Without an answer all entries stay.
    /// </summary>
    public async Task<TaskResult<IReadOnlyCollection<string>>> Spend(IEnumerable<UserBookingData> goods)
    {
        List<string> taken = [];
        foreach (var one in goods)
            if (await service.SpendAsync(one.Id, one.Items.Sum(static item => item.Quantity)))
                taken.Add(one.Id);
        return new(true, taken);
    }
}
