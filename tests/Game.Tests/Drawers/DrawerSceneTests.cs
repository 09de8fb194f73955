/*
 * Plays the filing cabinet, the rooms page and the old dispatch form through real touches. The
 * constructor fills the static DataStore, Open registers a scene and waits until it can be
 * pressed, and the tests then tap and compare what is shown or stored. The broadest test presses
 * whatever button it finds until nothing new turns up and checks that the employees' helpers
 * stayed as they were. It relies on Pressable, which lists only what a touch would reach at that
 * moment.
 */
using Q8206;
using Q8206.Drawers;
using Q8206.OfficeTop;

namespace Game.Tests.Drawers;

/// <summary>The filing cabinet and other pages that the game never opens, played by touch.</summary>
public class DrawerSceneTests : SceneTest
{
    /// <summary>
    /// The worker ids of employees 1 to 3, both stored by the constructor and compared after all
    /// the pressing. Two, one and no helpers are covered.
    /// </summary>
    static readonly int[][] Helpers = [[1, 9], [17], []];

    public DrawerSceneTests()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.User.SetMoney(3000);
        DataStore.Character.SetCharacterList(Helpers.Select((workers, i) => new UserCharacterData
        {
            Id = i + 1, Level = i == 0 ? 20 : 3, CareerCount = i == 0 ? 1 : 2, SkillLv = 1, WorkerIds = [.. workers], WeaponId = i + 1,
        }));
        // Pieces 1 to 3 are worn by the employees with the same ids, 4 and 5 are spare weapons,
        // and 6 is the one armor.
        DataStore.Equip.SetEquipList(Enumerable.Range(1, 6).Select(id => new UserEquipData
        {
            Id = id, EquipId = 1, Rare = 3, Level = 1, ItemType = id < 6 ? ItemType.Weapon : ItemType.Armor, SpecialOne = 1, SpecialTwo = 2,
        }));
        DataStore.Item.SetItemList(BakedBoards.Home.ItemMaster.Keys.Take(3).Select(id => new UserItemData { Id = id, Quantity = 1 }));
    }

    void Open(SceneName name, Func<Node> create)
    {
        TakeThread();
        Director.Scene.Scenes.Set(name, create);
        Open(name);
    }

    void Open(SceneName name)
    {
        // Changing the scene takes frames, so the wait goes on until a drawer page stands and
        // something can be pressed.
        Director.Scene.ChangeScene(name, true);
        Until(() => Director.Scene.CheckScene(name) && All<DrawerPage>().Length > 0 && Pressable().Any(), $"{name}");
    }

    /// <summary>The cabinet with recruits and seats for them, so that some could get into the employees' records by mistake.</summary>
    static EmployeeManager Cabinet() => new()
    {
        Recruits = static tables =>
        {
            var recruits = new Recruits(tables, seats: 4, free: 3);
            // Recruits are drawn before the page gets them, so they are on offer from its first
            // frame.
            recruits.Recruit();
            return recruits;
        },
    };

    /// <summary>The form is no scene, so its sounds are not loaded.</summary>
    Node Form()
    {
        Director.Sound.TellsMissing = false;
        var scene = new PlainScene();
        var form = scene.Add(new EmployeeDispatchForm(new(BakedBoards.Home), new(BakedBoards.Home, 1, 2)) { StartCallback = _left.AddRange });
        form.AddKeys(form.StartButton);
        return scene;
    }

    /// <summary>
    /// The ids handed over by the form's StartCallback, in that order; it stays empty until the
    /// trip starts.
    /// </summary>
    readonly List<int> _left = [];

    /// <summary>Everything that can be pressed now, with names that stay the same.</summary>
    IEnumerable<(string Name, Vector2 At)> Pressable()
    {
        // While the cover is on, the scene changes or the screen is faded out, nothing is listed,
        // which is why callers wait for an entry.
        if (Engine.Pointers.Cover.IsOn || Director.Scene.IsSceneChange || Director.Fade.IsFadeOut())
            yield break;
        foreach (var node in All<Node>().Where(static node => node is IPressTarget { TakesPresses: true }))
        {
            var at = Vector2.Transform(node.Size / 2, node.BoxMatrix);
            // A touch at the node's centre must come back to this very node; one that lies under a
            // dialog or another button is passed over.
            if (Engine.Pointers.Hit(at)?.Above<IPressTarget>() != node)
                continue;
            string home = (node.Above<DialogBase>() ?? (Node?)node.Above<DrawerPage>())?.GetType().Name ?? "";
            // The rounded position sets apart buttons of the same type and name, such as those in
            // the rows of a list.
            yield return ($"{home}.{node.GetType().Name}.{node.Name}.{at.X:0}.{at.Y:0}", at);
        }
    }

    /// <summary>Presses the buttons that were pressed least, until nothing new appears any more.</summary>
    string[] PressEverything(SceneName scene)
    {
        // A new name sets idle back to 0 and the loop then raises it to 1, so the walk ends after
        // 149 presses in a row without a discovery.
        const int Patience = 150;
        Dictionary<string, int> presses = [];
        for (int idle = 0; idle < Patience; idle++)
        {
            // A press may have led out of the scene; it is opened again with the creator set
            // before, and the counts go on.
            if (!Director.Scene.CheckScene(scene))
                Open(scene);
            // Unseen buttons count as 0 and so go first, which leads the walk into freshly opened
            // dialogs. MinBy would throw on an empty list, so each round ends by waiting for a
            // target.
            var (name, at) = Pressable().MinBy(target => presses.GetValueOrDefault(target.Name));
            if (presses.TryAdd(name, 0))
                idle = 0;
            presses[name]++;
            Tap(at);
            Step(20);
            Until(() => Pressable().Any(), $"Anything after {name}");
        }
        return [.. presses.Keys];
    }

    /// <summary>
    /// A null creator stands for Form, an instance method that this static data cannot name. The
    /// strings are the dialogs that the walk has to reach.
    /// </summary>
    public static TheoryData<SceneName, Func<Node>?, string[]> Scenes => new()
    {
        {
            SceneName.Employee, Cabinet,
            ["EmployeeDialog", "SelectEquipDialog", "SelectMemberDialog", "AutoSelectDialog", "WorkerDetailDialog", "EquipSynthesizeDialog"]
        },
        { SceneName.Room, static () => new RoomManager(), ["RoomDialog"] },
        { SceneName.Shop, null, ["EmployeeSelectDialog", "AutoSelectDialog", "SelectWorldItem", "MissionDialog"] },
    };

    [Theory]
    [MemberData(nameof(Scenes))]
    public void No_button_gives_an_employee_other_helpers(SceneName name, Func<Node>? create, string[] dialogs)
    {
        Open(name, create ?? Form);
        string[] pressed = PressEverything(name);
        // Comes before the helpers are compared, because unchanged helpers prove nothing if the
        // dialogs were never opened.
        Assert.All(dialogs, dialog => Assert.Contains(pressed, button => button.StartsWith(dialog)));
        Assert.Equal(Helpers, DataStore.Character.GetCharacterList().Select(employee => employee.WorkerIds.ToArray()));
    }

    [Fact]
    public void Ten_people_fit_on_the_old_form_and_whoever_is_held_shows_his_card()
    {
        DataStore.Character.SetCharacterList(
            Enumerable.Range(1, 12).Select(static id => new UserCharacterData { Id = id, Level = 1, CareerCount = 1 }));
        Open(SceneName.Shop, Form);
        Press("Place1");
        // All twelve are tapped in the order of their ids; the form has ten places, so 11 and 12
        // find none.
        foreach (var person in All<OrganizationScrollIconSmall>().OrderBy(static person => person.EmployeeId))
            Tap(person);
        Press("Confirm");
        Assert.Equal(Enumerable.Range(1, 10), All<EmployeeDispatchIcon>().Select(static place => place.EmployeeId));

        // The pointer goes down and is not lifted, so it is holding that opens the card and not a
        // tap.
        Engine.Step([new(InputKind.PointerDown, Named("Place4").WorldPosition)]);
        Until(() => All<EmployeeDialog>().Length > 0, "The card");
    }

    [Fact]
    public void The_members_run_off_the_old_form_before_the_trip_starts()
    {
        Open(SceneName.Shop, Form);
        Press("Start"); // without a team nothing happens
        Press("Place1");
        foreach (var person in All<OrganizationScrollIconSmall>().OrderByDescending(static person => person.EmployeeId))
            Tap(person);
        Press("Confirm");
        // Tap is used and not Press, whose 60 further frames could let the run finish before the
        // empty list is checked.
        Tap(Named("Start"));
        Assert.Empty(_left);
        var runners = All<EmployeeSelectAnimation>();
        Until(() => _left.Count > 0, "The start");
        // The ids come in the order in which the members were chosen, which was from the highest
        // down.
        Assert.Equal([3, 2, 1], _left);
        Assert.Equal(3, runners.Length);
        Assert.All(runners, static runner => Assert.False(runner.IsActive));

        // No frame is stepped after this call, so the task must already be complete and the runner
        // switched off when it returns.
        var run = runners[0].SetMove(100, new(320, 0), 320); // he is there already
        Assert.Equal((true, false), (run.IsCompletedSuccessfully, runners[0].IsActive));
    }

    [Theory]
    [InlineData(EmployeeDialog.DetailState.None, true, 2)]
    [InlineData(EmployeeDialog.DetailState.NotEquip, false, 2)]
    [InlineData(EmployeeDialog.DetailState.NoGet, false, 0)]
    public void A_staff_card_can_be_changed_only_looked_at_or_shows_a_silhouette(EmployeeDialog.DetailState state, bool isOpen, int arrows)
    {
        Open(SceneName.Employee, Cabinet);
        Director.Dialog.ShowDialog(new EmployeeDialog(new(BakedBoards.Home), 1, state), Engine.Canvas).Forget();
        Step(60);
        // Only arrows inside the dialog are counted, since the page behind it may have its own.
        Assert.Equal((isOpen, arrows), (Pressable().Any(static button => button.Name.Contains(".Weapon.")),
            All<PageArrow>().Count(static arrow => arrow.Above<EmployeeDialog>() is not null)));
    }

    [Fact]
    public void Gear_is_sorted_by_its_stars_and_equal_pieces_stay_in_their_order()
    {
        DataStore.Equip.SetEquipList(((int[])[2, 4, 2, 3]).Select((rarity, i) => new UserEquipData
        {
            Id = i + 1, EquipId = 1, Rare = rarity, Level = 1, ItemType = ItemType.Weapon, SpecialOne = 1, SpecialTwo = 2,
        }));
        Open(SceneName.Employee, Cabinet);
        Press("Gear");
        // The stars are 2, 4, 2 and 3, and the button goes from unsorted to most stars first, then
        // fewest first, then back. Pieces 1 and 3 are equal and keep their order both ways, so one
        // sorting is not the other reversed.
        foreach (int[] order in (int[][])[[1, 2, 3, 4], [2, 4, 1, 3], [1, 3, 4, 2], [1, 2, 3, 4]])
        {
            Assert.Equal(order, All<EquipItem>().Where(static item => item.ItemId > 0).OrderBy(static item => item.WorldPosition.X)
                .Select(static item => item.ItemId));
            Press("Sort");
        }
    }

    [Fact]
    public void Three_storeys_show_each_room_with_its_level_and_its_highest()
    {
        ScriptLocalization.Load("English", "Office/Room_IconText\t{0}/{1}");
        // Level 99 is above what room 1 has, so its highest is shown instead; rooms 4 to 6 have no
        // data and show 0.
        DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 99 }, new() { Id = 2, Level = 4 }, new() { Id = 3, Level = 1 }]);
        Open(SceneName.Room, static () => new RoomManager());
        var rooms = BakedBoards.Home.OfficeMaster.Values
            .Select(static room => (Button: (CommonButton)Named($"Room{room.Id}"), Top: room.FloorList.Count)).ToArray();
        int[] levels = [rooms[0].Top, 4, 1, 0, 0, 0];
        Assert.Equal(levels.Zip(rooms, static (level, room) => $"{level}/{room.Top}"), rooms.Select(static room => room.Button.Text));
        Assert.Equal([2, 2, 2], rooms.GroupBy(static room => room.Button.WorldPosition.Y).Select(static storey => storey.Count()));

        // At the highest level there is nothing to decide.
        foreach (var (room, buttons) in (ReadOnlySpan<(string, int)>)[("Room1", 1), ("Room2", 2), ("Room6", 2)])
        {
            // Room 1 offers one button because it is at its top, while room 6 at level 0 offers
            // two like room 2. Ok closes the dialog before the next room is pressed.
            Press(room);
            Assert.Equal(buttons, All<ButtonBase>().Count(static button => button.Above<RoomDialog>() is not null));
            Press("Ok");
        }
    }

    void Press(string name)
    {
        Tap(Named(name));
        Step(60);
    }
}
