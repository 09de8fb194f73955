namespace Q8206.OfficeTop;

/// <summary>An index tab that hangs from the lower edge of the status folder. The chosen one is larger and a part of the page above it.</summary>
public sealed class StatusTabButton : TouchArea
{
    public static readonly Vector2 SelectScale = new(180, 124), UnSelectedScale = new(128, 88);

    /// <summary>While it grows, it first gets a little larger than it will be in the end.</summary>
    static readonly Vector2 Overshoot = new(1.2f, 1.1f);

    readonly SKColor _paper;
    readonly PaperNode _tabImage;
    readonly Image _iconImage;
    readonly Label _tabText;
    Routine? _change;

    public StatusTabButton(StatusDialog.State state, string icon, string text, SKColor paper)
    {
        (State, _paper, Title) = (state, paper, text);
        Name = $"Tab{state}";
        Size = UnSelectedScale;
        _tabImage = Add(new PaperNode(Draw));
        _tabImage.Fill();
        _iconImage = this.Icon(icon, 0, 0, 44);
        _tabText = Add(new Label(text));
        Arrange();
    }

    public StatusDialog.State State { get; }
    public string Title { get; }
    public SKColor Paper => _paper;
    public bool IsSelect { get; private set; }
    public bool IsLock { get; private set; }
    public bool IsChanging => _change is { IsDone: false };

    /// <summary>Called when a tap changes the page.</summary>
    public Action? ButtonCallback { get; init; }

    /// <summary>Locks the tab. It then shows only which stage has to be cleared first.</summary>
    public void SetLock(int worldId, int stageId)
    {
        IsLock = true;
        _tabImage.IsGrey = true;
        _iconImage.Show("ui/icon/lock");
        _tabText.Text = string.Format(ScriptLocalization.Office.Status_LockText, worldId, stageId);
        Arrange();
    }

    public void ChangeSize(bool isSelect)
    {
        _change?.Stop();
        IsSelect = isSelect;
        Size = isSelect ? SelectScale : UnSelectedScale;
    }

    /// <summary>The same as <see cref="ChangeSize"/>, with an animation.</summary>
    public Routine ChangeSizeButton(bool isSelect, float time)
    {
        _change?.Stop();
        IsSelect = isSelect;
        return _change = Run(Resize(isSelect ? SelectScale * Overshoot : UnSelectedScale, isSelect ? SelectScale : UnSelectedScale, time));
    }

    IEnumerator<Wait> Resize(Vector2 middle, Vector2 end, float time)
    {
        const float First = 0.6f;
        var start = Size;
        for (float elapsed = 0; elapsed < time; elapsed += Time.Unscaled)
        {
            float part = elapsed / time;
            Size = part < First ? Vector2.Lerp(start, middle, part / First) : Vector2.Lerp(middle, end, (part - First) / (1 - First));
            yield return Wait.Frame;
        }
        Size = end;
    }

    protected override void OnTap()
    {
        Director.I.Sound.PlaySe(IsLock ? SeDefine.ButtonDisable : SeDefine.ButtonOKSmall);
        ButtonCallback?.Invoke();
        base.OnTap();
    }

    protected override void OnResize()
    {
        if (_tabText != null)
            Arrange();
    }

    void Arrange()
    {
        const float icon = 44, margin = 10, gap = 4;
        var style = Lettering.Word with { Size = IsSelect ? 28 : 24, Colour = _tabImage.InkOn(_paper) };
        _tabText.Style = style;
        if (!IsSelect)
        {
            _iconImage.Bounds = SKRect.Create((Width - icon) / 2, 4, icon, icon);
            _tabText.Bounds = new(margin, 46, Width - margin, 80);
            return;
        }
        // Side by side, with the button to close below them.
        float text = MathF.Min(_tabText.Measure().X, Width - icon - 3 * margin), left = (Width - icon - gap - text) / 2;
        _iconImage.Bounds = SKRect.Create(left, 2, icon, icon);
        _tabText.Bounds = SKRect.Create(left + icon + gap, 4, text, 40);
    }

    /// <summary>Draws the tab without an upper edge, as it is a part of the page above it, or goes on behind that.</summary>
    void Draw(Sketch sketch, SKRect box)
    {
        const float round = 22;
        string edge = $"M3 {(IsSelect ? -4 : 0)}V{box.Bottom - round}q0 {round} {round} {round}H{box.Right - 3 - round}q{round} 0 {round} {-round}V{(IsSelect ? -4 : 0)}";
        var paper = _tabImage.In(IsSelect ? _paper : Palette.Shade(_paper, .1f));
        sketch.Fill(edge + "z", paper);
        if (!IsSelect)
            sketch.Box(new(5, 0, box.Right - 5, 7), 0, Palette.Ink.WithAlpha(50));
        sketch.Stroke(edge, Palette.Ink, 4);
    }
}
