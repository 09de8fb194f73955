/*
 * Shows up to two bosses running through their landscape before the fight. The constructor builds
 * the whole picture: background, masked window, runners, barrier tape, name plates and the
 * blinking headline. OnUpdate moves only the land, so the runners stay in place on the screen.
 * Play must be called to sound the alarm, change the music, close the cover and destroy the node.
 * RunningDust and Wind add to the sense of speed and animate their own children.
 */
using Stage.Skeletons;

namespace Q8206.World.Battle.UI;

/// <summary>The alarm before a fight with a boss, or with two: they run through their world while it sounds.</summary>
public sealed class BossOpening : Node
{
    const float BlinkTime = 0.5f, LandSpeed = 640, MusicDelay = 2.1f, Dark = 0.5f;
    const int Alerts = 5;

    /// <summary>The window onto their world, and where they stand in it.</summary>
    const float Top = 372, Tall = 536, Feet = 490;

    const float StripesTall = 48;

    const float OneHigh = 430, OneWide = 600, TwoWide = 285, TwoScale = 0.9f, Apart = 140;

    /// <summary>Figures on a screen are so large for each unit of the field.</summary>
    const float FigureUnit = 200;

    readonly Landscape _land;
    readonly Node _logo;

    public BossOpening(Fight fight, Landscape land)
    {
        Name = "BossOpening";
        Fill();
        BlocksTouches = true;
        var world = Accent.Of(fight.Data.WorldId);
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Mix(Palette.Ink, world, .16f)))).Fill();
        Add(new Rays(1000, Palette.Mix(Palette.Ink, world, .34f), 16) { Anchor = new(0.5f, 0), Position = new(0, 590) });
        var window = Add(new Mask { Anchors = (default, Vector2.UnitX), Position = new(0, Top), Size = new(0, Tall) });
        (_land = window.Add(land)).Fill();
        (_land.Ground, _land.Zoom) = (Feet, 0.8f);

        window.Add(new Wind()).Fill();

        var runners = Add(new Node { Anchor = new(0.5f, 0) });
        var bosses = fight.Enemy.Bosses.Take(2).ToArray();
        for (int i = 0; i < bosses.Length; i++)
        {
            // A lone boss stands in the middle; two stand at -140 and 140.
            float x = bosses.Length == 1 ? 0 : (2 * i - 1) * Apart;
            AddRunner(runners.Add(new Node { Position = new(x, Top + Feet) }), bosses[i], bosses.Length > 1);
        }
        // The tape lies over the upper and lower edges of the window and reaches 40 past each
        // side, so that its slanted ends stay out of view.
        foreach (var (y, slant) in (ReadOnlySpan<(float, float)>)[(Top, -9), (Top + Tall, 6)])
            Add(new Drawn((sketch, box) => DrawStripes(sketch, box, slant))
            {
                Anchors = (default, Vector2.UnitX), Position = new(-40, y - StripesTall / 2), Size = new(80, StripesTall),
            });
        var middle = Add(new Node { Anchor = new(0.5f, 0) });
        for (int i = 0; i < bosses.Length; i++)
            AddPlate(middle, BossGauge.NameOf(bosses[i]), bosses.Length == 1 ? 0 : (2 * i - 1) * 152, bosses.Length == 1 ? 470 : 276);

        _logo = middle.Add(new Node { Position = new(0, 204) });
        var word = Lettering.Word with { Size = 150, Colour = Palette.Red };
        var headline = _logo.Add(new Node { Rotation = -4 });
        // Written twice: the wide ink outline comes first, and the narrower light one over it
        // leaves a dark rim.
        headline.Write(ScreenWord.Battle.BigTrouble, new SKRect(-170, -100, 170, 100), word with { Outline = Palette.Ink, OutlineWidth = 26 });
        headline.Write(ScreenWord.Battle.BigTrouble, new SKRect(-170, -100, 170, 100), word with { Outline = Palette.Card, OutlineWidth = 14 });
        foreach (float x in (ReadOnlySpan<float>)[-250, 250])
        {
            _logo.Add(new Drawn((sketch, _) => sketch.Piece($"M{x} -54L{x + 52} 44H{x - 52}z", Palette.Yellow, 7, 7, 6)));
            _logo.Write("!", x, 8, Lettering.Word with { Size = 62 });
        }
    }

    static void AddRunner(Node place, EnemyUnit boss, bool isOneOfTwo)
    {
        var size = boss.Body.Max - boss.Body.Min;
        // The tighter of height and width decides. A lone boss 2 wide and 4 high gets min(430 / 4,
        // 600 / 2) = 107.5 screen units for each field unit.
        float scale = MathF.Min((isOneOfTwo ? TwoScale * OneHigh : OneHigh) / size.Y, (isOneOfTwo ? TwoWide : OneWide) / size.X);
        // Taken before the scale is converted for the figure, because the shadow and the dust go
        // by the body's size on the field.
        float half = size.X * scale * 0.42f;
        place.Add(new Drawn((sketch, _) => sketch.Fill($"O0 0 {half} 20", Palette.Ink.WithAlpha(110))));
        var runner = place.Add(new SkeletonGraphicBase());
        runner.SetResource(boss.Skeleton.Look);
        // On the field he is larger than his figure.
        scale *= boss.Figure!.Skeleton.Scale.Y / FigureUnit;
        // The negative X mirrors the figure, so that it faces left, the way it runs.
        runner.Scale = new(-scale, scale);
        runner.SetAnimeLoop(Define.AnimRun);
        // The animation must be set by now, since Highest steps through it. A figure that gets 630
        // high is shrunk to 490 / 630, about 0.78, together with its shadow and dust; a lower one
        // keeps its size.
        place.Scale = new(MathF.Min(1, Feet / (Highest(runner.SkeletonGraphic) * scale)));
        place.Add(new RunningDust { Position = new(half * 0.6f, -12) });
    }

    /// <summary>How high above the ground the figure gets while it runs. Some hop or roll, and the tape would then cross their faces.</summary>
    static float Highest(SkeletonGraphic figure)
    {
        const int Poses = 24;
        // Starting at 1 keeps the caller's division from meeting zero when there is no motion or
        // no bounds.
        float highest = 1;
        for (int i = 0; i < Poses && figure.Player?.Motion is { } motion; i++)
        {
            // The 24 steps add up to one full length of the motion.
            figure.Step(motion.Seconds / Poses);
            if (figure.Skeleton!.Bounds(out _, out var max))
                highest = MathF.Max(highest, max.Y * FigureUnit);
        }
        return highest;
    }

    /// <summary>Barrier tape right across the window.</summary>
    /// <param name="slant">How far it hangs from level at its ends: no more on a wide window, or it would bare the edge that it covers.</param>
    static void DrawStripes(Sketch sketch, SKRect box, float slant)
    {
        float tall = box.Bottom, end = box.Right;
        using var band = Outline.Read($"M0 {-slant}L{end} {slant}V{tall + slant}L0 {tall - slant}z");
        sketch.Piece(band, Palette.Yellow, 5, 0, 6);
        for (float x = 0; x < end; x += 64)
        {
            // The tape's height at x: -slant at the left end, 0 in the middle and +slant at the
            // right end, as in the outline of the band.
            float y = slant * (2 * x / end - 1);
            sketch.Fill($"M{x} {tall + y}l30 {-tall}h32l-30 {tall}z", Palette.Ink);
        }
        // Drawn after the dark stripes, so that it covers their ends along the edges.
        sketch.Stroke(band, Palette.Ink, 5);
    }

    /// <summary>A name plate as it stands on desks.</summary>
    static void AddPlate(Node middle, string name, float x, float width)
    {
        float size = width > 300 ? 50 : 38, tall = size * 2.1f, half = width / 2;
        var plate = middle.Add(new Drawn((sketch, _) =>
        {
            sketch.Piece($"M{-half - 12} {tall + 16}L{-half + 10} {tall - 14}H{half - 10}L{half + 12} {tall + 16}z", Palette.Bark, 5, 6, 8);
            sketch.Piece(new SKRect(-half, 0, half, tall), 10, 1, Palette.Card, 5, 7);
            sketch.Stroke($"B{-half + 11} 11 {width - 22} {tall - 22} 5", Palette.Plum, 4);
        }));
        plate.Position = new(x, 948);
        plate.Write(name, new SKRect(-half + 24, 0, half - 24, tall), Lettering.Word with { Size = size });
    }

    protected override void OnEnable()
    {
        // The endless fade needs a clear start: from 0 it goes up to 1 and back again, which makes
        // the headline blink.
        _logo.Opacity = 0;
        Tween.Fade(_logo, 1, BlinkTime).Ease(Ease.OutQuad).Loops(-1, LoopKind.BackAndForth);
    }

    /// <summary>They run to the left.</summary>
    protected override void OnUpdate() => _land.Middle -= LandSpeed * Time.Delta;

    /// <summary>Ends behind the closed cover.</summary>
    public async Task Play(BgmDefine music)
    {
        // Fetched now but awaited only before the cover closes, so it can load while the alarm
        // sounds.
        var wipe = FadeTexture.GetRandomTexture();
        var (sound, fade) = (Director.I.Sound, Director.I.Fade);
        fade.SwitchFadeImmediately(false);
        await fade.EffectFadeIn(FadeManager.EffectFadeTime).WaitAsync(Gone);
        for (int i = 0; i < Alerts; i++)
            if (sound.PlaySe(SeDefine.BossAlert) is { } alert)
                await alert.Ended.WaitAsync(Gone);
        sound.PlaySe(SeDefine.EnteringBossBattle);
        // With None the main music is left as it is; otherwise it pauses and the boss's music
        // takes over after MusicDelay.
        if (music is not BgmDefine.None)
        {
            sound.PauseMainBgm();
            sound.PlaySubBgm(music, MusicDelay);
        }
        // The picture has to be in place before the cover starts to close with it.
        fade.SetEffectFadeImage(await wipe);
        await fade.EffectFadeOut(FadeManager.EffectFadeTime).WaitAsync(Gone);
        await this.PauseScaled(Dark);
        Destroy();
    }
}

/// <summary>Clouds that stay behind somebody who runs to the left.</summary>
sealed class RunningDust : Node
{
    const float Seconds = 0.5f, Far = 130, High = 34;

    public RunningDust()
    {
        for (int i = 0; i < 3; i++)
            Add(new Drawn(static (sketch, _) =>
            {
                // The same cloud three times, each smaller than the last, which leaves a dark rim
                // and a shaded edge around the light middle.
                foreach (var (grow, colour) in (ReadOnlySpan<(float, SKColor)>)[(4, Palette.Ink), (0, Palette.PaperShade), (-4, Palette.Card)])
                {
                    sketch.Fill("O0 0 16", colour);
                    for (int ball = 0; ball < 7; ball++)
                    {
                        var (sin, cos) = MathF.SinCos(ball * 0.9f);
                        sketch.Fill($"O{20 * cos + grow / 4} {18 * sin + grow / 4} {13 + ball % 2 * 4 + grow}", colour);
                    }
                }
            }));
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < Children.Count; i++)
        {
            // The clouds are a third of a round apart. Halfway, one is 65 to the right, 8.5 up and
            // at scale 0.55; it has shrunk to nothing when it starts anew, so the jump back is not
            // seen.
            float part = (Animator.Phase(Seconds) + i / 3f) % 1;
            (Children[i].Position, Children[i].Scale) = (new(Far * part, -High * part * part), new(1.1f * (1 - part)));
        }
    }
}

/// <summary>Lines in the air that somebody runs through, to the left.</summary>
sealed class Wind : Node
{
    const float Speed = 1500, Apart = 300;

    static readonly (float Y, float Length, float Thick)[] Lines =
        [(58, 170, 6), (98, 190, 8), (188, 120, 8), (228, 160, 6), (308, 90, 6), (328, 110, 8)];

    public Wind()
    {
        // OnUpdate matches children to Lines by index, so the children must keep this order and
        // nothing may be added before them.
        foreach (var (y, length, thick) in Lines)
            Add(new Drawn((sketch, _) => sketch.Line(0, 0, length, 0, Palette.Card.WithAlpha(170), thick)) { Y = y });
    }

    protected override void OnUpdate()
    {
        // A round reaches 300 past both sides. The longest line is 190, so each is out of view
        // when it jumps back to the left.
        float round = Width + 2 * Apart;
        // Lines take turns at 0.8, 1 and 1.2 times Speed; for the first the period is round / 1200
        // seconds.
        for (int i = 0; i < Lines.Length; i++)
            Children[i].X = (Animator.Phase(round / Speed / (0.8f + i % 3 * 0.2f), isScaled: true) * round + i * Apart) % round - Apart;
    }
}
