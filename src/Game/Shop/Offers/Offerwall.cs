using Q8206.Network;
using Common = Q8206.ScriptLocalization.Common;

namespace Q8206.Shop;

/// <summary>Leads players to the odd jobs of an outside service, and sends them by mail what they have earned there.</summary>
public sealed class Offerwall(IOfferwall service)
{
    const string Placement = "offerwall_unit";

    Task<bool>? _connection;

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
        float volume = sound.BgmVolume;
        sound.SetBgmVolume(0);
        try
        {
            await Outside.Ask(async asking =>
            {
                if (await Connect())
                    await service.ShowAsync(Placement, asking);
            });
        }
        catch (OperationCanceledException) { } // the jobs went with their screen
        catch (Exception error)
        {
            Fault.Note($"Odd jobs: {error.Message}");
        }
        finally
        {
            sound.SetBgmVolume(volume);
        }
    }

    /// <summary>Takes what has been earned, and says so when there is any. A service that is silent holds nobody up.</summary>
    public async Task Collect()
    {
        try
        {
            if (await TakeAll().WaitAsync(Outside.Patience, GameClock.Unscaled) is > 0 and var seals)
                Director.I.Dialog.OpenDialog(Common.Offerwall_Title, string.Format(Common.Offerwall_Message, seals));
        }
        catch (Exception error)
        {
            Fault.Note($"Odd jobs: {error.Message}");
        }
    }

    async Task<int> TakeAll()
    {
        if (!await Connect())
            return 0;
        // What broke off on the way is asked for under its old number.
        int seals = await Take([.. Bookings.Open(BookingService.Offerwall).Select(static one => (one.Id, one.Items))]);
        if (await service.GetBalanceAsync() is > 0 and var balance)
            seals += await Take([($"{Guid.NewGuid():N}", [new()
            {
                Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = balance,
            }])]);
        return seals;
    }

    static async Task<int> Take(List<(string, List<MessageItemData>)> wanted)
    {
        if (wanted.Count == 0)
            return 0;
        var answer = await Bookings.Book(BookingService.Offerwall, wanted);
        return answer.ResultData is { } booked ? Bookings.Send(booked, LocalMessageType.Offerwall) : 0;
    }

    /// <summary>Has the service give what was noted. Where it doesn't answer, everything stays noted.</summary>
    public async Task<TaskResult<IReadOnlyCollection<string>>> Spend(IEnumerable<UserBookingData> goods)
    {
        List<string> taken = [];
        foreach (var one in goods)
            if (await service.SpendAsync(one.Id, one.Items.Sum(static item => item.Quantity)))
                taken.Add(one.Id);
        return new(true, taken);
    }
}
