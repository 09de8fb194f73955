namespace Q8206.Util;

/// <summary>What something costs, in funds or in seals.</summary>
public readonly record struct Price(long Amount, bool IsSeals = false)
{
    public string Icon => IsSeals ? "seal" : "funds";
    public string Text => string.Format(IsSeals ? ScriptLocalization.Common.Header_BlackMoney : ScriptLocalization.Common.Header_Money, Amount);
    public string Currency => IsSeals ? ScriptLocalization.Office.Shop_ScoutBlackMoney : ScriptLocalization.Office.Shop_ScoutMoney;

    /// <summary>The currency as it follows an amount.</summary>
    public string Unit => IsSeals ? ScriptLocalization.Office.Shop_ScoutBlackMoney : ScriptLocalization.Office.Shop_ScoutMoneyUnit;

    /// <summary>What the company has of that currency.</summary>
    public long Balance => IsSeals ? DataStore.User.GetBlackMoney() : DataStore.User.GetMoney();

    public bool IsCovered => Balance >= Amount;

    /// <summary>The price, but at most what the company has. Lessons use it, since they must not fail for lack of money.</summary>
    public Price Lowered => this with { Amount = Math.Min(Amount, Balance) };

    /// <summary>Takes the price and hands the goods over in one commit. False, and nothing changes, when there is not enough.</summary>
    public bool Pay(Action goods)
    {
        if (!IsCovered)
            return false;
        var price = this;
        DataStore.Together(() =>
        {
            if (price.IsSeals)
                DataStore.User.UseBlackMoney(price.Amount);
            else
                DataStore.User.SetMoney(price.Balance - price.Amount);
            goods();
        });
        return true;
    }
}
