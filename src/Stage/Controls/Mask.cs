/*
 * Pushes a clip before the children draw and pops it after them; with a shape, they gather in a
 * layer that the shape then masks.
 */
namespace Stage;

/// <summary>Shows its children only inside its box, or inside a shape that is sketched there.</summary>
public class Mask(Action<Sketch, SKRect>? shape = null) : Node
{
    readonly Drawn? _shape = shape is null ? null : new Drawn(shape);

    protected internal override bool ClipsTouches => true;

    protected internal override void OnDraw(Painter painter)
    {
        painter.List.PushClip(Painter.Bounds(Size, painter.Box));
        if (_shape != null)
            painter.List.BeginLayer();
    }

    protected internal override void OnDrawEnd(Painter painter)
    {
        if (_shape != null)
        {
            // The shape is never added as a child, so its size is handed over here before it
            // sketches.
            _shape.Size = Size;
            painter.ReturnTo(this);
            painter.List.BeginLayer();
            _shape.OnDraw(painter);
            painter.List.MaskLayer();
            painter.List.EndLayer(1);
        }
        painter.List.PopClip();
    }
}
