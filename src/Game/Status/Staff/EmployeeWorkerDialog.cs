/*
 * Lists the table's workers for one employee and passes each tap to Personnel, which adds or
 * removes the worker or refuses. After each tap Show reads the employee again and refreshes the
 * places, the advice and the rows, so the rows never decide for themselves who is taken. A refusal
 * is told by a sound and by the advice turning red. Each row sets its state in its own Show, and
 * DrawSheet paints the paper from that state.
 */
namespace Q8206.OfficeTop;

/// <summary>
/// An employee's places for workers, and below them all workers who can help him. A tap puts a worker into a place, or takes him out again.
/// </summary>
public sealed class EmployeeWorkerDialog : DialogBase
{
    const float RowStep = 90;

    readonly Personnel _staff;
    readonly int _employeeId;
    readonly WorkerRow _icons;
    readonly EmployeeWorkerDialogItem[] _items;
    readonly Label _advice;

    public EmployeeWorkerDialog(Personnel staff, int employeeId)
        : base(new DialogCard(new(24, 92, 616, 1056), ScriptLocalization.Office.Status_EmployeeSelectWorker))
    {
        (_staff, _employeeId) = (staff, employeeId);
        Card.Write(ScreenWord.Home.WorkersHelp, new SKRect(36, 50, 556, 82), Lettering.Word with { Size = 23 });
        _advice = Card.Write("", new SKRect(36, 82, 556, 114), Lettering.Word with { Size = 23 });
        // No plus in free places, since taps on the places do nothing here; workers are chosen in
        // the list.
        _icons = Card.Add(new WorkerRow(92, 106) { HasPlus = false, Position = new(38, 122) });
        var list = new Node { Name = "Workers" };
        // Rows keep the order of the table. They start 90 apart and are 80 high, which leaves gaps
        // of 10: the third one begins at 2 * 90 + 4 = 184.
        _items =
        [
            .. staff.Tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == employeeId)
                .Select((worker, i) => list.Add(new EmployeeWorkerDialogItem(worker) { Bounds = SKRect.Create(26, i * RowStep + 4, 540, 80) })),
        ];
        list.Size = new(592, _items.Length * RowStep + 8);
        // Only the number of available workers is counted, and the area then spans that many rows
        // from the top, so it relies on the table listing workers by rising OpenClassLevel. With
        // two available it ends at 2 * 90 - 6 = 174, the lower edge of the second row. The
        // employee must exist, or the lookup fails.
        int open = _items.Count(item => item.Worker.OpenClassLevel <= staff.Employees.Find(employee => employee.Id == employeeId)!.CareerCount);
        OpenItems = list.Add(new Node { Bounds = new(26, 4, 566, open * RowStep - 6) });
        Card.Add(new ScrollView(list) { Bounds = new(0, 228, 592, 944) });
        foreach (var item in _items)
            item.SetClick(() => SelectItem(item.Worker.WorkerId));
        Show();
    }

    public IReadOnlyList<EmployeeWorkerDialogItem> Items => _items;

    /// <summary>The area of the list with the workers who are available at his present title.</summary>
    public Node OpenItems { get; }

    void SelectItem(int worker)
    {
        bool isChanged = _staff.ChangeWorker(_employeeId, worker);
        // Has to run before the rest: it renews IsTaken, by which the sound is chosen, and it sets
        // the advice back to ink, which would undo the red below.
        Show();
        Director.I.Sound.PlaySe(!isChanged ? SeDefine.ButtonDisable
            : Array.Find(_items, item => item.Worker.WorkerId == worker)!.IsTaken ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        if (isChanged)
            return;
        // Stays red until the next tap, when Show sets the colour again.
        _advice.Colour = Palette.Red;
        Tween.PunchScale(_advice, new(0.12f), 0.3f, 4).Unscaled();
    }

    void Show()
    {
        // Looked up by id each time, because the list comes from the current state of Personnel
        // and no record is kept here.
        var employee = _staff.Employees.Find(employee => employee.Id == _employeeId)!;
        _icons.Show(_staff.Tables, employee);
        // Each title opens one place, so with title 3 and three workers he is full, and the advice
        // asks to take one out first.
        bool isFull = employee.WorkerIds.Count >= employee.CareerCount;
        _advice.Text = isFull ? ScreenWord.Home.UntickFirst : ScriptLocalization.Office.EmployeeDetail_27;
        _advice.Colour = Palette.Ink;
        foreach (var item in _items)
            item.Show(employee);
    }
}

/// <summary>A worker in the list, 540 × 80.</summary>
public sealed class EmployeeWorkerDialogItem : SheetButton
{
    const float Star = 18;

    readonly Photo _iconImage;
    readonly Node _stars;
    readonly Image _status, _tick;
    readonly Label _nameText, _valueText, _classOpenText;

    public EmployeeWorkerDialogItem(MasterWorkerData worker) : base(new(540, 80))
    {
        Worker = worker;
        Name = $"Worker{worker.WorkerId}";
        // The dialog plays the sound itself, as it depends on whether the tap put the worker in,
        // took him out or was refused.
        IsSe = IsCover = false;
        _iconImage = Sheet.Add(new Photo { Bounds = new(11, 7, 73, 73) });
        _iconImage.ShowWorker(worker.WorkerId, worker.IconName);
        _nameText = Sheet.Write(Localization.GetText(LocalizeSheet.WorkerFullName, worker.EmployeeId, worker.WorkerId) ?? "",
            new SKRect(86, 6, 244, 74), new(26, FontWeight.Black) { Wraps = false });
        _status = Sheet.Add(new Image(Define.GetSpecialStatusIcon(worker.Status)) { Bounds = new(254, 20, 294, 60) });
        _valueText = Sheet.Write(string.Format(ScriptLocalization.Office.Status_EmployeeStatusUp, Define.Word(worker.Status), worker.Value),
            new SKRect(298, 6, 446, 74), new(21) { Wraps = false });
        _classOpenText = Sheet.Write(string.Format(ScriptLocalization.Office.Status_EmployeeClassUpOpen, worker.OpenClassLevel),
            new SKRect(446, 6, 534, 54), new(19) { Align = Align.Centre, Colour = Palette.Shade(Palette.Stone, .2f) });
        // The stars tell from which title on he is available.
        _stars = Sheet.Add(new Node());
        // Centres the row of stars on x = 490, the middle of the text above it. Three stars start
        // at 463, 481 and 499 and end at 517.
        for (int i = 0; i < worker.OpenClassLevel; i++)
            _stars.Icon("star", 490 + (i - worker.OpenClassLevel / 2f) * Star, 54, Star);
        _tick = Sheet.Icon("check", 470, 6, 58);
    }

    public MasterWorkerData Worker { get; }
    /// <summary>
    /// Set only by Show; the dialog reads it after a change to choose the sound.
    /// </summary>
    public bool IsTaken { get; private set; }

    public void Show(UserCharacterData employee)
    {
        bool isOpen = employee.CareerCount >= Worker.OpenClassLevel;
        IsTaken = employee.WorkerIds.Contains(Worker.WorkerId);
        IsEnable = isOpen;
        // These stand where open rows have their tick box, so they are shown only while the worker
        // is not yet available.
        _classOpenText.IsActive = _stars.IsActive = !isOpen;
        _tick.IsActive = IsTaken;
        _iconImage.IsGrey = !isOpen;
        _status.Grey = isOpen ? 0 : 1;
        _nameText.Colour = isOpen ? Palette.Ink : Palette.Shade(Palette.Stone, .2f);
        _valueText.Colour = isOpen ? Palette.Shade(Palette.Green, .1f) : Palette.Shade(Palette.Stone, .2f);
        // The paper's colour and the tick box are painted from IsEnable and IsTaken, so this comes
        // after both are set.
        Sheet.Redraw();
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        // A row that is not yet open gets the shaded paper even if its worker is taken.
        var paper = !IsEnable ? Palette.PaperShade : IsTaken ? Palette.Tint(Palette.Yellow, .5f) : Palette.White;
        sketch.Piece(box, 12, Worker.WorkerId, paper, 3.5f, 4, 3 * Lift);
        if (!IsEnable)
            return;
        // The empty box beneath the tick; closed rows return above, as their stars lie here.
        sketch.Piece(SKRect.Create(472, 17, 44, 44), 9, 4, Palette.Card, shade: 0);
        sketch.Box(SKRect.Create(476, 21, 36, 5), 2, Palette.PaperShade);
    }
}
