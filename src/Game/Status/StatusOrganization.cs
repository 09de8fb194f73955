namespace Q8206.OfficeTop;

/// <summary>
/// The page of teams: one team above, and all employees below. A tap adds somebody to the team or removes him; holding him down opens his file.
/// </summary>
public sealed class StatusOrganization : Node
{
    readonly TeamPager _pager;
    readonly OrganizationScroll _organizationScroll;
    readonly Teams _teams;
    readonly Bubble _hint;
    readonly Drawn _minus;

    /// <summary>Called with the id of an employee whose photograph is held down.</summary>
    public Action<int>? ChangeEmployeeCallback { get; init; }

    public CommonButton AutoSelectButton { get; }

    /// <inheritdoc cref="OrganizationScroll.GetSelectStateRect"/>
    public ButtonBase? GetSelectStateRect(int id) => _organizationScroll.GetSelectStateRect(id);

    /// <inheritdoc cref="StoredChanges{T}.Save"/>
    public void SaveDeck_Tutorial() => _teams.Save();

    public StatusOrganization(HomeTables tables)
    {
        Fill();
        _teams = new(tables);
        _pager = Add(new TeamPager(isViewMinusIcon: true) { Changed = MarkMembers });
        _hint = Add(new Bubble("", BubbleTail.Down, .12f, size: 28) { Bounds = new(18, 530, 418, 610) });
        _minus = _hint.Add(new Drawn(MinusButton.DrawSign) { Bounds = SKRect.Create(0, 21, 38, 38) });
        AutoSelectButton = Add(new LabelButton(ScriptLocalization.Office.Locker_AutoSelect) { Name = "Auto", Bounds = new(430, 538, 618, 608) });
        AutoSelectButton.BackImage.Icon = "auto";
        AutoSelectButton.SetClick(AutoSelect);

        _organizationScroll = OrganizationScroll.AddBelow(this, 622);
        _organizationScroll.SelectButtonCallback = UpdateDeckId;
        _organizationScroll.SelectLongPressCallback = id => ChangeEmployeeCallback?.Invoke(id);
        foreach (var icon in _pager.OrganizationGroups.SelectMany(group => group.Icons))
        {
            icon.RemoveSelectButton!.SetClick(() => UpdateDeckId(icon.EmployeeId));
            icon.SetLongPressCallback(() =>
            {
                if (icon.EmployeeId > 0)
                    ChangeEmployeeCallback?.Invoke(icon.EmployeeId);
            });
        }
    }

    /// <summary>To be called when employees or teams may have changed elsewhere.</summary>
    public void UpdateOrganization()
    {
        _teams.Update();
        _pager.UpdateGroup(_teams);
        _organizationScroll.UpdateData(OrganizationSelectData.Of(_teams, _pager.Index));
    }

    void MarkMembers()
    {
        _organizationScroll.UpdateSelect(OrganizationSelectData.Of(_teams, _pager.Index));
        // Nobody else gets into a full team, so there the hint tells how to make room.
        _minus.IsActive = _teams.IsFull(_pager.Index);
        _hint.Label.Text = _minus.IsActive ? ScreenWord.Home.TakeOutFirst : ScriptLocalization.Office.Status_OrganizationIcon;
        _minus.X = _hint.Label.X + _hint.Label.Measure().X + 14;
    }

    /// <summary>Adds somebody to the team in view, or removes him. Nothing happens if the team is full.</summary>
    void UpdateDeckId(int id)
    {
        if (!_teams.UpdateDeckId(_pager.Index, id))
            return;
        Director.I.Sound.PlaySe(_teams.NumberOf(_pager.Index, id) > 0 ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        ShowTeam();
    }

    void ShowTeam()
    {
        _pager.OrganizationGroups[_pager.Index].UpdateGroup(_teams);
        MarkMembers();
    }

    async Task AutoSelect()
    {
        var dialog = new AutoSelectDialog();
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (dialog.Chosen is OfficeTop.AutoSelect.None)
            return;
        _teams.UpdateAutoSelect(_pager.Index, dialog.Chosen);
        ShowTeam();
    }
}
