/*
 * Lays out paper-like panels, rows, bubbles, frames and tapes with sample texts on one still page.
 * Put takes page coordinates and returns the node, so that text or a button can be added to it
 * directly. What is added that way is placed from the corner of its own panel or row.
 */
using Q8206;

namespace Gallery;

/// <summary>What lies below everything else, and what is written on it.</summary>
sealed class Panels : Page
{
    public Panels()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Mint, .35f)))).Fill();
        Put(new Panel(PanelKind.IndexCard), 20, 24, 310, 184);
        Put(new Panel(PanelKind.Form), 330, 24, 620, 184);
        Put(new Panel(PanelKind.Folder), 20, 206, 310, 400)
            .Write(ScriptLocalization.Office.Worker_Title, new SKRect(40, 4, 180, 42), Lettering.Heading with { Size = 24 });
        Put(new Panel(PanelKind.Sticky), 330, 206, 465, 400)
            .Write(ScriptLocalization.SkillName.SkillName_5, new SKRect(8, 20, 130, 174), Lettering.Heading with { Size = 27 });
        Put(new Panel(PanelKind.Receipt), 485, 206, 620, 400);
        // The text area counts from the ticket's own corner: the ticket is 108 high, from 422 to
        // 530, and its text runs from 0 to 108.
        Put(new Panel(PanelKind.Ticket), 20, 422, 310, 530)
            .Write(ScriptLocalization.ItemName.ItemName_56, new SKRect(20, 0, 270, 108), Lettering.Heading);
        Put(new Ribbon(ScriptLocalization.Common.OpenContents_Title), 324, 432, 626, 498);
        var row = Put(new FileRow(ScriptLocalization.StageName.StageName_1_1, ScriptLocalization.WorldName.WorldName_1)
        {
            Picture = "ui/icon/trip", Spine = Palette.Leaf, Free = 150,
        }, 20, 562, 620, 666);
        // As a child of the row, which starts at 20, 562, the button's corner at 440, 12 comes to
        // 460, 574 on the page.
        row.Add(new StampButton(ScriptLocalization.Office.Locker_StartDispatch) { Bounds = new(440, 12, 588, 92) });
        Put(new FileRow(ScriptLocalization.StageName.StageName_1_2, ScriptLocalization.WorldName.WorldName_1)
        {
            Picture = "ui/icon/lock",
        }, 20, 678, 620, 782);
        Put(new Bubble(ScriptLocalization.BattleComment.BattleComment_38, BubbleTail.Down, .2f), 20, 806, 380, 886);
        Put(new Bubble(string.Format(ScriptLocalization.Sugoroku.GetBuffRate_Attack, 20), BubbleTail.Up, .7f, true, 23), 400, 806, 620, 870);
        // Frames 104 wide with gaps of 12: they start at 20, 136 and 252. Rarity times 11 picks
        // the icons 0011, 0022 and 0033, and the middle one is chosen.
        for (int rarity = 1; rarity <= 3; rarity++)
            Put(new ItemFrame(rarity, $"Assets/AssetBundle/Item/IconItem{rarity * 11:0000}.png", $"×{rarity}") { IsChosen = rarity == 2 },
                rarity * 116 - 96, 934, rarity * 116 + 8, 1038);
        foreach (var (i, colour) in new[] { Palette.Green, Palette.Orange, Palette.Sky, Palette.Card }.Index())
            Add(new TitleTape(80 + i * 152, 1086, ScriptLocalization.Common.ResultMain_Outcome, colour, size: 26));
    }
}
