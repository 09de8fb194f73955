namespace Q8206.World.Sugoroku;

using static BuffType;
using static HiddenTreasureEvent;
using Words = ScriptLocalization.Sugoroku;

/// <summary>A worn relic whose moment has come.</summary>
/// <param name="Row">Has its numbers.</param>
/// <param name="Value">What it reacts to.</param>
public readonly record struct RelicMoment(EventManager Event, MasterHiddenTreasureData Row, float Value)
{
    public DataManager Data => Event.Data;

    /// <summary>The die that has been taken.</summary>
    public DiceKind Die => Data.DiceList[Event.Dice.Selected];

    /// <summary>A buff that tells by its picture which relic it comes from.</summary>
    /// <param name="turns">0 for the whole trip.</param>
    public UserBuffData Buff(BuffType type, float value, int turns = 0) =>
        UserBuffData.Of(type, value, Data.IconOf((HiddenTreasureEvent)Row.Id), turns);
}

/// <summary>What a relic does at its moment.</summary>
/// <param name="AtOnce">Changes the trip without a word.</param>
/// <param name="Then">Can be seen, and takes its time.</param>
public sealed record RelicEffect(Action<RelicMoment>? AtOnce = null, Func<RelicMoment, Task>? Then = null)
{
    /// <summary>It lets other moments pass.</summary>
    public Func<RelicMoment, bool> When { get; init; } = static _ => true;

    /// <summary>The relic turns so many of the plain squares into this.</summary>
    public SquareKind Becomes { get; init; }
}

/// <summary>
/// What the relics do. The first word of a relic's name says when; those of StopSquare, DuringBattle and Other act where a rule wakes them,
/// or asks for them. How much they do stands in content/tables/relics.txt, and so do those of StatusUp, which need no row here.
/// </summary>
public static class Relics
{
    const long MostToDouble = 9_999_999_998;

    /// <summary>
    /// Does nothing by itself. Some rule asks whether the relic is worn, or how much it changes (<see cref="World.Data.DataBase.ShareOf"/>).
    /// </summary>
    static readonly RelicEffect Asked = new();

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
        [InitialBuff_CompensatoryAttack] = Give(static at => [at.Buff(RatioAttack, at.Row.Share), at.Buff(RatioMaxHp, -at.Row.AlsoShare)]),
        [InitialBuff_CompensatoryMaxHP] = Give(static at => [at.Buff(RatioMaxHp, at.Row.Share), at.Buff(RatioAttack, -at.Row.AlsoShare)]),
        [InitialBuff_OnlyOpening] =
            Give(static at => [at.Buff(RatioMaxHp, at.Row.Share, at.Row.Also), at.Buff(RatioAttack, at.Row.Share, at.Row.Also)]),
        [InitialOther_Tension01] = new(static at => at.Data.ChangeAllCharaExperience(at.Row.Amount)),
        [InitialOther_Tension02] = new(static at => at.Data.ChangeAllCharaExperience(at.Row.Amount)),
        [Other_ItemSquare] = new(Then: static at => at.Event.EventSquare(SquareKind.Item, 0)),

        // A die is taken.
        [SelectDice_AttackGainedOverFive] = new(LengthenStride) { When = IsLongDie },
        [SelectDice_GoldGainedOverFive] = Pay(static at => at.Data.BaseGoldAmount * at.Row.Amount) with { When = IsLongDie },
        [SelectDice_HPHeal_NormalDice] = Heal(static at => at.Value * at.Row.Share) with { When = static at => at.Die is DiceKind.Normal },
        [Other_RateUpLowerDice] = Asked,
        [Other_RateUpHigherDice] = Asked,
        [Other_ChangeNormalDiceToLowerDice] = Asked,

        // On the way.
        [StopSquare_TensionGainInNormal] = Asked,
        [StopSquare_HPHealGainInNormal] = Heal(),
        [StopSquare_ChangeNormalToGold] = new() { Becomes = SquareKind.GoldPlus },
        [StopSquare_ChangeNormalToNormalChest] = new() { Becomes = SquareKind.ChestNormal },
        [StopSquare_ChangeNormalToHappening] = new() { Becomes = SquareKind.Happening },
        [StopSquare_BossHPHeal] = Heal(),
        [MapDamage_MapDamageToGold] =
            Pay(static at => Define.GetRoundedToNearestHundred(MathF.Abs(at.Value) * at.Data.BaseGoldAmount * at.Row.Amount)),
        [TensionUp_HPHeal] = Heal(static at => MathF.Ceiling(at.Value / 1000 * 100) / 100),

        // Before, in and after a fight.
        [StartBattle_ReduceSkillCoolTime] = new(static at => at.Data.ReduceAllCharaSkillCoolTime(at.Row.Share)),
        [StartBattle_HPHeal] = new(Then: static at => at.Event.ChangeHPProcess(at.Row.Share, EffectUnit.Rate, needEffects: false)),
        [DuringBattle_ReduceSkillCoolTime_WorkerDead] = Asked,
        [DuringBattle_ReduceSkillCoolTime_UseSkill] = Asked,
        [DuringBattle_WithstandAttack] = Asked,
        [Continue_MaxHP] = new(static at =>
        {
            at.Data.AddBuff([at.Buff(RatioMaxHp, at.Row.Share)]);
            at.Data.ChangeAllCharaHp_Rate(1);
        }),
        [Continue_Attack] = Give(static at => [at.Buff(RatioAttack, at.Row.Share)]),

        // A turn ends, or an item has been used.
        [TurnEnd_HPHeal] = Heal(),
        [TurnEndOrUsedItem_UnderFiftyAttack] = new(TieHeadband),
        [Other_DiceBingo] = new(Then: DoubleGold),
        [Other_DoubleFairyAndDevilMagicEffect] = Asked,
    };

    static RelicEffect Bring(ItemEvent itemEvent, int rarity = 0) => new(at =>
    {
        var items = at.Data.Tables.ItemMaster.Values;
        if (items.FirstOrDefault(item => item.ItemEvent == itemEvent && (rarity == 0 || item.Rarity == rarity)) is { } item)
            at.Data.GetItem(item.Id);
    });

    static RelicEffect Give(Func<RelicMoment, UserBuffData[]> buffs) => new(at => at.Data.AddBuff(buffs(at)));

    static RelicEffect Heal() => Heal(static at => at.Row.Share);

    static RelicEffect Heal(Func<RelicMoment, float> rate) => new(Then: at => at.Event.ChangeHPProcess(rate(at), EffectUnit.Rate));

    static RelicEffect Pay(Func<RelicMoment, long> gold) => new(Then: at => at.Event.ChangeGoldProcess(gold(at)));

    static bool IsLongDie(RelicMoment at) => at.Die is DiceKind.Num5 or DiceKind.Num6;

    /// <summary>Only so often on a trip.</summary>
    static void LengthenStride(RelicMoment at)
    {
        if (at.Data.FlagCount(FlagKind.SelectDice_AttackGainedOverFive) >= at.Row.Also)
            return;
        at.Data.AddFlag(FlagKind.SelectDice_AttackGainedOverFive);
        at.Data.AddBuff([at.Buff(RatioAttack, at.Row.Share)]);
    }

    /// <summary>Stronger as long as the team is at half its life or less.</summary>
    static void TieHeadband(RelicMoment at)
    {
        bool isTied = at.Data.FlagCount(FlagKind.TurnEnd_UnderFiftyAttack) > 0, isNeeded = at.Data.GetAllCharacterHPAverageRate() <= at.Row.AlsoShare;
        if (isTied == isNeeded)
            return;
        UserBuffData[] strength = [at.Buff(RatioAttack, at.Row.Share)];
        if (isNeeded)
        {
            at.Data.AddFlag(FlagKind.TurnEnd_UnderFiftyAttack);
            at.Data.AddBuff(strength);
        }
        else
        {
            at.Data.RemoveFlagList([new() { Id = (int)FlagKind.TurnEnd_UnderFiftyAttack }]);
            at.Data.RemoveBuff(strength);
        }
    }

    /// <summary>Once on a trip, when three dice of the hand are of a kind.</summary>
    static async Task DoubleGold(RelicMoment at)
    {
        if (at.Data.Gold is < 1 or > MostToDouble || !at.Event.Dice.IsDiceBingo() || at.Data.FlagCount(FlagKind.HiddenTreasure_DiceBingo) > 0)
            return;
        at.Data.AddFlag(FlagKind.HiddenTreasure_DiceBingo);
        await at.Event.Presenter.Show(new DiceLieReady(at.Data.DiceList, GoesOn: at.Data.Phase is PhaseStatus.Item)); // nobody else would know why
        await Task.WhenAll(at.Event.ChangeGoldProcess(at.Data.Gold),
            at.Event.Presenter.Show(new Message(Words.HiddenTreasureEventTitle, $"{Words.HiddenTreasure_DiceBingo}\n{Words.GetGoldDouble}")));
    }
}
