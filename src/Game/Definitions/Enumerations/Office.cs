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

/// <summary>Where somebody in the office is heading.</summary>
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

/// <summary>Personality of a worker.</summary>
public enum Personality
{
    None, Serious, Flirty, Dreamy, Communicative, Carefree = 6, Nervous,
}

/// <summary>Whether a worker looks male or female.</summary>
public enum PersonType
{
    Male = 1, Female,
}
