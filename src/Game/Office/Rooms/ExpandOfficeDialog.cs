/*
 * Shows the cost and duration of a room's next step on a RoomCard, and starts the building through
 * Rooms when the button is clicked. Price and money are read once, in the constructor.
 */
namespace Q8206.OfficeTop;

/// <summary>Offers a room's next level, or the room itself. Made for one use.</summary>
public sealed class ExpandOfficeDialog : DialogBase
{
    public ExpandOfficeDialog(Rooms rooms, Room room, FloorPlan floor) : base(new RoomCard(room, floor,
        room.State is FloorState.Possible ? ScriptLocalization.Office.Room_OpenExpandTitle : ScriptLocalization.Office.Room_ExpandTitle))
    {
        var card = (RoomCard)Card;
        card.TimeText.Text = Room.Duration(room.NextStep.OpenTime);
        var button = card.AddButton(new StampButton(ScriptLocalization.Office.Room_ButtonExpand) { Name = "Build" }, "funds", room.NextStep.Cost);
        button.IsEnable = DataStore.User.GetMoney() >= room.NextStep.Cost;
        button.SetClick(() =>
        {
            // Begin can refuse; then no sound is played, but the dialog closes all the same.
            if (rooms.Begin(room.Id))
                Director.I.Sound.PlaySe(SeDefine.OpenOffice);
            CloseDialog();
        });
    }
}
