/*
 * Sets down, group by group, which folder holds the files, what their names look like, what the
 * group is called, which type they have and how many go together. Most rows are written out; those
 * for the master tables come from the helper Master, because they differ only in a name. A folder
 * may serve several groups, and then the pattern of the name separates them: the Sound folder is
 * split into BGM, SE and ME, with 1, 10 and 5 files to a pack. The patterns are regular
 * expressions tied to the end of the name, so OfficePerson[0-9]{3,3}$ accepts OfficePerson012 but
 * not OfficePerson12.
 */
namespace Q8206.Definition;

/// <summary>How the files of a folder are packed.</summary>
/// <param name="FileName">What the name of a file in the folder must match.</param>
/// <param name="GroupCount">How many files share a pack.</param>
public sealed record AssetGroupData(string FolderPath, string FileName, string GroupName, ResourceType Type, int GroupCount);

public static partial class Define
{
    /// <summary>All groups of baked files. They tell what the names of files look like; nothing reads them while the game runs.</summary>
    public static readonly IReadOnlyList<AssetGroupData> AssetGroupDefine =
    [
        new("AssetBundle/Character/Office/Person/", "OfficePerson[0-9]{3,3}$", "CharaOfficePerson", ResourceType.Skeleton, 10),
        new("AssetBundle/Character/World/Person/", "WorldPerson[0-9]{3,3}$", "CharaWorldPerson", ResourceType.Skeleton, 10),
        new("AssetBundle/Character/World/Worker/", "WorldWorker[0-9]{3,3}.png$", "CharaWorldWorker", ResourceType.Sprite, 10),
        new("AssetBundle/Character/World/Companion/", "WorldCompanion[0-9]{3,3}$", "CharaWorldCompanion", ResourceType.Skeleton, 10),
        new("AssetBundle/Character/World/Other/", "WorldOther[0-9]{3,3}$", "CharaWorldOther", ResourceType.Skeleton, 10),
        new("AssetBundle/Enemy/Battle/", "BattleEnemy[0-9]{4,4}$", "BattleEnemy", ResourceType.Skeleton, 10),
        new("AssetBundle/Enemy/Field/", "FieldEnemy[0-9]{4,4}$", "FieldEnemy", ResourceType.Skeleton, 10),
        new("AssetBundle/Item/", "IconItem[0-9]{4,4}.png$", "Item", ResourceType.Sprite, 100),
        new("AssetBundle/Buff/", "IconBuff[0-9]{4,4}.png$", "Buff", ResourceType.Sprite, 100),
        new("AssetBundle/Square/", "IconSquare[0-9]{4,4}.png$", "Square", ResourceType.Sprite, 100),
        new("AssetBundle/ScenarioTalker/", "IconScenarioTalker[0-9]{4,4}.png$", "ScenarioTalker", ResourceType.Sprite, 100),
        new("AssetBundle/Equip/IconWeapon/", "IconWeapon[0-9]{4,4}.png$", "IconWeapon", ResourceType.Sprite, 100),
        new("AssetBundle/Equip/IconArmor/", "IconArmor[0-9]{4,4}.png$", "IconArmor", ResourceType.Sprite, 100),
        new("AssetBundle/Equip/IconAccessory/", "IconAccessory[0-9]{4,4}.png$", "IconAccessory", ResourceType.Sprite, 100),
        new("AssetBundle/Locker/", "LockerWorld[0-9]{3,3}.png$", "LockerWorld", ResourceType.Sprite, 100),
        new("AssetBundle/IconRoom/Room/", "IconRoom[0-9]{3,3}.png$", "IconRoom", ResourceType.Sprite, 100),
        new("AssetBundle/IconRoom/IconMini/", "IconRoomMini[0-9]{3,3}.png$", "IconRoomMini", ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/OfficePerson/", "IconOfficePerson.*[0-9]{3,3}.png$", "IconOfficePerson", ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/OfficePersonMini/", "IconOfficePersonMini.*[0-9]{3,3}.png$", "IconOfficePersonMini",
            ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/WorldPerson/", "IconWorldPerson[0-9]{3,3}.png$", "IconWorldPerson", ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/WorldWorker/", "IconWorldWorker[0-9]{3,3}.png$", "IconWorldWorker", ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/WorldCompanion/", "IconWorldCompanion[0-9]{3,3}.png$", "IconWorldCompanion", ResourceType.Sprite, 100),
        new("AssetBundle/IconCharacter/EventIcon/", "EventIcon.*.png$", "IconEventIcon", ResourceType.Sprite, 100),
        new("AssetBundle/Sound/", "BGM.*.wav$", "BGM", ResourceType.Sound, 1),
        new("AssetBundle/Sound/", "SE.*.wav$", "SE", ResourceType.Sound, 10),
        new("AssetBundle/Sound/", "ME.*.wav$", "ME", ResourceType.Sound, 5),
        new("AssetBundle/BackGround/BG/", "BattleBG[0-9]{2,2}.png$", "BackGroundBG", ResourceType.Sprite, 100),
        new("AssetBundle/BackGround/FL/", "BattleFL[0-9]{2,2}.png$", "BackGroundFL", ResourceType.Sprite, 100),
        new("AssetBundle/BackGround/Sky/", "BattleSky[0-9]{2,2}.png$", "BackGroundSky", ResourceType.Sprite, 100),
        new("AssetBundle/OfficeMap/", ".*$", "OfficeMap", ResourceType.MapObject, 10),
        new("AssetBundle/StageMapData/", ".*$", "StageMap", ResourceType.MapObject, 10),
        new("AssetBundle/SpriteAtlas/", ".*$", "SpriteAtlas", ResourceType.NameFreeFile, 100),
        new("AssetBundle/Battle/SkillSkeleton/", ".*$", "SkillSkeleton", ResourceType.NameFreeFolder, 100),
        new("AssetBundle/Battle/SkillSprite/", ".*$", "SkillSprite", ResourceType.NameFreeFile, 100),
        new("AssetBundle/Battle/SkillSpriteAnimationClip/", ".*$", "SkillSpriteAnimationClip", ResourceType.NameFreeFile, 100),
        new("AssetBundle/Battle/SkillSpriteAnimationSprites/", ".*$", "SkillSpriteAnimationSprites", ResourceType.NameFreeFolder, 100),
        new("AssetBundle/Battle/SkillTexture/", ".*$", "SkillTexture", ResourceType.NameFreeFile, 100),
        new("AssetBundle/Battle/SkillCommonSkeleton/", ".*$", "SkillCommonSkeleton", ResourceType.NameFreeFolder, 100),
        new("AssetBundle/CooperationBanner/", "CooperationBanner_[0-9]{3,3}_[0-9]{1,1}.png$", "CooperationBanner", ResourceType.Sprite, 100),
        Master(MasterKind.Character), Master(MasterKind.CharacterProfile), Master(MasterKind.OfficeAnimation), Master(MasterKind.Dungeon),
        Master(MasterKind.Enemy), Master(MasterKind.EnemySkeleton), Master(MasterKind.Skill), Master(MasterKind.Item), Master(MasterKind.Office),
        Master(MasterKind.Worker), Master(MasterKind.WorkerAbility), Master(MasterKind.WorkerFamily), Master(MasterKind.WorkerName),
        Master(MasterKind.WorkerPerson), Master(MasterKind.World), Master(MasterKind.WorldName), Master(MasterKind.Equip),
        Master(MasterKind.EquipSpecial), Master(MasterKind.Buff), Master(MasterKind.Square), Master(MasterKind.SugorokuWorld),
        Master(MasterKind.EnemyAppear), Master(MasterKind.Mission), Master(MasterKind.Collection), Master(MasterKind.Companion),
        Master(MasterKind.HiddenTreasure), Master(MasterKind.Potential), Master(MasterKind.CompanyExp), Master(MasterKind.TutorialScenario),
        Master(MasterKind.StoryScenario), Master(MasterKind.CharacterScenario), Master(MasterKind.StageClearScenario),
        Master(MasterKind.BattleComment), Master(MasterKind.CooperationAppli), Master(MasterKind.CooperationMission),
        new("AssetBundle/StageMapData/MapRoute/", "World.*.json$", "MapRoute", ResourceType.TextAsset, 100),
    ];

    /// <summary>
    /// Folder, pattern and group name all come from the same File(kind), so they cannot drift
    /// apart. If File gives X, the row has the folder AssetBundle/Master/X/, the pattern X.json$
    /// and the group MasterX, where the last $ of the pattern is the end of the name and not part
    /// of the interpolation. The count of 1 gives each table a pack of its own. The list above
    /// names its kinds one by one, so a new MasterKind gets a row only when a call is added there.
    /// Those calls run while the static fields of Define are being set, so File must already work
    /// at that time.
    /// </summary>
    static AssetGroupData Master(MasterKind kind) =>
        new($"AssetBundle/Master/{File(kind)}/", $"{File(kind)}.json$", $"Master{File(kind)}", ResourceType.TextAsset, 1);
}
