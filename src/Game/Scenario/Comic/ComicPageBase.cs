using Q8206.World.Sugoroku.Util;

namespace Q8206.Comic;

/// <summary>
/// A page of the comic, whose panels appear one after the other. <see cref="Play"/> lists the steps from first to last; each ends when its time is
/// over, but never while the player is being asked whether to skip the comic.
/// </summary>
public abstract class ComicPageBase : Node
{
    protected const float Wide = Define.CanvasWidth, Tall = Define.CanvasHeight;

    readonly ComicManager _comic;
    readonly int _number;

    protected ComicPageBase(ComicManager comic, int number)
    {
        (_comic, _number) = (comic, number);
        (Size, Pivot, Anchor, IsActive) = (new(Wide, Tall), new(0.5f), new(0.5f), false);
    }

    protected bool CanSkip { set => _comic.CanSkip = value; }

    public abstract Task Play();

    /// <summary>
    /// Adds a part of the page, hidden at first. Each picture has the size of the whole page; (x, y) is the point around which the part grows and
    /// turns.
    /// </summary>
    protected Image Part(string name, float x = Wide / 2, float y = Tall / 2, Node? parent = null) =>
        (parent ?? this).Add(new Image($"comic/{_number}/{name}")
        {
            Size = new(Wide, Tall), Pivot = new(x / Wide, y / Tall), Position = new(x, y), IsActive = false,
        });

    protected async Task Wait(float seconds)
    {
        await this.Pause(seconds);
        await _comic.GoOn();
    }

    /// <summary>Ends with a step, but never while the player is being asked.</summary>
    protected async Task Until(Task step)
    {
        await step;
        await _comic.GoOn();
    }

    /// <summary>A panel appears.</summary>
    /// <param name="from">Where it comes from, relative to its place.</param>
    /// <param name="scale">The size with which it begins.</param>
    /// <param name="rest">How long it is looked at before the next step.</param>
    protected Task Frame(Image frame, float time, Vector2 from = default, float scale = 1, bool fades = true, Ease growing = Ease.OutQuad,
        float rest = 0)
    {
        frame.IsActive = true;
        if (fades)
            FadeIn(frame, time, Ease.OutQuad);
        if (from != default)
        {
            var place = frame.Position;
            frame.Position += from;
            Tween.Move(frame, place, time).Ease(Ease.OutQuad);
        }
        if (scale < 1)
        {
            frame.Scale = new(scale);
            Tween.Scale(frame, 1, time).Ease(growing);
        }
        return Wait(time + rest);
    }

    protected static void FadeIn(Image part, float time, Ease ease = Ease.Linear)
    {
        (part.IsActive, part.Opacity) = (true, 0);
        Tween.Fade(part, 1, time).Ease(ease);
    }

    /// <summary>Lets something jump out of the page. It is squeezed at first, then stretched, and then springs into its shape.</summary>
    protected Task PopUp(Image part, Vector2 from, Vector2 squeezed, Vector2 stretched, Vector2 beyond, float rest)
    {
        var place = part.Position;
        (part.IsActive, part.Scale, part.Position) = (true, squeezed, place + from);
        Tween.Sequence(part)
            .Append(Tween.Scale(part, stretched, 0.2f).Ease(Ease.OutQuad)).Join(Tween.Move(part, place + beyond, 0.2f).Ease(Ease.OutQuad))
            .Append(Tween.Scale(part, 1, 0.3f).Ease(Ease.OutBack)).Join(Tween.Move(part, place, 0.3f).Ease(Ease.OutBack));
        return Wait(0.5f + rest);
    }

    /// <summary>Waits for the tap that ends a page.</summary>
    protected async Task Read()
    {
        // The arrow has paper of its own, as it would be hard to see on a dark picture.
        var paper = Add(new Drawn(static (sketch, box) =>
            sketch.Piece(box, 28, 3, Palette.Paper, 3.5f, 0, 3))
        {
            Bounds = new(Wide / 2 - 48, Tall - 76, Wide / 2 + 48, Tall - 16),
        });
        paper.Add(new NextArrow(48, 36));
        var cover = Add(new FrontCoverButton());
        await Until(this.Await(cover.Show));
        cover.Destroy();
        paper.Destroy();
    }
}
