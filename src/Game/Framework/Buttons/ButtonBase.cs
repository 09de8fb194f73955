using System.Runtime.CompilerServices;

namespace Q8206.Util;

/// <summary>
/// Everything that is pressed. A click does nothing at release: it starts the button's animation, and the click action runs
/// when that has come to rest. Meanwhile the input cover and the suspended back key keep a second tap from interfering.
/// A button that is hidden or destroyed on the way gives both back and runs nothing.
/// </summary>
public abstract partial class ButtonBase : Node, IPressTarget, IDragTarget
{
    protected readonly Animator buttonAnimator;
    protected SeDefine se = SeDefine.ButtonOK;
    protected bool isDown;
    protected Action? clickCallback;
    Routine? _click;
    Badge? _badge;
    /// <summary>A drag that starts on the button cancels the press.</summary>
    protected bool isDragExit = true;

    /// <summary>Covers the screen during the click animation.</summary>
    public bool IsCover { get; set; } = true;
    public bool IsSe { get; set; } = true;

    /// <summary>Whether the back key works during the click animation.</summary>
    public bool IsAnimationBackKey { get; set; }

    /// <summary>The red "!" on the corner of the button. It is hidden until it is activated.</summary>
    public Badge Badge => _badge ??= Add(new Badge { IsActive = false });

    public bool IsEnable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnEnableChange();
        }
    } = true;

    bool IPressTarget.TakesPresses => IsEnable && !IsTooEarly;

    protected ButtonBase()
    {
        Pivot = new(0.5f);
        buttonAnimator = new Animator(this);
    }

    /// <summary>The animator's parameter for the pressed look.</summary>
    protected abstract string IsDownAnimationName { get; }
    /// <summary>The trigger that starts the click animation.</summary>
    protected abstract string TrgClickAnimationName { get; }
    protected abstract string ClickAnimationState { get; }
    protected abstract string StayAnimationState { get; }

    /// <summary>Changes the look after the button was enabled or disabled.</summary>
    protected virtual void OnEnableChange() { }

    public virtual void OnPointerDown(Pointer pointer)
    {
        if (IsTooEarly)
            return;
        StartHold();
        if (!IsEnable)
            return;
        isDown = true;
        buttonAnimator.Set(IsDownAnimationName, true);
        if (!IsAnimationBackKey)
            Director.I.BackKey.SetEnabled(false, this);
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        _hold?.Stop();
        if (isDown)
        {
            isDown = false;
            OnClick();
        }
        else if (!IsEnable && IsSe)
        {
            Director.I.Sound.PlaySe(SeDefine.ButtonDisable);
        }
    }

    public virtual void OnPointerExit(Pointer pointer) => CancelPress();

    /// <summary>Taps it in the player's stead, as a key may.</summary>
    public void Tap()
    {
        var finger = new Pointer();
        OnPointerDown(finger);
        OnPointerUp(finger);
    }

    /// <summary>Taps it when Enter or Space was pressed, unless it costs something.</summary>
    public void Confirm()
    {
        if (IsShown && !IsCostly)
            Tap();
    }

    /// <summary>Ends the press without a click.</summary>
    protected void CancelPress()
    {
        _hold?.Stop();
        if (!isDown)
            return;
        isDown = false;
        buttonAnimator.Set(IsDownAnimationName, false);
        if (!IsAnimationBackKey)
            Director.I.BackKey.SetEnabled(true);
    }

    /// <summary>Gets an error of the click action, also one that comes while it goes on by itself.</summary>
    public Action<Exception> Broken { private get; set; } = Fault.Report;

    /// <summary>Replaces the click action; null takes it away.</summary>
    public virtual void SetClick(Action? action) => clickCallback = action;

    /// <summary>The same for one that takes time. It goes on by itself.</summary>
    [OverloadResolutionPriority(1)] // or null could mean both
    public void SetClick(Func<Task>? action) => SetClick(action is null ? default(Action) : () => action().Forget(error => Broken(error)));

    public void AddClickAction(Action action) => clickCallback += action;
    public void DeleteClickAction(Action action) => clickCallback -= action;
    public void SetSE(SeDefine sound) => se = sound;

    protected virtual void OnClick()
    {
        if (IsSe)
            Director.I.Sound.PlaySe(se);
        buttonAnimator.Fire(TrgClickAnimationName);
        _click = Run(ClickSequence());
        if (IsCover)
            Director.I.Overlay.SetEnableCover(true, this); // only now is it sure to be taken away again
    }

    /// <summary>Cancels a click whose animation is still running.</summary>
    public void DropClick()
    {
        if (_click is not { IsDone: false })
            return;
        _click.Stop();
        buttonAnimator.Set(IsDownAnimationName, false);
        EndClick();
    }

    void EndClick()
    {
        if (!IsAnimationBackKey)
            Director.I.BackKey.SetEnabled(true);
        if (IsCover)
            Director.I.Overlay.SetEnableCover(false);
    }

    protected virtual IEnumerator<Wait> ClickSequence()
    {
        while (buttonAnimator.Current != ClickAnimationState)
            yield return Wait.Frame;
        buttonAnimator.Set(IsDownAnimationName, false);
        while (buttonAnimator.Current != StayAnimationState)
            yield return Wait.Frame;
        EndClick();
        if (!IsEnable)
            yield break;
        try
        {
            clickCallback?.Invoke(); // one of the actions may replace the others or destroy the button: all that are set now run all the same
        }
        catch (Exception error)
        {
            Broken(error);
        }
    }

    protected override void OnDisable() => isDown = false;

    public void OnDragBegin(Pointer pointer)
    {
        Below?.OnDragBegin(pointer);
        if (isDragExit)
            OnPointerExit(pointer);
    }

    public void OnDrag(Pointer pointer) => Below?.OnDrag(pointer);
    public void OnDragEnd(Pointer pointer) => Below?.OnDragEnd(pointer);

    /// <summary>The list that the button is on. A drag that starts on the button scrolls it.</summary>
    IDragTarget? Below => Parent?.Above<IDragTarget>();
}
