/*
 * Holds the path patterns of the game's baked files as compile-time constants, all starting from
 * one root folder. Nothing here opens a file or checks that it exists: code that loads one fills a
 * pattern with string.Format and passes the result on. The text in front of a placeholder mirrors
 * the folder tree, so a folder and its pattern have to change together. As these are constants, an
 * assembly that uses one carries a copy of it and must be rebuilt after a change.
 */
namespace Q8206.Definition;

public static partial class Define
{
    /// <summary>Where baked files lie. In a format, {0} stands for the file's name and {1} for what else tells it from others.</summary>
    public static class ResourceLoad
    {
        /// <summary>
        /// Ends with a slash, because the patterns append their folder directly to it.
        /// </summary>
        const string Root = "Assets/AssetBundle/";

        /// <summary>
        /// Needs two arguments, and string.Format throws when given only one. The name is used
        /// twice, for the folder and for the start of the file: "7" and "A" give
        /// Character/Office/Person/7/7_A_SkeletonData.asset below the root.
        /// </summary>
        public const string CharaOfficePersonPath = Root + "Character/Office/Person/{0}/{0}_{1}_SkeletonData.asset";
        public const string CharaWorldPersonPath = Root + "Character/World/Person/{0}/{0}_SkeletonData.asset";
        /// <summary>
        /// A single picture, unlike the skeletons around it, which have a folder each.
        /// </summary>
        public const string CharaWorldWorkerPath = Root + "Character/World/Worker/{0}.png";
        public const string CharaWorldCompanionPath = Root + "Character/World/Companion/{0}/{0}_SkeletonData.asset";
        public const string CharaWorldOtherPath = Root + "Character/World/Other/{0}/{0}_SkeletonData.asset";
        public const string BattleEnemyPath = Root + "Enemy/Battle/{0}/{0}_SkeletonData.asset";
        public const string FieldEnemyPath = Root + "Enemy/Field/{0}/{0}_SkeletonData.asset";

        public const string IconCharaOfficePersonPath = Root + "IconCharacter/OfficePerson/{0}.png";
        public const string IconCharaOfficePersonMiniPath = Root + "IconCharacter/OfficePersonMini/{0}.png";
        public const string IconCharaWorldPersonPath = Root + "IconCharacter/WorldPerson/{0}.png";
        public const string IconCharaWorldWorkerPath = Root + "IconCharacter/WorldWorker/{0}.png";
        public const string IconCharaWorldCompanionPath = Root + "IconCharacter/WorldCompanion/{0}.png";
        public const string IconCharaEventPath = Root + "IconCharacter/EventIcon/{0}.png";
        public const string ScenarioTalkerPath = Root + "ScenarioTalker/{0}.png";

        public const string ItemPath = Root + "Item/{0}.png";
        public const string BuffPath = Root + "Buff/{0}.png";
        public const string SquarePath = Root + "Square/{0}.png";
        public const string IconWeaponPath = Root + "Equip/IconWeapon/{0}.png";
        public const string IconArmorPath = Root + "Equip/IconArmor/{0}.png";
        public const string IconAccessoryPath = Root + "Equip/IconAccessory/{0}.png";

        public const string BackGroundBGPath = Root + "BackGround/BG/{0}.png";
        public const string BackGroundFLPath = Root + "BackGround/FL/{0}.png";
        public const string BackGroundSkyPath = Root + "BackGround/Sky/{0}.png";
        public const string LockerPath = Root + "Locker/{0}.png";
        public const string IconRoomPath = Root + "IconRoom/Room/{0}.png";
        public const string IconRoomMiniPath = Root + "IconRoom/IconMini/{0}.png";
        public const string CooperationBannerPath = Root + "CooperationBanner/{0}.png";
        public const string SpriteAtlasPath = Root + "SpriteAtlas/{0}.png";

        public const string BattleSkillSkeletonPath = Root + "Battle/SkillSkeleton/{0}/{0}_SkeletonData.asset";
        public const string BattleSummonsPath = Root + "Battle/Summons/{0}/{0}_SkeletonData.asset";
        public const string BattleSkillSpritePath = Root + "Battle/SkillSprite/{0}.png";
        /// <summary>
        /// An asset too, but without a folder of its own and without the _SkeletonData ending.
        /// </summary>
        public const string BattleSkillSpriteAnimationClipPath = Root + "Battle/SkillSpriteAnimationClip/{0}.asset";
        public const string BattleSkillTexturePath = Root + "Battle/SkillTexture/{0}.png";

        public const string BgmPath = Root + "Sound/{0}.wav";
        /// <summary>
        /// Sounds share the folder and ending of the music, so a sound and a piece of music with
        /// the same name would be the same file.
        /// </summary>
        public const string SePath = BgmPath;

        /// <summary>For a table's folder and its name.</summary>
        public const string MasterPath = Root + "Master/{0}{1}.json";

        public const string OfficeMapPath = Root + "OfficeMap/{0}.json";

        /// <summary>The ground and the things of a stage.</summary>
        public const string StageMapPath = Root + "StageMapData/Block/{0}.json";

        // For a world and a stage.
        public const string MapRouteFolderPath = Root + "StageMapData/MapRoute", MapRouteFilePath = "World{0}_{1}.json";
        /// <summary>
        /// The folder has no slash at its end, so whoever joins it with the file name must put one
        /// between them. World 2 and stage 5 give World2_5_BossObjInfo.json; the ending tells it
        /// from the route file of the same stage.
        /// </summary>
        public const string BossObjInfoFolderPath = Root + "StageMapData/BossObjInfo", BossObjInfoFilePath = "World{0}_{1}_BossObjInfo.json";
    }
}
