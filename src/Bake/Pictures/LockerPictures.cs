using Bake.Art;

namespace Bake.Pictures;

/// <summary>The lockers that lead to the worlds, in pieces, and the papers on which trips are ordered.</summary>
static class LockerPictures
{
    const float FormScale = 1.5f;

    /// <summary>
    /// What is seen inside under the names of the tables; locker/WORLD/frame, door, open-door, leaf-1 and leaf-2. locker/WORLD/note-LANGUAGE
    /// lies over the open door. ui/locker/WORLD is a small one, wide open.
    /// </summary>
    public static void Bake(Output output)
    {
        for (var id = 1; id <= Define.LastWorld; id++)
        {
            var world = id;
            output.StartPage();
            Locker($"Assets/AssetBundle/Locker/LockerWorld{id:000}.png", canvas => Lockers.Inside(canvas, world));
            Locker($"locker/{id}/frame", canvas => Lockers.Frame(canvas, world));
            Locker($"locker/{id}/door", canvas => Lockers.Door(canvas, world));
            Locker($"locker/{id}/open-door", canvas => Lockers.OpenDoor(canvas, world));
            foreach (var (language, name) in Words.Languages)
                Locker($"locker/{id}/note-{name}", canvas => Words.In(language, () => Lockers.Note(canvas, world)));
            foreach (var number in new[] { 1, 2 })
                output.Picture($"locker/{id}/leaf-{number}", new SKRect(-16, -16, 16, 16), canvas => Portals.Leaf(canvas, world, number == 2));
        }
        output.StartPage();
        for (var id = 1; id <= Define.LastWorld; id++)
        {
            var world = id;
            output.Picture($"ui/locker/{id}", 88, 110, canvas =>
            {
                canvas.Translate(58, 110);
                canvas.Scale(.168f);
                foreach (var draw in new[] { Lockers.Frame, Lockers.Inside, Lockers.OpenDoor })
                    draw(canvas, world);
            });
        }

        void Locker(string address, Action<SKCanvas> draw) => output.Picture(address, Lockers.Body, draw, reach: 120);
    }

    /// <summary>form/WORLD/view heads the form of a trip; form/WORLD/stage-NUMBER, on a stage's ticket, shows what that stage is known by.</summary>
    public static void BakeForms(Output output)
    {
        var landmarks = Maps.StagePlan.ReadAll(output.Content)
            .ToDictionary(plan => (plan.World, plan.Stage), plan => plan.Land.Landmark.Concat(plan.Land.WithBoss).FirstOrDefault()
                ?? throw new FormatException($"world{plan.World}.txt: stage {plan.World}-{plan.Stage} has no landmark."));
        for (var id = 1; id <= Define.LastWorld; id++)
        {
            var world = id;
            string[] sights = [.. Portals.Sights(id)];
            output.StartPage();
            // As wide as one round of the skyline at this height: on a wide window the form shows several, side by side.
            output.Picture($"form/{id}/view", new SKRect(-128, 0, 768, 330), canvas =>
            {
                Worlds.View(canvas, world, new(-128, 0, 768, 210), 3, hasSun: false);
                Worlds.Ground(canvas, world, new(-128, 210, 768, 330), 3, .4f, repeats: true);
                Stand(canvas, world, sights[0], 76, 274, 124, 190);
                Stand(canvas, world, sights[1], 566, 274, 110, 130);
            }, reach: 0, scale: FormScale);
            for (var number = 1; number <= Define.LastStage; number++)
            {
                var stage = number;
                output.Picture($"form/{id}/stage-{number}", 140, 212, canvas =>
                {
                    Worlds.View(canvas, world, new(0, 0, 140, 120), world * 3 + stage);
                    Worlds.Ground(canvas, world, new(0, 120, 140, 212), 2, .5f);
                    Stand(canvas, world, landmarks[(world, stage)], 70, 186, 112, 132);
                }, reach: 0, scale: FormScale);
            }
        }
    }

    /// <summary>A thing of the world, as large as the room allows.</summary>
    static void Stand(SKCanvas canvas, int world, string name, float x, float y, float width, float height)
    {
        var size = Worlds.Prop(world, name).Bounds;
        Worlds.DrawProp(canvas, world, name, x, y, MathF.Min(width / size.Width, height / size.Height));
    }
}
