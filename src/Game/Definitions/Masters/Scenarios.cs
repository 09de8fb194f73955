using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>A line of a scenario.</summary>
public abstract record MasterScenarioBase : MasterDataBase
{
    /// <summary>Also the number of the line's text.</summary>
    [Key("a")] public int Id { get; init; }
    /// <summary>Number of the conversation; its lines are spoken in the order of their ids.</summary>
    [Key("c")] public int GroupSubId { get; init; }
    [Key("d")] public ScenarioScene Scene { get; init; }
    [Key("e")] public ScenarioTalker Talker { get; init; }
}

/// <summary>A line of the tutorial.</summary>
public sealed record MasterTutorialScenarioData : MasterScenarioBase
{
    [Key("b")] public TutorialState Group { get; init; }
}

/// <summary>A line of the story that the worlds tell.</summary>
public sealed record MasterStoryScenarioData : MasterScenarioBase
{
    [Key("b")] public StoryScenario Kind { get; init; }
    [Key("g")] public int WorldId { get; init; }
    [Key("h")] public int StageId { get; init; }
    [Key("i")] public ScenarioTiming Timing { get; init; }
}

/// <summary>A line of an employee's own story.</summary>
public sealed record MasterCharacterScenarioData : MasterScenarioBase
{
    [Key("b")] public StoryScenario Kind { get; init; }
    [Key("g")] public int CharaId { get; init; }
}

/// <summary>A line spoken after a stage was cleared.</summary>
public sealed record MasterStageClearScenarioData : MasterScenarioBase
{
    [Key("b")] public StoryScenario Kind { get; init; }
    [Key("g")] public int WorldId { get; init; }
    [Key("h")] public int StageId { get; init; }
}
