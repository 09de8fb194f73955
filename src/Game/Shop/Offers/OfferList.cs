/*
 * Shows the odd jobs on a card each and lets the player do one at the press of a button. OfferList
 * receives the hosts whose jobs are done and a callback, and binds that callback to each card's
 * own job. A pressed card runs the callback first and then changes to its finished look. Nothing
 * is stored or paid here; that is left to the callback.
 */
namespace Q8206.Shop;

/// <summary>A small job, with the seals that it pays.</summary>
/// <param name="Host">The figure whose head is on the photograph.</param>
sealed record OddJob(string Host, string Title, string Note, int Seals)
{
    /// <summary>
    /// Builds the list anew on each access, so the texts are read each time. Host also serves as
    /// the key in the list of finished jobs and in the names of picture and button, so it has to be
    /// unique.
    /// </summary>
    public static IReadOnlyList<OddJob> All =>
    [
        new("innkeeper", ScreenWord.Offers.Pillow, ScreenWord.Offers.PillowNote, 30),
        new("shopkeeper", ScreenWord.Offers.Tag, ScreenWord.Offers.TagNote, 50),
        new("inkwitch", ScreenWord.Offers.Blot, ScreenWord.Offers.BlotNote, 80),
    ];
}

/// <summary>The odd jobs there are, on a card each; those that are done have their stamp.</summary>
sealed class OfferList : DialogBase
{
    public OfferList(IReadOnlyCollection<string> done, Action<OddJob> take)
        : base(new DialogCard(new(30, 150, 610, 976), ScriptLocalization.Common.Offerwall_Title))
    {
        Card.Write(ScreenWord.Offers.Practice, new SKRect(20, 62, 560, 112), Lettering.Word with { Size = 25, Colour = Palette.Green });
        // The cards begin at 136, 326 and 516 and are 176 high, so the last ends at 692, just
        // above the text at 702. A fourth would cover that text.
        foreach (var (i, job) in OddJob.All.Index())
            Card.Add(new OfferCard(job, done.Contains(job.Host), () => take(job)) { Position = new(24, 136 + i * 190) });
        Card.Write(ScreenWord.Offers.ByMail, new SKRect(20, 702, 560, 752), Lettering.Word);
        Card.Write(ScreenWord.Offers.Monthly, new SKRect(20, 752, 560, 798), Lettering.Word with { Size = 25, Colour = Palette.Green });
    }
}

sealed class OfferCard : Node
{
    readonly Drawn _paper;
    bool _isDone;

    public OfferCard(OddJob job, bool isDone, Action take)
    {
        _isDone = isDone;
        Size = new(536, 176);
        // The drawing reads _isDone whenever it runs, which is why the click sets the field before
        // Redraw.
        _paper = Add(new Drawn((sketch, box) => sketch.Piece(box, 12, job.Seals, _isDone ? Palette.PaperShade : Palette.Paper, drop: 4)));
        _paper.Fill();
        Add(new Photo(job.Seals) { Bounds = new(16, 18, 132, 154) }).Picture = Engine.Current.Assets.Find($"ui/bust/{job.Host}-happy");
        this.Write(job.Title, new SKRect(148, 12, 526, 56), Lettering.Word with { Size = 30, Align = Align.Left });
        this.Write(job.Note, new SKRect(148, 56, 526, 92), new(23) { Colour = Palette.Char, Wraps = false });
        this.Icon("seal", 154, 100, 48);
        this.Write($"+{job.Seals}", new SKRect(214, 98, 330, 154), Lettering.Number with { Size = 38 });
        // Stamp and button share one place on the card, and exactly one of them is active.
        var stamp = Add(new InkStamp(418, 128, ScreenWord.Offers.Done, 34, -6, 160, Palette.Green) { IsActive = isDone });
        var button = Add(new NoteButton(ScreenWord.Offers.Do) { Name = $"Do{job.Host}", Bounds = new(330, 92, 520, 164), IsActive = !isDone });
        button.SetClick(() =>
        {
            // Runs first, so if it throws, the card stays open and can be tried again. Afterwards
            // the button is hidden, so a finished card can't take its job twice.
            take();
            _isDone = true;
            button.IsActive = false;
            stamp.IsActive = true;
            ToFront(); // the stamp comes down larger than its card
            stamp.Fall();
            _paper.Redraw();
        });
    }
}
