using System.Numerics;
using System.Text.RegularExpressions;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>Asks whether somebody shall be promoted, and for the price.</summary>
public sealed class CareerUpDialog : DialogBase
{
    public CareerUpDialog(Personnel staff, UserCharacterData employee)
        : base(new DialogCard(new(40, 230, 600, 880), ScriptLocalization.Office.CareerUp_Text1, tape: Palette.Orange))
    {
        var tables = staff.Tables;
        long price = staff.PromotionPrice(employee) ?? 0;
        Card.Add(new EmployeePhoto { Bounds = new(170, 66, 390, 318) }).Show(employee.Id, tables.ClassOf(employee)!.Rarity);
        Card.Write(Title(employee, 0), new SKRect(26, 336, 246, 392), Lettering.Word with { Size = 28 });
        Card.Icon("play", 252, 336, 56);
        Card.Write(Title(employee, 1), new SKRect(314, 336, 534, 392), Lettering.Word with { Size = 32, Colour = Palette.Red });
        Card.Add(new Change(string.Format(ScriptLocalization.Office.CareerUp_Rank,
            tables.LevelCap(employee), tables.LevelCap(employee, employee.CareerCount + 1)), Palette.Red) { Bounds = new(44, 406, 516, 468) });
        Card.Write(ScriptLocalization.Office.CareerUp_Cost, new SKRect(26, 482, 534, 520),
            Lettering.Word with { Size = 22, Colour = Palette.Shade(Palette.Stone, .2f) });
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(28, 532, 260, 620) }).SetClick(() => CloseDialog());
        var confirm = Card.Add(new StampButton(ScriptLocalization.Office.CareerUp_Text2) { Name = "CareerUp", Bounds = new(276, 532, 532, 620) });
        (confirm.BackImage.PriceIcon, confirm.BackImage.Price) = ("funds", $"{price:N0}");
        confirm.IsEnable = price <= staff.Money;
        confirm.SetClick(() =>
        {
            IsConfirmed = true;
            CloseDialog();
        });
    }

    public bool IsConfirmed { get; private set; }

    /// <summary>The whole promotion, from the question to the joy.</summary>
    /// <param name="who">Who shows it.</param>
    /// <param name="promoted">Told as soon as it has been paid.</param>
    public static async Task Promote(Personnel staff, UserCharacterData employee, Node who, Action promoted)
    {
        var dialog = new CareerUpDialog(staff, employee);
        await Director.I.Dialog.ShowDialog(dialog, who);
        if (!dialog.IsConfirmed || !staff.Promote(employee.Id))
            return;
        Director.I.Sound.PlaySe(SeDefine.CareerUp);
        promoted();
        await Director.I.Dialog.ShowDialog(new CareerUpResultDialog(staff.Tables, employee), who);
    }

    /// <param name="more">Titles beyond the present one.</param>
    internal static string Title(UserCharacterData employee, int more) =>
        Localization.GetText(LocalizeSheet.CharaClass, employee.Id, employee.CareerCount + more) ?? "";
}

/// <summary>A line of what changes: its name, and in columns what has been and what will be. One without an arrow stands in the middle.</summary>
sealed partial class Change : Drawn
{
    const float Margin = 22;

    /// <summary>From the end of the old value to the right edge.</summary>
    const float Column = 176;

    readonly Label _name, _old, _new;
    readonly bool _isChange;
    readonly SKColor _accent;

    /// <param name="text">Ends in both values, with an arrow between them.</param>
    /// <param name="accent">Of what is new; green unless set.</param>
    public Change(string text, SKColor? accent = null)
    {
        _accent = accent ?? Palette.Green;
        var parts = Parts.Match(text);
        _isChange = parts.Success;
        _name = Add(new Label(_isChange ? parts.Groups[1].Value : text,
            Lettering.Word with { Size = 26, Align = _isChange ? Align.Left : Align.Centre }));
        _old = Add(new Label(parts.Groups[2].Value, Lettering.Number with { Size = 27, Align = Align.Right, Colour = Palette.Stone }));
        _new = Add(new Label(parts.Groups[3].Value, Lettering.Number with { Size = 31, Align = Align.Right, Colour = _accent }));
    }

    [GeneratedRegex("^(.*) ([^ ]+) → ([^ ]+)$")]
    private static partial Regex Parts { get; }

    protected override void OnResize()
    {
        base.OnResize();
        float middle = Width - Column - _old.Measure().X - 6;
        _name.Bounds = new(Margin, 0, _isChange ? middle - 10 : Width - Margin, Height);
        _old.Bounds = new(middle, 0, Width - Column, Height);
        _new.Bounds = new(Width - Column + 42, 0, Width - Margin, Height);
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 12, 3, Palette.Paper, 3.5f, 0, 3);
        if (_isChange)
            sketch.Fill($"M{box.Right - Column + 16} {box.MidY - 11}l19 11l-19 11z", _accent);
    }
}

/// <summary>Somebody has been promoted: he cheers in a rain of paper, and everything that is better now is listed.</summary>
public sealed class CareerUpResultDialog : DialogBase
{
    /// <param name="employee">As he was before.</param>
    public CareerUpResultDialog(HomeTables tables, UserCharacterData employee)
        : base(new TouchArea { Pivot = new(.5f), Bounds = new(0, 0, 640, 1136) }, .72f)
    {
        Insert(new ConfettiRain(), 1);
        var (before, after) = (tables.ClassOf(employee)!, tables.NextClass(employee)!);
        int title = employee.CareerCount, level = employee.Level;
        Card.Add(new Ribbon(ScriptLocalization.Office.CareerUpResult_SpecialType) { Bounds = new(36, 150, 604, 236) });
        Card.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece(box, 18, 1, Palette.Card, shade: 6, drop: 8);
            sketch.Fill("X250 172 170 134 16", Palette.Tint(Palette.Yellow, .45f));
            sketch.Fill("O250 296 92 12", Palette.Shade(Palette.Yellow, .12f));
        }) { Bounds = new(70, 264, 570, 960) });
        Card.Add(new ScreenFigure("Person", $"WorldPerson{employee.Id:000}", "Cheer_Front") { Position = new(320, 560), Scale = new(1.25f), Mood = "happy" });
        Card.Write(CareerUpDialog.Title(employee, 1), new SKRect(90, 574, 550, 624), Lettering.Word with { Size = 36, Colour = Palette.Red });
        string[] changes =
        [
            string.Format(ScriptLocalization.Office.CareerUpResult_Rank, tables.LevelCap(employee), tables.LevelCap(employee, title + 1)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Hp, Define.GetHp(before, level), Define.GetHp(after, level)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Attack, Define.GetAttack(before, level), Define.GetAttack(after, level)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Skill, tables.SkillMaster[before.SkillID].GetName(), title, title + 1),
        ];
        foreach (var (i, change) in changes.Index())
            Card.Add(new Change(change, Palette.Red) { Bounds = SKRect.Create(96, 636 + i * 78, 448, 64) });
        ((TouchArea)Card).Tapped += () => CloseDialog();
    }
}

/// <summary>Scraps of coloured paper that rain down the whole screen, for as long as it is shown.</summary>
public sealed class ConfettiRain : Node
{
    const int Pieces = 64;
    const float Interval = 0.1f;
    static readonly SKColor[] Colours = [Palette.Yellow, Palette.Pink, Palette.Mint, Palette.Sky, Palette.Red, Palette.Card];

    readonly (Drawn Paper, Vector2 Speed, float Turn, float Flip)[] _pieces;
    float _age;

    public ConfettiRain()
    {
        Fill();
        LetsTouchesThrough = true;
        _pieces =
        [
            .. Enumerable.Range(0, Pieces).Select(i => (
                Add(new Drawn((sketch, box) => sketch.Box(box, 2, Colours[i % Colours.Length])) { Pivot = new(.5f), IsActive = false,
                    Size = new(Chance.Range(8f, 18f), Chance.Range(8f, 18f)) }),
                new Vector2(Chance.Range(-.5f, .5f), Chance.Range(2f, 4f)), Chance.Range(0f, 8f), Chance.Range(3f, 8f))),
        ];
    }

    protected override void OnUpdate()
    {
        _age += Time.Unscaled;
        for (int i = 0; i < Math.Min(Pieces, (int)(_age / Interval)); i++)
        {
            var (paper, speed, turn, flip) = _pieces[i];
            if (!paper.IsActive || paper.Y > Height + 20)
            {
                paper.IsActive = true;
                paper.Position = new(Chance.Range(0f, Width), -20);
            }
            paper.Position += speed;
            paper.Rotation += turn;
            paper.Scale = new(1, MathF.Cos(_age * flip));
        }
    }
}
