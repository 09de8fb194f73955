using System.Text.RegularExpressions;

namespace Q8206.OfficeTop;

/// <summary>Shows what a promotion changes and costs, and asks whether the player wants it.</summary>
public sealed class CareerUpDialog : DialogBase
{
    public CareerUpDialog(Personnel staff, UserCharacterData employee)
        : base(new DialogCard(new(40, 230, 600, 880), ScriptLocalization.Office.CareerUp_Text1, tape: Palette.Orange))
    {
        var tables = staff.Tables;
        long price = staff.PromotionPrice(employee) ?? 0;
        Card.Add(new EmployeePhoto { Pivot = new(.5f), Bounds = new(36, 74, 252, 324), Rotation = -3 })
            .Show(employee.Id, tables.ClassOf(employee)!.Rarity);
        Card.Write(Title(employee, 0), new SKRect(270, 98, 544, 142), Lettering.Word with { Size = 27, Colour = Palette.Stone });
        Card.Add(new Drawn(static (sketch, _) => sketch.Fill("M0 0H40L20 24z", Palette.Red)) { Bounds = new(387, 152, 427, 176) });
        string title = Title(employee, 1);
        Card.Write(title, new SKRect(270, 186, 544, 308), Lettering.Heading with
        {
            Size = 46,
            LineHeight = 1.1f,
            Colour = Palette.Red,
            Wraps = title.Contains(' '), // in languages without blanks a line could break within a word
        });
        Card.Add(new PromotionStars(307, 322, 40, employee.CareerCount + 1));
        string cap = string.Format(ScriptLocalization.Office.CareerUp_Rank,
            tables.LevelCap(employee), tables.LevelCap(employee, employee.CareerCount + 1));
        Card.Add(new Change(cap, Palette.Red) { Bounds = new(44, 406, 516, 468) });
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

    /// <summary>Asks whether to promote somebody. True when it has been paid and stored: <see cref="CareerUpResultDialog"/> celebrates it.</summary>
    /// <param name="who">The screen that shows the dialog.</param>
    public static async Task<bool> Promote(Personnel staff, UserCharacterData employee, Node who)
    {
        var dialog = new CareerUpDialog(staff, employee);
        await Director.I.Dialog.ShowDialog(dialog, who);
        if (!dialog.IsConfirmed || !staff.Promote(employee.Id))
            return false;
        Director.I.Sound.PlaySe(SeDefine.CareerUp);
        return true;
    }

    /// <param name="more">0 for the present title, 1 for the next one.</param>
    internal static string Title(UserCharacterData employee, int more) =>
        Localization.GetText(LocalizeSheet.CharaClass, employee.Id, employee.CareerCount + more) ?? "";
}

/// <summary>
/// A line that shows how something changes: its name, the old value and the new one, in columns. A text without an arrow is centred.
/// </summary>
sealed partial class Change : Drawn
{
    const float Margin = 22;

    /// <summary>The width between the end of the old value and the right edge.</summary>
    const float Column = 176;

    readonly Label _name, _old, _new;
    readonly bool _isChange;
    readonly Drawn _arrow;

    /// <param name="text">The name, followed by both values with an arrow between them.</param>
    /// <param name="accent">The colour of the new value; green unless set.</param>
    public Change(string text, SKColor? accent = null)
    {
        var colour = accent ?? Palette.Green;
        var parts = Parts.Match(text);
        _isChange = parts.Success;
        _name = Add(new Label(_isChange ? parts.Groups[1].Value : text,
            Lettering.Word with { Size = 26, Align = _isChange ? Align.Left : Align.Centre }));
        _old = Add(new Label(parts.Groups[2].Value, Lettering.Number with { Size = 27, Align = Align.Right, Colour = Palette.Stone }));
        _arrow = Add(new Drawn((sketch, _) => sketch.Fill("M0 -11l19 11l-19 11z", colour)) { IsActive = _isChange });
        _new = Add(new Label(parts.Groups[3].Value, Lettering.Number with { Size = 31, Align = Align.Right, Colour = colour }) { Pivot = new(.5f) });
    }

    [GeneratedRegex("^(.*) ([^ ]+) → ([^ ]+)$")]
    private static partial Regex Parts { get; }

    protected override void OnResize()
    {
        base.OnResize();
        float middle = Width - Column - _old.Measure().X - 6;
        _name.Bounds = new(Margin, 0, _isChange ? middle - 10 : Width - Margin, Height);
        _old.Bounds = new(middle, 0, Width - Column, Height);
        _arrow.Position = new(Width - Column + 16, Height / 2);
        _new.Bounds = new(Width - Column + 42, 0, Width - Margin, Height);
    }

    /// <summary>Hides the new value at first. It appears beside the old one at this time of the animation.</summary>
    public void Settle(Sequence moment, float at) => moment.Appear(at, _arrow, Vector2.One, .2f).Appear(at, _new, new(1.6f), .2f);

    protected override void OnSketch(Sketch sketch, SKRect box) => sketch.Piece(box, 12, 3, Palette.Paper, 3.5f, 0, 3);
}

/// <summary>Celebrates a promotion: the new title is stamped over the old one, and then all other changes appear.</summary>
public sealed class CareerUpResultDialog : MomentDialog
{
    /// <summary>When the stamp can be heard, in seconds from the beginning of the sound.</summary>
    const float Hit = .48f;

    readonly Node _sheet, _sun, _ribbon, _strike;
    readonly ScreenFigure _person;
    readonly InkStamp _title;
    readonly Change[] _changes;
    readonly Node _star;

    /// <param name="employee">As he was before.</param>
    public CareerUpResultDialog(HomeTables tables, UserCharacterData employee)
    {
        var (before, after) = (tables.ClassOf(employee)!, tables.NextClass(employee)!);
        int title = employee.CareerCount, level = employee.Level;
        _sheet = Card.Add(new Node { Pivot = new(.5f), Bounds = new(44, 212, 596, 988) });
        _sheet.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 18, 1, Palette.Card, shade: 6, drop: 8))).Fill();
        _sun = _sheet.Add(new Drawn(static (sketch, _) => sketch.Fill("X180 180 180 142 16", Palette.Tint(Palette.Yellow, .45f)))
        {
            Pivot = new(.5f), Bounds = SKRect.Create(96, 32, 360, 360),
        });
        _sheet.Add(new Drawn(static (sketch, _) => sketch.Fill("O276 364 104 13", Palette.Shade(Palette.Yellow, .12f))));
        _person = _sheet.Add(new ScreenFigure(employee.Id) { Position = new(276, 366), Scale = new(1.18f) });
        var old = _sheet.Write(CareerUpDialog.Title(employee, 0), new SKRect(40, 382, 512, 418),
            Lettering.Word with { Size = 26, Colour = Palette.Stone });
        float half = old.Measure().X / 2 + 10;
        _strike = _sheet.Add(new Drawn((sketch, _) => sketch.Line(276 - half, 402, 276 + half, 399, Palette.Red, 4)));
        string[] changes =
        [
            string.Format(ScriptLocalization.Office.CareerUpResult_Rank, tables.LevelCap(employee), tables.LevelCap(employee, title + 1)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Hp, Define.GetHp(before, level), Define.GetHp(after, level)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Attack, Define.GetAttack(before, level), Define.GetAttack(after, level)),
            string.Format(ScriptLocalization.Office.CareerUpResult_Skill, tables.SkillMaster[before.SkillID].GetName(), title, title + 1),
        ];
        _changes = [.. changes.Select(static text => new Change(text, Palette.Red))];
        foreach (var (i, change) in _changes.Index())
            _sheet.Add(change).Bounds = SKRect.Create(42, 530 + i * 59, 468, 52);
        _title = _sheet.Add(new InkStamp(276, 470, CareerUpDialog.Title(employee, 1), 58, -3, 470));
        _star = _sheet.Add(new PromotionStars(181, 50, 38, title + 1))[title + 1];
        _ribbon = Card.Add(new Ribbon(ScriptLocalization.Office.CareerUpResult_SpecialType) { Pivot = new(.5f), Bounds = new(28, 170, 612, 256) });
    }

    protected override void Play(Sequence moment)
    {
        _strike.IsActive = false;
        moment.Strike(Hit, _title).Insert(Hit, Cheer).Jolt(Hit, _sheet).Appear(Hit, _sun, new(.5f)).Appear(Hit + .1f, _ribbon, new(.5f, 1))
            .Appear(Hit + .2f, _star, new(2.4f));
        foreach (var (i, change) in _changes.Index())
            change.Settle(moment, Hit + .3f + i * .1f);
    }

    void Cheer()
    {
        _strike.IsActive = true;
        _person.Turn("Cheer_Front", "happy");
        Celebrate(_title);
    }
}
