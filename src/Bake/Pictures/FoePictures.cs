using Bake.Art;
using Bake.Tables;

namespace Bake.Pictures;

/// <summary>Those who wait on a board's squares, standing on the middle of the lower edge.</summary>
static class FoePictures
{
    /// <summary>An employee on the board is so high.</summary>
    const float Person = 130, Most = 200, Leader = 1.6f;

    /// <summary>Ordinary foes come in a crowd, from the back to the front; of the others one is enough.</summary>
    static readonly SKPoint[] Crowd = [new(-34, -22), new(34, -22), new(0, 0)], Alone = [new(0, 0)];

    public static string AddressOf(MasterEnemyAppearData lineUp) =>
        $"board/foe/{lineUp.EnemyList[0].Id}" + (lineUp.EnemyGroup is EnemyGroup.Normal ? "-crowd" : "");

    /// <summary>Bosses are seen, and on the first trip whoever wants a fight.</summary>
    public static bool IsSeen(MasterEnemyAppearData lineUp) =>
        lineUp.EnemyGroup is EnemyGroup.Middle or EnemyGroup.Boss || lineUp.Stage == Define.TutorialStageId;

    public static void Bake(Output output)
    {
        var tables = GameTables.Read(output.Content);
        var enemies = tables.Rows<MasterEnemyData>().ToDictionary(enemy => enemy.Id);
        foreach (var lineUp in tables.Rows<MasterEnemyAppearData>().Where(IsSeen).DistinctBy(AddressOf))
        {
            var foe = enemies[lineUp.EnemyList[0].Id];
            var id = foe.SkeletonID.ToString();
            float height = MathF.Min(Creatures.HeightBeside(id, Person) * (foe.LeadsHisKind ? Leader : 1), Most);
            output.Picture(AddressOf(lineUp), new SKRect(-60, -height, 60, 0), canvas =>
            {
                foreach (var place in lineUp.EnemyGroup is EnemyGroup.Normal ? Crowd : Alone)
                    Creatures.Draw(canvas, id, "idle", place.X, place.Y, height);
            }, reach: 160); // a dragon with its wings out
        }
    }
}
