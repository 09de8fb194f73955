using Q8206.Collection;
using Q8206.Cooperation;
using Q8206.Shop;
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>
/// Tells what has come of a trip, on a receipt that prints itself. The trip is settled: nothing that is seen here has still to be written, but for
/// the film that raises the gold. The scene in which the trip ended stands still behind it.
/// </summary>
public sealed class ResultDialog : TouchArea
{
    const float TitleEdge = 252, StageEdge = 440, ValuesEdge = 584, WholeEdge = 816, PrintTime = 0.4f;
    const float ComingTime = 0.25f, Fall = 50, FallTime = 0.5f, Late = 0.2f, BubbleTime = 0.8f, LeaveTime = 2;

    /// <summary>How fast fanfares and other music give way to the tune, and how much that drags when money was lost.</summary>
    const float FanfareFade = 0.4f, Dragging = 0.89f;
    internal const float NoContinuePercent = 100 * Define.NoContinueBonus_GoldUpRate;

    /// <summary>The player has seen enough of numbers that count.</summary>
    bool _isHurried;

    readonly TripResult _result;
    readonly Receipt _receipt;
    readonly InkStamp _title;
    readonly InkStamp? _opened;
    readonly Label _stageNameText;
    readonly Node _print, _team, _values, _goldBubble;
    readonly ResultCounter _totalExp, _totalGold;
    readonly RelicWindow _hiddenTreasureWindow;
    readonly ResultButtons _windowButtons;
    readonly CompanyReport _company;
    readonly JoinCompanyDialog _joinCompanyDialog;
    readonly CollectionDetailDialog _collectionDetailDialog = new();
    readonly ResultGoldDetailDialog _goldDetailDialog;

    /// <param name="run">A trip that has its result.</param>
    public ResultDialog(DataBase run)
    {
        _result = run.State.Result ?? throw new ArgumentException("The trip still goes on", nameof(run));
        Fill();
        Add(new Image($"board/{run.WorldId}/wall") { IsTiled = true }).Fill();
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(0.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        _print = middle.Add(new Node { Size = Canvas.Least });
        _receipt = _print.Add(new Receipt());
        string outcome = _result.End is TripEnd.Cleared ? ScreenWord.Result.Cleared : ScreenWord.Result.NotThisTime;
        _title = _print.Add(new InkStamp(_result.Opened is null ? 320 : 230, 170, outcome, size: 56) { Opacity = 0 });
        if (_result.Opened is var (world, stage))
            _opened = _print.Add(new InkStamp(490, 182, string.Format(ScreenWord.Result.Opened, world, stage), 34, 6, ink: Palette.Green)
            {
                Opacity = 0,
            });
        _stageNameText = _receipt.Print.Write(
            string.Format(ScriptLocalization.Common.ResultMain_StageName, run.WorldId, run.StageId, run.StageName),
            new SKRect(60, 232, 580, 280), Lettering.Heading with { Size = 32, Wraps = false });
        _team = _receipt.Print.Add(new TeamRow(run) { Position = new(64, 288) });
        _stageNameText.Opacity = _team.Opacity = 0;

        _values = _receipt.Print.Add(new Node { Size = Canvas.Least, Opacity = 0 });
        if (!_result.IsTutorial)
        {
            _values.Icon("rank", 66, 416, 44);
            _values.Write(ScriptLocalization.Common.ResultMain_TotalExp, new SKRect(124, 414, 400, 462), new(26) { Wraps = false });
        }
        _values.Icon("gold", 62, 470, 56);
        _totalExp = _receipt.Print.Add(new ResultCounter("+{0:N0}", new(400, 414, 572, 462), 34)
        {
            Ring = () => Knock(SeDefine.RewardIsUpOnResultScreen),
        });
        _totalGold = _receipt.Print.Add(new ResultCounter(ScriptLocalization.Common.Header_Money, new(272, 464, 572, 532), 52));
        bool isLoss = _result.GoldLeftBehind > 0;
        _goldBubble = _print.Add(new Drawn((sketch, _) => sketch.Piece(
            "M12 14H246L264 4L270 14H358q10 0 10 10V52q0 10 -10 10H12q-10 0 -10 -10V24q0 -10 10 -10z",
            isLoss ? Palette.PaperShade : Palette.Yellow, 4, 4, 3))
        {
            Pivot = new(0.72f, 0), Bounds = new(212, 530, 582, 594), Scale = default,
        });
        _goldBubble.Write(isLoss ? string.Format(ScreenWord.Result.LeftBehind, _result.GoldLeftBehind)
            : string.Format(ScriptLocalization.Common.ResultMain_NoContinueBonus, NoContinuePercent), new SKRect(12, 14, 358, 62), Lettering.Word);
        var chads = new Chads();
        _hiddenTreasureWindow = middle.Add(new RelicWindow(run, _result.Relics, chads, _collectionDetailDialog.Show) { Position = new(320, 694) });

        _windowButtons = Add(new ResultButtons(run.State) { IsActive = false });
        Add(chads);
        _company = Add(new CompanyReport(run.Tables.CompanyExpMaster, _result));
        _joinCompanyDialog = Add(new JoinCompanyDialog());
        Add(_collectionDetailDialog);
        _goldDetailDialog = Add(new ResultGoldDetailDialog(_result));
    }

    /// <summary>Takes the place of the scene, which neither moves nor can be touched any more.</summary>
    public void OpenDialog()
    {
        Time.IsPaused = true;
        Director.I.BackKey.ClearList();
        LinkageAccount.ReportQuietly().Forget();
        BeginTune().Forget();
        FadeFromTrip().Forget();
        this.Begin(Present, _ => EnabledButtons()); // the trip is over, and whatever goes wrong on its receipt must leave a way on
    }

    /// <summary>Out of the last picture of the trip, which is taken without the receipt.</summary>
    async Task FadeFromTrip()
    {
        var fade = Director.I.Fade;
        Opacity = 0;
        var covered = fade.FadeOut(0, keepsPicture: true);
        Opacity = 1;
        await covered;
        await fade.FadeIn(ComingTime);
    }

    /// <summary>The trip's tune goes on, or still follows the title's. Where a fight or a shop has silenced it, the receipt has its own.</summary>
    async Task BeginTune()
    {
        var sound = Director.I.Sound;
        if (sound.GetBgmPlayer(BgmType.Main) is { IsPause: false, State: not SoundState.Stop })
            return;
        sound.FadeOutSubBgm(fadeTime: FanfareFade);
        sound.RegisterBgm(BgmDefine.Settlement);
        await sound.LoadSound();
        sound.FadeOutSe(SeDefine.VictoryBossBattle, FanfareFade);
        sound.FollowSubBgm(BgmDefine.Settlement, _result.GoldLeftBehind > 0 ? Dragging : 1);
    }

    /// <summary>The receipt from top to bottom, then the company and whoever joins it. In the end the player can leave.</summary>
    async Task Present()
    {
        _receipt.PrintTo(TitleEdge, PrintTime);
        await _title.Fall().End;
        _opened?.Strike().OnComplete(() => Knock(SeDefine.ButtonOK));
        await ShowStage();
        await Task.WhenAll(ShowValues(), ShowRelics());
        _receipt.HidePrinter();
        await _company.Appear();
        await _company.CountUp(_totalExp);
        await ShowColleague();
        EnabledButtons();
    }

    async Task ShowStage()
    {
        _receipt.PrintTo(StageEdge, PrintTime);
        if (!_result.IsTutorial)
            ComeDown(_stageNameText);
        await _print.Pause(Late);
        await ComeDown(_team).End;
    }

    async Task ShowValues()
    {
        Tween.Fade(_values, 1, PrintTime / 2).Unscaled();
        // The first trip brings the company no experience, and speaks of none.
        await Task.WhenAll(_result.IsTutorial ? Task.CompletedTask : CountExp(), CountGold());

        async Task CountExp()
        {
            Knock();
            await _totalExp.SlideIn();
            await _totalExp.Count(0, _result.Exp);
        }
        async Task CountGold()
        {
            await _print.Pause(Late);
            Knock();
            await _totalGold.SlideIn();
            await AddGold(0, _result.Gold);
        }
    }

    async Task AddGold(long from, long add)
    {
        var ringing = add > 0 ? this.RingCoins(ResultCounter.CountTime) : null;
        await _totalGold.Count(from, from + add);
        ringing?.Stop();
        if (_result is { NoContinueBonus: > 0 } or { GoldLeftBehind: > 0 } && _goldBubble.Scale.X == 0)
            Tween.Scale(_goldBubble, 1, BubbleTime).Ease(Ease.OutBounce).Delay(BubbleTime).Unscaled();
    }

    /// <summary>No paper comes out before there is something to print on it.</summary>
    async Task ShowRelics()
    {
        await _receipt.PrintTo(ValuesEdge, PrintTime / 2).End;
        _receipt.PrintTo(WholeEdge, PrintTime);
        await _hiddenTreasureWindow.Reveal();
    }

    async Task ShowColleague()
    {
        if (_result.NewColleague == 0)
            return;
        await _joinCompanyDialog.SetData(_result.NewColleague);
        _joinCompanyDialog.OpenDialog();
        await _joinCompanyDialog.Closed;
    }

    public void OpenGoldDetail() => _goldDetailDialog.OpenDialog();

    /// <summary>The player can look at details now, and go on.</summary>
    void EnabledButtons()
    {
        _hiddenTreasureWindow.EnableButtons();
        _windowButtons.IsActive = true;
        _windowButtons.GoldDetail.SetClick(OpenGoldDetail);
        _windowButtons.Video.SetClick(ViewVideo);
        _windowButtons.Retry.SetClick(Retry);
        _windowButtons.Return.SetClick(() => Leave(SceneName.OfficeTop));
        Director.I.BackKey.AddKeyCallback(this, OpenGoldDetail);
    }

    async Task ViewVideo()
    {
        if (!await Director.I.Ad.PlayVideo(AdVideo.ResultRewardUp, () => Settlement.PayVideoBonus(_result)).WaitAsync(Gone))
            return;
        _windowButtons.Video.IsActive = false;
        await AddGold(_result.Gold, _result.VideoBonus);
        _company.AddMoney(_result.VideoBonus);
    }

    void Retry()
    {
        Settlement.Retry(_result);
        Leave(SceneName.Locker);
    }

    /// <summary>The first way out is the only one. In the office, <see cref="OfficeTop.Homecoming"/> goes on.</summary>
    void Leave(SceneName next)
    {
        var director = Director.I;
        director.BackKey.RemoveKeyCallback(this);
        director.Sound.FadeOutMainBgm(fadeTime: LeaveTime);
        director.Sound.FadeOutSubBgm(fadeTime: LeaveTime);
        director.Overlay.SetEnableCover(true, this);
        director.Scene.FadeTo(next, fadeTime: LeaveTime);
    }

    /// <summary>Something new is on the receipt. In a hurry all of it comes at once, and would only be loud.</summary>
    void Knock(SeDefine sound = SeDefine.NewDiceRefill)
    {
        if (!_isHurried)
            Director.I.Sound.PlaySe(sound);
    }

    Tween ComeDown(Node node)
    {
        Knock();
        float place = node.Y;
        node.Y -= Fall;
        Tween.Fade(node, 1, FallTime).Ease(Ease.InSine).Unscaled();
        return Tween.MoveY(node, place, FallTime).Unscaled();
    }

    /// <summary>Finishes whatever is printed or counted, now and later on, and the relic that comes out just now.</summary>
    protected override void OnTap()
    {
        _isHurried = true;
        _hiddenTreasureWindow.Hasten();
    }

    protected override void OnUpdate()
    {
        if (!_isHurried)
            return;
        _print.Hasten();
        _company.Hurry();
    }
}
