namespace Q8206.Util;

/// <summary>
/// A picture that appears part by part, in the order given by a grey one: dark parts first. At 0 nothing can be seen, at 1 everything.
/// </summary>
public sealed class FadeRawImage(string address) : Image(address)
{
    Dissolve? _cut;

    public float Range { get; set; }

    public void SetMaskTexture(ITexture? mask) => _cut = mask is null ? null : new(mask) { IsDarkFirst = true };

    protected override void OnDraw(Painter painter)
    {
        if (Range <= 0)
            return;
        if (_cut is not null && Range < 1)
        {
            _cut.Threshold = Range;
            painter.List.Dissolve = _cut;
        }
        base.OnDraw(painter);
        painter.List.Dissolve = null;
    }
}
