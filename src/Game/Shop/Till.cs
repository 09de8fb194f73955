using Q8206.Network;

namespace Q8206.Shop;

/// <summary>Sells things for funds and seals: asks first, and then lets the header count to the new amounts.</summary>
public sealed class Till(Node scene, HeaderManager header)
{
    const float CountTime = 1.5f;

    /// <summary>Called when the amounts have changed.</summary>
    public Action? Counted { get; init; }

    /// <summary>Lets the header count to the present amounts.</summary>
    public void CountMoney()
    {
        header.CountMoney();
        Counted?.Invoke();
    }

    /// <summary>The same for a price in funds that is only paid at the end of a lesson.</summary>
    public void CountAsPaid(Price price) => header.SetMoneyAnimation(DataStore.User.GetMoney(), DataStore.User.GetMoney() - price.Amount, CountTime);

    /// <param name="deal">Takes the price and hands over the goods; false when nothing came of it.</param>
    public async Task<bool> Sell(Price price, string title, string question, Func<bool> deal, Node? picture = null)
    {
        // A player who cannot pay is told so at once, without being asked first.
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
