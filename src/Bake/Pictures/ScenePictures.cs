using Bake.Art;

namespace Bake.Pictures;

/// <summary>Pictures for single screens. All parts of one lie in the same box.</summary>
static class ScenePictures
{
    /// <summary>comic/PAGE/PART, named as the pages show them.</summary>
    public static void BakeComic(Output output)
    {
        foreach (var (i, parts) in new[] { ComicPage1.Parts, ComicPage2.Parts, ComicPage3.Parts }.Index())
        {
            output.StartPage();
            foreach (var (name, draw) in parts)
                output.Picture($"comic/{i + 1}/{name}", 640, 1136, draw);
        }
    }

    /// <summary>place/NAME and, before the host, place/NAME-front.</summary>
    public static void BakePlaces(Output output)
    {
        foreach (var (name, draw) in Places.All)
        {
            if (!name.EndsWith("-front"))
                output.StartPage();
            output.Picture($"place/{name}", Places.Box, draw, reach: 0);
        }
    }
}
