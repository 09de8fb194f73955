/*
 * Makes one icon and one text for each place up front, and Show then fills and centres them from
 * the employee's workers and title. It has to be called again after each change of either.
 */
namespace Q8206.OfficeTop;

/// <summary>
/// The captions below an employee's five places for workers: what the worker adds, that the place is free, or which title opens it.
/// </summary>
public sealed class WorkerCaptions : Node
{
    public const float Tall = 40;
    const float Icon = 23;

    readonly (Image Status, Label Text)[] _captions = new (Image, Label)[Define.MaxWorkerEachCharacter];
    readonly float _step;

    /// <param name="step">The distance from one place to the next.</param>
    public WorkerCaptions(float step)
    {
        _step = step;
        var style = Lettering.Word with { Size = 19, MinSize = 17, LineHeight = 1 };
        for (int i = 0; i < _captions.Length; i++)
            _captions[i] = (Add(new Image { Size = new(Icon) }), this.Write("", default, style));
    }

    public void Show(HomeTables tables, UserCharacterData employee)
    {
        foreach (var (i, (icon, text)) in _captions.Index())
        {
            // Workers fill the places from the left. An id that is missing from the table gives
            // null, so its place is captioned as if it were empty.
            var worker = i < employee.WorkerIds.Count ? tables.WorkerMaster.GetValueOrDefault(employee.WorkerIds[i]) : null;
            icon.IsActive = worker is not null;
            icon.Show(worker is null ? null : Define.GetSpecialStatusIcon(worker.Status));
            // Place i opens with title i + 1: at title 2, index 1 without a worker reads as free,
            // and index 3 names title 4.
            text.Text = worker is not null ? string.Format(ScriptLocalization.Common.Status_PlusPercent, worker.Value)
                : i < employee.CareerCount ? ScriptLocalization.Office.Status_EmployeeClassUpNoSet
                : string.Format(ScriptLocalization.Office.Status_EmployeeClassUpOpen, i + 1);
            text.Colour = worker is not null ? Palette.Green : i < employee.CareerCount ? Palette.Ink : Palette.Shade(Palette.Stone, .2f);
            // Measured only after the text is set, so that icon and text are centred together:
            // with a step of 81 and a text 30 wide, they take 53 and start 14 from the left.
            // Without a worker the text gets the full step instead.
            float left = i * _step, wide = text.Measure().X + Icon, start = left + (_step - wide) / 2;
            icon.Position = new(start, (Tall - Icon) / 2);
            text.Bounds = worker is null ? SKRect.Create(left, 0, _step, Tall) : new(start + Icon, 0, left + _step, Tall);
        }
    }
}
