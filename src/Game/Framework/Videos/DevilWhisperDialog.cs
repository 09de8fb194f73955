/*
 * Builds a card with a drawing, a figure, a text and two buttons, of which one is active at a
 * time. The constructor makes both buttons through Offer, then has ChangeSkipMode choose between
 * them by whether the player skips videos. What a click does is left to the two actions that the
 * caller passes in.
 */
namespace Q8206.Util;

/// <summary>Norma offers to undo a loss, for watching a video or, with a pass, at once.</summary>
[NothingLeadsHere]
public sealed class DevilWhisperDialog : DialogBase
{
    readonly CommonButton _watchButton, _writeOffButton;

    public DevilWhisperDialog(Action watchVideo, Action writeOff)
        : base(new DialogCard(new(60, 250, 580, 880), ScriptLocalization.Common.DevilWhisper_Title, tape: Palette.Plum))
    {
        Card.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Fill($"X{box.MidX} 140 150 124 16", Palette.Tint(Palette.Lilac, .5f));
            sketch.Fill($"O{box.MidX} 296 62 10", Palette.Ink.WithAlpha(60));
        })
        { Bounds = new(90, 30, 430, 340) });
        Card.Add(new ScreenFigure(ScreenFigure.Norma, "Flying") { Position = new(260, 330), Scale = new(1.2f) });
        Card.Write(ScriptLocalization.Common.DevilWhisper_Description, new SKRect(20, 348, 500, 490),
            Lettering.Body with { Align = Align.Centre, LineHeight = 1.4f });
        _watchButton = Offer("Watch", ScriptLocalization.Common.VideoBonus_4, "video", watchVideo);
        _writeOffButton = Offer("WriteOff", ScreenWord.Shell.WriteOff, "skip", writeOff);
        // Comes after both Offer calls because it sets both buttons. The setting is read once
        // here, so a later change shows only when ChangeSkipMode is called again.
        ChangeSkipMode(Director.I.Common.IsSkipVideo);
    }

    /// <summary>
    /// Gives each button the same bounds, so they would cover each other if both were active.
    /// </summary>
    CommonButton Offer(string name, string text, string icon, Action act)
    {
        var button = Card.Add(new StampButton(text) { Name = name, Bounds = new(100, 508, 420, 604) });
        button.BackImage.Icon = icon;
        button.SetColor(Palette.Yellow);
        button.SetClick(act);
        return button;
    }

    /// <summary>Shows what this player is offered.</summary>
    public void ChangeSkipMode(bool isSkipVideo) => (_watchButton.IsActive, _writeOffButton.IsActive) = (!isSkipVideo, isSkipVideo);
}
