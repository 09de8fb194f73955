using Stage.Skeletons;
using static Q8206.Definition.Define.ResourceLoad;
using Pictures = Q8206.Util.AssetFamily<Stage.Picture>;
using Skeletons = Q8206.Util.AssetFamily<Stage.Skeletons.SkeletonData>;
using Sounds = Q8206.Util.AssetFamily<Stage.Sound>;
using Texts = Q8206.Util.AssetFamily<string>;

namespace Q8206.Util;

/// <summary>
/// Gives access to all baked assets. A scene queues what it needs (RegisterListItem …), awaits <see cref="StartLoadAll"/>, and then reads the assets
/// (GetItem …). LoadItem … loads a single one at once, and ReleaseDataItem … releases it. A change of scene releases all assets that are not in use,
/// and cancels whoever still waits.
/// </summary>
public sealed partial class ResourceManager(ResourceLoader loader, ResourceLoader references)
{
    [Operations] private readonly Skeletons _worldPerson = new(loader, CharaWorldPersonPath);
    [Operations] private readonly Pictures _worldWorker = new(loader, CharaWorldWorkerPath);
    [Operations] private readonly Skeletons _worldCompanion = new(loader, CharaWorldCompanionPath);
    [Operations] private readonly Skeletons _worldOther = new(loader, CharaWorldOtherPath);
    [Operations] private readonly Skeletons _battleEnemy = new(loader, BattleEnemyPath);
    [Operations] private readonly Skeletons _fieldEnemy = new(loader, FieldEnemyPath);

    [Operations] private readonly Pictures _iconOfficePerson = new(loader, IconCharaOfficePersonPath);
    [Operations] private readonly Pictures _iconOfficePersonMini = new(loader, IconCharaOfficePersonMiniPath);
    [Operations] private readonly Pictures _iconWorldPerson = new(loader, IconCharaWorldPersonPath);
    [Operations] private readonly Pictures _iconWorldWorker = new(loader, IconCharaWorldWorkerPath);
    [Operations] private readonly Pictures _iconWorldCompanion = new(loader, IconCharaWorldCompanionPath);
    [Operations] private readonly Pictures _iconEventIcon = new(loader, IconCharaEventPath);
    [Operations] private readonly Pictures _scenarioTalker = new(loader, ScenarioTalkerPath);

    [Operations] private readonly Pictures _item = new(loader, ItemPath);
    [Operations] private readonly Pictures _buff = new(loader, BuffPath);
    [Operations] private readonly Pictures _square = new(loader, SquarePath);
    [Operations] private readonly Pictures _iconWeapon = new(loader, IconWeaponPath);
    [Operations] private readonly Pictures _iconArmor = new(loader, IconArmorPath);
    [Operations] private readonly Pictures _iconAccessory = new(loader, IconAccessoryPath);

    [Operations] private readonly Pictures _backGround = new(loader, BackGroundBGPath);
    [Operations] private readonly Pictures _backGroundFL = new(loader, BackGroundFLPath);
    [Operations] private readonly Pictures _backGroundSky = new(loader, BackGroundSkyPath);
    [Operations] private readonly Pictures _locker = new(loader, LockerPath);
    [Operations] private readonly Pictures _room = new(loader, IconRoomPath);
    [Operations] private readonly Pictures _roomMini = new(loader, IconRoomMiniPath);
    [Operations] private readonly Pictures _cooperationBanner = new(loader, CooperationBannerPath);
    [Operations] private readonly AssetFamily<ITexture> _spriteAtlas = new(loader, SpriteAtlasPath);

    [Operations] private readonly Skeletons _battleSkillSkeleton = new(loader, BattleSkillSkeletonPath);
    [Operations] private readonly Skeletons _battleSummons = new(loader, BattleSummonsPath);
    [Operations] private readonly Pictures _battleSkillSprite = new(loader, BattleSkillSpritePath);
    [Operations] private readonly AssetFamily<ITexture> _battleSkillTexture = new(loader, BattleSkillTexturePath);
    [Operations]
    private readonly AssetFamily<SkillSpriteAnimationClips> _battleSkillSpriteAnimationClip = new(loader, BattleSkillSpriteAnimationClipPath);

    [Operations] private readonly Texts _officeMap = new(loader, OfficeMapPath);
    [Operations] private readonly Texts _stageMap = new(loader, StageMapPath);

    [Operations] private readonly Sounds _bgm = new(loader, BgmPath);
    [Operations] private readonly Sounds _se = new(loader, SePath);

    public ResourceManager(IAssets assets) : this(new(assets), new(assets, isPatient: true)) { }

    /// <inheritdoc cref="ResourceLoader.CancelWaiting"/>
    public void CancelWaiting()
    {
        loader.CancelWaiting();
        references.CancelWaiting();
    }

    /// <inheritdoc cref="ResourceLoader.StartLoadAll"/>
    public Task StartLoadAll() => Task.WhenAll(loader.StartLoadAll(), references.StartLoadAll());

    /// <summary>Empties the queue. What is loading still comes.</summary>
    public void ClearLoadList()
    {
        loader.ClearQueue();
        references.ClearQueue();
    }

    /// <inheritdoc cref="ResourceLoader.Remove"/>
    public void RemoveData(string keyName) => loader.Remove(keyName);

    /// <summary>Releases all loaded assets, whoever has asked for them. What is queued or loading still comes.</summary>
    public void ReleaseLoadAll()
    {
        loader.ReleaseAll();
        references.ReleaseAll();
    }

    /// <inheritdoc cref="ResourceLoader.ReleaseUnused"/>
    public void ReleaseUnused() => loader.ReleaseUnused();

    // Any asset, by its complete address.

    public Task RegisterListFullPath<T>(string fullPath) where T : class => loader.Register<T>(fullPath);

    public Task LoadFullPath<T>(string fullPath) where T : class
    {
        var loaded = RegisterListFullPath<T>(fullPath);
        loader.StartLoad();
        return loaded;
    }

    public T? GetFullPathData<T>(string fullPath) where T : class => loader.Get<T>(fullPath);

    public void ReleaseDataFullPath(string fullPath) => loader.Release(fullPath);

    // Assets by an <see cref="AssetReference"/>. They are kept apart from all others, and stay until they are released by a reference.

    public Task RegisterDataUseReference<T>(AssetReference reference) where T : class => references.Register<T>(reference.Address);

    public Task LoadDataUseReference<T>(AssetReference reference) where T : class
    {
        var loaded = RegisterDataUseReference<T>(reference);
        references.StartLoad();
        return loaded;
    }

    public T? GetDataUseReference<T>(AssetReference reference) where T : class => references.Get<T>(reference.Address);

    /// <inheritdoc cref="ResourceLoader.Remove"/>
    public void RemoveData(AssetReference reference) => references.Remove(reference.Address);

    public void ReleaseDataUseReference(AssetReference reference) => references.Release(reference.Address);

    // A figure in the office has a file for each animation.

    static string OfficePerson(string fileName, string animationName) => string.Format(CharaOfficePersonPath, fileName, animationName);

    public Task RegisterListOfficePerson(string fileName, string animationName) =>
        RegisterListFullPath<SkeletonData>(OfficePerson(fileName, animationName));

    public Task LoadOfficePerson(string fileName, string animationName) =>
        LoadFullPath<SkeletonData>(OfficePerson(fileName, animationName));

    public SkeletonData? GetOfficePerson(string fileName, string animationName) =>
        GetFullPathData<SkeletonData>(OfficePerson(fileName, animationName));

    public void ReleaseDataOfficePerson(string fileName, string animationName) => ReleaseDataFullPath(OfficePerson(fileName, animationName));

    /// <summary>Queues the portraits of all speakers, so that they are there when the talk begins.</summary>
    public void RegisterListTalkers(IEnumerable<MasterScenarioBase> lines)
    {
        foreach (var talker in lines.Select(line => line.Talker).Where(talker => talker is not ScenarioTalker.None).Distinct())
            RegisterListScenarioTalker(Define.GetTalkerIconFileName(talker));
    }

    // Tables. A kind that is no table loads nothing.

    static string Master(MasterKind kind) => string.Format(MasterPath, Define.Directory(kind), Define.File(kind));

    public Task RegisterListMaster(MasterKind kind) =>
        Define.File(kind) == "" ? Task.CompletedTask : RegisterListFullPath<string>(Master(kind));

    public Task LoadMaster(MasterKind kind) => Define.File(kind) == "" ? Task.CompletedTask : LoadFullPath<string>(Master(kind));

    public string? GetMaster(MasterKind kind) => GetFullPathData<string>(Master(kind));

    public void ReleaseDataMaster(MasterKind kind) => ReleaseDataFullPath(Master(kind));

    // Maps of the dice board.

    static string MapRoute(int worldId, int stageId) => string.Format($"{MapRouteFolderPath}/{MapRouteFilePath}", worldId, stageId);

    public Task RegisterListMapRoute(int worldId, int stageId) =>
        RegisterListFullPath<string>(MapRoute(worldId, stageId));

    /// <summary>The routes of a stage; null when its map is not loaded.</summary>
    public List<CreatedMapInfo>? GetMapRoute(int worldId, int stageId) =>
        GetFullPathData<string>(MapRoute(worldId, stageId)) is { } text ? MasterJson.Read<CreatedMapInfo>(text) : null;

    public void ReleaseDataMapRoute(int worldId, int stageId) => ReleaseDataFullPath(MapRoute(worldId, stageId));

    static string BossObjInfo(int worldId, int stageId) => string.Format($"{BossObjInfoFolderPath}/{BossObjInfoFilePath}", worldId, stageId);

    public Task RegisterListBossObjInfo(int worldId, int stageId) =>
        RegisterListFullPath<string>(BossObjInfo(worldId, stageId));

    /// <summary>Where the bosses of a stage stand; null when that is not loaded.</summary>
    public List<BossTileObjInfo>? GetBossObjInfo(int worldId, int stageId) =>
        GetFullPathData<string>(BossObjInfo(worldId, stageId)) is { } text ? MasterJson.Read<BossTileObjInfo>(text) : null;

    public void ReleaseDataBossObjInfo(int worldId, int stageId) => ReleaseDataFullPath(BossObjInfo(worldId, stageId));
}

/// <summary>Refers to an asset by its address, and can be passed on.</summary>
[NothingLeadsHere]
public sealed record AssetReference(string Address);
