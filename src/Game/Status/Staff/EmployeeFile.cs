/*
 * Builds all parts of the card once and leaves the changing ones empty until Show fills them from
 * the tables, the employee's record and the prices that Personnel works out. The page that owns
 * the card attaches the clicks and calls Show again after each change, since nothing here watches
 * the data. Show ends with two helpers that set the text, price and state of the level and title
 * buttons. Celebrate only starts animations and leaves the shown values alone.
 */
namespace Q8206.OfficeTop;

/// <summary>
/// The card of the employee whose file is open, 600 × 402: his details and values, and the buttons for the next level and the next title.
/// </summary>
public sealed class EmployeeFile : Node
{
    readonly EmployeePhoto _iconImage;
    readonly LevelUpEffect _effect;
    readonly RaritySign _rarity;
    readonly CategorySign _skillIcon;
    readonly Label _classNameText, _nameText, _levelText, _capText;
    readonly (Label Value, Label Add) _hp, _attack;
    readonly PromotionStars _titles;

    public EmployeeFile()
    {
        Size = new(600, 402);
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 16, 1, Palette.Card, shade: 6, drop: 7))).Fill();
        // Added before the photograph, so that the star lies behind it; (123, 147) is the middle
        // of the photograph's bounds, (20 + 226) / 2 and (22 + 272) / 2. The rising words still
        // lie on top, because the effect adds them to this card only when it wakes.
        _effect = Add(new LevelUpEffect { Position = new(123, 147) });
        _iconImage = Add(new EmployeePhoto { Bounds = new(20, 22, 226, 272) });
        _rarity = Add(new RaritySign(32, 258, 60));
        _skillIcon = Add(new CategorySign(212, 258, 50));
        _classNameText = this.Write("", new SKRect(248, 16, 508, 48), new(22) { Wraps = false, Colour = Palette.Green });
        _nameText = this.Write("", new SKRect(248, 46, 508, 92), new(34, FontWeight.Black) { Wraps = false });
        _titles = Add(new PromotionStars(246, 92, 34));
        this.Write(ScriptLocalization.Office.EmployeeDetail_22, new SKRect(248, 132, 348, 170), new(23) { Wraps = false });
        _levelText = this.Write("", new SKRect(346, 128, 424, 172), Lettering.Number with { Size = 38, Align = Align.Right });
        _capText = this.Write("", new SKRect(432, 134, 520, 174), Lettering.Number with { Size = 24, Colour = Palette.Stone });
        _hp = Line(174, "hp", ScriptLocalization.Office.EmployeeDetail_10);
        _attack = Line(222, "attack", ScriptLocalization.Office.EmployeeDetail_11);
        InfoButton = Add(new CommonNoTextButton("info") { Bounds = new(516, 16, 584, 88) });
        SkillButton = Add(new CommonNoTextButton(null) { Bounds = new(20, 294, 112, 390) });
        LevelUpButton = Add(new RepeatButton(ScriptLocalization.Office.Status_EmployeePowerUp) { Name = "LevelUp", Bounds = new(126, 294, 354, 390) });
        LevelUpButton.SetColor(Palette.Green);
        LevelUpButton.SetSE(SeDefine.ButtonOKSmall);
        ClassUpButton = Add(new StampButton("") { Name = "Promote", Bounds = new(368, 294, 584, 390) });
        ClassUpButton.SetColor(Palette.Orange);
    }

    public CommonButton InfoButton { get; }
    public CommonButton SkillButton { get; }
    public RepeatButton LevelUpButton { get; }
    public CommonButton ClassUpButton { get; }

    (Label, Label) Line(float y, string icon, string name)
    {
        this.Icon(icon, 244, y + 2, 40);
        this.Write(name, new SKRect(290, y, 380, y + 44), new(23) { Wraps = false });
        // The value is right-aligned and ends at 470, so longer numbers grow to the left while the
        // addition keeps its place from 478 on.
        return (this.Write("", new SKRect(366, y, 470, y + 44), Lettering.Number with { Align = Align.Right }),
            this.Write("", new SKRect(478, y + 4, 584, y + 44), Lettering.Number with { Size = 24, Colour = Palette.Green }));
    }

    public void Show(Personnel staff, UserCharacterData employee)
    {
        var tables = staff.Tables;
        // Without a table row for his present title nothing is touched: the card keeps the texts
        // and button states of the last employee shown.
        if (tables.ClassOf(employee) is not { } step)
            return;
        _iconImage.Show(employee.Id, step.Rarity);
        _rarity.Rarity = step.Rarity;
        var skill = tables.SkillMaster[step.SkillID];
        _skillIcon.Category = skill.Category;
        SkillButton.BackImage.Icon = skill.Plate;
        _classNameText.Text = Localization.GetText(LocalizeSheet.CharaClass, employee.Id, employee.CareerCount) ?? "";
        _nameText.Text = Localization.GetText(LocalizeSheet.CharaName, employee.Id) ?? "";
        _titles.Show(employee.CareerCount);
        _levelText.Text = $"{employee.Level}";
        _capText.Text = $"/ {tables.LevelCap(employee)}";
        // These are the values with all additions; the plain ones for title and level are worked
        // out below, and Write shows the difference between the two.
        var (hp, attack) = new EmployeeStatus(tables).Shown(employee);
        Write(_hp, Define.GetHp(step, employee.Level), hp);
        Write(_attack, Define.GetAttack(step, employee.Level), attack);
        ShowLevelUp(staff, employee);
        ShowPromotion(staff, employee);
    }

    /// <summary>
    /// Shows the raised value, and beside it how much of it is added. With value 1200 and raised
    /// 1380 the line reads 1380 and an addition of 180; when both are equal the addition stays
    /// empty.
    /// </summary>
    static void Write((Label Value, Label Add) line, int value, int raised)
    {
        line.Value.Text = $"{raised:N0}";
        line.Add.Text = raised > value ? string.Format(ScriptLocalization.Office.Status_EmployeeParameterPlus, raised - value) : "";
    }

    /// <summary>
    /// Two limits meet here. The highest level of all changes the words and removes the price,
    /// while the cap of the present title only disables the button, so the price of the next level
    /// can still be read on it.
    /// </summary>
    void ShowLevelUp(Personnel staff, UserCharacterData employee)
    {
        var face = LevelUpButton.BackImage;
        bool isTop = employee.Level >= Define.MaxLevelCharacter;
        LevelUpButton.Text = isTop ? ScriptLocalization.Office.Status_EmployeePowerUpMax : ScriptLocalization.Office.Status_EmployeePowerUp;
        face.PriceIcon = isTop ? null : "funds";
        face.Price = isTop ? "" : $"{Define.GetCharacterNextRankMoney(employee.Level):N0}";
        // LevelPrice is null at the title's cap, which disables the button. In a lesson it is
        // lowered to the company's money: with a price of 500 and funds of 300 the face says 500,
        // yet the button is enabled and 300 is paid.
        LevelUpButton.IsEnable = staff.LevelPrice(employee) is { } price && price <= staff.Money;
    }

    void ShowPromotion(Personnel staff, UserCharacterData employee)
    {
        long? price = staff.PromotionPrice(employee);
        bool isDue = price is not null;
        // Three cases: no further title, a title he can take now, or one that needs a higher
        // level. The last text names that level and may have two lines, which are split so that
        // the first becomes the button's text and the second goes where a price would stand.
        string[] text = staff.Tables.NextClass(employee) is not { } next ? [ScriptLocalization.Office.Status_EmployeeClassUpMax]
            : isDue ? [ScriptLocalization.Office.Status_EmployeeClassUp]
            : string.Format(ScriptLocalization.Office.Status_EmployeeNotClassUp, next.ClassLevel).Split('\n');
        ClassUpButton.BackImage.FontSize = 26;
        ClassUpButton.Text = text[0];
        ClassUpButton.BackImage.Price = text.ElementAtOrDefault(1) ?? "";
        // Depends on his level alone, not on the funds, so the button can be enabled without a
        // badge. A null price compares as false below, which keeps the badge off when no promotion
        // is due.
        ClassUpButton.IsEnable = isDue;
        ClassUpButton.Badge.IsActive = price <= staff.Money; // no badge for what the company cannot pay
    }

    /// <summary>Shows that he has reached a new level.</summary>
    public void Celebrate()
    {
        _effect.Burst();
        Tween.PunchScale(_iconImage, new(.07f), .3f, vibrato: 3, elasticity: 0);
        foreach (var value in (ReadOnlySpan<Label>)[_levelText, _hp.Value, _attack.Value])
            value.Swell(.35f);
    }
}
