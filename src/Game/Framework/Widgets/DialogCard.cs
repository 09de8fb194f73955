namespace Q8206.Util;

/// <summary>The card that dialogs are written on: a title on tape and the close button.</summary>
public class DialogCard : Node
{
    public TitleTape? Title { get; }
    public CloseButton? Close { get; }

    /// <param name="bounds">Edges in the parent.</param>
    /// <param name="room">The width for the letters of the title. Longer titles are written smaller.</param>
    public DialogCard(SKRect bounds, string title = "", bool close = true, SKColor? tape = null, float room = 400)
    {
        Pivot = new(0.5f);
        Bounds = bounds;
        BlocksTouches = true;
        Add(new Panel()).Fill();
        if (title != "")
            Title = Add(new TitleTape(Width / 2, 4, title, tape, size: 34, minWidth: 240, room: room));
        if (close)
            Close = Add(new CloseButton(Width - 14, 8));
    }
}

/// <summary>Darkens what lies behind a dialog, and keeps touches from it.</summary>
public sealed class Veil : Node
{
    public float Strength { get; set; }

    /// <summary>The opacity that it took over from the dialog before. It never gets lighter than that while its own dialog opens.</summary>
    float _dark;

    public Veil(float strength = .6f)
    {
        Strength = strength;
        BlocksTouches = true;
        Fill();
    }

    /// <summary>Called when its dialog begins to open: starts as dark as the dialog before has left the screen.</summary>
    public void TakeOver() => _dark = IsShown ? Opacity : Director.I.Dialog.Dusk.TakeFor(Strength);

    /// <summary>Gets darker while the dialog opens. It is not called while the dialog closes: the next one may follow at once.</summary>
    public void Deepen(float shown) => Opacity = MathF.Max(_dark, shown);

    protected override void OnDraw(Painter painter) => painter.Fill(default, Size, Palette.Ink.WithAlpha((byte)(255 * Strength)));
}
