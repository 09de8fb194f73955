namespace Q8206.Util;

/// <summary>
/// Blocks all touches while a request is under way. It can be seen only after a moment: most answers come within a frame or two, and a screen that
/// gets dark for such a short time seems to flicker.
/// </summary>
sealed class LoadingOverlay : Node
{
    const float Patience = .4f;

    readonly Node _picture;

    public LoadingOverlay()
    {
        Name = "Loading";
        Fill();
        _picture = Add(new Node());
        _picture.Fill();
        _picture.Add(new Veil(.55f));
        _picture.Add(new LoadingMark(hasText: true) { Anchor = new(.5f) });
    }

    protected override void OnEnable()
    {
        _picture.Opacity = 0;
        AfterUnscaled(Patience, () => _picture.Opacity = 1);
    }
}
