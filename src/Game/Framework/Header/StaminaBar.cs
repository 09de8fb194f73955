using R3;

namespace Q8206.Util;

/// <summary>How much stamina there is, when the next point comes or the pass ends, and a way to more when little is left.</summary>
sealed class StaminaBar : Node
{
    const float FollowTime = 0.35f;

    readonly StaminaGauge _fill;
    readonly Label _timeText, _infinityText;
    (int Value, int Max, bool IsEndless)? _written;
    float _currentView;
    Routine? _animation;
    IDisposable? _countdown;

    /// <summary>Leads to the refill.</summary>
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

    /// <summary>Takes what there is now, and counts down from now on.</summary>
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

    /// <param name="seconds">Until the next point.</param>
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

    /// <summary>Lets the gauge follow a change, also in a pause.</summary>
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

    /// <summary>What was on its way has arrived when the bar comes back, and a pass may have ended meanwhile.</summary>
    protected override void OnEnable()
    {
        if (_countdown is not null)
            ShowCurrent(Director.I.Common.Stamina);
    }
}
