/*
 * Shows the windows that open over a board: BoardDialogs goes through text and confirm dialogs,
 * BoardPlaces through the places behind squares. Both let Board set up the trip and then talk to
 * its BoardPresenter. The dialogs form a chain, in which a picture closes what an earlier one has
 * opened, so they have to be taken in order from 0.
 */
using Q8206;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Util;

namespace Gallery;

/// <summary>What is said and asked on a board.</summary>
sealed class BoardDialogs : Board
{
    /// <summary>
    /// The six pictures are the cases 0 to 4 and the default; a new case needs a higher count here.
    /// </summary>
    public override (int, int) Motion => (6, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        var dialog = Find<BoardPresenter>()!.Dialog;
        switch (picture)
        {
            case 0:
                dialog.OpenTextDialog(Say("臨時収入", "Windfall"),
                    Say("落とし物の財布を届けたら、お礼に1,200ゴールドをいただきました。", "You handed in a lost purse and received 1,200 gold as thanks."), isClose: false);
                // A shorter wait than in the next picture, which shows the same dialog again at a
                // later moment.
                Settle(45);
                break;
            case 1:
                // Opens nothing: the dialog of picture 0 stays and just gets more time.
                Settle(120);
                break;
            case 2:
                // Closes the dialog that has been open since picture 0.
                dialog.CloseTextDialog();
                dialog.OpenTextDialogTilemap(Say("お茶が入りました。", "Tea is served."));
                Settle(90);
                break;
            case 3:
                dialog.CloseTextDialogTilemap();
                // The numbers in the list are the answers that the buttons stand for, here 0 for
                // cancel and 1 for rolling again.
                dialog.OpenConfirmDialog<int>(ScriptLocalization.Sugoroku.DiceShuffleFunc_Title,
                    string.Format(ScriptLocalization.Sugoroku.DiceShuffleFunc_Body, 2, 3),
                    [new(ScriptLocalization.Sugoroku.ButtonCommon_Cancel, 0), new(ScriptLocalization.Sugoroku.ButtonCommon_DiceRetry, 1, Image: "video")], type: ConfirmDialog.ConfirmDialogPosYType.Type1);
                Settle();
                break;
            case 4:
                dialog.CloseConfirmDialog();
                // Lets the old confirm dialog finish closing before the next one opens.
                Settle();
                dialog.OpenConfirmDialog<int>(Say("攻撃アップ", "Attack up"),
                    Say("出た目は2。攻撃が8%上がります。\nもう一度だけ振ってみますか？", "You rolled a 2: attack +8%.\nWould you like one more try?"),
                    [new(Say("これでいい", "Fine by me"), 0, Description: Say("攻撃 +8%", "Attack +8%")),
                        new(Say("もう一度", "Once more"), 1, Description: Say("3～6が出る", "Rolls 3 to 6"))],
                    needBackCover: false, closeText: "");
                Settle();
                break;
            default:
                dialog.CloseConfirmDialog();
                Settle();
                dialog.OpenConfirmDialog<int>(Say("ご案内", "Notice"), Say("この先、工事中です。\n足元にご注意ください。", "Road works ahead.\nMind your step."),
                    [new(Say("見に行く", "Have a look"), 0), new(Say("遠回りする", "Take the long way"), 1)],
                    closeText: Say("あとで", "Later"), backCoverColor: new(32, 44, 92, 190));
                Settle();
                break;
        }
    }
}

/// <summary>The places to which squares lead, with the team in them.</summary>
sealed class BoardPlaces : Board
{
    /// <summary>
    /// The order counts: Before picks a place by the number of the picture and treats index 3, the
    /// Witch, differently.
    /// </summary>
    static readonly SquareKind[] Places =
    [
        SquareKind.Shop, SquareKind.Inn, SquareKind.ShintoShrine, SquareKind.Witch, SquareKind.Casino, SquareKind.Fountain, SquareKind.BattleMiddle,
        SquareKind.BattleBoss,
    ];

    public override (int, int) Motion => (Places.Length, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        var board = Find<BoardPresenter>()!;
        // Sent before each place, also at picture 0 where none is open yet, so that every picture
        // starts from the bare board.
        board.Show(new PlaceCloses());
        Settle();
        // Picture 3 passes 3 as the second value, the others 5.
        board.Show(new PlaceOpens(Places[picture], picture == 3 ? 3 : 5));
        Settle(120);
    }
}
