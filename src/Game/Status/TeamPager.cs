namespace Q8206.OfficeTop;

/// <summary>The four teams, a page each, 640 × 540. The team in view is the one for the next trip.</summary>
public sealed class TeamPager : Pager
{
    /// <param name="isViewMinusIcon">Whether members can be taken out of their teams here.</param>
    public TeamPager(bool isViewMinusIcon) : base(Define.OrganizationMaxGroup, 436, Palette.Blue) => OrganizationGroups =
    [
        .. Enumerable.Range(0, Define.OrganizationMaxGroup).Select(index => AddPage(new OrganizationScrollGroup(index, isViewMinusIcon))),
    ];

    public IReadOnlyList<OrganizationScrollGroup> OrganizationGroups { get; }

    /// <summary>Shows the teams as they are now, the one that was chosen last in view.</summary>
    public void UpdateGroup(Teams teams)
    {
        foreach (var group in OrganizationGroups)
            group.UpdateGroup(teams);
        Open(DataStore.Character.GetDeckIndex());
    }

    protected override string TitleOf(int index) =>
        Localization.GetText(LocalizeSheet.Office, "Status_OrganizationGroupTitle", index + 1) ?? "";

    protected override void Keep(int index) => DataStore.Character.SetDeckIndex(index);
}
