/*
 * Shows all recruits with their number and limit, and lets the player dismiss or recruit them.
 * Both actions change Recruits first and then call UpdateWorkerList, which also runs whenever the
 * page is enabled, so list and count are read from the same state.
 */
namespace Q8206.Drawers;

/// <summary>The list of all recruits, with a button to get more.</summary>
[NothingLeadsHere]
public sealed class WorkerList : DrawerPage
{
    const float Top = 104;

    readonly Recruits _recruits;
    readonly WorkerScroll _workerScroll;
    readonly Label _countText;

    public WorkerList(Recruits recruits) : base(ScriptLocalization.Office.Worker_Title, Palette.Plum)
    {
        _recruits = recruits;
        _workerScroll = Body.Add(new WorkerScroll(recruits) { Anchors = (new(0, 0), new(1, 1)), Position = new(0, Top), Size = new(0, -Top - 3) });
        _countText = Body.Write("", new SKRect(32, 18, 180, 90), Lettering.Number with { Size = 36 });
        var recruit = new StampButton(ScriptLocalization.Office.Worker_Recruit) { Name = "Recruit" };
        recruit.SetClick(RecruitWorker);
        var bar = Body.Add(new MarkBar<WorkerItem>(_workerScroll, ScriptLocalization.Office.Worker_Dismiss,
            ScriptLocalization.Office.Worker_DismissTitle, ScriptLocalization.Office.Worker_DismissBody, DismissWorker, recruit));
        bar.Position = new(200, 14);
    }

    protected override void OnEnable() => UpdateWorkerList();

    void UpdateWorkerList()
    {
        _workerScroll.UpdateWorker(_recruits.Workers);
        _countText.Text = string.Format(ScriptLocalization.Common.List_Count, _recruits.Workers.Count, _recruits.MaxWorkerCount);
    }

    /// <summary>
    /// Called by the mark bar with the ids of the marked recruits.
    /// </summary>
    void DismissWorker(IReadOnlySet<int> ids)
    {
        _recruits.Dismiss(ids);
        UpdateWorkerList();
    }

    async Task RecruitWorker()
    {
        // Stops if there is no room, or if neither a free recruitment nor a video is left. A full
        // company is named first, even if both are true.
        if (_recruits.IsFull || !_recruits.HasFree && !_recruits.HasVideo)
        {
            Director.I.Dialog.Refuse(null,
                _recruits.IsFull ? ScriptLocalization.Office.Worker_UpperLimit : ScriptLocalization.Office.Worker_NotRecruit);
            return;
        }
        // Asks only when no free recruitment is left; a refusal returns before anything has
        // changed.
        if (!_recruits.HasFree && !await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Worker_WatchVideoTitle,
            ScriptLocalization.Office.Worker_WatchVideoBody, ScriptLocalization.Common.Button_No))
            return;
        var worker = _recruits.Recruit();
        // Before the announcement, so that the newcomer is already in the list behind it.
        UpdateWorkerList();
        await Director.I.Dialog.ShowDialog(new WorkerJoinCompanyDialog(_recruits, worker), this);
    }
}
