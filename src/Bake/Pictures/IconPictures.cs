using Bake.Art;

namespace Bake.Pictures;

/// <summary>Icons of items, equipment, buffs and squares, 64 units large.</summary>
static class IconPictures
{
    const string Root = "Assets/AssetBundle/";

    public static void Bake(Output output)
    {
        foreach (var name in Icons.ItemNames)
            Icon($"{Root}Item/IconItem{int.Parse(name[5..]):0000}.png", name);
        for (var i = 1; i <= 50; i++)
        {
            var kind = i <= 20 ? "Weapon" : i <= 35 ? "Armor" : "Accessory";
            Icon($"{Root}Equip/Icon{kind}/Icon{kind}{i:0000}.png", $"equip-{i}");
        }
        foreach (var name in Icons.Names)
            Icon($"ui/icon/{name}", name);

        void Icon(string address, string name) => output.Picture(address, 64, 64, canvas => Icons.Draw(canvas, name, 0, 0), reach: 8);
    }
}
