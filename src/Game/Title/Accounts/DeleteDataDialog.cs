/*
 * Watches the hold button in OnUpdate, and carries its progress over to the gauge, the hint and
 * the waving figures. A completed hold sets IsOk and closes the dialog; DeleteDataManager waits
 * for that and starts the deletion only if IsOk is true. Closing in any other way leaves it false.
 */
namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>
/// The last step before a company is deleted: a button that has to be held down for five seconds. Some employees stand there and wave goodbye.
/// </summary>
sealed class DeleteDataDialog : DialogBase
{
    internal const float LongPressTime = 5;

    static readonly (int Id, float X, bool Waves)[] Staff = [(7, 56, false), (2, 166, true), (1, 280, false), (6, 394, true), (5, 504, false)];

    readonly CommonLongPressButton _okButton;
    readonly Gauge _gauge;
    readonly Label _letGo;
    readonly List<ScreenFigure> _waving = [];
    bool _isHeld;

    /// <summary>The button was held to the end.</summary>
    public bool IsOk { get; private set; }

    public DeleteDataDialog() : base(new DialogCard(new(40, 400, 600, 850), Texts.DeleteData_4, tape: Palette.Char), .74f)
    {
        foreach (var (i, (id, x, waves)) in Staff.Index())
        {
            var figure = new ScreenFigure(id) { Position = new(x, 84), Scale = new(1.08f), Mood = "happy" };
            Card.Insert(figure, i);
            if (waves)
                _waving.Add(figure);
        }
        Card.Write(Texts.DeleteData_5, new SKRect(32, 62, 528, 170), Lettering.Body with { Size = 28, Align = Align.Centre, LineHeight = 1.5f });
        _gauge = Card.Add(new Gauge(Palette.Red) { Bounds = new(44, 204, 516, 244) });
        _letGo = Card.Write(Texts.DeleteData_7, new SKRect(32, 250, 528, 292),
            Lettering.Body with { Size = 22, Align = Align.Centre, Colour = Palette.Stone });
        _letGo.IsActive = false;
        _okButton = Card.Add(
            new CommonLongPressButton(Texts.DeleteData_6) { Name = "HoldButton", Bounds = new(130, 300, 430, 400), LongPressTime = LongPressTime });
        _okButton.SetLongPressCallback(() =>
        {
            // Set before closing, since the caller reads it once the dialog is done.
            IsOk = true;
            CloseDialog();
        });
    }

    protected override void OnUpdate()
    {
        // Half-way, 2.5 of 5 seconds give 0.5. After a completed hold the gauge stays at 1,
        // whatever PressTime does then.
        _gauge.Value = IsOk ? 1 : _okButton.PressTime / LongPressTime;
        // Goes on only when a hold begins or ends; otherwise the animations would be started again
        // with each update.
        if (_isHeld == _okButton.IsLongPress)
            return;
        _isHeld = _letGo.IsActive = _okButton.IsLongPress;
        foreach (var figure in _waving)
            figure.Player?.Play(_isHeld ? "Cheer_Front" : "Idle_Front", loop: true);
    }
}
