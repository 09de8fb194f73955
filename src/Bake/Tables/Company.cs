/*
 * Turns the sheets of rooms and talents, and the growth numbers of the balance, into master rows.
 * Ranks has no sheet of its own and computes one row for each rank up to the highest. Rows are
 * made only while they are enumerated, which GameTables.With does, so a fault in making one
 * surfaces there.
 */
namespace Bake.Tables;

/// <summary>What the company grows by: rooms, talents, ranks.</summary>
static class Company
{
    sealed record Room(int Id, SpecialStatus Status, float Value, int Cost, int Minutes, int World, int NormalLevel,
        int GorgeousLevel, int Levels, int After = 0);

    public static IEnumerable<MasterOfficeData> Rooms(TableSources sources) => sources.Read<Room>("rooms").Select(room => new MasterOfficeData
    {
        Id = room.Id,
        Status = room.Status,
        OpenId1 = room.After,
        NormalLevel = room.NormalLevel,
        GorgeousLevel = room.GorgeousLevel,
        OpenWorld = room.World,
        FloorList =
        [
            .. from level in Enumerable.Range(0, room.Levels)
               // A room with fewer levels takes greater steps, and ends a little below the others.
               let growth = (float)level * sources.Balance.RoomLevels / room.Levels
               select new MasterOpenFloorData
               {
                   // Value rises in equal steps, while cost and time compound with growth. Were
                   // RoomLevels 10 and Levels 5, the last level, 4, would have growth 8, where a
                   // room of 10 levels reaches 9.
                   Value = room.Value * (level + 1),
                   Cost = Define.GetRoundedToNearestHundred(room.Cost * MathF.Pow(1 + sources.Balance.RoomCostGrowth, growth)),
                   OpenTime = (long)MathF.Round(room.Minutes * MathF.Pow(1 + sources.Balance.RoomTimeGrowth, growth)),
               },
        ],
    });

    sealed record Talent(SpecialStatus Type, [Values(5)] IReadOnlyList<float> Values);

    /// <summary>
    /// Ids run on through all talents, five to each: the third value of the second talent gets
    /// rarity 3 and id 8. A line put in between shifts the ids after it.
    /// </summary>
    public static IEnumerable<MasterPotentialData> Talents(TableSources sources) =>
        sources.Read<Talent>("talents")
            .SelectMany(talent =>
                talent.Values.Index().Select(value => new MasterPotentialData { Type = talent.Type, Rarity = value.Index + 1, Value = value.Item }))
            .Index().Select(talent => talent.Item with { Id = talent.Index + 1 });

    /// <summary>
    /// Rewards asks for tens before fives, as rank 10 divides by both: 10 takes RankSeals[2], 15
    /// takes [1] and 7 takes [0].
    /// </summary>
    public static IEnumerable<MasterCompanyExpData> Ranks(TableSources sources) =>
        Enumerable.Range(1, Define.MaxCompanyLevel).Select(rank => new MasterCompanyExpData
        {
            Id = rank,
            Rank = rank,
            TotalExp = Define.GetCompanyTotalExp(rank),
            GoldBase = sources.Balance.RankGold * rank,
            GoldUp = sources.Balance.RankGold,
            PotentialBase = sources.Balance.RankTalents * rank,
            PotentialUp = sources.Balance.RankTalents,
            RewardList = rank == 1 ? [] : [.. Rewards(rank, sources.Balance)],
        });

    /// <summary>More seals for each fifth rank, and most for each tenth.</summary>
    static IEnumerable<MasterCompanyRankUpRewardData> Rewards(int rank, Balance balance) =>
    [
        new() { Id = Define.BlackMoneyItemId, Quantity = balance.RankSeals[rank % 10 == 0 ? 2 : rank % 5 == 0 ? 1 : 0] },
        new() { Id = Define.PotentialPointItemId, Quantity = balance.RankTalents * rank },
    ];
}
