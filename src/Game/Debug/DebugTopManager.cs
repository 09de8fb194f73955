/*
 * Builds the page once, in the constructor: a panel of text, and below it a column in which the
 * order of the Entry calls is the order on the screen. What is offered depends on state that is
 * read only at that moment, namely the progress of the dispatch and whether a key is set, so a
 * later change shows when the page is made anew. The local functions Entry and Wide give the
 * buttons one size and tie them to their actions. OnStart then lifts the cover.
 */
using Q8206.Network;

namespace Q8206.DebugUtil.DebugTop;

/// <summary>The developers' own page. No way in the game leads here; scripts and an argument of the program do.</summary>
public sealed class DebugTopManager : Node
{
    public DebugTopManager()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Steel)));
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        var modes = middle.Add(new Panel(PanelKind.Form, Palette.Blue) { Bounds = new(24, 24, 618, 276) });
        modes.Write(ScreenWord.Workshop.Modes, new SKRect(28, 56, 566, 236), Lettering.Body with { LineHeight = 1.9f });
        // The column starts 36 below the panel's lower edge (312 - 276), and its rows are as wide
        // as the panel: 618 - 24 = 594.
        var list = middle.Add(new Column { Spacing = new(0, 20), Position = new(24, 312) });

        Entry("Restart", ScreenWord.Workshop.Restart, static () => Director.I.Scene.ChangeScene(SceneName.First, true));
        Entry("Sample", ScreenWord.Workshop.Sample, static () => Director.I.Scene.ChangeScene(SceneName.SampleScene, true));
        Entry("EndTutorial", ScreenWord.Workshop.EndTutorial, Workbench.EndTutorial);
        if (DataStore.Dispatch.GetProgress() is DispatchProgress.Dispatch)
        {
            var delete = list.Add(Wide(new StampButton(ScreenWord.Workshop.DeleteTrip) { Name = "DeleteTrip" }));
            delete.SetClick(() =>
            {
                DataStore.Dispatch.DeleteFile();
                // The row was added for the state at building time, so it has to be hidden by hand
                // once the file is gone.
                delete.IsActive = false;
            });
        }
        if (DebugRestClient.IsOpen)
        {
            var slots = Add(new SaveSlots());
            var backups = Add(new BackUpBrowser());
            Entry("Slots", ScreenWord.Workshop.Slots, slots.OpenDialog);
            Entry("Backups", ScreenWord.Workshop.Backups, backups.OpenDialog);
        }
        else
        {
            list.Add(new Label(ScreenWord.Workshop.NoKey, Lettering.Body with { Align = Align.Centre }) { Size = new(594, 90) });
        }

        void Entry(string name, string text, Action act) => list.Add(Wide(new LabelButton(text) { Name = name })).SetClick(act);

        static CommonButton Wide(CommonButton button)
        {
            button.Size = new(594, 92);
            return button;
        }
    }

    protected override void OnStart() => Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
}
