namespace Q8206.Util;

/// <summary>
/// Takes all touches while a request is under way. It is seen only by who waits for longer than a moment: most answers come within a frame or
/// two, and dark that is gone at once looks like a flicker.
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
