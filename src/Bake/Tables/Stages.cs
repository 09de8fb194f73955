namespace Bake.Tables;

/// <summary>A stage from 1-1 to 10-3; Progress grows from 0 to 1.</summary>
/// <param name="Level">What the team should have.</param>
/// <param name="TripPay">What a trip should bring home.</param>
/// <param name="Foes">
/// How strong foes are for it, and <paramref name="Pay"/> how well it pays, beside what progress alone would make of them. A stage that pays less does
/// so by its fights only: what lies on the road, or is asked for there, always grows with the stages.
/// </param>
sealed record NumberedStage(World World, int Stage, int Number, float Progress, int Level, float TripPay, float Gold, float Foes, float Pay)
{
    public int FoeLevel => Math.Max(1, (int)MathF.Round(Level * Foes));

    /// <summary>In whole hundreds, as everything counted by it is, and never nothing.</summary>
    public int BaseGold => Math.Max(100, Define.GetRoundedToNearestHundred(Gold * MathF.Max(1, Pay)));
}

/// <summary>Stages, and what waits on their boards.</summary>
static class Stages
{
    public static IEnumerable<NumberedStage> Numbered(TableSources sources)
    {
        var balance = sources.Balance;
        var last = sources.Worlds.Count * Define.LastStage - 1;
        return from world in sources.Worlds
               from stage in Enumerable.Range(1, Define.LastStage)
               let number = (world.Id - 1) * Define.LastStage + stage - 1
               let progress = (float)number / last
               let level = balance.FirstStageLevel + (balance.LastStageLevel - balance.FirstStageLevel) * progress
               let pay = balance.FirstStagePay + (balance.LastStagePay - balance.FirstStagePay) * MathF.Pow(progress, balance.StagePayCurve)
               select new NumberedStage(world, stage, number, progress, (int)MathF.Round(level), pay, pay * balance.BaseGold,
                   world.Foes[stage - 1], world.Pay[stage - 1]);
    }

    public static IEnumerable<MasterSugorokuWorldData> All(TableSources sources)
    {
        var relics = Things.Relics(sources).ToLookup(relic => relic.WorldId, relic => new MasterSugorokuWorldTreasureData { Id = relic.ItemId });
        var stages = Numbered(sources).ToList();
        // The tutorial walks a first piece of the first stage, and pays nothing more than what happens there.
        var tutorial = stages[0] with { Stage = Define.TutorialStageId };
        return stages.Prepend(tutorial).Select(stage => Row(stage, sources.Balance, relics));
    }

    /// <summary>The number in the names of what is seen behind the fights of a stage.</summary>
    public static string BackdropNumber(int world, int stage) => $"{Define.LastStage * (world - 1) + stage:00}";

    static MasterSugorokuWorldData Row(NumberedStage stage, Balance balance, ILookup<int, MasterSugorokuWorldTreasureData> relics)
    {
        var (world, isTutorial) = (stage.World, stage.Stage == Define.TutorialStageId);
        var backdrop = BackdropNumber(world.Id, isTutorial ? 1 : stage.Stage);
        return new()
        {
            Id = isTutorial ? 1 : stage.Number + 2,
            WorldId = world.Id,
            StageId = stage.Stage,
            BaseTensionValue = balance.BattleDrive,
            GoldRate = (float)stage.BaseGold / Define.BaseGold,
            Stamina = balance.FirstStageStamina + balance.WorldStamina * (world.Id - 1),
            RecommendedLevel = stage.Level,
            CompanyExp = isTutorial ? 0 : (int)MathF.Round(balance.FirstStageCompanyExp * MathF.Pow(1 + balance.CompanyExpGrowth, stage.Number)),
            BlackCoinAmount = isTutorial ? 0 : balance.ClearSeals[stage.Stage - 1],
            MainBGMId = world.Board,
            MiddleBossBattleBGMId = world.MiddleMusic,
            BossBattleBGMId = world.BossMusic,
            LockerIcon = $"LockerWorld{world.Id:000}",
            BattleBG = $"BattleBG{backdrop}",
            BattleFL = $"BattleFL{backdrop}",
            BattleSky = $"BattleSky{backdrop}",
            TreasureList = isTutorial ? [] : [.. relics[world.Id]],
            GoldBase = Define.GetRoundedToNearestHundred(stage.TripPay * balance.AwayGoldFirstHour),
            GoldUp = 10 * (int)MathF.Round(stage.TripPay * balance.AwayGoldHour / 10),
            PotentialBase = balance.AwayTalentsFirstHour,
            PotentialUp = 1 + (world.Id - 1) / balance.AwayTalentsWorlds,
        };
    }

    public static IEnumerable<MasterWorldNameData> Portals() =>
        from world in Enumerable.Range(1, Define.LastWorld)
        from stage in Enumerable.Range(1, Define.LastStage)
        select new MasterWorldNameData { Id = world, PortalId = stage, AreaId = stage };

    /// <summary>Numbered without gaps, as the icons of buffs are looked up here, too.</summary>
    public static IEnumerable<MasterSquareData> Squares(TableSources sources) => sources.Squares.Index().Select(square => new MasterSquareData
    {
        Id = square.Index + 1,
        Kind = square.Item.Kind,
        Icon = square.Item.Icon,
        IsAppearHappening = square.Item.Surprise,
    });

    sealed record MissionFamily(int First, int Last, int Reward, int Amount, bool Grows = false, bool ByWorld = false);

    public static IEnumerable<MasterMissionData> Missions(TableSources sources) =>
        from family in sources.Read<MissionFamily>("missions")
        from id in Enumerable.Range(family.First, family.Last - family.First + 1)
        let number = id - family.First + 1
        select new MasterMissionData
        {
            Id = id,
            Kind = family.First == 1 ? 1 : 2,
            WorldId = family.ByWorld ? number : 0,
            RewardId = family.Reward,
            RewardNum = family.Amount * (family.Grows ? number : 1),
        };

    /// <summary>A page of the relic catalogue for each world.</summary>
    public static IEnumerable<MasterCollectionData> Pages(TableSources sources) =>
        sources.Worlds.Select(world => new MasterCollectionData { Id = world.Id, ItemType = world.Page[0].Item, Quantity = world.Page[0].Quantity });
}
