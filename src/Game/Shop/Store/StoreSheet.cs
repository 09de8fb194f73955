using Q8206.Data;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Shop;

/// <summary>The practice store's own sheet: a receipt that slides up from the till, with whoever minds it looking over the edge.</summary>
sealed class StoreSheet : DialogBase
{
    const float Below = 640;

    readonly float _rest;

    public StoreSheet(string icon, StoreProduct product) : base(new Node { Bounds = new(40, 520, 600, 1080), BlocksTouches = true })
    {
        _rest = Card.Y;
        Card.Add(new ScreenFigure("Other", "WorldOther003") { Position = new(430, 132), Scale = new(1.45f) });
        Card.Add(new Panel(PanelKind.Receipt)).Fill();
        Card.Write(ScreenWord.Store.Title, new SKRect(30, 22, 530, 82), Lettering.Heading with { Size = 36, Wraps = false });
        Card.Write(ScreenWord.Store.Free, new SKRect(24, 82, 536, 122),
            new(24, FontWeight.Black) { Align = Align.Centre, Colour = Palette.Green, Wraps = false });
        foreach (float y in (ReadOnlySpan<float>)[138, 284])
            Card.Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.Char, 4, 1, 11)) { Bounds = new(32, y, 528, y + 4) });
        Card.Icon(icon, 52, 166, 88);
        Card.Write(product.Title, new SKRect(166, 160, 532, 212), Lettering.Word with { Size = 33, Align = Align.Left });
        Card.Write(string.Format(ScreenWord.Store.Seller, DataStore.User.GetUserName()), new SKRect(166, 212, 532, 250),
            new(23) { Colour = Palette.Char, Wraps = false });
        Card.Write(ScreenWord.Store.Total, new SKRect(44, 306, 250, 358), new(30) { Wraps = false });
        Card.Write(product.PriceText, new SKRect(230, 296, 516, 368), Lettering.Number with { Size = 54, Align = Align.Right });
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Name = "StoreCancel", Bounds = new(30, 422, 266, 518) })
            .SetClick(() => CloseDialog());
        Card.Add(new StampButton(ScreenWord.Store.Buy) { Name = "StoreBuy", IsCostly = true, Bounds = new(294, 422, 530, 518) }).SetClick(() =>
        {
            IsBought = true;
            CloseDialog();
        });
    }

    public bool IsBought { get; private set; }

    protected override void PoseCard(float shown, float place) => Card.Y = _rest + (1 - place) * Below;
}
