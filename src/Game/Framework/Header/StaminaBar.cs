using R3;

namespace Q8206.Util;

/// <summary>Shows the stamina, when the next point comes or the pass ends, and, if little is left, a button for a refill.</summary>
sealed class StaminaBar : Node
{
    const float FollowTime = 0.35f;

    readonly StaminaGauge _fill;
    readonly Label _timeText, _infinityText;
    (int Value, int Max, bool IsEndless)? _written;
    float _currentView;
    Routine? _animation;
    IDisposable? _countdown;

    /// <summary>Offers a refill.</summary>
    public PlusButton Button { get; }

    public StaminaBar()
    {
        _fill = Add(new StaminaGauge { Bounds = new(132, 56, 282, 88) });
        this.Icon("stamina", 104, 47, 48);
        _timeText = this.Write("", new SKRect(290, 58, 386, 86), Lettering.Number with { Size = 21 });
        _infinityText = this.Write("", new SKRect(290, 58, 386, 86), Lettering.Number with { Size = 21 });
        Button = Add(new PlusButton(366, 72) { Name = "StaminaButton" });

        var common = Director.I.Common;
        common.ChangeStaminaValue += ChangeStaminaValue;
        Keep(Disposable.Create(() => common.ChangeStaminaValue -= ChangeStaminaValue));
        Keep(Director.I.Time.RemainingTimeStaminaSkip.Subscribe(SetPassTime));
    }

    /// <summary>Shows the present stamina, and starts counting down.</summary>
    public void LoadData()
    {
        ShowCurrent(Director.I.Common.Stamina);
        _countdown ??= Keep(Director.I.Time.ChangeStaminaRecoveryTime.Subscribe(SetTime));
    }

    public void Show(float value, float maxValue)
    {
        bool isEndless = Director.I.Common.IsSkipStamina;
        _fill.IsEndless = isEndless;
        Button.IsActive = !isEndless && (maxValue <= 0 || value < StaminaGauge.Low * maxValue);
        if (isEndless)
            _fill.Value = 1;
        else if (maxValue > 0)
            _fill.Value = Math.Clamp(value / maxValue, 0, 1);
        var written = ((int)value, (int)maxValue, isEndless);
        if (_written == written)
            return;
        _written = written;
        _fill.Text = isEndless
            ? ScriptLocalization.Common.Header_StaminaInfinity : string.Format(ScriptLocalization.Common.List_Count, (int)value, (int)maxValue);
    }

    void ShowCurrent(float value) => Show(_currentView = value, Director.I.Common.MaxStamina);

    /// <param name="seconds">The time until the next point.</param>
    public void SetTime(long seconds)
    {
        _timeText.IsActive = seconds != 0 && !Director.I.Common.IsSkipStamina;
        if (_timeText.IsActive)
            _timeText.Text = string.Format(ScriptLocalization.Common.Header_StaminaText, seconds / TimeManager.Minute, seconds % TimeManager.Minute);
    }

    void SetPassTime(long seconds)
    {
        _infinityText.IsActive = seconds > 0;
        _infinityText.Text = TimeManager.Write(ScriptLocalization.Common.Header_StaminaInfinity_1, seconds);
    }

    /// <summary>Moves the gauge to a new value, also while the game is paused.</summary>
    public void ChangeStaminaValue(int beforeValue, int afterValue)
    {
        _animation?.Stop();
        if (IsShown)
            _animation = Run(Move(_currentView, afterValue));
        else
            ShowCurrent(afterValue);
    }

    IEnumerator<Wait> Move(float from, int to)
    {
        for (float elapsed = 0; elapsed < FollowTime; elapsed += Time.Unscaled)
        {
            ShowCurrent(from + (to - from) * elapsed / FollowTime);
            yield return Wait.Frame;
        }
        ShowCurrent(to);
    }

    /// <summary>Animations have ended when the bar comes back, and a pass may have ended meanwhile.</summary>
    protected override void OnEnable()
    {
        if (_countdown is not null)
            ShowCurrent(Director.I.Common.Stamina);
    }
}
