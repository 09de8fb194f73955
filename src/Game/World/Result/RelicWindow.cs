/*
 * Builds a scrolling grid of the relics found on a trip and reveals them in turn. The constructor
 * creates all icons at once, but the window has no size on screen and the icons are transparent
 * and locked. Reveal opens the window, then brings out each RelicIcon, with shaking, chads and a
 * longer wait for a new one, and scrolls along. It does not unlock anything: taps work only after
 * EnableButtons was called.
 */
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>The relics of a trip, in rows of four. One after the other comes out; a new one makes the window shake first.</summary>
sealed class RelicWindow : Node
{
    const int Across = Define.MaxDisplayCount_ResultHiddenTreasure;
    const float Step = 118, RowHeight = 112, OpenTime = 0.3f, OpenDelay = 0.2f, IconInterval = 0.15f, ShakeTime = 0.75f;

    readonly List<RelicIcon> _icons = [];
    readonly ScrollView _view;
    readonly Chads _chads;

    /// <param name="chads">In front of the screen: they fly off what is new.</param>
    /// <param name="open">Shows a relic that was tapped.</param>
    public RelicWindow(DataBase run, IReadOnlyList<FoundRelic> relics, Chads chads, Action<MasterItemData> open)
    {
        _chads = chads;
        Pivot = new(0.5f);
        Size = new(516, 180);
        // Nothing is seen until Reveal scales it to 1; it grows from its middle because of the
        // pivot.
        Scale = default;
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 1, Palette.Tint(Palette.Lilac, .45f), shade: 0))).Fill();
        this.Write(ScriptLocalization.Common.ResultMain_GetHiddenTreasure, new SKRect(22, 8, 494, 48), new(25, FontWeight.Black) { Wraps = false });
        // Rounds up, so that a row begun counts in full: with four across, five relics need two
        // rows. The content is then 2 * 112 + 22 = 246 high. One row gives 134, exactly the height
        // of the view, which is also the least for an empty list.
        int rows = (relics.Count + Across - 1) / Across;
        _view = Add(new ScrollView(new Node { Size = new(512, Math.Max(rows * RowHeight + 22, 134)) }) { Bounds = new(2, 42, 514, 176) });
        foreach (var (i, relic) in relics.Index())
        {
            // A relic whose item is not in the tables gets no icon, since picture, rarity and
            // price all come from there.
            if (!run.Tables.ItemMaster.TryGetValue(relic.Treasure.ItemId, out var item))
                continue;
            var icon = _view.Content.Add(new RelicIcon(item, relic.IsNew));
            icon.Bounds = SKRect.Create(20 + i % Across * Step, 18 + i / Across * RowHeight, 98, 98);
            icon.SetClick(() => open(item));
            _icons.Add(icon);
        }
        // Tells where relics can be worn, as long as the player has never opened that page. There is room for it beside one or two relics.
        if (relics.Count is 1 or 2 && !DataStore.User.GetOpenContent(OpenContent.HiddenTreasure))
            this.Write(ScreenWord.Result.WearRelics, new SKRect(34 + relics.Count * Step, 56, 500, 162), new(24));
        if (relics.Count == 0)
            Add(new Drawn(static (sketch, box) => sketch.Piece(box, 8, 2, Palette.PaperShade, shade: 4, drop: 4))
            {
                Pivot = new(0.5f), Bounds = new(34, 56, 482, 164), Rotation = -1.5f,
            }).Write(ScreenWord.Result.NoRelics, new SKRect(14, 4, 434, 100), Lettering.Heading with { Size = 32, Colour = Palette.Stone });
    }

    public async Task Reveal()
    {
        // The icons wait for the opening, which is over after .2 + .3 = .5 seconds.
        await Tween.Scale(this, 1, OpenTime).Ease(Ease.InExpo).Delay(OpenDelay).Unscaled().End;
        foreach (var (i, icon) in _icons.Index())
        {
            if (i % Across == 0)
                Show(row: i / Across);
            if (icon.IsNew)
                await Shake();
            // Not awaited: the light of a new relic takes .25 + .6 seconds to go, and the next
            // icon may come out meanwhile.
            icon.Appear().Forget();
            if (icon.IsNew)
                _chads.Burst(icon, 24);
            // An ordinary relic takes .15 seconds. A new one takes .5 for the shaking and .25 +
            // .15 here, .9 in all.
            await this.Pause(icon.IsNew ? RelicIcon.AppearTime + IconInterval : IconInterval);
        }
        Show(row: 0);
    }

    void Show(int row)
    {
        // The target stops at the end of the content, so the last rows cannot be pulled past it.
        // Where the view is there already, no tween is started.
        float from = _view.Scroll.Y, to = MathF.Min(row * RowHeight, _view.End.Y);
        if (from != to)
            Tween.Value(_view, from, to, 0.2f, y => _view.Scroll = new(0, y)).Unscaled();
    }

    /// <summary>Announces a new relic. The task ends shortly before the shaking does.</summary>
    Task Shake()
    {
        var sound = Director.I.Sound;
        sound.PlaySe(SeDefine.BeforeIndicateGachaIcon, isLoop: true);
        // The sound loops, so the end of the tween has to stop it. The shaking lasts .75 seconds,
        // less than the .9 between two new relics in a row; if it lasted longer, its end would
        // silence the loop of the next one.
        Tween.Shake(this, new Vector2(5), ShakeTime, 30, fade: false).Unscaled().OnKill(() => sound.StopSe(SeDefine.BeforeIndicateGachaIcon));
        return this.Pause(0.5f);
    }

    protected override void OnDisable()
    {
        // Stops the loop when the window goes away in the middle of a shake. The director may be
        // gone by then, hence the check.
        if (!Director.IsNull)
            Director.I.Sound.StopSe(SeDefine.BeforeIndicateGachaIcon);
    }

    public void EnableButtons()
    {
        foreach (var icon in _icons)
            icon.IsEnable = true;
    }

    /// <summary>
    /// One relic of the grid. The light lies beside _content, not in it, so neither the fading in
    /// nor the sinking under a finger touches it.
    /// </summary>
    sealed class RelicIcon : PressButton
    {
        public const float AppearTime = 0.25f;

        readonly Node _content;
        readonly Rays _light;
        readonly TitleTape _new;

        public bool IsNew { get; }

        public RelicIcon(MasterItemData item, bool isNew)
        {
            IsNew = isNew;
            IsEnable = false;
            IsSe = false;
            _light = Add(new Rays(74, Palette.Yellow, 9) { Anchor = new(0.5f), IsActive = false });
            _content = Add(new Node { Pivot = new(0.5f), Opacity = 0 });
            _content.Fill();
            _content.Add(new ItemFrame(item.Rarity, ItemPicture.Of(item))).Fill();
            _new = _content.Add(new TitleTape(58, 84, ScreenWord.Board.New, Palette.Red, size: 21, room: 60) { IsActive = false });
            if (!isNew) // what a spare one sells for
                _content.Add(new Pill("funds", $"{item.SaleValue:N0}") { Bounds = new(0, 70, 112, 108) });
        }

        protected override void OnSink(float depth) => _content.Scale = new(1 - 0.08f * depth);

        /// <summary>
        /// The press sound goes with the lock: a locked icon stays silent.
        /// </summary>
        protected override void OnEnableChange() => IsSe = IsEnable;

        public async Task Appear()
        {
            Director.I.Sound.PlaySe(IsNew ? SeDefine.IndicateGachaRareIcon : SeDefine.IndicateGachaNormalIcon);
            _light.IsActive = IsNew;
            // Starts half as large again and shrinks into place while it fades in. An ordinary
            // relic is done after that; a new one goes on to its tape, its tilt and the fading of
            // its light.
            _content.Scale = new(1.5f);
            Tween.Scale(_content, 1, AppearTime).Ease(Ease.OutBack).Unscaled();
            await Tween.Fade(_content, 1, AppearTime).Ease(Ease.Linear).Unscaled().End;
            if (!IsNew)
                return;
            _new.IsActive = true;
            _content.Rotation = 4;
            await Tween.Fade(_light, 0, 0.6f).Unscaled().End;
            _light.IsActive = false;
        }
    }
}
