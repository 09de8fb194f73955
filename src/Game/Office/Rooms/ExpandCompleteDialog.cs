/*
 * Shows the result of building in a room as a sheet with its picture, level and bonus. The
 * constructor lays out everything in its final place, and Play then animates it from there. Only a
 * finished room gets a wrapping; without one, Play adds nothing and the sheet is simply shown.
 */
namespace Q8206.OfficeTop;

/// <summary>Unwraps a finished room, or tells that a room already has its highest level.</summary>
public sealed class ExpandCompleteDialog : MomentDialog
{
    /// <summary>How much later its sound starts, and when the bell in it rings.</summary>
    public const float SoundDelay = .11f;
    const float Hit = .3f;

    readonly Node _sheet, _ribbon;
    /// <summary>
    /// Null exactly when the room already had its highest level; Play relies on that to tell the
    /// two cases apart.
    /// </summary>
    readonly Node? _wrapping;
    readonly Change _level, _bonus;

    /// <param name="isMax">Whether the room already has its highest level, so that nothing was built.</param>
    public ExpandCompleteDialog(Room room, FloorPlan floor, bool isMax) : base(.7f)
    {
        _sheet = Card.Add(new Node { Pivot = new(.5f), Bounds = new(50, 330, 590, 866) });
        _sheet.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece(box, 18, 1, Palette.Card, shade: 6, drop: 8);
            sketch.Fill("X270 178 176 140 18", Palette.Tint(Palette.Yellow, .5f));
        })).Fill();
        _sheet.Add(new RoomPicture(floor, room.Pattern) { Position = new(104, 46), Scale = new(.64f) });
        _sheet.Write(room.Name, new SKRect(30, 302, 510, 354), Lettering.Heading);
        _level = _sheet.Add(new Change(string.Format(ScriptLocalization.Office.Room_LevelColor, room.Level))
        {
            Pivot = new(.5f), Bounds = new(42, 362, 498, 416),
        });
        _bonus = _sheet.Add(new Change(RoomCard.BonusOf(room, room.CurrentStep)) { Pivot = new(.5f), Bounds = new(42, 424, 498, 478) });
        if (isMax)
            _sheet.Write(ScriptLocalization.Office.Room_Description, new SKRect(30, 488, 510, 524),
                Lettering.Word with { Size = 21, Colour = Palette.Shade(Palette.Stone, .25f) });
        string title = isMax ? ScriptLocalization.Office.Room_MaxExpandTitle : ScriptLocalization.Office.Room_CompletedExpandTitle;
        _ribbon = Card.Add(new Ribbon(title, isMax ? Palette.Red : null) { Pivot = new(.5f), Bounds = new(24, 282, 616, 362) });
        // Added last, so that it lies over the picture of the room until it flies off.
        if (!isMax)
            _wrapping = Card.Add(new Drawn(DrawWrapping) { Pivot = new(.5f), Bounds = new(116, 366, 524, 628) });
    }

    static void DrawWrapping(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 10, 2, Palette.Manila, shade: 6, drop: 6);
        sketch.Line(box.MidX, 12, box.MidX, box.Bottom - 12, Palette.Shade(Palette.Manila, .14f), 4);
        sketch.Line(12, box.MidY, box.Right - 12, box.MidY, Palette.Shade(Palette.Manila, .14f), 4);
        // The ribbon slants upwards to the right and sticks out on both sides. In a box 262 high,
        // its upper edge runs from 127 on the left to 87 on the right, and it is 42 high
        // throughout.
        sketch.Piece($"M-14 {box.MidY - 4}L{box.Right + 12} {box.MidY - 44}V{box.MidY - 2}L-14 {box.MidY + 38}z", Palette.Red, shade: 0);
    }

    protected override void Play(Sequence moment)
    {
        if (_wrapping is null)
            return;
        // All times count from Hit: the wrapping leaves from .3 to .64, while the ribbon follows
        // at .4, the level at .5 and the bonus at .6.
        moment.Insert(Hit, Unwrap).Jolt(Hit, _sheet)
            .Insert(Hit, Tween.Value(_wrapping, 0, 1, .34f, Fly).Ease(Ease.InQuad))
            .Appear(Hit + .1f, _ribbon, new(.5f, 1)).Appear(Hit + .2f, _level, new(.7f), .2f).Appear(Hit + .3f, _bonus, new(.7f), .2f);

        void Fly(float part)
        {
            // Starts at the centre of the wrapping's bounds, (320, 497), and ends at (960, 77).
            // Change the bounds and this point together, or it jumps at the start.
            _wrapping.Position = new Vector2(320, 497) + part * new Vector2(640, -420);
            _wrapping.Rotation = 50 * part;
            // Stays opaque until part is .75, is half faded at .875 and gone at 1.
            _wrapping.Opacity = Math.Min(1, 4 * (1 - part)); // on a wide window it would otherwise disappear suddenly
        }
    }

    void Unwrap()
    {
        // Only Play schedules this, after its check for null, so there is a wrapping here.
        Chads.Burst(_wrapping!, 48);
        Chads.Rain();
    }
}
