/*
 * Checks how ResourceManager queues, loads, shares and releases assets. The Register methods only
 * queue a request until StartLoadAll, while LoadItem sends its own at once. FakeAssets answers
 * nothing before Answer is called, so a test can act while a load is on its way, and its Asked
 * list shows what was requested. Hear notes in _heard when a task ends, so the order of that list
 * is the order in which callers were told.
 */
namespace Game.Tests.Framework;

public class ResourceManagerTests
{
    readonly FakeAssets _assets = new();
    readonly ResourceManager _resources;
    readonly List<string> _heard = [];

    public ResourceManagerTests() => _resources = new(_assets);

    /// <summary>
    /// Tests read the list right after Answer, without waiting, so the entry must be made in the
    /// same call that ends the task.
    /// </summary>
    void Hear(string what, Task loaded) => _heard.AddAfter(loaded, what);

    static string Address(object name) => $"Assets/AssetBundle/Item/{name}.png";

    [Fact]
    public void Many_assets_go_out_in_waves_of_100_the_newest_first()
    {
        for (var i = 1; i <= 250; i++)
            _resources.RegisterListItem($"{i}");
        Hear("all", _resources.StartLoadAll());
        // Totals after each wave; two neighbours bound one wave. The first wave asks for 100 down
        // to 1, the second for 200 down to 101, the third for 250 down to 201: newest first holds
        // within a wave, not across them.
        int[] asked = [0, 100, 200, 250];
        for (var wave = 1; wave <= 3; wave++)
        {
            Assert.Equal(
                Enumerable.Range(asked[wave - 1] + 1, asked[wave] - asked[wave - 1]).Reverse().Select(i => Address(i)),
                _assets.Asked.Skip(asked[wave - 1]));
            // Stands before Answer, so it also proves that the task is still open while the last
            // wave is out.
            Assert.Empty(_heard);
            _assets.Answer(); // without an asset, as no such file exists
        }
        Assert.Equal(["all"], _heard);
    }

    [Fact]
    public void An_error_while_an_asset_loads_is_reported_and_keeps_nobody_waiting()
    {
        // An exception in place of a file makes the load fail with it.
        _assets.Files[Address("A")] = new TimeoutException();
        Hear("A", _resources.RegisterListItem("A"));
        Hear("all", _resources.StartLoadAll());
        Fault.Handler = error => _heard.Add(error.GetType().Name);
        _assets.Answer();
        // The handler is static and would otherwise go on writing into this test's list.
        Fault.Handler = null;
        Assert.Equal(["TimeoutException", "A", "all"], _heard);
        Assert.Null(_resources.GetItem("A"));
    }

    [Fact]
    public void Everybody_who_asks_for_an_asset_hears_of_it_and_it_is_loaded_once()
    {
        _assets.Files[Address("A")] = _assets.Files[Address("B")] = Icon;
        Hear("first", _resources.RegisterListItem("A"));
        Hear("second", _resources.RegisterListItem("A"));
        Hear("B", _resources.RegisterListItem("B"));
        _resources.StartLoadAll();
        // A is already on its way here, so this caller joins that load and does not cause another.
        Hear("late", _resources.RegisterListItem("A"));
        _assets.Answer();
        // B comes first as the newest request; those who wait for A follow in the order in which
        // they asked.
        Assert.Equal(["B", "first", "second", "late"], _heard);

        _heard.Clear();
        Hear("A again", _resources.RegisterListItem("A"));
        Hear("B again", _resources.RegisterListItem("B"));
        // Even for a loaded asset a registration is only answered by StartLoadAll, though nothing
        // is requested again: Asked stays at 2.
        Assert.Empty(_heard);
        Hear("all", _resources.StartLoadAll());
        Assert.Equal(["B again", "A again", "all"], _heard);
        Assert.Equal(2, _assets.Asked.Count);
        Assert.Same(Icon, _resources.GetItem("A"));
    }

    [Fact]
    public void Whoever_has_his_asset_can_load_the_next_one_at_once()
    {
        _assets.Files[Address("A")] = _assets.Files[Address("B")] = Icon;
        // The code after the await runs inside Answer, so LoadItem is called again while the
        // manager is still telling its waiters.
        async void Chain(string name, string next)
        {
            await _resources.LoadItem(name);
            _heard.Add(name);
            Hear(next, _resources.LoadItem(next));
        }
        Chain("A", "B");
        _assets.Answer();
        _assets.Answer();
        Assert.Equal(["A", "B"], _heard);
        Hear("first", _resources.RegisterListItem("B"));
        Chain("A", "B"); // both have been loaded already
        // The registration of B was still waiting; the LoadItem for A answers it too, before Chain
        // goes on and adds "A".
        Assert.Equal(["A", "B", "first", "A", "B"], _heard);
    }

    [Fact]
    public void The_end_of_all_waits_for_what_is_asked_for_meanwhile()
    {
        _resources.RegisterListItem("A");
        Hear("first", _resources.StartLoadAll());
        // Requested after the first StartLoadAll, yet on its way before that one has ended. The
        // single Answer below serves both requests and ends both tasks in the order of their
        // start.
        _resources.LoadItem("B");
        Hear("second", _resources.StartLoadAll());
        Assert.Empty(_heard);
        _assets.Answer();
        Assert.Equal(["first", "second"], _heard);
        // With nothing queued the task is over at once, without an Answer.
        Hear("nothing to do", _resources.StartLoadAll());
        Assert.Equal(3, _heard.Count);
    }

    [Fact]
    public void A_missing_asset_is_tried_again_when_somebody_next_asks()
    {
        Hear("missing", _resources.LoadItem("A"));
        // A load that finds nothing still ends its task, but is not remembered as done, so the
        // next LoadItem asks again.
        _assets.Answer();
        Assert.Null(_resources.GetItem("A"));

        _assets.Files[Address("A")] = Icon;
        Hear("there", _resources.LoadItem("A"));
        _assets.Answer();
        Assert.Equal(["missing", "there"], _heard);
        Assert.Same(Icon, _resources.GetItem("A"));
    }

    [Fact]
    public void A_released_asset_is_gone_and_one_on_its_way_still_comes()
    {
        _assets.Files[Address("A")] = _assets.Files[Address("B")] = Icon;
        _resources.LoadItem("A");
        _assets.Answer();
        _resources.LoadItem("B");
        // Only A has arrived by now. B is still on its way, so the release does not touch it and
        // it is stored when it comes.
        _resources.ReleaseLoadAll();
        _assets.Answer();
        Assert.Null(_resources.GetItem("A"));
        Assert.Same(Icon, _resources.GetItem("B"));
    }

    [Fact]
    public void Assets_by_reference_load_one_batch_at_each_start_and_are_released_by_reference_only()
    {
        _assets.Files[Address(1)] = Icon;
        var pointers = Enumerable.Range(1, 150).Select(i => new AssetReference(Address(i))).ToArray();
        foreach (var pointer in pointers)
            _resources.RegisterDataUseReference<Stage.Picture>(pointer);
        // Item lists send their next wave by themselves; references need another StartLoadAll for
        // the 50 that are left over.
        foreach (int asked in (int[])[100, 150])
        {
            // Holds in the second round too: the first task does not end with its own 100 while
            // others are still queued.
            Assert.Empty(_heard);
            Hear($"{asked}", _resources.StartLoadAll());
            _assets.Answer();
            Assert.Equal(asked, _assets.Asked.Count);
        }
        Assert.Equal(["100", "150"], _heard);
        // Releasing the item named "1" must leave the reference alone, although both lead to the
        // same address.
        _resources.ReleaseDataItem("1");
        Assert.Same(Icon, _resources.GetDataUseReference<Stage.Picture>(pointers[0]));
        _resources.ReleaseDataUseReference(pointers[0]);
        Assert.Null(_resources.GetDataUseReference<Stage.Picture>(pointers[0]));
    }

    [Fact]
    public void A_stage_has_its_routes_and_bosses_as_records()
    {
        // The second square has no warpTo, to show that a missing one is read as (-1, -1) and not
        // as (0, 0), which could be a real square.
        _assets.Files["Assets/AssetBundle/StageMapData/MapRoute/World3_2.json"] = """
            {"target":[{"routeNum":1,"routeList":[{"pos":{"x":4,"y":-2},"kind":81,"nextDir":1,"warpTo":{"x":7,"y":8},"eventId":5},
            {"pos":{"x":5,"y":-2},"kind":2,"nextDir":10}],"forkList":[{"num":2,"dir":3}]}]}
            """;
        _assets.Files["Assets/AssetBundle/StageMapData/BossObjInfo/World3_2_BossObjInfo.json"] =
            """{"target":[{"eventId":2,"category":2,"pos":{"x":1,"y":2}}]}""";
        _resources.RegisterListMapRoute(3, 2);
        _resources.RegisterListBossObjInfo(3, 2);
        _resources.StartLoadAll();
        _assets.Answer();

        var route = Assert.Single(_resources.GetMapRoute(3, 2)!);
        Assert.Equal(new SquareInfo
        {
            Pos = new(4, -2), Kind = SquareKind.Warp_TypeStop, NextDir = Direction4.Right, WarpTo = new(7, 8),
            EventId = 5
        }, route.RouteList[0]);
        Assert.Equal(new(-1, -1), route.RouteList[1].WarpTo);
        Assert.Equal([new ForkInfo { Num = 2, Dir = Direction4.Down }], route.ForkList);
        Assert.Equal([new BossTileObjInfo { EventId = 2, Category = EnemyCategory.MiddleBoss, Pos = new(1, 2) }], _resources.GetBossObjInfo(3, 2)!);
        // This stage was never registered, so the answer is null and not an empty list.
        Assert.Null(_resources.GetMapRoute(3, 3));
    }

    static readonly Stage.Picture Icon = new(default, new(64, 64));
}
