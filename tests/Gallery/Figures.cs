/*
 * Compares skeleton figures drawn on the canvas with others drawn by a world's camera. The
 * constructor lays out three rows of views, a row of tinted and mirrored figures, and the enemies
 * in the world. Each goes through Show, which adds the figure at once and dresses it when its data
 * has loaded.
 */
using Stage.Skeletons;

namespace Gallery;

/// <summary>The same figures on the canvas and in a world, from all sides, in motion, mirrored and half faded.</summary>
sealed class Figures : Page
{
    const string Root = "Assets/AssetBundle/";

    public Figures()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Paper))).Fill();
        string[] motions = ["Walk", "Run", "Attack", "Hurt", "Cheer"];
        // The view is appended to the motion's name, as in "Walk_Front". Ids are 1 to 5, 8 to 12
        // and 15 to 19, so nobody appears twice in these rows.
        foreach (var (row, view) in new[] { "", "_Front", "_Back" }.Index())
            for (int i = 0; i < motions.Length; i++)
                Show(new SkeletonGraphic { Position = new(70 + i * 125, 170 + row * 165), Scale = new(.72f) }, this, Employee(row * 7 + i + 1),
                    motions[i] + view);
        for (int i = 0; i < 5; i++)
            Show(new SkeletonGraphic
            {
                Position = new(70 + i * 125, 665), Scale = new(.72f), Colour = i == 4 ? Rgba.Of(1, .4f, .4f) : Rgba.Of(1, 1, 1, .5f),
            }, this, Employee(i * 4 + 1), motions[i], isFlipped: i % 2 == 1);

        var fight = Put(new World(), 0, 690, 640, 1136);
        fight.Camera.HalfHeight = 1.6f;
        fight.Camera.Position = new(0, 1.3f);
        // Figures stand .95 apart from -1.9 to 1.9, and those with odd i are raised by 1.4.
        foreach (var (i, (enemy, motion)) in new[] { (1, "Run"), (10, "Attack1"), (13, "Hitback"), (24, "Attack1"), (8, "Fall") }.Index())
            Show(new SkeletonAnimation { Position = new(-1.9f + i * .95f, i % 2 == 0 ? 0 : 1.4f) }, fight,
                $"Enemy/Battle/BattleEnemy{enemy:0000}/BattleEnemy{enemy:0000}", motion, isFlipped: true);
        Show(new SkeletonAnimation { Position = new(-1.7f, 1.35f), Colour = Rgba.Of(1, 1, 1, .5f) }, fight,
            "Enemy/Battle/BattleEnemy0015/BattleEnemy0015", "Run", isFlipped: true);
    }

    public override (int Pictures, int Frames) Motion => (4, 7);

    static string Employee(int id) => $"Character/World/Person/WorldPerson{id:000}/WorldPerson{id:000}";

    public static void Show(SkeletonNode figure, Node parent, string name, string motion, bool isFlipped = false)
    {
        parent.Add(figure);
        Dress().Forget();

        async Task Dress()
        {
            figure.Data = await Engine.Current.Assets.Load<SkeletonData>($"{Root}{name}_SkeletonData.asset");
            // Skeleton and Player are used only after Data is set. Mirroring is done on the
            // skeleton, which leaves the node's own Scale alone.
            figure.Skeleton!.Scale = new(isFlipped ? -1 : 1, 1);
            figure.Player!.Play(motion, loop: true);
        }
    }
}
