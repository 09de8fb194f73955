namespace Q8206.Util;

/// <summary>
/// The bar on top of the office's screens: rank, company, stamina, funds and seals. Each scene has its own, hidden until the
/// scene has loaded: then it calls <see cref="LoadData()"/> and <see cref="SetActive"/>.
/// </summary>
public sealed class HeaderManager : Node
{
    public enum HeaderMode { Normal, Simple, BlackMoney }

    const float Tall = 110;

    /// <summary>How long funds and seals take to count to a new amount.</summary>
    const float CountTime = 1.5f;
    const float PillLeft = 248, PillTop = 6, SecondPillTop = 51;

    readonly PaperNode _paper;
    readonly Node _contentRoot, _buttonCover;
    readonly Pill _moneyObject, _simpleContentRoot;
    readonly MoneyCounter _money, _blackMoney;
    readonly RankMedal _rank;
    readonly PaperNode _nameContent;
    readonly Label _nameText;
    readonly StaminaBar _staminaRoot;
    readonly GaugeEffectManager _gaugeEffectManager;
    List<MasterCompanyExpData> _companyExpMaster = [];
    Routine? _fade;
    float? _fadingTo;
    HeaderMode _mode;

    public HeaderManager()
    {
        Name = "Header";
        Size = new(0, Tall);
        Anchors = (Vector2.Zero, Vector2.UnitX);
        _paper = Add(new PaperNode(DrawPaper));
        _paper.Fill();

        _contentRoot = Add(new Node { Name = "Content" });
        _contentRoot.Fill();
        _rank = _contentRoot.Add(new RankMedal());
        _nameContent = _contentRoot.Add(new PaperNode(static (sketch, box) =>
        {
            sketch.Piece(box, 8, 1, Palette.Card, shade: 0);
            sketch.Box(new(6, 6, 11, box.Bottom - 6), 2, Palette.Green);
        }));
        _nameText = _nameContent.Add(new Label("", new(24, FontWeight.Black) { Wraps = false, MinSize = 24 }));

        _staminaRoot = _contentRoot.Add(new StaminaBar());
        _staminaRoot.Button.SetClick(OpenRecoveryStaminaDialog);

        _simpleContentRoot = AddPill("seal", SecondPillTop, TempKey.ShopBlackCoin);
        _moneyObject = AddPill("funds", PillTop, TempKey.ShopGold);
        _money = new(this, _moneyObject.Label, ScriptLocalization.Common.Header_Money, Define.MaxMoney);
        _blackMoney = new(this, _simpleContentRoot.Label, ScriptLocalization.Common.Header_BlackMoney, Define.MaxBlackMoney);

        _buttonCover = Add(new Node { Name = "ButtonCover", BlocksTouches = true, IsActive = false });
        _buttonCover.Fill();
        _gaugeEffectManager = Add(new GaugeEffectManager(new(520, 125), new(84, 66)));

        SetActive(false);
    }

    Pill AddPill(string icon, float top, TempKey key)
    {
        bool isShop = Director.I.Scene.CurrentScene == SceneName.Shop;
        var pill = Add(new Pill(icon, "") { Size = new(240, 42), Anchor = Vector2.UnitX, Position = new(-PillLeft, top), HasPlus = !isShop });
        if (pill.Plus is not { } plus)
            return pill;
        plus.Name = key.ToString();
        plus.SetClick(() =>
        {
            Director.I.TempData.Add(key, true);
            Director.I.Scene.FadeTo(SceneName.Shop);
        });
        return pill;
    }

    /// <summary>In the simple modes, which do not show the company, only the right end of the bar is drawn.</summary>
    void DrawPaper(Sketch sketch, SKRect box)
    {
        float left = _mode == HeaderMode.Normal ? -10 : box.Right - 272, low = _mode == HeaderMode.BlackMoney ? 56 : 100;
        sketch.Piece($"M{left} -10H{box.Right + 20}V{low}H{left + 18}q-18 0 -18 -18z", Palette.Manila, shade: 0, drop: 5);
    }

    public void SetActive(bool isActive)
    {
        IsActive = isActive;
        Opacity = isActive ? 1 : 0;
    }

    public void ChangeMode(HeaderMode mode)
    {
        if (!Enum.IsDefined(mode))
            return;
        _mode = mode;
        _contentRoot.IsActive = mode == HeaderMode.Normal;
        _moneyObject.IsActive = mode != HeaderMode.BlackMoney;
        _simpleContentRoot.Y = mode == HeaderMode.BlackMoney ? PillTop : SecondPillTop;
        _paper.Redraw();
    }

    /// <summary>Fills everything from the save, once the table of ranks is there.</summary>
    public void LoadData() => LoadAll().Forget();

    async Task LoadAll()
    {
        if (_companyExpMaster.Count == 0)
            _companyExpMaster = await DataStore.CompanyExp.LoadCompanyExpMaster().WaitAsync(Gone);
        if (FindBounds(DataStore.User.GetCompanyLevel()) is not var (now, next, top))
            return;
        LoadData(now, next, top);
        Director.I.Sound.RegisterSe(SeDefine.JoinWorker);
        await Director.I.Sound.LoadSound();
    }

    /// <inheritdoc cref="SetCompanyGauge(int, int, int, int, int)"/>
    public void LoadData(int nowMaxExp, int nextMaxExp, int maxRank)
    {
        SetMoney(DataStore.User.GetMoney());
        SetBlackMoney(DataStore.User.GetBlackMoney());
        SetName(DataStore.User.GetUserName());
        int level = DataStore.User.GetCompanyLevel();
        SetCompanyLevel(level);
        SetCompanyGauge(level, DataStore.User.GetCompanyExp(), nowMaxExp, nextMaxExp, maxRank);
        _staminaRoot.LoadData();
    }

    public void SetMoney(long money) => _money.Set(money);

    /// <summary>Shows the seals, free and paid ones together.</summary>
    public void SetBlackMoney(long blackMoney) => _blackMoney.Set(blackMoney);

    /// <summary>Counts from one amount to another in so many seconds.</summary>
    public void SetMoneyAnimation(long startMoney, long endMoney, float time) => _money.Count(startMoney, endMoney, time);
    public void SetBlackMoneyAnimation(long startMoney, long endMoney, float time) => _blackMoney.Count(startMoney, endMoney, time);

    /// <summary>Counts from the amounts that are shown to those that the company has now.</summary>
    public void CountMoney()
    {
        _money.Count(DataStore.User.GetMoney(), CountTime);
        _blackMoney.Count(DataStore.User.GetBlackMoney(), CountTime);
    }

    public void SetName(string name)
    {
        _nameText.Text = name;
        // Sixteen wide letters are squeezed.
        float width = MathF.Min(_nameText.Measure().X, 232);
        _nameContent.Bounds = new(108, 8, 140 + width, 46);
        _nameText.Bounds = new(18, 0, 18 + width, 38);
    }

    public void SetCompanyLevel(int level) => _rank.Rank = string.Format(ScriptLocalization.Common.Header_CompanyLevel, level);

    /// <param name="nowMaxExp">Experience at which the level was reached.</param>
    /// <param name="nextMaxExp">Experience at which the next one is.</param>
    /// <param name="maxRank">The last level there is.</param>
    public void SetCompanyGauge(int level, int exp, int nowMaxExp, int nextMaxExp, int maxRank) => _rank.FillAmount = level >= maxRank ? 1
        : Math.Clamp(RankMedal.GaugeMin + (RankMedal.GaugeMax - RankMedal.GaugeMin) * (exp - nowMaxExp) / Math.Max(1f, nextMaxExp - nowMaxExp),
            RankMedal.GaugeMin, RankMedal.GaugeMax);

    /// <summary>The same with the limits from the table of ranks. Does nothing before that has loaded.</summary>
    public void SetCompanyGauge(int level, int exp)
    {
        if (_companyExpMaster.Count == 0)
            Fault.Note("会社経験値マスターデータが読み込まれていません。");
        else if (FindBounds(level) is var (now, next, top))
            SetCompanyGauge(level, exp, now, next, top);
    }

    /// <summary>Null when the table lacks this level or the next one.</summary>
    (int Now, int Next, int Top)? FindBounds(int level)
    {
        int top = _companyExpMaster.Count > 0 ? _companyExpMaster.Max(row => row.Rank) : 0;
        var now = _companyExpMaster.Find(row => row.Rank == level);
        var next = level < top ? _companyExpMaster.Find(row => row.Rank == level + 1) : now;
        return now is null || next is null ? null : (now.TotalExp, next.TotalExp, top);
    }

    public void SetStamina(float value, float maxValue) => _staminaRoot.Show(value, maxValue);

    /// <summary>Shows the seconds until the next point.</summary>
    public void SetStaminaTime(long value) => _staminaRoot.SetTime(value);

    public void SetActiveStaminaTime(bool isActive) => _staminaRoot.IsActive = isActive;

    /// <summary>Blocks the bar's buttons.</summary>
    public void SetButtonCover(bool isActive) => _buttonCover.IsActive = isActive;

    public void SetDisabledButtons()
    {
        foreach (var button in (ReadOnlySpan<PlusButton?>)[_staminaRoot.Button, _moneyObject.Plus, _simpleContentRoot.Plus])
            if (button != null)
                button.IsEnable = false;
    }

    public void FadeIn(float time) => Fade(time, 1);
    public void FadeOut(float time) => Fade(time, 0);

    void Fade(float time, float to)
    {
        _fade?.Stop();
        _fade = Run(Fade(time, Opacity, to));
    }

    IEnumerator<Wait> Fade(float time, float from, float to)
    {
        _fadingTo = to;
        SetButtonCover(true);
        for (float elapsed = 0; elapsed < time; elapsed += Time.Delta)
        {
            Opacity = from + (to - from) * elapsed / time;
            yield return Wait.Frame;
        }
        EndFade();
    }

    void EndFade()
    {
        if (_fadingTo is not { } to)
            return;
        (Opacity, _fadingTo) = (to, null);
        SetButtonCover(false);
    }

    /// <summary>Offers to fill the stamina up.</summary>
    public void OpenRecoveryStaminaDialog() => Director.I.Dialog.ShowDialog(new RecoveryStaminaDialog { SealsChanged = CountMoney }, this).Forget();

    /// <summary>Sends forty sparks of experience into the gauge, also while the game stands still.</summary>
    /// <param name="from">Where the sparks start.</param>
    public void StartExperienceEffect(Node? from = null) =>
        _gaugeEffectManager.StartEffect(from is null ? null : from.WorldPosition - _gaugeEffectManager.WorldPosition);

    public void SetMoveEffectCompleted(Action? callback) => _gaugeEffectManager.SetCompletedCallback(callback);

    /// <summary>All animations have ended when the bar comes back.</summary>
    protected override void OnDisable()
    {
        EndFade();
        _money.Finish();
        _blackMoney.Finish();
    }
}
