using Q8206.OfficeTop;

namespace Gallery;

/// <summary>Somebody has come home, and the office talks about it: --story 201 for another story, --line 3 for a line of it.</summary>
class Talk : HomePage
{
    protected virtual int Story => Program.Number("story") ?? (int)StoryScenario.StageClear_1_1;
    protected ScenarioDialog Box { get; } = new();

    public Talk()
    {
        Add(new OfficeTopManager());
        Add(Box);
    }

    public override void Before(int picture)
    {
        Settle(60);
        var tables = new HomeTables();
        var rows = tables.StageClearScenarioMaster.Where(row => (int)row.Kind == Story);
        var story = new OfficeStory((StoryScenario)Story, LocalizeSheet.StageClearScenario, [.. rows]);
        Box.Talk([.. story.Conversations(tables)[0].Skip(Program.Number("line") ?? 0)]);
        Settle(120);
    }
}
