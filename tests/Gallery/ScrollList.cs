/*
 * Fills a page with a list of 1000 rows and its scroll bar. InfoChange writes a row's whole
 * content from its index, so a reused view keeps nothing of its last row.
 */
namespace Gallery;

/// <summary>A thousand rows from a handful of views, thrown and coming to rest.</summary>
sealed class ScrollList : Page
{
    sealed class Rows() : CommonInfiniteScroll<FileRow>(() => new FileRow())
    {
        protected override void InfoChange(FileRow row, int index)
        {
            row.Title = Say($"書類 {index + 1} 号", $"File no. {index + 1}");
            row.Sub = Say("未決", "Pending");
            row.Picture = index % 3 == 0 ? "ui/icon/mail" : "ui/icon/trip";
        }
    }

    readonly Rows _rows;

    public override (int, int) Motion => (4, 15);

    public ScrollList()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Sky, .35f)))).Fill();
        _rows = Put(new Rows { CellSize = new(560, 104), Spacing = new(0, 12), Padding = new(0, 8, 0, 8) }, 20, 100, 590, 1000);
        _rows.InitScroll(1000);
        Put(new ScrollBar(_rows), 604, 100, 624, 1000);
    }

    public override void Before(int picture)
    {
        // Picture 0 shows the list at rest. The throw comes once, before picture 1, and later
        // pictures follow it as it slows down.
        if (picture == 1)
            _rows.Velocity = new(0, 4000);
    }
}
