/*
 * Shows recruits as a scrolling grid of cards that can be marked. WorkerScroll keeps the recruits
 * in the order it was given, and its Show hands one of them to a WorkerItem for each index.
 * WorkerItem.Show sets everything that depends on the recruit, then asks for a redraw, in which
 * DrawSheet uses the new id and rarity. With IsForMembers set, a recruit who has a boss turns the
 * card grey, and IsOpen becomes false.
 */
using Q8206.Util.UiEffect;

namespace Q8206.Drawers;

/// <summary>The recruits' photographs.</summary>
[NothingLeadsHere]
public sealed class WorkerScroll(Recruits recruits) : MarkScroll<WorkerItem>(static () => new WorkerItem(), WorkerItem.Measure)
{
    IReadOnlyList<UserWorkerData> _workers = [];

    /// <summary>While places are being filled: recruits who already work for somebody are grey and cannot be tapped.</summary>
    public bool IsForMembers { get; init; }

    /// <summary>
    /// The order of workers is the order on screen. Copying them into a list runs a lazy sort once
    /// and gives Show a fixed index for each recruit.
    /// </summary>
    public void UpdateWorker(IEnumerable<UserWorkerData> workers)
    {
        _workers = [.. workers];
        InitScroll(_workers.Count);
    }

    /// <summary>
    /// A boss id above 0 means that the recruit works for somebody, including the employee whose
    /// places are being filled. Without IsForMembers no one is grey.
    /// </summary>
    protected override void Show(WorkerItem item, int index) =>
        item.Show(recruits, _workers[index], isAssigned: IsForMembers && recruits.BossOf(_workers[index].Id) > 0);
}

/// <summary>Somebody who was recruited, 112 × 164: his photograph, his given name and the races against which he is strong.</summary>
[NothingLeadsHere]
public sealed class WorkerItem : MarkItem
{
    public static readonly Vector2 Measure = new(112, 164);

    readonly Photo _characterIcon;
    readonly Drawn _ground;
    /// <summary>
    /// Colours the ground behind the photograph; SetEnemyType changes its two ends for each
    /// recruit.
    /// </summary>
    readonly GradientColor _gradation = new();
    readonly RaritySign _rarity;
    readonly Label _nameText;
    readonly Node _selectText;
    readonly Image _enemyTypeOneIcon, _enemyTypeTwoIcon, _selectMark;

    public WorkerItem() : base(Measure)
    {
        _characterIcon = Sheet.Add(new Photo { Bounds = new(9, 7, 103, 101) });
        // Put in at index 0, so that it lies behind the rest of the photograph.
        _characterIcon.Insert(_ground = new Drawn(new(6, 6, 88, 86), static (sketch, box) => sketch.Box(box, 2, Palette.White))
        {
            Modifier = _gradation,
        }, 0);
        _selectText = Sheet.Add(new Drawn(new(7, 70, 105, 100), static (sketch, box) => sketch.Box(box, 4, Palette.Ink)));
        _selectText.Write(ScriptLocalization.Office.Worker_Selected, new SKRect(4, 0, 94, 30),
            Lettering.Word with { Size = 21, Colour = Palette.Card });
        _rarity = Sheet.Add(new RaritySign(14, 14, 36));
        _nameText = Sheet.Write("", new SKRect(5, 102, 107, 130), Lettering.Word with { Size = 22 });
        _enemyTypeOneIcon = Sheet.Icon("race-slime", 0, 128, 30);
        _enemyTypeTwoIcon = Sheet.Icon("race-slime", 60, 128, 30);
        _selectMark = Sheet.Icon("check", 60, -10, 58);
    }

    public override bool IsSelected { get => _selectMark.IsActive; set => _selectMark.IsActive = value; }

    /// <summary>
    /// Follows from the grey state that Show sets, so looks and behaviour cannot drift apart.
    /// </summary>
    public override bool IsOpen => !Sheet.IsGrey;

    /// <summary>
    /// Sets every part on each call, the grey state too, so nothing remains of a recruit shown here
    /// before.
    /// </summary>
    internal void Show(Recruits recruits, UserWorkerData worker, bool isAssigned)
    {
        var ability = recruits.AbilityOf(worker);
        ItemId = worker.Id;
        Name = $"Worker{worker.Id}";
        _characterIcon.ShowWorker(worker.Id, recruits.IconOf(worker));
        _rarity.Rarity = ability.Rarity;
        _nameText.Text = Localization.GetText(LocalizeSheet.WorkerName, worker.NameId) ?? "";
        // Keeps the name readable on the card, whose colour comes from the rarity: light text on
        // dark, ink on light.
        _nameText.Colour = Palette.IsDark(Rarity.Colour(ability.Rarity)) ? Palette.Card : Palette.Ink;
        // A recruit may have fewer than two advantages; a missing one counts as None.
        SetEnemyType(ability.Advantages.ElementAtOrDefault(0)?.EnemyType ?? EnemyType.None,
            ability.Advantages.ElementAtOrDefault(1)?.EnemyType ?? EnemyType.None);
        // One value drives the grey card, the grey photograph and the "selected" strip; the
        // coloured ground is shown only in the opposite case.
        Sheet.IsGrey = _characterIcon.IsGrey = _selectText.IsActive = isAssigned;
        _ground.IsActive = !isAssigned;
        // Needed because DrawSheet depends on ItemId and the rarity, which have just changed.
        Sheet.Redraw();
    }

    /// <summary>Shows the races' icons, and their colours behind the photograph, the first one above.</summary>
    void SetEnemyType(EnemyType one, EnemyType two)
    {
        EnemyTypeIcons.Show(_enemyTypeOneIcon, one);
        EnemyTypeIcons.Show(_enemyTypeTwoIcon, two);
        // Icons are 30 wide on a card of 112. A single one stands in the middle at (112 - 30) / 2
        // = 41; two stand at 22 and 60, with 22 free on either side. With one race, both ends of
        // the gradient get its colour.
        _enemyTypeOneIcon.X = two is EnemyType.None ? 41 : 22;
        (_gradation.ColorTop, _gradation.ColorBottom) = (GetEnemyTypeColor(one), GetEnemyTypeColor(two is EnemyType.None ? one : two));
    }

    /// <summary>
    /// None, and any race not listed, gives white.
    /// </summary>
    static SKColor GetEnemyTypeColor(EnemyType type) => type switch
    {
        EnemyType.Slime => Define.EnemyTypeSlimeColor,
        EnemyType.Creature => Define.EnemyTypeCreatureColor,
        EnemyType.Ghost => Define.EnemyTypeGhostColor,
        EnemyType.Machine => Define.EnemyTypeMachineColor,
        EnemyType.Daemon => Define.EnemyTypeDaemonColor,
        EnemyType.Golem => Define.EnemyTypeGolemColor,
        EnemyType.Undead => Define.EnemyTypeUndeadColor,
        EnemyType.Dragon => Define.EnemyTypeDragonColor,
        _ => Palette.White,
    };

    /// <summary>The colour that stands for a recruit's rarity where there is no room for its sign.</summary>
    internal static SKColor GetRarityColor(int rarity) => rarity switch
    {
        2 => Define.RarityStarTwoColor,
        3 => Define.RarityStarThreeColor,
        4 => Define.RarityStarFourColor,
        5 => Define.RarityStarFiveColor,
        _ => Define.RarityStarOneColor,
    };

    /// <summary>
    /// Paints the card from the values that Show set last. The drop grows with Lift: 4 at 1, 2 at
    /// 0.5.
    /// </summary>
    protected override void DrawSheet(Sketch sketch, SKRect box) =>
        sketch.Piece(box, 12, ItemId, Sheet.In(Rarity.Colour(_rarity.Rarity)), drop: 4 * Lift);
}
