/*
 * Builds the cards for seals, funds and talent points under three headings and ties each buy
 * button to its way of paying. Packs from PurchaseData go to Director.I.Purchase, talent packs are
 * paid through the till, and the free cards lead to videos or odd jobs. The position of a pack in
 * its filtered list becomes the size of its heap, so the order of the tables decides how high a
 * card is piled.
 */
using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>Seals, funds and talent points.</summary>
public sealed class ItemShop : ShopList
{
    readonly Till _till;
    readonly Node _blackCoinContent, _goldContent;

    public ItemShop(HomeTables tables, Till till)
    {
        _till = till;
        _blackCoinContent = AddHeading(ScriptLocalization.Office.Shop_BlackCoinTitle, ScriptLocalization.Office.Shop_ItemTitle);
        var jobs = new FreeCard("seal", ScriptLocalization.Office.Shop_OfferwallBlackCoin, "check");
        jobs.BuyButton.Name = "OddJobs";
        jobs.BuyButton.SetClick(GoToWork);
        // Select hands SealPack the position after filtering. HeapCard knows heaps 0 to 4, so at
        // most five packs may contain seals.
        AddCards([jobs, .. PurchaseData.All.Where(static item => item.Seals > 0).Select(SealPack),
            Film(VideoGift.Seals, "seal", ScriptLocalization.Office.Shop_FreeBlackCoin)]);
        _goldContent = AddHeading(ScriptLocalization.Office.Shop_GoldTitle, ScreenWord.Shop.FundsNote);
        AddCards(PurchaseData.All.Where(static item => item.Hours > 0).Select((item, size) => FundsPack(item, size, tables)));
        AddHeading(ScriptLocalization.Office.Shop_PotentialPointTitle, ScreenWord.Shop.TalentNote, Palette.Blue);
        AddCards([Film(VideoGift.TalentPoints, "talent", ScriptLocalization.Office.Shop_FreePotentialPoint),
            .. TalentPack.All.Select(TalentPoints)]);
    }

    public void SetPositionBlackCoinContent() => ScrollTo(_blackCoinContent);
    public void SetPositionGoldContent() => ScrollTo(_goldContent);

    async Task GoToWork()
    {
        await Director.I.Offerwall.Show();
        // Collect is called only after Show has ended, so that it can include what the player has
        // just earned. With 0 seals Tell opens no message.
        await Offerwall.Tell(await Director.I.Offerwall.Collect());
    }

    FilmCard Film(VideoGift gift, string icon, string caption)
    {
        var card = new FilmCard(gift, icon, caption);
        card.BuyButton.Name = $"{gift.Purpose}";
        card.BuyButton.SetClick(() => Director.I.Dialog.ShowDialog(new VideoBonusDialog(gift, _till), this));
        return card;
    }

    /// <summary>
    /// The amount already includes the bonus: 110 with a bonus of 10 is written as 100 plus 10.
    /// </summary>
    static string WithBonus(long amount, long bonus) => bonus == 0
        ? string.Format(ScriptLocalization.Office.Shop_Quantity, amount)
        : string.Format(ScriptLocalization.Office.Shop_QuantityPlusBonus, amount - bonus, bonus);

    /// <summary>
    /// The bonus is read once, when the card is built, and the ribbon keeps that text.
    /// </summary>
    static HeapCard SealPack(PurchaseData item, int size) => ForMoney(item, new("seal", size, Palette.Yellow, PriceTag.For(item))
    {
        Amount = string.Format(ScriptLocalization.Office.Shop_CoinQuantity, item.Seals),
        Ribbon = WithBonus(item.Seals, Director.I.Purchase.BonusOf(item)),
    });

    static HeapCard FundsPack(PurchaseData item, int size, HomeTables tables)
    {
        // Indexed by size, so there may be at most four packs of funds; a fifth would be out of
        // range. The empty first entry leaves the smallest pack without a ribbon.
        string[] praise = ["", ScriptLocalization.Office.Shop_GoldBonusText_1, ScriptLocalization.Office.Shop_GoldBonusText_2,
            ScriptLocalization.Office.Shop_GoldBonusText_3];
        return ForMoney(item, new("funds", size, Palette.Green, PriceTag.For(item))
        {
            Note = string.Format(ScriptLocalization.Office.Shop_GoldText, item.Hours),
            Amount = string.Format(ScriptLocalization.Office.Shop_GoldCountText, item.Goods(tables).Sum(static goods => goods.Quantity)),
            Ribbon = praise[size],
        });
    }

    static HeapCard ForMoney(PurchaseData item, HeapCard card)
    {
        card.BuyButton.Name = $"{item.Type}";
        card.BuyButton.SetClick(() => Director.I.Purchase.Buy(item));
        return card;
    }

    /// <summary>
    /// Not static like the packs for money, because its purchase needs _till.
    /// </summary>
    HeapCard TalentPoints(TalentPack pack, int size)
    {
        var card = new HeapCard("talent", size, Palette.Blue, PriceTag.For(pack.Price))
        {
            Amount = string.Format(ScriptLocalization.Office.Shop_CoinQuantity, pack.Points), Ribbon = WithBonus(pack.Points, pack.Bonus),
        };
        card.BuyButton.Name = $"{pack.Type}";
        card.BuyButton.SetClick(() => BuyPotentialPoint(pack));
        return card;
    }

    async Task BuyPotentialPoint(TalentPack pack)
    {
        // The inner text names the goods with their points, and the outer one sets that name
        // beside the price in seals.
        string question = string.Format(ScriptLocalization.Office.Shop_BuyUseBlackCoin, pack.Seals,
            string.Format(ScriptLocalization.Office.Shop_PotentialPointName, pack.Points));
        // The till receives pack.Buy as a function and decides whether the sale takes place; when
        // it answers false, no goods are shown.
        if (!await _till.Sell(pack.Price, ScriptLocalization.Office.Shop_BuyItem, question, pack.Buy))
            return;
        await ItemGetDialog.Open([new(ItemType.PotentialPoint, Define.PotentialPointItemId, pack.Points)], this);
    }
}
