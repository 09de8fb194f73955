/*
 * Shows a card with a win and a lose button in place of a fight, and passes the answer to the trip
 * in the save. OnStart fades in and starts Fight, which loads the tables, takes up the trip and
 * only then adds the buttons; a click goes to End.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using Q8206.World.UI;
using Stage;

namespace Q8206.World.Battle;

/// <summary>Stands where the battle will be fought: two buttons answer how it ended.</summary>
public sealed class BattleStandIn : Node
{
    readonly Node _middle;

    public BattleStandIn()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Red, .3f)));
        // Anchored at half the width and moved back by half its own, so it stays centred on wider
        // screens.
        _middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        _middle.Add(new DialogCard(new(70, 380, 570, 640), ScriptLocalization.Sugoroku.Square_BattleNormal_Title, close: false));
    }

    protected override void OnStart()
    {
        Director.I.Fade.SwitchFadeImmediately(false);
        Director.I.Fade.EffectFadeIn(null, FadeManager.EffectFadeTime);
        Fight().Forget();
    }

    async Task Fight()
    {
        RunTables.Register();
        // If Gone ends the wait, the await throws and no button is added.
        await DataStore.Resource.LoadAll().WaitAsync(Gone);
        var run = new Fought(new(), RunState.Load());
        Button("Win", ScreenWord.Battle.Won, 190, true);
        Button("Lose", ScreenWord.Battle.Lost, 450, false);

        void Button(string name, string text, float x, bool isWin)
        {
            var button = _middle.Add(new LabelButton(text) { Name = name, Size = new(220, 88), Position = new(x, 530) });
            button.SetClick(() => End(run, isWin));
        }
    }

    void End(Fought run, bool isWin)
    {
        // A result means that the trip is over; null means that it goes on, back on the board.
        if (run.EndFight(isWin) is { } result)
            Add(new ResultDialog(result)).OpenDialog();
        else
            Director.I.Scene.FadeTo(SceneName.Sugoroku);
    }

    sealed class Fought(RunTables tables, RunState state) : DataBase(tables, state);
}
