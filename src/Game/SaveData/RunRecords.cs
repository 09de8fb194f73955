using System.Globalization;
using System.Text.Json.Serialization;

namespace Q8206.Data;

/// <summary>An employee on the trip, known by id and class together.</summary>
public sealed class UserWorldCharacterData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    /// <summary><see cref="UserCharacterData.CareerCount"/> when the trip began.</summary>
    [JsonPropertyName("b")] public int Class { get; set; }
    [JsonPropertyName("c")] public int Hp { get; set; }
    [JsonPropertyName("d")] public int Attack { get; set; }
    [JsonPropertyName("e")] public int Level { get; set; }
    [JsonPropertyName("f")] public int Experience { get; set; }
    [JsonPropertyName("g")] public List<int> WorkerIds { get; set; } = [];
    /// <summary>What the skill still has to cool down, carried from battle to battle.</summary>
    [JsonPropertyName("h")] public float SkillCool { get; set; }
    [JsonPropertyName("i")] public int SkillUseTimes { get; set; }
    [JsonPropertyName("j")] public List<UserStatusUpData> StatusUp { get; set; } = [];
}

/// <summary>A bonus that an employee has for one trip.</summary>
public sealed class UserStatusUpData
{
    [JsonPropertyName("a")] public SpecialStatus StatusType { get => field.Known(); set; }
    /// <summary>In ten-thousandths.</summary>
    [JsonPropertyName("b")] public int Value { get; set; }
    [JsonIgnore] public float ValueF { get => Value / 10000f; set => Value = (int)(value * 10000f); }
}

public sealed class UserWorldWorkerData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Hp { get; set; }
    [JsonPropertyName("c")] public int Attack { get; set; }
    [JsonPropertyName("d")] public int Level { get; set; }
}

/// <summary>Someone who joined the team on the board.</summary>
public sealed class UserWorldCompanionData
{
    /// <summary>How many companions there were before.</summary>
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int MasterId { get; set; }
    [JsonPropertyName("d")] public int Hp { get; set; }
    [JsonPropertyName("e")] public int Attack { get; set; }
    [JsonPropertyName("f")] public int MaxHp { get; set; }
}

public sealed class UserBuffData
{
    /// <summary>A <see cref="BuffType"/>.</summary>
    [JsonPropertyName("a")] public int Id { get; set; }
    /// <summary>The strength as text.</summary>
    [JsonPropertyName("b")] public string Value { get; set; } = "";
    /// <summary>Written the same way on every computer. Older texts may have the decimal comma of the one that wrote them.</summary>
    [JsonIgnore]
    public float ValueF
    {
        get => float.TryParse(Value.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => Value = value.ToString("G7", CultureInfo.InvariantCulture);
    }
    /// <summary>Turns left.</summary>
    [JsonPropertyName("c")] public int Remaining { get; set; }
    [JsonPropertyName("d")] public byte IsInfinity { get; set; }
    /// <summary>The picture of what has given it, as the tables call it.</summary>
    [JsonPropertyName("e")] public string IconName { get; set; } = "";

    /// <param name="turns">0 for the rest of the trip.</param>
    public static UserBuffData Of(BuffType type, float value, string icon, int turns = 0) => new()
    {
        Id = (int)type, ValueF = value, Remaining = turns, IsInfinity = (byte)(turns == 0 ? 1 : 0), IconName = icon,
    };
}

/// <summary>A die of the hand.</summary>
public sealed class UserDiceData
{
    [JsonPropertyName("a")] public int Id { get; set; }
}

/// <summary>How often something happened on the trip.</summary>
public sealed class UserFlagData
{
    /// <summary>A <see cref="FlagKind"/>.</summary>
    [JsonPropertyName("a")] public int Id { get; set; }
    /// <summary>Tells apart what happens in several places.</summary>
    [JsonPropertyName("b")] public int SubId { get; set; }
    [JsonPropertyName("c")] public int Count { get; set; }
}

public sealed class UserMissionData
{
    [JsonPropertyName("a")] public int Id { get; set; } = 1;
    [JsonPropertyName("b")] public int ReservedB => 0;
    [JsonPropertyName("c")] public int ReservedC => 0;
    [JsonPropertyName("d")] public float Percentage { get; set; }
    [JsonPropertyName("e")] public int ReservedE => 0;
}

/// <summary>Treasures of one kind that wait to be sold at home.</summary>
public sealed class UserTreasureData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Quantity { get; set; }
}

/// <summary>The fight that the board asks for, and the result that the battle gives back.</summary>
public sealed class UserBattleData
{
    [JsonConstructor]
    UserBattleData()
    {
    }

    public UserBattleData(
        IEnumerable<int> ids, IEnumerable<int> levels, int group, int exp, long baseGold, float treasureRate,
        bool isContinue, bool isWin, bool isExistClearedScenario)
    {
        (Ids, Levels, StoredGroup) = ([.. ids], [.. levels], (EnemyGroup)group);
        (Exp, BaseGold, TreasureRate) = (exp, baseGold, treasureRate);
        (IsContinue, IsWin, IsExistClearedScenario) = (isContinue, isWin, isExistClearedScenario);
    }

    /// <summary>The enemies in the order in which they appear.</summary>
    [JsonInclude, JsonPropertyName("a")] public List<int> Ids { get; private set; } = [];
    [JsonInclude, JsonPropertyName("b")] public List<int> Levels { get; private set; } = [];
    [JsonInclude, JsonPropertyName("c")] private EnemyGroup StoredGroup { get; set; }
    [JsonIgnore] public EnemyGroup Group => StoredGroup.Known();
    [JsonInclude, JsonPropertyName("d")] public int Exp { get; private set; }
    [JsonInclude, JsonPropertyName("e")] public long BaseGold { get; private set; }
    [JsonInclude, JsonPropertyName("f")] public float TreasureRate { get; private set; }
    [JsonPropertyName("g")] public bool IsContinue { get; set; }
    [JsonPropertyName("h")] public bool IsWin { get; set; }
    /// <summary>A story follows on the board, so the battle does not settle the trip itself.</summary>
    [JsonPropertyName("i")] public bool IsExistClearedScenario { get; set; }
}

/// <summary>The enemies in one part of an open field.</summary>
[NothingLeadsHere]
public sealed class UserFieldBlockData
{
    [JsonPropertyName("a")] public UserFieldEnemyData[] Ememys { get; set; } = [];
}

[NothingLeadsHere]
public sealed class UserFieldEnemyData
{
    [JsonPropertyName("a")] public int ID { get; set; }
    [JsonPropertyName("b")] public int Level { get; set; }
    [JsonPropertyName("c")] public Vector2 LocalPosition { get; set; }
    [JsonPropertyName("d")] public long RespawnTime { get; set; }
}

/// <summary>A trip in short.</summary>
[NothingLeadsHere]
public sealed class UserDispatchData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public List<int> CharacterIds { get; set; } = [];
    [JsonPropertyName("c")] public int TransferId { get; set; }
    [JsonPropertyName("d")] public DispatchProgress Progress { get => field.Known(); set; }
    [JsonPropertyName("e")] public long GetMoney { get; set; }
}
