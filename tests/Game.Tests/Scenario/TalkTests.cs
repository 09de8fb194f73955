/*
 * Plays the talk box and the spotlight frame by frame, without a picture, and checks when pages
 * turn, what a tap reaches and how dark the screen is. Each test adds nodes to the engine's
 * canvas, starts a talk or points the light at something, and then steps the engine itself,
 * because nothing moves between steps. Progress is read from the number of visible letters, from
 * the indices that the talk reports and from the task that ends with it.
 */
namespace Game.Tests.Scenario;

/// <summary>The text box of lessons and stories.</summary>
public class TalkTests : GameTest
{
    readonly ScenarioDialog _box;

    public TalkTests() => _box = Engine.Canvas.Add(new ScenarioDialog());

    static SpokenLine Say(string text) => new(ScenarioTalker.None, text);

    /// <summary>
    /// While a page is being written this is the number of letters shown so far. Once it is
    /// finished the number lies beyond the length of the text, which is why the tests wait for more
    /// than 50 with a text of 50 letters.
    /// </summary>
    int Written => _box.Find<Label>()!.VisibleLetters;

    /// <summary>
    /// The condition is tested before the first step, so the answer is 0 if it already holds. After
    /// 600 frames, ten seconds of the game, the test fails instead of running for ever.
    /// </summary>
    int Until(Func<bool> condition)
    {
        int frames = 0;
        for (; !condition(); frames++)
        {
            Assert.True(frames < 600);
            Step();
        }
        return frames;
    }

    /// <summary>
    /// The key goes in with a frame of its own, and a second frame lets the talk act on it before
    /// the test looks.
    /// </summary>
    void Escape()
    {
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        Step();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Fifty_letters_take_a_second_however_fast_a_fight_is_watched(float speed)
    {
        Time.Speed = speed;
        _box.Talk([Say(new('x', 50))]);
        // The count starts at the first visible letter, so the time in which the box opens is left
        // out. At 50 letters a second and 60 frames a second the rest takes about 59 frames,
        // whether the speed is 1 or 4.
        Until(() => Written > 0);
        Assert.InRange(Until(() => Written > 50), 58, 60);
    }

    [Fact]
    public void Escape_turns_the_page_only_when_it_is_written_and_an_empty_one_is_so_at_once()
    {
        List<int> lines = [];
        // The talk reports the index of a line when its page begins, so the list shows how far it
        // has come.
        var end = _box.Talk([Say(new('x', 50)), Say(""), Say("x")], lines.Add);
        Until(() => Written > 0);
        Escape();
        Assert.Equal([0], lines);
        // Escape on an unfinished page neither turns it nor shows the rest: the writing goes on
        // between 1 and 49 letters.
        Assert.InRange(Written, 1, 49);
        Tap(new System.Numerics.Vector2(320, 100)); // shows the rest of the page
        Step();
        Assert.Equal([0], lines);
        Escape();
        Assert.Equal([0, 1], lines);
        Step();
        Escape();
        Assert.Equal([0, 1, 2], lines);
        // One letter takes a little longer than a frame, so the last page needs a few frames
        // before Escape may end the talk.
        Step(3);
        Escape();
        Assert.True(end.IsCompletedSuccessfully);
    }

    /// <summary>A player who has already pressed the button need not read on that he should.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_on_the_button_that_is_pointed_at_presses_it_and_turns_the_page(bool isWritten)
    {
        int presses = 0;
        var button = new CommonButton { Size = new(130, 74), Position = new(320, 100) };
        // The button goes in front of the box in the list of children, so the box comes after it
        // and must let the tap through.
        Engine.Canvas.Insert(button, 0);
        button.SetClick(() => presses++);
        var end = _box.Talk([Say(new('x', 50))], _ => _box.PointAt(button));
        // In one case the tap comes with the first letters, in the other after the last. Elsewhere
        // a tap on an unfinished page just shows the rest, but on the button that is pointed at it
        // has to end the talk as well.
        Until(() => Written > (isWritten ? 50 : 0));
        Tap(new System.Numerics.Vector2(320, 100));
        Until(() => end.IsCompleted);
        Assert.Equal(1, presses);
    }

    /// <summary>An employee who is hired in a lesson disappears from the list while the light is still on him.</summary>
    [Fact]
    public void Nothing_points_at_what_is_gone()
    {
        var light = Engine.Canvas.Add(new Spotlight());
        var card = Engine.Canvas.Add(new Node { Bounds = new(100, 400, 200, 500) });
        light.PointAt(card, Direction4.Up);
        Step();
        Assert.NotNull(light.Find<GuideArrow>());
        card.Destroy();
        // Nobody tells the light that its target is gone. It has to notice that by itself in the
        // next frame.
        Step();
        Assert.Null(light.Find<GuideArrow>());
    }

    [Fact]
    public void A_list_stands_still_while_something_in_it_is_pointed_at()
    {
        var list = Engine.Canvas.Add(new ScrollView { Bounds = new(0, 0, 640, 600) });
        list.Content.Size = new(640, 2000);
        var button = list.Content.Add(new CommonButton { Size = new(130, 74), Position = new(320, 400) });
        var light = Engine.Canvas.Add(new Spotlight());
        light.PointAt(button, Direction4.Up);
        // The drag starts on the button itself. The same drag is repeated after the release and
        // must scroll then, which proves that the light held the list and not a movement that was
        // too short.
        Drag(new(320, 400), new(0, -20), 10, 1);
        Assert.Equal(0, list.Scroll.Y);
        light.Release();
        light.Destroy();
        Drag(new(320, 400), new(0, -20), 10, 1);
        Assert.True(list.Scroll.Y > 0);
    }

    [Fact]
    public void The_screen_stays_dark_from_a_talk_to_the_thing_that_it_leads_to()
    {
        var button = Engine.Canvas.Add(new CommonButton { Size = new(130, 74), Position = new(320, 100) });
        var light = Engine.Canvas.Add(new Spotlight());
        // Layers of darkness multiply: one that takes half the light leaves 0.5, two leave 0.25
        // and none leaves 1. A gap or an overlap between the veil and the spotlight therefore
        // falls outside the range that is checked below.
        double Bright() => Shades(Engine.Canvas).Aggregate(1.0, (seen, dark) => seen * (1 - dark));
        static IEnumerable<float> Shades(Node node) => !node.IsActive ? []
            : node is Veil veil ? [veil.Opacity * veil.Strength]
            : node is Spotlight ? [node.Opacity * node.Find<Drawn>()!.Opacity * Spotlight.Darkness]
            : node.Children.SelectMany(Shades);

        _box.Talk([Say("")]);
        Until(() => Bright() < .51);
        Step(20);
        // The task is not awaited, since closing the box needs the frames that the loop below
        // steps. Its second half points the light as soon as the box has closed.
        _ = PointAfterwards();
        // The brightness is checked after every step, so a flicker of a single frame is enough to
        // fail.
        for (int i = 0; i < 40; i++)
        {
            Step();
            Assert.InRange(Bright(), .49, .51);
        }

        async Task PointAfterwards()
        {
            await _box.Close();
            light.PointAt(button, Direction4.Down);
        }
    }
}
