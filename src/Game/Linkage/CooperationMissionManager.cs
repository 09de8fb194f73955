/*
 * Lists the missions of one linked game and pays out their rewards. The game is handed over in
 * TempData; Load finds its partner row and missions, Refresh fetches their states from the server,
 * and Show joins both into rows for the folder. Receive books a reward, pays it, shows the rows
 * again and then refreshes. _missions stays as loaded, while _states is replaced by each
 * successful answer.
 */
using Q8206.Cooperation.Linkage;
using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.Cooperation.Mission;

/// <summary>The missions of a linked game. They are done in that game, and pay the company here.</summary>
public sealed class CooperationMissionManager : CompanyScene
{
    readonly Image _banner;
    readonly MissionFolder _folder;
    /// <summary>
    /// Field initialisers run before the constructor's body, which passes this value to the folder
    /// for its mascot.
    /// </summary>
    readonly CooperationAppli _targetAppli = Director.I.TempData.Get(TempKey.TargetCooperationAppli, CooperationAppli.None);
    HomeTables _tables = null!;
    List<MasterCooperationMissionData> _missions = [];

    /// <summary>The missions' states, as the server has last sent them.</summary>
    List<CooperationMissionInfo> _states = [];

    public CooperationMissionManager()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Yellow)));
        _banner = Add(new Image { Size = new(524, 132), Anchor = new(.5f, 0), Position = new(-262, 130) });
        // The size is relative to the parent: for a height H the folder runs from 282 to H -
        // Counter.Tall + 4, so its lower edge lies 4 past the top of the counter.
        _folder = Add(new MissionFolder(_targetAppli)
        {
            Anchors = (new(.5f, 0), new(.5f, 1)), Position = new(-306, 282), Size = new(612, -282 - Counter.Tall + 4),
        });
        AddCounter();
        Add(HeaderManager);
    }

    protected override void Return()
    {
        Director.I.TempData.Remove(TempKey.TargetCooperationAppli);
        Director.I.Scene.FadeTo(SceneName.CooperationLinkage);
    }

    protected override async Task Load()
    {
        DataStore.Cooperation.RegisterCooperationAppliMaster();
        DataStore.Cooperation.RegisterCooperationMissionMaster();
        _tables = await HomeTables.Load(this);
        var partners = DataStore.Cooperation.GetCooperationAppliMaster();
        if (partners.Find(row => row.Appli == _targetAppli && row.Language == DataStore.User.GetLocalize()) is not { } partner)
        {
            Return();
            return;
        }
        _banner.Show(PartnerRow.BannerOf(partner));
        _missions = DataStore.Cooperation.GetCooperationMissionMaster().FindAll(mission => mission.Appli == _targetAppli && mission.IsEnabled);
        await Task.WhenAll(Refresh(), Open()); // both at once, so that the list is mostly complete when the screen has faded in
    }

    async Task Refresh()
    {
        // A failed request leaves the old states and rows in place.
        var answer = await CooperationRestClient.GetAchievementList(Failure.Told).WaitAsync(Gone);
        if (answer.ResultData is not { } lists)
            return;
        _states = lists.Find(list => list.AppId == (int)_targetAppli)?.MissionList ?? [];
        Show();
    }

    /// <summary>
    /// State and mission must agree in both id and type; a mission without a state gets a blank
    /// one. The key also holds the deadline, so a new deadline makes a new key. A key that is paid
    /// counts as received, whatever the server's state says.
    /// </summary>
    void Show() => _folder.Show(
    [
        .. from mission in _missions
           let state = _states.Find(state => (state.Id, state.Type) == (mission.MissionId, mission.MissionType)) ?? new()
           let key = new MissionKey((int)_targetAppli, mission.MissionType, mission.MissionId, state.Deadline)
           let status = key.IsPaid ? CooperationMissionStatus.RECIEVED
               : Define.GetMissionStatus(mission.MissionType, state.Received, state.Cleared, state.Deadline)
           let row = new MissionRow(mission, status, () => Receive(mission, key))
           select (Define.GetCooperationMissionGroupFromType(mission.MissionType), status is CooperationMissionStatus.CLEARED, row),
    ]);

    async Task Receive(MasterCooperationMissionData mission, MissionKey key)
    {
        var answer = await Bookings.Book(BookingService.Linkage, [($"{key}", [RewardOf(mission)])]).WaitAsync(Gone);
        if (!answer.IsSuccess)
        {
            if (!answer.IsEnded)
                Director.I.Dialog.OpenErrorDialog(answer.ErrorCode);
            return;
        }
        // Unlike the booking, this wait does not end with the screen, so a payment that has begun
        // is seen through before the flow goes on.
        var paid = await DiskNotice.Insist(() => Bookings.Pay(answer.ResultData!, _tables));
        HeaderManager.CountMoney();
        // Uses the states at hand, so that a paid key shows as received without waiting for the
        // server; Refresh brings the new states afterwards.
        Show();
        if (paid.Count > 0) // empty when the server says that it has given the reward before
            await ItemGetDialog.Open(paid, this);
        await Refresh();
    }

    /// <summary>
    /// Turns the reward of the tables into an item that can be booked: 500 Money becomes type Money
    /// with MoneyItemId and quantity 500. An unknown kind becomes type None with id 0, but keeps
    /// its amount.
    /// </summary>
    static MessageItemData RewardOf(MasterCooperationMissionData mission)
    {
        var (type, id) = mission.RewardItem switch
        {
            CooperationMissionReward.Money => (ItemType.Money, Define.MoneyItemId),
            CooperationMissionReward.BlackMoney => (ItemType.BlackMoney, Define.BlackMoneyItemId),
            CooperationMissionReward.PotentialPoint => (ItemType.PotentialPoint, Define.PotentialPointItemId),
            _ => (ItemType.None, 0),
        };
        return new() { Type = type, Id = id, Quantity = mission.RewardAmount };
    }
}
