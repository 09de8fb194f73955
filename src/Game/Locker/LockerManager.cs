using Q8206.Network;
using Q8206.OfficeTop;

namespace Q8206.Locker;

/// <summary>The changing room between office and trips: a locker for each unlocked world, its stages, and the dialog that starts a trip.</summary>
public sealed class LockerManager : CompanyScene
{
    /// <summary>Drops tables from memory when a team departs. The board loads anew what it needs; the tables of enemies are kept for it.</summary>
    static readonly Action[] HomeTableRemovals =
    [
        DataStore.Character.RemoveCharacterMaster, DataStore.Character.RemoveCharacterProfileMaster, DataStore.Character.RemoveOfficeAnimationMaster,
        DataStore.Skill.RemoveSkillMaster, DataStore.World.RemoveWorldMaster, DataStore.World.RemoveWorldNameMaster,
        DataStore.Office.RemoveOfficeMaster, DataStore.Item.RemoveItemMaster,
        DataStore.Worker.RemoveAbilityMaster, DataStore.Worker.RemoveFamilyMaster, DataStore.Worker.RemoveNameMaster,
        DataStore.Worker.RemovePersonMaster, DataStore.Worker.RemoveWorkerMaster,
        DataStore.SugorokuWorld.RemoveSugorokuWorldMaster, DataStore.Collection.RemoveCollectionMaster,
        DataStore.Equip.RemoveEquipMaster, DataStore.Equip.RemoveEquipSpecialMaster,
        DataStore.HiddenTreasure.RemoveHiddenTreasureMaster, DataStore.Potential.RemovePotentialMaster,
        DataStore.Scenario.RemoveStageClearScenarioMaster, DataStore.Scenario.RemoveCharacterScenarioMaster,
        DataStore.Scenario.RemoveTutorialScenarioMaster,
        DataStore.Cooperation.RemoveCooperationAppliMaster, DataStore.Cooperation.RemoveCooperationMissionMaster,
    ];

    readonly Node _lockerTransform;
    readonly MoveLockerScroll _moveLocker;
    readonly LockerDisplay _display;
    HomeTables _tables = null!;
    DispatchStart _start = null!;
    DispatchDialog _dispatchDialog = null!;
    StatusDialog _statusDialog = null!;

    public LockerManager()
    {
        _lockerTransform = Add(new Node { Name = "Room", Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        var backGround = _lockerTransform.Add(new MoveLockerBackGround { Position = new(Canvas.Least.X / 2, 0) });
        _moveLocker = _lockerTransform.Add(new MoveLockerScroll(backGround)
        {
            StartMoveCallback = () => SetDoors(isOpen: false),
            EndMoveCallback = () => SetDoors(isOpen: true),
            ChangeIndexCallback = () => _display!.Show(_tables, _moveLocker!),
            Bounds = new(-400, 222, Canvas.Least.X + 400, MoveLockerBackGround.Floor),
        });
        _display = Add(new LockerDisplay(_moveLocker));
        _display.SelectButton.SetClick(() => Enter());
        _display.RewardButton.SetClick(() => Enter());
        _display.ReturnButton.SetClick(Return);
        _display.InduceCharacter.SetClick(() =>
        {
            _moveLocker.SetLockerIndex(_display.InduceCharacter.ClearMaxId); // worlds are counted from 0 there
            SetDoors(isOpen: true);
            Enter().Forget();
        });
        _display.CollectionButton.SetClick(() =>
        {
            Director.I.TempData.Add(TempKey.CollectionIndex, _moveLocker.Index);
            Director.I.Scene.FadeTo(SceneName.Collection);
        });
        Add(HeaderManager);
    }

    /// <summary>A wider window shows more of the row.</summary>
    protected override void OnArrange() => _moveLocker.LoadNear();

    protected override SeDefine[] CommonSounds =>
    [
        SeDefine.ChangeLocker, SeDefine.SuckedIntoLocker, SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.CareerUp,
        SeDefine.IndicateGachaRareIcon, SeDefine.ChangePage, SeDefine.IndicateGachaNormalIcon, SeDefine.CombineEquipment,
    ];

    protected override SeDefine[] Sounds => [SeDefine.OpenLocker, SeDefine.GetRewardItem, SeDefine.Footsteps];

    protected override async Task Load()
    {
        var director = Director.I;
        if (!director.Time.IsInitTime)
            director.Time.UpdateServerTime(isBackGround: true).Forget();
        HasMoved().Forget(); // who has left the game open hears of it before he chooses a team
        _tables = await HomeTables.Load(this);
        _start = new(_tables, director.Common);
        _dispatchDialog = Add(new DispatchDialog(_tables, _start) { RecoverStamina = HeaderManager.OpenRecoveryStaminaDialog });
        _dispatchDialog.StatusUpButton.SetClick(() => _statusDialog.OpenDialog());
        _statusDialog = Add(new StatusDialog(_tables)
        {
            CloseStartCallback = () =>
            {
                HeaderManager.LoadData();
                _dispatchDialog.UpdateData();
            },
        });
        InitLockerList();
        await Open();
    }

    void InitLockerList()
    {
        // A later version may know worlds that this one does not.
        int[] worlds = [.. DataStore.World.GetWorldProgressList().Select(row => row.Id).Distinct().Where(id => _tables.StagesOf(id).Any()).Order()];
        _moveLocker.Init(worlds.Select((world, i) =>
        {
            var locker = new LockerItem(world, string.Format(Define.ResourceLoad.LockerPath, _tables.StagesOf(world).First().LockerIcon));
            locker.SetClick(() => Choose(i));
            return locker;
        }));
        _display.InduceCharacter.InitInduceCharacter(_tables);
        (int World, int Stage)? again = DataStore.Dispatch.GetProgress() is DispatchProgress.Retry
            && DataStore.Dispatch.GetSugorokuMap() is var (world, stage, _) ? (world, stage) : null;
        int invited = Director.I.TempData.Take(TempKey.InduceCharacter, -1);
        _moveLocker.SetLockerIndex(invited >= 0 ? invited : StartIndex(worlds, again?.World));
        SetDoors(isOpen: true);
        if (invited >= 0)
        {
            Enter().Forget(); // the player has followed a hint to this world, and now chooses the stage
        }
        else if (again is not null)
        {
            DataStore.Dispatch.DeleteFile();
            Enter(again.Value.Stage).Forget();
        }
    }

    /// <summary>
    /// The world that is shown first unless the player has asked for one: one that has not been visited yet, or else that of the last trip.
    /// </summary>
    public static int LikelyWorld =>
        DataStore.World.GetWorldProgressList().Find(static row => row is { StageId: 1, IsFirstPlay: false })?.Id
        ?? DataStore.World.GetBeforeWorldId();

    /// <summary>
    /// The locker that is in the middle at first: that of the trip to be repeated, or else the one last seen in the album, or the likely one.
    /// </summary>
    static int StartIndex(int[] worlds, int? again)
    {
        if (again is not { } world)
        {
            if (Director.I.TempData.Take(TempKey.CollectionIndex, -1) is >= 0 and var left)
                return left;
            world = LikelyWorld;
        }
        return Array.FindLastIndex(worlds, known => known <= world);
    }

    /// <summary>Opens the locker in the middle and shuts all others, or shuts all of them. While the row moves, none can be clicked.</summary>
    void SetDoors(bool isOpen)
    {
        foreach (var locker in _moveLocker.Lockers)
        {
            bool isCurrent = locker == _moveLocker.Current;
            locker.IsEnable = isOpen && !(isCurrent && locker.IsLock);
            if (isOpen && isCurrent)
                locker.OpenDoor();
            else
                locker.CloseDoor();
        }
        _display.SetEnable(isOpen);
    }

    /// <summary>The locker in the middle is entered. Any other comes there first.</summary>
    void Choose(int index)
    {
        if (index == _moveLocker.Index)
            Enter().Forget();
        else
            _moveLocker.MoveNextLocker(index - _moveLocker.Index);
    }

    /// <summary>
    /// Opens the list of stages, and for the chosen one the form that starts a trip. If the player closes that, the list opens again; otherwise the
    /// team departs.
    /// </summary>
    /// <param name="stage">A stage that is to be repeated: its form opens at once, without the list.</param>
    async Task Enter(int? stage = null)
    {
        int world = _moveLocker.CurrentId;
        if (_moveLocker.IsMove || world == 0)
            return;
        while ((stage ?? await SelectStage(world)) is { } chosen)
        {
            stage = null;
            if (await _dispatchDialog.Ask(world, chosen) is { } team)
            {
                this.Begin(() => Depart(team), ScreenWord.Home.SomethingWrong);
                return;
            }
            await _dispatchDialog.Closed;
        }
    }

    async Task<int?> SelectStage(int world)
    {
        var dialog = new TransferDialog(_tables, world) { Claimed = HeaderManager.CountMoney };
        await Director.I.Dialog.ShowDialog(dialog, this);
        _display.Show(_tables, _moveLocker);
        return dialog.Chosen;
    }

    /// <summary>
    /// Whether the company was received on another device, where this trip would be lost. Then the player is told, and led to the first screen.
    /// While the server cannot be reached, nobody knows.
    /// </summary>
    static async Task<bool> HasMoved() => (await AppRestClient.Login(Failure.Noted, isQuiet: true)).ErrorCode == ServerFault.HasMoved;

    /// <summary>
    /// Plays the departure and changes to the board, where <see cref="World.Sugoroku.SugorokuManager"/> goes on with the trip. If the server has
    /// maintenance by now, the trip is called off instead.
    /// </summary>
    async Task Depart(IReadOnlyList<int> team)
    {
        const float WhiteTime = 0.4f;
        var director = Director.I;
        director.BackKey.RemoveKeyCallback(this);
        director.Sound.LeaveMainBgm();
        var moved = HasMoved();
        await Add(new Departure(HeaderManager, _display, _lockerTransform)).Play(team, _tables.CharacterProfileMaster);
        director.Fade.SetFadeColor(1, 1, 1, 1);
        await director.Fade.FadeOut(WhiteTime).WaitAsync(Gone);
        director.Sound.ClearSound();
        RemoveAllMasterData();
        director.Resource.ReleaseLoadAll();
        using var overlay = new LoadingHold(); // until both answers are there: all is white
        var answer = await AppRestClient.GetAppData(Failure.Leaves).WaitAsync(Gone);
        if (answer is not { IsSuccess: true, ResultData: { } app } || await moved.WaitAsync(Gone))
            return; // the error leads to another scene; the trip is stored, and goes on later
        if (app.IsMaintenance)
        {
            _start.CallOff();
            DestroyChildren();
            this.Leave(SceneName.Title, app.MaintenanceDescription.NowText, ScriptLocalization.ErrorMessageList.CommonList_11);
            return;
        }
        director.Scene.ChangeScene(SceneName.Sugoroku, true);
    }

    static void RemoveAllMasterData() => Array.ForEach(HomeTableRemovals, static remove => remove());
}
