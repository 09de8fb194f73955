/*
 * Fills the stores with six open rooms at level 10 and twenty employees, then times frames of that
 * office, first left alone and then while a finger drags the view. Run sets up the data before it
 * adds the OfficeTopManager, and hands Play, which receives, steps and paints once, to Measure.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Benchmark;

/// <summary>The largest office there can be, all at work and under the player's finger: 60 frames a second, and no memory for them.</summary>
static class Offices
{
    const int Rooms = 6, Staff = 20, TopLevel = 10;

    public static void Run()
    {
        using var engine = Windowless.StartGame();
        Director.I.Time.Synchronise(1_000_000);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.Character.SetCharacterList(Enumerable.Range(1, Staff).Select(id => new UserCharacterData { Id = id, Level = 1, CareerCount = 1 }));
        DataStore.Office.SetOfficeDataList(Enumerable.Range(1, Rooms).Select(id => new UserOfficeData { Id = id, Level = TopLevel }));
        DataStore.Office.SetFloorDataList(Enumerable.Range(1, Rooms).Select(id => new UserFloorData { Id = id, FloorState = FloorState.Open }));
        engine.Canvas.Add(new OfficeTopManager());
        // Frames go by unmeasured until the list holds at least 21 characters, one more than the
        // staff, so that loading is not timed.
        while (engine.Canvas.Find<OfficeCharacterManager>() is not { OfficeCharacters.Count: > Staff })
            Play([]);

        Measure.Print("a frame of a day at the office", 6000, () => Play([]));
        var finger = new InputEvent[1];
        int frame = 0;
        engine.Step([new(InputKind.PointerDown, Finger(0))]);
        Measure.Print("the same while the view is dragged", 2000, () =>
        {
            finger[0] = new(InputKind.PointerMove, Finger(++frame));
            Play(finger);
        });

        void Play(ReadOnlySpan<InputEvent> events)
        {
            engine.Receive();
            engine.Step(events);
            engine.Paint();
        }

        // x stays within 230 to 430 and y within 400 to 600; frame 0 is at (330, 600).
        static Vector2 Finger(int frame) => new(330 + 100 * MathF.Sin(frame / 20f), 500 + 100 * MathF.Cos(frame / 30f));
    }
}
