/*
 * Lays out the kinds of button in three columns, one column for each state, and below them one
 * label in three widths. The constructor chooses the places; the private Put places a button
 * through the page's own Put and then gives it the look of its column.
 */
using Q8206;

namespace Gallery;

/// <summary>Normal, pressed and disabled, from left to right.</summary>
sealed class Buttons : Page
{
    public Buttons()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Mint, .35f)))).Fill();
        for (int i = 0; i < 3; i++)
        {
            // Columns start at 10, 220 and 430; the widest row ends at 430 + 204 = 634.
            float x = 10 + i * 210;
            Put(i, new StampButton(ScriptLocalization.Office.Locker_StartDispatch), x, 24, x + 200, 106);
            Put(i, new LabelButton(ScriptLocalization.Common.Button_Cancel), x, 120, x + 200, 202);
            Put(i, new NoteButton(ScriptLocalization.Sugoroku.DevliEventKind_GoldDouble) { BackImage = { Icon = "video" } }, x, 216, x + 200, 298);
            Put(i, new IconButton("mail"), x, 314, x + 96, 410);
            Put(i, new IconButton("shop", ScriptLocalization.Office.OfficeTop_Shop) { BackImage = { PaperColour = Palette.Tint(Palette.Yellow) } },
                x + 104, 314, x + 200, 410);
            Put(i, new StampButton(ScriptLocalization.Office.Employee_PowerUp)
            {
                BackImage = { PaperColour = Palette.Green, FontSize = 22, Price = "1,034", PriceIcon = "funds" },
            }, x, 422, x + 128, 502);
            Put(i, new CloseButton(0, 0), x + 138, 426, x + 204, 496);
        }
        // The same words in boxes 96, 124 and 152 wide show how the lettering copes with little
        // room.
        foreach (var (i, width) in new[] { 96, 124, 152 }.Index())
            Put(new LabelButton(ScriptLocalization.Office.Locker_StartDispatch), 10 + i * 150, 520, 10 + i * 150 + width, 572);
    }

    /// <summary>
    /// State 0 is left as it is, 1 is pressed and 2 is disabled. The pressed look is set directly
    /// on the back image, as no pointer is down.
    /// </summary>
    void Put(int state, CommonButton button, float left, float top, float right, float bottom)
    {
        Put(button, left, top, right, bottom);
        button.IsEnable = state != 2;
        if (state == 1)
            button.BackImage.Sunk = 1;
    }
}
