using Q8206.Util;

namespace Q8206.Shop;

/// <summary>Passes, which are still to come.</summary>
public sealed class PackShop : ShopList
{
    public PackShop()
    {
        AddHeading(ScriptLocalization.Office.Shop_SpecialPackTitle);
        AddNotice(Coming.Note);
    }
}
