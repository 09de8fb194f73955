/*
 * Lays out the controls over the lockers in a top, a middle and a bottom band, and keeps them in
 * step with the current world. The constructor builds everything once and sets clicks for the
 * arrows only; the other buttons are handed out as properties. Show has to run again whenever the
 * current locker or the saved progress changes, since it copies both into the nodes and into the
 * world number that the name tape is drawn from. SetEnable is for the time of a move, and
 * Departure slides the outer bands away while it fades the whole node.
 */
using Q8206.Collection;
using Q8206.OfficeTop;

namespace Q8206.Locker;

/// <summary>What surrounds the lockers: the current world's name and progress, and all buttons.</summary>
public sealed class LockerDisplay : Node
{
    /// <summary>The arrows stand below the signs on the neighbouring lockers, so as not to hide them.</summary>
    const float ArrowY = 740;

    readonly PageArrow _leftArrowButton, _rightArrowButton;
    readonly Drawn _nameTape;
    readonly Label _worldNameText, _rateText;
    readonly Gauge _rate;
    readonly Node _ratePlate, _newImage;
    readonly President _president;
    int _world = 1;

    public LockerDisplay(MoveLockerScroll moveLocker)
    {
        Fill();
        // Anchored at half the width and then moved left by half its own, the band stays centred:
        // a window 200 units wider than Canvas.Least leaves 100 free on each side. The middle and
        // bottom bands use the same sum.
        Top = Add(new Node { Name = "Top", Size = new(Canvas.Least.X, 200), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        // The colour is looked up at each drawing, not here, so the tape follows the world number
        // only after a Redraw.
        _nameTape = Top.Add(new Drawn((sketch, box) => sketch.Tape(box, Accent.TapeOf(_world))) { Bounds = new(16, 130, 308, 186), Rotation = -1 });
        _worldNameText = _nameTape.Write("", new SKRect(14, 2, 278, 58), Lettering.Word with { Size = 32, Colour = Palette.Card });
        CollectionButton = Top.Add(new CommonNoTextButton("album") { Bounds = new(454, 116, 530, 192) });
        _ratePlate = Top.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 3, Palette.Card, drop: 4)) { Bounds = new(538, 120, 628, 186) });
        _rateText = _ratePlate.Write("", new SKRect(4, 4, 86, 40), Lettering.Word with { Size = 28 });
        _rate = _ratePlate.Add(new Gauge(Palette.Plum) { Bounds = new(11, 40, 79, 54) });

        var middle = Add(new Node { Name = "Middle", Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        _president = middle.Add(new President { Position = new(406, 228) });
        _leftArrowButton = middle.Add(new PageArrow(40, ArrowY, isLeft: true) { Name = "Left" });
        _leftArrowButton.SetClick(() => moveLocker.MoveNextLocker(-1));
        _rightArrowButton = middle.Add(new PageArrow(600, ArrowY, isLeft: false) { Name = "Right" });
        _rightArrowButton.SetClick(() => moveLocker.MoveNextLocker(1));

        Bottom = Add(new Node
        {
            Name = "Bottom", Size = new(Canvas.Least.X, 236), Anchor = new(.5f, 1), Position = new(-Canvas.Least.X / 2, -236),
        });
        Bottom.Add(new ScreenFigure(ScreenFigure.Norma) { Position = new(96, 108), Scale = new(.75f) });
        SelectButton = Bottom.Add(new StampButton(ScriptLocalization.Office.Locker_Select) { Name = "Select", Bounds = new(196, 12, 444, 100) });
        _newImage = Bottom.Add(new Image("ui/large/new") { Bounds = new(478, -2, 594, 114) });
        _newImage.Write(ScreenWord.Board.New, new SKRect(14, 28, 102, 86), Lettering.Word with { Size = 36, Colour = Palette.Card });
        RewardButton = Bottom.Add(new RewardSign(500, 56) { Name = "Reward" });
        ReturnButton = Bottom.Add(new ReturnButton { Bounds = new(14, 130, 184, 218) });
        InduceCharacter = Bottom.Add(new InduceCharacter { Bounds = new(338, 136, 626, 212) });
    }

    /// <summary>The upper and the lower half. They slide out of the screen when a team leaves.</summary>
    public Node Top { get; }
    /// <summary>
    /// Departure changes the Y of this band and of the upper one, so whatever is to leave with a
    /// team has to be a child of one of them.
    /// </summary>
    public Node Bottom { get; }

    public CommonButton SelectButton { get; }

    /// <summary>Shown while there are seals to claim in the current world.</summary>
    public ButtonBase RewardButton { get; }
    public CommonButton ReturnButton { get; }
    public CommonButton CollectionButton { get; }
    public InduceCharacter InduceCharacter { get; }

    /// <summary>Turns the buttons off while the lockers move.</summary>
    public void SetEnable(bool isEnable)
    {
        _president.Nap = isEnable ? Nap.Sound : Nap.Light;
        // Of the buttons, just this one is switched here; the arrows keep their state.
        SelectButton.IsEnable = isEnable;
    }

    /// <summary>Shows what belongs to the current world.</summary>
    public void Show(HomeTables tables, MoveLockerScroll lockers)
    {
        _world = lockers.CurrentId;
        // A locker without a world has the id 0. It is treated like a locked one: the name is
        // replaced and the collection rate hidden.
        bool isKnown = _world != 0 && !lockers.Current.IsLock;
        _worldNameText.Text = isKnown ? Localization.GetText(LocalizeSheet.WorldName, _world) ?? "" : ScriptLocalization.Office.Locker_Unknown;
        _ratePlate.IsActive = isKnown;
        _nameTape.Redraw();
        var progress = DataStore.World.GetWorldProgressList();
        // The sign stays until stage 1 of the world has been visited, which DispatchStart.Begin
        // records. A world with no row for that stage counts as new too.
        _newImage.IsActive = progress.Find(row => (row.Id, row.StageId) == (_world, 1)) is not { IsFirstPlay: true };
        RewardButton.IsActive = FirstClear.IsWaiting(_world);
        // Each arrow disappears at its end of the row: of three lockers, index 0 has only the
        // right one and index 2 only the left. A single locker has neither.
        _leftArrowButton.IsActive = lockers.Index > 0;
        _rightArrowButton.IsActive = lockers.Index < lockers.Lockers.Count - 1;

        var relics = new WorldRelics(tables, _world);
        _rate.Value = relics.Part;
        _rateText.Text = string.Format(ScriptLocalization.Office.Locker_CollectionComplete, relics.Rate);
        // Looks through all worlds of the collection table, not just the current one, so the badge
        // can be lit by relics of another world.
        CollectionButton.Badge.IsActive = tables.CollectionMaster.Keys
            .Any(world => new WorldRelics(tables, world).State is WorldRelics.GetState.Possible);
    }
}

/// <summary>The button for unclaimed seals. They are claimed in the list of stages, which it opens.</summary>
sealed class RewardSign : SignButton
{
    const float Radius = 30;

    public RewardSign(float x, float y) : base(x, y, Radius)
    {
        Sign.Icon("seal", 0, 0, Radius * 2);
        // The badge needs no condition of its own, because Show hides the whole sign when no seals
        // are waiting.
        Sign.Add(new Badge());
    }

    /// <summary>
    /// Left empty so that the seal icon stands alone, with no shape drawn behind it here.
    /// </summary>
    protected override void Draw(Sketch sketch, SKRect r) { }
}
