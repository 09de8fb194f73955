/*
 * Shows stage, experience and gold of a finished trip on one card, with a button back to the
 * office. The constructor only builds the picture; OpenDialog then stops the time, clears the back
 * key's list and fades in, so it has to be called once the dialog is in the scene.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using Stage;

namespace Q8206.World.UI;

/// <summary>The receipt for a trip that has been settled. It stands in the scene in which the trip ended, whose time stands still.</summary>
public sealed class ResultDialog : Node
{
    readonly TripResult _result;

    public ResultDialog(TripResult result)
    {
        _result = result;
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .3f)));
        // Anchored at the middle of the screen and moved left by half its width, so the column is
        // centred however wide the screen is.
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        var card = middle.Add(new DialogCard(new(36, 200, 604, 760), ScriptLocalization.Common.ResultMain_Outcome, close: false));
        string stage = Localization.GetText(LocalizeSheet.StageName, result.WorldId, result.StageId) ?? "";
        // The card is 604 - 36 = 568 wide, so 284 is its middle.
        card.Write(string.Format(ScriptLocalization.Common.ResultMain_StageName, result.WorldId, result.StageId, stage), 284, 120, Lettering.Heading);
        card.Write($"+{result.Exp:N0}", 284, 240, Lettering.Heading);
        card.Write(string.Format(ScriptLocalization.Common.Header_Money, result.Gold), 284, 340, Lettering.Heading);

        var back = middle.Add(new StampButton(ScriptLocalization.Common.ResultMain_Return) { Name = "Return", Bounds = new(170, 900, 470, 1000) });
        back.SetClick(() => Leave(SceneName.OfficeTop));
    }

    public void OpenDialog()
    {
        Time.IsPaused = true;
        Director.I.BackKey.ClearList();
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }

    static void Leave(SceneName next) => Director.I.Scene.FadeTo(next);
}
