/*
 * Bakes small icons by pairing an address with the name of a drawing. Both public methods hand
 * such pairs to one helper, which has the drawing made when the output calls back. They differ in
 * where the pairs come from: numbers and squares of the tables, or the plain list of icon names.
 */
using Bake.Art;
using Bake.Tables;

namespace Bake.Pictures;

/// <summary>Icons 64 units large.</summary>
static class IconPictures
{
    const string Root = "Assets/AssetBundle/";

    /// <summary>By the number of the buff.</summary>
    static readonly Dictionary<int, string> Buffs = new()
    {
        [1] = "hp", [2] = "attack", [3] = "critical", [4] = "treasure", [5] = "drive", [6] = "sq-heal", [7] = "gold",
        [8] = "sq-gold-plus",
        [9] = "sq-companion", [10] = "smoke", [11] = "dice", [12] = "sq-fairy", [13] = "sq-devil", [9998] = "sq-checkpoint", [9999] = "return",
    };

    /// <summary>Those that the tables name.</summary>
    public static void BakeTables(Output output)
    {
        foreach (var number in Icons.ItemNumbers)
        {
            // The address pads the number to four digits, the drawing's name does not: 56 gives
            // IconItem0056.png, drawn as item-56.
            Icon(output, $"{Root}Item/IconItem{number:0000}.png", $"item-{number}");
            output.StartPage(); // a trip meets a third of them
        }
        foreach (var square in Square.ReadAll(output.Content))
            Icon(output, $"{Root}Square/{square.Icon}.png", "sq-" + square.Drawing);
        // A buff without an entry in the dictionary gets no picture here.
        foreach (var (number, name) in Buffs)
            Icon(output, $"{Root}Buff/IconBuff{number:0000}.png", name);
        output.StartPage();
        // The type shapes only the address; the number alone picks the drawing, so equal numbers
        // of two types would look alike.
        foreach (var (number, type) in Tables.Things.Gear)
            Icon(output, $"{Root}Equip/Icon{type}/Icon{type}{number:0000}.png", $"equip-{number}");
    }

    /// <summary>Those of screens, as ui/icon/NAME.</summary>
    public static void BakeScreens(Output output)
    {
        foreach (var name in Icons.Names)
            Icon(output, $"ui/icon/{name}", name);
    }

    static void Icon(Output output, string address, string name) =>
        output.Picture(address, 64, 64, canvas => Icons.Draw(canvas, name, 0, 0), reach: 8);
}
