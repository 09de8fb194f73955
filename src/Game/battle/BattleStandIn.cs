using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using Stage;

namespace Q8206.World.Battle;

/// <summary>Stands where the battle will be fought: two buttons answer how it ended.</summary>
public sealed class BattleStandIn : Node
{
    public BattleStandIn()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Red, .3f)));
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        middle.Add(new DialogCard(new(70, 380, 570, 640), ScriptLocalization.Sugoroku.Square_BattleNormal_Title, close: false));
        Button("Win", ScreenWord.Battle.Won, 190, true);
        Button("Lose", ScreenWord.Battle.Lost, 450, false);

        void Button(string name, string text, float x, bool isWin)
        {
            var button = middle.Add(new LabelButton(text) { Name = name, Size = new(220, 88), Position = new(x, 530) });
            button.SetClick(() => End(isWin));
        }
    }

    protected override void OnStart()
    {
        Director.I.Fade.SwitchFadeImmediately(false);
        Director.I.Fade.EffectFadeIn(null, FadeManager.EffectFadeTime);
    }

    static void End(bool isWin)
    {
        var trip = RunState.Load();
        trip.BattleData.IsWin = isWin;
        trip.Store([SaveKind.Battle]);
        Director.I.Scene.FadeTo(SceneName.Sugoroku);
    }
}
