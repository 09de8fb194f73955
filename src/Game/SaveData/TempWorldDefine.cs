/*
 * Turns a kind of open-field value into its key, file and folder by lookup alone, without touching
 * the disk. A kind that is not defined gives empty names and the root folder instead of an
 * exception.
 */
namespace Q8206.Definition;

/// <summary>Where the values of the open fields are stored: a folder for each world, and in it one for each block.</summary>
[NothingLeadsHere]
public static class TempWorldDefine
{
    public const string Forder = "Worlds";

    /// <summary>
    /// The number of a kind is its index here, so the order must follow UserTempWorldKind.
    /// </summary>
    static readonly (string Key, string File)[] Names =
    [
        ("001_FieldPlayerPos", "FieldPlayerPos.json"), ("001_FieldBlock", "FieldBlock.json"), ("001_FieldInit", "FieldInit.json"),
        ("001_PlayerGold", "PlayerData.json"), ("002_CharacterStatus", "PlayerData.json"), ("002_WorkerStatus", "PlayerData.json"),
        ("004_CurrentScene", "PlayerData.json"), ("005_CurrentArea", "PlayerData.json"), ("001_BattleData", "BattleData.json"),
        ("001_ItemData", "ItemData.json"),
    ];

    public static string KeyName(UserTempWorldKind kind) => Enum.IsDefined(kind) ? Names[(int)kind].Key : "";

    public static string FileName(UserTempWorldKind kind) => Enum.IsDefined(kind) ? Names[(int)kind].File : "";

    /// <summary>
    /// For FieldBlock, world 3 and block 12 give Worlds/World00003/FieldBlock/Block00012; without a
    /// block the result is Worlds, not the folder of the world.
    /// </summary>
    public static string ForderName(UserTempWorldKind kind, int? worldId = null, int? blockIndex = null) =>
        (kind, worldId, blockIndex) switch
        {
            (UserTempWorldKind.BattleData, _, _) or (_, null, _) or (UserTempWorldKind.FieldBlock, _, null) => Forder,
            (UserTempWorldKind.FieldBlock, _, _) => $"{Forder}/World{worldId:D5}/FieldBlock/Block{blockIndex:D5}",
            _ => Enum.IsDefined(kind) ? $"{Forder}/World{worldId:D5}" : Forder,
        };
}
