/*
 * Draws the same scene twice, above as it is and below inside a Graded node that changes its
 * colours, so that both can be compared.
 */
using Stage.Skeletons;

namespace Gallery;

/// <summary>Some foes as usual, and in the colours of a time that stands still.</summary>
sealed class TimeStop : Page
{
    public TimeStop()
    {
        Fill(Put(new Node(), 0, 0, 640, 568));
        Fill(Put(new Graded { Hue = 60, Saturation = -0.6f, Fringe = 1.3f }, 0, 568, 640, 1136));
    }

    static void Fill(Node half)
    {
        half.Add(new Image("title/noon") { IsTiled = true, Shift = new(0, -500), Size = half.Size });
        var fight = half.Add(new World { Size = half.Size, Camera = { HalfHeight = 1.4f, Position = new(0, 1) } });
        // The four foes stand 0.8 apart, at -1.2, -0.4, 0.4 and 1.2, which centres them.
        foreach (var (i, enemy) in new[] { 1, 10, 24, 8 }.Index())
            Figures.Show(new SkeletonAnimation { Position = new(-1.2f + i * 0.8f, 0) }, fight,
                $"Enemy/Battle/BattleEnemy{enemy:0000}/BattleEnemy{enemy:0000}", "Run", isFlipped: true);
    }
}
