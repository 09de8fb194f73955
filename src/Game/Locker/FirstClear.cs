namespace Q8206.Locker;

/// <summary>The seals that each stage gives once, after it has been cleared for the first time.</summary>
public static class FirstClear
{
    /// <summary>Whether the player has seals to claim in a world.</summary>
    public static bool IsWaiting(int world) => DataStore.World.GetWorldProgressList().Exists(row => row.Id == world && IsWaiting(row));

    static bool IsWaiting(UserWorldProgressData row) =>
        row is { ClearCount: > 0, IsGetReward: false, StageId: not Define.TutorialStageId };

    /// <summary>Pays and marks it as paid in one commit. False when there is nothing to claim.</summary>
    public static bool Claim(MasterSugorokuWorldData stage)
    {
        var progress = DataStore.World.GetWorldProgressList();
        if (progress.Find(row => (row.Id, row.StageId) == (stage.WorldId, stage.StageId)) is not { } found || !IsWaiting(found))
            return false;
        found.IsGetReward = true;
        DataStore.Together(() =>
        {
            DataStore.User.AddBlackMoney(stage.BlackCoinAmount, PaymentType.Free);
            DataStore.World.SetWorldProgressList(progress);
        });
        return true;
    }
}
