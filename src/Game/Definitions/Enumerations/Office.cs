namespace Q8206.Definition;

/// <summary>What an employee in the office is doing.</summary>
public enum OfficeAction
{
    None, ToOffice, ToHome, Working, Doze, Rest, Vending, Special,
}

/// <summary>Animation sets of the people in the office.</summary>
public enum OfficeAnimation
{
    None, Walk, Working, Sleep, Rest, Vending, Special,
}

/// <summary>Objects on the map of an office floor.</summary>
public enum OfficeObjectType
{
    None, Seat, Vending, RestArea, SpecialPoint, Door, Route, SectionChief,
}

/// <summary>The direction in which somebody in the office looks.</summary>
public enum OfficeDirection
{
    UpperLeft, UpperRight, LowerLeft, LowerRight,
}

/// <summary>How a floor is furnished.</summary>
public enum OfficePattern
{
    Common, Cheap, Normal, Gorgeous,
}

/// <summary>State of an office floor.</summary>
public enum FloorState
{
    None, Possible, Progress, Open,
}

/// <summary>Side of a floor on which a room lies.</summary>
[NothingLeadsHere]
public enum FloorArrangement
{
    Left, Right,
}

/// <summary>Personality of a worker.</summary>
public enum Personality
{
    None = 0,
    Serious = 1,
    Flirty = 2,
    Dreamy = 3,
    Communicative = 4,
    Carefree = 6,
    Nervous = 7,
}

/// <summary>Whether a worker looks male or female.</summary>
public enum PersonType
{
    Male = 1, Female,
}

/// <summary>Ways through the office, by their number.</summary>
[NothingLeadsHere]
public enum LineKind
{
    Line1, Line2, Line3, Line4, Line5, Line6, Line7, Line8, Line9, Line10, Line11, Line12, Line13, Line14, Line15,
    None = 15,
}
