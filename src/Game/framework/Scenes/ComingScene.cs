using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>Stands where a scene is still to be built: says which, and leads back.</summary>
public sealed class ComingScene : Node
{
    public ComingScene(SceneName name)
    {
        Fill();
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Paper))).Fill();
        var note = Add(new DialogCard(new(70, 380, 570, 640), name.ToString(), close: false));
        note.Write("Opens soon.", note.Area, Lettering.Heading);
        var back = Add(new LabelButton("←") { Bounds = new(220, 700, 420, 784) });
        back.SetClick(Leave);
    }

    static void Leave() => Director.I.Fade.FadeOut(() => Director.I.Scene.ChangeScene(SceneName.Title, true), FadeManager.FadeTime);

    protected override void OnStart()
    {
        Director.I.BackKey.AddKeyCallback(this, Leave);
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
