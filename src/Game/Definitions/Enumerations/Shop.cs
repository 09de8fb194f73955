namespace Q8206.Definition;

/// <summary>Products of the shop.</summary>
public enum ShopItemType
{
    BC120, BC420, BC1400, BC2850, BC5000, StaminaSkip24, StaminaSkipInfinity, VideoSkip24, VideoSkipInfinity,
    CompletePack = 9, Gold12, Gold24, Gold48, Gold96, Character01, Character02, Character03, Character05,
}

/// <summary>Packs of potential points.</summary>
public enum PotentialShopBuy
{
    PP100, PP500, PP1500, PP3500, PP5000,
}

/// <summary>What a rewarded video is watched for.</summary>
public enum AdVideo
{
    None, RecoveryStamina, SideJobUp, ShortenOffice, VideoBonusBlackCoin, VideoBonusPotentialPoint, ReLottery,
    DiceShuffle = 7, BattleContinue, ResultRewardUp, BattleSpeedUp,
}

/// <summary>The networks that show rewarded videos, as the server numbers them.</summary>
public enum AdPlatform
{
    None = -1, FirstNetwork = 0, MediationNetwork = 2,
}

/// <summary>What became of a rewarded video.</summary>
public enum RewardedAdStatus
{
    /// <summary>Closed before its end.</summary>
    NotEarned,
    Earned,
    /// <summary>None was loaded.</summary>
    NotReady,
    /// <summary>It could not be shown.</summary>
    Failed,
}

/// <summary>Whether premium coins were paid for.</summary>
public enum PaymentType
{
    Free, Paid,
}

/// <summary>Where a message comes from that was made on this device.</summary>
public enum LocalMessageType
{
    None, Offerwall,
}

/// <summary>The outside services that have to confirm gifts before the game pays them.</summary>
public enum BookingService
{
    None, Mail, Linkage, Offerwall,
}

/// <summary>Events that the attribution service counts.</summary>
public enum AttributionDefine
{
    None, Login, Tutorial_Manga, Tutorial_World, Tutorial_Office, ClearWorld_01_01, ClearWorld_01_02,
    ClearWorld_01_03 = 7, ClearWorld_02_01, ClearWorld_02_02, ClearWorld_02_03, ClearWorld_03_01, ClearWorld_03_02,
    ClearWorld_03_03 = 13, ClearWorld_04_01, ClearWorld_04_02, ClearWorld_04_03, ClearWorld_05_01,
    ClearWorld_05_02 = 18, ClearWorld_05_03, ClearWorld_06_01, ClearWorld_06_02, ClearWorld_06_03,
    ClearWorld_07_01 = 23, ClearWorld_07_02, ClearWorld_07_03, ClearWorld_08_01, ClearWorld_08_02,
    ClearWorld_08_03 = 28, ClearWorld_09_01, ClearWorld_09_02, ClearWorld_09_03, ClearWorld_10_01,
    ClearWorld_10_02 = 33, ClearWorld_10_03, CompanyRank_002, CompanyRank_003, CompanyRank_004, CompanyRank_005,
    CompanyRank_006 = 39, CompanyRank_007, CompanyRank_008, CompanyRank_009, CompanyRank_010, CompanyRank_015,
    CompanyRank_020 = 45, CompanyRank_025, CompanyRank_030, CompanyRank_035, CompanyRank_040, CompanyRank_045,
    CompanyRank_050 = 51, PerchaseFlag, BC_0060, BC_0210, BC_0700, BC_1500, BC_2500, BC_0120, BC_0420, BC_1400,
    BC_2850 = 61, BC_5000, PP_0030, PP_0230, PP_0510, PP_0850, PP_0100, PP_0500, PP_1500, PP_3500, PP_5000,
    Gold_12 = 72, Gold_24, Gold_48, Gold_96, Pack_Complete, Pack_VideoSkip, Pack_VideoSkip24, Pack_StaminaSkip,
    Pack_StaminaSkip24 = 80, Buy13, Buy17, Buy04, Buy18, Buy20, Buy08, Buy19, Buy15, AdVideo_Stamina,
    AdVideo_Offline = 90, AdVideo_OfficeShort, AdVideo_ReLottery, AdVideo_DiceShuffle, AdVideo_BattleContinue,
    AdVideo_RewardUp = 95, AdVideo_FreeBC, AdVideo_FreePP, AdVideo_BattleSpeedUp,
}
