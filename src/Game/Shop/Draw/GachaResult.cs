/*
 * Covers the screen with a sheet on which drawn equipment appears one piece after another. Show
 * clears the last result, lays out hidden icons and runs Reveal, which uncovers them in order and
 * then swaps the skip button for the buttons that close the page or draw again. Those two only
 * call Closed and Again, so the owner does the drawing and calls Show with the new pieces.
 * Skipping sets a flag that Reveal reads between its waits.
 */
namespace Q8206.Shop;

/// <summary>Shows what was drawn, piece by piece. The sheet of paper shakes before something rare, which cannot be skipped.</summary>
[NothingLeadsHere]
sealed class GachaResult : Node
{
    const int Columns = 4, Rare = 4;
    const float Start = .2f, Step = .15f, Tremble = .5f, Settling = .25f, Rest = .5f, Reach = 10;

    readonly Node _sheet, _icons, _buttons;
    readonly CommonButton _skipButton;
    readonly (int Count, CommonButton Button)[] _againButtons;
    readonly ScreenFigure _drinker;
    Vector2 _place;
    bool _isSkip;

    public GachaResult()
    {
        Fill();
        BlocksTouches = true;
        var middle = Add(new Node { Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        _sheet = middle.Add(new Node { Bounds = new(24, 200, 616, 840) });
        // The resting place is noted before the sheet has ever shaken; each shake starts from it
        // and Calm returns to it.
        _place = _sheet.Position;
        _sheet.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 16, 1, Palette.Card, drop: 8))).Fill();
        _sheet.Add(new TitleTape(296, 2, ScreenWord.Draw.Result, Palette.Red, size: 34, minWidth: 260));
        // The icons have a node of their own, so that Show can destroy them all without losing the
        // paper and the title.
        _icons = _sheet.Add(new Node { Size = _sheet.Size });
        _drinker = middle.Add(new ScreenFigure(Define.SectionChiefCharacterId, "Idle_Front") { Position = new(110, 1020), Scale = new(.82f) });
        _skipButton = middle.Add(new LabelButton(ScriptLocalization.Common.Video_Skip) { Name = "Skip", Bounds = new(432, 880, 616, 962) });
        _skipButton.BackImage.Icon = "skip";
        _skipButton.SetClick(() => _isSkip = true);
        _buttons = middle.Add(new Node { Size = Canvas.Least });
        _buttons.Add(new LabelButton(ScriptLocalization.Common.Button_Ok) { Name = "DrawDone", Bounds = new(24, 878, 204, 976) }).SetClick(Leave);
        _againButtons = [.. GachaShop.Counts.Select((count, i) =>
        {
            var button = _buttons.Add(new StampButton(string.Format(ScreenWord.Draw.Again, count))
            {
                Name = $"DrawAgain{count}", IsCostly = true, Bounds = SKRect.Create(222 + i * 202, 878, 192, 98),
            });
            button.SetClick(() => Again?.Invoke(count));
            return (count, button);
        })];
    }

    public Action<int>? Again { get; init; }
    public Action? Closed { get; init; }

    /// <summary>Closes it, but only when all pieces have been shown.</summary>
    public void Leave()
    {
        if (_buttons.IsActive)
            Closed?.Invoke();
    }

    /// <param name="hasRoom">Whether there is room for so many more pieces.</param>
    public void Show(IReadOnlyList<UserEquipData> drawn, IReadOnlyList<MasterEquipData> equips, Func<int, bool> hasRoom)
    {
        _isSkip = false;
        _icons.DestroyChildren();
        foreach (var (count, button) in _againButtons)
            button.IsEnable = hasRoom(count);
        SetDone(false);
        var icons = drawn.Select((piece, i) =>
        {
            var icon = _icons.Add(new EquipIcon { IsActive = false, Pivot = new(.5f) });
            (icon.Position, icon.Scale) = drawn.Count == 1 ? (_icons.Size / 2, new(1.6f)) : (PlaceOf(i, drawn.Count), Vector2.One);
            icon.SetFrame(piece.Rare);
            icon.SetIcon(ItemPicture.Of(equips.First(row => row.Id == piece.EquipId)));
            return icon;
        }).ToArray();
        Run(Reveal(icons));
    }

    /// <summary>
    /// Centres each row on 296, half the sheet's width. A full row has its icons at 86, 226, 366
    /// and 506. Of ten pieces the last two are in row 2, at 226 and 366, with 496 as their height.
    /// </summary>
    static Vector2 PlaceOf(int i, int count)
    {
        int row = i / Columns, inRow = Math.Min(Columns, count - row * Columns);
        return new(296 + (i % Columns - (inRow - 1) / 2f) * 140, 120 + row * 188);
    }

    void SetDone(bool isDone)
    {
        _buttons.IsActive = isDone;
        _skipButton.IsActive = _drinker.IsActive = !isDone;
    }

    /// <summary>
    /// After a skip, common pieces appear without effect or pause, so a run of them comes within
    /// one step. A rare one still takes its whole shake.
    /// </summary>
    IEnumerator<Wait> Reveal(EquipIcon[] icons)
    {
        yield return Wait.Seconds(Start);
        foreach (var icon in icons)
        {
            // The inner steps are run by hand, and each of their waits is passed on, so the next
            // piece cannot start before the shake is over.
            if (icon.Rarity >= Rare)
                for (var steps = ShakeFor(icon); steps.MoveNext();)
                    yield return steps.Current;
            else
                Appear(icon, _isSkip ? AppearIconType.None : AppearIconType.Normal);
            if (!_isSkip)
                yield return Wait.Seconds(Step);
        }
        if (!_isSkip)
            yield return Wait.Seconds(Rest);
        SetDone(true);
    }

    static void Appear(EquipIcon icon, AppearIconType type)
    {
        icon.IsActive = true;
        icon.AppearIcon(type);
    }

    /// <summary>
    /// The sheet shakes for half a second before the piece appears, and for another quarter after
    /// it.
    /// </summary>
    IEnumerator<Wait> ShakeFor(EquipIcon icon)
    {
        Director.I.Sound.PlaySe(SeDefine.BeforeIndicateGachaIcon);
        for (float elapsed = 0; elapsed < Tremble + Settling; elapsed += Time.Delta)
        {
            // The second condition lets the piece appear only once, although the loop goes on.
            if (elapsed >= Tremble && !icon.IsActive)
                Appear(icon, AppearIconType.Special);
            // Measured from the resting place and not from the last position, so the sheet stays
            // within 10 of it on each axis and cannot drift away.
            _sheet.Position = _place + new Vector2(Chance.Range(-Reach, Reach), Chance.Range(-Reach, Reach));
            yield return Wait.Frame;
        }
        Calm();
    }

    void Calm()
    {
        _sheet.Position = _place;
        Director.I.Sound.StopSe(SeDefine.BeforeIndicateGachaIcon);
    }

    /// <summary>
    /// If the page goes away in the middle of a shake, the end of ShakeFor may not be reached;
    /// without this the sheet could stay out of place and the sound go on. Calm needs the Director
    /// for the sound, hence the check.
    /// </summary>
    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Calm();
    }
}
