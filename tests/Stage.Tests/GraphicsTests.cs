/*
 * Checks drawing at two levels. With NullGraphics the tests look at the vertices and commands that
 * a DrawList has recorded, which needs no graphics card. With an offscreen DesktopWindow they play
 * a list or draw an engine's canvas, read the pixels back and compare them as hexadecimal colours.
 * Those tests return early where CanDraw is false. Each list starts with Begin, and every clip or
 * layer that is opened is closed before the list is played.
 */
using Stage.Desktop;

public class GraphicsTests
{
    static readonly Rgba Red = Rgba.Of(1, 0, 0);

    /// <summary>macOS allows windows on the main thread only, and tests run beside it.</summary>
    static bool CanDraw => !OperatingSystem.IsMacOS();

    [Fact] // No window, no graphics library.
    public void A_draw_list_tells_what_would_be_shown()
    {
        using var graphics = new NullGraphics();
        var sprite = new Sprite(graphics.CreateTexture(10, 10), 0, 0, 10, 10);
        var list = new DrawList();
        list.Begin(100, 100);
        list.Quad(sprite, Matrix3x2.CreateTranslation(5, 6), new(20, 30), Red);
        list.Quad(sprite, Matrix3x2.Identity, new(1, 1), Red);
        list.PushClip(new(0, 50, 100, 100));
        list.Quad(sprite, Matrix3x2.Identity, new(1, 1), Red);
        list.PopClip();

        // The third vertex is the corner opposite the first: (5 + 20, 6 + 30).
        Assert.Equal(new Vector2(25, 36), list.Vertices[2].Position);
        // Two quads under the same clip share one command of 2 * 6 indices. The pushed clip is cut
        // to the list's own 100 by 100, so 50 of its height remain.
        Assert.Equal([(12, new ClipRect(0, 0, 100, 100)), (6, new ClipRect(0, 50, 100, 50))],
            list.Commands.ToArray().Select(c => (c.IndexCount, c.Clip)));
    }

    [Fact] // Each layer costs as much as it is large.
    public void A_layer_is_as_large_as_what_is_drawn_into_it()
    {
        using var graphics = new NullGraphics();
        var sprite = new Sprite(graphics.CreateTexture(10, 10), 0, 0, 10, 10);
        var list = new DrawList();
        list.Begin(100, 100);
        list.PushClip(new(0, 0, 50, 100));
        list.BeginLayer();
        list.Quad(sprite, Matrix3x2.CreateTranslation(40.5f, 20), new(20, 10), Red);
        list.BeginLayer();
        list.Quad(sprite, Matrix3x2.CreateTranslation(30, 60), new(5, 5), Red);
        list.EndLayer(.5f);
        list.EndLayer(.5f);
        list.BeginLayer();
        list.EndLayer(.5f);

        // The outer layer must also hold the inner one, so it reaches from x = 30 to the clip's
        // edge at 50 and from y = 20 to 65. Beginning and end carry the same rectangle, and the
        // layer without content has an empty one.
        ClipRect inner = new(30, 60, 5, 5), outer = new(30, 20, 20, 45);
        Assert.Equal([outer, inner, inner, outer, default, default],
            list.Commands.ToArray().Where(c => c.Kind != DrawKind.Triangles).Select(c => c.Clip));
    }

    [Theory] // Needs libegl1 and libgl1-mesa-dri, but no display.
    [InlineData(true)]
    [InlineData(false)] // Pictures are sent aside.
    public async Task The_graphics_card_shows_clipped_and_additive_pictures(bool isRarelySeen)
    {
        if (!CanDraw)
            return;
        using var window = new DesktopWindow("test", 64, 64, offscreen: true, isRarelySeen: isRarelySeen);
        var white = window.Graphics.CreateTexture(1, 1);
        window.Graphics.Upload(white, 0, 0, 1, 1, [255, 255, 255, 255]);
        var all = new Sprite(white, 0, 0, 1, 1);
        var list = new DrawList();
        list.Begin(64, 64);
        list.PushClip(new(0, 0, 64, 16));
        list.Quad(all, Matrix3x2.Identity, new(64, 64), Red);
        // Additive green is added to the red beneath it, which gives yellow on the left half. The
        // clip ends both at 16, so the blue of the clearing remains below.
        list.Quad(all, Matrix3x2.Identity, new(32, 64), Rgba.Of(0, 1, 0, additive: true));
        list.PopClip();
        window.Graphics.Play(list, null, Rgba.Of(0, 0, 1));

        var pixels = window.Graphics.Read(null, out int width, out _);
        // Takes red, green and blue of a pixel of four bytes. It captures the variables, not their
        // values, so after each new Read it looks at the latest picture.
        string At(int x, int y) => Convert.ToHexString(pixels, (y * width + x) * 4, 3);
        Assert.Equal(["FFFF00", "FF0000", "0000FF"], [At(5, 5), At(60, 5), At(5, 60)]);

        // A group at half opacity hides its own lower parts: no red shines through the green.
        list.Begin(64, 64);
        list.BeginLayer();
        list.Quad(all, Matrix3x2.Identity, new(64, 32), Red);
        list.Quad(all, Matrix3x2.Identity, new(32, 32), Rgba.Of(0, 1, 0));
        list.EndLayer(0.5f);
        window.Graphics.Play(list, null, Rgba.Of(0, 0, 0));
        pixels = window.Graphics.Read(null, out width, out _);
        // Half of 255 is rounded to 80 in hexadecimal. Were the quads blended singly at half
        // opacity, a red of 40 would remain in the green.
        Assert.Equal(["008000", "800000", "000000"], [At(5, 5), At(60, 5), At(5, 60)]);

        // In other colours: without any, and with red and the rest of a white line beside each other.
        list.Begin(64, 64);
        list.BeginLayer();
        list.Quad(all, Matrix3x2.Identity, new(64, 32), Red);
        // A second component of -1 leaves only brightness: pure red becomes the grey 36, which is
        // 54 of 255, or about 0.21.
        list.EndLayer(1, new(0, -1, 0));
        list.BeginLayer();
        list.Quad(all, Matrix3x2.CreateTranslation(32, 32), new(2, 32), Rgba.White);
        // A third component of 4 moves the red of the white line from 32 to 28, and its green and
        // blue to 36. Nothing stays in between.
        list.EndLayer(1, new(0, 0, 4));
        window.Graphics.Play(list, null, Rgba.Of(0, 0, 0));
        pixels = window.Graphics.Read(null, out width, out _);
        Assert.Equal(["363636", "FF0000", "000000", "00FFFF"], [At(5, 5), At(28, 40), At(32, 40), At(36, 40)]);

        // A texture that may shrink goes on beyond its edge.
        var picture = new SKBitmap(new SKImageInfo(2, 1, SKColorType.Rgba8888, SKAlphaType.Premul)) { Pixels = [SKColors.Red, SKColors.Lime] };
        var loading = window.Graphics.Load(2, 1, () => SmallerCopies.Make(picture));
        SpinWait.SpinUntil(() => loading.IsCompleted); // only this thread can draw
        // The task is already complete here, so the method goes on without leaving the thread that
        // can draw.
        var stripes = await loading;
        list.Begin(64, 64);
        // The sprite begins at 2, just past the texture's width, and is 4 wide, so the texture has
        // to repeat. Each texel covers 12 / 4 = 3 pixels, and the places checked are the middle
        // ones.
        list.Quad(new(stripes, 2, 0, 4, 1), Matrix3x2.Identity, new(12, 12), Rgba.White);
        window.Graphics.Play(list, null, Rgba.Of(0, 0, 0));
        pixels = window.Graphics.Read(null, out width, out _);
        Assert.Equal(["FF0000", "00FF00", "FF0000", "00FF00"], [At(1, 5), At(4, 5), At(7, 5), At(10, 5)]);
    }

    [Fact]
    public void The_edge_of_a_turned_picture_is_smooth()
    {
        if (!CanDraw)
            return;
        using var window = new DesktopWindow("test", 64, 64, offscreen: true, isRarelySeen: false);
        var white = window.Graphics.CreateTexture(1, 1);
        window.Graphics.Upload(white, 0, 0, 1, 1, [255, 255, 255, 255]);
        var list = new DrawList();
        list.Begin(64, 64);
        // Begins 10 to the left of the window and is larger than it, so only the upper edge
        // crosses the columns that are examined.
        new Picture(new(white, 0, 0, 1, 1), new(100, 100))
            .Draw(list, Matrix3x2.CreateRotation(-0.1f) * Matrix3x2.CreateTranslation(-10, 32), new(100, 100), Rgba.White);
        window.Graphics.Play(list, null, Rgba.Of(0, 0, 0));

        // Along its upper edge, which rises by a pixel every ten: how much of each column is covered.
        var pixels = window.Graphics.Read(null, out int width, out int height);
        // Sums the red of each column as a share of 255, which gives its covered height in pixels
        // with fractions. Neighbours should differ by about tan 0.1 ≈ 0.1; a jagged edge would
        // give many differences of 0 and a few of 1.
        float[] covered = [.. Enumerable.Range(0, 50).Select(x => Enumerable.Range(0, height).Sum(y => pixels[(y * width + x) * 4] / 255f))];
        Assert.All(covered.Zip(covered.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 0.05f, 0.15f));
    }

    [Fact]
    public void A_cover_goes_on_showing_darkly_what_was_there()
    {
        if (!CanDraw)
            return;
        using var window = new DesktopWindow("test", 64, 64, offscreen: true, isRarelySeen: false);
        using var engine = new Engine(window.Graphics, new TextPainter(new Atlas(window.Graphics, 64, TextureUse.Plain), new()));
        engine.Canvas.SetWindow(new(64, 64));
        var picture = engine.Canvas.Add(new Drawing());
        var cover = engine.Canvas.Add(new Cover { Range = 1, IsActive = false });
        (picture.Size, cover.Size) = (new(engine.Canvas.Size.X, engine.Canvas.Size.Y / 2), engine.Canvas.Size);
        // Has to happen while the drawing still exists. It is destroyed before Draw, so any red
        // that appears can only come from the kept picture.
        cover.KeepPicture();
        cover.IsActive = true;
        picture.Destroy();
        engine.Draw();

        var pixels = window.Graphics.Read(null, out int width, out _);
        // The red is down to 99 in hexadecimal, which is 153 of 255, or six tenths. The lower half
        // had nothing in it and stays black.
        Assert.Equal(["990000", "000000"], new[] { 5, 60 }.Select(y => Convert.ToHexString(pixels, (y * width + 5) * 4, 3)));
    }

    /// <summary>Has no room for one more picture.</summary>
    sealed class FullCard(IGraphics card) : IGraphics
    {
        /// <summary>
        /// Fails only for textures that are drawn into, so the atlas of the text painter can still
        /// be made.
        /// </summary>
        public ITexture CreateTexture(int width, int height, TextureUse use) =>
            use is TextureUse.Target ? throw new OutOfMemoryException() : card.CreateTexture(width, height, use);
        public void Upload(ITexture texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
        public Task<ITexture> Load(int width, int height, Func<SKBitmap[]> picture) => card.Load(width, height, picture);
        public bool IsRarelySeen => false;
        public void Play(DrawList list, ITexture? target, Rgba clear) => card.Play(list, target, clear);
        public void Dispose() => card.Dispose();
    }

    [Fact]
    public void A_cover_that_can_keep_no_picture_covers_with_its_colour()
    {
        using var card = new FullCard(new NullGraphics());
        using var engine = new Engine(card, new TextPainter(new Atlas(card, 64, TextureUse.Plain), new()));
        List<Exception> errors = [];
        // The handler is static and outlives this test, so it is set back to null below.
        Fault.Handler = errors.Add;
        engine.Canvas.SetWindow(new(64, 64));
        var cover = engine.Canvas.Add(new Cover { Range = 1, Colour = Red });
        cover.Fill();
        cover.KeepPicture();
        var list = engine.Paint();
        Fault.Handler = null;
        Assert.IsType<OutOfMemoryException>(Assert.Single(errors));
        // The failure arrives at the handler exactly once, and the cover is still painted, as a
        // single quad of four vertices in its own colour.
        Assert.Equal((4, Red), (list.Vertices.Length, list.Vertices[0].Color));
    }

    /// <summary>
    /// At half its range the cover hides what is dark in the mask and leaves the rest open. In the
    /// tall box the mask stands upright, so the top is hidden. In the wide one it lies on its side
    /// with the dark end at the left, so the upper right is open and the lower left hidden.
    /// </summary>
    [Theory] // Or else circles would be flat in a wide window.
    [InlineData(1, 2, "000000", "FF0000")]
    [InlineData(2, 1, "FF0000", "000000")]
    public void The_picture_that_a_cover_follows_lies_down_in_a_wide_box(int wide, int high, string upperRight, string lowerLeft)
    {
        if (!CanDraw)
            return;
        using var window = new DesktopWindow("test", 64, 64, offscreen: true, isRarelySeen: false);
        using var engine = new Engine(window.Graphics, new TextPainter(new Atlas(window.Graphics, 64, TextureUse.Plain), new()));
        engine.Canvas.SetWindow(new(64, 64));
        var darkAbove = window.Graphics.CreateTexture(1, 2);
        window.Graphics.Upload(darkAbove, 0, 0, 1, 2, [0, 0, 0, 255, 255, 0, 0, 255]);
        engine.Canvas.Add(new Drawing()).Size = engine.Canvas.Size;
        // Half the canvas in each direction, doubled along one of them: 32 by 64 or 64 by 32
        // pixels of the window.
        engine.Canvas.Add(new Cover { Range = .5f, Mask = darkAbove }).Size = engine.Canvas.Size / 2 * new Vector2(wide, high);
        engine.Draw();

        var pixels = window.Graphics.Read(null, out int width, out _);
        string At(int x, int y) => Convert.ToHexString(pixels, (y * width + x) * 4, 3);
        Assert.Equal([upperRight, lowerLeft], [At(32 * wide - 4, 4), At(4, 32 * high - 4)]);
    }

    sealed class Drawing : Node
    {
        protected override void OnDraw(Painter painter) => painter.Fill(default, Size, Red);
    }

    /// <summary>
    /// Four by two: (0 + 1 + 1 + 1) / 4 = 0.75 becomes 01, and (16 + 32 + 48 + 64) / 4 = 40 is 28
    /// in hexadecimal. The quarter is made from the rounded half: (1 + 40) / 2 = 20.5 becomes 21,
    /// or 15. Five wide: the first of two pixels lies three quarters of the way from 00 to 40,
    /// which is 30. Copies end at one by one, so null means that there is none.
    /// </summary>
    [Theory] // As graphics cards do it: halves are rounded up, and what lies between two counts by its distance.
    [InlineData(4, 2, "00 01 10 20 01 01 30 40", "01 28", "15")]
    [InlineData(3, 1, "00 60 F0", "60", null)]
    [InlineData(5, 1, "00 40 80 C0 FF", "30 D0", "80")]
    [InlineData(1, 1, "80", null, null)]
    public void A_picture_has_copies_of_half_and_a_quarter_of_its_size(int width, int height, string reds, string? half, string? quarter)
    {
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        picture.Pixels = [.. reds.Split(' ').Select(red => new SKColor(Convert.ToByte(red, 16), 9, 255))];
        // The first entry is the picture at its full size, which is not compared.
        var copies = SmallerCopies.Make(picture)[1..];
        Assert.Equal([.. new[] { half, quarter }.OfType<string>()],
            copies.Select(copy => string.Join(' ', copy.Pixels.Select(pixel => $"{pixel.Red:X2}"))));
        Assert.All(copies.SelectMany(copy => copy.Pixels), pixel => Assert.Equal((9, 255, 255), (pixel.Green, pixel.Blue, pixel.Alpha)));
    }
}
