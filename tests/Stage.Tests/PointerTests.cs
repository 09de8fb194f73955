/// <summary>
/// Sends taps and drags through the engine and compares the calls that come out with a log. The
/// constructor lays a key, which takes presses, on a strip, which takes drags, so one finger can
/// concern both. Both write into _log, and its order is what the tests judge.
/// </summary>
public class PointerTests : StageTest
{
    sealed class Key(string name, List<string> log) : Node, IPressTarget
    {
        public void OnPointerDown(Pointer pointer) => log.Add($"{name} down");
        public void OnPointerUp(Pointer pointer) => log.Add($"{name} up");
        public void OnPointerExit(Pointer pointer) => log.Add($"{name} exit");
    }

    sealed class Strip(List<string> log) : Node, IDragTarget
    {
        public void OnDragBegin(Pointer pointer) => log.Add("drag begin");
        public void OnDrag(Pointer pointer) => log.Add($"drag {pointer.Moved.Y}");
        public void OnDragEnd(Pointer pointer) => log.Add("drag end");
    }

    readonly List<string> _log = [];
    readonly Node _strip;

    public PointerTests()
    {
        _strip = Engine.Canvas.Add(new Strip(_log) { Size = new(200, 400) });
        _strip.Add(new Key("key", _log) { Position = new(10, 10), Size = new(100, 50) });
    }

    [Fact]
    public void A_tap_shorter_than_a_frame_is_kept()
    {
        Tap(new Vector2(20, 20));
        Assert.Equal(["key down", "key up"], _log);
    }

    [Fact]
    public void A_drag_that_starts_on_a_button_moves_the_list_below()
    {
        Engine.Step([new(InputKind.PointerDown, new(20, 20))]);
        Engine.Step([new(InputKind.PointerMove, new(20, 40))]);
        // Move and release come in one frame, and both must count.
        Engine.Step([new(InputKind.PointerMove, new(20, 90)), new(InputKind.PointerUp, new(20, 90))]);
        // At y = 40 the finger has begun a drag but is still on the key, which reaches from 10 to
        // 60. At 90 it has left, hence the exit, but the key still gets its up, before the drag
        // ends.
        Assert.Equal(["key down", "drag begin", "drag 20", "key exit", "drag 50", "key up", "drag end"], _log);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(16)]
    public void A_drag_is_counted_by_frames_however_often_the_mouse_reports(int reports)
    {
        Drag(new(100, 300), new(0, 32), 3, reports);
        // However many reports a frame holds, they add up to one call with the whole 32.
        Assert.Equal(["drag begin", "drag 32", "drag 32", "drag 32", "drag end"], _log);
    }

    [Fact]
    public void Nothing_behind_a_blocking_node_or_the_cover_is_touched()
    {
        var shade = Engine.Canvas.Add(new Node { Size = new(640, 1136), BlocksTouches = true });
        Tap(new Vector2(20, 20));
        // Without the shade, the cover is the one thing left that can keep the second tap away.
        shade.IsActive = false;
        Engine.Pointers.Cover.On(_strip);
        Tap(new Vector2(20, 20));
        Assert.Empty(_log);
        Engine.Pointers.Cover.Off();
        Tap(new Vector2(20, 20));
        Assert.Equal(2, _log.Count);
    }

    /// <summary>
    /// When only one finger counts, the second is ignored both when it goes down and when it goes
    /// up.
    /// </summary>
    [Theory]
    [InlineData(false, "key down, key up")]
    [InlineData(true, "key down, other down, key up, other up")]
    public void A_second_finger_counts_where_a_scene_allows_it(bool allowed, string log)
    {
        Engine.Canvas.Add(new Key("other", _log) { Position = new(300, 10), Size = new(100, 50) });
        Engine.Pointers.AllowsMany = allowed;
        Vector2 first = new(20, 20), second = new(320, 20);
        Engine.Step([new(InputKind.PointerDown, first, Finger: 1), new(InputKind.PointerDown, second, Finger: 2)]);
        Engine.Step([new(InputKind.PointerUp, first, Finger: 1), new(InputKind.PointerUp, second, Finger: 2)]);
        Assert.Equal(log, string.Join(", ", _log));
    }
}
