namespace Q8206.OfficeTop;

/// <summary>A room's card: its picture, what the next level brings, and place for what can be done about it.</summary>
public sealed class RoomCard : DialogCard
{
    public Label TimeText { get; }

    public RoomCard(Room room, FloorPlan floor, string title) : base(new(50, 236, 590, 880), title, tape: Palette.Blue)
    {
        Add(new RoomPicture(floor, room.Pattern) { Position = new(104, 46), Scale = new(.64f) });
        this.Write(room.Name, new SKRect(30, 302, 510, 352), Lettering.Heading);
        foreach (var (i, change) in ChangesOf(room).Index())
            Add(new Change(change) { Bounds = SKRect.Create(42, 362 + i * 64, 456, 54) });
        this.Icon("clock", 34, 530, 48);
        TimeText = this.Write("", new SKRect(88, 524, 248, 584), new(32, FontWeight.Black) { VAlign = VAlign.Middle, Wraps = false });
    }

    public T AddButton<T>(T button, string? priceIcon = null, long price = 0) where T : CommonButton
    {
        button.Bounds = new(262, 506, 512, 606);
        if (priceIcon != null)
            (button.BackImage.PriceIcon, button.BackImage.Price) = (priceIcon, string.Format(ScriptLocalization.Common.Header_Money, price));
        return Add(button);
    }

    /// <summary>Level and bonus, as they are and as they will be; a new room has none yet.</summary>
    static string[] ChangesOf(Room room) => room.Level == 0
        ? [string.Format(ScriptLocalization.Office.Room_LevelColor, 1), BonusOf(room, room.NextStep)]
        :
        [
            string.Format(ScriptLocalization.Office.Room_LevelChange, room.Level, room.Level + 1),
            string.Format(IsPoints(room) ? ScriptLocalization.Office.Room_ValueChange_2 : ScriptLocalization.Office.Room_ValueChange_1,
                Define.Word(room.Master.Status), (int)room.CurrentStep.Value, (int)room.NextStep.Value),
        ];

    /// <summary>The bonus that a level gives to all employees.</summary>
    public static string BonusOf(Room room, MasterOpenFloorData step) =>
        string.Format(IsPoints(room) ? ScriptLocalization.Office.Room_ValueChange_4 : ScriptLocalization.Office.Room_ValueChange_3,
            Define.Word(room.Master.Status), (int)step.Value);

    static bool IsPoints(Room room) => room.Master.Status is SpecialStatus.MaxTpUp;
}
