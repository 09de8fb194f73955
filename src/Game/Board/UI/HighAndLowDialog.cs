/*
 * Lets the player bet on high or low with two hopping buttons. SetChoicesButton makes both ready,
 * opens the dialog, waits for the first answer, stills the taken button, greys the other and
 * closes; the result is true for high. Each button keeps its own endless hop and the place it
 * returns to.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>Asks whether the next die will show more or less. Both answers hop until one is taken.</summary>
public sealed class HighAndLowDialog : SugorokuDialogBase
{
    const float ArrowMoveAmount = -30, ArrowMoveTime = 1;

    readonly Node _panel;
    readonly BetButton _buttonHigh, _buttonLow;

    public HighAndLowDialog()
    {
        _panel = Add(new Node { Name = "Panel", Size = new(600, 312), Pivot = new(0.5f), Anchor = new(0.5f), Y = 256 });
        _panel.Add(new Panel { Bounds = new(40, 0, 560, 104) });
        _panel.Write(ScriptLocalization.Sugoroku.Square_CheckPoint_Body_Notice_2, new SKRect(56, 6, 544, 98),
            new(29) { Align = Align.Centre, VAlign = VAlign.Middle, LineHeight = 1.3f });
        _buttonHigh = _panel.Add(new BetButton(isHigh: true) { Name = "High" });
        _buttonLow = _panel.Add(new BetButton(isHigh: false) { Name = "Low" });
    }

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.86f);

    /// <summary>Asks for one answer, and ends when it has closed.</summary>
    public async Task<bool> SetChoicesButton()
    {
        var bet = this.Await<BetButton>(choose =>
        {
            // Both are enabled again for each question, since the last one left the button that
            // was not taken disabled.
            foreach (var button in (ReadOnlySpan<BetButton>)[_buttonHigh, _buttonLow])
            {
                button.IsEnable = true;
                button.SetClick(() => choose(button));
            }
        });
        OpenDialog();
        var taken = await bet;
        // Stopping the hop also puts the button back in its place, so it does not close in
        // mid-air.
        taken.Rest();
        (taken == _buttonHigh ? _buttonLow : _buttonHigh).IsEnable = false; // what is taken keeps its colour
        await Close();
        return taken == _buttonHigh;
    }

    sealed class BetButton : CommonButton
    {
        readonly Vector2 _rest;
        Tween? _sequence;

        public BetButton(bool isHigh) : base("", KeyKind.Plain)
        {
            Bounds = SKRect.Create(isHigh ? 20 : 312, 132, 268, 180);
            // Taken once the bounds are set and before any hop, so it is the true resting place:
            // the buttons span 20 to 288 and 312 to 580 of the panel's 600.
            _rest = Position;
            SetColor(isHigh ? Palette.Yellow : Palette.Blue);
            string arrow = isHigh ? "M-17 34H17V2H42L0 -38L-42 2H-17z" : "M-17 -34H17V-2H42L0 38L-42 -2H-17z";
            BackImage.Top.Add(new Drawn((sketch, _) => sketch.Piece(arrow, Palette.Card, 5, 0)) { Position = new(134, 62) });
            BackImage.Top.Write(isHigh ? ScreenWord.Board.High : ScreenWord.Board.Low, new SKRect(10, 104, 258, 164),
                Lettering.Word with { Size = 40, Colour = isHigh ? Palette.Ink : Palette.Card });
        }

        protected override void OnEnable()
        {
            base.OnEnable();
            Position = _rest;
            // The hop repeats without end until it is killed. Whatever kills it, OnKill resets the
            // position, so no offset is left for the next hop to start from.
            _sequence = Tween.Jump(this, _rest, ArrowMoveAmount, 1, ArrowMoveTime).Loops(-1).OnKill(() => Position = _rest);
        }

        public void Rest() => _sequence?.Kill();
    }
}
