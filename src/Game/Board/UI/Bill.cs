namespace Q8206.World.Sugoroku.UI;

/// <summary>What somebody who walks along gives the team or takes from it, on a slip at his feet. It can still be read when that is gone.</summary>
sealed class Bill : Node
{
    const float High = 40, Icon = 30, Margin = 10, Below = -24;
    const float Shown = 2.6f, Fading = 0.3f;

    readonly Drawn _slip;
    readonly Image _icon;
    readonly Label _amount;

    public Bill()
    {
        (Name, IsActive, SortOrder) = ("Bill", false, Map.SugorokuMap.GuideOrder);
        _slip = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 8, 1, Palette.Card, 3.5f, 2, 2)) { Pivot = new(.5f) });
        _icon = _slip.Add(new Image { Size = new(Icon), Pivot = new(.5f) });
        _amount = _slip.Add(new Label("", Lettering.Word with { Size = 26, Align = Align.Centre, Wraps = false }) { Pivot = new(.5f) });
    }

    /// <param name="feet">Where he stands beside the team.</param>
    /// <param name="icon">Of what it is; empty when the text says so.</param>
    public void Show(Vector2 feet, string icon, string amount)
    {
        _icon.IsActive = icon != "";
        if (icon != "")
            _icon.Show($"ui/icon/{icon}");
        _amount.Text = amount;
        float iconWide = icon == "" ? 0 : Icon + 4, textWide = _amount.Measure().X + 2;
        _amount.Size = new(textWide, High);
        _slip.Size = new(iconWide + textWide + 2 * Margin, High);
        (_icon.X, _amount.X) = (-(textWide + 4) / 2, iconWide / 2);
        Position = feet + new Vector2(0, Below);
        (IsActive, Opacity) = (true, 1);
        Tween.Kill(this);
        Tween.Sequence(this).Insert(Shown, Tween.Fade(this, 0, Fading)).OnComplete(() => IsActive = false);
    }
}
