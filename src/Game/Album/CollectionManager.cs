/*
 * Shows the album as a row of pages that arrows, a slider or a finger can turn. Load builds a page
 * for each reached world and hands them to the scroll, which holds the present index. When that
 * index changes, the scroll calls TurnPage, and ShowPage brings title, arrows and slider into line
 * with it. Pages report touches back through callbacks: a relic opens the detail dialog, and the
 * reward button leads to Claim.
 */
using Q8206.OfficeTop;

namespace Q8206.Collection;

/// <summary>The album of relics, a page for each world that the company has reached.</summary>
public sealed class CollectionManager : CompanyScene
{
    readonly Label _worldText;
    readonly CollectionScroll _pageScroll;
    readonly PageArrow _arrowLeftButton, _arrowRightButton;
    readonly Ruler _pageSlider;
    readonly CollectionDetailDialog _collectionDetailDialog;
    readonly Chads _chads;

    public CollectionManager()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Lilac, .3f)));
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        // Stretches over the whole width of the screen, while its top stays 204 below that of the
        // middle node. It is added between middle and front, so that arrows and slider lie over
        // the pages.
        _pageScroll = Add(new CollectionScroll
        {
            Anchors = (new(0, .5f), new(1, .5f)), Size = new(0, 730), Position = new(0, 204 - Canvas.Least.Y / 2), Changed = TurnPage,
        });
        var front = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        var tape = middle.Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Plum)) { Bounds = new(160, 138, 480, 202), Rotation = -1 });
        _worldText = tape.Write("", new SKRect(24, 2, 296, 66), Lettering.Word with { Size = 34, Colour = Palette.Card });
        _arrowLeftButton = front.Add(new PageArrow(32, 552, isLeft: true) { Name = "Left" });
        _arrowLeftButton.SetClick(() => _pageScroll.Turn(-1));
        _arrowRightButton = front.Add(new PageArrow(608, 552, isLeft: false) { Name = "Right" });
        _arrowRightButton.SetClick(() => _pageScroll.Turn(1));
        _pageSlider = front.Add(new Ruler { Bounds = new(70, 932, 572, 988) });
        _pageSlider.ValueChanged += value =>
        {
            // With 5 pages, .5 gives 2.5 and so page 2, while 1 gives 5, which SetPagePosition
            // clamps to 4.
            if (_pageSlider.IsPressed) // otherwise the slider only follows the pages
                _pageScroll.SetPagePosition((int)(_pageScroll.Count * value), 0);
        };
        AddCounter().Keys.Add(new President { Position = new(514, 2) });
        Add(HeaderManager);
        _chads = Add(new Chads());
        _collectionDetailDialog = Add(new CollectionDetailDialog());
    }

    protected override async Task Load()
    {
        var tables = await HomeTables.Load(this);
        int index = Director.I.TempData.Take(TempKey.CollectionIndex, 0);
        _pageScroll.Init(ReachedWorlds(tables).Select(world => new CollectionPage(tables, world)
        {
            Opened = _collectionDetailDialog.Show, Claimed = page => Claim(page).Forget(),
        }), index);
        // Init sets the index without calling Changed, so the first page must be shown here. This
        // also keeps the sound of turning out of the opening.
        ShowPage();
        await Open();
    }

    /// <summary>The first world is always among them.</summary>
    static IEnumerable<int> ReachedWorlds(HomeTables tables)
    {
        // The set swallows a second 1 if the first world has progress of its own. Progress in 2
        // and 3 gives 1, 2 and 3, of which those with an entry in CollectionMaster get a page, in
        // rising order.
        var reached = DataStore.World.GetWorldProgressList().Select(static row => row.Id).Append(1).ToHashSet();
        return tables.CollectionMaster.Keys.Where(reached.Contains).Order();
    }

    protected override SeDefine[] Sounds => [SeDefine.ChangePage, SeDefine.GetRewardItem];

    void TurnPage()
    {
        Director.I.Sound.PlaySe(SeDefine.ChangePage);
        ShowPage();
    }

    void ShowPage()
    {
        int index = _pageScroll.CurrentIndex, last = _pageScroll.Count - 1;
        // Takes page 0 for world 1, and so relies on the reached worlds running from 1 without a
        // gap.
        _worldText.Text = Localization.GetText(LocalizeSheet.WorldName, index + 1) ?? "";
        _arrowLeftButton.IsActive = index > 0;
        _arrowRightButton.IsActive = index < last;
        _pageSlider.IsEnable = last > 0;
        // A single page makes last 0, so the division is avoided and the slider rests at 0.
        _pageSlider.Value = last > 0 ? (float)index / last : 0;
    }

    async Task Claim(CollectionPage page)
    {
        // The prize is paid and stored before anything is shown, so leaving during the stamp loses
        // nothing. The button is updated before the first wait, so a second tap finds it gone.
        var paid = page.Relics.Claim();
        page.SetStateRewardButton();
        HeaderManager.CountMoney();
        await page.ClearImage.StrikeAlone(_chads);
        await ItemGetDialog.Open(paid, this);
    }

    /// <summary>Returns to the lockers, where the world of the present page is in the middle.</summary>
    protected override void Return()
    {
        // Must be stored before the fade, for the next scene to find it.
        Director.I.TempData.Add(TempKey.CollectionIndex, _pageScroll.CurrentIndex);
        Director.I.Scene.FadeTo(SceneName.Locker);
    }
}
