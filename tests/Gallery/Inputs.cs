/*
 * Lays out a page of input controls with fixed sample values, so that their states can be compared
 * in one picture. The constructor places them by left, top, right and bottom edge and keeps two of
 * them in fields. Before then opens the one and focuses the other, after Shoot has put the page on
 * the canvas.
 */
using Q8206;

namespace Gallery;

/// <summary>Everything that is chosen, ticked or pulled.</summary>
sealed class Inputs : Page
{
    readonly DropDown _open;
    readonly InputField _written;

    public Inputs()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Mint, .35f)))).Fill();
        Put(new Drawn((sketch, box) => sketch.Piece(box, 16, 1, Palette.Card, drop: 6)), 5, 74, 635, 184);
        // Three touching tabs, 196 wide: 19 to 215, 215 to 411, 411 to 607. The first is chosen,
        // the last is grey.
        foreach (var (i, word) in new[] { ScriptLocalization.Office.Status_TitleEmployee, ScriptLocalization.Office.Status_TitleTreasure,
            ScriptLocalization.Office.Status_TitlePotential }.Index())
            Put(new Tab(word) { IsChosen = i == 0, IsGrey = i == 2 }, 19 + i * 196, 20, 215 + i * 196, 76);
        Put(new Gauge(Palette.Red) { Value = .62f, Ghost = .12f }, 31, 98, 311, 124);
        Put(new Gauge { Value = .45f, Text = "45/100" }, 331, 92, 611, 128);
        Put(new Ruler { Value = .6f }, 31, 127, 311, 183);
        Put(new Ruler { Value = .3f, IsEnable = false }, 331, 127, 611, 183);
        string[] orders = [ScriptLocalization.Office.Status_TreasureSortType_0, ScriptLocalization.Office.Status_TreasureSortType_1,
            ScriptLocalization.Office.Status_TreasureSortType_2];
        _open = Put(new DropDown(orders), 5, 214, 305, 278);
        Put(new DropDown(orders) { Chosen = 1, IsEnable = false }, 325, 214, 625, 278);
        foreach (bool on in new[] { true, false })
        {
            // The toggle that is on stands at 298, the one that is off 70 lower, at 368.
            float y = on ? 298 : 368;
            var toggle = Add(
                new ToggleButton(ScriptLocalization.Common.Menu_PushOn, ScriptLocalization.Common.Menu_PushOff) { Position = new(325, y) });
            toggle.SetSelect(on);
        }
        Add(new Badge(575, 318));
        Add(new Badge(575, 368, "12"));
        Put(new Pill("gold", "1,250") { HasPlus = true }, 325, 448, 495, 492);
        Put(new FormField(ScriptLocalization.Common.Menu_NameChange_2), 5, 600, 305, 670);
        // Put hands back the form field; its inner Input takes the text and, in Before, the focus.
        _written = Put(new FormField(), 325, 600, 625, 670).Input;
        _written.Text = ScriptLocalization.CharaName.CharaName_21;
        for (int rarity = 1; rarity <= 5; rarity++)
            Add(new RaritySign(rarity * 46, 560, 44, rarity));
    }

    public override void Before(int picture)
    {
        _open.Open();
        _written.Focus();
    }
}
