namespace Q8206.Shop;

/// <summary>A card for something that is free: the player has to watch a video, or do a small job.</summary>
public class FreeCard : ShopCard
{
    /// <param name="icon">What the player gets.</param>
    /// <param name="caption">What he has to do for it.</param>
    public FreeCard(string icon, string caption, string keyIcon)
        : base(3, new(keyIcon, ScreenWord.Shop.See, Palette.Yellow), Palette.Tint(Palette.Yellow, .55f))
    {
        Add(new Drawn(static (sketch, box) => sketch.Fill($"X{box.MidX} {box.MidY} 62 49 14", Palette.Yellow)) { Bounds = new(30, 10, 160, 140) });
        this.Icon(icon, 58, 36, 74);
        this.Write(caption, new SKRect(8, 142, 182, 186), Lettering.Word with { Size = 24 });
    }
}

/// <summary>A card for watching a video. Afterwards it counts down to the next one.</summary>
public sealed class FilmCard(VideoGift gift, string icon, string caption) : FreeCard(icon, caption, "video")
{
    (long Wait, bool IsSkipped)? _written;

    protected override void OnUpdate()
    {
        var now = (gift.Wait, Director.I.Common.IsSkipVideo);
        if (_written == now)
            return;
        _written = now;
        (now.Wait > 0 ? new("clock", TimeManager.Write(ScriptLocalization.Common.VideoBonus_5, now.Wait), Palette.Yellow, IsGrey: true)
            : new PriceTag(now.IsSkipVideo ? "skip" : "video", ScreenWord.Shop.See, Palette.Yellow)).WriteOn(BuyButton);
    }
}
