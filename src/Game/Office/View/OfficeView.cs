namespace Q8206.OfficeTop;

/// <summary>The office to look at and to build in: its rooms, what floats over them, and what a touch there leads to.</summary>
public sealed class OfficeView : Node
{
    /// <summary>The height of a standing figure with a hat.</summary>
    static readonly Vector2 Head = new(0, 1.1f);
    /// <summary>How far to the right of the chief his bag floats, past the tag of the room.</summary>
    static readonly Vector2 Aside = new(.5f, 0);

    readonly Rooms _rooms;
    readonly HeaderManager _header;
    readonly OfficeObjectManager _objectManager;
    readonly MoveOfficeCamera _camera;
    readonly List<OpenFloorButton> _floorButtonList = [];
    readonly SideIncome _income;
    OfficeCharacterManager? _staff;

    public OfficeView(HomeTables tables, OfficeMap map, HeaderManager header)
    {
        Fill();
        (_rooms, _header) = (new(tables), header);
        _objectManager = new(map);
        _camera = Add(new MoveOfficeCamera(_objectManager));
        var tags = _camera.Add(new FloatingTags(_camera));
        bool isTutorial = DataStore.Scenario.IsTutorial;
        foreach (var floor in map.Floors)
        {
            var button = tags.Float(new OpenFloorButton(floor.Id) { IsEnable = !isTutorial }, () => floor.ButtonPosition, .7f, 1.7f);
            button.SetClick(() => ClickFloorButton(floor));
            _floorButtonList.Add(button);
        }
        var chief = map.Floors.SelectMany(floor => floor[OfficePattern.Cheap].Objects)
            .Where(thing => thing.ObjectType is OfficeObjectType.SectionChief).MaxBy(desk => desk.Id)!;
        _income = new(tables);
        tags.Float(new OfflineMark(_income, () => OpenSideMoney().Forget()), () => chief.Place + Head + Aside, .6f, 1.2f);
        UpdateOpenFloor();
        _camera.LookAtRooms();
    }

    /// <summary>Run when funds or rooms may have changed.</summary>
    public Action? Changed { get; set; }

    /// <summary>Loads the staff, which takes some time, and adds them to the office.</summary>
    public async Task LoadStaff()
    {
        var staff = _objectManager.Add(new OfficeCharacterManager(_objectManager.Places)
        {
            OpenOfflineRewardCallback = () => OpenSideMoney().Forget(),
        });
        await staff.LoadAnimation();
        _staff = staff;
        UpdateOpenFloor([.. _rooms.All.Select(static room => room.Id)]);
    }

    /// <param name="opened">Rooms that were just opened, where employees may get a desk.</param>
    void UpdateOpenFloor(params IReadOnlyCollection<int> opened)
    {
        _objectManager.UpdateOpenFloor(_rooms);
        _staff?.UpdateFloors(_rooms.All.Where(static room => room.IsInUse).ToDictionary(room => room.Id, room => room.Pattern), opened);
        _camera.UpdateLimit();
        UpdateFloorButtons();
    }

    /// <summary>Lets the header count to what the company has now, and shows what it can build with that.</summary>
    public void CountMoney()
    {
        _header.CountMoney();
        UpdateFloorButtons();
    }

    /// <summary>Shows what can be built, also after money has been spent elsewhere.</summary>
    public void UpdateFloorButtons()
    {
        foreach (var button in _floorButtonList)
        {
            var room = _rooms[button.FloorId];
            button.Show(room, _rooms.IsReleased(room), DataStore.User.GetMoney());
        }
        Changed?.Invoke();
    }

    /// <summary>What can be done about a room now: build, hurry the builders, look at what they have built.</summary>
    async Task ClickFloorButton(FloorPlan floor)
    {
        var room = _rooms[floor.Id];
        if (!_rooms.IsReleased(room))
        {
            Director.I.Dialog.Refuse(ScriptLocalization.Office.Room_NoOpenTitle,
                string.Format(ScriptLocalization.Office.Room_NoOpenBody, room.Master.OpenWorld));
            return;
        }
        if (room.IsFinished)
        {
            _rooms.Complete(room.Id);
            UpdateOpenFloor(room.Level == 0 ? [room.Id] : []);
            Director.I.Sound.PlaySe(SeDefine.IndicateGachaRareIcon, ExpandCompleteDialog.SoundDelay);
            await Director.I.Dialog.ShowDialog(new ExpandCompleteDialog(_rooms[room.Id], floor, isMax: false), this);
            return;
        }
        await Director.I.Dialog.ShowDialog(room switch
        {
            { State: FloorState.Progress } => new HurryDialog(_rooms, room, floor),
            { IsTop: true } => new ExpandCompleteDialog(room, floor, isMax: true),
            _ => new ExpandOfficeDialog(_rooms, room, floor),
        }, this);
        _header.CountMoney();
        UpdateOpenFloor();
    }

    /// <summary>Opens the dialog for the side income, and then shows what was collected.</summary>
    async Task OpenSideMoney()
    {
        if (!SideIncome.IsOpen)
            return;
        var dialog = new SideMoneyDialog(_income);
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (dialog.Collected.Count == 0)
            return;
        _header.CountMoney();
        UpdateOpenFloor();
        await ItemGetDialog.Open(dialog.Collected, this);
    }
}
