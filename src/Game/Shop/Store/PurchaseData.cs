/*
 * Lists the products, and derives the name, icon, duration and goods of each from what it
 * contains. The contents are init properties, and one left at zero or empty means that the product
 * has none of it. The store and the purchases find products by Id, the shop's code by Type or
 * Employee. Goods is called at the delivery, when the contents become rewards.
 */
using Q8206.OfficeTop;
using Office = Q8206.ScriptLocalization.Office;

namespace Q8206.Shop;

/// <summary>Something that is sold for money, and what is in it.</summary>
/// <param name="Id">The store's id for it.</param>
/// <param name="Revenue">Its price in US dollars, for the statistics, which do not know every currency.</param>
public sealed record PurchaseData(ShopItemType Type, string Id, decimal Revenue)
{
    /// <summary>In the order in which the shop lists them.</summary>
    public static IReadOnlyList<PurchaseData> All { get; } =
    [
        new(ShopItemType.BC120, "brindlemoor.bc01", 1.99m) { Seals = 120 },
        new(ShopItemType.BC420, "brindlemoor.bc02", 4.99m) { Seals = 420 },
        new(ShopItemType.BC1400, "brindlemoor.bc03", 14.99m) { Seals = 1400 },
        new(ShopItemType.BC2850, "brindlemoor.bc04", 29.99m) { Seals = 2850 },
        new(ShopItemType.BC5000, "brindlemoor.bc05", 48.99m) { Seals = 5000 },
        new(ShopItemType.StaminaSkip24, "brindlemoor.pack001", 4.99m) { Passes = [Define.StaminaSkipItemId] },
        new(ShopItemType.StaminaSkipInfinity, "brindlemoor.pack002", 14.99m) { Passes = [Define.StaminaInfinityItemId], Funds = 12_000 },
        new(ShopItemType.VideoSkip24, "brindlemoor.pack003", 4.99m) { Passes = [Define.VideoSkipItemId] },
        new(ShopItemType.VideoSkipInfinity, "brindlemoor.pack004", 14.99m) { Passes = [Define.VideoInfinityItemId], Funds = 10_000 },
        new(ShopItemType.CompletePack, "brindlemoor.pack005", 19.99m)
        {
            Passes = [Define.VideoInfinityItemId, Define.StaminaInfinityItemId], Funds = 22_000,
        },
        new(ShopItemType.Gold12, "brindlemoor.gold01", 5.99m) { Hours = 12 },
        new(ShopItemType.Gold24, "brindlemoor.gold02", 10.99m) { Hours = 24 },
        new(ShopItemType.Gold48, "brindlemoor.gold03", 19.99m) { Hours = 48 },
        new(ShopItemType.Gold96, "brindlemoor.gold04", 37.99m) { Hours = 96 },
        new(ShopItemType.Character01, "brindlemoor.character01", 8.99m) { Employee = 18 },
        new(ShopItemType.Character02, "brindlemoor.character02", 10.99m) { Employee = 20 },
        new(ShopItemType.Character03, "brindlemoor.character03", 12.99m) { Employee = 8 },
        new(ShopItemType.Character05, "brindlemoor.character05", 14.99m) { Employee = 15 },
    ];

    /// <summary>
    /// Throws if no product has this type, so a type that is asked for here must stay in the list.
    /// </summary>
    public static PurchaseData Of(ShopItemType type) => All.First(item => item.Type == type);

    /// <summary>The product with which somebody can be hired; null if money does not help.</summary>
    public static PurchaseData? OfEmployee(int id) => All.FirstOrDefault(item => item.Employee == id);

    public long Seals { get; init; }
    /// <summary>
    /// A fixed sum that comes as an extra with some passes. Name and Icon do not look at it.
    /// </summary>
    public long Funds { get; init; }

    /// <summary>Funds as hours of side income, at the present rate.</summary>
    public int Hours { get; init; }

    /// <summary>
    /// The id of somebody in the character tables; 0 stands for nobody. OfEmployee therefore needs
    /// a positive id, since 0 would match the first product without an employee.
    /// </summary>
    public int Employee { get; init; }

    /// <summary>The passes' ids in the item table.</summary>
    public IReadOnlyList<int> Passes { get; init; } = [];

    /// <summary>
    /// The first pattern that fits decides. A list pattern with one element fits exactly one pass,
    /// so the pack with two passes falls through to the last text. A new kind of product needs its
    /// own case above that.
    /// </summary>
    public string Name => this switch
    {
        { Seals: > 0 } => $"{Office.Shop_BlackCoinTitle} {string.Format(Office.Shop_ItemCount, Seals)}",
        { Hours: > 0 } => $"{Office.Shop_GoldTitle} {string.Format(Office.Shop_GoldText, Hours)}",
        { Employee: > 0 } => Localization.GetText(LocalizeSheet.CharaName, Employee) ?? "",
        { Passes: [var pass] } => Localization.GetText(LocalizeSheet.ItemName, pass) ?? "",
        _ => Office.Shop_SpecialPackText_1,
    };

    /// <summary>How long a pass lasts.</summary>
    public string Duration => !IsForADay ? Office.Shop_SpecialPackText_8
        : IsForVideos ? Office.Shop_SpecialPackText_4 : Office.Shop_SpecialPackText_6;

    /// <summary>
    /// True only for a single pass of the two 24-hour kinds. It is also false for products without
    /// passes, so Duration means something for passes only.
    /// </summary>
    public bool IsForADay => Passes is [Define.StaminaSkipItemId or Define.VideoSkipItemId];
    /// <summary>
    /// One video pass is enough, so this holds for the pack with both kinds too.
    /// </summary>
    public bool IsForVideos => Passes.Any(IsOfVideos);

    static bool IsOfVideos(int pass) => pass is Define.VideoSkipItemId or Define.VideoInfinityItemId;

    /// <summary>
    /// Only a single pass that is not for videos gets "stamina"; video passes and the pack with two
    /// passes end at "skip".
    /// </summary>
    public string Icon => this switch
    {
        { Seals: > 0 } => "seal", { Hours: > 0 } => "funds", { Employee: > 0 } => "staff", { Passes: [var pass] } when !IsOfVideos(pass) => "stamina",
        _ => "skip",
    };

    /// <summary>What a purchase gives now.</summary>
    public IReadOnlyList<Reward> Goods(HomeTables tables)
    {
        // Hours become money at the moment of the call, so the same product can give different
        // sums on different days. Whoever shows or saves what was given must keep this result and
        // not ask again.
        long funds = Funds + (Hours > 0 ? new SideIncome(tables).After(Hours).Funds : 0);
        // Parts with quantity 0 drop out: a video pass without end gives the pass and 10,000
        // funds, nothing else. For employee 18 the Min makes a quantity of 1, for 0 it makes 0. An
        // employee comes alone in the list, which is how ShopManager knows that it should show a
        // hiring.
        return
        [
            .. Passes.Select(static id => new Reward(
                IsOfVideos(id) ? ItemType.VideoSkip : ItemType.StaminaSkip, id, 1)),
            .. Some(ItemType.BlackMoney, Define.BlackMoneyItemId, Seals),
            .. Some(ItemType.Money, Define.MoneyItemId, funds),
            .. Some(ItemType.Character, Employee, Math.Min(Employee, 1)),
        ];
    }

    /// <summary>
    /// Gives one reward or none, so that Goods can spread it into its list without a condition.
    /// </summary>
    static IEnumerable<Reward> Some(ItemType type, int id, long quantity) => quantity > 0 ? [new(type, id, quantity)] : [];
}
