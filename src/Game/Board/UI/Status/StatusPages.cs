/*
 * Builds the three kinds of page that the status window puts beside its list: for an employee, for
 * a companion, and for the relics when nobody is chosen. The base constructor lays down card and
 * title first, and each page then adds its content on top, at fixed places measured from the
 * card's corner. The first two are filled once and do not change afterwards. The relic page also
 * keeps a choice of its own, which is lost with the page when the window turns to another.
 */
using Q8206.World.Data;

namespace Q8206.World.Sugoroku.UI;

using Office = ScriptLocalization.Office;

/// <summary>What an employee can do on this trip, and how his workers are.</summary>
sealed class EmployeePage : StatusWindow.Page
{
    /// <summary>How tall the card is; whoever works alone needs less of it.</summary>
    const float Tall = 738, Alone = 392;

    public EmployeePage(DataBase data, Member member, CharacterData employee)
        : base(Localization.GetText(LocalizeSheet.CharaClass, employee.Master.Id, employee.Master.ClassId) ?? "",
            data.WorkersOf(employee).Any() ? Tall : Alone)
    {
        // This is the maximum; the life that is left shows in the gauge of the member list.
        AddValue("hp", Office.EmployeeDetail_10, member.MaxHp, 24, 82);
        AddValue("attack", Office.EmployeeDetail_11, member.Attack, 24, 138);
        var figure = Add(new SkeletonGraphicBase { Position = new(354, 190), Scale = new(0.62f) });
        figure.SetResource(Director.I.Resource.GetWorldPerson(employee.ProfileMaster.AnimeName));
        figure.SetAnimeLoop("Idle_Front");

        var skill = data.Tables.SkillMaster[employee.Master.SkillID];
        var card = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 1, Palette.Paper, shade: 0)) { Bounds = new(18, 206, 426, 370) });
        card.Icon(skill.Plate, 12, 12);
        card.Write(Localization.GetText(LocalizeSheet.SkillName, (int)skill.Id) ?? "", new SKRect(86, 8, 318, 46),
            new(27, FontWeight.Black) { Wraps = false });
        card.Write(Office.EmployeeDetail_13, new SKRect(86, 44, 318, 74), new(20, FontWeight.Black) { Colour = Palette.Green, Wraps = false });
        card.Write(string.Format(ScriptLocalization.Common.Status_Rank, employee.SkillLv), new SKRect(318, 8, 396, 46),
            Lettering.Number with { Size = 23, Align = Align.Right });
        card.Write(skill.GetDetail(employee.SkillLv), new SKRect(14, 74, 396, 158),
            new(22) { LineHeight = 1.25f });

        // The height passed to the base tells whether there are workers, so Alone has to stay
        // below Tall.
        if (Height < Tall)
            return;
        this.Write(Office.EmployeeDetail_17, new SKRect(22, 376, 320, 410), new(25, FontWeight.Black) { Wraps = false });
        // A row takes 59 of its 63. The fifth starts at 412 + 4 * 63 = 664 and ends at 723, inside
        // the card's 738; a sixth would run over its edge.
        foreach (var (i, worker) in data.WorkersOf(employee).Index())
            AddWorker(worker, data.MaxHp(worker), 412 + i * 63);
    }

    void AddWorker(WorkerData worker, int maxHp, float y)
    {
        Add(new WorkerPlace { Bounds = SKRect.Create(20, y + 1, 58, 58) }).ShowWorker(worker.Master.IconName);
        this.Write(Localization.GetText(LocalizeSheet.WorkerFullName, worker.Master.EmployeeId, worker.Master.WorkerId) ?? "",
            new SKRect(88, y, 426, y + 34), new(23, FontWeight.Bold) { Wraps = false });
        // As in the member list, the cast keeps the fraction and the gauge stops at full.
        Add(new LifeGauge { Bounds = SKRect.Create(88, y + 36, 336, 18), Value = Math.Min(worker.WorldSave.Hp / (float)maxHp, 1) });
    }
}

/// <summary>Somebody who has joined the team on the way.</summary>
sealed class CompanionPage : StatusWindow.Page
{
    /// <summary>The largest that a figure can be; a cat is shown as tall as a vending machine.</summary>
    static readonly Vector2 Room = new(330, 226);

    public CompanionPage(Member member, CompanionData companion) : base(member.Name, 572)
    {
        var ground = Add(new Drawn(new(22, 58, Wide - 22, 388), static (sketch, box) =>
        {
            sketch.Piece(box, 12, 1, Palette.Tint(Palette.Sky, .2f), shade: 0);
            sketch.Fill($"O{box.MidX} 286 130 20", Palette.Ink.WithAlpha(40));
        }));
        // The ground is 400 wide, so 200 puts the figure on its middle, above the shadow drawn
        // there.
        var figure = ground.Add(new SkeletonGraphicBase { Position = new(200, 290) });
        figure.SetResource(Director.I.Resource.GetWorldCompanion(companion.Master.AnimeName));
        figure.SetAnimeLoop(Define.AnimRunFront);
        figure.SkeletonGraphic.Fit(Room);
        AddValue("hp", Office.EmployeeDetail_10, member.MaxHp, 100, 442);
        AddValue("attack", Office.EmployeeDetail_11, member.Attack, 100, 504);
    }
}

/// <summary>The relics that the team wears, in rows of four. A chosen one says what it does.</summary>
sealed class RelicPage : StatusWindow.Page
{
    const int Across = Define.MaxDisplayCount_SetHiddenTreasure, Rows = 5;
    const float Step = 102, RowTall = 104;

    readonly Drawn _description;
    readonly Label _name, _detail;
    /// <summary>
    /// Frames of the worn relics with their items, so that Choose can mark one and unmark the
    /// others. Empty places are not in it.
    /// </summary>
    readonly List<(ItemFrame Frame, MasterItemData Item)> _relics = [];
    MasterItemData? _chosen;

    public RelicPage(DataBase data) : base(ScriptLocalization.Sugoroku.Main_SetHiddenTreasure_Title, 738, Palette.Plum)
    {
        // The order is that of the relic table, not that in which they were put on. A relic whose
        // item is missing from the item table gives null, which OfType drops, so it takes no
        // place.
        List<MasterItemData> worn = [.. data.Tables.HiddenTreasureMaster.Values.Where(relic => data.HiddenTreasureSaveList.Contains(relic.Id))
            .Select(relic => data.Tables.ItemMaster.GetValueOrDefault(relic.ItemId)).OfType<MasterItemData>()];
        // Rounds up to whole rows, but never below the five in view. With four across, 21 relics
        // give (21 + 3) / 4 = 6 rows, and the last three places stay empty.
        int rows = Math.Max((worn.Count + Across - 1) / Across, Rows);
        // The view is 534 tall, just what five rows need (5 * 104 + 14), so scrolling starts with
        // the sixth row.
        var view = Add(new ScrollView(new Node { Size = new(424, rows * RowTall + 14) }) { Bounds = new(14, 40, 438, 54 + Rows * RowTall) });
        for (int i = 0; i < rows * Across; i++)
        {
            // The remainder gives the column and the whole quotient the row. With four across, i =
            // 6 is column 2 of row 1, at x 6 + 204 = 210 and y 16 + 104 = 120.
            var place = SKRect.Create(6 + i % Across * Step, 16 + i / Across * RowTall, 94, 90);
            if (i < worn.Count)
                AddRelic(view.Content, worn[i], place);
            else
                view.Content.Add(new Drawn(place, static (sketch, box) =>
                    sketch.Stroke($"B4 4 {box.Width - 8} {box.Height - 8} 12", Palette.PaperShade, 4, 10, 9)));
        }
        _description = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 10, 1, Palette.Tint(Palette.Lilac, .45f), shade: 0))
        {
            Bounds = new(18, 588, 426, 722), IsActive = false,
        });
        _name = _description.Write("", new SKRect(16, 8, 392, 48), new(27, FontWeight.Black) { Wraps = false });
        _detail = _description.Write("", new SKRect(16, 48, 392, 128), new(23) { LineHeight = 1.25f });
    }

    void AddRelic(Node parent, MasterItemData item, SKRect place)
    {
        var button = parent.Add(new RelicButton(item) { Name = $"Relic{item.Id}", Bounds = place });
        // Compared at the time of the click, so a second click on the same relic puts the choice
        // away.
        button.SetClick(() => Choose(_chosen == item ? null : item));
        _relics.Add((button.Frame, item));
    }

    /// <summary>
    /// Marks the frame of the item and shows its text. Null matches no frame, so it clears every
    /// mark and hides the description.
    /// </summary>
    void Choose(MasterItemData? item)
    {
        _chosen = item;
        foreach (var relic in _relics)
            relic.Frame.IsChosen = relic.Item == item;
        _description.IsActive = item is not null;
        _name.Text = item is null ? "" : Got.NameOf(item);
        _detail.Text = item is null ? "" : Localization.GetText(LocalizeSheet.ItemDetail, item.Id) ?? "";
    }

    sealed class RelicButton : PressButton
    {
        public RelicButton(MasterItemData item)
        {
            Frame = Add(new ItemFrame(item.Rarity, ItemPicture.Of(item)));
            Frame.Fill();
        }

        public ItemFrame Frame { get; }

        /// <summary>
        /// Pressed all the way, the frame fades to 0.8 instead of moving.
        /// </summary>
        protected override void OnSink(float depth) => Frame.Opacity = 1 - 0.2f * depth;
    }
}
