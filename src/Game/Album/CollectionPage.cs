/*
 * Lays out one world's relics in a grid, with the share found, the prize and its button below. The
 * constructor builds everything from WorldRelics, which decides what is found and whether the
 * prize can be had. Touches go out through Opened and Claimed; the page pays nothing itself. After
 * a claim the owner calls SetStateRewardButton, which swaps the button for the ink stamp.
 */
using Q8206.OfficeTop;

namespace Q8206.Collection;

/// <summary>A page of the album: the relics of a world, and the prize for having them all.</summary>
public sealed class CollectionPage : Node
{
    const int Across = 3, Places = 6;

    readonly CommonButton _rewardButton;

    public CollectionPage(HomeTables tables, int world)
    {
        Relics = new(tables, world);
        Size = new(540, 700);
        Add(new Panel(paper: Palette.Paper)).Fill();
        // Where a world has more relics, they get smaller until all fit.
        int places = Math.Max(Places, Relics.Treasures.Count), across = Across;
        // Rows are two thirds of the columns, rounded down by the whole-number divisions. For 10
        // relics, 3 columns hold 6 and 4 hold 8, but 5 columns with 3 rows hold 15, so the loop
        // stops at 5.
        while (across * (across * Places / Across / Across) < places)
            across++;
        // Keeps the grid as wide as three full stamps: 5 columns give .6, and a step of 169
        // becomes 101.4.
        float scale = (float)Across / across;
        for (int i = 0; i < places; i++)
        {
            // Null past the last relic, so a world with 4 relics still gets 6 places, two of them
            // empty.
            var treasure = Relics.Treasures.ElementAtOrDefault(i);
            var item = treasure is null ? null : tables.ItemMaster.GetValueOrDefault(treasure.ItemId);
            bool isReleased = treasure is not null && Relics.IsReleased(treasure);
            var place = Add(new CollectionItem(item, isReleased, Accent.PaperOf(world)));
            (place.Position, place.Scale) = (new(20 + i % across * 169 * scale, 42 + i / across * 226 * scale), new(scale));
            // Only found relics answer a tap. Opened is looked up at the tap, because an init
            // property is set after the constructor has run.
            if (isReleased && item is not null)
                place.Tapped += () => Opened?.Invoke(item);
        }
        Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.PaperShade, 4, 1, 9)) { Bounds = new(26, 502, 514, 506) });
        // With 5 of 6 found the text says 83, while the gauge gets the unrounded share.
        string rate = string.Format(ScriptLocalization.Office.Collection_CompleteRate, Relics.Rate);
        this.Write(rate, new SKRect(20, 526, 184, 598), Lettering.Heading with { Size = 54, Wraps = false });
        Add(new Gauge(Palette.Plum) { Bounds = new(26, 602, 180, 634), Value = Relics.Part });
        _rewardButton = Add(new StampButton(ScriptLocalization.Office.Collection_RewardButton_2) { Bounds = new(370, 530, 520, 620) });
        _rewardButton.SetSE(SeDefine.GetRewardItem);
        _rewardButton.SetClick(() => Claimed?.Invoke(this));
        ClearImage = Add(new InkStamp(445, 574, ScriptLocalization.Office.Collection_RewardButton_3, 42, -6, 140));
        if (Relics.Prize is { } prize)
        {
            // The prize names only a type of item, so the first item of that type lends its
            // picture and name. First throws if there is none.
            var kind = tables.ItemMaster.Values.First(item => item.ItemType == prize.ItemType);
            Add(new Image(ItemPicture.Of(kind)) { Bounds = new(246, 522, 310, 586) });
            string what = string.Format(ScriptLocalization.Office.Collection_CompleteReward,
                Localization.GetText(LocalizeSheet.ItemName, kind.Id), prize.Quantity);
            this.Write(what, new SKRect(188, 586, 368, 646),
                Lettering.Number with { Size = 25, Align = Align.Centre, Wraps = true, LineHeight = 1.1f });
        }
        // Decided once, since the set of found relics does not change while the page exists.
        if (Relics.State is WorldRelics.GetState.NoGet)
            this.Write(ScreenWord.Home.WhereRelicsAre, new SKRect(20, 642, 520, 686), new(22) { Align = Align.Centre, Wraps = false });
        // Comes last, as it needs both the button and the stamp.
        SetStateRewardButton();
    }

    public WorldRelics Relics { get; }

    /// <summary>Shown once the prize has been paid.</summary>
    public InkStamp ClearImage { get; }

    /// <summary>The player touched a relic.</summary>
    public Action<MasterItemData>? Opened { get; init; }

    /// <summary>The player wants the prize.</summary>
    public Action<CollectionPage>? Claimed { get; init; }

    public void SetStateRewardButton()
    {
        // With relics missing the button is visible but disabled; once all are found it is enabled
        // and has its badge; after payment it is hidden and the stamp shows.
        _rewardButton.IsActive = Relics.State is not WorldRelics.GetState.Obtained;
        _rewardButton.IsEnable = _rewardButton.Badge.IsActive = Relics.State is WorldRelics.GetState.Possible;
        ClearImage.IsActive = Relics.State is WorldRelics.GetState.Obtained;
    }
}
