/*
 * Shows a row of worker places and decides for each one whether it is locked, taken or free. Show
 * with an employee turns worker ids into icon names and passes them to the other Show, which goes
 * through the places by index. Each WorkerPlace then paints its ground and sets its icon. The
 * places are created once and reused, so every call sets all that an earlier one may have changed.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>An employee's five places for workers, side by side: taken, free, or not yet open. One opens with each title.</summary>
public sealed class WorkerRow : Node
{
    readonly WorkerPlace[] _workerItems;

    /// <param name="size">Of a place.</param>
    /// <param name="step">From one to the next.</param>
    public WorkerRow(float size, float step)
    {
        // The last place adds its own width but no further step: five places of 80 with a step of
        // 90 make 440.
        Size = new(step * (Define.MaxWorkerEachCharacter - 1) + size, size);
        _workerItems =
        [
            .. Enumerable.Range(0, Define.MaxWorkerEachCharacter)
                .Select(i => Add(new WorkerPlace { Bounds = SKRect.Create(i * step, 0, size, size) })),
        ];
    }

    public static string PictureOf(string icon) => $"Assets/AssetBundle/IconCharacter/WorldWorker/{icon}.png";

    /// <summary>
    /// An id that is missing from the table becomes null but keeps its position, so the workers
    /// after it do not move up.
    /// </summary>
    public void Show(HomeTables tables, UserCharacterData employee) =>
        Show(employee.CareerCount, [.. employee.WorkerIds.Select(id => tables.WorkerMaster.GetValueOrDefault(id)?.IconName)]);

    /// <param name="open">Places.</param>
    /// <param name="icons">Of those who sit there; null for somebody whom nobody knows.</param>
    public void Show(int open, IReadOnlyList<string?> icons)
    {
        foreach (var (i, place) in _workerItems.Index())
            if (i >= open)
                place.Show("ui/icon/lock", isOpen: false);
            else if (icons.ElementAtOrDefault(i) is { } icon)
                place.ShowWorker(icon);
            else
                place.Show("ui/icon/plus", isOpen: true);
    }

    sealed class WorkerPlace : Mask
    {
        readonly Drawn _ground;
        readonly Image _icon;
        /// <summary>
        /// Read by the ground's drawing code each time it runs, so a change shows only after a
        /// Redraw. Paint does both.
        /// </summary>
        SKColor _paper;

        /// <summary>
        /// The white sheet is the shape of the mask. Ground, icon and ink line are added in that
        /// order, which keeps the line on top of a picture that fills the place. Size is not known
        /// yet here, since Bounds is set by the initialiser afterwards; the icon is therefore sized
        /// in the Show methods.
        /// </summary>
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

        public void Show(string icon, bool isOpen)
        {
            Paint(isOpen ? Palette.Card : Palette.Shade(Palette.PaperShade, .15f));
            _icon.Show(icon);
            (_icon.Size, _icon.Grey) = (Size * .6f, isOpen ? 0 : 1);
        }

        /// <summary>
        /// A worker's picture fills the whole place, unlike the signs, which take .6 of it. Grey
        /// goes back to 0 because the place may have been locked before.
        /// </summary>
        public void ShowWorker(string icon)
        {
            Paint(Palette.Tint(Palette.Mint));
            _icon.Show(PictureOf(icon));
            (_icon.Size, _icon.Grey) = (Size, 0);
        }
    }
}
