/*
 * Numbers the music and the sound effects in two separate lists, so one number means different
 * sounds: 12 is Comic in BgmDefine but CareerUp in SeDefine. A member without a number counts on
 * from the one before it, so a new member belongs at the end of its list; placed in the middle, it
 * would shift the members after it or share a number with the next explicit one.
 */
namespace Q8206.Definition;

/// <summary>Music.</summary>
public enum BgmDefine
{
    None, TitleRetro, OfficeHome, Field01, Field02, Field03, Boss01, Boss02, Boss03, Event01, Event02, TitleRaw,
    /// <summary>
    /// Comic is 12, which counting on from None would give as well, so this list has no gap and
    /// Settlement is 15.
    /// </summary>
    Comic = 12, Comic2, Comic3, Settlement,
}

/// <summary>Sound effects.</summary>
public enum SeDefine
{
    None, ButtonOK, ButtonCancel, ButtonDisable, OpenDialog, CloseDialog, ScrollMove, ButtonOKSmall, ButtonOKBig,
    GetRewardItem = 9, JoinEmployee, JoinWorker, CareerUp, CombineEquipment, ChangeLocker, OpenLocker,
    SuckedIntoLocker = 16, SelectIcon, RemoveIcon, RunCharacter, ChangePage, OpenOffice, LevelUpOffice,
    IndicateGachaNormalIcon = 23, IndicateGachaRareIcon, BeforeIndicateGachaIcon, HealInn, ContactWithEnemy,
    LowerSlotLever = 28, Footsteps, SlotReelsSnipping, SlotStop, SlotRewardAreDetermined, EnteringBossBattle,
    RollingDice = 34, BouncingDice, CharacterMovesThroughSquares, CharacterStopsOnSquare, CollidingWithEnemy,
    Critical = 39, Heal, ItemIconDisplay, ItemIconFlashing, PowerUp, PowerDown, UsingSkill, FlyingBusinessCards,
    FallingMeteors = 47, ExplodingMeteors, RunningGiantCreature, LockerSummoning, PowerfulTackle,
    TackleActivationStarting = 52, LaunchBeam, ChargeBeam, FireballAppearing, FireballHitting, SuperVoice,
    MissileExplosion = 58, MissileBeingFired, FallOfThunder, HugeThrustingVigorouslyOutOfTheEarth, VictoryBattle,
    DefeatBattle = 63, GetGold, TextAnimation, RewardIsUpOnResultScreen, NewDiceRefill, Smoke, AttractionWhistle,
    ProtectionAmuletWarding = 70, ContactWithStrongEnemy, OccurPositiveEvents, OccurNegativeEvents,
    OpenTreasureChest = 74, JumpTreasureChest, AcquiredRareItem, Damaged, DamageEffect,
    OccurSignificantNegativeEvents = 79, GodOfDeathAttacks, SignsWhenGodOfDeathCreepsUp, WarpStart, WarpEnd,
    MagicCircleActivation = 84, FairyMagic, DevilMagic, VictoryBossBattle, DisplayingItemsInResults,
    UsingDeliveryTelephone = 89, TensionUp, TensionDown, OpenDialogRetro, CloseDialogRetro, BossAlert, EnemyDead,
    DropTreasure = 96, PopupSpeechBubble, SwapComicPage, ComicFancy, SurprisedEffect01, SurprisedEffect02,
    ComicLockerWind = 102, ComicGrass, ComicBushes,
    /// <summary>
    /// ComicBushes is 104, so 105 has no member; without the explicit number this one would slide
    /// down to 105.
    /// </summary>
    ComicFallingStar = 106,
    /// <summary>
    /// 107 has no member either. Counting on from 108, SoupSong is 113 and the next free number is
    /// 114.
    /// </summary>
    ComicOpenLocker = 108, ComicAnxietyJingle, ComicSlimeJumping, MaxTensionGaugeEffect, ItemGet, SoupSong,
}
