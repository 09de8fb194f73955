/*
 * Draws each motion of the chosen enemies as a row of twelve frozen figures, with the time below
 * and red where a collision box reaches. The constructor starts one Film for each enemy. All of
 * them share _ground, the height of the current row, which Film moves down and Redden reads.
 */
using Stage.Skeletons;

namespace Gallery;

/// <summary>
/// How enemies run and strike, as film strips: --foes 4,5,13 --width 1900. Red ground is where a blow hurts at that moment; the number is
/// the second.
/// </summary>
sealed class Foes : Page
{
    const int Moments = 12;
    const float Small = .42f;
    float _ground = 10;

    public Foes()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Paper))).Fill();
        foreach (int foe in (Program.Option("foes") ?? "4,8,24").Split(',').Select(int.Parse))
            Film($"Assets/AssetBundle/Enemy/Battle/BattleEnemy{foe:0000}/BattleEnemy{foe:0000}_SkeletonData.asset").Forget();
    }

    /// <summary>
    /// Rows are claimed after the load, so enemies stand in the order in which their data arrives.
    /// Nothing is awaited after that, which keeps the rows of one enemy together.
    /// </summary>
    async Task Film(string address)
    {
        var data = (await Engine.Current.Assets.Load<SkeletonData>(address))!;
        float step = Width / Moments;
        // An enemy with a second attack counts as a boss and gets taller rows, 170 instead of 115.
        bool isBoss = data.FindMotion("Attack2") != null;
        foreach (string motion in new[] { "Run", "Attack1", "Attack2" }.Where(name => data.FindMotion(name) != null))
        {
            _ground += isBoss ? 170 : 115;
            for (int i = 0; i < Moments; i++)
            {
                var figure = Add(new SkeletonGraphic { Position = new(step * (i + .7f), _ground), Scale = new(Small), Data = data });
                figure.Skeleton!.Scale = new(-1, 1);
                figure.Player!.Play(motion, loop: false);
                // Moments begin at 0 and stop one step short of the end: a motion of 1.2 seconds
                // is shown at 0.00, 0.10 and on to 1.10.
                float moment = figure.Player.Motion!.Seconds * i / Moments;
                figure.Step(moment);
                figure.Speed = 0;
                this.Write($"{moment:0.00}", SKRect.Create(figure.X - 30, _ground + 6, 60, 18), Lettering.Word with { Size = 13 });
                // Read after Step, so the bones are in the pose shown. A corner at 1 lies 200 *
                // .42 = 84 from the figure.
                foreach (var slot in figure.Skeleton.Slots)
                    if (slot.Name.StartsWith("AttackCollision") && slot.Attachment is BoxAttachment box)
                        Redden(figure.X, [.. box.Corners.Select(corner => Vector2.Transform(corner, slot.Bone.Matrix).X * 200 * Small)]);
            }
        }
        _ground += 20;
    }

    void Redden(float from, float[] reach) => Put(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Red)),
        from + reach.Min(), _ground, from + reach.Max(), _ground + 5);
}
