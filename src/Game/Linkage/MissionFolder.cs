/*
 * Keeps the rows of both sheets in one column and switches them on or off by the chosen group.
 * Show sorts new rows into _missions and sets the badges; a tap on a tab leads to Choose, which
 * changes _group, calls ShowGroup and starts a tween that calls Arrange with the elapsed time.
 * Groups, _tabs, _badges and _missions share one order, and _group is an index into it.
 */
namespace Q8206.Cooperation.Mission;

using Texts = ScriptLocalization.Cooperation;

/// <summary>
/// The missions of a partner on two sheets, for those that are done once and those that come back. The tab of the sheet in view is larger.
/// </summary>
public sealed class MissionFolder : Node
{
    const float SwellTime = .09f, SettleTime = .06f, SwellRate = 1.15f, Sheet = 112;

    /// <summary>During the animation the chosen tab grows beyond its final size, and the other one shrinks accordingly.</summary>
    static readonly Vector2 SelectScale = new(310, 115), UnSelectedScale = new(220, 90),
        Swollen = SelectScale * SwellRate, Squeezed = SelectScale + UnSelectedScale - Swollen;

    static readonly CooperationMissionGroup[] Groups = [CooperationMissionGroup.Special, CooperationMissionGroup.Repeat];

    readonly Tab[] _tabs;
    readonly Badge[] _badges;
    readonly Column _rows;
    readonly ScrollView _view;
    readonly Node _noMission;
    readonly List<MissionRow>[] _missions = [[], []];
    int _group;
    /// <summary>
    /// The last animation of the tabs; null until a tab is first chosen.
    /// </summary>
    Tween? _growing;

    /// <param name="appli">The game whose mascot is shown on an empty sheet.</param>
    public MissionFolder(CooperationAppli appli)
    {
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 1, Palette.Card, shade: 5))
        {
            Anchors = (new(0, 0), new(1, 1)), Position = new(0, Sheet), Size = new(0, -Sheet),
        });
        _tabs = [.. Groups.Select(static group =>
            new Tab(group is CooperationMissionGroup.Special ? Texts.Mission_Special : Texts.Mission_Repeat) { Name = $"Tab{group}" })];
        _badges = [.. _tabs.Select(static _ => new Badge(0, 0) { IsActive = false })];
        foreach (var (i, tab) in _tabs.Index())
        {
            Add(tab).Tapped += () => Choose(i);
            Add(_badges[i]);
        }
        _rows = new Column { Spacing = new(0, 10), Padding = new(10, 4, 10, 20) };
        _view = Add(new ScrollView(_rows) { Anchors = (new(0, 0), new(1, 1)), Position = new(6, Sheet + 14), Size = new(-12, -Sheet - 18) });
        _noMission = Add(new Node { Anchor = new(.5f, .5f), Position = new(-240, -160), Size = new(480, 400), IsActive = false });
        _noMission.Add(new ScreenFigure(Define.GetEnemySkeletonName(Define.GetAppliMascot(appli)), "Idle") { Position = new(240, 220) });
        _noMission.Write(Texts.Mission_NoMission, new SKRect(0, 250, 480, 360), Lettering.Heading with { Size = 28 });
        // The end time of the animation puts the tabs at their final sizes without any movement.
        Arrange(SwellTime + SettleTime);
    }

    /// <param name="missions">Each with the sheet that it is on, and whether its reward waits.</param>
    public void Show(IEnumerable<(CooperationMissionGroup Group, bool IsWaiting, MissionRow Row)> missions)
    {
        _rows.DestroyChildren();
        foreach (var (i, group) in Groups.Index())
        {
            // The sequence is walked once for each group, so it should be a finished list; a lazy
            // one would create its rows twice.
            var here = missions.Where(mission => mission.Group == group).ToList();
            _missions[i] = [.. here.Select(static mission => mission.Row)];
            _badges[i].IsActive = here.Exists(static mission => mission.IsWaiting);
            _missions[i].ForEach(row => _rows.Add(row));
        }
        // New rows must be switched on or off for the sheet in view, which stays the chosen one
        // after a refresh.
        ShowGroup();
    }

    void Choose(int group)
    {
        // Arrange begins at fixed sizes, so a new choice during the animation would make the tabs
        // jump. Such taps are ignored.
        if (group == _group || _growing is { IsDone: false })
            return;
        _group = group;
        _view.Scroll = default;
        Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        ShowGroup();
        _growing = Tween.Value(this, 0, SwellTime + SettleTime, SwellTime + SettleTime, Arrange).Ease(Ease.Linear);
    }

    void ShowGroup()
    {
        foreach (var (i, rows) in _missions.Index())
            rows.ForEach(row => row.IsActive = i == _group);
        _noMission.IsActive = _missions[_group].Count == 0;
    }

    /// <param name="time">Since the other tab was chosen.</param>
    void Arrange(float time)
    {
        float left = 16;
        foreach (var (i, tab) in _tabs.Index())
        {
            bool isChosen = i == _group;
            var (from, over, to) = isChosen ? (UnSelectedScale, Swollen, SelectScale) : (SelectScale, Squeezed, UnSelectedScale);
            // Widths swell from 220 to 356.5 and settle at 310, while the other tab goes from 310
            // to 173.5 and then 220. Their sum stays 530, so the outer edges of the pair stand
            // still. At .12 seconds the second phase is half done, and the chosen tab is 333.25
            // wide.
            var size = time < SwellTime ? Vector2.Lerp(from, over, time / SwellTime) : Vector2.Lerp(over, to, (time - SwellTime) / SettleTime);
            tab.IsChosen = isChosen;
            tab.Bounds = new(left, Sheet + 3 - size.Y, left + size.X, Sheet + 3);
            left += size.X + 6;
            // As left has already moved on past the gap of 6, the badge lies 24 inside the tab's
            // right edge, and 11 below its top.
            _badges[i].Position = new(left - 30, Sheet + 14 - size.Y);
        }
    }
}
