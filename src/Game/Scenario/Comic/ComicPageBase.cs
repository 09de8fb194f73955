using Q8206.World.Sugoroku.Util;

namespace Q8206.Comic;

/// <summary>
/// A page whose panels appear one after the other. <see cref="Play"/> reads from top to bottom; each of the steps below ends when its time is
/// over and the player does not think about leaving.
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

    /// <summary>A part of the page, still hidden. All are drawn where they belong; (x, y) is the point around which it grows and turns.</summary>
    protected Image Part(string name, float x = Wide / 2, float y = Tall / 2, Node? parent = null) =>
        (parent ?? this).Add(new Image($"comic/{_number}/{name}")
        {
            Size = new(Wide, Tall), Pivot = new(x / Wide, y / Tall), Position = new(x, y), IsActive = false,
        });

    protected async Task Wait(float seconds)
    {
        await TaskExtension.CallbackAwait(end => AfterUnscaled(seconds, end));
        await _comic.GoOn();
    }

    /// <summary>Runs something that calls back, and goes on from there.</summary>
    protected async Task Until(Action<Action> operation)
    {
        await TaskExtension.CallbackAwait(operation);
        await _comic.GoOn();
    }

    /// <summary>A panel appears.</summary>
    /// <param name="from">It comes from so far away.</param>
    /// <param name="scale">It grows from this size.</param>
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

    /// <summary>Something jumps out of the page: flat and wide or narrow and tall at first, then it springs into its shape.</summary>
    protected Task PopUp(Image part, Vector2 from, Vector2 squeezed, Vector2 stretched, Vector2 beyond, float rest)
    {
        var place = part.Position;
        (part.IsActive, part.Scale, part.Position) = (true, squeezed, place + from);
        Tween.Sequence(part)
            .Append(Tween.Scale(part, stretched, 0.2f).Ease(Ease.OutQuad)).Join(Tween.Move(part, place + beyond, 0.2f).Ease(Ease.OutQuad))
            .Append(Tween.Scale(part, 1, 0.3f).Ease(Ease.OutBack)).Join(Tween.Move(part, place, 0.3f).Ease(Ease.OutBack));
        return Wait(0.5f + rest);
    }

    /// <summary>The page has been read when the player taps it.</summary>
    protected async Task Read()
    {
        // On paper of its own, or it drowns in a dark picture.
        var paper = Add(new Drawn(static (sketch, box) =>
            sketch.Piece(box, 28, 3, Palette.Paper, 3.5f, 0, 3))
        {
            Bounds = new(Wide / 2 - 48, Tall - 76, Wide / 2 + 48, Tall - 16),
        });
        paper.Add(new NextArrow(48, 36));
        var cover = Add(new FrontCoverButton());
        await Until(cover.Show);
        cover.Destroy();
        paper.Destroy();
    }
}
