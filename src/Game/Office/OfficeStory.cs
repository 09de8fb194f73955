using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>A story that is told in the office when a team returns after clearing a stage.</summary>
/// <param name="Sheet">The sheet that holds its texts.</param>
public sealed record OfficeStory(StoryScenario Kind, LocalizeSheet Sheet, IReadOnlyList<MasterScenarioBase> Lines)
{
    const long LastReward = 500_000;

    /// <summary>
    /// Chooses the earliest of the stages' stories that the company does not know yet; it need not be that of the stage just cleared. With none
    /// left, an employee may tell something of his own.
    /// </summary>
    public static OfficeStory? Choose(HomeTables tables, IRandom random)
    {
        var known = DataStore.Scenario.GetStoryScenarioList().ToHashSet();
        if (tables.StageClearScenarioMaster.Where(line => !known.Contains(line.Kind) && Unlocks.IsCleared(line.WorldId, line.StageId))
            .Select(line => line.Kind).DefaultIfEmpty().Min() is not StoryScenario.None and var stage)
            return new(stage, LocalizeSheet.StageClearScenario, [.. tables.StageClearScenarioMaster.Where(line => line.Kind == stage)]);
        if (random.Range(0f, 1f) > Define.CharacterScenarioRate)
            return null;
        var staff = DataStore.Character.GetCharacterList().Select(employee => employee.Id).ToHashSet();
        StoryScenario[] own = [.. tables.CharacterScenarioMaster.Where(line => !known.Contains(line.Kind) && staff.Contains(line.CharaId))
            .Select(line => line.Kind).Distinct()];
        if (own.Length == 0)
            return null;
        var story = own[random.Range(0, own.Length)];
        return new(story, LocalizeSheet.CharacterScenario, [.. tables.CharacterScenarioMaster.Where(line => line.Kind == story)]);
    }

    /// <summary>
    /// The conversations of the story, in the player's language. Their texts can contain the number of employees, and how many there could be, then
    /// the same of relics.
    /// </summary>
    public IReadOnlyList<IReadOnlyList<SpokenLine>> Conversations(HomeTables tables) =>
        SpokenLine.Conversations(Sheet, Lines, DataStore.Character.GetCharacterList().Count, tables.CharacterProfileMaster.Count,
            DataStore.HiddenTreasure.GetHiddenTreasureList().Count(static relic => relic.Quantity > 0), tables.HiddenTreasureMaster.Count);

    /// <summary>Stores that the story is known. The last one of all also pays a reward, in the same commit.</summary>
    public IReadOnlyList<Reward> Remember()
    {
        IReadOnlyList<Reward> paid = [];
        DataStore.Together(() =>
        {
            DataStore.Scenario.AddStoryScenario(Kind);
            if (Kind is StoryScenario.StageClear_10_3)
                paid = Payment.Pay([new(ItemType.Money, Define.MoneyItemId, LastReward)], []);
        });
        return paid;
    }
}
