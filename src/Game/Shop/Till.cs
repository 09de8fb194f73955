using Q8206.Network;

namespace Q8206.Shop;

/// <summary>Sells for funds and seals: it asks first, and lets the header count when the deal is done.</summary>
public sealed class Till(Node scene, HeaderManager header)
{
    const float CountTime = 1.5f;

    /// <summary>Told when there is another sum in it.</summary>
    public Action? Counted { get; init; }

    /// <summary>Lets the header count from what it shows to what there is.</summary>
    public void CountMoney()
    {
        header.CountMoney();
        Counted?.Invoke();
    }

    /// <summary>The same for a price in funds that a lesson pays only when it ends.</summary>
    public void CountAsPaid(Price price) => header.SetMoneyAnimation(DataStore.User.GetMoney(), DataStore.User.GetMoney() - price.Amount, CountTime);

    /// <param name="deal">Takes the price and hands over the goods; false when nothing came of it.</param>
    public async Task<bool> Sell(Price price, string title, string question, Func<bool> deal, Node? picture = null)
    {
        // Who cannot pay is not asked whether he wants to.
        if (price.IsCovered && !await Director.I.Dialog.Ask(scene, title, question, ScriptLocalization.Common.Button_No, picture))
            return false;
        if (!price.IsCovered)
        {
            Director.I.Dialog.Refuse(ScriptLocalization.Office.Shop_ScoutDialogTitle,
                string.Format(ScriptLocalization.Office.Shop_ScoutNotPossible, price.Currency));
            return false;
        }
        if (!deal())
            return false;
        UserRestClient.KeepCopy();
        CountMoney();
        return true;
    }
}
