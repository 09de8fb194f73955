using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Sample;

/// <summary>The developers' playground: the fight that waits in the save, letter forms, the covers between scenes, and ways to fall.</summary>
public sealed class SampleManager : Node
{
    const float CoverTime = 1;

    static readonly (LocalizeType Type, string Name)[] Languages =
    [
        (LocalizeType.Japanese, "日本語"), (LocalizeType.English, "English"), (LocalizeType.Korean, "한국어"),
        (LocalizeType.TraditionalChinese, "繁體中文"), (LocalizeType.SimplifiedChinese, "简体中文"),
    ];

    readonly FadeTexture _wipes = new();

    public SampleManager()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Steel)));
        Director.I.TempData.Clear();
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });

        var fight = middle.Add(new StampButton(ScreenWord.Workshop.Fight)
        {
            Bounds = new(24, 24, 616, 116), IsEnable = DataStore.Dispatch.GetBattleData().Ids.Count > 0,
        });
        fight.SetClick(static () => Director.I.Fade.EffectFadeOut(static () => Director.I.Scene.ChangeScene(SceneName.Battle, true),
            FadeManager.EffectFadeTime));

        foreach (var (i, (type, name)) in Languages.Index())
            middle.Add(new LabelButton(name) { Bounds = SKRect.Create(24 + i % 3 * 200, 136 + i / 3 * 92, 192, 80) }).SetClick(() =>
            {
                Director.I.Font.SetFont(type);
                Director.I.Scene.ChangeScene(SceneName.SampleScene, false); // texts that are written already keep their letters
            });

        middle.Add(new LabelButton(ScreenWord.Workshop.Cover) { Bounds = new(24, 330, 312, 414) }).SetClick(static () =>
            Director.I.Fade.FadeOut(static () => Director.I.Fade.FadeIn(null, CoverTime), CoverTime));
        middle.Add(new LabelButton(ScreenWord.Workshop.Wipe) { Bounds = new(328, 330, 616, 414) }).SetClick(() =>
        {
            Director.I.Fade.SetEffectFadeImage(_wipes.GetRandomTexture());
            Director.I.Fade.EffectFadeOut(static () => Director.I.Fade.EffectFadeIn(null, CoverTime), CoverTime);
        });
        middle.Add(new DeadAnimation { Bounds = new(0, 430, 640, 1136) });
        var picture = middle.Add(new FadeRawImage("ui/large/president") { Bounds = new(490, 440, 616, 566), Range = 1 });
        middle.Add(new LabelButton(ScreenWord.Workshop.Reveal) { Bounds = new(328, 440, 482, 524) }).SetClick(() =>
        {
            picture.SetMaskTexture(_wipes.GetRandomTexture());
            Tween.Value(picture, 0, 1, CoverTime, range => picture.Range = range);
        });
    }

    protected override void OnStart()
    {
        Director.I.Fade.EffectFadeIn(null, 0);
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
