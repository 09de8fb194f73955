namespace Q8206.Definition;

/// <summary>Where the current dispatch stands.</summary>
public enum DispatchProgress
{
    None, Dispatch, Return, Clear, Retry,
}

/// <summary>Last tutorial phase that the player has finished.</summary>
public enum TutorialState
{
    None, Phase1, Phase2, Phase3, Phase4, Phase5, Phase6, Phase7, Phase8, Phase9, End,
}

/// <summary>The player's title.</summary>
public enum CompanyStatus
{
    None, SectionHead, SectionChief, AssistantGeneralManager, GeneralManager, ManagingDirector,
    SeniorManagingDirector = 6, President,
}

/// <summary>Kind of an entry in the company history.</summary>
public enum HistoryType
{
    None, ClearWorld, JoinCompany, Promotion,
}

/// <summary>Time of day on the title screen.</summary>
public enum TitleType
{
    Noon, Evening, Night,
}

/// <summary>What progress unlocks; a world is 100 plus its number.</summary>
public enum OpenContent
{
    None, Offline, HiddenTreasure, Potential, ExpansionOffice, Cooperation,
    World02 = 102, World03, World04, World05, World06, World07, World08, World09, World10,
}

/// <summary>Scene in which a scenario line plays.</summary>
public enum ScenarioScene
{
    None, Office, Sugoroku, Battle, Shop,
}

/// <summary>Moment at which a story plays.</summary>
public enum ScenarioTiming
{
    None, FirstEnter, Cleared, BeforeMiddle, BeforeBoss,
}

/// <summary>Speaker of a scenario line; the number also names the speaker's icon.</summary>
public enum ScenarioTalker
{
    None, Kakaricho, Kakaricho_Pixel,
    Devil = 11, Devil_Pixel,
    DevilKing_Pixel = 22,
    GrandStamp_Pixel = 32,
    Chara1 = 101, Chara2, Chara3, Chara4, Chara5, Chara6, Chara7, Chara8, Chara9, Chara10, Chara11, Chara12,
    Chara13 = 113, Chara14, Chara15, Chara16, Chara17, Chara18, Chara19, Chara20,
    Chara1_Pixel = 201,
    Unknown = 999,
}

/// <summary>Speaker of a comment during a battle.</summary>
public enum BattleCommentTalker
{
    None, Kakaricho, Devil,
}

/// <summary>The stories: arrivals, turning points of the last worlds, employees, cleared stages.</summary>
public enum StoryScenario
{
    None, Enter_World1, Enter_World2, Enter_World3, Enter_World4, Enter_World5, Enter_World6, Enter_World7,
    Enter_World8 = 8, Enter_World9, Enter_World10,
    Enter_9_3 = 21,
    BeforeBoss_9_3 = 23, End_9_3,
    Enter_10_3 = 31, BeforeMiddle_10_3, BeforeBoss_10_3, End_10_3,
    Chara1 = 101, Chara2, Chara3, Chara4, Chara5, Chara6, Chara7, Chara8, Chara9, Chara10, Chara11, Chara12,
    Chara13 = 113, Chara14, Chara15, Chara16, Chara17, Chara18, Chara19, Chara20,
    StageClear_1_1 = 201, StageClear_1_2, StageClear_1_3, StageClear_2_1, StageClear_2_2, StageClear_2_3,
    StageClear_3_1 = 207, StageClear_3_2, StageClear_3_3, StageClear_4_1, StageClear_4_2, StageClear_4_3,
    StageClear_5_1 = 213, StageClear_5_2, StageClear_5_3, StageClear_6_1, StageClear_6_2, StageClear_6_3,
    StageClear_7_1 = 219, StageClear_7_2, StageClear_7_3, StageClear_8_1, StageClear_8_2, StageClear_8_3,
    StageClear_9_1 = 225, StageClear_9_2, StageClear_9_3, StageClear_10_1, StageClear_10_2, StageClear_10_3,
}
