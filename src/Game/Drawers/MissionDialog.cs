/*
 * Builds its rows once, in the constructor, from constants and the text table; no progress is
 * read, so the check marks say nothing about the trip itself.
 */
namespace Q8206.Drawers;

/// <summary>The three missions of a trip. The first two are always shown as done.</summary>
[NothingLeadsHere]
public sealed class MissionDialog : DialogBase
{
    const int Missions = 3, Cleared = 2, Reward = 500;

    public MissionDialog() : base(new DialogCard(new(30, 330, 610, 760), ScriptLocalization.Office.Locker_MissionTitle, tape: Palette.Blue))
    {
        // Rows are 88 high and 108 apart, so they start at 72, 180 and 288.
        for (int i = 0; i < Missions; i++)
        {
            bool isClear = i < Cleared;
            var row = Card.Add(new Drawn(SKRect.Create(26, 72 + i * 108, 528, 88), (sketch, box) =>
            {
                sketch.Piece(box, 12, i, isClear ? Palette.Tint(Palette.Mint) : Palette.Card, drop: 4);
                sketch.Piece(new SKRect(18, 20, 64, 66), 9, 4, Palette.Card, shade: 0);
            }));
            if (isClear)
                row.Icon("check", 16, 10, 60);
            // Text ids start at 1, so row 0 takes text 1; a missing text leaves the label empty.
            row.Write(Localization.GetText(LocalizeSheet.Mission, i + 1) ?? "", new SKRect(82, 4, 356, 84), new(27));
            row.Icon("seal", 362, 18, 50);
            row.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, Reward), new SKRect(414, 4, 516, 84), Lettering.Number);
        }
    }
}
