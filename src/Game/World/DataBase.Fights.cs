namespace Q8206.World.Data;

/// <summary>What a team that was beaten can have to go on.</summary>
/// <param name="Price">In premium coins.</param>
/// <param name="Health">Share of everybody's.</param>
/// <param name="Attack">How much stronger everybody hits for the rest of the trip.</param>
public sealed record SecondChance(int Price, float Health, float Attack)
{
    public static readonly SecondChance
        Video = new(0, Define.AdVideoContinue_HealHP, Define.AdVideoContinue_BuffAtk),
        BlackCoin = new(Define.BlackCoinContinueRequiredAmount, Define.BlackCoinContinue_HealHP, Define.BlackCoinContinue_BuffAtk),
        Lesson = new(0, 1, 0);
}

// How a fight ends, and what it ends.
public abstract partial class DataBase
{
    /// <summary>
    /// The fight is over. Answers with the trip's result if the trip ends with it, and with null if it goes on: on the board after a victory, or
    /// with a second chance after a defeat. A victory is stored here, a defeat only by <see cref="Continue"/>. If the game is closed before that, the
    /// save knows nothing of the fight, and it is fought again.
    /// </summary>
    public async Task<TripResult?> EndFight(bool isWin)
    {
        BattleData.IsWin = isWin;
        Queue(SaveKind.Battle);
        if (!IsTutorial())
        {
            if (!isWin && ContinueCount < 1)
                return await Settle(TripEnd.Lost);
            if (isWin && BattleData is { Group: EnemyGroup.Boss, IsExistClearedScenario: false })
                return await Settle(TripEnd.Cleared);
            if (isWin && BattleData.Group is EnemyGroup.Boss)
                AddFlag(FlagKind.StageClear);
        }
        if (isWin)
            await SaveProcess();
        return null;
    }

    /// <summary>
    /// Gets a beaten team back on its feet: price, health, strength and count are one commit. False, and nothing has changed, when there are
    /// not enough coins.
    /// </summary>
    public async Task<bool> Continue(SecondChance chance)
    {
        if (chance.Price > 0 && DataStore.User.GetBlackMoney() < chance.Price)
            return false;
        BattleData.IsContinue = true;
        Queue(SaveKind.Battle);
        DecreaseContinueCount();
        ChangeAllCharaHp_Rate(chance.Health);
        if (chance.Attack > 0)
            AddBuff([UserBuffData.Of(BuffType.RatioAttack, chance.Attack, ContinueIcon)]);
        await SaveProcess(chance.Price > 0 ? () => DataStore.User.UseBlackMoney(chance.Price) : null);
        return true;
    }

    string ContinueIcon => Tables.BuffMaster.Values.FirstOrDefault(buff => buff.BuffType is BuffType.Continue)?.Icon ?? "";
}
