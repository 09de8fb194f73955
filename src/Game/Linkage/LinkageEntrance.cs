using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.Cooperation;

/// <summary>Opens the linked games from the menu. They are unlocked by clearing the last stage of the first world.</summary>
public static class LinkageEntrance
{
    const int World = Define.CooperationOpenWorld, Stage = Define.CooperationOpenStage;

    /// <summary>Whether the linked games are unlocked and the player has not opened them yet.</summary>
    public static bool IsNew => Unlocks.IsCleared(World, Stage) && !DataStore.User.GetOpenContent(OpenContent.Cooperation);

    public static async Task Open()
    {
        var dialogs = Director.I.Dialog;
        if (!Unlocks.IsCleared(World, Stage))
        {
            dialogs.OpenDialog(ScriptLocalization.Office.Status_LockDialogTitle,
                string.Format(ScriptLocalization.Office.Status_LockDialogBody, ScriptLocalization.Common.Menu_Cooperation, World, Stage));
            return;
        }
        var state = await CooperationRestClient.GetCooperationMaintenaceInfo(Failure.Told);
        if (state.ResultData is not { } linkage)
            return;
        DataStore.User.SetOpenContent(OpenContent.Cooperation);
        if (!linkage.IsMaintenance)
        {
            Director.I.Scene.FadeTo(SceneName.CooperationLinkage);
            return;
        }
        var notice = CooperationCommonDialog.Note(ScriptLocalization.ErrorMessageList.CommonList_11, linkage.MaintenanceDescription.NowText);
        await dialogs.ShowDialog(notice, notice);
    }
}
