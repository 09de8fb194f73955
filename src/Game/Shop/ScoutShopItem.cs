using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>Somebody who could be hired, with his values at the highest level. As long as his world is locked, only a shadow is shown.</summary>
public sealed class ScoutShopItem : ShopCard
{
    public ScoutShopItem(HomeTables tables, MasterCharacterProfileData profile, PriceTag tag) : base(profile.Id, tag)
    {
        bool isKnown = Scouting.IsKnown(profile);
        var top = tables.CharacterMaster.Values.Where(row => row.Id == profile.Id).MaxBy(row => row.ClassId)!;
        var skill = tables.SkillMaster[top.SkillID];
        Name = $"Employee{profile.Id}";
        BuyButton.Name = $"Hire{profile.Id}";

        var frame = isKnown ? Rarity.Colour(top.Rarity) : Palette.Steel;
        Add(new Drawn((sketch, box) => sketch.Piece(box, 10, 1, frame, shade: 0)) { Bounds = new(10, 10, 132, 138) });
        Add(new Image(string.Format(Define.ResourceLoad.IconCharaOfficePersonPath, isKnown ? profile.IconName : profile.IconSilhouette))
        {
            Bounds = new(18, 17, 124, 131),
        });
        Add(new RaritySign(158, 38, 52, top.Rarity));
        SkillButton = Add(new SkillButton(158, 102, skill.Category) { Name = $"Skill{profile.Id}" });
        SkillButton.SetClick(TellSkill);
        // A tap on the face tells the same, since players try that, too.
        Add(new TouchArea { Name = $"Face{profile.Id}", Bounds = new(10, 10, 132, 148) }).Tapped += TellSkill;

        this.Write(isKnown ? Localization.GetText(LocalizeSheet.CharaName, profile.Id) ?? "" : ScriptLocalization.Office.Locker_Unknown,
            new SKRect(8, 139, 182, 169), Lettering.Word with { Size = 23 });
        if (isKnown)
        {
            Value(7, "hp", Define.GetHp(top, Define.MaxLevelCharacter));
            Value(107, "attack", Define.GetAttack(top, Define.MaxLevelCharacter));
            // Without this note a new colleague, who begins on level 1, would seem far weaker than promised.
            Add(new Drawn(static (sketch, box) => sketch.Piece(box, 8, 0, Palette.Card, shade: 0)) { Bounds = new(8, 113, 134, 137) });
            this.Write(string.Format(ScreenWord.Shop.HighestLevel, Define.MaxLevelCharacter), new SKRect(12, 113, 130, 137),
                Lettering.Word with { Size = 20, Align = Align.Centre, Wraps = false });
        }
        else
        {
            this.Write("?", new SKRect(18, 34, 124, 118), Lettering.Word with { Size = 54, Colour = Palette.Card });
        }
        if (tag.HasBadge)
            Add(new Badge(180, 6));

        void TellSkill() => Director.I.Dialog.ShowDialog(new EmployeeSkillDialog(skill, top.ClassId), this).Forget();
    }

    public ButtonBase SkillButton { get; }

    void Value(float x, string icon, int value)
    {
        this.Icon(icon, x, 167, 22);
        this.Write($"{value:N0}", new SKRect(x + 24, 164, MathF.Min(x + 96, 186), 192), Lettering.Number with { Size = 19 });
    }
}

/// <summary>Tells what a skill does; (x, y) is its middle.</summary>
public sealed class SkillButton : SignButton
{
    const float Radius = 23;

    public SkillButton(float x, float y, SkillCategory category) : base(x, y, Radius) =>
        Sign.Add(new CategorySign(Radius, Radius, Radius * 2, category));

    protected override void Draw(Sketch sketch, SKRect r) { }
}
