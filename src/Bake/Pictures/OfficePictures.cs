using Bake.Art;

namespace Bake.Pictures;

/// <summary>The rooms of the office.</summary>
static class OfficePictures
{
    const string Root = "Assets/AssetBundle/";

    /// <summary>
    /// Room 1 to 6 in furnishing 1 to 3: office/ROOM-FURNISHING/floor, and office/ROOM-FURNISHING/0, 1 … for its walls and what stands there,
    /// from back to front. All lie in one box. The map of the office tells where each thing stands.
    /// </summary>
    public static void BakeRooms(Output output)
    {
        for (var room = 1; room <= 6; room++)
        {
            foreach (var style in Enum.GetValues<Furnishing>())
            {
                var name = $"office/{room}-{(int)style}";
                var furnished = Floorplan.Room(room, style);
                output.StartPage();
                InRoom($"{name}/floor", furnished.Floor);
                foreach (var (i, thing) in furnished.Things.Index())
                    InRoom($"{name}/{i}", thing.Draw);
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
        Sign("zzz", Floorplan.Snore);
        foreach (var (language, code) in TitlePictures.Languages)
        {
            InRoom($"office/soup-shop-{code}", canvas => Words.In(language, () => Floorplan.SoupShop(canvas)));
            Words.In(language, () => Sign($"rejected-{code}", Floorplan.Rejection));
        }

        void Sign(string name, (float Width, Action<SKCanvas> Draw) sign) => output.Picture($"office/{name}", sign.Width, 40, sign.Draw);

        void Small(string address, int room, float size)
        {
            var furnished = Floorplan.Room(room, Furnishing.Normal);
            output.Picture(address, Floorplan.Box.Width * size, Floorplan.Box.Height * size, canvas =>
            {
                canvas.Scale(size);
                canvas.Translate(-Floorplan.Box.Left, -Floorplan.Box.Top);
                furnished.Floor(canvas);
                foreach (var thing in furnished.Things)
                    thing.Draw(canvas);
            });
        }

        void InRoom(string address, Action<SKCanvas> draw) => output.Picture(address, Floorplan.Box, draw, reach: 60);
    }
}
