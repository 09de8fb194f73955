/*
 * Films a button while it is pressed and released, and a toggle while it slides, by sending
 * pointer input and a state change between pictures.
 */
using Q8206;

namespace Gallery;

/// <summary>Pressed, let go, and settling.</summary>
sealed class ButtonInMotion : Page
{
    public override (int, int) Motion => (8, 2);

    public ButtonInMotion()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Mint, .35f)))).Fill();
        Put(new StampButton(ScriptLocalization.Office.Locker_StartDispatch), 120, 400, 520, 560);
        Put(new ToggleButton(ScriptLocalization.Common.Menu_PushOn, ScriptLocalization.Common.Menu_PushOff), 244, 600, 396, 656);
    }

    public override void Before(int picture)
    {
        // The point is the middle of the stamp button: (120 + 520) / 2 = 320 and (400 + 560) / 2 =
        // 480.
        if (picture is 0 or 2)
            Engine.Current.Step([new(picture == 0 ? InputKind.PointerDown : InputKind.PointerUp, new Vector2(320, 480))]);
        // Child 2 is the toggle, after the background and the stamp button, so the order in the
        // constructor matters.
        if (picture == 2)
            Children[2].Find<ToggleButton>()!.SlideState(true, 0.1f);
    }
}
