namespace Q8206.Collection;

/// <summary>A relic on a stamp of its own, and what it does.</summary>
public sealed class CollectionDetailDialog : DialogBase
{
    readonly Image _iconImage;
    readonly RarityRow _signs;
    readonly Label _effectValueText;
    TitleTape? _titleText;

    public CollectionDetailDialog() : base(new DialogCard(new(60, 220, 580, 860)))
    {
        SetCoverClose(true);
        // Twice as large as any other stamp, holes and all.
        var stamp = Card.Add(new Image("ui/frame/stamp") { Bounds = new(130, 76, 260, 213), Scale = new(2) });
        stamp.Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Lilac, .45f)))).Fill(14);
        _iconImage = stamp.Add(new Image { Bounds = new(25, 28, 105, 108) });
        _signs = Card.Add(new RarityRow(48, 48) { Position = new(260, 370) });
        _effectValueText = Card.Write("", new SKRect(28, 430, 492, 610), new(28) { Align = Align.Centre, LineHeight = 1.4f });
    }

    /// <summary>Shows one relic, by its item.</summary>
    public void Show(MasterItemData item)
    {
        SetTitle(item.Id);
        SetIcon(ItemPicture.Of(item) is { } address ? Engine.Current.Assets.Find(address) : null);
        SetRarity(item.Rarity);
        SetEffectValue(item.Id);
        OpenDialog();
    }

    public void SetTitle(int itemId)
    {
        _titleText?.Destroy();
        _titleText = Card.Add(new TitleTape(260, 4, Localization.GetText(LocalizeSheet.ItemName, itemId) ?? "", Palette.Plum,
            size: 34, minWidth: 240, room: 380));
        CloseButton!.ToFront();
    }

    public void SetIcon(Picture? sprite) => _iconImage.Picture = sprite;

    public void SetRarity(int rarity) => _signs.Count = rarity;

    /// <summary>
    /// Starts a new line after each sentence in Japanese and Chinese. Those have no blanks between words, so lines would break anywhere.
    /// </summary>
    public void SetEffectValue(int itemId) =>
        _effectValueText.Text = (Localization.GetText(LocalizeSheet.ItemDetail, itemId) ?? "").Replace("。", "。\n").TrimEnd();
}
