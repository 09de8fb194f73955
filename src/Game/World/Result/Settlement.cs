namespace Q8206.World.Data;

/// <summary>Turns what a trip has earned into what the company owns.</summary>
public static class Settlement
{
    /// <summary>
    /// Ends the trip. All that it changes is one commit: a game that is killed goes on with the trip unpaid, or it is paid with everything that
    /// belongs to it. A trip that has been settled stays as it is, whatever it is asked to end with the next time.
    /// </summary>
    /// <param name="also">Writes what belongs to the same commit: the story that ended the trip, a lesson learnt.</param>
    public static TripResult Settle(RunTables tables, RunState trip, TripEnd end, Action? also = null)
    {
        if (trip.Result is not null)
            return trip.Result;
        var result = Count(tables, trip, end, CompanyValues.Current,
            Find(DataStore.World.GetWorldProgressList(), (trip.WorldId, trip.StageId))?.ClearCount ?? 0);
        DataStore.Together(() =>
        {
            PayStamina(trip, result);
            DataStore.User.SetCompanyLevel(result.CompanyLevel);
            DataStore.User.SetCompanyExp(result.CompanyExp);
            Payment.Pay(
            [
                new(ItemType.Money, Define.MoneyItemId, result.Gold), new(ItemType.PotentialPoint, Define.PotentialPointItemId, result.TalentPoints),
                .. result.Ranks.SelectMany(rank => rank.Rewards),
            ], []);
            StoreRelics(result.Relics);
            if (end is TripEnd.Cleared)
                StoreClear(tables, trip);
            if (result.NewColleague != 0)
                Hiring.Hire(result.NewColleague, []);
            DataStore.Dispatch.DeleteFile();
            DataStore.Dispatch.SetProgress(IsPenalty(end) ? DispatchProgress.Return : DispatchProgress.Clear);
            // The story that ended the stage belongs to its end.
            trip.Store([SaveKind.Story]);
            also?.Invoke();
        });
        if (!HasRanks(tables, result))
            Fault.Note("会社経験値テーブルマスターデータに不備がある");
        trip.Result = result;
        Director.I.TempData.Add(TempKey.CompanyBefore, result.Before);
        Director.I.TempData.Remove(TempKey.BoardZoom);
        Director.I.TempData.Remove(TempKey.BrokenTrip); // where the next trip breaks, it does so for the first time
        Report(result);
        return result;
    }

    /// <summary>A film raises the gold by half, once.</summary>
    public static void PayVideoBonus(TripResult result)
    {
        if (result.VideoBonus > 0)
            return;
        long bonus = (long)(result.Gold * Define.AdVideoGoldRate);
        DataStore.User.SetMoney(DataStore.User.GetMoney() + bonus);
        result.VideoBonus = bonus;
    }

    /// <summary>The player wants to go there again: the lockers open at this stage. No month passes between the two trips.</summary>
    public static void Retry(TripResult result) => DataStore.Together(() =>
    {
        DataStore.Dispatch.SetProgress(DispatchProgress.Retry);
        DataStore.Dispatch.SetSugorokuMap(result.WorldId, result.StageId);
    });

    static bool IsPenalty(TripEnd end) => end is TripEnd.Lost or TripEnd.Left;

    /// <summary>
    /// Whether the trip has not got beyond its first turn: the team is then still on the start square. Such a trip brings nothing and costs nothing.
    /// </summary>
    public static bool IsAtStart(RunState trip) => (trip.RouteListNum, trip.RouteListIndex) is (0, 0);

    /// <summary>Works out what the trip comes to. It reads nothing but what it is given, and changes nothing.</summary>
    /// <param name="company">The company before.</param>
    /// <param name="clears">How often the stage has been cleared before.</param>
    public static TripResult Count(RunTables tables, RunState trip, TripEnd end, CompanyValues company, int clears)
    {
        var stage = tables.SugorokuWorldMaster[(trip.WorldId, trip.StageId)];
        bool isPenalty = IsPenalty(end), isClear = end is TripEnd.Cleared;
        // The rules reckon this in single precision, which differs by a few pieces where there is very much gold.
        long gold = !isPenalty ? trip.Gold : IsAtStart(trip) ? 0 : trip.Gold - (long)(float)(trip.Gold / Define.LostGoldPart);
        var relics = isPenalty ? [] : FindRelics(tables, trip);
        List<SoldItem> sold = isPenalty ? [] : [.. Sell(tables, trip, relics)];
        long earned = gold + sold.Sum(item => item.Amount);
        int bonus = isClear && trip.ContinueCount >= Define.ContinueCount && !trip.IsTutorial
            ? (int)MathF.Ceiling(earned * Define.NoContinueBonus_GoldUpRate) : 0;

        int exp = isPenalty ? 0 : stage.CompanyExp;
        var after = company.Grow(exp);
        return new(end, trip.WorldId, trip.StageId)
        {
            Before = company,
            Exp = exp, CompanyExp = after.Exp, CompanyLevel = after.Level,
            Ranks = [.. tables.CompanyExpMaster.Values.Where(row => row.Rank > company.Level && row.Rank <= after.Level)
                .OrderBy(row => row.Rank).Select(row => new RankGain(row.Rank, [.. RewardsOf(tables, row)]))],
            RunGold = gold, GoldLeftBehind = trip.Gold - gold, Sold = sold, NoContinueBonus = bonus, Gold = earned + bonus,
            Relics = relics,
            TalentPoints = isClear ? stage.Stamina : 0,
            Seals = isClear && clears == 0 && !trip.IsTutorial ? stage.BlackCoinAmount : 0,
            NewColleague = isClear ? FreeColleague(tables, trip) : 0,
            ClearCount = clears,
            Opened = isClear && clears == 0 ? NextStage(tables, trip.WorldId, trip.StageId) : null,
            IsTutorial = trip.IsTutorial,
        };
    }

    /// <summary>Whether the table has every rank that the report counts through: from the old one up to the new, or at least to the next.</summary>
    static bool HasRanks(RunTables tables, TripResult result)
    {
        int first = result.Before.Level, last = Math.Max(result.CompanyLevel, Math.Min(first + 1, Define.MaxCompanyLevel));
        return Enumerable.Range(first, last - first + 1).All(tables.CompanyExpMaster.ContainsKey);
    }

    static IEnumerable<Reward> RewardsOf(RunTables tables, MasterCompanyExpData rank) =>
        from reward in rank.RewardList
        where tables.ItemMaster.ContainsKey(reward.Id)
        let type = tables.ItemMaster[reward.Id].ItemType
        where type is ItemType.Money or ItemType.BlackMoney or ItemType.StaminaRecovery or ItemType.PotentialPoint
        select new Reward(type, reward.Id, reward.Quantity);

    /// <summary>Relics of the world itself are kept. Those of other worlds, which a shop or a raffle may have given, are sold.</summary>
    static List<FoundRelic> FindRelics(RunTables tables, RunState trip)
    {
        var known = trip.OwnedTreasures.ToHashSet();
        return [.. from treasure in trip.Treasures.Values
                   let relic = tables.HiddenTreasureMaster.Values.FirstOrDefault(row => row.WorldId == trip.WorldId && row.ItemId == treasure.Id)
                   where relic is not null
                   from piece in Enumerable.Range(0, Math.Max(0, treasure.Quantity))
                   select new FoundRelic(relic, known.Add(relic.Id))];
    }

    static IEnumerable<SoldItem> Sell(RunTables tables, RunState trip, List<FoundRelic> kept) =>
        from thing in trip.Items.Values.Select(item => (item.Id, item.Quantity))
            .Concat(trip.Treasures.Values.Where(treasure => !kept.Exists(relic => relic.Treasure.ItemId == treasure.Id))
                .Select(treasure => (treasure.Id, treasure.Quantity)))
        where tables.ItemMaster.ContainsKey(thing.Id)
        select new SoldItem(tables.ItemMaster[thing.Id], thing.Quantity);

    static int FreeColleague(RunTables tables, RunState trip)
    {
        int id = tables.CharacterProfileMaster.Values.FirstOrDefault(profile =>
            (profile.ScoutId, profile.ScoutArea) == (trip.WorldId, trip.StageId) && profile is { ScoutMoney: <= 0, ScoutBlackMoney: <= 0 })?.Id ?? 0;
        return trip.Employees.ContainsKey(id) ? 0 : id;
    }

    /// <summary>A trip that never got going gives back what was paid for it, and each new rank fills the gauge once.</summary>
    static void PayStamina(RunState trip, TripResult result)
    {
        int stamina = result.Ranks.Sum(rank => Define.GetMaxStamina(rank.Rank));
        if (IsPenalty(result.End) && IsAtStart(trip))
            stamina += trip.PaidStamina;
        Director.I.Common.SetMaxStamina(result.CompanyLevel);
        if (stamina > 0)
            Director.I.Common.AddStamina(stamina, true);
    }

    static void StoreRelics(IReadOnlyList<FoundRelic> relics)
    {
        if (relics.Count == 0)
            return;
        var owned = DataStore.HiddenTreasure.GetHiddenTreasureList();
        foreach (var (treasure, _) in relics)
        {
            if (owned.Find(known => known.Id == treasure.Id) is not { } known)
                owned.Add(known = new() { Id = treasure.Id, IsRelease = 1 });
            known.Quantity++;
        }
        DataStore.HiddenTreasure.SetHiddenTreasureList(owned);
    }

    static UserWorldProgressData? Find(List<UserWorldProgressData> stages, (int WorldId, int StageId) place) =>
        stages.Find(stage => (stage.Id, stage.StageId) == place);

    /// <summary>Counts the clear, opens the next stage, and notes what linked apps reward.</summary>
    static void StoreClear(RunTables tables, RunState trip)
    {
        var stages = DataStore.World.GetWorldProgressList();
        if (Find(stages, (trip.WorldId, trip.StageId)) is not { } cleared)
        {
            if (trip.StageId != Define.TutorialStageId) // nothing opens that one
                Fault.Note("ワールドID、ステージIDが一致するデータがなかった為、新たに追加\n※基本的にここには入らない想定");
            stages.Add(cleared = new(trip.WorldId, trip.StageId));
        }
        cleared.ClearCount++;
        var next = NextStage(tables, trip.WorldId, trip.StageId);
        if (next is { } opened && Find(stages, opened) is null)
            stages.Add(new(opened.WorldId, opened.StageId));
        if (cleared.ClearCount == 1 && next?.WorldId != trip.WorldId)
            DataStore.User.AddHistory(HistoryType.ClearWorld, trip.WorldId);
        DataStore.World.SetWorldProgressList(stages);
        if (Enum.TryParse($"ClearStage{trip.WorldId}_{trip.StageId}", out MyCooperationMissionKind mission))
        {
            var (id, type) = Define.GetMyCooperationMissionInfo(mission);
            DataStore.Cooperation.AddCooperationAchievement(id, type);
        }
    }

    /// <summary>What a cleared stage opens; nothing after the very last one.</summary>
    public static (int WorldId, int StageId)? NextStage(RunTables tables, int worldId, int stageId) =>
        tables.SugorokuWorldMaster.ContainsKey((worldId, stageId + 1)) ? (worldId, stageId + 1)
        : tables.SugorokuWorldMaster.ContainsKey((worldId + 1, 1)) ? (worldId + 1, 1)
        : null;

    static void Report(TripResult result)
    {
        var tracking = Director.I.Tracking;
        foreach (var rank in result.Ranks)
            tracking.TrackEventCompanyRankAttribution(rank.Rank);
        if (result.Ranks.Count > 0)
            tracking.TrackEventCompanyLevelAnalytics(result.CompanyLevel);
        if (result.IsFirstClear)
            tracking.TrackEventClearWorldAttribution(result.WorldId, result.StageId);
        if (result.End is TripEnd.Cleared)
            tracking.TrackEventPlayResultAnalytics(result.WorldId, result.StageId, true, result.ClearCount, result.Before.Level);
    }
}
