namespace Q8206.Util;

/// <summary>A large photograph in the colour of somebody's rarity, with a strip of tape. Best at 206 × 250.</summary>
public sealed class EmployeePhoto : Drawn
{
    const float Rim = 7;

    readonly Image _iconImage;
    SKColor _rim = Palette.Steel;

    public EmployeePhoto()
    {
        Pivot = new(.5f);
        _iconImage = Add(new Image());
        _iconImage.Fill(Rim);
        Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Tint(Palette.Yellow, .25f), 3, 0))
        {
            Pivot = new(.5f), Anchor = new(.5f, 0), Size = new(90, 28), Rotation = -4,
        });
    }

    public void Show(int employee, int rarity, bool isHappy = false)
    {
        _iconImage.Show($"ui/photo/employee{employee}{(isHappy ? "-happy" : "")}");
        _rim = Rarity.Colour(rarity);
        Redraw();
    }

    /// <summary>Shows a silhouette, for somebody who does not work here yet.</summary>
    public void ShowOutline(string icon) => _iconImage.Show(string.Format(Define.ResourceLoad.IconCharaOfficePersonPath, icon));

    protected override void OnSketch(Sketch sketch, SKRect box) => sketch.Piece(box, 12, 1, _rim, shade: 0, drop: 4);
}
