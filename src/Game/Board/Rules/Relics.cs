using Q8206.Data;
using Q8206.Definition;

namespace Q8206.World.Sugoroku;

using static BuffType;
using static HiddenTreasureEvent;
using Words = ScriptLocalization.Sugoroku;

/// <summary>A worn relic whose moment has come.</summary>
/// <param name="Value">What it reacts to.</param>
public readonly record struct RelicMoment(EventManager Event, HiddenTreasureEvent Relic, float Value)
{
    public DataManager Data => Event.Data;

    /// <summary>A buff that tells by its picture which relic it comes from.</summary>
    public UserBuffData Buff(BuffType type, float value, int turns = 0) => new()
    {
        Id = (int)type, ValueF = value, Remaining = turns, IsInfinity = (byte)(turns == 0 ? 1 : 0), IconName = Data.IconOf(Relic),
    };
}

/// <summary>What a relic does at its moment.</summary>
/// <param name="AtOnce">Changes the trip without a word.</param>
/// <param name="Then">Can be seen, and takes its time.</param>
public sealed record RelicEffect(Action<RelicMoment>? AtOnce = null, Func<RelicMoment, Task>? Then = null);

/// <summary>
/// What the relics do that act on the board. Others only change a number or a chance for which a rule asks: those of the dice in
/// <see cref="DiceManager"/>, those of plain squares in <see cref="NormalSquares"/>, that of magic in <see cref="BuffManager"/>.
/// </summary>
public static class Relics
{
    const int OpeningTurns = 5, LongStrides = 5;
    const float HalfLife = 0.5f;
    const long MostToDouble = 9_999_999_998;

    public static IReadOnlyDictionary<HiddenTreasureEvent, RelicEffect> All { get; } = new Dictionary<HiddenTreasureEvent, RelicEffect>
    {
        // The trip begins.
        [InitialItem_DiceRafting] = Bring(ItemEvent.DiceRafting),
        [InitialItem_DicePlus] = Bring(ItemEvent.Buff_DicePlus),
        [InitialItem_DrawingWhistle] = Bring(ItemEvent.DrawingWhistle),
        [InitialItem_HealRank1] = Bring(ItemEvent.BringingItem_HpHeal, 1),
        [InitialItem_HealRank2] = Bring(ItemEvent.BringingItem_HpHeal, 2),
        [InitialItem_HealRank3] = Bring(ItemEvent.BringingItem_HpHeal, 3),
        [InitialItem_BuffAttack] = Bring(ItemEvent.Buff_RatioAttack),
        [InitialItem_BuffCritical] = Bring(ItemEvent.Buff_RatioCritical),
        [InitialItem_BuffMaxHp] = Bring(ItemEvent.Buff_RatioMaxHp),
        [InitialItem_ProtectionAmulet] = Bring(ItemEvent.ProtectionAmulet),
        [InitialBuff_AddDice] = new(static at =>
        {
            at.Event.Dice.ChangeDiceCount(true);
            at.Data.AddBuff([at.Buff(DicePlus, 1)]);
        }),
        [InitialBuff_CompensatoryAttack] = Give(0, (RatioAttack, 0.2f), (RatioMaxHp, -0.05f)),
        [InitialBuff_CompensatoryMaxHP] = Give(0, (RatioMaxHp, 0.2f), (RatioAttack, -0.05f)),
        [InitialBuff_OnlyOpening] = Give(OpeningTurns, (RatioMaxHp, 0.3f), (RatioAttack, 0.3f)),
        [InitialOther_Tension01] = new(static at => at.Data.ChangeAllCharaExperience(50)),
        [InitialOther_Tension02] = new(static at => at.Data.ChangeAllCharaExperience(100)),
        [Other_ItemSquare] = new(Then: static at => at.Event.EventSquare(SquareKind.Item, 0)),

        // A die is taken.
        [SelectDice_AttackGainedOverFive] = new(LengthenStride),
        [SelectDice_GoldGainedOverFive] = Pay(static at => at.Data.BaseGoldAmount),
        [SelectDice_HPHeal_NormalDice] = Heal(static number => number * 0.05f),

        // On the way.
        [StopSquare_HPHealGainInNormal] = Heal(0.01f),
        [StopSquare_BossHPHeal] = Heal(0.2f),
        [MapDamage_MapDamageToGold] = Pay(static at => Define.GetRoundedToNearestHundred(MathF.Abs(at.Value) * at.Data.BaseGoldAmount * 10)),
        [TensionUp_HPHeal] = Heal(static gain => MathF.Ceiling(gain / 1000 * 100) / 100),

        // Before and after a fight.
        [StartBattle_ReduceSkillCoolTime] = new(static at => at.Data.ReduceAllCharaSkillCoolTime(0.1f)),
        [StartBattle_HPHeal] = new(Then: static at => at.Event.ChangeHPProcess(0.1f, EffectUnit.Rate, needEffects: false)),
        [Continue_MaxHP] = new(static at =>
        {
            at.Data.AddBuff([at.Buff(RatioMaxHp, 0.05f)]);
            at.Data.ChangeAllCharaHp_Rate(1);
        }),
        [Continue_Attack] = Give(0, (RatioAttack, 0.05f)),

        // A turn ends, or an item has been used.
        [TurnEnd_HPHeal] = Heal(0.01f),
        [TurnEndOrUsedItem_UnderFiftyAttack] = new(TieHeadband),
        [Other_DiceBingo] = new(Then: DoubleGold),
    };

    static RelicEffect Bring(ItemEvent itemEvent, int rarity = 0) => new(at =>
    {
        var items = at.Data.Tables.ItemMaster.Values;
        if (items.FirstOrDefault(item => item.ItemEvent == itemEvent && (rarity == 0 || item.Rarity == rarity)) is { } item)
            at.Data.GetItem(item.Id);
    });

    /// <param name="turns">0 for the whole trip.</param>
    static RelicEffect Give(int turns, params (BuffType Type, float Value)[] buffs) =>
        new(at => at.Data.AddBuff(buffs.Select(buff => at.Buff(buff.Type, buff.Value, turns))));

    static RelicEffect Heal(float rate) => Heal(_ => rate);

    static RelicEffect Heal(Func<float, float> rate) => new(Then: at => at.Event.ChangeHPProcess(rate(at.Value), EffectUnit.Rate));

    static RelicEffect Pay(Func<RelicMoment, long> gold) => new(Then: at => at.Event.ChangeGoldProcess(gold(at)));

    /// <summary>Only so often on a trip.</summary>
    static void LengthenStride(RelicMoment at)
    {
        if (at.Data.FlagCount(FlagKind.SelectDice_AttackGainedOverFive) >= LongStrides)
            return;
        at.Data.AddFlagList([new() { Id = (int)FlagKind.SelectDice_AttackGainedOverFive }]);
        at.Data.AddBuff([at.Buff(RatioAttack, 0.04f)]);
    }

    /// <summary>Stronger as long as the team is at half its life or less.</summary>
    static void TieHeadband(RelicMoment at)
    {
        UserFlagData[] tied = [new() { Id = (int)FlagKind.TurnEnd_UnderFiftyAttack }];
        bool isTied = at.Data.FlagCount(FlagKind.TurnEnd_UnderFiftyAttack) > 0, isNeeded = at.Data.GetAllCharacterHPAverageRate() <= HalfLife;
        if (isTied == isNeeded)
            return;
        UserBuffData[] strength = [at.Buff(RatioAttack, 0.1f)];
        if (isNeeded)
        {
            at.Data.AddFlagList(tied);
            at.Data.AddBuff(strength);
        }
        else
        {
            at.Data.RemoveFlagList(tied);
            at.Data.RemoveBuff(strength);
        }
    }

    /// <summary>Once on a trip, when three dice of the hand are of a kind.</summary>
    static async Task DoubleGold(RelicMoment at)
    {
        if (at.Data.Gold is < 1 or > MostToDouble || !at.Event.Dice.IsDiceBingo() || at.Data.FlagCount(FlagKind.HiddenTreasure_DiceBingo) > 0)
            return;
        at.Data.AddFlagList([new() { Id = (int)FlagKind.HiddenTreasure_DiceBingo }]);
        await at.Event.Presenter.Show(new DiceLieReady(at.Data.DiceList)); // nobody else would know why
        await Task.WhenAll(at.Event.ChangeGoldProcess(at.Data.Gold),
            at.Event.Presenter.Show(new Message(Words.HiddenTreasureEventTitle, $"{Words.HiddenTreasure_DiceBingo}\n{Words.GetGoldDouble}")));
    }
}
