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

    public static string AddressOf(SeenFoe foe) => $"board/foe/{foe.Id}" + (foe.Group is EnemyGroup.Normal ? "-crowd" : "");

    static float HeightOf(SeenFoe foe) => MathF.Min(Creatures.HeightBeside($"{foe.Kind}", Person) * (foe.LeadsHisKind ? Leader : 1), Most);

    /// <summary>How far a boss reaches to the left and to the right of his place.</summary>
    public static (float Left, float Right) Reach(SeenFoe boss) => Creatures.Reach($"{boss.Kind}", HeightOf(boss));

    public static void Bake(Output output)
    {
        foreach (var foe in Foes.Seen(output.Content).DistinctBy(AddressOf))
        {
            var (id, height) = ($"{foe.Kind}", HeightOf(foe));
            output.Picture(AddressOf(foe), new SKRect(-60, -height, 60, 0), canvas =>
            {
                foreach (var place in foe.Group is EnemyGroup.Normal ? Crowd : Alone)
                    Creatures.Draw(canvas, id, "idle", place.X, place.Y, height);
            }, reach: 160); // a dragon with its wings out
        }
    }
}
