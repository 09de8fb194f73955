using Bake.Art;

namespace Bake.Pictures;

/// <summary>All drawings of content/art/things under their own names, such as office/desk.</summary>
static class ThingPictures
{
    /// <summary>Icons that some screen shows large.</summary>
    const string Large = "arrow new item-56";

    public static void Bake(Output output)
    {
        foreach (var scene in Things.Names.GroupBy(name => name[..name.IndexOf('/')]))
        {
            foreach (var name in scene)
            {
                var drawing = Things.Get(name);
                output.Picture(name, drawing.Bounds, canvas => drawing.Draw(canvas, 0, 0, 1, Things.InkOf(name)));
            }
            output.StartPage();
        }
        foreach (var name in Large.Split(' '))
        {
            output.Picture($"ui/large/{name}", 128, 128, canvas => Icons.Draw(canvas, name, 0, 0, 128));
            output.StartPage(); // screens show one or two of them
        }
        output.Picture("ui/pattern", 576, 192, Pattern, reach: 0, scale: 1);
    }

    /// <summary>Stationery printed on quiet screens, white for tinting. It repeats on both sides and drifts to the lower right.</summary>
    static void Pattern(SKCanvas canvas)
    {
        string[] things = ["attack", "seal", "key", "stamina", "speed", "sq-companion"];
        for (var i = 0; i < 12; i++)
            Icons.Get(things[(i + i / 6 * 3) % 6])
                .Draw(canvas, i % 6 * 96 + 20, i / 6 * 96 + 20, .85f, 0, colour: Recolour.Silhouette(SKColors.White));
    }
}
