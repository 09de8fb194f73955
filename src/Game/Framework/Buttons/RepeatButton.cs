namespace Q8206.Util;

/// <summary>A key that goes on clicking while it is held, until it cannot be used any more.</summary>
public sealed class RepeatButton : CommonButton
{
    const float StartTime = 0.65f, FixedInterval = 0.1f;

    float _pressTime, _judgeTime;

    public RepeatButton(string text) : base(text)
    {
        IsCover = false;
        SetEnableDragExit(false);
    }

    protected override void OnUpdate()
    {
        if (!isDown)
        {
            (_pressTime, _judgeTime) = (0, 0);
            return;
        }
        _pressTime += Time.Unscaled;
        if (_pressTime < StartTime)
            return;
        _judgeTime += Time.Unscaled;
        if (_judgeTime < FixedInterval)
            return;
        _judgeTime -= FixedInterval;
        buttonAnimator.Fire(TrgClickAnimationName);
        clickCallback?.Invoke();
        if (!IsEnable)
            CancelPress();
    }
}
