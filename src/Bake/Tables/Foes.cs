using System.ComponentModel.DataAnnotations;
using Bake.Art;

namespace Bake.Tables;

/// <summary>Somebody who waits on a square of a board for all to see: a boss, or on the first trip whoever wants a fight.</summary>
/// <param name="Square">The number of the fight on the map, for which alone he is meant; 0 for any without one.</param>
public sealed record SeenFoe(int World, int Stage, EnemyGroup Group, int Square, int Id)
{
    /// <summary>Whom he is drawn as.</summary>
    public int Kind => Id % Foes.Leaders;

    public bool LeadsHisKind => Id != Kind;
}

/// <summary>Enemies, where they wait, and what is said about them.</summary>
static class Foes
{
    /// <summary>Times the number of his world, it makes the largest of a kind another enemy.</summary>
    public const int Leaders = 100;

    /// <param name="Throw">How he throws those who run into him; one, or nobody special.</param>
    sealed record Foe(int Id, [Range(0, 99)] float Hp, [Range(0, 9)] float Attack, [Range(0, 9)] float Speed, float Push,
        IReadOnlyList<Throw>? Throw = null, IReadOnlyList<Blow>? Blows = null, int Drop = 0);

    sealed record Throw
    {
        public float Far { get; init; } = 1;
        public float High { get; init; } = 1;
    }

    sealed record Blow
    {
        public float Damage { get; init; }
        public float Far { get; init; }
        public float High { get; init; }
        public HitType Hits { get; init; }
    }

    /// <param name="Enemies">More or fewer than in an ordinary battle of the stage; none at all where nothing is said.</param>
    /// <param name="End">Where a boss waits.</param>
    sealed record Battle(EnemyGroup Group, float Drive, float Gold, [Range(0, 1)] float Treasure, int Levels, int LineUps, int Enemies = -100,
        End? End = null);

    sealed record LineUp(int World, int Stage, EnemyGroup Group, float Drive, float Gold, float Treasure,
        IReadOnlyList<MasterEnemyAppearPatternData> Enemies, int Square = 0);

    /// <summary>Somebody at the end of a stage's roads.</summary>
    /// <param name="Square">The number of his square on the map, such as 2 for B2; 0 for whoever waits at all ends.</param>
    /// <param name="Boss">His kind.</param>
    /// <param name="Level">As a share of what foes have there, and <paramref name="Gold"/> of what bosses pay.</param>
    /// <param name="With">Two kinds who come with him, if not those who would come with any boss.</param>
    sealed record End(int World, int Stage, int Square, int Boss, float Level = 1, float Gold = 1, [Values(2)] IReadOnlyList<int>? With = null);

    static IReadOnlyList<End> EndsOf(string content) =>
    [
        .. Sheet.Read<End>(Path.Combine(content, "tables/ends.txt")),
        .. from world in Sheet.Read<World>(Path.Combine(content, "tables/worlds.txt"))
           from boss in world.Ends.Index()
           where boss.Item != 0
           select new End(world.Id, boss.Index + 1, 0, boss.Item),
    ];

    /// <summary>Whoever waits on a square of his own: a boss, or the largest of an ordinary kind, who has another number than the rest.</summary>
    static int LeaderOf(int world, int kind) => Creatures.Of(kind.ToString()).Rank == "N" ? Leaders * world + kind : kind;

    /// <summary>Boards need no more than this, and are not made anew for each number of a battle.</summary>
    public static IReadOnlyList<SeenFoe> Seen(string content) =>
    [
        .. from lineUp in Sheet.Read<LineUp>(Path.Combine(content, "tables/lineups.txt"))
           where lineUp.Stage == Define.TutorialStageId || lineUp.Group is EnemyGroup.Middle or EnemyGroup.Boss
           select new SeenFoe(lineUp.World, lineUp.Stage, lineUp.Group, lineUp.Square, lineUp.Enemies[0].Id),
        .. from world in Sheet.Read<World>(Path.Combine(content, "tables/worlds.txt"))
           from middle in world.Middles.Index()
           select new SeenFoe(world.Id, middle.Index + 1, EnemyGroup.Middle, 0, LeaderOf(world.Id, middle.Item)),
        .. from end in EndsOf(content)
           select new SeenFoe(end.World, end.Stage, EnemyGroup.Boss, end.Square, LeaderOf(end.World, end.Boss)),
    ];

    public static IEnumerable<MasterEnemyData> Enemies(TableSources sources)
    {
        var foes = Kinds(sources, sources.Read<Foe>("enemies")).ToDictionary(foe => foe.Id);
        return foes.Values.Concat(
            from leader in Seen(sources.Content).Where(foe => foe.LeadsHisKind).DistinctBy(foe => foe.Id)
            let world = sources.Worlds.Single(world => world.Id == leader.World)
            let strength = Find(world.MiddleBoss)
            let life = world.Ends.Contains(leader.Kind) ? world.LastHp : 1
            select Find(leader.Kind) with
            {
                Id = leader.Id,
                EnemyCategory = strength.EnemyCategory,
                DropItems = [],
                BaseHp = (int)(strength.BaseHp * life),
                UpHp = (int)(strength.UpHp * life),
                BaseAttack = strength.BaseAttack,
                UpAttack = strength.UpAttack,
                BaseHitbackRate = strength.BaseHitbackRate,
            });

        MasterEnemyData Find(int kind) => foes.GetValueOrDefault(kind) ?? throw new FormatException($"enemies.txt has no line {kind}, whom worlds.txt names.");
    }

    static IEnumerable<MasterEnemyData> Kinds(TableSources sources, IEnumerable<Foe> foes)
    {
        var balance = sources.Balance;
        return from foe in foes
               let drawn = Creatures.Of(foe.Id.ToString())
               let hp = balance.EnemyHp * foe.Hp
               let attack = balance.EnemyAttack * foe.Attack
               let thrown = foe.Throw?[0] ?? new()
               select new MasterEnemyData
               {
                   Id = foe.Id,
                   SkeletonID = (uint)foe.Id,
                   EnemyCategory = drawn.Rank switch
                   {
                       "M" => EnemyCategory.MiddleBoss,
                       "B" => EnemyCategory.Boss,
                       "C" => EnemyCategory.Mimic,
                       "N" => EnemyCategory.Normal,
                       _ => throw new FormatException($"The rank of {drawn.Name} is none of N, M, B and C: \"{drawn.Rank}\"."),
                   },
                   EnemyType = drawn.Race == "beast" ? EnemyType.Creature : Enum.Parse<EnemyType>(drawn.Race, ignoreCase: true),
                   BaseHp = (int)hp,
                   UpHp = (int)MathF.Round(hp * balance.EnemyHpGrowth),
                   BaseAttack = (int)MathF.Round(attack),
                   UpAttack = (int)MathF.Round(attack * balance.EnemyAttackGrowth),
                   BaseMoveSpeed = balance.EnemySpeed * foe.Speed,
                   BaseCritical = balance.EnemyCritical,
                   BaseHitbackRate = foe.Push,
                   BaseKnockbackRateX = thrown.Far,
                   BaseKnockbackRateY = thrown.High,
                   DropItems = foe.Drop == 0 ? [] : [new() { Id = foe.Drop, Rate = balance.DropRate }, .. balance.RareDrops],
               };
    }

    public static IEnumerable<MasterEnemySkeletonData> Skeletons(TableSources sources) =>
        from foe in sources.Read<Foe>("enemies")
        let id = foe.Id.ToString()
        select new MasterEnemySkeletonData
        {
            Id = (uint)foe.Id,
            EnemySize = Enum.Parse<EnemySize>(Creatures.Of(id).Size),
            IsMovingUseAttckCollider = Creatures.Motion(id, "run").Keys.Any(pose => pose.Joints.ContainsKey("hit")),
            Attacks = [.. (foe.Blows ?? []).Index().Select(blow => new MasterEnemySkeletonAttackData
            {
                Index = blow.Index,
                DamageRate = blow.Item.Damage * sources.Balance.EnemyBlow,
                KnockbackAddRateX = blow.Item.Far,
                KnockbackAddRateY = blow.Item.High,
                HitType = blow.Item.Hits,
                // A blow begins with its wind-up: whoever brushes against him then never pays more than for a touch.
                IsExclusionBodyCollider = blow.Item.Damage * sources.Balance.EnemyBlow >= 1,
            })],
        };

    public static IEnumerable<MasterEnemyAppearData> LineUps(TableSources sources)
    {
        var battles = sources.Read<Battle>("battles");
        var ends = EndsOf(sources.Content).ToLookup(end => (end.World, end.Stage));
        var ruled = from stage in Stages.Numbered(sources)
                    from usual in battles
                    from battle in usual.Group is not EnemyGroup.Boss ? [usual]
                        : ends[(stage.World.Id, stage.Stage)].Select(end => usual with { Gold = usual.Gold * end.Gold, End = end })
                    from way in Enumerable.Range(0, battle.LineUps)
                    select new LineUp(stage.World.Id, stage.Stage, battle.Group, battle.Drive,
                        battle.Gold * stage.Gold * stage.Pay / stage.BaseGold, battle.Treasure,
                        [.. Enemies(stage, battle, way, sources.Balance)], battle.End?.Square ?? 0);
        return sources.Read<LineUp>("lineups").Concat(ruled).Index().Select(row => new MasterEnemyAppearData
        {
            Id = row.Index + 1,
            World = row.Item.World,
            Stage = row.Item.Stage,
            EnemyGroup = row.Item.Group,
            EnemyGroupSubId = row.Item.Square,
            TensionRate = row.Item.Drive,
            GoldRate = row.Item.Gold,
            TreasureRate = row.Item.Treasure,
            EnemyList = row.Item.Enemies,
        });
    }

    /// <summary>First whoever the battle is about, then two kinds of those who live there. Each stage begins with another of them.</summary>
    static IEnumerable<MasterEnemyAppearPatternData> Enemies(NumberedStage stage, Battle battle, int way, Balance balance)
    {
        var world = stage.World;
        var leader = battle.Group switch
        {
            EnemyGroup.Boss => Some(LeaderOf(world.Id, battle.End!.Boss), 1, battle.End.Level),
            EnemyGroup.Middle => Some(LeaderOf(world.Id, world.Middles[stage.Stage - 1]), world.Together[stage.Stage - 1]),
            EnemyGroup.Mimic => Some(world.Mimic, 1),
            _ => null,
        };
        if (leader != null)
            yield return leader;
        var others = (int)MathF.Round(balance.LineUpStart + (balance.LineUpEnd - balance.LineUpStart) * stage.Progress) + battle.Enemies;
        foreach (var (i, number) in new[] { (others + 1) / 2, others / 2 }.Index().Where(kind => kind.Item > 0))
            yield return Some(battle.End?.With?[i] ?? world.Enemies[(stage.Stage - 1 + way + i) % world.Enemies.Count], number);

        MasterEnemyAppearPatternData Some(int id, int number, float strength = 1)
        {
            int level = Math.Max(1, (int)MathF.Round(stage.FoeLevel * strength)) + battle.Levels;
            return new() { Id = id, Num = number, MinLevel = level, MaxLevel = level + 1 };
        }
    }

    /// <summary>A battle draws only enemies that live in its world: those of worlds.txt, and whoever else stands in its line-ups.</summary>
    public static IEnumerable<MasterWorldData> Worlds(TableSources sources)
    {
        var met = LineUps(sources).ToLookup(lineUp => lineUp.World, lineUp => lineUp.EnemyList);
        return from world in sources.Worlds
               let levels = met[world.Id].SelectMany(enemies => enemies).ToLookup(enemy => enemy.Id)
               let living = levels.Select(enemy => enemy.Key).Union([.. world.Enemies, world.Mimic])
               select new MasterWorldData
               {
                   Id = world.Id,
                   Area = 1,
                   EnemyList = [.. living.Order().Select(enemy => new MasterWorldEnemyData
                   {
                       Id = enemy,
                       MinLevel = levels[enemy].Select(e => e.MinLevel).DefaultIfEmpty().Min(),
                       MaxLevel = levels[enemy].Select(e => e.MaxLevel).DefaultIfEmpty().Max(),
                   })],
               };
    }

    /// <summary>
    /// 1 to 10 the chief and 11 to 20 Norma, one line for each world; from 21 on they take turns: before the boss of each
    /// world, who surely waits at the end of its last stage and always gets his own line, from 31 anywhere, from 37 before any other boss.
    /// </summary>
    public static IEnumerable<MasterBattleCommentData> Comments() => Enumerable.Range(1, 42).Select(id => new MasterBattleCommentData
    {
        Id = id,
        WorldId = id <= 30 ? (id - 1) % 10 + 1 : 0,
        StageId = id is > 20 and <= 30 ? Define.LastStage : 0,
        IsAllowGeneral = id is not (> 20 and <= 30),
        Category = id is > 20 and <= 30 or > 36 ? EnemyCategory.Boss : EnemyCategory.Normal,
        Talker = id <= 10 || id > 20 && id % 2 == 1 ? BattleCommentTalker.Kakaricho : BattleCommentTalker.Devil,
    });
}
