namespace Q8206.World.Sugoroku.Util;

/// <summary>Lies over the whole screen while a message waits, so that a tap anywhere turns the page. Whoever used it last gets the taps.</summary>
public sealed class FrontCoverButton : TouchArea, IConfirmed
{
    Action? _action;

    public FrontCoverButton()
    {
        Name = "FrontCover";
        Fill();
        IsActive = false;
    }

    /// <summary>A button that can be tapped through this one, while the message speaks of it.</summary>
    public ButtonBase? Free { get; set; }

    public override bool Contains(Vector2 point) => !(Free?.Contains(point) ?? false);

    public void Show(Action? action) => (_action, IsActive) = (action, true);
    public void Hide() => (_action, IsActive) = (null, false);

    public void Confirm() => OnTap();

    protected override void OnTap() => _action?.Invoke();
}
