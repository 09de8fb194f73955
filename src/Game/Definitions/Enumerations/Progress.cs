namespace Q8206.Definition;

/// <summary>Where the current dispatch stands.</summary>
public enum DispatchProgress
{
    None, Dispatch, Return, Clear, Retry,
}

/// <summary>Last tutorial phase that the player has finished.</summary>
public enum TutorialState
{
    None = 0,
    Phase1 = 1,
    Phase2 = 2,
    Phase3 = 3,
    Phase4 = 4,
    Phase5 = 5,
    Phase6 = 6,
    Phase7 = 7,
    Phase8 = 8,
    Phase9 = 9,
    End = 10,
}

/// <summary>The player's title.</summary>
public enum CompanyStatus
{
    None = 0,
    SectionHead = 1,
    SectionChief = 2,
    AssistantGeneralManager = 3,
    GeneralManager = 4,
    ManagingDirector = 5,
    SeniorManagingDirector = 6,
    President = 7,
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
    None = 0,
    Kakaricho = 1,
    Kakaricho_Pixel = 2,
    Devil = 11,
    Devil_Pixel = 12,
    DevilKing_Pixel = 22,
    GrandStamp_Pixel = 32,
    Chara1 = 101,
    Chara2 = 102,
    Chara3 = 103,
    Chara4 = 104,
    Chara5 = 105,
    Chara6 = 106,
    Chara7 = 107,
    Chara8 = 108,
    Chara9 = 109,
    Chara10 = 110,
    Chara11 = 111,
    Chara12 = 112,
    Chara13 = 113,
    Chara14 = 114,
    Chara15 = 115,
    Chara16 = 116,
    Chara17 = 117,
    Chara18 = 118,
    Chara19 = 119,
    Chara20 = 120,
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
    None = 0,
    Enter_World1 = 1,
    Enter_World2 = 2,
    Enter_World3 = 3,
    Enter_World4 = 4,
    Enter_World5 = 5,
    Enter_World6 = 6,
    Enter_World7 = 7,
    Enter_World8 = 8,
    Enter_World9 = 9,
    Enter_World10 = 10,
    Enter_9_3 = 21,
    BeforeBoss_9_3 = 23,
    End_9_3 = 24,
    Enter_10_3 = 31,
    BeforeMiddle_10_3 = 32,
    BeforeBoss_10_3 = 33,
    End_10_3 = 34,
    Chara1 = 101,
    Chara2 = 102,
    Chara3 = 103,
    Chara4 = 104,
    Chara5 = 105,
    Chara6 = 106,
    Chara7 = 107,
    Chara8 = 108,
    Chara9 = 109,
    Chara10 = 110,
    Chara11 = 111,
    Chara12 = 112,
    Chara13 = 113,
    Chara14 = 114,
    Chara15 = 115,
    Chara16 = 116,
    Chara17 = 117,
    Chara18 = 118,
    Chara19 = 119,
    Chara20 = 120,
    StageClear_1_1 = 201,
    StageClear_1_2 = 202,
    StageClear_1_3 = 203,
    StageClear_2_1 = 204,
    StageClear_2_2 = 205,
    StageClear_2_3 = 206,
    StageClear_3_1 = 207,
    StageClear_3_2 = 208,
    StageClear_3_3 = 209,
    StageClear_4_1 = 210,
    StageClear_4_2 = 211,
    StageClear_4_3 = 212,
    StageClear_5_1 = 213,
    StageClear_5_2 = 214,
    StageClear_5_3 = 215,
    StageClear_6_1 = 216,
    StageClear_6_2 = 217,
    StageClear_6_3 = 218,
    StageClear_7_1 = 219,
    StageClear_7_2 = 220,
    StageClear_7_3 = 221,
    StageClear_8_1 = 222,
    StageClear_8_2 = 223,
    StageClear_8_3 = 224,
    StageClear_9_1 = 225,
    StageClear_9_2 = 226,
    StageClear_9_3 = 227,
    StageClear_10_1 = 228,
    StageClear_10_2 = 229,
    StageClear_10_3 = 230,
}
