// The numbers of all enumerations in this folder stand in save files, tables, maps and server replies:
// a member never changes its number, and a gap stays a gap.
namespace Q8206.Definition;

/// <summary>The scenes. A scene is loaded by the name of its member.</summary>
public enum SceneName
{
    First, Splash, Title, OfficeTop, Employee, Room, Locker, Collection, Sugoroku, Field, Dungeon, Battle, Shop,
    MailBox = 13, Comic, CooperationLinkage, CooperationMission, SampleScene, DebugTop, DebugOfficeTop,
    DebugSugoroku = 20,
    Draw, Drinks,
}

/// <summary>What one scene can hand over to the next.</summary>
public enum TempKey
{
    None, CollectionIndex, MessageCount, InduceCharacter, ShopBlackCoin, ShopGold, TargetCooperationAppli,
    DebugBattleSample = 7, DebugBattleSampleUseDeckChara,
    /// <summary>Where a trip has broken off.</summary>
    BrokenTrip,
    /// <summary>What the company had before the last trip.</summary>
    CompanyBefore,
    /// <summary>How much of the board the player wants to see, until the trip is over.</summary>
    BoardZoom,
}

/// <summary>Kinds of baked files.</summary>
public enum ResourceType
{
    None, Sprite, SpriteAtlas, Template, Skeleton, Sound, TextAsset, Tile, Texture, MapObject, SkillSpriteAnimationClips, NameFreeFile,
    NameFreeFolder = 12,
}

/// <summary>How far a file is on its way into the game.</summary>
[NothingLeadsHere]
public enum LoadState
{
    None, Wait, Load, Complete,
}

/// <summary>Method of a server request.</summary>
public enum RequestType
{
    Get, Post,
}

/// <summary>Kind of a web page that opens inside the game.</summary>
public enum WebViewType
{
    Normal, TermsOfService,
}

/// <summary>How an account operation ended, as the server tells it.</summary>
public enum AccountStatus
{
    Succeeded, Running, Unexecuted, Failed, TimedOut, Aborted, Unknown, Error,
}
