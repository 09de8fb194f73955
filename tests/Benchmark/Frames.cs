/*
 * Times a screen on which everything changes: a Crowd of turning images and counting labels, and a
 * world of running enemies. Run adds both, steps the engine until the assets are loaded, then
 * measures whole frames and painting alone. The two medians are printed beside their goals.
 */
using Stage.Skeletons;

namespace Benchmark;

/// <summary>A crowded screen: what a frame costs of the 16.7 milliseconds that it has, and the drawing in it.</summary>
static class Frames
{
    const int Figures = 30, Labels = 60, Sprites = 500;

    sealed class Crowd : Node
    {
        readonly List<Label> _labels = [];
        readonly List<Image> _images = [];

        public Crowd(Picture picture)
        {
            Fill();
            // The factors scatter the images over the 640 by 1136 canvas in the same way at each
            // run, which keeps results comparable.
            for (int i = 0; i < Sprites; i++)
                _images.Add(Add(new Image { Picture = picture, Size = new(32), Pivot = new(0.5f), Position = new(i * 37 % 640, i * 91 % 1136) }));
            for (int i = 0; i < Labels; i++)
                _labels.Add(Add(new Label { Position = new(i % 6 * 100, i / 6 * 100), Size = new(96, 30) }));
        }

        protected override void OnUpdate()
        {
            foreach (var image in _images)
                image.Rotation += 1;
            // One buffer on the stack serves all labels in turn, so that writing the numbers
            // creates no strings. In frame 3,000 the last label shows 180,000.
            Span<char> text = stackalloc char[12];
            for (int i = 0; i < _labels.Count; i++)
            {
                (Time.Frame * (i + 1)).TryFormat(text, out int length);
                _labels[i].SetText(text[..length]);
            }
        }
    }

    public static void Run()
    {
        using var engine = Windowless.Start();
        engine.Canvas.Add(new Crowd(engine.Assets.Find("ui/icon/mail")!));
        var world = engine.Canvas.Add(new World { Size = new(640, 1136) });
        for (int i = 1; i <= Figures; i++)
        {
            // The place comes from the number and not from the order of loading: enemy 1 stands at
            // (-2, -3), enemy 30 at (-3, 2).
            var at = new Vector2(i % 6 - 3, i / 6 - 3);
            string name = $"Enemy/Battle/BattleEnemy{i:0000}/BattleEnemy{i:0000}";
            Add($"Assets/AssetBundle/{name}_SkeletonData.asset", at).Forget();
        }
        while (engine.Assets.IsLoading)
            engine.Step();

        double frame = Measure.Print("a frame of play and its draw list", 3000, () =>
        {
            engine.Step();
            // Painting belongs to the frame here; the second measurement paints without a step
            // between, so the difference is roughly what play costs.
            engine.Paint();
        }), painting = Measure.Print("the draw list of the tree alone", 3000, () => engine.Paint());
        Console.WriteLine($"  painting {engine.Paint().Vertices.Length / 4:N0} pictures takes {painting:0.000} ms (goal 0.05), a whole frame {frame:0.000} ms (goal 0.1)");

        async Task Add(string address, Vector2 at)
        {
            var data = await engine.Assets.Load<SkeletonData>(address);
            world.Add(new SkeletonAnimation { Data = data, Position = at }).Player!.Play("Run", true);
        }
    }
}
