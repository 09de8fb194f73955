using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>A room has been finished, or cannot get any better. A touch anywhere closes it.</summary>
public sealed class ExpandCompleteDialog : DialogBase
{
    /// <param name="isMax">The player asked for more than there is.</param>
    public ExpandCompleteDialog(Room room, FloorPlan floor, bool isMax) : base(new TouchArea { Pivot = new(.5f), Bounds = new(0, 0, 640, 1136) }, .7f)
    {
        Insert(new ConfettiRain(), 1);
        Card.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece(box, 18, 1, Palette.Card, shade: 6, drop: 8);
            sketch.Fill("X270 178 176 140 18", Palette.Tint(Palette.Yellow, .5f));
        }) { Bounds = new(50, 330, 590, 850) });
        Card.Add(new Ribbon(isMax ? ScriptLocalization.Office.Room_MaxExpandTitle : ScriptLocalization.Office.Room_CompletedExpandTitle,
            isMax ? Palette.Red : null) { Bounds = new(24, 282, 616, 362) });
        Card.Add(new RoomPicture(floor, room.Pattern) { Position = new(154, 376), Scale = new(.64f) });
        Card.Write(room.Name, new SKRect(80, 632, 560, 684), Lettering.Heading);
        Card.Add(new Change(string.Format(ScriptLocalization.Office.Room_LevelColor, room.Level)) { Bounds = new(92, 692, 548, 746) });
        Card.Add(new Change(RoomCard.BonusOf(room, room.CurrentStep)) { Bounds = new(92, 754, 548, 808) });
        if (isMax)
            Card.Write(ScriptLocalization.Office.Room_Description, new SKRect(80, 810, 560, 846),
                Lettering.Word with { Size = 21, Colour = Palette.Shade(Palette.Stone, .25f) });
        ((TouchArea)Card).Tapped += () => CloseDialog();
    }
}
