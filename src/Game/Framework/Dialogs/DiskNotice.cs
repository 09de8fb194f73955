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

    /// <summary>Shows the message, unless it is open already, and answers with it; with null when the error means something else.</summary>
    public static CommonManagerDialog? Tell(Exception error)
    {
        bool isFull = Disk.IsFull(error);
        if (Director.IsNull || !isFull && !Disk.IsClosed(error) && error is not (CommitException or SaveReplacedException))
            return null;
        if (_told is { IsGone: false })
            return _told;
        if (error is SaveReplacedException { Folder: var folder })
            LeaveSave(folder).Forget();
        else
            _told = isFull ? Director.I.Dialog.OpenErrorDialog(DiskIsFull)
                : Director.I.Dialog.OpenDialog(Texts.CommonList_2, Texts.CommonList_15, isError: true);
        return _told;
    }

    /// <summary>
    /// Stores what the player has earned or paid for. If the disk refuses, he is told, and when he has read that, it is tried once more: perhaps he
    /// has made room.
    /// </summary>
    /// <param name="store">Has no effect when it fails, so that it can run twice.</param>
    public static async Task<T> Insist<T>(Func<T> store)
    {
        try
        {
            return store();
        }
        catch (CommitException error)
        {
            Fault.Report(error);
            if (Tell(error) is { } told)
                await told.Closed;
        }
        return store();
    }

    /// <inheritdoc cref="Insist{T}"/>
    public static Task Insist(Action store) => Insist(() =>
    {
        store();
        return true;
    });

    /// <summary>The save that is played here is no longer the company's, so the game begins with the other one.</summary>
    static async Task LeaveSave(string folder)
    {
        _told = Director.I.Dialog.OpenDialog(ScreenWord.Start.CompanyData, string.Format(ScreenWord.Start.SaveReplaced, folder), isError: true);
        await _told.Closed;
        Leaving.FadeTo(SceneName.Splash);
    }
}
