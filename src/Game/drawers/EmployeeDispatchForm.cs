/*
 * Builds a page for one stage on which the player picks a team and items, and redraws both after
 * each choice. A tap on the team opens EmployeeSelectDialog with the current ids; the form waits
 * until it closes and takes over its Chosen list. The items go another way: SelectWorldItem is not
 * asked for a result, and Show reads them again from DataStore. EmployeeSelectTeam draws the
 * places both on the form and at the top of the dialog, so a change to its measures moves both.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Drawers;

/// <summary>The old form of a trip: ten people, four things to take along, and what the company expects. Nobody hands it in any more.</summary>
public sealed class EmployeeDispatchForm : DrawerPage
{
    public const int MaxItems = 4;

    readonly HomeTables _tables;
    readonly EmployeeSelectTeam _selectTeam;
    readonly ItemFrame[] _worldItemIcons;
    /// <summary>
    /// Ids in the order of their places. A new form starts with an empty team, since nothing here
    /// stores the list.
    /// </summary>
    IReadOnlyList<int> _selectIds = [];

    public EmployeeDispatchForm(HomeTables tables, StageFacts stage) : base(ScriptLocalization.Office.Locker_SelectTransfer, Palette.Blue)
    {
        _tables = tables;
        var row = Body.Add(new FileRow(stage.Name, $"{stage.Number}  {stage.Level}") { Free = 150, Bounds = new(20, 18, 620, 118) });
        row.Icon("stamina", 470, 22, 52);
        row.Write($"{stage.Stamina}", new SKRect(530, 20, 590, 76), Lettering.Number with { Size = 34 });
        Head(128, ScriptLocalization.Office.Status_TitleOrganization);
        _selectTeam = Body.Add(new EmployeeSelectTeam { Position = new(24, 170) });
        // The box covers the whole team, 24 + 592 = 616 and 170 + 240 = 410, so a tap on a person
        // or on an empty place opens the same dialog.
        Open("Team", new(24, 170, 616, 410), () => SelectTeam().Forget());
        Head(420, ScriptLocalization.Office.Locker_WorldItem);
        _worldItemIcons = SelectWorldItem.AddPlaces(Body, 24, 464);
        Open("Items", new(24, 464, 616, 594), () => SelectItems().Forget());
        var missions = Body.Add(new LabelButton(ScriptLocalization.Office.Locker_MissionButton)
        {
            Name = "Missions", Bounds = new(170, 640, 470, 726),
        });
        missions.SetClick(() => Director.I.Dialog.ShowDialog(new MissionDialog(), this).Forget());
        SelectWorldItem.ForgetMissing();
        Show();
    }

    void Head(float y, string text) => Body.Write(text, new SKRect(28, y, 428, y + 40), new(26, FontWeight.Black) { Wraps = false });

    void Open(string name, SKRect box, Action open) => Body.Add(new TouchArea { Name = name, Bounds = box }).Tapped += open;

    void Show()
    {
        _selectTeam.Show(_selectIds);
        SelectWorldItem.Show(_tables, _worldItemIcons, DataStore.Item.GetPrevWorldItem());
    }

    async Task SelectTeam()
    {
        var dialog = new EmployeeSelectDialog(_tables, _selectIds);
        await Director.I.Dialog.ShowDialog(dialog, this);
        // Null keeps the team as it was. An empty list is not null, so whoever resets and then
        // confirms clears the team.
        _selectIds = dialog.Chosen ?? _selectIds;
        Show();
    }

    async Task SelectItems()
    {
        await Director.I.Dialog.ShowDialog(new SelectWorldItem(_tables), this);
        Show();
    }
}

/// <summary>Ten places in two rows, 592 × 240, in which whoever goes along runs already.</summary>
public sealed class EmployeeSelectTeam : Node
{
    public const int Places = 10;
    const int Across = 5;

    public void Show(IReadOnlyList<int> ids)
    {
        // The places are built anew at each call, so the old ones must go first or they would pile
        // up.
        DestroyChildren();
        for (int i = 0; i < Places; i++)
        {
            var place = Add(new Drawn(static (sketch, box) => sketch.Box(box, 12, Palette.PaperShade)));
            // Place 7 is in column 7 % 5 = 2 and row 7 / 5 = 1, so it begins at 240, 122.
            place.Bounds = SKRect.Create(i % Across * 120, i / Across * 122, 112, 112);
            // Fewer ids leave the last places empty, and ids after the tenth are not drawn. Id 7
            // gives WorldPerson007.
            if (i < ids.Count)
                place.Add(new ScreenFigure("Person", $"WorldPerson{ids[i]:000}", Define.AnimRun) { Position = new(56, 100), Scale = new(.46f) });
        }
    }
}

/// <summary>Who goes along: the ten above, everybody below.</summary>
public sealed class EmployeeSelectDialog : DialogBase
{
    readonly Teams _teams;
    /// <summary>
    /// The choice while the dialog is open. The form learns of it through Chosen, which Confirm
    /// alone sets.
    /// </summary>
    readonly Choice _current;
    readonly EmployeeSelectTeam _selectTeam;
    readonly OrganizationScroll _employeeDispatchScroll;

    public EmployeeSelectDialog(HomeTables tables, IReadOnlyList<int> ids)
        : base(new DialogCard(new(11, 110, 629, 1060), ScriptLocalization.Office.Locker_SelectList, tape: Palette.Blue))
    {
        (_teams, _current) = (new(tables), new(EmployeeSelectTeam.Places, ids));
        _selectTeam = Card.Add(new EmployeeSelectTeam { Position = new(17, 56) });
        _employeeDispatchScroll = Card.Add(new OrganizationScroll { Bounds = new(2, 304, 616, 838), SelectButtonCallback = Select });
        Card.Add(new LabelButton(ScriptLocalization.Office.Locker_WorldItemReset) { Name = "Reset", Bounds = new(86, 848, 300, 936) }).SetClick(() =>
        {
            _current.Reset();
            Show();
        });
        Card.Add(new StampButton(ScriptLocalization.Office.Worker_Select) { Name = "Confirm", Bounds = new(318, 848, 532, 936) }).SetClick(() =>
        {
            // Must come before the dialog closes, because the form reads Chosen once its wait is
            // over.
            Chosen = _current.Ids;
            CloseDialog();
        });
        _employeeDispatchScroll.UpdateData(Rows());
        _selectTeam.Show(_current.Ids);
    }

    /// <summary>Null when it was closed without a choice.</summary>
    public IReadOnlyList<int>? Chosen { get; private set; }

    void Select(int id)
    {
        // A refused change makes no sound and redraws nothing. After an accepted one, whether the
        // id is now in the list tells adding from removing.
        if (!_current.Change(id))
            return;
        Director.I.Sound.PlaySe(_current.Ids.Contains(id) ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        Show();
    }

    void Show()
    {
        _selectTeam.Show(_current.Ids);
        _employeeDispatchScroll.UpdateSelect(Rows());
    }

    /// <summary>
    /// SelectNumber is the place in the choice, counted from 1: with ids 12 and 5 the row of 5 gets
    /// 2. IndexOf gives -1 for people not chosen, so they get 0.
    /// </summary>
    List<OrganizationSelectData> Rows() =>
    [
        .. OrganizationSelectData.Of(_teams, -1).Select(row => row with { SelectNumber = _current.Ids.ToList().IndexOf(row.Id) + 1 }),
    ];
}
