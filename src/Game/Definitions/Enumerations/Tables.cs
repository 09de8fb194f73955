namespace Q8206.Definition;

/// <summary>The player's language.</summary>
public enum LocalizeType
{
    None, Japanese, English, Korean, TraditionalChinese, SimplifiedChinese,
}

/// <summary>Categories of texts that are looked up by a record's id. A category has the name of its member.</summary>
public enum LocalizeSheet
{
    Default, ErrorMessageList, Define, Common, Office, Battle, Sugoroku, ItemName, ItemDetail, CharaName,
    CharaRuby = 10, CharaNickName, CharaFurigana, CharaDetail, CharaClass, WorkerFamily, WorkerName,
    WorkerFullName = 17, CompanionName, WorldName, StageName, WorldTownName, EnemyName, RoomName, RoomDetail,
    SkillName = 25, SkillDetail, Equip, Mission, Tutorial, StoryScenario, CharacterScenario, StageClearScenario,
    BattleComment = 33, Cooperation,
}

/// <summary>The read-only tables. A table's file has the name of its member.</summary>
public enum MasterKind
{
    None, Character, CharacterProfile, OfficeAnimation, Enemy, EnemySkeleton, Skill, World, WorldName, Dungeon,
    Office = 10, Item, Worker, WorkerFamily, WorkerName, WorkerPerson, WorkerAbility, Equip, EquipSpecial, Buff,
    Square = 20, SugorokuWorld, EnemyAppear, Mission, Collection, Companion, HiddenTreasure, Potential, CompanyExp,
    TutorialScenario = 29, StoryScenario, CharacterScenario, StageClearScenario, BattleComment, CooperationAppli,
    CooperationMission = 35,
}
