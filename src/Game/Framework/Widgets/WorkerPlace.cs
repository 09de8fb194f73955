namespace Q8206.Util;

/// <summary>A small square pane: a worker's head, or the sign of an empty place.</summary>
public sealed class WorkerPlace : Mask
{
    readonly Drawn _ground;
    readonly Image _icon;
    SKColor _paper;

    public WorkerPlace() : base(static (sketch, box) =>
    {
        using var sheet = Cut.Sheet(SKRect.Inflate(box, 2, 2), box.Width * .18f, 1);
        sketch.Fill(sheet, Palette.White);
    })
    {
        _ground = Add(new Drawn((sketch, box) => sketch.Box(box, 0, _paper)));
        _ground.Fill();
        _icon = Add(new Image { Pivot = new(.5f), Anchor = new(.5f) });
        Add(new Drawn(static (sketch, box) =>
        {
            using var sheet = Cut.Sheet(SKRect.Inflate(box, -1, -1), box.Width * .18f, 1);
            sketch.Stroke(sheet, Palette.Ink, 3.5f);
        })).Fill();
    }

    void Paint(SKColor paper)
    {
        _paper = paper;
        _ground.Redraw();
    }

    public void Show(string? icon, bool isOpen)
    {
        Paint(isOpen ? Palette.Card : Palette.Shade(Palette.PaperShade, .15f));
        _icon.Show(icon);
        (_icon.Size, _icon.Grey) = (Size * .6f, isOpen ? 0 : 1);
    }

    /// <param name="icon">The name of the worker's icon in the tables.</param>
    public static string HeadOf(string icon) => string.Format(Define.ResourceLoad.IconCharaWorldWorkerPath, icon);

    /// <inheritdoc cref="HeadOf"/>
    /// <param name="ground">The colour behind the head.</param>
    public void ShowWorker(string icon, SKColor? ground = null)
    {
        Paint(ground ?? Palette.Tint(Palette.Mint));
        _icon.Show(HeadOf(icon));
        (_icon.Size, _icon.Grey) = (Size, 0);
    }
}
