namespace Q8206.OfficeTop;

/// <summary>The page of a team: five places side by side, 640 wide.</summary>
public sealed class OrganizationScrollGroup : Node
{
    readonly OrganizationScrollIcon[] _icons;

    /// <param name="index">The team.</param>
    /// <param name="isViewMinusIcon">Whether members can be taken out of the team here.</param>
    public OrganizationScrollGroup(int index, bool isViewMinusIcon)
    {
        Index = index;
        Size = new(Define.CanvasWidth, 420);
        _icons =
        [
            .. Enumerable.Range(0, Define.OrganizationMaxEmployeeCount).Select(place =>
                Add(new OrganizationScrollIcon(place, isViewMinusIcon) { Bounds = SKRect.Create(13 + place * 124, 0, 118, 420) })),
        ];
    }

    public int Index { get; }

    public IReadOnlyList<OrganizationScrollIcon> Icons => _icons;

    public void UpdateGroup(Teams teams)
    {
        foreach (var (place, icon) in _icons.Index())
            icon.Show(teams.Member(Index, place), teams);
    }
}
