namespace Q8206.World.Battle.UI;

/// <summary>
/// The tray at the foot of a fight: a card for each employee, in the order of the team. Fewer of them leave more of the field. On a wide window,
/// where a unit has few pixels, they are larger and lie in two columns.
/// </summary>
public sealed class StatusArea : Node
{
    const float Margin = 10;

    /// <summary>Two columns are worth it from the first on. With the second, five cards take as much height as in one column.</summary>
    const float LeastZoom = 1.3f, MostZoom = 5 / 3f;

    public StatusArea(Fight fight)
    {
        Name = "StatusArea";
        Anchors = (Vector2.UnitY, Vector2.One);
        BlocksTouches = true;
        Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece(new SKRect(-4, 0, box.Right + 4, box.Bottom + 40), 20, 1, Palette.Green, shade: 0, drop: 5);
            float foot = box.Bottom + 9;
            sketch.Stroke($"M8 {foot}V20q0 -11 11 -11H{box.Right - 19}q11 0 11 11V{foot}", Palette.Tint(Palette.Green, .4f), 2.5f);
        })).Fill();
        ItemList = [.. fight.Skill.SkillList.Select((skill, i) =>
            Add(new StatusRow(skill) { Name = $"Row{i + 1}", Pivot = new(0.5f, 0), Anchor = new(0.5f, 0) }))];
        Rim = Add(new Node { Anchor = new(0.5f, 0) });
    }

    public IReadOnlyList<StatusRow> ItemList { get; }

    /// <summary>On its upper edge, above the middle of the last column. Buttons that stand there grow with the cards.</summary>
    public Node Rim { get; }

    protected override void OnArrange()
    {
        int count = ItemList.Count, columns = 1;
        float zoom = Math.Min(Width / (2 * StatusRow.Wide), MostZoom);
        if (zoom < LeastZoom)
            zoom = 1;
        else if (count > 1)
            columns = 2;
        int rows = (count + columns - 1) / columns;
        float wide = StatusRow.Wide * zoom, tall = StatusRow.Tall * zoom, height = rows * tall + 2 * Margin;
        (Position, Size) = (new(0, -height), new(0, height));
        foreach (var (i, card) in ItemList.Index())
            (card.Scale, card.Position) = (new(zoom), new((i / rows - (columns - 1) / 2f) * wide, Margin + i % rows * tall));
        (Rim.Scale, Rim.Position) = (new(zoom), new((columns - 1) / 2f * wide, 0));
    }
}

/// <summary>An employee in a fight: who, how high the skill is, how much life is left, and the skill to tap.</summary>
public sealed class StatusRow : Node
{
    public const float Wide = 640, Tall = 55;
    const float HurtBelow = 0.2f;

    readonly CharacterUnit _chara;
    readonly PaperNode _card;
    readonly Label _nameText, _lvText;
    readonly Image _charaIcon;
    readonly LifeGauge _hpFill;
    (bool IsAlive, bool IsHurt)? _shown;

    public StatusRow(SkillBase skill)
    {
        _chara = skill.Owner;
        Size = new(Wide, Tall);
        _card = Add(new PaperNode((sketch, box) =>
            sketch.Piece(box, 10, _chara.Index, _chara.IsAlive ? Palette.Card : Palette.PaperShade, shade: 0, drop: 4)));
        _card.Bounds = new(14, 2, 626, 50);
        Add(new Image("ui/frame/stamp") { Bounds = new(20, -3, 68, 53) });
        var window = Add(new Mask { Bounds = new(25, 2, 63, 48) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, TeamColour.Of(_chara.Index)))).Fill();
        _charaIcon = window.Add(new Image { Bounds = new(-1, 3, 39, 43) });
        _lvText = this.Write(string.Format(ScriptLocalization.Battle.Skill_Level, skill.SkillLv), new SKRect(248, 4, 332, 30),
            Lettering.Number with { Size = 17, Align = Align.Right });
        // A long name makes itself small in front of the level.
        float nameEnd = 332 - _lvText.Measure().X - 8;
        _nameText = this.Write(Localization.GetText(LocalizeSheet.CharaName, _chara.Data.Master.Id) ?? "", new SKRect(78, 2, nameEnd, 32),
            new(22, FontWeight.Black) { Wraps = false });
        _hpFill = Add(new LifeGauge(Define.GetStatusHPBarColor) { Bounds = new(78, 31, 332, 45) });
        SkillIcon = Add(new SkillIcon(skill) { Name = "Skill", Position = new(344, 0) });
        Show();
    }

    public SkillIcon SkillIcon { get; }

    protected override void OnUpdate() => Show();

    void Show()
    {
        _hpFill.Value = Math.Clamp(_chara.Param.HpShare, 0, 1);
        var now = (_chara.IsAlive, IsHurt: _chara.Param.HpShare < HurtBelow);
        if (_shown == now)
            return;
        _shown = now;
        _charaIcon.Show($"ui/head/employee{_chara.Data.Master.Id}{(now.IsHurt ? "-hurt" : "")}");
        _card.IsGrey = !_chara.IsAlive;
        _card.Match(_charaIcon);
        _nameText.Colour = _lvText.Colour = _chara.IsAlive ? Palette.Ink : Palette.Stone;
    }
}
