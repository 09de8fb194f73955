using Q8206.OfficeTop;

namespace Q8206.Locker;

/// <summary>What tickets and dialogs tell of a stage.</summary>
/// <param name="World">1 to 10.</param>
public sealed record StageFacts(HomeTables Tables, int World, int Stage)
{
    public string Number => string.Format(ScriptLocalization.Office.Locker_Area, World, Stage);
    public string Name => Localization.GetText(LocalizeSheet.StageName, World, Stage) ?? "";

    public string Level => string.Format(ScriptLocalization.Office.Locker_RecommendedLevelNo, Define.IsUnknown(World)
        ? ScriptLocalization.Office.Locker_RecommendedQuestion : Tables.SugorokuWorldMaster[(World, Stage)].RecommendedLevel);

    /// <summary>Whether the stage recommends a higher level than this.</summary>
    public bool IsAbove(double level) => !Define.IsUnknown(World) && Tables.SugorokuWorldMaster[(World, Stage)].RecommendedLevel > level;

    public int Stamina => Tables.SugorokuWorldMaster[(World, Stage)].Stamina;

    /// <summary>The races that live there.</summary>
    public HashSet<EnemyType> EnemyTypes =>
    [
        .. from appear in Tables.EnemyAppearMaster
           where (appear.World, appear.Stage) == (World, Stage)
           from enemy in appear.EnemyList
           where Tables.EnemyMaster.ContainsKey(enemy.Id)
           select Tables.EnemyMaster[enemy.Id].EnemyType,
    ];
}
