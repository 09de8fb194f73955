/*
 * Builds a card with one column per rarity and one row per kind of talent. The public constructor
 * groups the talent table by kind, and the private one sizes the card from the number of groups
 * before it fills in the cells. The column backgrounds go in first, so that the row lines, icons
 * and numbers lie on top of them.
 */
namespace Q8206.OfficeTop;

/// <summary>The chances of a draw: that of each rarity, and what the talents of each rarity are worth.</summary>
public sealed class PotentialProvisionRatioDialog : DialogBase
{
    const float Column = 76, Row = 86, Head = 200, Foot = 54;

    /// <summary>
    /// GroupBy keeps the order in which the kinds first appear in the table, so that order is also
    /// the order of the rows.
    /// </summary>
    public PotentialProvisionRatioDialog(HomeTables tables) : this([.. tables.PotentialMaster.Values.GroupBy(talent => talent.Type)])
    {
    }

    /// <summary>
    /// The card stays centred on y = 565 however many rows there are: six kinds would give a height
    /// of 200 + 516 + 54 = 770, from 180 to 950.
    /// </summary>
    PotentialProvisionRatioDialog(IGrouping<SpecialStatus, MasterPotentialData>[] kinds)
        : base(new DialogCard(SKRect.Create(20, 565 - (Head + kinds.Length * Row + Foot) / 2, 600, Head + kinds.Length * Row + Foot),
            ScriptLocalization.Office.Status_PotentialProvisionRatio, tape: Palette.Orange))
    {
        SetCoverClose(true);
        var number = Lettering.Word with { Size = 23, MinSize = 18 };
        float end = Head + kinds.Length * Row + 18;
        for (int i = 0; i < Talents.Rates.Length; i++)
        {
            float x = 198 + i * Column;
            // Declared inside the loop so that each drawing lambda keeps its own value. The loop
            // variable i is shared, and would have moved on by the time the lambda runs.
            int rarity = i + 1;
            Card.Add(new Drawn((sketch, box) => sketch.Box(box, 10, Palette.Tint(Rarity.Colour(rarity), .55f))) { Bounds = new(x, 64, x + 72, end) });
            Card.Add(new RaritySign(x + 36, 104, 56, rarity));
            Card.Write(string.Format(ScriptLocalization.Office.Status_PotentialRatePercent, Talents.Rates[i]),
                new SKRect(x, 142, x + 72, 182), number);
        }
        var word = new TextStyle(24, FontWeight.Black) { Wraps = false };
        Card.Write(ScriptLocalization.Office.Status_PotentialRalityRate, new SKRect(30, 142, 190, 182), word);
        foreach (var (row, kind) in kinds.Index())
        {
            float y = Head + row * Row;
            Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 1, box.Right, 1, Palette.Ink.WithAlpha(60), 3))
            {
                Bounds = new(24, y, 576, y + 3),
            });
            Card.Add(new Image(Define.GetSpecialStatusIcon(kind.Key)) { Bounds = SKRect.Create(24, y + 18, 50, 50) });
            Card.Write(GetTypeText(kind.Key), new SKRect(80, y + 18, 194, y + 68), word);
            // A kind without a talent of some rarity leaves that cell blank. If there are several,
            // the last one in the table is shown.
            for (int i = 0; i < Talents.Rates.Length; i++)
                if (kind.LastOrDefault(talent => talent.Rarity == i + 1) is { } talent)
                    Card.Write(string.Format(ScriptLocalization.Common.Status_PlusPercent, talent.Value),
                        SKRect.Create(201 + i * Column, y + 18, 66, 50), number);
        }
    }

    /// <summary>A short name, as there is room for only one word in a column.</summary>
    static string GetTypeText(SpecialStatus type) => type switch
    {
        SpecialStatus.AttackUp => ScriptLocalization.Office.Status_PotentialAttack,
        SpecialStatus.HpUp => ScriptLocalization.Office.Status_PotentialHp,
        SpecialStatus.CriticalUp => ScriptLocalization.Office.Status_PotentialCritical,
        SpecialStatus.GoldUp => ScriptLocalization.Office.Status_PotentialGetGold,
        SpecialStatus.TreasureUp => ScriptLocalization.Office.Status_PotentialTreasureDrop,
        SpecialStatus.RecoveryHpUp => ScriptLocalization.Office.Status_PotentialRecoveryHp,
        _ => "",
    };
}
