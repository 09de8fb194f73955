/*
 * Shows read-only cards about employees: personal details, a skill, and the bonus from the sum of
 * levels. Each dialog is laid out completely in its constructor from the data passed in, keeps no
 * state and gives no result. They add no buttons and call SetCoverClose(true) instead.
 */
namespace Q8206.OfficeTop;

/// <summary>Personal details of an employee.</summary>
public sealed class EmployeeDetailDialog : DialogBase
{
    /// <summary>
    /// The employee's class must exist in the tables, as its rarity is read without a check. Texts
    /// that are missing for this employee are left blank.
    /// </summary>
    public EmployeeDetailDialog(HomeTables tables, UserCharacterData employee)
        : base(new DialogCard(new(40, 200, 600, 860), ScriptLocalization.Office.EmployeeDetail_23))
    {
        SetCoverClose(true);
        Card.Add(new EmployeePhoto { Bounds = new(150, 64, 410, 364) }).Show(employee.Id, tables.ClassOf(employee)!.Rarity, isHappy: true);
        var line = Lettering.Word with { Size = 21, Colour = Palette.Stone };
        Card.Write(Localization.GetText(LocalizeSheet.CharaFurigana, employee.Id) ?? "", new SKRect(30, 378, 530, 408), line);
        Card.Write(Localization.GetText(LocalizeSheet.CharaName, employee.Id) ?? "", new SKRect(30, 404, 530, 454),
            line with { Size = 36, Colour = Palette.Ink });
        // Looked up by the number of promotions as well as by the employee, so the title changes
        // with each promotion.
        Card.Write(Localization.GetText(LocalizeSheet.CharaClass, employee.Id, employee.CareerCount) ?? "", new SKRect(30, 452, 530, 486),
            line with { Size = 24, Colour = Palette.Green });
        Card.Add(new Dots { Bounds = new(44, 498, 516, 502) });
        Card.Write(Localization.GetText(LocalizeSheet.CharaDetail, employee.Id) ?? "", new SKRect(44, 512, 516, 640), new(25) { MinSize = 18 });
    }
}

/// <summary>Explains an employee's skill.</summary>
public sealed class EmployeeSkillDialog : DialogBase
{
    /// <summary>
    /// The level is that of the skill, not of the employee. It selects the description and the
    /// cooldown and sets the stars, so all three describe the same stage.
    /// </summary>
    public EmployeeSkillDialog(MasterSkillData skill, int level)
        : base(new DialogCard(new(40, 320, 600, 780), ScriptLocalization.Office.Status_EmployeeSkill, tape: Palette.Red))
    {
        SetCoverClose(true);
        Card.Icon(skill.Plate, 36, 76, 128);
        Card.Write(skill.GetName(), new SKRect(186, 76, 530, 132), new(38, FontWeight.Black) { Wraps = false });
        Card.Write(string.Format(ScriptLocalization.Office.Employee_Level, level), new SKRect(188, 134, 530, 174),
            Lettering.Number with { Size = 26, Colour = Palette.Green });
        Card.Add(new PromotionStars(184, 172, 38, level)); // each promotion raises it
        Card.Add(new Dots { Bounds = new(44, 238, 516, 242) });
        Card.Write(Localization.GetText(LocalizeSheet.SkillDetail, (int)skill.Id, level) ?? "", new SKRect(44, 252, 516, 366), new(26) { MinSize = 18 });
        Card.Icon("clock", 44, 372, 48);
        Card.Write($"{ScriptLocalization.Office.EmployeeDetail_19} {string.Format(ScreenWord.Home.Seconds, skill.CoolDown(level))}",
            new SKRect(102, 372, 516, 420), new(24));
    }
}

/// <summary>Explains that everybody gets stronger with the sum of all employees' levels.</summary>
public sealed class LevelBoostDialog : DialogBase
{
    /// <summary>
    /// Limits only the figures drawn. The total and the bonuses below count all employees.
    /// </summary>
    const int Cheering = 7;

    public LevelBoostDialog(IReadOnlyCollection<UserCharacterData> employees)
        : base(new DialogCard(new(40, 300, 600, 800), ScriptLocalization.Office.Status_EmployeeLevelBoost, tape: Palette.Blue))
    {
        SetCoverClose(true);
        Card.Write(ScriptLocalization.Office.Status_EmployeeLevelBoostText, new SKRect(36, 58, 524, 124), new(24) { Align = Align.Centre });
        // Centres the row on x = 280 with 68 between neighbours, in alternating poses. Seven
        // figures run from 280 - 3 × 68 = 76 to 484, and two stand at 246 and 314. Dividing by 2f
        // keeps the half step that an even number needs; whole numbers would shift the row to the
        // right.
        foreach (var (i, employee) in employees.Take(Cheering).Index())
            Card.Add(new ScreenFigure(employee.Id, i % 2 == 0 ? "Cheer_Front" : "Idle_Front")
            {
                Position = new(280 + (i - (Math.Min(employees.Count, Cheering) - 1) / 2f) * 68, 270), Scale = new(.61f),
            });
        Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 5)) { Bounds = new(36, 272, 524, 276) });
        Card.Write(string.Format(ScriptLocalization.Office.Status_EmployeeTotalLevelText, employees.Sum(employee => employee.Level)),
            new SKRect(36, 288, 524, 364), Lettering.Word with { Size = 58 });
        // Worked out from the same employees as the total above, so the sum and the bonuses on the
        // card belong together.
        var boost = EmployeeStatus.LevelBoost(employees);
        Bonus(44, "hp", ScriptLocalization.Office.EmployeeDetail_10, boost.Hp);
        Bonus(286, "attack", ScriptLocalization.Office.EmployeeDetail_11, boost.Attack);

        // Draws one panel, 230 wide, with icon, name and percentage placed relative to the panel.
        // Starting at 44 and 286, the two panels end at 274 and 516, which leaves 12 between them
        // and 44 on either side of the card, 560 wide.
        void Bonus(float x, string icon, string name, float percent)
        {
            var paper = Card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 2, Palette.Tint(Palette.Mint, .4f), shade: 0, drop: 4))
            {
                Bounds = new(x, 376, x + 230, 452),
            });
            paper.Icon(icon, 8, 14, 48);
            paper.Write(name, new SKRect(60, 0, 130, 76), new(21) { Wraps = false, MinSize = 17 });
            paper.Write(string.Format(ScriptLocalization.Office.Status_EmployeeLevelBoostValue, percent), new SKRect(136, 0, 220, 76),
                Lettering.Number with { Size = 22, MinSize = 18, Align = Align.Right, Colour = Palette.Green });
        }
    }
}
