namespace Q8206.Util;

/// <summary>
/// A film on the whole screen. It closes by itself at the end, so that the player gets his reward in any case. Before that only its cross closes it,
/// and first warns that the reward will be lost.
/// </summary>
public sealed class FilmPlayer : Node
{
    const float FilmTop = 300, FilmBottom = 770, Hole = 40;

    readonly Film _film;
    readonly Action _seen;
    readonly Node _holes;
    readonly Label _left, _note;
    readonly Gauge _gauge;
    float _elapsed;
    int _secondsLeft = -1;
    bool _isWarned, _isLeft;

    /// <param name="seen">Called when the film has been seen to its end.</param>
    public FilmPlayer(Film film, Action seen)
    {
        (_film, _seen) = (film, seen);
        BlocksTouches = true;
        Opacity = 0;
        Fill();
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.Ink))).Fill();
        var page = Add(new Node { Size = Canvas.Least, Pivot = new(.5f), Anchor = new(.5f) });
        page.Write(ScreenWord.Film.Today, new SKRect(30, 40, 380, 96),
            new(30, FontWeight.Black) { Colour = Palette.Card, VAlign = VAlign.Middle, Wraps = false });
        _left = page.Write("", new SKRect(380, 40, 526, 96),
            Lettering.Number with { Colour = Palette.Yellow, Align = Align.Right, VAlign = VAlign.Middle });
        page.Add(new CloseButton(580, 68, 36) { Name = "Leave", Opacity = .5f }).SetClick(Leave);

        page.Add(new Mask { Bounds = new(0, FilmTop, 640, FilmBottom) }).Add(film);
        var strip = page.Add(new Mask { Bounds = new(0, FilmTop - 32, 640, FilmBottom + 32) });
        _holes = strip.Add(new Drawn(DrawHoles) { Size = new(640 + Hole, strip.Height) });
        _gauge = page.Add(new Gauge(Palette.Yellow) { Bounds = new(40, 840, 600, 870) });
        _note = page.Write(ScreenWord.Film.OurOwn, new SKRect(40, 900, 600, 990),
            new(26) { Colour = Palette.PaperShade, Align = Align.Centre, VAlign = VAlign.Middle });
        Turn(0);
    }

    /// <summary>Shows the film when all its pictures have loaded. Completes when it has ended, or the player leaves it.</summary>
    public async Task Play()
    {
        await this.Until(() => _isLeft || !Engine.Current.Assets.IsLoading);
        Tween.Fade(this, 1, FadeManager.FadeTime).Unscaled();
        await Run(Roll()).End;
        await Tween.Fade(this, 0, FadeManager.FadeTime).Unscaled().End;
    }

    IEnumerator<Wait> Roll()
    {
        while (_elapsed < _film.Seconds)
        {
            yield return Wait.Frame;
            if (_isLeft)
                yield break;
            Turn(MathF.Min(_elapsed + Time.Unscaled, _film.Seconds));
        }
        _seen();
    }

    void Leave()
    {
        (_isLeft, _isWarned) = (_isWarned, true);
        _note.Text = ScreenWord.Film.LeaveEarly;
        _note.Swell(.12f, .4f);
    }

    static void DrawHoles(Sketch sketch, SKRect box)
    {
        for (float x = 8; x < box.Right; x += Hole)
            foreach (float y in (ReadOnlySpan<float>)[0, box.Bottom - 18])
                sketch.Box(SKRect.Create(x, y, 24, 18), 4, Palette.Char);
    }

    void Turn(float elapsed)
    {
        _elapsed = elapsed;
        _film.Show(_elapsed);
        _gauge.Value = _elapsed / _film.Seconds;
        _holes.X = -_elapsed * Hole % Hole;
        if ((int)MathF.Ceiling(_film.Seconds - _elapsed) is var left && left != _secondsLeft)
            _left.Text = string.Format(ScreenWord.Film.SecondsLeft, _secondsLeft = left);
    }
}

/// <summary>What a player shows: a picture that is 640 wide and 470 high.</summary>
public abstract class Film : Node
{
    public abstract float Seconds { get; }

    /// <summary>The film as it is after some seconds.</summary>
    public abstract void Show(float elapsed);
}
