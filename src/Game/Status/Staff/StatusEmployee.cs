namespace Q8206.OfficeTop;

/// <summary>The page of employees: the file of one of them with everything that makes him stronger, and below it the photographs of all.</summary>
public sealed class StatusEmployee : Node
{
    const float MoneyTime = 1.5f;

    readonly Personnel _staff;
    readonly MoneyCounter _money;
    readonly EmployeeFile _file;
    readonly WorkerRow _workerItems;
    readonly WorkerCaptions _workerCaptions;
    readonly Label _totalLevelText;
    readonly OrganizationScroll _employeeScroll;

    /// <param name="last">The employee whose file was open the last time; with 0 it is the first one's.</param>
    public StatusEmployee(HomeTables tables, int last)
    {
        Fill();
        _staff = new(tables);
        Add(new TitleTape(150, 42, ScriptLocalization.Office.EmployeeDetail_18, size: 28, minWidth: 220));
        var funds = Add(new Pill("funds", "") { Bounds = new(424, 20, 620, 64) });
        _money = new(this, funds.Label, ScriptLocalization.Common.Header_Money, Define.MaxMoney);
        _file = Add(new EmployeeFile { Position = new(20, 84) });
        _file.LevelUpButton.SetClick(LevelUp);
        _file.ClassUpButton.SetClick(Promote);
        _file.InfoButton.SetClick(() => Show(new EmployeeDetailDialog(tables, Current)));
        _file.SkillButton.SetClick(() => Show(new EmployeeSkillDialog(tables.SkillMaster[tables.ClassOf(Current)!.SkillID], Current.SkillLv)));

        Add(new Panel(PanelKind.Ticket, Palette.Paper, drop: 5) { Bounds = new(20, 500, 620, 620) });
        const float place = 60, step = 81;
        _workerItems = Add(new WorkerRow(place, step) { Position = new(34 + (step - place) / 2, 511) });
        _workerCaptions = Add(new WorkerCaptions(step) { Position = new(34, 573) });
        ChangeWorkerButton = Add(new LabelButton(ScriptLocalization.Office.Status_EmployeeChangeWorker) { Name = "Workers", Bounds = new(446, 524, 602, 598) });
        ChangeWorkerButton.SetClick(ChangeWorkers);
        // Empty places have a plus on them, so players tap there, too.
        var seats = Add(new TouchArea { Name = "Seats", Bounds = _workerItems.Bounds });
        seats.Tapped += () => ChangeWorkers().Forget();

        this.Write(ScriptLocalization.Office.Status_EmployeeTotalLevel, new SKRect(28, 630, 298, 674), new(23) { Wraps = false });
        _totalLevelText = this.Write("", new SKRect(290, 630, 400, 674), Lettering.Number with { Size = 32 });
        Add(new LabelButton(ScriptLocalization.Office.Status_EmployeeLevelBoost) { Bounds = new(446, 626, 602, 680) })
            .SetClick(() => Show(new LevelBoostDialog(_staff.Employees)));

        _employeeScroll = OrganizationScroll.AddBelow(this, 688);
        _employeeScroll.SelectButtonCallback = id =>
        {
            Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
            ChangeCurrentId(id);
        };
        CurrentId = last > 0 ? last : _staff.Employees.Find(tables.Knows)?.Id ?? 0;
        LetsTouchesThrough = CurrentId == 0; // without any employee there is nothing to touch
    }

    public ButtonBase LevelUpButton => _file.LevelUpButton;
    public CommonButton ChangeWorkerButton { get; }

    /// <summary>The employee whose file is open.</summary>
    public int CurrentId { get; private set; }

    UserCharacterData Current => _staff.Employees.Find(employee => employee.Id == CurrentId)!;

    /// <summary>To be called when employees or funds may have changed elsewhere.</summary>
    public void UpdateData()
    {
        _money.Set(_staff.Money);
        _employeeScroll.UpdateData(Rows());
        UpdateView();
    }

    /// <summary>Opens another employee's file. A click that is still under way is dropped: it was meant for the former one.</summary>
    public void ChangeCurrentId(int id)
    {
        _file.LevelUpButton.DropClick();
        CurrentId = id;
        Refresh();
    }

    void Refresh()
    {
        UpdateView();
        if (IsShown)
            _employeeScroll.UpdateSelect(Rows());
    }

    List<OrganizationSelectData> Rows()
    {
        var (tables, staff) = (_staff.Tables, _staff.Employees.Where(_staff.Tables.Knows).ToDictionary(employee => employee.Id));
        return
        [
            .. from profile in tables.CharacterProfileMaster.Values
               where staff.ContainsKey(profile.Id)
               orderby profile.SortId
               let employee = staff[profile.Id]
               // The list shows rarity and skill as they were when somebody was hired.
               let first = tables.CharacterMaster.Values.First(step => step.Id == profile.Id)
               select new OrganizationSelectData(profile.Id, employee.Level, first.Rarity, tables.SkillMaster[first.SkillID].Category)
               {
                   IsChosen = profile.Id == CurrentId, HasBadge = Personnel.LacksWorker(employee),
               },
        ];
    }

    void UpdateView()
    {
        if (CurrentId == 0)
            return;
        var employee = Current;
        _file.Show(_staff, employee);
        _workerItems.Show(_staff.Tables, employee);
        _workerCaptions.Show(_staff.Tables, employee);
        ChangeWorkerButton.Badge.IsActive = Personnel.LacksWorker(employee);
        _totalLevelText.Text = string.Format(ScriptLocalization.Office.Status_EmployeeTotalLevelValue, _staff.Employees.Sum(one => one.Level));
    }

    static readonly int[] Climb = [12, -5, 0, 5, 7];

    void LevelUp()
    {
        long before = _staff.Money;
        if (!_staff.LevelUp(CurrentId))
            return;
        // Each level sounds a note of a short melody that repeats after five, so that a held button does not play the same note over and over.
        Director.I.Sound.PlaySe(SeDefine.IndicateGachaRareIcon, timeScale: MathF.Pow(2, Climb[Current.Level % Climb.Length] / 12f));
        _file.Celebrate();
        _money.Count(before, _staff.Money, MoneyTime);
        Refresh();
    }

    async Task Promote()
    {
        var (employee, before) = (Current, _staff.Money);
        if (!await CareerUpDialog.Promote(_staff, employee, this))
            return;
        _money.Count(before, _staff.Money, MoneyTime);
        Refresh();
        await Director.I.Dialog.ShowDialog(new CareerUpResultDialog(_staff.Tables, employee), this);
    }

    async Task ChangeWorkers()
    {
        await Director.I.Dialog.ShowDialog(new EmployeeWorkerDialog(_staff, CurrentId), this);
        Refresh();
    }

    Task Show(DialogBase dialog) => Director.I.Dialog.ShowDialog(dialog, this);

    /// <inheritdoc cref="StoredChanges{T}.Save"/>
    public void Save_Tutorial() => _staff.Save();

    protected override void OnDisable() => _money.Finish();
}
