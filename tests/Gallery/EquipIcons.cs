/*
 * Shows two equipment icons side by side, with three category signs below. The constructor dresses
 * the icons and keeps them in _icons; Before starts their two ways of appearing, and the film
 * follows them.
 */
namespace Gallery;

/// <summary>A common piece of equipment appears, and a rare one.</summary>
sealed class EquipIcons : Page
{
    readonly EquipIcon[] _icons = new EquipIcon[2];

    public override (int, int) Motion => (8, 3);

    public EquipIcons()
    {
        Add(new ScrollBackGround(Palette.Orange));
        for (int i = 0; i < 2; i++)
        {
            _icons[i] = Add(new EquipIcon { Position = new(140 + i * 220, 300) });
            _icons[i].SetFrame(i == 0 ? 2 : 5);
            _icons[i].SetIcon($"Assets/AssetBundle/Equip/IconWeapon/IconWeapon{(i == 0 ? 2 : 5):0000}.png");
        }
        for (int i = 1; i <= 3; i++)
            Add(new CategorySign(100 + i * 60, 520, 40, (Q8206.Definition.SkillCategory)i));
    }

    public override void Before(int picture)
    {
        // Started once, ahead of picture 0; starting again at later pictures would interrupt the
        // course being filmed.
        if (picture != 0)
            return;
        _icons[0].AppearIcon(AppearIconType.Normal);
        _icons[1].AppearIcon(AppearIconType.Special);
    }
}
