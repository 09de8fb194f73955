namespace Q8206.Util;

/// <summary>A large photograph in the colour of somebody's rarity, with a strip of tape. Best at 206 × 250.</summary>
public sealed class EmployeePhoto : Drawn
{
    const float Rim = 7;

    readonly Image _iconImage;
    Picture? _next;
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

    public void Show(int employee, int rarity, bool isHappy = false) =>
        Change($"ui/photo/employee{employee}{(isHappy ? "-happy" : "")}", Rarity.Colour(rarity)).Forget();

    /// <summary>Shows a silhouette, for somebody who does not work here yet.</summary>
    public void ShowOutline(string icon) => Change(string.Format(Define.ResourceLoad.IconCharaOfficePersonPath, icon), _rim).Forget();

    /// <summary>A photo that can be seen stays until the next one has loaded; otherwise its frame would be empty for a moment.</summary>
    async Task Change(string address, SKColor rim)
    {
        var next = _next = Engine.Current.Assets.Find(address);
        if (IsShown && _iconImage.Picture is not null && next is { IsLoaded: false })
            await Engine.Current.Assets.Load<Picture>(address).WaitAsync(Gone);
        if (next != _next)
            return; // somebody else is wanted by now
        (_iconImage.Picture, _rim) = (next, rim);
        Redraw();
    }

    protected override void OnSketch(Sketch sketch, SKRect box) => sketch.Piece(box, 12, 1, _rim, shade: 0, drop: 4);
}
