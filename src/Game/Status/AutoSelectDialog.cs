/*
 * Builds a card with a grid of options and a button that confirms. Taps on the options end in
 * ChangeSelect, which leaves at most one of them marked and enables the confirming button only
 * while one is. The marks are kept in the option buttons themselves; confirming copies the marked
 * type to Chosen and closes the dialog, so Chosen has its default value until then.
 */
namespace Q8206.OfficeTop;

/// <summary>
/// Asks by what the best five employees are to be chosen, such as their attack. A second tap on the same option takes the choice back.
/// </summary>
public sealed class AutoSelectDialog : DialogBase
{
    const int Columns = 4, Races = 8;

    readonly AutoSelectButton[] _selectButtons;
    readonly CommonButton _autoSelectButton;

    /// <summary>The confirmed option.</summary>
    public AutoSelect Chosen { get; private set; }

    public AutoSelectDialog() : base(new DialogCard(new(30, 180, 610, 960), ScriptLocalization.Office.Status_AutoSelect, tape: Palette.Blue))
    {
        var heading = Lettering.Word with { Wraps = false };
        Card.Write(ScriptLocalization.Office.Status_AutoSelectSelect, new SKRect(30, 58, 550, 100), heading);
        Card.Write(ScreenWord.Home.StrongAgainst, new SKRect(30, 274, 550, 314), heading with { Size = 23, Colour = Palette.Green });
        // The same number, 0 to 7, is added to EnemyType.Slime and to AutoSelect.Slime. Both enums
        // must therefore list the races in the same order, or an option would show one race and
        // choose another.
        _selectButtons =
        [
            Wish(AutoSelect.Hp, "hp", ScriptLocalization.Office.Status_AutoSelectHp),
            Wish(AutoSelect.Attack, "attack", ScriptLocalization.Office.Status_AutoSelectAttack),
            Wish(AutoSelect.Speed, "speed", ScriptLocalization.Office.Status_AutoSelectSpeed),
            Wish(AutoSelect.Critical, "critical", ScriptLocalization.Office.Status_AutoSelectCritical),
            .. from race in Enumerable.Range(0, Races)
               let known = Define.Word(EnemyType.Slime + race)
               let name = known == "" ? $"{EnemyType.Slime + race}" : known
               select Wish(AutoSelect.Slime + race, EnemyTypeIcons.IconOf(EnemyType.Slime + race), name[..1].ToUpperInvariant() + name[1..]),
        ];
        _autoSelectButton = Card.Add(new StampButton(ScriptLocalization.Office.Locker_WorldItemSelect) { Name = "Confirm", Bounds = new(150, 654, 430, 746) });
        _autoSelectButton.SetSE(SeDefine.ButtonOKBig);
        _autoSelectButton.SetClick(() =>
        {
            // Relies on ChangeSelect, which disables this button while nothing is marked; without
            // a marked option the search would give null.
            Chosen = Array.Find(_selectButtons, static button => button.IsSelect)!.SelectType;
            CloseDialog();
        });
        // Matches no option, so the dialog opens without a mark and with confirming disabled. It
        // has to come last because it uses both button fields.
        ChangeSelect(AutoSelect.None);
    }

    AutoSelectButton Wish(AutoSelect type, string icon, string text)
    {
        // The place follows from the enum's value, so the options must be numbered without gaps
        // from Hp. The rows begin at 114, 318 and 478; the larger step after the first leaves room
        // for the second heading at 274. The sixth option, for example, has i = 5: row 1, column
        // 1, at 161, 318.
        int i = type - AutoSelect.Hp, row = i / Columns;
        var button = Card.Add(new AutoSelectButton(type, icon, text)
        {
            Bounds = SKRect.Create(28 + i % Columns * 133, (row == 0 ? 114 : 158) + row * 160, 124, 148),
        });
        button.SetClick(() => ChangeSelect(type));
        return button;
    }

    /// <summary>Marks an option, and unmarks all others.</summary>
    public void ChangeSelect(AutoSelect type)
    {
        // The old mark is read before it is overwritten, which makes a second tap undo the first.
        // With Hp marked, a tap on Attack clears Hp and marks Attack; another tap on Attack leaves
        // nothing marked.
        foreach (var button in _selectButtons)
            button.IsSelect = button.SelectType == type && !button.IsSelect;
        _autoSelectButton.IsEnable = Array.Exists(_selectButtons, static button => button.IsSelect);
    }
}

/// <summary>An option of <see cref="AutoSelectDialog"/>, 124 × 148.</summary>
public sealed class AutoSelectButton : SheetButton
{
    readonly Image _check;

    public AutoSelectButton(AutoSelect selectType, string icon, string text) : base(new(124, 148))
    {
        SelectType = selectType;
        Name = $"By{selectType}";
        SetSE(SeDefine.ButtonOKSmall);
        Sheet.Icon(icon, 22, 16, 80);
        Sheet.Write(text, new SKRect(6, 102, 118, 138), Lettering.Word with { Size = 23 });
        _check = Sheet.Icon("check", 88, -14, 50);
    }

    public AutoSelect SelectType { get; }

    public bool IsSelect
    {
        get;
        set
        {
            field = value;
            _check.IsActive = value;
            // The frame, the colour and the shadow depend on the mark too, and they change only
            // when the sheet is drawn again.
            Sheet.Redraw();
        }
    }

    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        // Drawn first and 6 larger on each side, so that only a green rim is left around the piece
        // that covers it.
        if (IsSelect)
            sketch.Piece(SKRect.Inflate(box, 6, 6), 18, 1, Palette.Green, shade: 0);
        sketch.Piece(box, 14, (int)SelectType, IsSelect ? Palette.Tint(Palette.Yellow, .5f) : Palette.White, drop: IsSelect ? 0 : 4 * Lift);
    }
}
