/*
 * Builds the rows for employees, the office animations they play, the workers who follow them, and
 * recruits with their names, looks and abilities. The methods are independent queries over
 * TableSources, evaluated when the caller enumerates them. What ties their tables together is
 * numbering: an employee's id recurs in his stats, profile and animations and sets the ids of his
 * workers, while names and looks share TypeOf so that equal ids have the same sex.
 */
namespace Bake.Tables;

/// <summary>Employees, their workers, and the recruits whom nobody can hire yet.</summary>
static class Staff
{
    /// <summary>
    /// NeverListed takes the place of a world number as ScoutId, so that starters match no world.
    /// Names is how many family names, given names and looks are numbered, each from 1.
    /// </summary>
    const int Chief = Define.SectionChiefCharacterId, NeverListed = 9999, Names = 20;

    /// <summary>
    /// Gives one row for each employee and promotion step. Grade and promotion are added to one
    /// factor, not multiplied: with EmployeeGrade 0.2 and PromotionGain 0.1, an employee of grade 3
    /// at his second step has 1 + 0.4 + 0.1 = 1.5. Growth per level is taken from the value before
    /// it is cut to a whole number, so the cut does not carry over into it.
    /// </summary>
    public static IEnumerable<MasterCharacterData> Characters(TableSources sources)
    {
        var balance = sources.Balance;
        return from employee in sources.Employees
               from step in balance.PromotionLevels.Index()
               let grade = 1 + balance.EmployeeGrade * (employee.Grade - 1) + balance.PromotionGain * step.Index
               let hp = balance.EmployeeHp * grade * Mark(employee.Hp)
               let attack = balance.EmployeeAttack * grade * Mark(employee.Attack)
               select new MasterCharacterData
               {
                   // The id repeats on all the steps of an employee; only together with ClassId,
                   // which counts the steps from 1, does it name a single row.
                   Id = employee.Id,
                   ClassId = step.Index + 1,
                   ClassLevel = step.Item,
                   ClassUpGold = balance.PromotionPrices[step.Index],
                   SkillID = employee.Skill,
                   Rarity = employee.Grade,
                   BaseHp = (int)hp,
                   UpHp = (int)MathF.Round(hp * balance.EmployeeGrowth),
                   BaseAttack = (int)attack,
                   UpAttack = (int)MathF.Round(attack * balance.EmployeeGrowth),
                   BaseMoveSpeed = balance.EmployeeSpeeds[employee.Speed - 1],
                   BaseCritical = balance.EmployeeCriticals[employee.Critical - 1],
                   BaseHitbackRate = 1,
                   BaseKnockbackRateX = 1,
                   BaseKnockbackRateY = 1,
               };

        // A mark of 3 leaves the base value as it is. With EmployeeMark 0.1, a mark of 5 gives 1.2
        // and a mark of 1 gives 0.8.
        float Mark(int mark) => 1 + balance.EmployeeMark * (mark - 3);
    }

    /// <summary>
    /// Joins decides which price is filled in: Funds puts it in ScoutMoney, Seals in
    /// ScoutBlackMoney, and in other cases the price of the sheet is not used. SortId equals Id, so
    /// the list keeps the order of the numbers.
    /// </summary>
    public static IEnumerable<MasterCharacterProfileData> Profiles(TableSources sources) =>
        sources.Employees.Select(employee => new MasterCharacterProfileData
        {
            Id = employee.Id,
            SortId = employee.Id,
            ScoutId = employee.Joins is Joining.Starter ? NeverListed : employee.World,
            ScoutArea = employee.Stage,
            // The store has prices of its own, but whoever costs nothing joins for nothing.
            ScoutMoney = employee.Joins switch { Joining.Funds => employee.Price, Joining.Store => 1, _ => 0 },
            ScoutBlackMoney = employee.Joins is Joining.Seals ? employee.Price : 0,
            IsInduce = employee.Joins is Joining.Free,
            IsSpecial = employee.Joins is Joining.Seals or Joining.Store,
            IconName = $"IconOfficePerson{employee.Id:000}",
            IconSilhouette = $"IconOfficePersonSilhouette{employee.Id:000}",
            MiniIconName = $"IconOfficePersonMini{employee.Id:000}",
            MiniIconSilhouette = $"IconOfficePersonMiniSilhouette{employee.Id:000}",
            WorldIconName = $"IconWorldPerson{employee.Id:000}",
            AnimeName = $"WorldPerson{employee.Id:000}",
        });

    sealed record Habit(OfficeAnimation Animation, IReadOnlyList<int> Furnishings, int Ways, float Up, float Touch, float Seconds);

    /// <summary>
    /// Crosses people, habits, furnishings and ways, so a habit with 2 furnishings and 3 ways makes
    /// 6 rows a person. The section chief is added to the ids by hand and keeps only his Working
    /// habits.
    /// </summary>
    public static IEnumerable<MasterOfficeAnimationData> OfficeAnimations(TableSources sources)
    {
        // Read once, ahead of the query; inside it the sheet would be read again for every person.
        var habits = sources.Read<Habit>("office");
        return from id in sources.Employees.Select(employee => employee.Id).Append(Chief)
               from habit in habits
               where id != Chief || habit.Animation is OfficeAnimation.Working
               from furnishing in habit.Furnishings
               from way in Enumerable.Range(1, habit.Ways)
               select new MasterOfficeAnimationData
               {
                   Id = id, Animation = habit.Animation, OfficePattern = furnishing, PatternId = way, AdjustY = habit.Up,
                   AdjustColliderY = habit.Touch, SpecialTime = habit.Seconds,
               };
    }

    /// <summary>
    /// The eight statuses are paired by position with the eight WorkerSteps of the balance, so
    /// their order in the sheet decides which worker opens when.
    /// </summary>
    sealed record Team(int Employee, [Values(8)] IReadOnlyList<SpecialStatus> Raises);

    /// <summary>
    /// Makes a worker for each status that a team raises. Ids run on from employee to employee:
    /// with 8 steps, employee 1 has workers 1 to 8 and employee 2 has 9 to 16. Changing the number
    /// of steps therefore renumbers workers, and with them their icons and animations. The value
    /// grows with the level that opens the worker: a gain of 10 with WorkerStepGain 0.1 is 20 at
    /// level 11.
    /// </summary>
    public static IEnumerable<MasterWorkerData> Workers(TableSources sources)
    {
        var balance = sources.Balance;
        // A status listed twice in WorkerGains throws here. One that is not listed falls back to
        // WorkerRaceGain below.
        var gains = balance.WorkerGains.ToDictionary(gain => gain.Status, gain => gain.Percent);
        return from team in sources.Read<Team>("workers")
               from worker in team.Raises.Zip(balance.WorkerSteps).Index()
               let id = (team.Employee - 1) * balance.WorkerSteps.Count + worker.Index + 1
               let gain = gains.GetValueOrDefault(worker.Item.First, balance.WorkerRaceGain)
               let step = worker.Item.Second
               select new MasterWorkerData
               {
                   EmployeeId = team.Employee,
                   WorkerId = id,
                   OpenClassLevel = step,
                   Status = worker.Item.First,
                   Value = (int)MathF.Round(gain * (1 + balance.WorkerStepGain * (step - 1))),
                   IconName = $"IconWorldWorker{id:000}",
                   AnimeName = $"WorldWorker{id:000}",
               };
    }

    public static IEnumerable<MasterWorkerFamilyData> FamilyNames() =>
        Enumerable.Range(1, Names).Select(id => new MasterWorkerFamilyData { Id = id });

    public static IEnumerable<MasterWorkerNameData> GivenNames() =>
        Enumerable.Range(1, Names).Select(id => new MasterWorkerNameData { Id = id, Type = TypeOf(id) });

    public static IEnumerable<MasterWorkerPersonData> Looks() => Enumerable.Range(1, Names).Select(id => new MasterWorkerPersonData
    {
        Id = id,
        Type = TypeOf(id),
        Icon = $"IconWorldWorker{id:000}",
        AnimeName = $"WorldWorker{id:000}",
    });

    /// <summary>
    /// Odd ids are male and even ones female. GivenNames and Looks must both go by this, or a name
    /// would no longer suit the look with the same id.
    /// </summary>
    static PersonType TypeOf(int id) => id % 2 == 0 ? PersonType.Female : PersonType.Male;

    /// <summary>One for each race and grade. The better ones are strong against a second race, too.</summary>
    public static IEnumerable<MasterWorkerAbilityData> Abilities(TableSources sources)
    {
        // From this grade on a recruit has a second advantage. Its strength starts again at 1, so
        // grade 3 has strengths 3 and 1, and grade 5 has 5 and 3.
        const int second = 3;
        // The first value of the enum is left out as no race. The ids below count on the others
        // being numbered from 1 without gaps.
        var races = Enum.GetValues<EnemyType>()[1..];
        return from grade in Enumerable.Range(1, 5)
               from race in races
               select new MasterWorkerAbilityData
               {
                   // Grades follow each other in blocks as long as the list of races: with 6
                   // races, race 2 of grade 3 has id 2 * 6 + 2 = 14.
                   Id = (grade - 1) * races.Length + (int)race,
                   Rarity = grade,
                   BaseHp = sources.Balance.RecruitHp * grade,
                   UpHp = sources.Balance.RecruitHp * grade / 10,
                   BaseAttack = sources.Balance.RecruitAttack * grade,
                   UpAttack = sources.Balance.RecruitAttack * grade / 10,
                   BaseMoveSpeed = sources.Balance.EmployeeSpeeds[grade - 1],
                   Advantages = grade < second
                       ? [Advantage(race, grade)]
                       : [Advantage(race, grade), Advantage(races[((int)race + grade) % races.Length], grade - second + 1)],
               };

        MasterAdvantageData Advantage(EnemyType race, int grade) => new() { EnemyType = race, Value = sources.Balance.RecruitAdvantage * grade };
    }
}
