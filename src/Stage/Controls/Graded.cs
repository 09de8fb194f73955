namespace Stage;

/// <summary>Shows all below it in other colours, as one picture.</summary>
public class Graded : Node
{
    /// <summary>Degrees by which all hues are turned.</summary>
    public float Hue { get; set; }

    /// <summary>What is added to the strength of colours: -1 leaves greys.</summary>
    public float Saturation { get; set; }

    /// <summary>How far red and the other colours lie apart to either side, in units.</summary>
    public float Fringe { get; set; }

    bool _isOn;

    protected internal override bool DrawsChildren => true;

    protected internal override void OnDraw(Painter painter)
    {
        _isOn = Hue != 0 || Saturation != 0 || Fringe != 0;
        if (_isOn)
            painter.List.BeginLayer();
    }

    protected internal override void OnDrawEnd(Painter painter)
    {
        if (_isOn)
            painter.List.EndLayer(1, new(Hue, Saturation, Fringe * Engine.Current.Canvas.PixelsPerUnit));
    }
}
