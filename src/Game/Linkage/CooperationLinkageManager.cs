/*
 * Builds the screen of linked games and carries each link through its stages. Load signs in,
 * fetches the links and fills _partners; Show joins the two into rows, whose buttons follow from
 * the link's status. The buttons that change a link open a dialog first, and the choice made there
 * goes through Change, which sends the request and rebuilds the rows from the answer. The links
 * themselves are not kept here: each answer of the server replaces what the rows show.
 */
using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.Cooperation.Linkage;

using Texts = ScriptLocalization.Cooperation;

/// <summary>The player's own accounts in other games: asks for links, answers requests, and leads to the missions that links bring.</summary>
public sealed class CooperationLinkageManager : CompanyScene
{
    readonly LinkageBoard _board;
    /// <summary>
    /// Empty until Load has signed in and had both answers. Show makes one row for each entry, so
    /// it has nothing to show before that.
    /// </summary>
    List<MasterCooperationAppliData> _partners = [];

    public CooperationLinkageManager()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .3f)));
        _board = Add(new LinkageBoard());
        // Anchored at the top middle and moved left by half its own width, which keeps the strip
        // centred when the canvas is wider than the least size.
        var top = Add(new Node { Size = new(Canvas.Least.X, 220), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        var number = top.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 12, 1, Palette.Card, drop: 5)) { Bounds = new(22, 130, 426, 212) });
        number.Write(Texts.Common_UserId, new SKRect(22, 6, 300, 36), new(20) { Wraps = false });
        number.Write(Define.GetFormattedId(DataStore.User.GetId()), new SKRect(22, 32, 310, 78), Lettering.Number with { Size = 34 });
        number.Add(new CommonNoTextButton("copy") { Name = "Copy", Bounds = new(314, 4, 392, 78) }).SetClick(CopyId);
        top.Add(new CommonNoTextButton("help") { Name = "Help", Bounds = new(536, 130, 618, 212) }).SetClick(static () => SFSafariView.OpenURL(UrlDefine.CooperationHelp));
        AddCounter();
        Add(HeaderManager);
    }

    protected override SeDefine[] Sounds => [SeDefine.OpenLocker];

    /// <summary>
    /// Each step that fails returns early and leaves the locker shut, because the door opens only
    /// in the last line. The screen itself is already visible by then, so the player can still
    /// leave it.
    /// </summary>
    protected override async Task Load()
    {
        DataStore.Cooperation.RegisterCooperationAppliMaster();
        await HomeTables.Load(this);
        await Open();
        if (!await LinkageAccount.Enter().WaitAsync(Gone))
            return;
        HeaderManager.CountMoney(); // rewards that were still unpaid have come
        var state = await CooperationRestClient.GetCooperationMaintenaceInfo(Failure.Told).WaitAsync(Gone);
        if (state.ResultData is not { } linkage)
            return;
        var links = await CooperationRestClient.GetAppList(Failure.Told).WaitAsync(Gone);
        if (links.ResultData is null)
            return;
        // Keeps partners in the player's language that the server has enabled and that are not in
        // maintenance. This is decided once for each visit; later calls of Show use the same list.
        _partners = DataStore.Cooperation.GetCooperationAppliMaster().FindAll(partner => partner.Language == DataStore.User.GetLocalize()
            && linkage.IsAppEnabled((int)partner.Appli) && !linkage.IsAppMaintenance((int)partner.Appli));
        Show(links.ResultData);
        await this.Loaded(); // otherwise the board would open before its banners are loaded
        Run(_board.Open());
    }

    /// <summary>
    /// The rows are created while the board walks through this sequence, after it has destroyed the
    /// old ones. Walking it twice would create a second set.
    /// </summary>
    void Show(List<CooperationAppInfo> links) => _board.Show(_partners.Select(partner =>
    {
        // A partner that the answer does not mention gets a blank entry, and its buttons then
        // follow from the default status.
        var link = links.Find(link => link.AppId == (int)partner.Appli) ?? new();
        return new PartnerRow(partner, ActionsFor(partner, link));
    }));

    /// <summary>
    /// A request under way, a finished link and a waiting question have one button each; any other
    /// status offers to install the game or to start a link. Cancelling and answering take the user
    /// id from the link, whereas a new request lets the player type it.
    /// </summary>
    IReadOnlyList<PartnerAction> ActionsFor(MasterCooperationAppliData partner, CooperationAppInfo link) => link.Status switch
    {
        CooperationStatus.APPLYING => [new(Texts.Linkage_Applying, Define.CooperationColor_Orange, () => CancelRequest(partner, link.UserId))],
        CooperationStatus.LINKED => [new(Texts.Linkage_CollaboMission, Define.CooperationColor_Yellow, () => MoveMission(partner))],
        CooperationStatus.AWAITING =>
            [new(Texts.Linkage_CanCooperation, Define.CooperationColor_Orange, () => Answer(partner, link.UserId).Forget(), IsWaiting: true)],
        _ =>
        [
            new(Texts.Linkage_Install, Define.CooperationColor_Green, () => CustomOpenURL.OpenURL(UrlDefine.StorePage(partner.StoreURL_Android))),
            new(Texts.Linkage_StartCooperation, Define.CooperationColor_Blue, () => SendRequest(partner).Forget()),
        ],
    };

    static void MoveMission(MasterCooperationAppliData partner)
    {
        // The mission screen reads this key while it is being constructed, so it has to be stored
        // before the change of scene.
        Director.I.TempData.Add(TempKey.TargetCooperationAppli, partner.Appli);
        Director.I.Scene.FadeTo(SceneName.CooperationMission);
    }

    /// <summary>Sends a request and shows all links, which every answer contains. False when it has failed; the player has been told why.</summary>
    async Task<bool> Change(Func<int, string, Failure, Task<TaskResult<List<CooperationAppInfo>>>> request,
        MasterCooperationAppliData partner, string userId)
    {
        // When the screen goes during the request, the wait throws and Show is not reached, but
        // the server may have made the change all the same.
        var answer = await request((int)partner.Appli, userId, Failure.Told).WaitAsync(Gone);
        if (answer.ResultData is not { } links)
            return false;
        Show(links);
        return true;
    }

    /// <summary>
    /// The dialog calls Change itself, so the board behind it is already rebuilt when it closes.
    /// The confirmation waits for that and is left out if the player cancelled.
    /// </summary>
    async Task SendRequest(MasterCooperationAppliData partner)
    {
        var dialog = new CooperationInputDialog(string.Format(Texts.Send_Body, Define.GetAppliName(partner.Appli)),
            id => Change(CooperationRestClient.CooperationApply, partner, id));
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (dialog.IsSent)
            Say(Texts.StartCooperation_Body);
    }

    /// <summary>
    /// Withdrawing one's own request uses the same server call as rejecting somebody else's. The
    /// first choice has no action and therefore only closes the dialog.
    /// </summary>
    void CancelRequest(MasterCooperationAppliData partner, string userId) => Ask(new(
        Texts.DialogCommon_Suspend_Title, Texts.Suspend_Body, close: false,
        new Choice(ScriptLocalization.Common.Button_Cancel, Define.CooperationColor_Green, Sound: SeDefine.ButtonCancel),
        new Choice(Texts.Suspend_Accept, Define.CooperationColor_Blue, () => Change(CooperationRestClient.CooperationReject, partner, userId))));

    /// <summary>Asks whether a link shall end. No row has a button for it at present.</summary>
    public void OnClickRelease(MasterCooperationAppliData partner, string userId) => Ask(new(
        Texts.DialogCommon_Release_Title, string.Format(Texts.Release_Body, Define.GetAppliName(partner.Appli)), close: false,
        new Choice(ScriptLocalization.Common.Button_Cancel, Define.CooperationColor_Green, Sound: SeDefine.ButtonCancel),
        new Choice(Texts.Release_Accept, Define.CooperationColor_Red, () => Change(CooperationRestClient.CooperationRelease, partner, userId))));

    async Task Answer(MasterCooperationAppliData partner, string userId)
    {
        // Becomes true only through a successful acceptance. Rejecting or closing the dialog
        // leaves it false, so neither is followed by the message of success.
        bool isLinked = false;
        string question = string.Format(Texts.Receive_Body, Define.GetAppliName(partner.Appli));
        await Director.I.Dialog.ShowDialog(new CooperationCommonDialog(Texts.DialogCommon_Title, question, close: true,
            new Choice(Texts.Receive_Rejection, Define.CooperationColor_Green, () => Change(CooperationRestClient.CooperationReject, partner, userId),
                SeDefine.ButtonCancel),
            new Choice(Texts.Receive_Accept, Define.CooperationColor_Blue,
                async () => isLinked = await Change(CooperationRestClient.CooperationAccept, partner, userId))), this);
        if (isLinked)
            Say(Texts.CompleteCooperation_Body);
    }

    void CopyId()
    {
        // Copies the plain id, not the formatted text that the card shows.
        Engine.Current.Desktop.Clipboard = DataStore.User.GetId();
        Say(Texts.Common_UserId_Copied);
    }

    void Say(string body) => Ask(CooperationCommonDialog.Note(Texts.DialogCommon_Title, body));

    /// <summary>
    /// Does not wait for the dialog to close; a flow that needs the outcome awaits ShowDialog
    /// itself, as SendRequest and Answer do.
    /// </summary>
    void Ask(CooperationCommonDialog dialog) => Director.I.Dialog.ShowDialog(dialog, this).Forget();
}
