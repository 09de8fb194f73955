using Bake.Art;

namespace Bake.Pictures;

/// <summary>The rooms of the office.</summary>
static class OfficePictures
{
    const string Root = "Assets/AssetBundle/";

    /// <summary>
    /// Room 1 to 6 in furnishing 1 to 3: office/ROOM-FURNISHING/floor, and office/ROOM-FURNISHING/0, 1 … for its walls and what stands there,
    /// from back to front. All lie in one box. The map of the office tells where each thing stands. With them comes office/ROOM-FURNISHING/strip,
    /// which leads there from the room before.
    /// </summary>
    public static void BakeRooms(Output output)
    {
        foreach (var room in Enumerable.Range(1, Floorplan.Rooms))
        {
            foreach (var style in Enum.GetValues<Furnishing>())
            {
                var name = $"office/{room}-{(int)style}";
                var furnished = Floorplan.Room(room, style);
                output.StartPage();
                InRoom($"{name}/floor", furnished.Floor);
                foreach (var (i, thing) in furnished.Things.Index())
                    InRoom($"{name}/{i}", thing.Draw);
                if (room > 1)
                    InRoom($"{name}/strip", canvas => Floorplan.Strip(canvas, room, style));
            }
        }
        output.StartPage();
        for (var room = 1; room <= Floorplan.Rooms; room++)
        {
            Small($"{Root}IconRoom/Room/IconRoom{room:000}.png", room, .5f);
            Small($"{Root}IconRoom/IconMini/IconRoomMini{room:000}.png", room, .2f);
        }
        InRoom("office/planned", static canvas => Floorplan.Planned(canvas, 1));
        Sign("zzz", Utterances.Snore);
        foreach (var (language, name) in Words.Languages)
        {
            InRoom($"office/soup-shop-{name}", canvas => Words.In(language, () => Floorplan.SoupShop(canvas)));
            Words.In(language, () => Sign($"rejected-{name}", Utterances.Rejection));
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
