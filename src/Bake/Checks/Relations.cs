using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;

namespace Bake.Checks;

/// <summary>All that the tables promise each other, the texts and the drawings, and all that the game looks for in them.</summary>
static class Relations
{
    private static readonly int[] AllWorlds = [.. Enumerable.Range(1, 10)];

    /// <summary>The battle knows how to draw these, and no others.</summary>
    private static readonly string[] SkillEffects =
    [
        "BattleEffect0005", "BattleEffect0006", "BattleEffect0007", "BattleEffect0008", "BattleEffect0009", "BattleEffect0010", "BattleEffect0011",
        "BattleEffect0013", "BattleEffect0014", "BattleEffect0017", "BattleEffect0018", "BattleEffect0019", "BattleSkill_LaserHead00001",
        "BattleSkill_LaserTrail00001", "BattleSkill_LaserHit00001", "BattleSkill_Missile00001", "BattleSkill_OkanBody00001", "BattleSkill_OkanDoor00001",
        "Namecard", "Line1", "Line2", "Noise",
    ];

    public static void Check(TableCheck check, GameTables tables, BakedAssets assets)
    {
        CheckStaff(check, tables);
        CheckFoes(check, tables);
        CheckStages(check, tables);
        CheckThings(check, tables);
        CheckCompany(check, tables);
        CheckMaps(check, tables, assets);
    }

    private static IEnumerable<int> Items(GameTables tables) => tables.Rows<MasterItemData>().Select(item => item.Id);

    /// <summary>Every stage, and every world as a whole; 0 is anywhere.</summary>
    private static IEnumerable<(int, int)> Places(GameTables tables) =>
        tables.Rows<MasterSugorokuWorldData>().SelectMany(stage => new[] { (stage.WorldId, stage.StageId), (stage.WorldId, 0) }).Append((0, 0));

    private static void CheckStaff(TableCheck check, GameTables tables)
    {
        var steps = tables.Rows<MasterCharacterData>().ToLookup(row => row.Id);
        var skills = tables.Rows<MasterSkillData>().ToDictionary(skill => skill.Id, skill => LevelsOf(skill));
        var employees = tables.Rows<MasterCharacterProfileData>().Select(row => row.Id).ToArray();

        check.Table<MasterCharacterData>(row => (row.Id, row.ClassId))
            .Needs("step 1 of employee 1", row => (row.Id, row.ClassId) == Define.BaseCharaInfo)
            .Names("Id", row => row.Id, employees, "CharacterProfile")
            .Names("SkillID", row => row.SkillID, skills.Keys, "Skill")
            .Rule("ClassId", row => row.ClassId <= skills.GetValueOrDefault(row.SkillID, int.MaxValue), "has no level of the skill")
            .Rule("ClassId", row => row.ClassId == 1 || steps[row.Id].Any(below => below.ClassId == row.ClassId - 1 && below.ClassLevel < row.ClassLevel), "does not follow on a lower step")
            .Rule("Rarity", row => steps[row.Id].All(other => other.Rarity == row.Rarity), "differs from that of another step")
            .Rule("SkillID", row => steps[row.Id].All(other => other.SkillID == row.SkillID), "differs from that of another step")
            .HasText(row => $"CharaClass/CharaClass_{row.Id}_{row.ClassId}");

        check.Table<MasterCharacterProfileData>(row => row.Id)
            .Names("Id", row => row.Id, steps.Select(step => step.Key), "Character")
            .Names("Id", row => row.Id, tables.Rows<MasterWorkerData>().Where(worker => worker.OpenClassLevel == 1).Select(worker => worker.EmployeeId), "Worker with a first worker")
            .Names("Id", row => row.Id, tables.Rows<MasterOfficeAnimationData>().Select(animation => animation.Id), "OfficeAnimation")
            .Names("(ScoutId, ScoutArea)", row => (row.ScoutId, row.ScoutArea), Places(tables).Append((9999, 0)), "SugorokuWorld")
            .NeedsEach("somebody whom the guide announces for world", AllWorlds, row => row is { ScoutArea: 3, IsInduce: true } ? row.ScoutId : 0)
            .Needs("whoever is hired in the tutorial, for a price,", row => row is { ScoutId: 1, ScoutArea: 0, ScoutMoney: > 0 })
            .Rule("ScoutMoney", row => row.ScoutMoney > 0 || row.ScoutBlackMoney > 0 || row.IsInduce || row.Id == Define.InitialCharacterId,
                "is 0, so whoever clears the stage gets this employee for nothing; only those whom the guide announces are free")
            .IsDrawn("IconName", row => row.IconName, (assets, row) => assets.RegisterListIconOfficePerson(row.IconName))
            .IsDrawn("IconSilhouette", row => row.IconSilhouette, (assets, row) => assets.RegisterListIconOfficePerson(row.IconSilhouette))
            .IsDrawn("MiniIconName", row => row.MiniIconName, (assets, row) => assets.RegisterListIconOfficePersonMini(row.MiniIconName))
            .IsDrawn("MiniIconSilhouette", row => row.MiniIconSilhouette, (assets, row) => assets.RegisterListIconOfficePersonMini(row.MiniIconSilhouette))
            .IsDrawn("WorldIconName", row => row.WorldIconName, (assets, row) => assets.RegisterListIconWorldPerson(row.WorldIconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldPerson(row.AnimeName))
            .HasText(row => $"CharaName/CharaName_{row.Id}")
            .HasText(row => $"CharaNickName/CharaNickName_{row.Id}")
            .HasText(row => $"CharaDetail/CharaDetail_{row.Id}");

        check.Table<MasterOfficeAnimationData>(row => (row.Id, row.Animation, row.OfficePattern, row.PatternId))
            .Names("Id", row => row.Id, employees.Append(Define.SectionChiefCharacterId), "CharacterProfile")
            .IsDrawn("Animation", row => row.Animation.ToString(), (assets, row) =>
                assets.RegisterListOfficePerson($"OfficePerson{row.Id:000}", string.Format(Define.AnimeName(row.Animation), row.OfficePattern, row.PatternId)));

        check.Table<MasterWorkerData>(row => row.WorkerId)
            .Names("EmployeeId", row => row.EmployeeId, employees, "CharacterProfile")
            .Rule("OpenClassLevel", row => steps[row.EmployeeId].Any(step => step.ClassId == row.OpenClassLevel), "is a step that the employee never reaches")
            .IsDrawn("IconName", row => row.IconName, (assets, row) => assets.RegisterListIconWorldWorker(row.IconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldWorker(row.AnimeName))
            .HasText(row => $"WorkerFullName/WorkerFullName_{row.EmployeeId}_{row.WorkerId}");

        check.Table<MasterWorkerFamilyData>(row => row.Id).HasText(row => $"WorkerFamily/WorkerFamily_{row.Id}");
        check.Table<MasterWorkerNameData>(row => row.Id).HasText(row => $"WorkerName/WorkerName_{row.Id}");
        check.Table<MasterWorkerAbilityData>(row => row.Id).Needs("row 1", row => row.Id == 1);
        check.Table<MasterWorkerPersonData>(row => row.Id)
            .Needs("row 1", row => row.Id == 1)
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListIconWorldWorker(row.Icon))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldWorker(row.AnimeName));

        check.Table<MasterSkillData>(row => row.Id)
            .Names("EffectName", row => EffectsOf(row), SkillEffects, "the effects that a battle can show")
            .Rule("EffectName", row => EffectsOf(row).All(effect => check.Exists("Assets/AssetBundle/Battle/", effect)), "is not drawn")
            .Rule("AssetFullPath", row => row is not MasterSkillDataSummon summon || summon.Levels.All(level => check.Exists(level.AssetFullPath)), "is not drawn")
            .HasText(row => $"SkillName/SkillName_{row.Id}")
            .HasText(row => $"SkillDetail/SkillDetail_{row.Id}_{LevelsOf(row)}");
    }

    /// <summary>How many levels a skill has: it knows none above them.</summary>
    private static int LevelsOf(MasterSkillData skill)
    {
        var levels = 0;
        try
        {
            while (true)
            {
                skill.CoolDown(levels + 1);
                levels++;
            }
        }
        catch (ArgumentOutOfRangeException)
        {
            return levels;
        }
    }

    private static IEnumerable<string> EffectsOf(MasterSkillData skill) => Enumerable.Range(1, LevelsOf(skill)).SelectMany(skill.GetEffectNames).Distinct();

    private static void CheckFoes(TableCheck check, GameTables tables)
    {
        var worlds = tables.Rows<MasterWorldData>();
        var enemies = tables.Rows<MasterEnemyData>().Select(enemy => enemy.Id).ToArray();

        check.Table<MasterEnemyData>(row => row.Id)
            .Names("SkeletonID", row => row.SkeletonID, tables.Rows<MasterEnemySkeletonData>().Select(skeleton => skeleton.Id), "EnemySkeleton")
            .Names("DropItems", row => row.DropItems.Select(drop => drop.Id), Items(tables), "Item")
            .Rule("EnemyCategory", row => row.EnemyCategory is not EnemyCategory.None, "is none, and such enemies drop nothing")
            .IsDrawn("SkeletonID", row => row.SkeletonName, (assets, row) => assets.RegisterListBattleEnemy(row.SkeletonName))
            .HasText(row => $"EnemyName/EnemyName_{row.Id}");

        check.Table<MasterEnemySkeletonData>(row => row.Id)
            .Rule("Attacks", row => row.Attacks.DistinctBy(attack => attack.Index).Count() == row.Attacks.Count, "have an index twice");

        check.Table<MasterWorldData>(row => (row.Id, row.Area)).Names("EnemyList", row => row.IdList, enemies, "Enemy");

        check.Table<MasterEnemyAppearData>(row => row.Id)
            .Names("(World, Stage)", row => (row.World, row.Stage), Places(tables), "SugorokuWorld")
            .Names("EnemyList", row => row.IdList, enemies, "Enemy")
            .Names("EnemyList", row => row.IdList.Select(enemy => (row.World, enemy)), worlds.SelectMany(world => world.IdList.Select(enemy => (world.Id, enemy))), "World with its enemies")
            .Rule("EnemyList", row => row.EnemyList.Count > 0 && row.EnemyList.All(enemy => enemy.Num > 0 && enemy.MinLevel > 0 && enemy.MinLevel <= enemy.MaxLevel),
                "has no enemies, or levels the wrong way round")
            .NeedsEach("a line-up for", from stage in tables.Rows<MasterSugorokuWorldData>()
                                        from kind in stage.StageId == Define.TutorialStageId ? [EnemyGroup.Normal, EnemyGroup.Boss] : Enum.GetValues<EnemyGroup>()
                                        select (stage.WorldId, stage.StageId, kind), row => (row.World, row.Stage, row.EnemyGroup));

        check.Table<MasterBattleCommentData>(row => row.Id)
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Places(tables), "SugorokuWorld")
            .Rule("Category", row => row.Category is EnemyCategory.Normal or EnemyCategory.Boss, "is one that no battle asks for")
            .HasText(row => $"BattleComment/BattleComment_{row.Id}");
    }

    private static void CheckStages(TableCheck check, GameTables tables)
    {
        var stages = tables.Rows<MasterSugorokuWorldData>().Select(stage => (stage.WorldId, stage.StageId)).ToArray();

        check.Table<MasterSugorokuWorldData>(row => row.Id);
        check.Table<MasterSugorokuWorldData>(row => (row.WorldId, row.StageId))
            .NeedsEach("stage", from world in AllWorlds from stage in new[] { 1, 2, 3 } select (world, stage), row => (row.WorldId, row.StageId))
            .Needs("the tutorial's stage", row => (row.WorldId, row.StageId) == (Define.TutorialWorldId, Define.TutorialStageId))
            .Names("TreasureList", row => row.IdList, Items(tables), "Item")
            .Rule("MainBGMId", row => new[] { row.MainBGMId, row.MiddleBossBattleBGMId, row.BossBattleBGMId }.All(music => Define.FileName(music) != ""), "or another is no music")
            .Rule("GoldBase", row => row is { GoldBase: > 0, GoldUp: > 0 }, "or GoldUp is 0, and gold packs of the shop would be empty")
            .IsDrawn("LockerIcon", row => row.LockerIcon, (assets, row) => assets.RegisterListLocker(row.LockerIcon))
            .IsDrawn("BattleBG", row => row.BattleBG, (assets, row) => assets.RegisterListBackGround(row.BattleBG))
            .IsDrawn("BattleFL", row => row.BattleFL, (assets, row) => assets.RegisterListBackGroundFL(row.BattleFL))
            .IsDrawn("BattleSky", row => row.BattleSky, (assets, row) => assets.RegisterListBackGroundSky(row.BattleSky))
            .Rule("StageId", row => row.StageId == 0 || check.HasTerm($"StageName/StageName_{row.WorldId}_{row.StageId}"), "has no name");

        check.Table<MasterWorldNameData>(row => (row.Id, row.PortalId)).Names("(Id, AreaId)", row => (row.Id, row.AreaId), stages, "SugorokuWorld");

        check.Table<MasterSquareData>(row => row.Kind)
            .Rule("Kind", row => Enum.IsDefined(row.Kind), "is no kind of square")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListSquare(row.Icon))
            .Needs("a kind that surprises can turn into", row => row is { IsAppearHappening: true, Icon: not "" });
        check.Table<MasterSquareData>(row => row.Icon);
        check.Table<MasterSquareData>(row => row.Id)
            .NeedsEach("for the icons of buffs, row", [BuffType.RatioMaxHp, BuffType.RatioAttack, BuffType.RatioBattleExp, BuffType.RatioGold], row => (BuffType)row.Id);

        check.Table<MasterMissionData>(row => row.Id)
            .NeedsEach("mission", [1, 41, 3], row => row.Id)
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Places(tables), "SugorokuWorld")
            .Names("RewardId", row => row.RewardId, Items(tables), "Item")
            .HasText(row => $"Mission/Mission_{row.Id}");

        check.Table<MasterCollectionData>(row => row.Id)
            .NeedsEach("the page of world", AllWorlds, row => row.Id)
            .Rule("ItemType", row => row.ItemType is ItemType.Money or ItemType.BlackMoney or ItemType.PotentialPoint, "is nothing that a page can pay");
    }

    private static void CheckThings(TableCheck check, GameTables tables)
    {
        var items = tables.Rows<MasterItemData>().ToDictionary(item => item.Id);
        (int, ItemType)[] known =
        [
            (152, ItemType.StaminaRecovery), (153, ItemType.StaminaRecovery), (154, ItemType.StaminaRecovery), (10000, ItemType.Money), (10001, ItemType.BlackMoney),
            (10002, ItemType.PotentialPoint), (10003, ItemType.StaminaSkip), (10004, ItemType.StaminaSkip), (10005, ItemType.VideoSkip), (10006, ItemType.VideoSkip),
        ];

        check.Table<MasterItemData>(row => row.Id)
            .NeedsEach("item", known, row => (row.Id, row.ItemType))
            .NeedsEach("an item for", Enum.GetValues<ItemEvent>()[1..], row => row.ItemEvent)
            .NeedsEach("a packed lunch of rarity", [1, 2, 3], row => row.ItemEvent is ItemEvent.BringingItem_HpHeal ? row.Rarity : 0)
            .NeedsEach("a stamina drink of rarity", [1, 2, 3], row => row.ItemType is ItemType.StaminaRecovery ? row.Rarity : 0)
            .NeedsEach("a treasure of type", [TreasureType.Junk, TreasureType.Goods], row => row.ItemType is ItemType.Treasure ? row.TreasureType : TreasureType.None)
            .Needs("something for each of the seven places on and beside the prize wheel", row => row.ItemGetRoute is ItemGetRoute.Sugoroku or ItemGetRoute.All, 7)
            .Rule("ItemType", row => row.ItemEvent is ItemEvent.None || row.ItemType is ItemType.HpHeal or ItemType.Sugoroku or ItemType.SugorokuAuto, "is one that trips do not load")
            .Rule("SaleValue", row => row.BuyValue == 0 || row.SaleValue * 5L <= row.BuyValue * 2L, "is more than two fifths of the price")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListItem(row.Icon))
            .HasText(row => $"ItemName/ItemName_{row.Id}")
            .HasText(row => $"ItemDetail/ItemDetail_{row.Id}");

        check.Table<MasterHiddenTreasureData>(row => row.ItemId);
        check.Table<MasterHiddenTreasureData>(row => row.Id)
            .NeedsEach("a relic of world", AllWorlds, row => row.WorldId)
            .Names("WorldId", row => row.WorldId, AllWorlds, "the ten worlds")
            .Names("ItemId", row => row.ItemId, items.Keys, "Item")
            .Rule("ItemId", row => items.GetValueOrDefault(row.ItemId) is null or { TreasureType: TreasureType.HiddenTreasure, Rarity: >= 1 and <= 3 }, "is no relic of one to three stars")
            .Rule("Kind", row => ((HiddenTreasureEvent)row.Id).ToString().StartsWith(row.Kind + "_"), "does not fit what the relic does")
            .Rule("StatusUpKind", row => row.Kind is HiddenTreasureKind.StatusUp == row is { StatusUpKind: not SpecialStatus.None, StatusUpValue: > 0 }, "is missing or too much");

        check.Table<MasterBuffData>(row => row.Id)
            .NeedsEach("buff", Enum.GetValues<BuffType>()[1..], row => row.BuffType)
            .Rule("BuffType", row => (int)row.BuffType == row.Id, "is not the number of the row")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListBuff(row.Icon));

        check.Table<MasterCompanionData>(row => row.Id)
            .IsDrawn("WorldIconName", row => row.WorldIconName, (assets, row) => assets.RegisterListIconWorldCompanion(row.WorldIconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldCompanion(row.AnimeName))
            .HasText(row => $"CompanionName/CompanionName_{row.Id}");

        check.Table<MasterEquipData>(row => row.Id)
            .IsDrawn("IconName", row => row.IconName, (assets, row) =>
            {
                Action<string, Action?> register = row.ItemType switch
                {
                    ItemType.Weapon => assets.RegisterListIconWeapon,
                    ItemType.Armor => assets.RegisterListIconArmor,
                    _ => assets.RegisterListIconAccessory,
                };
                register(row.IconName, null);
            })
            .HasText(row => $"Equip/Equip_{row.Id}");
        check.Table<MasterEquipSpecialData>(row => row.Id).Rule("Parameters", row => row.Parameters.Count == 5, "are not one for each rarity");
    }

    private static void CheckCompany(TableCheck check, GameTables tables)
    {
        var rooms = tables.Rows<MasterOfficeData>().Select(room => room.Id).ToArray();
        check.Table<MasterOfficeData>(row => row.Id)
            .Names("OpenId1", row => new[] { row.OpenId1, row.OpenId2 }, rooms.Append(0), "Office")
            .Names("OpenWorld", row => row.OpenWorld, AllWorlds, "the ten worlds")
            .Rule("FloorList", row => row.FloorList.Count > 0, "is empty")
            .IsDrawn("Id", row => $"room {row.Id}", (assets, row) => assets.RegisterListRoom($"IconRoom{row.Id:000}"))
            .HasText(row => $"Office/Room_Name_{row.Id}");

        check.Table<MasterPotentialData>(row => row.Id).NeedsEach("a talent of rarity", Enumerable.Range(1, Define.RarityRates.Length), row => row.Rarity);

        check.Table<MasterCompanyExpData>(row => row.Rank)
            .NeedsEach("rank", Enumerable.Range(1, Define.MaxCompanyLevel), row => row.Rank)
            .Rule("TotalExp", row => row.TotalExp == Define.GetCompanyTotalExp(row.Rank), "is not what the company needs for the rank")
            .Names("RewardList", row => row.RewardList.Select(reward => reward.Id), Items(tables), "Item");

        check.Table<MasterCooperationAppliData>(row => (row.Language, row.Appli))
            .IsDrawn("Banner", row => row.Banner, (assets, row) => assets.RegisterListCooperationBanner(row.Banner));
        check.Table<MasterCooperationMissionData>(row => (row.Appli, row.MissionId))
            .HasText(row => MissionText("Name", row))
            .HasText(row => MissionText("Desc", row));

        static string MissionText(string kind, MasterCooperationMissionData row) => $"Cooperation/Mission_{kind}_{Define.TermWord(row.Appli)}{row.MissionId:00}";
    }

    /// <summary>Squares of the maps that exist, against the tables that tell what happens on them.</summary>
    private static void CheckMaps(TableCheck check, GameTables tables, BakedAssets assets)
    {
        var kinds = tables.Rows<MasterSquareData>().Select(square => square.Kind).ToHashSet();
        var lineUps = tables.Rows<MasterEnemyAppearData>().ToLookup(row => (row.World, row.Stage));
        foreach (var stage in tables.Rows<MasterSugorokuWorldData>())
        {
            var address = assets.AddressOf(resources => resources.RegisterListMapRoute(stage.WorldId, stage.StageId));
            if (assets.Text(address) is not { } text)
            {
                check.Exists(address);
                continue;
            }
            var squares = MasterJson.Read<CreatedMapInfo>(text).SelectMany(route => route.RouteList).ToArray();
            var battles = lineUps[(stage.WorldId, stage.StageId)].ToArray();
            check.Faults.AddRange(
                from square in squares
                let fault = !kinds.Contains(square.Kind) ? "which is not in Square"
                    : GroupOf(square.Kind) is { } kind && battles.All(battle => battle.EnemyGroup != kind) ? "which has no line-up in EnemyAppear"
                    : null
                where fault != null
                select $"Map {stage.WorldId}-{stage.StageId} ({square.Pos.X}, {square.Pos.Y}): kind names {square.Kind}, {fault}.");
            check.Faults.AddRange(
                from battle in battles
                where battle.EnemyGroupSubId > 0 && squares.All(square => (GroupOf(square.Kind), square.EventId) != (battle.EnemyGroup, battle.EnemyGroupSubId))
                select $"EnemyAppear {battle.Id}: EnemyGroupSubId names {battle.EnemyGroupSubId}, which is no such battle on map {stage.WorldId}-{stage.StageId}.");
        }
    }

    private static EnemyGroup? GroupOf(SquareKind kind) => kind switch
    {
        SquareKind.BattleNormal => EnemyGroup.Normal,
        SquareKind.BattleHard => EnemyGroup.Hard,
        SquareKind.BattleMiddle => EnemyGroup.Middle,
        SquareKind.BattleBoss => EnemyGroup.Boss,
        _ => null,
    };
}
