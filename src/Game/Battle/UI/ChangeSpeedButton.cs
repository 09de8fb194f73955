/*
 * Steps the fight's time scale through the battle speeds while a pass runs, and opens a dialog
 * about getting one while none does. The countdown reports through SwitchActivate; that and a tap
 * both go through Change, which remembers the speed, redraws the button and passes on the time
 * scale. DataStore.World keeps the speed, and the next activation reads it from there.
 */
using R3;

namespace Q8206.World.Battle.UI;

/// <summary>
/// How fast the player watches fights. More than the usual speed needs a pass, which a film earns; without one the button offers it.
/// </summary>
public sealed class ChangeSpeedButton : CommonButton
{
    readonly Fight _fight;
    readonly Action<float> _setTimeScale;
    readonly Drawn _arrows, _offer;
    readonly Label _remaining;
    readonly PassCountdown _pass;
    BattleSpeed _speed = BattleSpeed.Normal;
    bool _isActivate;

    public ChangeSpeedButton(Fight fight, Action<float> setTimeScale)
    {
        (_fight, _setTimeScale) = (fight, setTimeScale);
        Name = "Speed";
        (Size, Anchor) = (new(132, 74), new(0.5f, 1));
        IsCover = false;
        _arrows = BackImage.Top.Add(new Drawn((sketch, _) =>
        {
            // An arrow is inked while its index is below the number of the speed: 2 inks the first
            // two and leaves the third shaded.
            for (int i = 0; i < 3; i++)
                sketch.Fill($"M{29 + i * 26} 13l20 11l-20 11z", i < (int)_speed ? Palette.Ink : Palette.Shade(Palette.Yellow, .18f));
        }));
        _remaining = BackImage.Top.Write("", new SKRect(10, 36, 122, 64), Lettering.Number with { Size = 23, Align = Align.Centre });
        _offer = BackImage.Top.Add(new Drawn(static (sketch, _) =>
        {
            for (int i = 0; i < 2; i++)
                sketch.Fill($"M{16 + i * 28} 13l28 19l-28 19z", Palette.Card);
        }));
        _offer.Icon(Director.I.Common.IsSkipVideo ? "skip" : "video", 80, 14, 36);
        _pass = new(this, Define.BattleSpeedUpEffectTime, DataStore.User.GetBattleSpeedUpTime, SwitchActivate);
        Keep(_pass.Remaining.Subscribe(seconds =>
            _remaining.Text = string.Format(ScriptLocalization.Battle.BattleSpeedUp_Remaining, seconds / 60, seconds % 60)));
        SetClick(ChangeOrOffer);
        Show();
    }

    /// <summary>The fight has begun, at the speed of the last one as long as the pass runs.</summary>
    public void Begin() => _pass.Run();

    void SwitchActivate(bool isActivate)
    {
        // Only a change goes on from here, so a repeated report leaves the chosen speed alone.
        if (_isActivate == isActivate)
            return;
        _isActivate = isActivate;
        // Resetting the stored speed before it is read below makes the loss of the pass end the
        // higher speed.
        if (!isActivate)
            DataStore.World.SetBattleSpeed(BattleSpeed.Normal);
        Change(DataStore.World.GetBattleSpeed());
    }

    void Change(BattleSpeed speed)
    {
        _speed = speed;
        Show();
        if (_fight.State is not BattleState.End)
            _setTimeScale(Define.GetTimeScaleFromBattleSpeed(speed));
    }

    void Show()
    {
        SetColor(_isActivate ? Palette.Yellow : Palette.Stone);
        _arrows.IsActive = _remaining.IsActive = _isActivate;
        _offer.IsActive = !_isActivate;
        _arrows.Redraw();
    }

    async Task ChangeOrOffer()
    {
        if (_isActivate)
        {
            // VeryFast wraps round to Normal. Change sets _speed first, so the new value is what
            // gets stored.
            Change(_speed >= BattleSpeed.VeryFast ? BattleSpeed.Normal : _speed + 1);
            DataStore.World.SetBattleSpeed(_speed);
        }
        else if (_fight.State is BattleState.Battle && !Time.IsPaused && Director.I.Time.IsInitTime)
        {
            // Paused time also keeps a second tap from opening another dialog; the finally block
            // lifts it after a refusal or an exception too.
            Time.IsPaused = true;
            try
            {
                if (await new BattleSpeedConfirmDialog(_fight.Data).AskIn(Above<UIManager>()!))
                    _pass.Run();
            }
            finally
            {
                Time.IsPaused = false;
            }
        }
    }
}
