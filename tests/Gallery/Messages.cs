/*
 * Shows five dialogs in turn: Shoot calls Before with 0 to 4, and each call clears the last
 * dialog, opens its own and plays 30 frames before the picture is taken.
 */
using Q8206;

namespace Gallery;

/// <summary>The message dialog in its forms, one after the other.</summary>
sealed class Messages : Page
{
    static readonly string Long = string.Concat(Enumerable.Repeat("下記の時間、ロッカーの点検を行います。点検中は、どの世界にも出張できません。\n\n", 6));

    public Messages() => Add(new Veil(.2f));

    public override (int Pictures, int Frames) Motion => (5, 30);

    public override void Before(int picture)
    {
        var dialogs = Director.I.Dialog;
        // The page lives on from picture to picture, so dialogs opened for an earlier one have to
        // go first.
        dialogs.RemoveAllDialog();
        switch (picture)
        {
            case 0:
                dialogs.OpenDialog(Say("お知らせ", "Notice"),
                    Say("郵便が三通届いています。\nうち一通は、うちが出した手紙です。", "Three letters have come.\nOne of them is ours."));
                break;
            case 1:
                dialogs.OpenDialog(null, Say("新しいバージョンがあります。\n\nストアを開きますか？", "There is a new version.\n\nOpen the store?"), Say("とじる", "Close"),
                    "OK");
                break;
            case 2: dialogs.OpenDialog(Say("メンテナンスのお知らせ", "Maintenance"), Long); break;
            case 3: dialogs.OpenErrorDialog(40402); break;
            // Picture 4 opens a notice with an empty body and then an error, with no frames
            // between the two.
            default: dialogs.OpenDialog(Say("お知らせ", "Notice"), ""); dialogs.OpenErrorDialog(40402); break;
        }
        Settle(30);
    }
}
