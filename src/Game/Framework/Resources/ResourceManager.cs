using Stage.Skeletons;
using Pictures = Q8206.Util.AssetFamily<Stage.Picture>;
using Skeletons = Q8206.Util.AssetFamily<Stage.Skeletons.SkeletonData>;
using Sounds = Q8206.Util.AssetFamily<Stage.Sound>;
using Texts = Q8206.Util.AssetFamily<string>;

namespace Q8206.Util;

/// <summary>
/// The way to all baked assets. A scene queues what it needs (RegisterListItem …), tells
/// <see cref="SetCompletedAll"/> what follows, starts the batch and then reads the assets (GetItem …). LoadItem … loads a
/// single one at once, ReleaseDataItem … forgets it. A change of scene forgets all that nothing shows or holds.
/// </summary>
public sealed partial class ResourceManager(ResourceLoader loader)
{
    [Operations] private readonly Skeletons _worldPerson = new(loader, "Character/World/Person/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Pictures _worldWorker = new(loader, "Character/World/Worker/{0}.png");
    [Operations] private readonly Skeletons _worldCompanion = new(loader, "Character/World/Companion/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Skeletons _worldOther = new(loader, "Character/World/Other/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Skeletons _battleEnemy = new(loader, "Enemy/Battle/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Skeletons _fieldEnemy = new(loader, "Enemy/Field/{0}/{0}_SkeletonData.asset");
    readonly Skeletons _officePerson = new(loader, "Character/Office/Person/{0}_SkeletonData.asset");

    [Operations] private readonly Pictures _iconOfficePerson = new(loader, "IconCharacter/OfficePerson/{0}.png");
    [Operations] private readonly Pictures _iconOfficePersonMini = new(loader, "IconCharacter/OfficePersonMini/{0}.png");
    [Operations] private readonly Pictures _iconWorldPerson = new(loader, "IconCharacter/WorldPerson/{0}.png");
    [Operations] private readonly Pictures _iconWorldWorker = new(loader, "IconCharacter/WorldWorker/{0}.png");
    [Operations] private readonly Pictures _iconWorldCompanion = new(loader, "IconCharacter/WorldCompanion/{0}.png");
    [Operations] private readonly Pictures _iconEventIcon = new(loader, "IconCharacter/EventIcon/{0}.png");
    [Operations] private readonly Pictures _scenarioTalker = new(loader, "ScenarioTalker/{0}.png");

    [Operations] private readonly Pictures _item = new(loader, "Item/{0}.png");
    [Operations] private readonly Pictures _buff = new(loader, "Buff/{0}.png");
    [Operations] private readonly Pictures _square = new(loader, "Square/{0}.png");
    [Operations] private readonly Pictures _iconWeapon = new(loader, "Equip/IconWeapon/{0}.png");
    [Operations] private readonly Pictures _iconArmor = new(loader, "Equip/IconArmor/{0}.png");
    [Operations] private readonly Pictures _iconAccessory = new(loader, "Equip/IconAccessory/{0}.png");

    [Operations] private readonly Pictures _backGround = new(loader, "BackGround/BG/{0}.png");
    [Operations] private readonly Pictures _backGroundFL = new(loader, "BackGround/FL/{0}.png");
    [Operations] private readonly Pictures _backGroundSky = new(loader, "BackGround/Sky/{0}.png");
    [Operations] private readonly Pictures _locker = new(loader, "Locker/{0}.png");
    [Operations] private readonly Pictures _room = new(loader, "IconRoom/Room/{0}.png");
    [Operations] private readonly Pictures _roomMini = new(loader, "IconRoom/IconMini/{0}.png");
    [Operations] private readonly Pictures _cooperationBanner = new(loader, "CooperationBanner/{0}.png");

    [Operations] private readonly Skeletons _battleSkillSkeleton = new(loader, "Battle/SkillSkeleton/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Skeletons _battleSummons = new(loader, "Battle/Summons/{0}/{0}_SkeletonData.asset");
    [Operations] private readonly Pictures _battleSkillSprite = new(loader, "Battle/SkillSprite/{0}.png");
    [Operations] private readonly AssetFamily<ITexture> _battleSkillTexture = new(loader, "Battle/SkillTexture/{0}.png");
    [Operations]
    private readonly AssetFamily<SkillSpriteAnimationClips> _battleSkillSpriteAnimationClip =
        new(loader, "Battle/SkillSpriteAnimationClip/{0}.asset");

    /// <summary>The ground and the things of a stage.</summary>
    [Operations] private readonly Texts _stageMap = new(loader, "StageMapData/Block/{0}.json");

    [Operations] private readonly Sounds _bgm = new(loader, "Sound/{0}.wav");
    [Operations] private readonly Sounds _se = new(loader, "Sound/{0}.wav");

    readonly Texts _master = new(loader, "Master/{0}/{0}.json");
    readonly Texts _mapRoute = new(loader, "StageMapData/MapRoute/World{0}.json");
    readonly Texts _bossObjInfo = new(loader, "StageMapData/BossObjInfo/World{0}_BossObjInfo.json");

    public ResourceManager(IAssets assets) : this(new ResourceLoader(assets)) { }

    /// <inheritdoc cref="ResourceLoader.SetCompletedAll"/>
    public void SetCompletedAll(Action completed) => loader.SetCompletedAll(completed);

    /// <inheritdoc cref="ResourceLoader.ForgetCompleted"/>
    public void ForgetCompleted() => loader.ForgetCompleted();

    /// <inheritdoc cref="ResourceLoader.StartLoadAll"/>
    public void StartLoadAll() => loader.StartLoadAll();

    /// <summary>Loads all that is queued, and ends when nothing is queued or loading any more.</summary>
    public Task LoadAll() => TaskExtension.CallbackAwait(end =>
    {
        SetCompletedAll(end);
        StartLoadAll();
    });

    /// <summary>Empties the queue. What is loading still comes.</summary>
    public void ClearLoadList() => loader.ClearQueue();

    /// <inheritdoc cref="ResourceLoader.Remove"/>
    public void RemoveData(string keyName) => loader.Remove(keyName);

    /// <summary>Forgets every loaded asset, whoever asked for it. What is queued or loading still comes.</summary>
    public void ReleaseLoadAll() => loader.ReleaseAll();

    /// <inheritdoc cref="ResourceLoader.ReleaseUnused"/>
    public void ReleaseUnused() => loader.ReleaseUnused();

    // A figure in the office has a file for each animation.

    public void RegisterListOfficePerson(string fileName, string animationName, Action? completed = null) =>
        _officePerson.RegisterList($"{fileName}/{fileName}_{animationName}", completed);

    public void LoadOfficePerson(string fileName, string animationName, Action? completed = null) =>
        _officePerson.Load($"{fileName}/{fileName}_{animationName}", completed);

    public SkeletonData? GetOfficePerson(string fileName, string animationName) =>
        _officePerson.Get($"{fileName}/{fileName}_{animationName}");

    public void ReleaseDataOfficePerson(string fileName, string animationName) => _officePerson.ReleaseData($"{fileName}/{fileName}_{animationName}");

    // Anything, by its whole address.

    public void RegisterListFullPath<T>(string fullPath, Action? completed = null) where T : class => loader.Register<T>(fullPath, completed);

    public void LoadFullPath<T>(string fullPath, Action? completed = null) where T : class
    {
        RegisterListFullPath<T>(fullPath, completed);
        loader.StartLoad();
    }

    public T? GetFullPathData<T>(string fullPath) where T : class => loader.Get<T>(fullPath);

    public void ReleaseDataFullPath(string fullPath) => loader.Release(fullPath);

    // Tables. A kind that is no table loads nothing.

    public void RegisterListMaster(MasterKind kind, Action? completed = null)
    {
        if (Define.File(kind) is not "" and var file)
            _master.RegisterList(file, completed);
    }

    public void LoadMaster(MasterKind kind, Action? completed = null)
    {
        if (Define.File(kind) is not "" and var file)
            _master.Load(file, completed);
    }

    public string? GetMaster(MasterKind kind) => _master.Get(Define.File(kind));

    public void ReleaseDataMaster(MasterKind kind) => _master.ReleaseData(Define.File(kind));

    // Maps of the dice board.

    public void RegisterListMapRoute(int worldId, int stageId, Action? completed = null) =>
        _mapRoute.RegisterList($"{worldId}_{stageId}", completed);

    /// <summary>The routes of a stage; null when its map is not loaded.</summary>
    public List<CreatedMapInfo>? GetMapRoute(int worldId, int stageId) =>
        _mapRoute.Get($"{worldId}_{stageId}") is { } text ? MasterJson.Read<CreatedMapInfo>(text) : null;

    public void ReleaseDataMapRoute(int worldId, int stageId) => _mapRoute.ReleaseData($"{worldId}_{stageId}");

    public void RegisterListBossObjInfo(int worldId, int stageId, Action? completed = null) =>
        _bossObjInfo.RegisterList($"{worldId}_{stageId}", completed);

    /// <summary>Where the bosses of a stage stand; null when that is not loaded.</summary>
    public List<BossTileObjInfo>? GetBossObjInfo(int worldId, int stageId) =>
        _bossObjInfo.Get($"{worldId}_{stageId}") is { } text ? MasterJson.Read<BossTileObjInfo>(text) : null;

    public void ReleaseDataBossObjInfo(int worldId, int stageId) => _bossObjInfo.ReleaseData($"{worldId}_{stageId}");
}
