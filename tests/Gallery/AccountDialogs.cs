/*
 * Shows the dialogs for moving, linking and deleting an account, one in each picture. The
 * constructor fixes the user id and the clock, and Before replaces the last dialog with a new one
 * from the list.
 */
using Q8206;
using Q8206.Title;

namespace Gallery;

/// <summary>Moving to another device, linking a sign-in, deleting: one dialog after the other.</summary>
sealed class AccountDialogs : Page
{
    /// <summary>
    /// Functions and not dialogs, because field initialisers run before the constructor has set the
    /// id and the clock. The times are worked out on opening: 7200 seconds back is two hours ago.
    /// </summary>
    readonly Func<DialogBase>[] _dialogs =
    [
        static () => new TransferSelectDialog(),
        static () => new TransferConfirmDialog(),
        static () => new TransferWaitingDialog("123456789", "SOUP2222"),
        static () => new TransferSelectReceiveDialog(),
        static () => new TransferInputDialog("1234"),
        static () => new TransferInputDialog("123456789", "SOUP2222"),
        static () => new AccountLinkDialog([]),
        static () => new AccountLinkDialog([new("", "Google", "a")]),
        static () => new AccountOverwrideDialog(
            new("987654321", Director.I.Time.GetNowTime() - 7200, Say("となりの派遣社", "Next Door Dispatch"), 1_700_000_000 - 3 * TimeManager.Day - 1),
            isLinking: false),
        static () => new AccountOverwrideDialog(new("987654321", Director.I.Time.GetNowTime() - 7200, Say("となりの派遣社", "Next Door Dispatch")),
            isLinking: true),
        static () => new DeleteDataDialog(),
    ];

    DialogBase? _shown;

    public AccountDialogs()
    {
        Director.I.Common.UserId = "123456789";
        Director.I.Time.Synchronise(1_700_000_000);
        Add(new TitleAnimationManager());
    }

    /// <summary>
    /// Follows the list, so a new entry gets its picture without a change here.
    /// </summary>
    public override (int Pictures, int Frames) Motion => (_dialogs.Length, 1);

    public override void Before(int picture)
    {
        // Nothing is shown yet at the first picture.
        _shown?.Destroy();
        _shown = Add(_dialogs[picture]());
        _shown.OpenDialog();
        Settle();
    }
}
