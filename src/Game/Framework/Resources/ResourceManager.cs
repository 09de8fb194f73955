using Stage.Skeletons;
using static Q8206.Definition.Define.ResourceLoad;
using Pictures = Q8206.Util.AssetFamily<Stage.Picture>;
using Skeletons = Q8206.Util.AssetFamily<Stage.Skeletons.SkeletonData>;
using Sounds = Q8206.Util.AssetFamily<Stage.Sound>;
using Texts = Q8206.Util.AssetFamily<string>;

namespace Q8206.Util;

/// <summary>
/// Gives access to all baked assets. A scene queues what it needs (RegisterListItem …), sets with <see cref="SetCompletedAll"/> what follows, starts
/// loading, and then reads the assets (GetItem …). LoadItem … loads a single one at once, and ReleaseDataItem … releases it. A change of scene
/// releases all assets that are not in use.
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

    /// <inheritdoc cref="ResourceLoader.SetCompletedAll"/>
    public void SetCompletedAll(Action completed)
    {
        int busy = 2;
        loader.SetCompletedAll(End);
        references.SetCompletedAll(End);

        void End()
        {
            if (--busy == 0)
                completed();
        }
    }

    /// <inheritdoc cref="ResourceLoader.ForgetCompleted"/>
    public void ForgetCompleted()
    {
        loader.ForgetCompleted();
        references.ForgetCompleted();
    }

    /// <inheritdoc cref="ResourceLoader.StartLoadAll"/>
    public void StartLoadAll()
    {
        loader.StartLoadAll();
        references.StartLoadAll();
    }

    /// <summary>Loads all that is queued, and ends when nothing is queued or loading any more.</summary>
    public Task LoadAll() => TaskExtension.CallbackAwait(end =>
    {
        SetCompletedAll(end);
        StartLoadAll();
    });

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

    public void RegisterListFullPath<T>(string fullPath, Action? completed = null) where T : class => loader.Register<T>(fullPath, completed);

    public void LoadFullPath<T>(string fullPath, Action? completed = null) where T : class
    {
        RegisterListFullPath<T>(fullPath, completed);
        loader.StartLoad();
    }

    public T? GetFullPathData<T>(string fullPath) where T : class => loader.Get<T>(fullPath);

    public void ReleaseDataFullPath(string fullPath) => loader.Release(fullPath);

    // Assets by an <see cref="AssetReference"/>. They are kept apart from all others, and stay until they are released by a reference.

    public void RegisterDataUseReference<T>(AssetReference reference, Action<AssetReference>? completed = null) where T : class =>
        references.Register<T>(reference.Address, completed is null ? null : () => completed(reference));

    public void LoadDataUseReference<T>(AssetReference reference, Action<AssetReference>? completed = null) where T : class
    {
        RegisterDataUseReference<T>(reference, completed);
        references.StartLoad();
    }

    public T? GetDataUseReference<T>(AssetReference reference) where T : class => references.Get<T>(reference.Address);

    /// <inheritdoc cref="ResourceLoader.Remove"/>
    public void RemoveData(AssetReference reference) => references.Remove(reference.Address);

    public void ReleaseDataUseReference(AssetReference reference) => references.Release(reference.Address);

    // A figure in the office has a file for each animation.

    static string OfficePerson(string fileName, string animationName) => string.Format(CharaOfficePersonPath, fileName, animationName);

    public void RegisterListOfficePerson(string fileName, string animationName, Action? completed = null) =>
        RegisterListFullPath<SkeletonData>(OfficePerson(fileName, animationName), completed);

    public void LoadOfficePerson(string fileName, string animationName, Action? completed = null) =>
        LoadFullPath<SkeletonData>(OfficePerson(fileName, animationName), completed);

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

    public void RegisterListMaster(MasterKind kind, Action? completed = null)
    {
        if (Define.File(kind) != "")
            RegisterListFullPath<string>(Master(kind), completed);
    }

    public void LoadMaster(MasterKind kind, Action? completed = null)
    {
        if (Define.File(kind) != "")
            LoadFullPath<string>(Master(kind), completed);
    }

    public string? GetMaster(MasterKind kind) => GetFullPathData<string>(Master(kind));

    public void ReleaseDataMaster(MasterKind kind) => ReleaseDataFullPath(Master(kind));

    // Maps of the dice board.

    static string MapRoute(int worldId, int stageId) => string.Format($"{MapRouteFolderPath}/{MapRouteFilePath}", worldId, stageId);

    public void RegisterListMapRoute(int worldId, int stageId, Action? completed = null) =>
        RegisterListFullPath<string>(MapRoute(worldId, stageId), completed);

    /// <summary>The routes of a stage; null when its map is not loaded.</summary>
    public List<CreatedMapInfo>? GetMapRoute(int worldId, int stageId) =>
        GetFullPathData<string>(MapRoute(worldId, stageId)) is { } text ? MasterJson.Read<CreatedMapInfo>(text) : null;

    public void ReleaseDataMapRoute(int worldId, int stageId) => ReleaseDataFullPath(MapRoute(worldId, stageId));

    static string BossObjInfo(int worldId, int stageId) => string.Format($"{BossObjInfoFolderPath}/{BossObjInfoFilePath}", worldId, stageId);

    public void RegisterListBossObjInfo(int worldId, int stageId, Action? completed = null) =>
        RegisterListFullPath<string>(BossObjInfo(worldId, stageId), completed);

    /// <summary>Where the bosses of a stage stand; null when that is not loaded.</summary>
    public List<BossTileObjInfo>? GetBossObjInfo(int worldId, int stageId) =>
        GetFullPathData<string>(BossObjInfo(worldId, stageId)) is { } text ? MasterJson.Read<BossTileObjInfo>(text) : null;

    public void ReleaseDataBossObjInfo(int worldId, int stageId) => ReleaseDataFullPath(BossObjInfo(worldId, stageId));
}

/// <summary>Refers to an asset by its address, and can be passed on.</summary>
public sealed record AssetReference(string Address);
