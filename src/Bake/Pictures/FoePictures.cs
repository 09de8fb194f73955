using Bake.Art;
using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;
using SkiaSharp;

namespace Bake.Pictures;

/// <summary>board/foe/ENEMY: those who wait on a board's squares, standing on the middle of the lower edge.</summary>
static class FoePictures
{
    /// <summary>An employee on the board is so high.</summary>
    const float Person = 130, Most = 200;

    public static void Bake(Output output)
    {
        var waiting = GameTables.Read(output.Content).Rows<MasterEnemyData>()
            .Where(foe => foe.EnemyCategory is EnemyCategory.MiddleBoss or EnemyCategory.Boss);
        foreach (var id in waiting.Select(foe => foe.Id.ToString()))
        {
            float height = MathF.Min(Creatures.HeightBeside(id, Person), Most);
            output.Picture($"board/foe/{id}", new SKRect(-60, -height, 60, 0), canvas => Creatures.Draw(canvas, id, "idle", 0, 0, height), reach: 90);
        }
    }
}
