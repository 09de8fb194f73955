using Bake.Art;
using SkiaSharp;

namespace Bake.Pictures;

/// <summary>Lockers and rooms.</summary>
static class OfficePictures
{
    const string Root = "Assets/AssetBundle/";

    /// <summary>
    /// The open lockers under the names of the tables, all others as locker/WORLD/shut, locked, leaf-1 and leaf-2.
    /// locker/WORLD/note-LANGUAGE lies over the open one.
    /// </summary>
    public static void BakeLockers(Output output)
    {
        for (var id = 1; id <= 10; id++)
        {
            var world = id;
            output.StartPage();
            Locker($"{Root}Locker/LockerWorld{id:000}.png", canvas => Lockers.Open(canvas, world));
            Locker($"locker/{id}/shut", canvas => Lockers.Shut(canvas, world, locked: false));
            Locker($"locker/{id}/locked", canvas => Lockers.Shut(canvas, world, locked: true));
            foreach (var (language, code) in TitlePictures.Languages)
                Locker($"locker/{id}/note-{code}", canvas => Words.In(language, () => Lockers.Note(canvas, world)));
            foreach (var number in new[] { 1, 2 })
                output.Picture($"locker/{id}/leaf-{number}", new SKRect(-16, -16, 16, 16), canvas => Portals.Leaf(canvas, world, number == 2));
        }
        output.StartPage();
        output.Picture("locker/room", new SKRect(-64, -100, 704, 1240), Lockers.Room, reach: 0, scale: 1);

        void Locker(string address, Action<SKCanvas> draw) => output.Picture(address, Lockers.Body, draw, reach: 120);
    }

    /// <summary>
    /// Room 1 to 6 in furnishing 1 to 3: office/ROOM-FURNISHING/shell is floor and walls, office/ROOM-FURNISHING/0, 1 … what stands there,
    /// from back to front. All lie in one box. The text office/ROOM-FURNISHING holds a line for each thing: how far in front it stands.
    /// </summary>
    public static void BakeRooms(Output output)
    {
        for (var room = 1; room <= 6; room++)
        {
            foreach (var style in Enum.GetValues<Furnishing>())
            {
                var name = $"office/{room}-{(int)style}";
                var (shell, things) = Floorplan.Room(room, style);
                output.StartPage();
                InRoom($"{name}/shell", shell);
                foreach (var (i, thing) in things.Index())
                    InRoom($"{name}/{i}", thing.Draw);
                output.Text(name, string.Join('\n', things.Select(thing => thing.Depth.ToString("0.##"))));
            }
        }
        output.StartPage();
        for (var room = 1; room <= 6; room++)
        {
            Small($"{Root}IconRoom/Room/IconRoom{room:000}.png", room, .5f);
            Small($"{Root}IconRoom/IconMini/IconRoomMini{room:000}.png", room, .2f);
        }
        foreach (var (name, room) in new[] { ("", 1), ("-mirrored", 3) })
        {
            InRoom($"office/planned{name}", canvas => Floorplan.Planned(canvas, room));
            InRoom($"office/strip{name}", canvas => Floorplan.Strip(canvas, room, joined: true));
            InRoom($"office/strip-closed{name}", canvas => Floorplan.Strip(canvas, room, joined: false));
        }
        foreach (var (language, code) in TitlePictures.Languages)
            InRoom($"office/soup-shop-{code}", canvas => Words.In(language, () => Floorplan.SoupShop(canvas)));

        void Small(string address, int room, float size)
        {
            var (shell, things) = Floorplan.Room(room, Furnishing.Normal);
            output.Picture(address, Floorplan.Box.Width * size, Floorplan.Box.Height * size, canvas =>
            {
                canvas.Scale(size);
                canvas.Translate(-Floorplan.Box.Left, -Floorplan.Box.Top);
                shell(canvas);
                foreach (var thing in things)
                    thing.Draw(canvas);
            });
        }

        void InRoom(string address, Action<SKCanvas> draw) => output.Picture(address, Floorplan.Box, draw, reach: 60);
    }
}
