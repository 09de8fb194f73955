using System.Globalization;

namespace Q8206.Util;

/// <summary>
/// Reports the player's progress and purchases to the attribution and analytics services. The game does not wait for them. If there is no event for
/// something, it is not reported.
/// </summary>
public sealed class TrackingManager(IAttribution attribution, IAnalytics analytics)
{
    const string Level = "level";

    /// <summary>Currencies that can be reported. For purchases in any other one the price in US dollars is reported.</summary>
    static readonly string[] IsoCurrencyCodeList = ["JPY", "USD", "TWD", "KRW", "VND", "THB", "IDR"];

    /// <summary>By the number of the shop item.</summary>
    static readonly AttributionDefine[] Purchases =
    [
        AttributionDefine.BC_0120, AttributionDefine.BC_0420, AttributionDefine.BC_1400, AttributionDefine.BC_2850, AttributionDefine.BC_5000,
        AttributionDefine.Pack_StaminaSkip24, AttributionDefine.Pack_StaminaSkip, AttributionDefine.Pack_VideoSkip24,
        AttributionDefine.Pack_VideoSkip,
        AttributionDefine.Pack_Complete, AttributionDefine.Gold_12, AttributionDefine.Gold_24, AttributionDefine.Gold_48, AttributionDefine.Gold_96,
        AttributionDefine.Buy18, AttributionDefine.Buy20, AttributionDefine.Buy08, AttributionDefine.Buy15,
    ];

    /// <summary>By what the video was watched for.</summary>
    static readonly AttributionDefine[] Videos =
    [
        AttributionDefine.None, AttributionDefine.AdVideo_Stamina, AttributionDefine.AdVideo_Offline, AttributionDefine.AdVideo_OfficeShort,
        AttributionDefine.AdVideo_FreeBC, AttributionDefine.AdVideo_FreePP, AttributionDefine.AdVideo_ReLottery,
        AttributionDefine.AdVideo_DiceShuffle,
        AttributionDefine.AdVideo_BattleContinue, AttributionDefine.AdVideo_RewardUp, AttributionDefine.AdVideo_BattleSpeedUp,
    ];

    /// <summary>Leaves out all analytics.</summary>
    public bool IsDebug { get; set; }

    public void InitializeAttribution(string appToken) => Try(() => attribution.Start(appToken));

    public void TrackEventAttribution(AttributionDefine type, StorePrice? metadata = null)
    {
        string token = Define.AttributionToken(type);
        if (token != "")
            Try(() => attribution.Track(token, metadata));
    }

    /// <param name="dollars">What the catalogue says the item costs in the United States.</param>
    public void TrackEventPurchaseAttribution(ShopItemType type, StorePrice paid, decimal dollars) =>
        Track(Purchases.ElementAtOrDefault((int)type), IsoCurrencyCodeList.Contains(paid.Currency) ? paid : new(dollars, "USD"));

    public void TrackEventPpAttribution(PotentialShopBuy type)
    {
        if (Enum.IsDefined(type))
            Track(AttributionDefine.PP_0100 + (int)type);
    }

    /// <summary>Employees who are hired for money are left out: their purchases are reported already.</summary>
    public void TrackEventBuyCharacterAttribution(int id)
    {
        if (id is 4 or 13 or 17 or 19)
            TrackNamed($"Buy{id:00}");
    }

    public void TrackEventClearWorldAttribution(int worldId, int stageId) => TrackNamed($"ClearWorld_{worldId:00}_{stageId:00}");
    public void TrackEventCompanyRankAttribution(int rank) => TrackNamed($"CompanyRank_{rank:000}");
    public void TrackEventAdVideoAttribution(AdVideo videoType) => Track(Videos.ElementAtOrDefault((int)videoType));

    public void TrackAdRevenue(AdPlatform source, AdRevenue revenue) => Try(() => attribution.TrackAdRevenue(source, revenue));

    /// <summary>Does nothing when there is no event with this name. Many ranks, for example, have none.</summary>
    void TrackNamed(string name)
    {
        if (Enum.TryParse(name, out AttributionDefine type))
            Track(type);
    }

    void Track(AttributionDefine type, StorePrice? price = null)
    {
        if (type != AttributionDefine.None)
            TrackEventAttribution(type, price);
    }

    public void SetUserIdAnalytics()
    {
        if (!IsDebug && Director.I.Common.UserId is not "" and var id)
            Try(() => analytics.SetUserId(id));
    }

    public void TrackEventLoginAnalytics() => Log("login");
    public void TrackEventTutorialBeginAnalytics() => Log("tutorial_begin");
    public void TrackEventTutorialCompleteAnalytics() => Log("tutorial_complete");
    public void TrackEventCompanyLevelAnalytics(int level) => Log("level_up", (Level, level));

    public void TrackEventFirstPlayAnalytics(int worldId, int stageId) =>
        Log("play_first", PlayId(worldId, stageId), (Level, DataStore.User.GetCompanyLevel()));

    public void TrackEventPlayResultAnalytics(int worldId, int stageId, bool result, int clearCount, int companyLevel) =>
        Log("play_result", PlayId(worldId, stageId), ("result", result.ToString()),
            ("clear_count", clearCount.ToString(CultureInfo.InvariantCulture)), (Level, companyLevel));

    static (string, object) PlayId(int worldId, int stageId) => ("play_id", $"{worldId:00}{stageId:00}");

    void Log(string name, params (string, object)[] parameters)
    {
        if (!IsDebug)
            Try(() => analytics.Log(name, parameters));
    }

    /// <summary>An error in a report must not disturb the game.</summary>
    static void Try(Action report)
    {
        try
        {
            report();
        }
        catch (Exception error)
        {
            Fault.Note($"Tracking: {error.Message}");
        }
    }
}
