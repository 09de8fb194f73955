/*
 * Turns a wheel of items so that the one already picked ends under a fixed arrow. Turn sets the
 * number of sectors, places the pictures, works out the angle, then opens the dialog and waits for
 * the spin. DrawSectors reads the number that Turn has stored, so sectors and pictures agree. The
 * dialog is still open when Turn ends.
 */
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>A wheel with items, one of which stops at the arrow.</summary>
public sealed class ItemSquareDialog : SugorokuDialogBase
{
    const float BaseRotateTime = 1, RotationError = 10;
    const int MinRotateCount = 2;
    const float Radius = 226, Rim = 26, Item = 92;

    static readonly SKColor[] Colours = [Palette.Card, Palette.Yellow, Palette.Card, Palette.Mint, Palette.Card, Palette.Pink];

    readonly Node _stand, _rouletteRect, _itemImages;
    readonly Drawn _sectors;
    /// <summary>
    /// Angles are divided by this, so it starts at 1 for a drawing that comes before the first
    /// Turn.
    /// </summary>
    int _pieceCount = 1;

    public ItemSquareDialog()
    {
        _stand = Add(new Node { Name = "Wheel", Anchor = new(0.5f), Y = -98 });
        _stand.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M-44 0H44L90 306H-90z", Palette.Wood, 5, 7, 8);
            sketch.Piece($"O0 0 {Radius + Rim}", Palette.Red, 6, 8, 10);
        }));
        _rouletteRect = _stand.Add(new Node());
        _sectors = _rouletteRect.Add(new Drawn(DrawSectors));
        _itemImages = _rouletteRect.Add(new Node());
        _stand.Add(new Drawn(static (sketch, _) => sketch.Piece("O0 0 42", Palette.Yellow, 5, 6)));
        _stand.Icon("star", -28, -30, 56);
        // The arrow belongs to the stand and not to the turning part, so it stays at the top.
        _stand.Add(new Image("ui/large/arrow") { Bounds = SKRect.Create(-50, -290, 100, 100) });
    }

    protected override void Pose(float shown, float place) => Settle(_stand, shown, place, 0.5f);

    /// <summary>Opens it and turns the wheel, until that has stopped.</summary>
    public async Task Turn(IReadOnlyList<MasterItemData> items, int won)
    {
        _pieceCount = items.Count;
        _sectors.Redraw();
        _itemImages.DestroyChildren();
        // The last spin left the wheel turned; from 0 the angle below again counts from the first
        // item at the top.
        _rouletteRect.Rotation = 0;
        for (int i = 0; i < items.Count; i++)
        {
            // Items go clockwise from the top: of six, the second has a turn of 60 degrees and
            // stands at about (128, -74).
            float turn = i * 360f / items.Count, angle = turn * MathF.PI / 180;
            _itemImages.Add(new Image
            {
                Picture = Director.I.Resource.GetItem(items[i].Icon), Size = new(Item), Pivot = new(0.5f), Rotation = turn,
                Position = 148 * new Vector2(MathF.Sin(angle), -MathF.Cos(angle)),
            });
        }
        // Of six items, place 2 needs 120 degrees plus two full rounds, 840 in all, give or take
        // 10, in about 2.3 seconds. The wheel turns backwards by this, which brings that item to
        // the top. The error stays within the sector as long as half of one, 180 / count, is more
        // than 10.
        float way = Chance.Range(-RotationError, RotationError) + 360f / items.Count * won + 360 * MinRotateCount;
        await Open();
        await Tween.Rotate(_rouletteRect, -way, way / 360 * BaseRotateTime).Ease(Ease.OutQuart).End;
    }

    void DrawSectors(Sketch sketch, SKRect box)
    {
        for (int i = 0; i < _pieceCount; i++)
        {
            // Half a piece to either side puts the item in the middle of its sector: with six, the
            // first runs from -30 to 30 degrees.
            var (from, to) = (Edge(i - 0.5f, Radius), Edge(i + 0.5f, Radius));
            sketch.Piece($"M0 0L{from.X:0.#} {from.Y:0.#}A{Radius} {Radius} 0 0 1 {to.X:0.#} {to.Y:0.#}z", Colours[i % Colours.Length], 4, 0);
            foreach (var lamp in (ReadOnlySpan<Vector2>)[Edge(i, Radius + Rim / 2), Edge(i + 0.5f, Radius + Rim / 2)])
                sketch.Fill($"O{lamp.X:0.#} {lamp.Y:0.#} 7", Palette.Card);
        }

        Vector2 Edge(float piece, float radius)
        {
            float angle = piece * MathF.Tau / _pieceCount;
            return radius * new Vector2(MathF.Sin(angle), -MathF.Cos(angle));
        }
    }
}
