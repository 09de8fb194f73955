/*
 * Builds one row of a mission list entirely in its constructor: name, reward and button are all
 * chosen from the master data and the status passed in. The row keeps neither of them, so a status
 * that changes later needs a new row.
 */
namespace Q8206.Cooperation.Mission;

using Texts = ScriptLocalization.Cooperation;

/// <summary>A shared mission: what has to be done, what it pays, and a button for the reward.</summary>
public sealed class MissionRow : Node
{
    public MissionRow(MasterCooperationMissionData mission, CooperationMissionStatus status, Func<Task> receive)
    {
        Name = $"Mission{mission.MissionId}";
        Size = new(584, 142);
        bool isReceived = status is CooperationMissionStatus.RECIEVED, isCleared = status is CooperationMissionStatus.CLEARED;
        Add(new Drawn((sketch, box) => sketch.Piece(box, 10, mission.MissionId, isReceived ? Palette.PaperShade : Palette.Paper, drop: 3))).Fill();
        string what = Define.GetMissionDescription(mission.Appli, mission.MissionId);
        // The name keeps to one line and ends at 350, as the reward count does, which leaves 12
        // units before the button at 362.
        this.Write(what, new SKRect(22, 12, 350, 60), new(27, FontWeight.Black) { Wraps = false });
        // Any reward other than money or potential points gets the seal.
        this.Icon(mission.RewardItem switch
        {
            CooperationMissionReward.Money => "funds",
            CooperationMissionReward.PotentialPoint => "talent",
            _ => "seal",
        }, 26, 70, 56);
        string count = string.Format(ScriptLocalization.Common.List_MultiplicationValue, mission.RewardAmount);
        this.Write(count, new SKRect(94, 70, 350, 126), Lettering.Number);
        var button = Add(new StampButton(isReceived ? Texts.Mission_Received : Texts.Mission_NotReceive)
        {
            Name = $"Receive{mission.MissionId}", IsEnable = isCleared, Bounds = new(362, 34, 568, 112),
        });
        button.SetColor(status switch
        {
            CooperationMissionStatus.CLEARED => Define.CooperationColor_Orange,
            CooperationMissionStatus.RECIEVED => Define.CooperationColor_Gray,
            _ => Palette.Tint(Define.CooperationColor_Blue, .4f),
        });
        // Grey is for missions that are over. Those still to be done are pale.
        button.BackImage.IsGrey = false;
        // Only a cleared mission has a button that is enabled and badged; a received one is
        // disabled yet fully opaque, and any other status gives .5.
        button.Opacity = isReceived || isCleared ? 1 : .5f;
        button.SetClick(receive);
        button.Badge.IsActive = isCleared;
    }
}
