/*
 * Builds all parts of a team place once and then refills them whenever Show is called. Show
 * decides between the empty outline and the member's file, and Fill writes the member's facts into
 * the existing labels and pictures. The drawing methods take no arguments for these facts: they
 * read EmployeeId, the rarity sign and _open when they paint, so a change to any of these needs a
 * redraw afterwards.
 */
namespace Q8206.OfficeTop;

/// <summary>
/// A place in a team, 118 × 420: the most important facts about the member, or an empty outline. It can be held down, but not tapped.
/// </summary>
public sealed class OrganizationScrollIcon : SheetButton
{
    /// <summary>
    /// How many of the workers' bonuses have a line here; further ones are left out.
    /// </summary>
    const int Bonuses = 2;

    /// <summary>The width of a worker's place. There are five of them side by side.</summary>
    const float Seat = 21;

    readonly int _place;
    readonly Node _file, _runner;
    readonly Image _iconImage;
    readonly RaritySign _rarity;
    readonly CategorySign _skill;
    readonly Label _employeeLevel, _hpText, _attackText;
    readonly Drawn _workers;
    readonly Image[] _workerImages = new Image[Define.MaxWorkerEachCharacter];
    readonly (Image Icon, Label Text)[] _bonuses = new (Image, Label)[Bonuses];
    /// <summary>
    /// How many workers' places are open, taken from the member's CareerCount. DrawWorkers reads
    /// it.
    /// </summary>
    int _open;

    public OrganizationScrollIcon(int place, bool isViewMinusIcon) : base(new(118, 420))
    {
        _place = place;
        IsEnable = IsSe = false;
        _file = Sheet.Add(new Node { Name = "File" });
        _file.Fill();
        _file.Add(new Image("ui/frame/stamp") { Bounds = new(10, 12, 108, 120) });
        var window = _file.Add(new Mask { Bounds = new(20, 22, 98, 106) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, TeamColour.Of(place)))).Fill();
        // Taller than the mask's 84, so the bust is cut by 2 at the top and by a little at the
        // bottom.
        _iconImage = window.Add(new Image { Bounds = new(0, -2, 78, 84.7f) });
        _file.Add(new Drawn(static (sketch, _) => sketch.Fill("O36 6 36 6", Palette.PaperShade)) { Bounds = new(26, 210, 98, 222) });
        _runner = _file.Add(new Node { Position = new(58, 216), Scale = new(.42f) });
        _rarity = _file.Add(new RaritySign(16, 16, 36));
        _skill = _file.Add(new CategorySign(102, 112, 32));
        _employeeLevel = _file.Write("", new SKRect(4, 226, 114, 258), Lettering.Word with { Size = 24 });
        _hpText = Line(273, 22, Palette.Ink).Text;
        _attackText = Line(305, 22, Palette.Ink, "ui/icon/attack").Text;
        float seats = Seat * _workerImages.Length;
        // Centred on 59, half the width of the place. Five seats are 105 wide and reach from 6.5
        // to 111.5.
        _workers = _file.Add(new Drawn(DrawWorkers) { Bounds = SKRect.Create(59 - seats / 2, 324, seats, Seat) });
        for (int i = 0; i < _workerImages.Length; i++)
            _workerImages[i] = _workers.Add(new Image { Bounds = SKRect.Create(i * Seat, 0, Seat, Seat) });
        // The icon made here is only a start; Fill replaces it with that of the bonus.
        for (int i = 0; i < Bonuses; i++)
            _bonuses[i] = Line(367 + i * 32, 21, Palette.Green);
        // It belongs to the file, so it disappears together with it when the place is empty.
        if (isViewMinusIcon)
            RemoveSelectButton = _file.Add(new MinusButton(98, 8));
        // Begins as an empty place. Teams may be null only together with the employee, because
        // Fill is then skipped.
        Show(null, null);
    }

    (Image Icon, Label Text) Line(float middle, float size, SKColor colour, string icon = "ui/icon/hp") => (
        _file.Add(new Image(icon) { Bounds = SKRect.Create(10, middle - 14, 28, 28) }),
        _file.Write("", new SKRect(40, middle - 15, 110, middle + 15),
            Lettering.Number with { Size = size, Align = Align.Right, Colour = colour }));

    /// <summary>0 for none.</summary>
    public int EmployeeId { get; private set; }

    /// <summary>Takes the member out; only where teams are edited.</summary>
    public MinusButton? RemoveSelectButton { get; }

    /// <summary>Shows a member, or the empty place.</summary>
    public void Show(UserCharacterData? employee, Teams? teams)
    {
        // Compares with the previous member, so it must run before EmployeeId is overwritten. When
        // the same member is shown again, his running figure is kept and doesn't start anew.
        if (EmployeeId != (employee?.Id ?? 0))
            _runner.DestroyChildren();
        EmployeeId = employee?.Id ?? 0;
        _file.IsActive = employee is not null;
        if (employee is not null)
            Fill(employee, teams!);
        Sheet.Redraw();
    }

    /// <summary>
    /// The tables must contain the member's title, skill and profile, since these are looked up
    /// without a fallback. HomeTables.Knows tells whether the title and the profile are there.
    /// </summary>
    void Fill(UserCharacterData employee, Teams teams)
    {
        var (tables, status) = (teams.Tables, teams.Status);
        var step = tables.ClassOf(employee)!;
        _iconImage.Show($"ui/bust/employee{employee.Id}");
        _rarity.Rarity = step.Rarity;
        _skill.Category = tables.SkillMaster[step.SkillID].Category;
        _employeeLevel.Text = string.Format(ScriptLocalization.Office.Employee_Level, employee.Level);
        var (hp, attack) = status.Shown(employee);
        (_hpText.Text, _attackText.Text) = (ValueText(hp), ValueText(attack));
        // Must be set before the workers' places are redrawn, which depend on it.
        _open = employee.CareerCount;
        _workers.Redraw();
        // A place without a worker, or with one whom the table lacks, gets null. Heads appear
        // whether or not a worker belongs to this employee, whereas the bonuses below count only
        // those who do.
        foreach (var (i, worker) in _workerImages.Index())
            worker.Show(i < employee.WorkerIds.Count && tables.WorkerMaster.GetValueOrDefault(employee.WorkerIds[i]) is { } row
                ? WorkerPlace.HeadOf(row.IconName) : null);
        // Already summed by kind and sorted from the largest, so the first two are the ones to
        // show. Workers with 5 and 3 for HP and 6 for attack give 8 for HP, then 6 for attack.
        var bonuses = status.GetWorkerStatusList(employee);
        foreach (var (i, (icon, text)) in _bonuses.Index())
        {
            // A line without a bonus is hidden, because it may still hold the text of an earlier
            // member.
            icon.IsActive = text.IsActive = i < bonuses.Count;
            if (i >= bonuses.Count)
                continue;
            icon.Show(Define.GetSpecialStatusIcon(bonuses[i].Status));
            text.Text = string.Format(ScriptLocalization.Common.Status_PlusPercent, bonuses[i].Total);
        }
        // Empty only if Show has just removed another member's figure or there was none yet.
        if (_runner.Children.Count == 0)
            _runner.Add(new ScreenFigure(tables.CharacterProfileMaster[employee.Id].AnimeName, Define.AnimRun));
    }

    /// <summary>
    /// Zero is shown as a word from the localization instead of a number.
    /// </summary>
    static string ValueText(int value) => value > 0 ? $"{value:N0}" : ScriptLocalization.Office.Status_OrganizationMinus;

    /// <summary>Draws the workers' places, one for each title. Those that are not open yet are paler.</summary>
    void DrawWorkers(Sketch sketch, SKRect box)
    {
        for (int i = 0; i < _workerImages.Length; i++)
        {
            string place = $"O{(i + .5f) * Seat} {box.MidY}";
            // A disc of radius 10 around the middle of the seat. An open place gets a lighter disc
            // of 7.5 on top, which leaves a ring 2.5 wide. With two titles, places 0 and 1 have
            // the ring and the others stay plain.
            sketch.Fill($"{place} {Seat / 2 - .5f}", i < _open ? Palette.Ink : Palette.Shade(Palette.PaperShade, .1f));
            if (i < _open)
                sketch.Fill($"{place} {Seat / 2 - 3}", Palette.Card);
        }
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        if (EmployeeId == 0)
        {
            // Straight, and within its place: beside another one, dashes that lean towards each other would touch.
            string outline = $"B2 2 {box.Width - 4} {box.Height - 4} 12";
            sketch.Fill(outline, Palette.Ink.WithAlpha(40));
            sketch.Stroke(outline, Palette.Ink.WithAlpha(150), 4, 12, 12);
            return;
        }
        // One cut outline serves the paper, the coloured band down to 76 and the border, so their
        // edges agree. The border comes last, over the edge of the band.
        using var sheet = Cut.Sheet(box, 12, _place);
        sketch.Piece(sheet, Palette.Card, 4, 5, 6);
        sketch.FillOn(sheet, box with { Bottom = 76 }, Util.Rarity.Colour(_rarity.Rarity));
        sketch.Stroke(sheet, Palette.Ink, 4);
    }

    /// <summary>Other buttons turn grey when they cannot be tapped; this one stays as it is.</summary>
    protected override void OnEnableChange() { }
}
