namespace Q8206.Util;

/// <summary>Something that the player is given: money, a pass, a colleague, or some pieces of an item.</summary>
/// <param name="Id">The id in the item table or, for an employee, his own.</param>
public readonly record struct Reward(ItemType Type, int Id, long Quantity);

/// <summary>The only way in which the company receives rewards, wherever they come from.</summary>
public static class Payment
{
    /// <summary>
    /// Pays everything in one commit. Answers with what the player can be shown: sums of money, and employees only if they are new.
    /// </summary>
    /// <param name="workers">The table of workers, from which new employees bring one along.</param>
    /// <param name="seals">Whether seals among it were bought.</param>
    public static IReadOnlyList<Reward> Pay(IReadOnlyCollection<Reward> rewards, IReadOnlyList<MasterWorkerData> workers,
        PaymentType seals = PaymentType.Free)
    {
        List<Reward> paid = [];
        DataStore.Together(() =>
        {
            Sum(ItemType.Money, Define.MoneyItemId, sum => DataStore.User.SetMoney(DataStore.User.GetMoney() + sum));
            Sum(ItemType.BlackMoney, Define.BlackMoneyItemId, sum => DataStore.User.AddBlackMoney(sum, seals));
            Sum(ItemType.PotentialPoint, Define.PotentialPointItemId,
                sum => DataStore.User.SetPotentialPoint(DataStore.User.GetPotentialPoint() + sum));
            if (Pass(ItemType.StaminaSkip, Define.StaminaInfinityItemId, Define.StaminaSkipItemId) is { } stamina)
                GiveStaminaPass(stamina == Define.StaminaInfinityItemId);
            if (Pass(ItemType.VideoSkip, Define.VideoInfinityItemId, Define.VideoSkipItemId) is { } video)
                GiveVideoPass(video == Define.VideoInfinityItemId);
            paid.AddRange(rewards.Where(reward => reward.Type is ItemType.Character && Hiring.Hire(reward.Id, workers)));
            Reward[] things = [.. rewards.Where(reward => IsThing(reward.Type))];
            if (things.Length > 0)
                Store(things);
            paid.AddRange(things);
        });
        return paid;

        void Sum(ItemType type, int id, Action<long> pay)
        {
            long sum = rewards.Where(reward => reward.Type == type).Sum(reward => reward.Quantity);
            if (sum <= 0)
                return;
            pay(sum);
            paid.Add(new(type, id, sum));
        }

        // Of several passes only one is given, and a permanent one rather than one for a day.
        int? Pass(ItemType type, params ReadOnlySpan<int> ids)
        {
            foreach (int id in ids)
            {
                if (!rewards.Any(reward => reward.Id == id))
                    continue;
                paid.Add(new(type, id, 1));
                return id;
            }
            return null;
        }
    }

    static bool IsThing(ItemType type) => type is not (ItemType.Money or ItemType.BlackMoney or ItemType.PotentialPoint
        or ItemType.Character or ItemType.StaminaSkip or ItemType.VideoSkip);

    static void Store(IEnumerable<Reward> things)
    {
        var stacks = DataStore.Item.GetItemList();
        foreach (var thing in things)
        {
            if (stacks.Find(stack => stack.Id == thing.Id) is not { } stack)
                stacks.Add(stack = new() { Id = thing.Id });
            stack.Quantity = (int)Math.Clamp(stack.Quantity + thing.Quantity, int.MinValue, int.MaxValue);
        }
        DataStore.Item.SetItemList(stacks);
    }

    /// <summary>The pass also refills the stamina, so the notice for that is cancelled.</summary>
    static void GiveStaminaPass(bool isEndless)
    {
        var (common, time) = (Director.I.Common, Director.I.Time);
        if (isEndless)
        {
            time.StopStaminaSkipTime();
            DataStore.User.SetStaminaInfinity(true);
        }
        else
        {
            DataStore.User.SetStaminaSkipTime(time.GetNowTime());
        }
        common.UpdateStaminaSkip();
        common.SetStamina(Math.Max(common.Stamina, common.MaxStamina), true);
        Director.I.Notice.DeleteStaminaMax();
    }

    static void GiveVideoPass(bool isEndless)
    {
        if (isEndless)
        {
            Director.I.Time.StopVideoSkipTime();
            DataStore.User.SetVideoSkipInfinity(true);
        }
        else
        {
            DataStore.User.SetVideoSkipTime(Director.I.Time.GetNowTime());
        }
        Director.I.Common.UpdateVideoSkip();
    }
}
