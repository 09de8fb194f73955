namespace Game.Tests.Framework;

public class ResourceManagerTests
{
    readonly FakeAssets _assets = new();
    readonly ResourceManager _resources;
    readonly List<string> _heard = [];

    public ResourceManagerTests() => _resources = new(_assets);

    Action Hear(string what) => () => _heard.Add(what);

    static string Address(object name) => $"Assets/AssetBundle/Item/{name}.png";

    [Fact]
    public void Many_assets_go_out_in_waves_of_100_the_newest_first()
    {
        for (var i = 1; i <= 250; i++)
            _resources.RegisterListItem($"{i}");
        _resources.SetCompletedAll(Hear("all"));
        _resources.StartLoadAll();
        int[] asked = [0, 100, 200, 250];
        for (var wave = 1; wave <= 3; wave++)
        {
            Assert.Equal(
                Enumerable.Range(asked[wave - 1] + 1, asked[wave] - asked[wave - 1]).Reverse().Select(i => Address(i)),
                _assets.Asked.Skip(asked[wave - 1]));
            Assert.Empty(_heard);
            _assets.Answer(); // without an asset, as no such file exists
        }
        Assert.Equal(["all"], _heard);
    }

    [Fact]
    public void Everybody_who_asks_for_an_asset_hears_of_it_and_it_is_loaded_once()
    {
        _assets.Files[Address("A")] = _assets.Files[Address("B")] = Icon;
        _resources.RegisterListItem("A", Hear("first"));
        _resources.RegisterListItem("A", Hear("second"));
        _resources.RegisterListItem("B", Hear("B"));
        _resources.StartLoadAll();
        _resources.RegisterListItem("A", Hear("late"));
        _assets.Answer();
        Assert.Equal(["B", "first", "second", "late"], _heard);

        _heard.Clear();
        _resources.RegisterListItem("A", Hear("A again"));
        _resources.RegisterListItem("B", Hear("B again"));
        _resources.SetCompletedAll(Hear("all"));
        Assert.Empty(_heard);
        _resources.StartLoadAll();
        Assert.Equal(["B again", "A again", "all"], _heard);
        Assert.Equal(2, _assets.Asked.Count);
        Assert.Same(Icon, _resources.GetItem("A"));
    }

    [Fact]
    public void A_callback_can_load_the_next_asset_at_once()
    {
        _assets.Files[Address("A")] = _assets.Files[Address("B")] = Icon;
        void Chain(string name, string next) => _resources.LoadItem(name, () =>
        {
            _heard.Add(name);
            _resources.LoadItem(next, Hear(next));
        });
        Chain("A", "B");
        _assets.Answer();
        _assets.Answer();
        Assert.Equal(["A", "B"], _heard);
        _resources.RegisterListItem("B", Hear("first"));
        Chain("A", "B"); // both have been loaded already
        Assert.Equal(["A", "B", "A", "first", "B"], _heard);
    }

    [Fact]
    public void Callbacks_for_the_end_run_in_order_and_only_after_a_later_start()
    {
        _resources.RegisterListItem("A");
        _resources.SetCompletedAll(Hear("first"));
        _resources.StartLoadAll();
        _resources.SetCompletedAll(Hear("second"));
        _resources.StartLoadAll();
        _resources.SetCompletedAll(Hear("third"));
        _assets.Answer();
        Assert.Equal(["first", "second"], _heard);
        _resources.LoadItem("B");
        _assets.Answer();
        Assert.Equal(["first", "second"], _heard);
        _resources.StartLoadAll();
        Assert.Equal(["first", "second", "third"], _heard);
    }

    [Fact]
    public void A_missing_asset_is_tried_again_when_somebody_next_asks()
    {
        _resources.LoadItem("A", Hear("missing"));
        _assets.Answer();
        Assert.Null(_resources.GetItem("A"));

        _assets.Files[Address("A")] = Icon;
        _resources.LoadItem("A", Hear("there"));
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
            _resources.RegisterDataUseReference<Stage.Picture>(pointer, loaded => Assert.Same(pointer, loaded));
        _resources.SetCompletedAll(Hear("all"));
        foreach (int asked in (int[])[100, 150])
        {
            Assert.Empty(_heard);
            _resources.StartLoadAll();
            _assets.Answer();
            Assert.Equal(asked, _assets.Asked.Count);
        }
        Assert.Equal(["all"], _heard);
        _resources.ReleaseDataItem("1");
        Assert.Same(Icon, _resources.GetDataUseReference<Stage.Picture>(pointers[0]));
        _resources.ReleaseDataUseReference(pointers[0]);
        Assert.Null(_resources.GetDataUseReference<Stage.Picture>(pointers[0]));
    }

    [Fact]
    public void A_stage_has_its_routes_and_bosses_as_records()
    {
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
        Assert.Null(_resources.GetMapRoute(3, 3));
    }

    static readonly Stage.Picture Icon = new(default, new(64, 64));
}
