/*
 * Checks how Stage.Assets answers for baked, missing and damaged files, how long textures live and
 * how a panel is drawn. Most tests bake a small family into a temporary folder with Open, ask for
 * assets, and then drive the engine with StepUntilLoaded, since loading ends only while frames are
 * stepped. The engine is disposed before the folder is deleted.
 */
using System.Runtime.CompilerServices;
using StageAssets = Stage.Assets;

namespace Bake.Tests;

public sealed class AssetsTests : IDisposable
{
    readonly Bakes _bakes = new();
    readonly Engine _engine = new(new NullGraphics(),
        new TextPainter(new Stage.Atlas(new NullGraphics(), 64, TextureUse.Plain), Fonts.FromSystem()));

    public void Dispose()
    {
        _engine.Dispose();
        _bakes.Dispose();
    }

    StageAssets Open(Action<Output> bake)
    {
        _bakes.Run(new Family("test", bake));
        return new(_engine.Graphics, _bakes.Assets);
    }

    void StepUntilLoaded(StageAssets assets)
    {
        // The sleep leaves other threads time to work between two steps. A load that hangs fails
        // after 5000 steps, at least about five seconds, instead of blocking the test run.
        for (var i = 0; assets.IsLoading; i++)
        {
            Assert.True(i < 5000, "Loading never ends.");
            _engine.Step();
            Thread.Sleep(1);
        }
    }

    [Fact]
    public void Answers_come_in_the_order_of_asking_and_missing_or_damaged_files_are_answers()
    {
        var assets = Open(output =>
        {
            output.Text("text", "日本語");
            output.Picture("dot", 10, 10, canvas => canvas.DrawCircle(5, 5, 4, new()));
            output.File("damaged", [1, 2, 3]);
        });
        // The reader for Version throws, so this load fails in the reader itself; the load as
        // ITexture below meets the same damaged bytes another way. Both must answer null.
        assets.Teach<Version>(_ => throw new InvalidDataException());
        var heard = new List<object?>();
        Hear<Picture>("dot");
        Hear<Picture>("nowhere");
        Hear<Version>("damaged");
        Hear<ITexture>("damaged");
        Hear<string>("text");
        // Even the missing address has no answer before a step, so it cannot overtake the picture
        // asked for earlier.
        Assert.Empty(heard);
        StepUntilLoaded(assets);
        Assert.Equal([assets.Find("dot"), null, null, null, "日本語"], heard);

        // Being async void, it returns at its first wait, so all five requests are under way
        // together and the list shows the order in which they end.
        async void Hear<T>(string address) where T : class => heard.Add(await assets.Load<T>(address));
    }

    [Fact]
    public void A_picture_that_nobody_drew_is_told_once_however_often_it_is_wanted()
    {
        List<string> missing = [];
        var assets = new StageAssets(new NullGraphics(), _bakes.Assets) { Missing = missing.Add };
        // Three calls are like three frames that draw the same picture; a report for each would
        // put three entries in the list.
        for (int frame = 0; frame < 3; frame++)
            Assert.Null(assets.Find("nobody"));
        Assert.Equal(["nobody"], missing);
    }

    [Fact]
    public async Task A_picture_that_finds_no_room_in_memory_is_missing()
    {
        _bakes.Run(new Family("test", output => output.Picture("dot", 10, 10, canvas => canvas.Clear(SKColors.Red))));
        var assets = new StageAssets(new FullCard(), _bakes.Assets);
        var dot = assets.Load<Picture>("dot");
        StepUntilLoaded(assets);
        // Asked before the await, because nobody steps the engine any more and an unfinished task
        // would never end.
        Assert.True(dot.IsCompleted);
        Assert.Null(await dot);
    }

    sealed class FullCard : IGraphics
    {
        public bool IsRarelySeen => false;
        public ITexture CreateTexture(int width, int height, TextureUse use) => throw new NotSupportedException();
        public void Upload(ITexture texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
        /// <summary>
        /// Throws inside the call instead of returning a failed task, so the error reaches the
        /// loader at once.
        /// </summary>
        public Task<ITexture> Load(int width, int height, Func<SKBitmap[]> picture) => throw new OutOfMemoryException();
        public void Play(DrawList list, ITexture? target, Rgba clear) { }
        public void Dispose() { }
    }

    [Fact]
    public void Textures_live_as_long_as_somebody_holds_one_of_their_pictures()
    {
        var assets = Open(output =>
        {
            output.Picture("one", 10, 10, canvas => canvas.Clear(SKColors.Red));
            output.Picture("two", 10, 10, canvas => canvas.Clear(SKColors.Blue));
        });
        List<Picture> held = [];
        Load("one", held.Add);
        // The weak reference comes from "two", whose picture is not kept. If the texture is still
        // there afterwards, only the held picture "one" can be keeping it, which shows that they
        // share it.
        var texture = Load("two", picture => Assert.True(picture.IsLoaded));
        Assert.True(IsThere()); // both lie on one
        held.Clear();
        Assert.False(IsThere());
        // After the texture has been collected, the same address must load again and not hand out
        // a picture without one.
        texture = Load("one", held.Add);
        Assert.True(IsThere() && held[0].IsLoaded);

        bool IsThere()
        {
            GC.Collect();
            return texture.TryGetTarget(out _);
        }

        [MethodImpl(MethodImplOptions.NoInlining)] // a frame of the stack that is left holds nothing
        WeakReference<ITexture> Load(string address, Action<Picture> take)
        {
            var picture = assets.Find(address)!;
            StepUntilLoaded(assets);
            // Find gives the same object before and after loading, so whoever took it early sees
            // it filled.
            Assert.Same(picture, assets.Find(address));
            take(picture);
            return new(picture.Sprite.Texture);
        }
    }

    [Fact]
    public void A_panel_keeps_its_corners_at_any_size()
    {
        var assets = Open(output =>
            output.Panel("panel", new(10, 10, 10, 10), (canvas, box) => canvas.DrawRect(SKRect.Inflate(box, 3, 3), new()), reach: 8));
        var panel = assets.Find("panel")!;
        StepUntilLoaded(assets);
        // The overhang is what was really painted beyond the box, 3 on each side, and not the 8
        // that reach allows.
        Assert.Equal(new Edges(3, 3, 3, 3), panel.Overhang);

        var list = new DrawList();
        list.Begin(640, 1136);
        panel.Draw(list, Matrix3x2.CreateTranslation(100, 200), new(300, 80), Rgba.White);
        var corners = list.Vertices.ToArray().Select(v => v.Position).ToArray();
        // The box runs from (100, 200) to (400, 280). With the overhang of 3 the outer corners are
        // (97, 197) and (403, 283); the inner ones lie 10 inside the box, at (110, 210) and (390,
        // 270), however large the panel is.
        Assert.Equal(new(97, 197), corners[0]);
        Assert.Equal(new(110, 210), corners[2]);
        Assert.Equal(new(403, 283), corners[^2]);
        Assert.Equal(new(390, 270), corners[^4]);
    }
}
