/*
 * Draws three chests by the rates of the square, lets the team choose one and settles what comes
 * out. A mimic or an empty table ends the event early, so treasure is added only on the last path.
 */
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>Which of these chests the team opens.</summary>
public sealed record ChooseChest(IReadOnlyList<ChestKind> Chests) : Question<int>
{
    /// <summary>
    /// The answer is a position in Chests, not a kind. Kinds are compared by their enum number, so
    /// the order of ChestKind decides what a policy prefers.
    /// </summary>
    public override int Answer(Policy policy) => policy.Best([.. Enumerable.Range(0, Chests.Count)], i => (int)Chests[i]);
}

/// <summary>The chosen chest opens, and what lay in it is held up; null when it was empty.</summary>
public sealed record ChestOpens(Got? Find) : Cue;

/// <summary>The chosen chest was none.</summary>
public sealed record ChestBites : Cue;

/// <summary>Three chests stand there, and the team may open one.</summary>
static class ChestSquares
{
    const int Chests = 3;

    public static async Task Chest(SquareVisit at)
    {
        var rates = at.Kind switch
        {
            SquareKind.ChestSuspicious => Define.ChestEmissionRate_ChestSuspicious,
            SquareKind.ChestRare => Define.ChestEmissionRate_ChestRare,
            _ => Define.ChestEmissionRate_ChestNormal,
        };
        // Each chest is drawn on its own, so kinds can repeat. The rates are indexed by the kind's
        // number: each table needs an entry for every ChestKind.
        ChestKind[] chests = [.. Enumerable.Range(0, Chests).Select(_ => at.Random.Draw(Enum.GetValues<ChestKind>(), kind => rates[(int)kind]))];
        var chosen = chests[await at.Ask(new ChooseChest(chests))];
        if (Define.WeatherTheChestInWhichMimicAppear(chosen) && at.Random.Range(0f, 1f) <= Define.MimicAppearRate)
        {
            await at.Show(new ChestBites());
            await at.Event.BattleEvent(EnemyGroup.Mimic, at.EventId);
            return;
        }
        if (at.Event.Rewards.GetRandomTreasureReward(chosen) is not { } find)
        {
            Fault.Note($"Nothing lies in a chest of the kind {chosen} in world {at.Data.WorldId}.");
            await at.Show(new ChestOpens(null));
            return;
        }
        at.Data.AddTreasure(find.Id, 1);
        bool isNew = at.Data.IsNewRelic(find);
        // Only a relic that is not new shows its sale value: one worth 500 shows 0 when new, 500
        // otherwise. Other treasure shows its value every time.
        await at.Show(new ChestOpens(find.TreasureType is TreasureType.HiddenTreasure
            ? new(ItemGetKind.HiddenTreasure, Got.NameOf(find), find.Icon, find.Rarity, IsNew: isNew,
                Worth: isNew ? 0 : find.SaleValue, Detail: Got.DetailOf(find))
            : new(ItemGetKind.TreasureCommon, Got.NameOf(find), find.Icon, find.Rarity, Worth: find.SaleValue)));
    }
}
