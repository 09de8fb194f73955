using Q8206;
using Stage.Desktop;

namespace Benchmark;

/// <summary>An engine with all of the game's assets, which draws for nobody.</summary>
static class Windowless
{
    public static Engine Start()
    {
        var graphics = new NullGraphics();
        return new(graphics, new TextPainter(new Atlas(graphics, 1024, TextureUse.Plain), Fonts.FromSystem()))
        {
            Assets = new Assets(graphics, DesktopHost.FindAssets()),
        };
    }

    /// <summary>With a new company.</summary>
    public static Engine StartGame()
    {
        var engine = Start();
        DataStore.Open(Scratch.NewFolder());
        Director.Launch();
        return engine;
    }
}
