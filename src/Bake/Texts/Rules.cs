using Q8206.OfficeTop;

namespace Bake.Texts;

/// <summary>Numbers of the game's rules for texts to name, as in "[rules.NormaTurns] turns": whoever changes a rule changes no text.</summary>
static class Rules
{
    public static readonly IReadOnlyDictionary<string, string> Numbers = new Dictionary<string, double>
    {
        // On a trip
        ["NormaTurns"] = Define.BuffDurationTurn_Devil,
        ["BonnieTurns"] = Define.BuffDurationTurn_Base,
        ["MagicTimes"] = Define.HiddenTreasure_MagnificationOfIncrease_FairyAndDevilMagic,
        ["CardPercent"] = 100 * Define.DiscountRate_GoldCard,
        ["CardTenths"] = 10 - 10 * Define.DiscountRate_GoldCard, // Chinese says what is left to pay
        ["LostPercent"] = 100 / Define.LostGoldPart,
        ["FastMinutes"] = Define.BattleSpeedUpEffectTime / Define.Minute,
        ["TeamSize"] = Define.MaxCharacterDispatch,
        // At home
        ["AwayHours"] = Define.MaxOfflineRewardTime,
        ["AwayVideoTimes"] = SideIncome.VideoFactor,
        ["BuildingMinutes"] = Define.ExpandOfficeShortenTime,
        ["PassHours"] = Define.StaminaSkipTime / Define.Hour,
        ["VideoPassHours"] = Define.VideoSkipTime / Define.Hour,
        ["LeastSeals"] = Define.VideoBonusBlackCoinChances.Min(gift => gift.Amount),
        ["MostSeals"] = Define.VideoBonusBlackCoinChances.Max(gift => gift.Amount),
        ["LeastTalents"] = Define.VideoBonusPotentialPointChances.Min(gift => gift.Amount),
        ["MostTalents"] = Define.VideoBonusPotentialPointChances.Max(gift => gift.Amount),
        // Accounts
        ["DeleteSeconds"] = DeleteDataDialog.LongPressTime,
        ["CodeLetters"] = TransferInputDialog.PinNumberCount,
    }.ToDictionary(number => number.Key, number => Math.Round(number.Value, 2).ToString());
}
