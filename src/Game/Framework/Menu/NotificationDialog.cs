/*
 * Offers three switches for the notices about stamina, finished rooms and side income. LoadData
 * sets them from the stored choice and has to run before the dialog is opened. SaveData stores
 * them and brings the schedule into line, but the owner has to register it as the close action.
 */
namespace Q8206.Util;

/// <summary>Chooses which notices the player gets while he uses another window. The choice is stored when the dialog closes.</summary>
public sealed class NotificationDialog : DialogBase
{
    readonly ToggleButton _staminaToggle, _expandToggle, _offlineRewardToggle;

    public NotificationDialog(float veil = .6f)
        : base(new HostCard(new(40, 350, 600, 790), ScriptLocalization.Common.Menu_PushTitle, Host.Press,
            ScriptLocalization.Common.ModelChange_20), veil)
    {
        _staminaToggle = AddRow(76, "stamina", ScriptLocalization.Common.Menu_PushItem_1);
        _expandToggle = AddRow(184, "home", ScriptLocalization.Common.Menu_PushItem_2);
        _offlineRewardToggle = AddRow(292, "funds", ScriptLocalization.Common.Menu_PushItem_3);
        // The rows are 108 apart and 72 high, so each line lies in the middle of a gap: the first
        // at 166, between 148 and 184, the second at 166 + 108 = 274.
        Card.Add(new Drawn(new(44, 166, 516, 280), (sketch, box) =>
        {
            sketch.Line(0, 0, box.Right, 0, Palette.PaperShade, 3);
            sketch.Line(0, 108, box.Right, 108, Palette.PaperShade, 3);
        }));
    }

    ToggleButton AddRow(float top, string icon, string name)
    {
        Card.Icon(icon, 44, top + 6, 60);
        Card.Write(name, new SKRect(120, top, 354, top + 72), new(27, FontWeight.Black) { Wraps = false });
        return Card.Add(new ToggleButton(ScriptLocalization.Common.Menu_PushOn, ScriptLocalization.Common.Menu_PushOff)
        {
            Name = icon, Position = new(364, top + 8),
        });
    }

    public void LoadData()
    {
        _staminaToggle.SetSelect(DataStore.User.GetPushStamina());
        _expandToggle.SetSelect(DataStore.User.GetPushExpand());
        _offlineRewardToggle.SetSelect(DataStore.User.GetPushOfflineReward());
    }

    /// <summary>
    /// Stores the choice, and schedules or cancels the notices accordingly. For a room that is already being built no notice is scheduled any more.
    /// </summary>
    public void SaveData()
    {
        // The choice is stored before anything is scheduled, because PushStaminaMax and
        // PushOfflineRewardMax read the stored settings and do nothing if theirs is off.
        DataStore.Together(() =>
        {
            DataStore.User.SetPushStamina(_staminaToggle.IsSelect);
            DataStore.User.SetPushExpand(_expandToggle.IsSelect);
            DataStore.User.SetPushOfflineReward(_offlineRewardToggle.IsSelect);
        });
        var notice = Director.I.Notice;
        // Scheduling again is harmless to an existing notice: the new one has the same type and
        // index and replaces it.
        if (_staminaToggle.IsSelect)
            notice.PushStaminaMax();
        else
            notice.DeleteStaminaMax();
        // Switching this on needs no step here, because PushExpandOffice reads the stored setting
        // when it is called for a floor.
        if (!_expandToggle.IsSelect)
            notice.DeleteAllExpandOffice();
        if (_offlineRewardToggle.IsSelect)
            notice.PushOfflineRewardMax();
        else
            notice.DeleteOfflineRewardMax();
    }
}
