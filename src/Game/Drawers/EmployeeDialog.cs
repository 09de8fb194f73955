/*
 * Shows one employee as a card that can be turned over, or only its back while he is not hired.
 * The dialog builds the sides and links them: after a selection dialog opened from the front has
 * ended, the front redraws itself and calls Changed, which rebuilds the back. The sides share no
 * copy of the employee; each looks him up by id in DataStore whenever it is shown, so changes made
 * elsewhere appear at the next Show. The front draws itself when constructed, but the back stays
 * empty until its Show is called.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>An employee's card: gear and workers on the front, personal details on the back.</summary>
[NothingLeadsHere]
public sealed class EmployeeDialog(Recruits recruits, int employeeId, EmployeeDialog.DetailState state = EmployeeDialog.DetailState.None)
    : DialogBase(new DialogCard(new(36, 190, 604, 1030), ScriptLocalization.Office.EmployeeDetail_18))
{
    /// <summary>
    /// Decides which sides are built and whether the front reacts to taps.
    /// </summary>
    public enum DetailState
    {
        /// <summary>
        /// Both sides are shown, and gear and workers can be changed if he is employed.
        /// </summary>
        None,
        /// <summary>Gear and workers can be seen, but not changed.</summary>
        NotEquip,
        /// <summary>He does not work here yet: only the back is shown, with a silhouette for a photograph.</summary>
        NoGet,
    }

    protected override void OnWake()
    {
        // The back has to be shown here, as its constructor draws nothing. The front receives this
        // same object's Show as its Changed callback.
        var back = new StaffCardBack(recruits, employeeId, isKnown: state is not DetailState.NoGet);
        back.Show();
        Card.Insert(state is DetailState.NoGet ? back
            : new StaffCard(new StaffCardFront(recruits, employeeId, isFixed: state is DetailState.NotEquip) { Changed = back.Show }, back), 1);
        // Without a StaffCard around it nothing places the back, so it is moved to the corner that
        // the sides would have, (4, 48).
        if (state is DetailState.NoGet)
            back.Position = new(StaffCard.Sides.Left, StaffCard.Sides.Top);
    }
}

/// <summary>Both sides of the card.</summary>
[NothingLeadsHere]
sealed class StaffCard : PageTurner
{
    /// <summary>
    /// Left, top, right and bottom: a side is 560 wide and 742 tall, and what is on it is placed
    /// relative to its corner.
    /// </summary>
    public static readonly SKRect Sides = new(4, 48, 564, 790);

    /// <summary>
    /// The order of the arguments is the order of the pages; the first one is open at the start.
    /// </summary>
    public StaffCard(params Node[] sides) : base(sides.Length, Sides, new(-2, 420), 808)
    {
        PageTime = 0.45f;
        foreach (var side in sides)
            AddPage(side);
        // Comes after the loop, since the page to open must have been added.
        Open(0);
    }
}

/// <summary>The front: what an employee wears, and the workers who help him.</summary>
[NothingLeadsHere]
sealed class StaffCardFront : Node
{
    /// <summary>
    /// Evaluated anew at each use, so the names are read again each time. The order matters: Show
    /// pairs the slots with the buttons by position.
    /// </summary>
    static (ItemType Slot, string Name)[] Slots =>
    [
        (ItemType.Weapon, ScriptLocalization.Office.Equip_Weapon), (ItemType.Armor, ScriptLocalization.Office.Equip_Armor),
        (ItemType.Accessory, ScriptLocalization.Office.Equip_Accessory),
    ];

    readonly Recruits _recruits;
    readonly Gear _gear;
    readonly int _employeeId;
    readonly EquipItem[] _equipButtons;
    readonly WorkerRow _workers;
    readonly TouchArea _touch;
    readonly bool _isFixed;

    /// <summary>
    /// Builds the fixed parts once; whatever depends on the employee's current state is left to
    /// Show.
    /// </summary>
    public StaffCardFront(Recruits recruits, int employeeId, bool isFixed)
    {
        (_recruits, _gear, _employeeId, _isFixed) = (recruits, new(recruits.Tables), employeeId, isFixed);
        Add(new Drawn(static (sketch, _) => sketch.Fill("O110 16 110 16", Palette.PaperShade)) { Bounds = new(170, 316, 390, 348) });
        Add(new ScreenFigure(employeeId) { Position = new(280, 332), Scale = new(1.4f) });
        var heading = new TextStyle(25, FontWeight.Black) { Wraps = false };
        this.Write(ScriptLocalization.Office.EmployeeDetail_16, new SKRect(40, 366, 300, 404), heading);
        this.Write(ScriptLocalization.Office.EmployeeDetail_17, new SKRect(40, 566, 300, 604), heading);
        _equipButtons =
        [
            .. Slots.Select((slot, i) =>
            {
                // Centres of the three columns: 96, 280 and 464. The middle one lies under the
                // figure, which also stands at 280.
                float middle = 96 + i * 184;
                this.Write(slot.Name, new SKRect(middle - 86, 526, middle + 86, 558), Lettering.Word with { Size = 21 });
                var button = Add(new EquipItem { Position = new(middle, 464) });
                button.SetClick(() => OpenEquipDialog(slot.Slot));
                return button;
            }),
        ];
        _workers = Add(new WorkerRow(84, 98) { Position = new(42, 612) });
        // Covers the whole row of workers, so that a tap on any of them opens the same dialog.
        _touch = Add(new TouchArea { Name = "Workers", Bounds = new(42, 612, 518, 696) });
        _touch.Tapped += () => OpenWorkerDialog().Forget();
        // Must stay last, because it uses the buttons, the row and the touch area made above.
        Show();
    }

    /// <summary>Called when his gear or his workers have changed.</summary>
    public Action? Changed { get; init; }

    /// <summary>
    /// Brings gear, workers and their reactions to taps up to date. If he is not employed, the
    /// slots are empty and nothing can be tapped.
    /// </summary>
    void Show()
    {
        var employee = DataStore.Character.GetCharacterList().Find(employee => employee.Id == _employeeId);
        foreach (var (button, (slot, _)) in _equipButtons.Zip(Slots))
        {
            // Null when he is not employed or no piece is found for the slot; the master row is
            // then not looked up either.
            var piece = employee is null ? null : _gear.Find(slot, Gear.WornBy(employee, slot));
            button.Show(piece, piece is null ? null : _gear.Tables.EquipMaster[piece.EquipId]);
            button.Name = $"{slot}";
            button.IsEnable = employee is not null && !_isFixed;
        }
        // Someone not employed is shown with the workers of class step 1.
        _workers.Show(employee?.CareerCount ?? 1, _recruits.LooksOf(_employeeId));
        _touch.IsActive = employee is not null && !_isFixed;
    }

    Task OpenEquipDialog(ItemType slot) => Change(employee => new SelectEquipDialog(_gear, employee, slot));

    Task OpenWorkerDialog() => Change(employee => new SelectMemberDialog(_recruits, employee));

    /// <summary>
    /// Opens a dialog for the employee as he is now, and afterwards redraws both sides, whether or
    /// not something was chosen.
    /// </summary>
    async Task Change(Func<UserCharacterData, DialogBase> dialog)
    {
        // Relies on Show having disabled buttons and touch area when the employee was not found.
        var employee = DataStore.Character.GetCharacterList().Find(employee => employee.Id == _employeeId)!;
        await Director.I.Dialog.ShowDialog(dialog(employee), this);
        Show();
        Changed?.Invoke();
    }
}

/// <summary>The back: personal details.</summary>
/// <param name="isKnown">Whether there is a photograph of him; otherwise a silhouette is shown.</param>
[NothingLeadsHere]
sealed class StaffCardBack(Recruits recruits, int employeeId, bool isKnown) : Node
{
    /// <summary>
    /// The first line begins at 246, just below the photograph, which ends at 234.
    /// </summary>
    const float First = 246, LineTall = 46;

    static readonly SKColor Quiet = Palette.Shade(Palette.Stone, .25f);

    /// <summary>
    /// Top of the next free line. Show resets it and Line moves it down, so the order of the calls
    /// is the order on the card.
    /// </summary>
    float _y;

    /// <summary>
    /// Removes everything and writes it again, so it can be called any number of times.
    /// </summary>
    public void Show()
    {
        DestroyChildren();
        _y = First;
        var tables = recruits.Tables;
        // Someone not yet hired is described as he would start, at level 1 and step 1. His hire
        // date stays 0, which leaves out that line below.
        var employee = DataStore.Character.GetCharacterList().Find(employee => employee.Id == employeeId)
            ?? new UserCharacterData { Id = employeeId, Level = 1, CareerCount = 1, SkillLv = 1 };
        // Without a row for his class step there is nothing to describe, and the card stays blank.
        if (tables.ClassOf(employee) is not { } step)
            return;
        int id = employee.Id;
        var skill = tables.SkillMaster[step.SkillID];
        var photo = Add(new EmployeePhoto { Bounds = new(36, 26, 212, 234) });
        if (isKnown)
            photo.Show(id, step.Rarity, isHappy: true);
        else
            photo.ShowOutline(tables.CharacterProfileMaster[id].IconSilhouette);
        this.Write(Localization.GetText(LocalizeSheet.CharaNickName, id) ?? "", new SKRect(236, 26, 540, 60),
            new(23) { Wraps = false, Colour = Palette.Green });
        this.Write(Localization.GetText(LocalizeSheet.CharaName, id) ?? "", new SKRect(236, 60, 540, 110),
            new(36, FontWeight.Black) { Wraps = false });
        this.Write(string.Format(ScriptLocalization.Office.Employee_Rank, employee.Level), new SKRect(236, 116, 540, 162),
            Lettering.Number with { Size = 34 });
        // The level of the next step is the limit of the present one; at the last step there is no
        // such line.
        if (tables.NextClass(employee) is { } next)
            this.Write(string.Format(ScriptLocalization.Office.EmployeeDetail_8, next.ClassLevel), new SKRect(236, 164, 540, 200),
                new(22) { Wraps = false, Colour = Quiet });
        Line(ScriptLocalization.Office.EmployeeDetail_9, Localization.GetText(LocalizeSheet.CharaClass, id, employee.CareerCount) ?? "");
        Line(ScriptLocalization.Office.EmployeeDetail_10, $"{Define.GetHp(step, employee.Level):N0}");
        Line(ScriptLocalization.Office.EmployeeDetail_11, $"{Define.GetAttack(step, employee.Level):N0}");
        if (recruits.AdvantageOf(id) is { } best)
            Line(ScriptLocalization.Office.EmployeeDetail_4,
                string.Format(ScriptLocalization.Office.EmployeeDetail_5, Define.Word(best.EnemyType), Define.Word(TargetParameter.Attack))
                + " " + string.Format(ScriptLocalization.Office.EmployeeDetail_20, best.Value));
        if (employee.HireDate > 0)
        {
            var (year, month) = Define.GetLoadHireDate(employee.HireDate);
            Line(ScriptLocalization.Office.EmployeeDetail_1, string.Format(ScriptLocalization.Office.EmployeeDetail_2, year, month));
        }
        // Sign and skill type are placed before Line is called, while _y is still the top of the
        // skill's line. The type goes one line lower, to the left of the small print.
        Add(new CategorySign(534, _y + 28, 40, skill.Category));
        this.Write(string.Format(ScriptLocalization.Office.EmployeeDetail_14, Define.Word("SkillType", (int)skill.Category)),
            new SKRect(36, _y + LineTall, 190, _y + LineTall + 36), new(21) { Wraps = false, Colour = Quiet });
        Line(ScriptLocalization.Office.EmployeeDetail_13,
            string.Format(ScriptLocalization.Office.EmployeeDetail_15, skill.GetName(), employee.SkillLv),
            Localization.GetText(LocalizeSheet.SkillDetail, (int)skill.Id, employee.SkillLv));
        // With an empty text the small print starts beside the name instead of below it.
        Line(ScriptLocalization.Office.EmployeeDetail_3, "", Localization.GetText(LocalizeSheet.CharaDetail, id));
    }

    /// <param name="more">Small print below it.</param>
    void Line(string name, string text, string? more = null)
    {
        // The name does not move _y, so that text or small print comes beside it.
        this.Write(name, new SKRect(36, _y, 190, _y + LineTall), new(22) { Wraps = false, Colour = Quiet });
        if (text != "")
        {
            // With small print the text ends at 506 instead of 530, which keeps it clear of the
            // category sign centred at 534.
            this.Write(text, new SKRect(196, _y, more is null ? 530 : 506, _y + LineTall), new(26, FontWeight.Black) { Wraps = false });
            _y += LineTall;
        }
        if (more is not null)
        {
            this.Write(more, new SKRect(196, _y, 530, _y + 76), new(21) { MinSize = 15 });
            _y += 82;
        }
        Add(new Dots { Bounds = new(36, _y, 530, _y + 4) });
        // An entry takes 52 with text alone, 134 with text and small print, and 88 with small
        // print alone. With both optional lines the card holds five plain entries, the skill and
        // the description: 246 + 5 × 52 + 134 + 88 = 728, which just fits the height of 742.
        _y += 6;
    }
}
