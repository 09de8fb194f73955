namespace Q8206.OfficeTop;

/// <summary>What the list of employees shows of one of them.</summary>
/// <param name="SelectNumber">His place in the team that is shown; 0 if he is not in it.</param>
public sealed record OrganizationSelectData(int Id, int Level, int Rarity, SkillCategory SkillType, int SelectNumber = 0)
{
    /// <summary>Whether his file is open.</summary>
    public bool IsChosen { get; init; }

    /// <summary>Whether there is something to do for him, which a badge tells.</summary>
    public bool HasBadge { get; init; }

    /// <summary>The race against which he is strong, where that is shown.</summary>
    public EnemyType Race { get; init; }

    public static List<OrganizationSelectData> Of(Teams teams, int team) =>
    [
        .. from employee in teams.Employees
           let step = teams.Tables.ClassOf(employee)
           select new OrganizationSelectData(employee.Id, employee.Level, step.Rarity, teams.Tables.SkillMaster[step.SkillID].Category,
               teams.NumberOf(team, employee.Id)),
    ];
}

/// <summary>The photographs of all employees, five in a row, 618 wide with room for a scroll bar beside it.</summary>
public sealed class OrganizationScroll : CommonInfiniteScroll<OrganizationScrollIconSmall>
{
    IReadOnlyList<OrganizationSelectData> _selectDatas = [];

    public OrganizationScroll() : base(static () => new OrganizationScrollIconSmall())
    {
        CellSize = new(106, 126);
        Spacing = new(11, 12);
        Padding = new(0, 16, 0, 16);
    }

    /// <summary>Adds the list to a page of the folder, whose rest it fills, with a scroll bar beside it.</summary>
    public static OrganizationScroll AddBelow(Node page, float top)
    {
        var tray = page.Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.Ink.WithAlpha(26)))
        {
            Anchors = (new(0, 0), new(1, 1)), Position = new(0, top), Size = new(0, -top),
        });
        var scroll = tray.Add(new OrganizationScroll { Anchors = (new(0, 0), new(1, 1)), Size = new(-22, 0) });
        tray.Add(new ScrollBar(scroll) { Anchors = (new(1, 0), new(1, 1)), Size = new(20, -24), Position = new(-30, 12) });
        return scroll;
    }

    /// <summary>Called with the id of an employee whose photograph is tapped, or held down.</summary>
    public Action<int>? SelectButtonCallback { get; set; }
    public Action<int>? SelectLongPressCallback { get; set; }

    /// <summary>The photograph of an employee; null while it is not in view.</summary>
    public OrganizationScrollIconSmall? GetSelectStateRect(int id) => itemList.Find(icon => icon.EmployeeId == id);

    /// <summary>Shows other employees, beginning at the top of the list.</summary>
    public void UpdateData(IReadOnlyList<OrganizationSelectData> datas)
    {
        _selectDatas = datas;
        InitScroll(datas.Count);
    }

    /// <summary>Shows the same employees with other marks.</summary>
    public void UpdateSelect(IReadOnlyList<OrganizationSelectData> datas)
    {
        _selectDatas = datas;
        ResetInfo();
    }

    protected override void InfoChange(OrganizationScrollIconSmall item, int index) => item.Show(_selectDatas[index], this);
}

/// <summary>A small photograph, 106 × 126. Members of the team in view carry their number.</summary>
public sealed class OrganizationScrollIconSmall : SheetButton
{
    readonly Photo _icon;
    readonly Label _levelText, _selectNumberText;
    readonly RaritySign _rarity;
    readonly CategorySign _skill;
    readonly Image _enemyTypeIcon;
    readonly Node _selectRoot;
    readonly Badge _badge;
    OrganizationScroll? _list;
    bool _isChosen;

    public OrganizationScrollIconSmall() : base(new(106, 126))
    {
        IsSe = IsCover = false; // each screen has a sound of its own for it, and the next tap may follow at once
        _icon = Sheet.Add(new Photo { Bounds = new(8, 6, 98, 94) });
        _levelText = Sheet.Write("", new SKRect(4, 95, 102, 123), Lettering.Word with { Size = 23 });
        _rarity = Sheet.Add(new RaritySign(14, 14, 34));
        _skill = Sheet.Add(new CategorySign(92, 84, 28));
        _enemyTypeIcon = Sheet.Icon("race-slime", 2, 64, 34);
        _selectRoot = Sheet.Add(new Drawn(static (sketch, box) => sketch.Box(box, 12, Palette.Ink.WithAlpha(130))));
        _selectRoot.Fill(-2);
        _selectNumberText = _selectRoot.Write("", new SKRect(0, 18, 110, 104), Lettering.Word with { Size = 62, Colour = Palette.Card });
        _badge = Sheet.Add(new Badge());
        SetClick(() => _list?.SelectButtonCallback?.Invoke(EmployeeId));
        SetLongPressCallback(() => _list?.SelectLongPressCallback?.Invoke(EmployeeId));
    }

    public int EmployeeId { get; private set; }

    internal void Show(OrganizationSelectData data, OrganizationScroll list)
    {
        _list = list;
        EmployeeId = data.Id;
        Name = $"Employee{data.Id}";
        _icon.ShowEmployee(data.Id);
        _levelText.Text = string.Format(ScriptLocalization.Office.Employee_Level, data.Level);
        _levelText.Colour = Palette.IsDark(Rarity.Colour(data.Rarity)) ? Palette.Card : Palette.Ink;
        _rarity.Rarity = data.Rarity;
        _skill.Category = data.SkillType;
        EnemyTypeIcons.Show(_enemyTypeIcon, data.Race);
        _isChosen = data.IsChosen;
        _badge.IsActive = data.HasBadge;
        _selectRoot.IsActive = data.SelectNumber > 0;
        _selectNumberText.Text = $"{data.SelectNumber}";
        Sheet.Redraw();
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        if (_isChosen)
            sketch.Piece(SKRect.Inflate(box, 6, 6), 16, 1, Palette.Red, shade: 0);
        sketch.Piece(box, 12, EmployeeId, Rarity.Colour(_rarity.Rarity), shade: 0, drop: _isChosen ? 0 : 4 * Lift);
    }
}
