/*
 * Times thirty running figures in three steps: moving them alone, a whole step of the engine, and
 * painting. Add loads each figure and puts it into both the world and the list that the first
 * measurement walks through. At the end as many plain quads go into a bare DrawList, which shows
 * what the pictures cost without figures behind them.
 */
using Stage.Skeletons;

namespace Benchmark;

/// <summary>A full fight: thirty figures, half of them employees and half enemies.</summary>
static class Figures
{
    const int Count = 30;

    public static void Run()
    {
        using var engine = Windowless.Start();
        var world = engine.Canvas.Add(new World { Size = new(640, 1136) });
        var figures = new List<SkeletonAnimation>();
        for (int i = 0; i < Count; i++)
        {
            // Even numbers take persons 001 to 015, odd ones enemies 0001 to 0029: 4 gives
            // WorldPerson003, 5 gives BattleEnemy0005.
            string name = i % 2 == 0 ? $"Character/World/Person/WorldPerson{i / 2 + 1:000}/WorldPerson{i / 2 + 1:000}"
                : $"Enemy/Battle/BattleEnemy{i:0000}/BattleEnemy{i:0000}";
            Add($"Assets/AssetBundle/{name}_SkeletonData.asset").Forget();
        }
        while (engine.Assets.IsLoading)
            engine.Step();

        Measure.Print($"moving {Count} figures by a frame", 5000, () =>
        {
            foreach (var figure in figures)
                figure.Step(Time.FrameStep);
        });
        Measure.Print("a frame of play with them", 5000, () => engine.Step());
        Measure.Print("drawing them into the list", 5000, () => engine.Paint());
        var (list, bare) = (engine.Paint(), new DrawList());
        // Four vertices make one picture.
        int pictures = list.Vertices.Length / 4;
        var sprite = new Sprite(engine.Graphics.CreateTexture(64, 64), 0, 0, 64, 64);
        Measure.Print("the same number of pictures that nothing moves", 5000, () =>
        {
            bare.Begin(640, 1136);
            for (int i = 0; i < pictures; i++)
                bare.Quad(sprite, Matrix3x2.CreateTranslation(i, i), new(64), Rgba.White);
        });
        Console.WriteLine($"  they are {pictures:N0} pictures in {list.Commands.Length} draw calls");

        async Task Add(string address)
        {
            var data = await engine.Assets.Load<SkeletonData>(address);
            // The place follows the order in which the loads finish, six to a row: with 13 figures
            // there already, the next stands at (-2, -1).
            var figure = world.Add(new SkeletonAnimation { Data = data, Position = new(figures.Count % 6 - 3, figures.Count / 6 - 3) });
            figure.Player!.Play("Run", true);
            figures.Add(figure);
        }
    }
}
