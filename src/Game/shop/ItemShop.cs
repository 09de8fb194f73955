/*
 * Lays out the shop page for goods, where two sections show only a notice and the third has a card
 * for each TalentPack. A card's button starts BuyPotentialPoint, which leaves question and payment
 * to the shared Till and shows the received points only after a sale. TalentPackItem draws its
 * card from the pack alone: the type picks the heap, and the bonus decides whether there is a
 * ribbon.
 */
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Shop;

/// <summary>Seals, funds and talent points. Only what is sold for seals can be had so far.</summary>
public sealed class ItemShop : ShopList
{
    readonly Till _till;

    public ItemShop(Till till)
    {
        _till = till;
        AddHeading(ScriptLocalization.Office.Shop_BlackCoinTitle, ScriptLocalization.Office.Shop_ItemTitle);
        AddNotice(Coming.Note);
        AddHeading(ScriptLocalization.Office.Shop_GoldTitle);
        AddNotice(Coming.Note);
        AddHeading(ScriptLocalization.Office.Shop_PotentialPointTitle, tape: Palette.Blue);
        AddCards(TalentPack.All.Select(pack =>
        {
            var card = new TalentPackItem(pack);
            card.BuyButton.SetClick(() => BuyPotentialPoint(pack).Forget());
            return card;
        }));
    }

    /// <summary>
    /// The pack's Buy is handed to the till rather than called here, so this method only learns
    /// whether the sale came about. If it did not, the method ends without a dialog.
    /// </summary>
    async Task BuyPotentialPoint(TalentPack pack)
    {
        string question = string.Format(ScriptLocalization.Office.Shop_BuyUseBlackCoin, pack.Seals,
            string.Format(ScriptLocalization.Office.Shop_PotentialPointName, pack.Points));
        if (!await _till.Sell(pack.Price, ScriptLocalization.Office.Shop_BuyItem, question, pack.Buy))
            return;
        var received = new ItemGetDialog();
        received.Init();
        received.AddRewardItem(ItemType.PotentialPoint, Define.PotentialPointItemId, pack.Points);
        await Director.I.Dialog.ShowDialog(received, this);
    }
}

/// <summary>A pack of talent points; the more there are in it, the higher they are piled.</summary>
public sealed class TalentPackItem : ShopCard
{
    /// <summary>Size of a piece, pieces in each row from below, and width of the crate under them.</summary>
    static readonly (float Piece, int[] Rows, float Crate)[] Heaps =
        [(84, [1], 0), (54, [2, 1], 0), (42, [3, 2, 1], 0), (38, [3, 2], 112), (36, [4, 3, 2], 150)];

    /// <summary>
    /// The pack's type, as a number, is also the index into Heaps. A type without an entry there
    /// throws, so a new pack needs a new heap.
    /// </summary>
    public TalentPackItem(TalentPack pack) : base((int)pack.Type, pack.Price.Icon, pack.Price.Text, Palette.Red)
    {
        BuyButton.Name = $"{pack.Type}";
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 10, Palette.Tint(Palette.Blue, .68f))) { Bounds = new(12, 12, 178, 124) });
        AddHeap(Heaps[(int)pack.Type]);
        // Points already contain the bonus: a pack of 120 with a bonus of 20 has 100 and 20 on the
        // ribbon, and 120 in large figures below.
        if (pack.Bonus > 0)
            Add(new Drawn(DrawRibbon) { Bounds = new(3, -7, 187, 27) }).Write(
                string.Format(ScriptLocalization.Office.Shop_QuantityPlusBonus, pack.Points - pack.Bonus, pack.Bonus), new SKRect(12, 0, 172, 34),
                Lettering.Word with { Size = 22 });
        this.Write($"{pack.Points:N0}", new SKRect(12, 134, 178, 182), Lettering.Number with { Size = 36, Align = Align.Centre });
    }

    /// <summary>
    /// Row 0 is the lowest, and each further row sits half a piece higher. For pieces of 54 the
    /// rows start at 66 and 39. Neighbours are .86 of a piece apart and so overlap a little.
    /// </summary>
    void AddHeap((float Piece, int[] Rows, float Crate) heap)
    {
        const float Middle = 95, Foot = 120;
        var (piece, rows, crate) = heap;
        float floor = crate > 0 ? Foot - 26 : Foot;
        // From the top, so that lower rows stand in front.
        for (int row = rows.Length - 1; row >= 0; row--)
            for (int i = 0; i < rows[row]; i++)
                this.Icon("talent", Middle + (i - rows[row] / 2f) * piece * .86f, floor - piece - row * piece * .5f, piece);
        // Added after the pieces so that it covers their feet: its top is at 84, while the lowest
        // row reaches down to 94.
        if (crate > 0)
            Add(new Drawn(DrawCrate) { Bounds = SKRect.Create(Middle - crate / 2, Foot - 36, crate, 36) });
    }

    /// <summary>
    /// The lines are one plank joint across and two posts at a quarter and three quarters of the
    /// width, so a crate 112 wide has them at 28 and 84. The heights are fixed and suit a box 36
    /// tall.
    /// </summary>
    static void DrawCrate(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 3, 1, Palette.Wood, shade: 0);
        sketch.Stroke($"M4 18H{box.Right - 4}M{box.Right / 4} 2v32M{box.Right * .75f} 2v32", Palette.Bark, 3);
    }

    static void DrawRibbon(Sketch sketch, SKRect box) =>
        sketch.Piece($"M0 0H{box.Right}L{box.Right - 8} {box.MidY}L{box.Right} {box.Bottom}H0L8 {box.MidY}z", Palette.Yellow, shade: 0, drop: 3);
}
