namespace Q8206.Util;

/// <summary>A dialog that fills the screen, as if a sheet were pushed up from below.</summary>
public abstract class PageDialog : DialogBase
{
    const float Way = 260;

    /// <summary>How far the ground reaches below the screen. It is needed since the sheet first swings up a little too far.</summary>
    protected const float Below = 40;

    /// <summary>As high as the screen and as wide as the smallest one, in the middle of a wider one.</summary>
    protected Node Page { get; }

    protected PageDialog(Node ground) : base(ground)
    {
        ground.Fill();
        ground.BlocksTouches = true;
        Page = ground.Add(new Node
        {
            Name = "Page", Anchors = (new(.5f, 0), new(.5f, 1)), Size = new(Canvas.Least.X, 0), Position = new(-Canvas.Least.X / 2, 0),
        });
    }

    protected override void PoseCard(float shown, float place)
    {
        Card.Opacity = Math.Min(1, shown * 3);
        Card.Y = (1 - place) * Way;
    }
}
