using Stage.Saves;

namespace Q8206.Util;

using Texts = ScriptLocalization.ErrorMessageList;

/// <summary>Tells the player that his computer stores nothing more, and why. What he did last has not happened then.</summary>
public static class DiskNotice
{
    /// <summary>Servers say it by this number, too.</summary>
    public const int DiskIsFull = 10005;

    static CommonManagerDialog? _told;

    /// <summary>Says so, once at a time, and answers whether that is what an error means.</summary>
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
