namespace Q8206.Definition;

/// <summary>The linked apps; this game is <see cref="Brindle"/>.</summary>
public enum CooperationAppli
{
    None = 0,
    TamsolinJP = 101,
    TamsolinEN = 102,
    TamsolinKR = 103,
    TamsolinTW = 104,
    Quillon = 201,
    Harrowyn = 301,
    Brindle = 401,
    Tezko = 501,
}

/// <summary>State of the link between two apps, as the shared server names it.</summary>
public enum CooperationStatus
{
    NONE, APPLYING, RELEASE, LINKED, AWAITING,
}

/// <summary>How far a shared mission is.</summary>
public enum CooperationMissionStatus
{
    NOT_CLEARED, CLEARED, RECIEVED,
}

/// <summary>How often a shared mission can be done.</summary>
public enum CooperationMissionType
{
    None, Special, Repeat_Daily = 11, Repeat_Weekly, Repeat_Monthly,
}

/// <summary>Tabs of the mission list.</summary>
public enum CooperationMissionGroup
{
    None, Special, Repeat,
}

/// <summary>What a shared mission pays.</summary>
public enum CooperationMissionReward
{
    None, Money, BlackMoney, PotentialPoint,
}

/// <summary>Shared missions that are done in this game.</summary>
public enum MyCooperationMissionKind
{
    None, Install, ClearStage2_3, ClearStage4_3, ClearStage6_3, ClearStage8_3, ClearStage9_3,
}
