/*
 * Covers a recruit's way from joining to getting a place with an employee. SelectMemberDialog
 * opens WorkerDetailDialog with its employee, waits until it closes and then draws itself again,
 * since a place may have been filled or emptied there. WorkerJoinCompanyDialog opens the same
 * details without an employee, which leaves out the button for assigning. The changes themselves
 * are made by the shared Recruits object, so the dialogs hold no copy of who works for whom.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>Announces somebody who has just been recruited.</summary>
[NothingLeadsHere]
public sealed class WorkerJoinCompanyDialog : MomentDialog
{
    /// <summary>
    /// Kept for Play, which lets the burst start from the photograph.
    /// </summary>
    readonly Node _photo;

    public WorkerJoinCompanyDialog(Recruits recruits, UserWorkerData worker)
    {
        int rarity = recruits.AbilityOf(worker).Rarity;
        Card.Add(new Ribbon(Define.Word("WorkerRarity", rarity), WorkerItem.GetRarityColor(rarity)) { Bounds = new(36, 250, 604, 336) });
        Card.Add(new Drawn(new(70, 364, 570, 880), static (sketch, box) =>
        {
            sketch.Piece(box, 18, 1, Palette.Card, shade: 6, drop: 8);
            sketch.Fill("X250 190 180 140 16", Define.RarityStarOneColor);
        }));
        _photo = Card.Add(recruits.Photograph(worker));
        _photo.Bounds = new(230, 450, 410, 646);
        Card.Add(new RaritySign(240, 636, 64, rarity));
        Card.Write(string.Format(ScriptLocalization.Office.JoinCompany_Name, recruits.NameOf(worker)), new SKRect(90, 700, 550, 776),
            Lettering.Heading with { Size = 30 });
        Card.Add(new LabelButton(ScriptLocalization.Office.Employee_Detail) { Name = "Detail", Bounds = new(210, 784, 430, 862) })
            .SetClick(() => Director.I.Dialog.ShowDialog(new WorkerDetailDialog(recruits, worker), this));
    }

    protected override void Play(Sequence moment)
    {
        Director.I.Sound.PlaySe(SeDefine.JoinWorker);
        Chads.Burst(_photo, 48);
        Chads.Rain();
    }
}

/// <summary>Who a recruit is. While an employee's places are being filled, the recruit can also be given to him or taken away again.</summary>
[NothingLeadsHere]
public sealed class WorkerDetailDialog : DialogBase
{
    /// <param name="employee">The employee whose places are being filled; null to only show the recruit.</param>
    public WorkerDetailDialog(Recruits recruits, UserWorkerData worker, UserCharacterData? employee = null)
        : base(new DialogCard(new(50, 220, 590, employee is null ? 690 : 900), recruits.NameOf(worker), tape: Palette.Plum))
    {
        var ability = recruits.AbilityOf(worker);
        // Null if the recruit works for nobody. The level, the growth values and the leader's
        // section below all depend on it.
        var boss = DataStore.Character.GetCharacterList().Find(one => one.Id == recruits.BossOf(worker.Id));
        Card.Add(recruits.Photograph(worker)).Bounds = new(40, 62, 210, 246);
        Card.Add(new RaritySign(50, 236, 60, ability.Rarity));
        Card.Write(Define.Word("WorkerRarity", ability.Rarity), new SKRect(236, 60, 510, 104),
            new(32, FontWeight.Black) { Wraps = false });
        Card.Write(Define.Word("Personality", (int)worker.Personality), new SKRect(236, 104, 420, 140),
            new(24) { Wraps = false, Colour = Palette.Green });
        if (boss is not null) // workers have the same level as their employee
            Card.Write(string.Format(ScriptLocalization.Office.WorkerDetail_Rank, boss.Level), new SKRect(420, 100, 510, 140),
                Lettering.Number with { Size = 25, Align = Align.Right });
        float y = 146;
        // Take comes before Where, so only the first two advantages count, even if one of them is
        // None. A skipped one uses no row, because y moves on only after drawing: None and then
        // Slime puts Slime at 146, two real ones stand at 146 and 192.
        foreach (var advantage in ability.Advantages.Take(2).Where(static advantage => advantage.EnemyType is not EnemyType.None))
        {
            Card.Icon(EnemyTypeIcons.IconOf(advantage.EnemyType), 234, y, 44);
            string damage = string.Format(ScriptLocalization.Office.WorkerDetail_Damage,
                Define.Word(advantage.EnemyType), Define.Word(TargetParameter.Attack));
            // The cast cuts off decimals: 12.7 is shown as 12.
            Card.Write($"{damage} {string.Format(ScriptLocalization.Common.Status_PlusPercent, (int)advantage.Value)}",
                new SKRect(284, y, 514, y + 44), new(24, FontWeight.Black) { Wraps = false });
            y += 46;
        }
        // Without a boss the product is null, and Line then leaves out the bonus. With UpHp 5 and
        // a boss of level 10, the bonus is 50 and stands beside the base value, not added to it.
        Line(268, "hp", ScriptLocalization.Office.EmployeeDetail_10, ability.BaseHp, ability.UpHp * boss?.Level);
        Line(326, "attack", ScriptLocalization.Office.EmployeeDetail_11, ability.BaseAttack, ability.UpAttack * boss?.Level);
        // Shown as ten times the table's value, with decimals cut off: 1.25 becomes 12. Speed has
        // no bonus from the level.
        Line(384, "speed", ScriptLocalization.Office.EmployeeDetail_12, (int)(ability.BaseMoveSpeed * 10), null);
        if (boss is not null)
        {
            Card.Add(new Photo { Bounds = new(44, 456, 112, 530) }).ShowEmployee(boss.Id);
            Card.Write(ScriptLocalization.Office.WorkerDetail_Leader, new SKRect(128, 456, 500, 488), new(21) { Colour = Palette.Green });
            string level = string.Format(ScriptLocalization.Common.Status_Rank, boss.Level);
            Card.Write($"{Localization.GetText(LocalizeSheet.CharaName, boss.Id)}  {level}", new SKRect(128, 488, 500, 530),
                new(27, FontWeight.Black) { Wraps = false });
        }
        // Everything below is for filling places; without an employee the details can only be
        // read.
        if (employee is null)
            return;
        // False if there is no boss, and also if the boss is a different employee; in both cases
        // the button tries to add the recruit.
        bool isMember = boss?.Id == employee.Id;
        Card.Add(new StampButton(isMember ? ScriptLocalization.Office.WorkerDetail_Remove : ScriptLocalization.Office.WorkerDetail_Equip)
        {
            Name = "Assign", Bounds = new(150, 562, 390, 650),
        }).SetClick(() =>
        {
            if (isMember)
                recruits.Remove(worker.Id);
            else if (!recruits.Add(employee, worker.Id))
            {
                // Add returned false, so the player gets a warning and the details stay open. Only
                // a successful change reaches CloseDialog.
                Director.I.Dialog.OpenDialog(ScriptLocalization.Office.WorkerDetail_EquipWarningTitle,
                    ScriptLocalization.Office.WorkerDetail_EquipWarningBody);
                return;
            }
            CloseDialog();
        });
    }

    /// <summary>
    /// Draws one row of the values: dots beneath, then icon, name and number, and the bonus in
    /// green unless more is null. The row's parts are all placed from y.
    /// </summary>
    void Line(float y, string icon, string name, int value, int? more)
    {
        Card.Add(new Dots { Bounds = new(40, y + 50, 500, y + 54) });
        Card.Icon(icon, 40, y, 44);
        Card.Write(name, new SKRect(96, y, 230, y + 46), new(24) { Wraps = false });
        Card.Write($"{value:N0}", new SKRect(230, y, 350, y + 46), Lettering.Number with { Align = Align.Right });
        if (more is not null)
            Card.Write(string.Format(ScriptLocalization.Common.Status_PlusValue, more), new SKRect(366, y, 500, y + 46),
                Lettering.Number with { Size = 25, Colour = Palette.Green });
    }
}

/// <summary>
/// An employee's places above all recruits. A tap opens a recruit's details, where he can be given one of the places or taken out of it.
/// </summary>
[NothingLeadsHere]
public sealed class SelectMemberDialog : DialogBase
{
    /// <summary>
    /// Used for both the row of photographs and the touch areas over it, so that the two stay
    /// aligned. The gap between places is 14.
    /// </summary>
    const float PlaceSize = 94, PlaceStep = 108;

    readonly Recruits _recruits;
    readonly UserCharacterData _employee;
    readonly WorkerRow _selectMembers;
    readonly TouchArea[] _members;
    readonly SortButton _sortButton;
    readonly WorkerScroll _selectWorkerScroll;

    public SelectMemberDialog(Recruits recruits, UserCharacterData employee)
        : base(new DialogCard(new(16, 120, 624, 1040), ScriptLocalization.Office.EmployeeDetail_17, tape: Palette.Plum))
    {
        (_recruits, _employee) = (recruits, employee);
        _selectMembers = Card.Add(new WorkerRow(PlaceSize, PlaceStep) { Position = new(41, 66) });
        _members =
        [
            .. Enumerable.Range(0, Define.MaxWorkerEachCharacter).Select(i =>
            {
                var area = _selectMembers.Add(new TouchArea { Name = $"Member{i + 1}", Bounds = SKRect.Create(i * PlaceStep, 0, PlaceSize, PlaceSize) });
                // The member is looked up at the moment of the tap, not when the area is made, so
                // it is whoever holds place i by then. Show switches off areas without a member,
                // which keeps i within the list.
                area.Tapped += () => OpenWorkerDetailDialog(_recruits.MembersOf(_employee.Id)[i]).Forget();
                return area;
            }),
        ];
        Card.Write(ScriptLocalization.Office.EmployeeDetail_27, new SKRect(30, 168, 578, 204), Lettering.Word with { Size = 22 });
        _sortButton = Card.Add(new SortButton(UpdateWorkerScroll) { Bounds = new(178, 208, 298, 296) });
        var auto = Card.Add(new IconButton("auto", ScriptLocalization.Office.Locker_AutoSelect) { Name = "Auto", Bounds = new(310, 208, 430, 296) });
        auto.SetClick(ChangeAutoSelect);
        _selectWorkerScroll = Card.Add(new WorkerScroll(recruits)
        {
            IsForMembers = true, OnCard = new(4, 300, 604, 906), TouchCallback = item => OpenWorkerDetailDialog(item.ItemId).Forget(),
        });
        // Fills the list first; Show then refreshes it together with the places.
        UpdateWorkerScroll();
        Show();
    }

    /// <summary>
    /// Also called by the sort button after each tap. It takes the recruits afresh and sorts by the
    /// rarity that AbilityOf gives, as the recruit's own data is not asked for it.
    /// </summary>
    void UpdateWorkerScroll() =>
        _selectWorkerScroll.UpdateWorker(_sortButton.Sort(_recruits.Workers, worker => _recruits.AbilityOf(worker).Rarity));

    /// <summary>
    /// Brings the places, their touch areas and the list up to date with Recruits. To be called
    /// after each change of members, because that also changes who is grey in the list.
    /// </summary>
    void Show()
    {
        _selectMembers.Show(_employee.CareerCount, _recruits.LooksOf(_employee.Id));
        // With two members, areas 0 and 1 can be tapped and the rest are off.
        foreach (var (i, area) in _members.Index())
            area.IsActive = i < _recruits.MembersOf(_employee.Id).Count;
        _selectWorkerScroll.ResetInfo();
    }

    async Task OpenWorkerDetailDialog(int id)
    {
        // The id must belong to a known recruit, as the result of Find is used without a null
        // check. Ids come from the employee's members or from an item in the list.
        await Director.I.Dialog.ShowDialog(new WorkerDetailDialog(_recruits, _recruits.Find(id)!, _employee), this);
        // Runs however the details were closed; without a change it just draws the same state
        // again.
        Show();
    }

    async Task ChangeAutoSelect()
    {
        var dialog = new AutoSelectDialog();
        await Director.I.Dialog.ShowDialog(dialog, this);
        // None means that no way of choosing was picked, so the members stay as they are.
        if (dialog.Chosen is AutoSelect.None)
            return;
        _recruits.UpdateAutoSelect(_employee, dialog.Chosen);
        Show();
    }
}

/// <summary>
/// Gives the dialogs one way to make a recruit's photograph. The caller adds it to a card and sets
/// its Bounds.
/// </summary>
[NothingLeadsHere]
static class Photographs
{
    /// <summary>A recruit's photograph, held by a strip of tape.</summary>
    public static Photo Photograph(this Recruits recruits, UserWorkerData worker)
    {
        var photo = new Photo { HasTape = true };
        photo.ShowWorker(worker.Id, recruits.IconOf(worker));
        return photo;
    }
}
