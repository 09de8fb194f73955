using Stage.Saves;

namespace Q8206.Util;

using Texts = ScriptLocalization.ErrorMessageList;

/// <summary>
/// Tells the player that nothing can be stored on his computer any more, and why. What he did last was not stored, and has no effect.
/// </summary>
public static class DiskNotice
{
    /// <summary>The error code for a full disk. Servers use it, too.</summary>
    public const int DiskIsFull = 10005;

    static CommonManagerDialog? _told;

    /// <summary>Shows the message, unless it is open already. False when the error means something else.</summary>
    /// <param name="closed">Runs when the player has read it.</param>
    public static bool Tell(Exception error, Action? closed = null)
    {
        bool isFull = Disk.IsFull(error);
        if (Director.IsNull || !isFull && !Disk.IsClosed(error) && error is not (CommitException or SaveReplacedException))
            return false;
        if (_told is { IsGone: false })
            return true;
        if (error is SaveReplacedException { Folder: var folder })
        {
            _told = Director.I.Dialog.OpenDialog(ScreenWord.Start.CompanyData, string.Format(ScreenWord.Start.SaveReplaced, folder), isError: true);
            _told.SetCloseAction(static () => Leaving.FadeTo(SceneName.Splash));
            return true;
        }
        _told = isFull ? Director.I.Dialog.OpenErrorDialog(DiskIsFull)
            : Director.I.Dialog.OpenDialog(Texts.CommonList_2, Texts.CommonList_15, isError: true);
        _told.SetCloseAction(closed);
        return true;
    }
}
