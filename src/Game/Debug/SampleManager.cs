/*
 * Lays out the playground in its constructor and leaves the work to short handlers. The fights
 * hand over to SampleFight, which passes its choice to the battle through the TempData that is
 * emptied here first. A change of language sets the font and enters this scene again. Cover, Wipe
 * and Reveal each play one effect forth and back, and await each half so that the second starts
 * when the first has ended.
 */
namespace Q8206.Sample;

/// <summary>The developers' playground: fights, letter forms, the covers between scenes, and ways to fall.</summary>
public sealed class SampleManager : Node
{
    const float CoverTime = 1;

    static readonly (LocalizeType Type, string Name)[] Languages =
    [
        (LocalizeType.Japanese, "日本語"), (LocalizeType.English, "English"), (LocalizeType.Korean, "한국어"),
        (LocalizeType.TraditionalChinese, "繁體中文"), (LocalizeType.SimplifiedChinese, "简体中文"),
    ];

    public SampleManager()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Steel)));
        // SampleFight.CreateScene tells a sample fight from a trip's battle by whether a number is
        // stored. Clearing the store keeps a leftover number from turning the next battle into a
        // sample.
        Director.I.TempData.Clear();
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });

        // Usable only if the dispatch has battle data with at least one id; this is read once,
        // while the scene is built.
        var fight = middle.Add(new StampButton(ScreenWord.Workshop.Fight)
        {
            Bounds = new(24, 16, 616, 92), IsEnable = DataStore.Dispatch.GetBattleData().Ids.Count > 0,
        });
        // Enter and not Start: no number is stored, so CreateScene gives null and the battle
        // belongs to the trip.
        fight.SetClick(SampleFight.Enter);

        var deck = middle.Add(new ToggleButton(ScriptLocalization.Common.Menu_PushOn, ScriptLocalization.Common.Menu_PushOff)
        {
            Name = "Deck", Position = new(24, 106),
        });
        middle.Write(ScreenWord.Workshop.OwnTeam, new SKRect(190, 102, 616, 166), Lettering.Word with { Align = Align.Left });
        for (int i = 1; i <= SampleFight.Count; i++)
        {
            // The handlers need a copy of their own, since a for loop has one variable for all its
            // rounds; they would all see 11 after the loop. The toggle, by contrast, is meant to
            // be read at the time of the click.
            int number = i;
            middle.Add(new CommonNoTextButton(null, $"{i}") { Name = $"Fight{i}", Bounds = SKRect.Create(i * 60 - 36, 174, 54, 64) })
                .SetClick(() => SampleFight.Start(number, deck.IsSelect));
        }

        foreach (var (i, (type, name)) in Languages.Index())
            middle.Add(new LabelButton(name) { Bounds = SKRect.Create(24 + i * 120, 250, 112, 72) }).SetClick(() =>
            {
                // The font must be set before the scene changes, because the new scene's texts
                // take it when they are made.
                Director.I.Font.SetFont(type);
                Director.I.Scene.ChangeScene(SceneName.SampleScene, false); // a new scene, since existing texts keep their font
            });

        middle.Add(new LabelButton(ScreenWord.Workshop.Cover) { Bounds = new(24, 330, 312, 414) }).SetClick(Cover);
        middle.Add(new LabelButton(ScreenWord.Workshop.Wipe) { Bounds = new(328, 330, 616, 414) }).SetClick(Wipe);
        middle.Add(new LabelButton(ScreenWord.Workshop.Films) { Name = "Films", Bounds = new(24, 440, 312, 524) })
            .SetClick(Director.I.Ad.OpenDebugger);
        middle.Add(new DeadAnimation { Bounds = new(0, 430, 640, 1136) });
        var picture = middle.Add(new FadeRawImage("ui/president") { Bounds = new(490, 440, 616, 566) });
        middle.Add(new LabelButton(ScreenWord.Workshop.Reveal) { Name = "Reveal", Bounds = new(328, 440, 482, 524) })
            .SetClick(() => Reveal(picture));
    }

    static async Task Cover()
    {
        await Director.I.Fade.FadeOut(CoverTime);
        await Director.I.Fade.FadeIn(CoverTime);
    }

    static async Task Wipe()
    {
        // The texture is awaited before the fade starts, so the wipe already has its new shape in
        // the first frame.
        Director.I.Fade.SetEffectFadeImage(await FadeTexture.GetRandomTexture());
        await Director.I.Fade.EffectFadeOut(CoverTime);
        await Director.I.Fade.EffectFadeIn(CoverTime);
    }

    static async Task Reveal(FadeRawImage picture)
    {
        // The mask is set once and serves both ways: Range runs from 0 to 1 and back to 0, and
        // each way takes CoverTime.
        picture.SetMaskTexture(await FadeTexture.GetRandomTexture());
        await Tween.Value(picture, 0, 1, CoverTime, range => picture.Range = range).End;
        await Tween.Value(picture, 1, 0, CoverTime, range => picture.Range = range).End;
    }

    protected override void OnStart() => Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
}
