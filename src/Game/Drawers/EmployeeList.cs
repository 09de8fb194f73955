/*
 * Shows the staff as a scrolling register in which employees are raised, promoted or looked up in
 * detail. EmployeeList sorts the staff into a list of ids, EmployeeScroll turns an index into an
 * id and fills an EmployeeItem with that employee, and the item's buttons call back through the
 * scroll to the page. Page, scroll and rows share one Personnel, which holds the money and the
 * prices. After a purchase the page therefore only asks the scroll to fill its rows again.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>The staff register. Somebody who reaches a new level keeps his place in the list, which is sorted only when a tab is chosen.</summary>
[NothingLeadsHere]
public sealed class EmployeeList : DrawerPage
{
    const float MoneyTime = 1.5f;

    /// <summary>How each tab sorts. The last one is for cost, but since nobody costs anything it keeps the stored order.</summary>
    static readonly Func<IEnumerable<UserCharacterData>, IEnumerable<UserCharacterData>>[] Orders =
    [
        static staff => staff.OrderBy(employee => employee.HireDate),
        static staff => staff.OrderByDescending(employee => employee.Level),
        static staff => staff,
    ];

    readonly Recruits _recruits;
    readonly Personnel _staff;
    readonly HeaderManager _header;
    readonly EmployeeScroll _list;

    public EmployeeList(Recruits recruits, HeaderManager header) : base(ScriptLocalization.Office.Employee_Title, Palette.Green, hasTabs: true)
    {
        (_recruits, _header) = (recruits, header);
        _staff = new(recruits.Tables) { IsPromotionFree = true };
        _list = Body.Add(new EmployeeScroll(_staff)
        {
            Anchors = (new(0, 0), new(1, 1)), Size = new(0, -3),
            LevelUpCallback = LevelUp, CareerUpCallback = id => Promote(id).Forget(), DetailCallback = id => ShowDetail(id).Forget(),
        });
        // The number of a tab is the index into Orders, so the titles have to stand in the same
        // order as the functions there.
        AddTabs(ChangeSort, ScriptLocalization.Office.Employee_HiringOrder, ScriptLocalization.Office.Employee_StrengthOrder,
            ScriptLocalization.Office.Employee_CostOrder);
        ChangeSort(0);
    }

    /// <summary>
    /// The tab must be a valid index of Orders. Both sorts are stable: levels 5, 9, 5 become 9, 5,
    /// 5, with the two fives still in stored order.
    /// </summary>
    public static IEnumerable<UserCharacterData> Sorted(IEnumerable<UserCharacterData> staff, int tab) => Orders[tab](staff);

    /// <summary>
    /// Leaves out employees the tables do not know, because a row relies on finding a class for its
    /// employee. Only ids are handed on, so rows look up the current data when they are filled.
    /// </summary>
    void ChangeSort(int tab) => _list.UpdateData([.. Sorted(_staff.Employees, tab).Where(_staff.Tables.Knows).Select(employee => employee.Id)]);

    void LevelUp(EmployeeItem item)
    {
        // Read ahead of the purchase, since the header's animation needs the amount before and
        // after it.
        long before = _staff.Money;
        if (!_staff.LevelUp(item.EmployeeId))
            return;
        Director.I.Sound.PlaySe(SeDefine.IndicateGachaRareIcon);
        item.Celebrate();
        _header.SetMoneyAnimation(before, _staff.Money, MoneyTime);
        // Every purchase changes the money, and with it whether other rows can afford theirs, so
        // more than the tapped row has to be filled again.
        _list.ResetInfo();
    }

    async Task Promote(int id)
    {
        // The id comes from a row of the register, so the employee is expected to be there.
        var employee = _staff.Employees.Find(employee => employee.Id == id)!;
        if (!await CareerUpDialog.Promote(_staff, employee, this))
            return;
        // Done before the result is shown, so the register behind that dialog is already up to
        // date.
        _list.ResetInfo();
        await Director.I.Dialog.ShowDialog(new CareerUpResultDialog(_staff.Tables, employee), this);
    }

    Task ShowDetail(int id) => Director.I.Dialog.ShowDialog(new EmployeeDialog(_recruits, id), this);
}

/// <summary>The list of all employees, with a row for each.</summary>
[NothingLeadsHere]
public sealed class EmployeeScroll : CommonInfiniteScroll<EmployeeItem>
{
    readonly Personnel _staff;
    /// <summary>
    /// The order of the rows: index in the scroll to employee id.
    /// </summary>
    IReadOnlyList<int> _ids = [];

    public EmployeeScroll(Personnel staff) : base(static () => new EmployeeItem())
    {
        _staff = staff;
        CellSize = new(604, 116);
        Spacing = new(0, 12);
        Padding = new(0, 14, 0, 16);
    }

    public Action<EmployeeItem>? LevelUpCallback { get; init; }
    public Action<int>? CareerUpCallback { get; init; }
    public Action<int>? DetailCallback { get; init; }

    public void UpdateData(IReadOnlyList<int> ids)
    {
        // Has to be set before InitScroll, because InfoChange looks up the ids of the new list by
        // index.
        _ids = ids;
        InitScroll(ids.Count);
    }

    protected override void InfoChange(EmployeeItem item, int index) =>
        item.Show(_staff, _staff.Employees.Find(employee => employee.Id == _ids[index])!, this);
}

/// <summary>A line of the register, 604 × 116: an employee, his strength, and the button that raises his level.</summary>
[NothingLeadsHere]
public sealed class EmployeeItem : Node
{
    readonly LevelUpEffect _effect;
    readonly Photo _photoImage;
    readonly RaritySign _rarity;
    readonly Label _classText, _nameText, _levelText, _hpText, _attackText;
    readonly CommonButton _powerUpButton, _careerUpButton;
    /// <summary>
    /// Null until the first Show; until then the buttons do nothing.
    /// </summary>
    EmployeeScroll? _list;

    public EmployeeItem()
    {
        Size = new(604, 116);
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 12, 1, Palette.Paper, drop: 4))).Fill();
        // The effect was made for a photograph more than twice as large.
        Node Small() => new() { Position = new(53, 58), Scale = new(.42f) };
        // The effect has two nodes with the same place and scale. Its own is added before the
        // photograph, and this one after the photograph and the rarity sign, so the effect can
        // have parts on either side of them.
        var front = Small();
        _effect = Add(Small()).Add(new LevelUpEffect { Front = front });
        _photoImage = Add(new Photo { Bounds = new(10, 10, 96, 106) });
        _rarity = Add(new RaritySign(16, 96, 34));
        Add(front);
        _classText = this.Write("", new SKRect(108, 6, 362, 34), new(20) { Wraps = false, Colour = Palette.Green });
        _nameText = this.Write("", new SKRect(108, 32, 362, 70), new(27, FontWeight.Black) { Wraps = false });
        _levelText = Number(108, 82);
        this.Icon("hp", 176, 76, 28);
        _hpText = Number(206, 76);
        this.Icon("attack", 286, 76, 28);
        _attackText = Number(315, 54);
        _powerUpButton = Raise(ScriptLocalization.Office.Employee_PowerUp, Palette.Green);
        _powerUpButton.BackImage.PriceIcon = "funds";
        _powerUpButton.SetSE(SeDefine.ButtonOKSmall);
        // The handlers are set once, yet a row can be given another employee. They therefore read
        // the list and the id at the moment of the click.
        _powerUpButton.SetClick(() => _list?.LevelUpCallback?.Invoke(this));
        _careerUpButton = Raise(ScriptLocalization.Office.Employee_RankUp, Palette.Orange);
        _careerUpButton.SetClick(() => _list?.CareerUpCallback?.Invoke(EmployeeId));
        DetailButton = Add(new LabelButton(ScriptLocalization.Office.Employee_Detail) { Bounds = new(498, 18, 596, 100) });
        DetailButton.BackImage.FontSize = 23;
        DetailButton.SetClick(() => _list?.DetailCallback?.Invoke(EmployeeId));
    }

    public int EmployeeId { get; private set; }

    public CommonButton DetailButton { get; }

    Label Number(float x, float width) => this.Write("", new SKRect(x, 72, x + width, 108), Lettering.Number with { Size = 22 });

    /// <summary>
    /// Both buttons made here take up the same place; Show activates exactly one of them.
    /// </summary>
    CommonButton Raise(string text, SKColor colour)
    {
        var button = Add(new StampButton(text) { Bounds = new(372, 16, 492, 102) });
        button.SetColor(colour);
        button.BackImage.FontSize = 22;
        return button;
    }

    /// <summary>
    /// Fills the row completely, so nothing remains of the employee it showed before.
    /// </summary>
    internal void Show(Personnel staff, UserCharacterData employee, EmployeeScroll list)
    {
        var step = staff.Tables.ClassOf(employee)!;
        (_list, EmployeeId) = (list, employee.Id);
        Name = $"Employee{employee.Id}";
        _powerUpButton.Name = $"LevelUp{employee.Id}";
        _careerUpButton.Name = $"Promote{employee.Id}";
        DetailButton.Name = $"Detail{employee.Id}";
        _photoImage.ShowEmployee(employee.Id);
        _rarity.Rarity = step.Rarity;
        _classText.Text = Localization.GetText(LocalizeSheet.CharaClass, employee.Id, employee.CareerCount) ?? "";
        _nameText.Text = Localization.GetText(LocalizeSheet.CharaName, employee.Id) ?? "";
        _levelText.Text = string.Format(ScriptLocalization.Office.Employee_Rank, employee.Level);
        _hpText.Text = $"{Define.GetHp(step, employee.Level):N0}";
        _attackText.Text = $"{Define.GetAttack(step, employee.Level):N0}";

        // No level price means that no further level can be bought in this class, and the
        // promotion button takes over. It is enabled when there is a promotion price, for which 0
        // counts too; with null it shows the text for the maximum and is disabled.
        var price = staff.LevelPrice(employee);
        bool isDue = staff.PromotionPrice(employee) is not null;
        (_powerUpButton.IsActive, _careerUpButton.IsActive) = (price is not null, price is null);
        _powerUpButton.BackImage.Price = $"{price:N0}";
        // A price equal to the money is still enough. With a null price the comparison is false
        // and the price text empty, but then the button is hidden anyway.
        _powerUpButton.IsEnable = price <= staff.Money;
        _careerUpButton.Text = isDue ? ScriptLocalization.Office.Employee_RankUp : ScriptLocalization.Office.Employee_MaxButton;
        _careerUpButton.IsEnable = isDue;
    }

    /// <summary>Shows that he has reached a new level.</summary>
    public void Celebrate()
    {
        _effect.Burst();
        Tween.PunchScale(_photoImage, new(.07f), .3f, vibrato: 3, elasticity: 0);
    }
}
