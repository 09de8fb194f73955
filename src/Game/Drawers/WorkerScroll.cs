namespace Q8206.Drawers;

/// <summary>The recruits' photographs.</summary>
public sealed class WorkerScroll(Recruits recruits) : MarkScroll<WorkerItem>(static () => new WorkerItem(), WorkerItem.Measure)
{
    /// <summary>Whose places are being filled: whoever works for somebody else looks grey. 0 for nobody's.</summary>
    public int EmployeeId { get; init; }

    public void UpdateWorker() => InitScroll(recruits.Workers.Count);

    protected override void Show(WorkerItem item, int index)
    {
        var worker = recruits.Workers[index];
        int boss = recruits.BossOf(worker.Id);
        item.Show(recruits, worker, isTaken: EmployeeId > 0 && boss > 0 && boss != EmployeeId);
    }
}

/// <summary>Somebody who was recruited, 112 × 164: his photograph, his given name and his advantage over a race.</summary>
public sealed class WorkerItem : MarkItem
{
    public static readonly System.Numerics.Vector2 Measure = new(112, 164);

    readonly Photo _characterIcon;
    readonly RarityStar _rarity;
    readonly Label _nameText, _valueText;
    readonly Image _enemyTypeIcon, _selectMark;

    public WorkerItem() : base(Measure)
    {
        _characterIcon = Sheet.Add(new Photo { Bounds = new(9, 7, 103, 101) });
        _rarity = Sheet.Add(new RarityStar(14, 14, 36));
        _nameText = Sheet.Write("", new SKRect(5, 102, 107, 130), Lettering.Word with { Size = 22 });
        _enemyTypeIcon = Sheet.Icon("race-slime", 8, 130, 28);
        _valueText = Sheet.Write("", new SKRect(36, 130, 106, 158), Lettering.Word with { Size = 21 });
        _selectMark = Sheet.Icon("check", 60, -10, 58);
    }

    public override bool IsSelected { get => _selectMark.IsActive; set => _selectMark.IsActive = value; }

    internal void Show(Recruits recruits, UserWorkerData worker, bool isTaken)
    {
        var ability = recruits.AbilityOf(worker);
        ItemId = worker.Id;
        Name = $"Worker{worker.Id}";
        _characterIcon.ShowWorker(worker.Id, recruits.IconOf(worker));
        _characterIcon.IsGrey = isTaken;
        _rarity.Rarity = ability.Rarity;
        _nameText.Text = Localization.GetText(LocalizeSheet.WorkerName, worker.NameId) ?? "";
        _enemyTypeIcon.Show("ui/icon/" + EnemyTypeIcons.IconOf(ability.Advantages[0].EnemyType));
        _valueText.Text = string.Format(ScriptLocalization.Common.Status_PlusPercent, (int)ability.Advantages[0].Value);
        _nameText.Colour = _valueText.Colour = Palette.IsDark(Rarity.Colour(ability.Rarity)) ? Palette.Card : Palette.Ink;
        Sheet.Redraw();
    }

    protected override void DrawSheet(Sketch sketch, SKRect box) => sketch.Piece(box, 12, ItemId, Rarity.Colour(_rarity.Rarity), drop: 4 * Lift);
}
