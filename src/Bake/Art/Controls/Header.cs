using SkiaSharp;

namespace Bake.Art;

/// <summary>What the header shows.</summary>
/// <param name="Company">Null: only the money is shown.</param>
/// <param name="Countdown">Until the next point of stamina, or with a pass until that ends.</param>
/// <param name="Funds">Null: only the seals are shown.</param>
/// <param name="Pass">Endless stamina.</param>
/// <param name="InShop">There no "+" leads to the shop.</param>
public sealed record Status(int Rank, float RankPart, string? Company, int Stamina, int StaminaMax, string? Countdown, string? Funds, string Seals,
    bool Pass = false, bool InShop = false)
{
    /// <summary>In the middle of the game.</summary>
    public static Status Usual => new(12, .4f, Words.Say("よろず派遣社", "Yorozu Dispatch"), 18, 30, "2:05", "12,450", "320");
}

public static partial class Controls
{
    /// <summary>The bar on top of the office screens, y 0 to 110.</summary>
    public static void Header(SKCanvas canvas, Status status)
    {
        // Without a company only its right end hangs in from above, as a tab.
        var (left, low) = (status.Company != null ? -10 : 368, status.Funds != null ? 100 : 56);
        Paper.Piece(canvas, $"M{left} -10H660V{low}H{left + 18}q-18 0 -18 -18z", Palette.Manila, shade: 0, drop: 5);
        if (status.Company != null)
        {
            Rank(canvas, status);
            Company(canvas, status.Company);
            Stamina(canvas, status);
        }
        if (status.Funds != null)
            Money(canvas, 6, "funds", status.Funds, !status.InShop);
        Money(canvas, status.Funds != null ? 51 : 6, "seal", status.Seals, !status.InShop);
    }

    /// <summary>The ring fills from 18 to 83 % of its round, starting at the foot; the ribbon hides both ends.</summary>
    static void Rank(SKCanvas canvas, Status status)
    {
        void Ring(float part, SKColor colour, float width)
        {
            using var arc = new SKPathBuilder();
            arc.AddArc(new(21, 16, 87, 82), 155, 234 * part);
            using var path = arc.Detach();
            Paper.Stroke(canvas, path, colour, width);
        }
        Paper.Piece(canvas, "X54 49 46 41 16", Palette.Yellow, shade: 4, drop: 3);
        Ring(1, Palette.Ink, 15);
        Ring(1, Palette.Char, 9);
        Ring(MathF.Max(.01f, status.RankPart), Palette.Green, 9);
        Paper.Fill(canvas, "O54 49 26", Palette.Card);
        Lettering.Number(canvas, status.Rank.ToString(), 54, 47, status.Rank > 99 ? 24 : 32, Align.Centre);
        Paper.Piece(canvas, "M12 78H96L88 91L96 105H12L20 91z", Palette.Blue, shade: 0, drop: 3);
        Lettering.Line(canvas, Words.Say("ランク", "Rank"), 54, 91, new(20, Weight.Black, Palette.Card, Align.Centre));
    }

    static void Company(SKCanvas canvas, string name)
    {
        var style = new TextStyle(24, Weight.Black, Wrap: false);
        // Sixteen wide Latin letters are squeezed.
        var width = MathF.Min(Lettering.Width(name, style), 232);
        Paper.Piece(canvas, new(108, 8, 140 + width, 46), 8, 1, Palette.Card, shade: 0);
        Paper.Box(canvas, new(114, 14, 119, 40), 2, Palette.Green);
        Lettering.Draw(canvas, name, new(126, 8, 126 + width, 46), style with { MinSize = 24 });
    }

    static void Stamina(SKCanvas canvas, Status status)
    {
        var part = status.Pass ? 1 : (float)status.Stamina / status.StaminaMax;
        var low = part < .3f;
        Gauge(canvas, new(132, 56, 282, 88), part, status.Pass ? Palette.Yellow : low ? Palette.Red : Palette.Green, text: status.Pass ? "∞"
            : $"{status.Stamina}/{status.StaminaMax}");
        Icons.Draw(canvas, "stamina", 104, 47, 48);
        if (status.Countdown != null)
            Lettering.Number(canvas, status.Countdown, 290, 72, 21);
        if (low)
            Plus(canvas, 366, 72);
    }

    static void Money(SKCanvas canvas, float y, string icon, string amount, bool plus)
    {
        Paper.Piece(canvas, new(406, y + 2, 632, y + 40), 18, 2, Palette.Card, shade: 0);
        Icons.Draw(canvas, icon, 390, y - 1, 44);
        if (plus)
            Plus(canvas, 613, y + 21);
        Lettering.Draw(canvas, amount, new(436, y, plus ? 590 : 618, y + 42), TextStyle.Number with { Size = 26, Align = Align.Right });
    }
}
