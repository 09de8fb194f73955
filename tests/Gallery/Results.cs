/*
 * Shows the end of a trip and what follows from it, without anybody playing. Result's constructor
 * starts an asynchronous Begin, which loads the tables, fills DataStore, records a run and hands
 * it to Show. Derived pages change the outcome through End, Place, Relics and CompanyExp, or
 * replace Show; since these are used while the base constructor may still be running, they must
 * not rely on fields set in a derived constructor. The remaining pages show single dialogs or
 * press their way through a menu.
 */
using Q8206;
using Q8206.Collection;
using Q8206.OfficeTop;
using Q8206.Shop;
using Q8206.World.Data;
using Q8206.World.UI;

namespace Gallery;

/// <summary>A team comes home: from 1-2, cleared without a second chance.</summary>
class Result : TripPage
{
    protected virtual TripEnd End => TripEnd.Cleared;
    protected virtual (int World, int Stage) Place => (1, 2);
    protected virtual int[] Relics => [33, 23, 13];
    protected virtual int CompanyExp => 8850;

    public override (int, int) Motion => (5, 75);

    public Result()
    {
        // A constructor cannot await, so the page starts out empty and is filled while frames are
        // played; Settle takes in what has loaded before each step.
        Begin().Forget();

        async Task Begin()
        {
            var tables = await Load();
            DataStore.User.SetMoney(12_450);
            DataStore.User.SetBlackMoney(320, PaymentType.Free);
            DataStore.User.SetCompanyLevel(12);
            DataStore.User.SetCompanyExp(CompanyExp);
            Director.I.Common.Stamina = 18;
            // Relics 23 and 13 are already owned, so of the 33, 23 and 13 brought home only 33 is
            // new.
            DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = 23, Quantity = 1 }, new() { Id = 13, Quantity = 1 }]);
            RunRecord.Begin(tables, Place.World, Place.Stage,
                [.. new[] { 1, 2, 3, 6, 5 }.Select(id => RunRecord.CreateMember(tables, new() { Id = id, Level = 1, CareerCount = 1 }))]);
            DataStore.Dispatch.SetRouteListIndex(5);
            DataStore.Dispatch.SetPlayerGold(12_345);
            DataStore.Dispatch.SetItemList([new() { Id = 61, Quantity = 3 }, new() { Id = 62, Quantity = 1 }]);
            // Quantities between 1 and 7, made from the id: 111 leaves 6 when divided by 7 and
            // gives 7, 91 leaves 0 and gives 1. The relics follow, one of each.
            DataStore.Dispatch.SetTreasureList(new[] { 111, 110, 132, 91, 90, 150 }
                .Select(id => new UserTreasureData { Id = id, Quantity = id % 7 + 1 })
                .Concat(Relics.Select(id => new UserTreasureData { Id = id, Quantity = 1 })));
            // The state is loaded last, after the run has been recorded and its gold, items and
            // treasures stored.
            Show(new(tables, RunState.Load()));
        }
    }

    protected virtual void Show(Fought run)
    {
        // The run is settled with its outcome before the dialog is built from it.
        run.Settle(End);
        Add(new ResultDialog(run)).OpenDialog();
    }

    /// <summary>A trip that nobody plays.</summary>
    protected sealed class Fought(RunTables tables, RunState state) : DataBase(tables, state);
}

/// <summary>Lost; Norma has something to say about it.</summary>
sealed class ResultLost : Result
{
    protected override TripEnd End => TripEnd.Lost;
    protected override (int, int) Place => (7, 1);
    /// <summary>
    /// The second picture comes 540 frames after the first, late enough for the words that follow
    /// the result.
    /// </summary>
    public override (int, int) Motion => (2, 540);
}

/// <summary>A whole world cleared: five relics, and somebody new.</summary>
sealed class ResultColleague : Result
{
    protected override (int, int) Place => (4, 3);
    /// <summary>
    /// None of these five is among the relics Result marks as owned.
    /// </summary>
    protected override int[] Relics => [3, 26, 38, 43, 56];
    public override (int, int) Motion => (6, 100);
}

/// <summary>The company reaches its next rank.</summary>
sealed class ResultRank : Result
{
    /// <summary>
    /// The same start as in MomentRank, but here the pictures cover the whole result from its
    /// beginning, 75 frames apart.
    /// </summary>
    protected override int CompanyExp => Define.GetCompanyTotalExp(13) - 5;
    public override (int, int) Motion => (8, 75);
}

/// <summary>What comes with a rank.</summary>
sealed class RankGifts : DialogPage
{
    public RankGifts()
    {
        var dialog = new RankUpRewardDialog();
        dialog.SetRewards(
        [
            new(ItemType.BlackMoney, Define.BlackMoneyItemId, 5), new(ItemType.PotentialPoint, Define.PotentialPointItemId, 10),
            new(ItemType.Money, Define.MoneyItemId, 1_500),
        ]);
        Open(dialog);
    }
}

/// <summary>Where the gold came from.</summary>
sealed class ResultGold : Result
{
    public override (int, int) Motion => (4, 12);

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        // Lets the result play for 900 frames, so that the dialog has been loaded and added before
        // it is looked up.
        Settle(900);
        Find<ResultDialog>()!.OpenGoldDetail();
    }
}

/// <summary>A new colleague.</summary>
sealed class JoinCompany : Page
{
    readonly JoinCompanyDialog _dialog;

    public override (int, int) Motion => (6, 14);

    public JoinCompany()
    {
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 32 }]);
        // Colleague 4 is in the deck but not in the character list, and is the one the dialog
        // announces.
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1, 4] });
        _dialog = Add(new JoinCompanyDialog());
        _dialog.SetData(4).Forget();
    }

    public override void Before(int picture)
    {
        // Opened here and not in the constructor, so that the first picture catches the beginning
        // of the motion.
        if (picture == 0)
            _dialog.OpenDialog();
    }
}

/// <summary>A relic by itself.</summary>
sealed class RelicDetail : Page
{
    public RelicDetail() => Show().Forget();

    async Task Show()
    {
        var dialog = Add(new CollectionDetailDialog());
        var items = await DataStore.Item.LoadItemMaster();
        dialog.Show(items.Find(item => item.Id == 2)!);
    }

    /// <summary>
    /// The item table loads asynchronously; these 40 frames give the dialog time to get its relic.
    /// </summary>
    public override void Before(int picture) => Settle();
}

/// <summary>The pause of a trip: menu, volume, the question before leaving.</summary>
sealed class PauseMenu : Board
{
    public override (int, int) Motion => (4, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        // Each picture goes on from the last: open the menu, open the volume, close it again, ask
        // to leave.
        string name = picture switch { 0 => "MenuButton", 1 => "sound", 2 => "CloseButton", _ => "home" };
        // Other dialogs may have a CloseButton too, so picture 2 accepts only one that lies inside
        // the volume dialog.
        Press(Found(this, node => node.Name == name && (picture != 2 || node.Above<ChangeWorldVolumeDialog>() != null))!);
        Settle(60);
    }
}

/// <summary>A second chance: the offer, its price, and giving up.</summary>
sealed class Continue : Result
{
    public override (int, int) Motion => (3, 1);

    /// <summary>
    /// Offers the run a second chance without settling it, so no result dialog opens here.
    /// </summary>
    protected override void Show(Fought run) => _ = Add(new ContinueDialogs()).Offer(run);

    public override void Before(int picture)
    {
        Settle();
        // Picture 0 shows the offer as it stands, picture 1 presses Coins, and picture 2 presses
        // No and then closes what is open.
        if (picture > 0)
            Tap(picture == 1 ? "Coins" : "No");
        if (picture == 2)
            Tap("CloseButton");
    }
}
