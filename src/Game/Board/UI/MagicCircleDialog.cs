/*
 * Plays a scene in two halves, with a white screen between them. LightUp must run first: it opens
 * the dialog, fades a bright napkin in over the plain one and ends with the screen white. Reveal
 * then sets up the companion behind that white and fades the view back in. Neither half closes the
 * dialog.
 */
using Q8206.World.Sugoroku.Util;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.UI;

/// <summary>What a wet mug has left on a napkin. The ring lights up, all turns white, and somebody has come out of it.</summary>
public sealed class MagicCircleDialog : SugorokuDialogBase
{
    const float DelayTime_BeforeFade = 1, FadeOutTime = 1.2f, FadeInTime = 1.5f, DelayTime_AfterAnimeEnd = 1.5f, Side = 372;

    readonly Node _panel, _magicCircle, _light;
    readonly SkeletonGraphicBase _companion;

    public MagicCircleDialog()
    {
        _panel = Add(new Node { Name = "Panel", Size = new(Side), Pivot = new(0.5f), Anchor = new(0.5f), Y = -68 });
        _magicCircle = AddNapkin(Palette.Paper, Palette.Bark);
        _light = AddNapkin(Palette.Tint(Palette.Yellow, .75f), Palette.Tint(Palette.Yellow, .2f));
        _companion = _panel.Add(new SkeletonGraphicBase { Position = new(Side / 2, 290) });
    }

    Node AddNapkin(SKColor paper, SKColor ink)
    {
        var napkin = _panel.Add(new Node { Size = new(Side) });
        napkin.Add(new Drawn((sketch, box) =>
        {
            sketch.Piece(box, 10, 1, paper, 5, 7, 10);
            sketch.Stroke($"B16 16 {Side - 32} {Side - 32} 6", Palette.PaperShade, 4, 10, 10);
        })).Fill();
        // The ring has to stay the napkin's last child, because LightUp finds it as Children[^1].
        // Its pivot in the middle lets it turn on the spot.
        napkin.Add(new Drawn((sketch, _) => DrawRing(sketch, ink)) { Name = "Ring", Size = new(Side), Pivot = new(0.5f), Position = new(Side / 2) });
        return napkin;
    }

    static void DrawRing(Sketch sketch, SKColor ink)
    {
        const float At = Side / 2;
        sketch.Stroke($"O{At} {At} 150", ink, 15);
        sketch.Stroke($"O{At + 3} {At - 2} 122", ink, 6);
        sketch.Stroke($"X{At} {At} 122 47 5", ink, 7);
        // The farthest dot reaches about 177 from the middle, within the half side of 186, so the
        // ring stays on the napkin as it turns.
        sketch.Fill($"O{At + 158} {At - 40} 9O{At + 172} {At - 12} 5O{At - 150} {At + 74} 7", ink);
    }

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.6f, -6);

    /// <summary>Ends when all is white. That waits while the game is paused: the menu would turn white, too.</summary>
    public async Task LightUp()
    {
        (_light.Opacity, _companion.IsActive) = (0, false);
        await Open();
        Director.I.Sound.PlaySe(SeDefine.MagicCircleActivation);
        Tween.Fade(_light, 1, DelayTime_BeforeFade).Ease(Ease.InQuad);
        // Both rings turn alike, so they stay in line while one shines through the other. The turn
        // takes 2.2 seconds, 1 before the fade and 1.2 during it, so it doesn't stop in sight.
        foreach (var napkin in (ReadOnlySpan<Node>)[_magicCircle, _light])
            Tween.Rotate(napkin.Children[^1], napkin.Children[^1].Rotation + 72, DelayTime_BeforeFade + FadeOutTime).Ease(Ease.InQuad);
        await this.PauseScaled(DelayTime_BeforeFade);

        var fade = Director.I.Fade;
        fade.SetFadeColor(1, 1, 1, 1);
        // Gone ends only the waiting here; the fade itself belongs to the Director.
        await fade.FadeOut(FadeOutTime).WaitAsync(Gone);
    }

    /// <summary>Ends when whoever has come has been seen.</summary>
    public async Task Reveal(SkeletonData? look)
    {
        // Still hidden by the white, the glow drops to 0.4 and the companion appears without a
        // visible jump.
        _light.Opacity = 0.4f;
        _companion.IsActive = true;
        _companion.SetResource(look);
        _companion.SetAnimeLoop(Define.AnimRunFront);
        await Director.I.Fade.FadeIn(FadeInTime).WaitAsync(Gone);
        await this.PauseScaled(DelayTime_AfterAnimeEnd);
    }
}
