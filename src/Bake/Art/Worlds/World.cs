/*
 * Keeps the colours of the ten worlds in one table, built when the type is first used. The private
 * constructor turns a row's eight words into colours for drawing, and keeps the first six also as
 * text under dye names. Of hands out the shared instance. A copy made with other colours through
 * `with` still has the Dyes of its source.
 */
namespace Bake.Art;

/// <summary>One of the ten worlds with its colours.</summary>
public sealed record World
{
    /// <summary>
    /// Of finds a row by its position, so world n must stand at index n - 1.
    /// </summary>
    static readonly World[] All =
    [
        new(1, "#BFD18F #B5C985 #E9D6A4 #CDB680 #9CCBD0 #7FAE72 #9FD3E4 #E9F5DF"),
        new(2, "#F2DFAE #EBD49C #FFF4D8 #CFA86A #8FC8C4 #86AE7C #A5DAD8 #FFF1CF"),
        new(3, "#E9F0F0 #DDE8EB #FFFDF4 #AFC5CF #AFD6E4 #7DA8A2 #B9D3E2 #F3F8F7"),
        new(4, "#F5D8CF #EFCBC2 #FFF5E6 #D3A095 #A6D3D0 #F0A6B4 #B7DFE4 #FDE9E4"),
        new(5, "#8CC4D0 #80B9C7 #E6C793 #9B6F43 #6FAFC4 #7FB08A #AEDDE8 #F8EFD4"),
        new(6, "#EBBE84 #E2B176 #FAE6BE #B67F45 #9CC7B8 #E57A43 #F5CE8D #FFF1D0"),
        new(7, "#837FA6 #78749B #C3B7D3 #554F7B #6289AC #5F7593 #39365F #7E78A6"),
        new(8, "#BECBC2 #B2C1B8 #E6DFC4 #84968B #9A7452 #6FA39B #C9D2BE #F3EBCB"),
        new(9, "#DCD0E9 #D1C3E1 #FFF6E2 #A592C0 #F6E0F0 #A7C9A4 #B4CDEC #F6E6F5"),
        new(10, "#76534F #6B4946 #D8A27A #452C2E #F08A3C #644350 #3B2129 #BC5A3E"),
    ];

    public int Id { get; }
    public SKColor Ground { get; init; }
    /// <summary>Patches on the ground.</summary>
    public SKColor Ground2 { get; init; }
    public SKColor Path { get; init; }
    public SKColor Edge { get; init; }
    public SKColor Water { get; }
    public SKColor Leaf { get; init; }
    /// <summary>The sky above and at the horizon.</summary>
    public (SKColor High, SKColor Low) Sky { get; init; }
    /// <summary>What the open colours of props.txt mean here.</summary>
    public IReadOnlyDictionary<string, string> Dyes { get; }

    /// <summary>
    /// The order of the words is fixed: ground, patches, path, edge, water, leaf, high sky, low
    /// sky. Exactly one space may part them, as an empty word does not parse.
    /// </summary>
    World(int id, string colours)
    {
        Id = id;
        var words = colours.Split(' ');
        var c = words.Select(SKColor.Parse).ToArray();
        (Ground, Ground2, Path, Edge, Water, Leaf, Sky) = (c[0], c[1], c[2], c[3], c[4], c[5], (c[6], c[7]));
        // Zip stops after the six names, so the two sky colours get no dye.
        Dyes = new[] { "ground", "ground2", "path", "edge", "water", "foliage" }.Zip(words).ToDictionary(p => p.First, p => p.Second);
    }

    /// <summary>World 1 to 10.</summary>
    public static World Of(int id) => All[id - 1];

    /// <summary>Where stars shine or fires burn.</summary>
    public bool IsDark => Id is 7 or 10;
}
