namespace Q8206.Collection;

/// <summary>A place in the album: a relic on its stamp, or the gap where it will be stuck in.</summary>
sealed class CollectionItem : TouchArea
{
    /// <param name="item">The relic; null for a place that stays empty.</param>
    public CollectionItem(MasterItemData? item, bool isReleased, SKColor paper)
    {
        Size = new(162, 210);
        if (item is null)
            return;
        var place = Add(new Node { Pivot = new(.5f), Bounds = new(0, 0, 162, 170) });
        if (isReleased)
        {
            place.Rotation = item.Id % 3 - 1;
            place.Add(new Image("ui/frame/stamp")).Fill();
            place.Add(new Drawn((sketch, box) => sketch.Box(box, 0, paper))).Fill(18);
        }
        else
        {
            place.Add(new Drawn(DrawGap)).Fill();
        }
        place.Add(new Image(ItemPicture.Of(item)) { Bounds = new(31, 35, 131, 135), Grey = isReleased ? 0 : 1, Opacity = isReleased ? 1 : .16f });
        if (isReleased)
            Add(new RarityRow(34, 34, item.Rarity) { Position = new(81, 174) });
        else
            place.Write("?", new SKRect(0, 0, 162, 170), Lettering.Heading with { Size = 84, Colour = Palette.Stone });
    }

    static void DrawGap(Sketch sketch, SKRect box)
    {
        sketch.Box(SKRect.Inflate(box, -3, -3), 10, Palette.PaperShade);
        using var frame = Cut.Sheet(SKRect.Inflate(box, -11, -11), 8, 1);
        sketch.Stroke(frame, Palette.Stone, 3, 10, 8);
    }
}
