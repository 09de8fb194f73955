/*
 * Builds a small soup-stall scene in one node, _shop, and plays it as a film whose episode is
 * picked by number. The constructor chooses the episode and adds the parts from back to front.
 * After that the owner calls Show with the elapsed seconds, and Show derives the camera's place,
 * the steam and the speech bubble from that time alone; _line is kept merely to notice when a new
 * line begins. The song runs beside this: it is loaded and started when the node starts, and faded
 * out when the node is disabled.
 */
namespace Q8206.Util;

/// <summary>Beto praises today's soup at his counter, sometimes with a guest. The camera moves slowly along the counter.</summary>
sealed class SoupFilm : Film
{
    /// <summary>
    /// Lengths are in the shop's own units, before its scale of 1.34; From is already in the film's
    /// units, as it is the shop's position.
    /// </summary>
    const float Floor = 308, Counter = 254, Right = 600, LineSeconds = 5, From = -56, SongEnd = .6f;

    /// <param name="Guest">The file of the guest's figure; null while Beto is alone.</param>
    /// <param name="Lines">What is said, and whether the guest says it.</param>
    sealed record Episode(string? Guest, params (bool IsGuest, string Text)[] Lines);

    /// <summary>
    /// Built anew at each access, so the words are read when a film is made.
    /// </summary>
    static Episode[] Episodes =>
    [
        new(null, (false, ScreenWord.Film.Line1), (false, ScreenWord.Film.Line2), (false, ScreenWord.Film.Line3)),
        new("WorldPerson002", (true, ScreenWord.Film.Rookie1), (false, ScreenWord.Film.Rookie2), (true, ScreenWord.Film.Rookie3)),
        new(ScreenFigure.Norma, (true, ScreenWord.Film.Courier1), (false, ScreenWord.Film.Courier2), (true, ScreenWord.Film.Courier3)),
        new("WorldPerson007", (true, ScreenWord.Film.Lawyer1), (false, ScreenWord.Film.Lawyer2), (true, ScreenWord.Film.Lawyer3)),
        new("WorldPerson004", (false, ScreenWord.Film.Support1), (true, ScreenWord.Film.Support2), (false, ScreenWord.Film.Support3)),
        new("WorldPerson014", (true, ScreenWord.Film.Press1), (false, ScreenWord.Film.Press2), (true, ScreenWord.Film.Press3)),
        new("WorldPerson021", (true, ScreenWord.Film.Chief1), (false, ScreenWord.Film.Chief2), (true, ScreenWord.Film.Chief3)),
        new("WorldPerson008", (true, ScreenWord.Film.Guide1), (false, ScreenWord.Film.Guide2), (true, ScreenWord.Film.Guide3)),
    ];

    readonly Episode _episode;
    readonly Node _shop;
    readonly Bubble _bubble, _guestBubble;
    readonly Drawn[] _steam;
    /// <summary>
    /// The line shown last. It starts at 0, so the first line appears without the bubble's sound.
    /// </summary>
    int _line;

    /// <summary>
    /// Three lines of 5 seconds give a film of 15 seconds.
    /// </summary>
    public override float Seconds => LineSeconds * _episode.Lines.Length;

    /// <param name="number">The number of the film. After the last episode the first one follows again.</param>
    public SoupFilm(int number = 0)
    {
        // With eight episodes, number 8 gives the first again and 9 the second. The number must
        // not be negative, since the remainder would then be a negative index.
        _episode = Episodes[number % Episodes.Length];
        _shop = Add(new Node { Scale = new(1.34f), Position = new(From, 8) });
        _shop.Add(new Drawn(DrawRoom) { Size = new(Right, 352) });
        Hang("menu-strips", 108, 60);
        Hang("bowls", 350, 66);
        Hang("pot", 224, 188);
        // The three wisps get no place here; Show sets their position and opacity.
        _steam = [.. Enumerable.Range(0, 3).Select(_ => _shop.Add(new Drawn(static (sketch, _) =>
            sketch.Stroke("M0 20c-7 -8 7 -12 0 -22", Palette.Card, 5))))];
        // Added before the counter, which therefore covers the lower part of the figure: its
        // position is at 312, the counter's top at 254.
        _shop.Add(new ScreenFigure(15, "Cheer_Front") { Position = new(220, 312), Scale = new(.9f), Mood = "happy" });
        _shop.Add(new Drawn(DrawCounter) { Size = new(Right, 352) });
        for (int x = 178; x <= 400; x += 74)
            Hang("stool", x, 276);
        // The negative x scale mirrors the guest.
        if (_episode.Guest is { } guest)
            _shop.Add(new ScreenFigure(guest) { Position = new(458, 344), Scale = new(-.92f, .92f) });
        _shop.Add(new Drawn(DrawCurtain) { Size = new(Right, 70) });
        _shop.Write(ScreenWord.Film.Sign, new SKRect(0, 4, Right, 46), Lettering.Word with { Size = 32, Colour = Palette.Card });
        Hang("paper-lamp", 8, 50);
        Hang("paper-lamp", 550, 50);
        // Each pivot lies where the bubble's tail is, .6 down the left edge here and .74 along the
        // lower edge for the guest, so that the scaling in Show makes the bubble grow out of its
        // tail.
        _bubble = _shop.Add(new Bubble("", BubbleTail.Left, .6f, size: 21) { Pivot = new(0, .6f), Bounds = SKRect.Create(274, 56, 238, 80) });
        _guestBubble = _shop.Add(new Bubble("", BubbleTail.Down, .74f, size: 21) { Pivot = new(.74f, 1), Bounds = SKRect.Create(268, 52, 238, 80) });
        foreach (var label in (Label[])[_bubble.Label, _guestBubble.Label])
            label.Style = label.Style with { Wraps = false }; // where letters are wide, smaller ones rather than a third line
    }

    protected override void OnStart() => Sing().Forget();

    async Task Sing()
    {
        var sound = Director.I.Sound;
        // Both sounds are registered before the one load, as Show needs the bubble's sound from
        // the second line on.
        sound.RegisterSe(SeDefine.SoupSong, SeDefine.PopupSpeechBubble);
        await sound.LoadSound();
        // The player may have left the film while the sound was loading; the song must not begin
        // after that.
        if (IsShown)
            sound.PlaySe(SeDefine.SoupSong);
    }

    protected override void OnDisable()
    {
        // A node is also disabled when the game closes, and then the Director may already be gone.
        if (!Director.IsNull)
            Director.I.Sound.FadeOutSe(SeDefine.SoupSong, SongEnd);
    }

    void Hang(string thing, float x, float y) => _shop.Add(new Image("office/" + thing) { Position = new(x, y) });

    static void DrawRoom(Sketch sketch, SKRect box)
    {
        SKColor wall = SKColor.Parse("#F3D7A8"), panel = SKColor.Parse("#B97B52"), floor = SKColor.Parse("#9A8F86");
        sketch.Box(box, 0, wall);
        sketch.Box(new(0, Floor - 60, Right, Floor), 0, panel);
        sketch.Box(new(0, Floor - 60, Right, Floor - 55), 0, Palette.Tint(panel));
        for (float x = 24; x < Right; x += 24)
            sketch.Line(x, Floor - 50, x, Floor - 4, Palette.Shade(panel, .07f), 3);
        sketch.Box(new(0, Floor, Right, box.Bottom), 0, floor);
        sketch.Box(new(0, Floor, Right, Floor + 6), 0, Palette.Shade(floor, .22f));
        for (float x = 30; x < Right; x += 74)
            sketch.Line(x, Floor + 20, x + 34, Floor + 20, Palette.Shade(floor, .1f), 3);

        // A window. Its bars cross in the middle of the pane: 26 + 60 / 2 = 56 and 62 + 54 / 2 =
        // 89.
        sketch.Piece("B26 62 60 54 4", Palette.Tint(Palette.Sky, .2f), shade: 0);
        sketch.Line(56, 62, 56, 116, Palette.Ink, 4);
        sketch.Line(26, 89, 86, 89, Palette.Ink, 4);
        sketch.Piece("B22 115 68 7 2", Palette.Card, 2, 0);

        sketch.Piece("B508 76 68 230 3", Palette.Bark, shade: 0);
        foreach (float x in (ReadOnlySpan<float>)[516, 546])
            sketch.Box(SKRect.Create(x, 86, 22, 208), 2, Palette.Tint(Palette.Sky, .3f));
    }

    static void DrawCounter(Sketch sketch, SKRect box)
    {
        sketch.Piece("B150 260 330 58 4", Palette.Wood, drop: 6);
        for (float x = 174; x < 470; x += 30)
            sketch.Line(x, 282, x, 310, Palette.Shade(Palette.Wood, .14f), 3);
        // The top overlaps the front by 10 units and juts out 10 on either side: 140 to 490 over
        // 150 to 480.
        sketch.Piece($"B140 {Counter} 350 16 4", Palette.Manila, shade: 4);
    }

    static void DrawCurtain(Sketch sketch, SKRect box)
    {
        sketch.Box(new(0, 0, Right, 10), 0, Palette.Shade(Palette.Wood, .2f));
        // The pieces are 114 wide and start 116 apart, which leaves gaps of 2. The third runs from
        // 243 to 357, so its middle is 300, half of Right.
        for (int i = 0; i < 5; i++) // the word hangs on the middle one
            sketch.Piece($"M{11 + i * 116} 6h114l-2 40q-55 7 -110 0z", i % 2 == 0 ? Palette.Red : Palette.Shade(Palette.Red, .1f), shade: 0);
    }

    public override void Show(float elapsed)
    {
        // The shop glides from -56 to -150. Its scaled width is 804, so its right edge ends at 654
        // and still covers the picture's 640.
        _shop.X = From - 94 * Ease.InOutQuad.At(elapsed / Seconds);
        for (int i = 0; i < _steam.Length; i++)
        {
            // Each wisp rises for two seconds, a third of a round after the one before. The sine
            // makes it invisible at both ends of the way, which hides the jump back down.
            float rise = (elapsed * .5f + i / 3f) % 1;
            _steam[i].Position = new Vector2(250 + i * 16, 182 - rise * 34);
            _steam[i].Opacity = MathF.Sin(rise * MathF.PI);
        }

        var lines = _episode.Lines;
        int line = Math.Min((int)(elapsed / LineSeconds), lines.Length - 1);
        if (line != _line)
            Director.I.Sound.PlaySe(SeDefine.PopupSpeechBubble);
        _line = line;
        // Seconds since this line began. At 9.9 the second line has stood for 4.9, so its bubble
        // has shrunk to .1 / .15, about .67. The last line's bubble keeps its full size until the
        // film ends.
        float said = elapsed - line * LineSeconds;
        (_bubble.IsActive, _guestBubble.IsActive) = (!lines[line].IsGuest, lines[line].IsGuest);
        var bubble = lines[line].IsGuest ? _guestBubble : _bubble;
        bubble.Label.Text = lines[line].Text;
        // It pops up, stays and goes before the next.
        bubble.Scale = new(said < .3f ? Ease.OutBack.At(said / .3f) : line < lines.Length - 1 ? Math.Clamp((LineSeconds - said) / .15f, 0, 1) : 1);
    }
}
