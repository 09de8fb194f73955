/*
 * Offers up to four open stages as a column of buttons, from which a trip starts. The work runs in
 * a fixed order: register the tables and the map routes, load them all, then build the tables and
 * the buttons from what was loaded. If a table is missing, the node stays empty.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.Util;
using Stage;

namespace Q8206.World;

/// <summary>Stands where the lockers will be: the open stages, newest first. The first team of the company goes where the player points.</summary>
public sealed class StageChoice : Node
{
    const int Most = 4;
    const float Tall = 100;

    protected override void OnStart() => Fill(Gone).Forget();

    async Task Fill(CancellationToken gone)
    {
        HomeTables.Register();
        // Ordered by world first and stage second: stage 1 of world 2 stands before stage 9 of
        // world 1. The tutorial is left out before the four are counted.
        var open = DataStore.World.GetWorldProgressList().Where(stage => stage.StageId != Define.TutorialStageId)
            .OrderByDescending(stage => (stage.Id, stage.StageId)).Take(Most).ToArray();
        foreach (var stage in open)
            DataStore.Resource.RegisterListMapRoute(stage.Id, stage.StageId);
        await DataStore.Resource.LoadAll().WaitAsync(gone);
        var tables = new HomeTables();
        if (tables.Missing.Count > 0)
            return;
        var dispatch = new DispatchStart(tables, Director.I.Common);
        for (int i = 0; i < open.Length; i++)
        {
            var (world, number) = (open[i].Id, open[i].StageId);
            string name = Localization.GetText(LocalizeSheet.StageName, world, number) ?? "";
            var button = Add(new LabelButton(string.Format(ScriptLocalization.Common.ResultMain_StageName, world, number, name)));
            (button.Name, button.Bounds) = ($"Stage{world}-{number}", new(0, i * Tall, Width, i * Tall + 88));
            bool hasMap = DataStore.Resource.GetMapRoute(world, number) is { Count: > 0 };
            // A stage without a map is grey but stays enabled, so that a click can still reach
            // Coming.Say. One with a map that the player cannot afford is grey and disabled.
            button.IsEnable = !hasMap || dispatch.CanAfford(tables.SugorokuWorldMaster[(world, number)]);
            button.BackImage.IsGrey = !hasMap || !button.IsEnable;
            button.SetClick(hasMap ? () => Begin(dispatch, world, number) : () => Coming.Say(name));
        }
    }

    static void Begin(DispatchStart dispatch, int world, int stage)
    {
        // The scene changes only if the dispatch has begun; otherwise the player stays here.
        if (dispatch.Begin(world, stage, team: 0, out _))
            Leaving.FadeTo(SceneName.Sugoroku);
    }
}
