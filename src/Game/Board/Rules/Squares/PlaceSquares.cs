using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>Whether everybody shall sleep at this price.</summary>
/// <param name="Health">How well the team is, 0 to 1.</param>
/// <param name="IsUseless">Nobody is hurt.</param>
public sealed record TakeNap(int Price, float Health, bool IsUseless) : Question<bool>
{
    public override bool Answer(Policy policy) => policy.IsGreedy ? Health < 0.6f : policy.Any([false, true]);
}

/// <summary>It gets dark in the nap room, and everybody wakes up beside the road.</summary>
public sealed record TeamSleeps : Cue;

/// <summary>One of the goods in a shop.</summary>
/// <param name="IsSelectable">The team can pay for it, and carry it.</param>
public sealed record Good(MasterItemData Item, int Price, bool IsSelectable)
{
    public static Good Of(MasterItemData item, DataManager data)
    {
        // The discount is a whole gold for each that has begun. In single precision a fifth of 1,000 would be a little more than 200.
        int discount = data.Carried(ItemEvent.GoldCard) is null ? 0 : (int)Math.Ceiling(item.BuyValue * (decimal)Define.DiscountRate_GoldCard);
        int price = item.BuyValue - discount;
        return new(item, price, data.Gold >= price && data.CanGetItem(item.Id));
    }
}

/// <summary>Which of the goods it shall be; null for none.</summary>
/// <param name="IsReduced">The prices are lower than usual.</param>
public sealed record ChooseGood(IReadOnlyList<Good> Goods, bool IsReduced) : Question<int?>
{
    public override int? Answer(Policy policy) =>
        policy.Best([null, .. Enumerable.Range(0, Goods.Count).Where(i => Goods[i].IsSelectable).Select(i => (int?)i)],
            i => i is { } at ? Goods[at].Item.BuyValue : 0);
}

/// <summary>Whether the team really goes without having bought anything.</summary>
public sealed record LeaveShop(string Title) : Question<bool>
{
    public override bool Answer(Policy policy) => true;
}

/// <summary>The shop and the inn. Their events run also when the team only passes.</summary>
static class PlaceSquares
{
    const int Guests = 5, Offers = 3;

    public static async Task Inn(SquareVisit at)
    {
        int price = Define.GetRequiredGoldAmount_Inn(at.Data.WorldId);
        if (at.Data.Gold < price)
        {
            await TurnAway(at, Words.Square_Inn_Body_1, price);
            return;
        }
        await at.Tell(Words.Square_Inn_Body_1);
        await at.Show(new PlaceOpens(at.Kind, Guests));
        await at.Show(Welcome(at, Words.Square_Inn_Talk_1, Words.Square_Inn_Talk_2, Words.Square_Inn_Talk_3, Words.Square_Inn_Talk_4));
        bool isTaken = await at.Ask(new TakeNap(price, at.Data.GetAllCharacterHPAverageRate(), at.Data.IsUnhurt));
        if (!isTaken)
        {
            await at.Show(new PlaceCloses());
            return;
        }
        await Task.WhenAll(at.Event.ChangeGoldProcess(-price), at.Show(new TeamSleeps()));
        await Task.WhenAll(at.Event.ChangeHPProcess(Define.InnHealRate, EffectUnit.Rate), at.Tell(Words.GetHealMax));
    }

    public static async Task Shop(SquareVisit at)
    {
        List<Good> goods = (await Lineup(at)).ConvertAll(item => Good.Of(item, at.Data));
        if (!goods.Exists(good => good.IsSelectable))
        {
            await TurnAway(at, Words.Square_Shop_Body_1, goods.Min(good => good.Price));
            ForgetLineup(at);
            return;
        }
        await at.Tell(Words.Square_Shop_Body_1);
        await at.Show(new PlaceOpens(at.Kind, Guests));
        await at.Show(Welcome(at, Words.Square_Shop_Talk_1, Words.Square_Shop_Talk_2, Words.Square_Shop_Talk_3));
        int? chosen;
        do
            chosen = await at.Ask(new ChooseGood(goods, at.Data.Carried(ItemEvent.GoldCard) is not null));
        while (chosen is null && !await at.Ask(new LeaveShop(at.Title)));
        var bought = chosen is { } index ? goods[index] : null;
        if (bought is not null)
        {
            // Before the host says goodbye: one who was called by phone does not come again.
            at.Data.GetItem(bought.Item.Id);
            at.Data.AddGold(-bought.Price);
        }
        ForgetLineup(at);
        await at.Show(new HostSays { Remark = Words.Square_Shop_Talk_4 });
        await at.Show(new PlaceCloses());
        if (bought is not null)
            await Task.WhenAll(at.Show(new GoldChanges(-bought.Price, IsLoss: true)), at.Show(Got.Item(bought.Item)));
    }

    /// <summary>At first a host says what he offers. Later on everybody knows, and he passes the time of day.</summary>
    static HostSays Welcome(SquareVisit at, string greeting, string offer, params IReadOnlyList<string> remarks) =>
        new(greeting, offer) { Remark = remarks.ElementAtOrDefault(at.Random.Range(-1, remarks.Count)) ?? greeting };

    /// <summary>Nothing can be chosen here, so the player need not touch anything either.</summary>
    /// <param name="cheapest">What the team would have needed.</param>
    static async Task TurnAway(SquareVisit at, string arrival, int cheapest)
    {
        await at.Show(new Message(at.Title, arrival, IsAuto: true));
        await at.Show(new PlaceOpens(at.Kind, Guests));
        await at.Show(new HostSays { Remark = Words.Square_Common_Talk_TurnAwayAtTheDoor });
        await at.Show(new PlaceCloses());
        await at.Show(new Message(at.Title, $"{Words.TurnAwayAtTheDoor}\n{string.Format(ScreenWord.Board.PricesFrom, $"{cheapest:N0}")}", IsAuto: true));
    }

    /// <summary>The goods are saved: if the game is closed in the shop, the same ones are there afterwards.</summary>
    static async Task<List<MasterItemData>> Lineup(SquareVisit at)
    {
        List<MasterItemData> kept = [.. Offered(at)
            .Select(flag => at.Data.Tables.ItemMaster.GetValueOrDefault(flag.SubId)).OfType<MasterItemData>().Where(RewardDraws.IsOnBoard)];
        if (kept.Count >= Offers)
            return kept;
        var drawn = at.Event.Rewards.GetRandomItemReward(Offers);
        ForgetLineup(at);
        at.Data.AddFlagList(drawn.Select(item => new UserFlagData { Id = (int)FlagKind.ShopLineup, SubId = item.Id }));
        // The buffs go with them, since some flags count what relics have added to the buffs: only one of both in the save would be wrong.
        await at.Data.SaveAtOnce(SaveKind.Flag, SaveKind.Buff);
        return drawn;
    }

    static List<UserFlagData> Offered(SquareVisit at) => at.Data.FlagSave.FindAll(flag => flag.Id == (int)FlagKind.ShopLineup);

    static void ForgetLineup(SquareVisit at) => at.Data.RemoveFlagList(Offered(at));
}
