using Bake.Art;
using Bake.Texts;

namespace Bake.Pictures;

/// <summary>Banners of the games that this one is linked with, 520 × 130: one for each language, in the order of the languages' numbers.</summary>
static class BannerPictures
{
    /// <param name="Term">Its name in the texts.</param>
    /// <param name="Actors">Creatures with the middle and the height of each; the first is the mascot.</param>
    sealed record Partner(int[] Numbers, string Term, int World, SKColor Colour, params (uint Creature, float X, float Height)[] Actors);

    static uint MascotOf(int number) => Define.GetAppliMascot((CooperationAppli)number);

    static readonly Partner[] Partners =
    [
        new([101, 102, 103, 104], "Tamsolin", 6, Palette.Bark, (MascotOf(101), 90, 124)),
        new([201], "QuillonDrove", 5, Palette.Shade(Palette.Red, .2f), (MascotOf(201), 66, 78), (2, 142, 66)),
        new([301], "Harrowyn", 7, Palette.Night, (MascotOf(301), 92, 112)),
        new([501], "Tezko", 8, Palette.Shade(Palette.Green, .3f), (MascotOf(501), 96, 92)),
    ];

    public static void Bake(Output output)
    {
        var names = TextSources.Plain(Path.Combine(output.Content, "texts/Cooperation.txt"));
        foreach (var partner in Partners)
        {
            foreach (var language in Enum.GetValues<Language>())
            {
                foreach (var number in partner.Numbers)
                    output.Picture($"Assets/AssetBundle/CooperationBanner/CooperationBanner_{number}_{(int)language}.png", 520, 130,
                        canvas => Words.In(language, () => Draw(canvas, partner, names[$"Appli_{partner.Term}"][TextSources.CodeOf(language)])), reach: 4);
            }
        }
    }

    static void Draw(SKCanvas canvas, Partner partner, string name)
    {
        var box = new SKRect(0, 0, 520, 130);
        using var edge = Cut.Sheet(box, 14, 1);
        canvas.Save();
        canvas.ClipPath(edge, SKClipOperation.Intersect, true);
        Worlds.View(canvas, partner.World, box, partner.World, hasSun: false); // half of one behind the name looked like a letter cut off
        foreach (var (creature, x, height) in partner.Actors)
            Creatures.Draw(canvas, $"{creature}", "idle", x, 126, height);
        Lettering.Draw(canvas, name, new(176, 20, 504, 110),
            new(38, FontWeight.Black) { Colour = partner.Colour, Outline = Palette.Card, OutlineWidth = 6 });
        canvas.Restore();
        Paper.Stroke(canvas, edge, Palette.Ink, 4);
    }
}
