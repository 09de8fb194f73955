/*
 * Keeps a fixed number of paper scraps falling in an endless loop. The constructor derives each
 * scrap's colour and motion from its index, without chance; OnEnable spreads them over the box,
 * and OnUpdate moves them in unscaled time.
 */
using System.Numerics;
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>Scraps of coloured paper that fall over the whole box, again and again, as at every party in the office.</summary>
public sealed class PaperRain : Node
{
    static readonly SKColor[] Colours = [Palette.Pink, Palette.Mint, Palette.Sky, Palette.Yellow, Palette.Card, Palette.Red];

    readonly record struct Scrap(Node Node, float Speed, float Spin, float Swing);

    readonly Scrap[] _scraps;

    public PaperRain(int count)
    {
        Fill();
        _scraps = [.. Enumerable.Range(0, count).Select(i =>
        {
            var colour = Colours[i % Colours.Length];
            var node = Add(new Drawn((sketch, box) => sketch.Piece(box, 2, 1, colour, 3, 2)) { Size = new(22, 15), Pivot = new(0.5f) });
            // Scrap 3 falls 90 + 31 = 121 a second and turns by 129; even ones turn the other way.
            return new Scrap(node, 90 + i * 37 % 80, (i % 2 * 2 - 1) * (60 + i * 23 % 90), i * 0.7f);
        })];
    }

    /// <summary>They begin all over the place.</summary>
    protected override void OnEnable()
    {
        for (int i = 0; i < _scraps.Length; i++)
            (_scraps[i].Node.Position, _scraps[i].Node.Rotation) = (new(Width * (i * 0.618f % 1), Height * (i * 0.377f % 1)), i * 40);
    }

    protected override void OnUpdate()
    {
        foreach (var (node, speed, spin, swing) in _scraps)
        {
            // The sine is a sideways speed, not an offset; swing shifts its phase, so neighbours
            // don't sway in step.
            var place = node.Position + new Vector2(MathF.Sin((float)Time.UnscaledNow * 1.7f + swing) * 30, speed) * Time.Unscaled;
            // At 20 beyond either edge a scrap is wholly outside, so the jump isn't seen.
            node.Position = place.Y > Height + 20 ? place with { Y = -20 } : place;
            node.Rotation += spin * Time.Unscaled;
        }
    }
}
