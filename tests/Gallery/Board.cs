using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Stage;

namespace Gallery;

/// <summary>Any stage with any team: --stage 1-2 --team 1,5,7 --seed 3. The stamps show what the team looks like in the middle of a trip.</summary>
class Board : Page
{
    static readonly int[] Team = [.. (Program.Option("team") ?? "1,2,3,4,5").Split(',').Select(int.Parse)];
    static readonly int Seed = int.Parse(Program.Option("seed") ?? "1");

    /// <summary>Of the trip; 0 begins a new one.</summary>
    protected virtual int StartsAt => 6;

    public override (int, int) Motion => (1, 1);

    public Board()
    {
        var stage = (Program.Option("stage") ?? "1-1").Split('-');
        Director.I.Fade.SwitchFadeImmediately(true);
        RunTables.Register();
        DataStore.Resource.SetCompletedAll(() =>
        {
            var tables = new RunTables();
            Chance.Seed(Seed);
            DataStore.Scenario.SetTutorial(TutorialState.End);
            RunRecord.Begin(tables, int.Parse(stage[0]), int.Parse(stage[1]), [.. Team.Select(id => RunRecord.CreateMember(tables, new() { Id = id, Level = 10, CareerCount = 1 }))]);
            Prepare();
            Add(new SugorokuManager { Ended = () => Director.I.Fade.FadeOut(null, 1) });
        });
        DataStore.Resource.StartLoadAll();
    }

    void Prepare()
    {
        if (StartsAt == 0) return;
        DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
        DataStore.Dispatch.SetRouteListIndex(StartsAt);
        DataStore.Dispatch.SetPlayerGold(12480);
        DataStore.Dispatch.SetDiceList([new() { Id = 3 }, new() { Id = 0 }, new() { Id = 1 }]);
    }

    public override void Before(int picture) => Settle(150);
}
