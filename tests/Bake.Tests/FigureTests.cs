/*
 * Checks that baked skeletons move like the drawings they come from and have the motions, bones
 * and hit boxes that are asked of them. Bake makes a creature or a person from an id; a test puts
 * the data into a Skeleton, and a MotionPlayer moves that through time. The test of effects reads
 * its skeleton from the output of the effects family instead.
 */
using Bake.Art;
using Bake.Figures;
using Stage.Skeletons;
using Skeleton = Stage.Skeletons.Skeleton;

namespace Bake.Tests;

public class FigureTests
{
    /// <summary>
    /// Reading one field runs all of Content's initialisers, and FindRoot among them sets
    /// ArtData.Content, which must be done before a test uses a drawing.
    /// </summary>
    static FigureTests() => _ = Content.Folder; // finds the drawings

    static SkeletonData Bake(string id) => (Creatures.Has(id) ? Cast.Creature("", id) : Cast.Person("", id)).Data;

    [Theory] // The guard's torch stays level while his arm turns; the dragon is drawn looking left.
    [InlineData("night", View.Side, "Attack", "attack")]
    [InlineData("night", View.Front, "Cheer_Front", "cheer")]
    [InlineData("hanko", View.Back, "Run_Back", "run")]
    [InlineData("24", View.Side, "Fall", "fall")]
    [InlineData("3", View.Side, "Run", "run")]
    public void A_baked_figure_moves_like_its_drawing(string id, View view, string motion, string drawn)
    {
        var (rig, clip) = Creatures.Has(id)
            ? (Creatures.RigOf(id), Creatures.Motion(id, drawn)) : (People.RigOf(People.Look(id), view), People.Motion(People.Look(id), view, drawn));
        // World units for one unit of the drawing. People have 1/200. A creature is first brought
        // to its Height: y points down in a drawing, so its top is negative, and a Height of 400
        // with a top of -200 gives 2 / 200 = .01.
        float unit = Creatures.Has(id) ? Creatures.Of(id).Height / -rig.Bounds(new Dictionary<string, Art.Joint>()).Top / 200 : 1 / 200f;
        var skeleton = new Skeleton(Bake(id));
        var player = new MotionPlayer(skeleton);
        player.Play(motion, loop: true);
        // Looks at 1/8 to 7/8 of the motion and leaves out the end, where the loop starts over.
        for (int step = 1; step < 8; step++)
        {
            player.Step(clip.Seconds / 8);
            // The player counts in seconds and the clip in parts of its length, so both stand at
            // the same moment.
            var placed = rig.Skeleton.Solve(clip.At(step / 8f));
            foreach (var bone in rig.Skeleton.Bones)
            {
                var p = placed[bone.Name].MapPoint(bone.X, bone.Y);
                // Turns the drawing's point into the world's: y is measured upwards from Contour,
                // and Facing mirrors a figure that is drawn looking left.
                var expected = new Vector2(p.X * rig.Skeleton.Facing, rig.Contour - p.Y) * unit;
                // Bones of the side view have their plain names; those of the other views have the
                // view added, as in " Back".
                var actual = skeleton.FindBone(view == View.Side ? bone.Name : $"{bone.Name} {view}")!;
                Assert.False(actual.IsHidden);
                // At 1/200 this allows .4 of a unit of the drawing.
                Assert.True(Vector2.Distance(expected, actual.WorldPosition) < .002f,
                    $"{bone.Name} at {step}/8: {actual.WorldPosition} instead of {expected}");
            }
        }
    }

    [Theory]
    [InlineData("hanko", "Idle Walk Run Attack Hurt Run_Front Run_Back Attack_Front Hurt_Back", 0)]
    [InlineData("norma", "Run Run_Front Run_Back Run_FrontEF INmotion", 0)]
    [InlineData("president", "Run Run_Front Run_Back", 0)]
    [InlineData("1", "Run Hitback", 0)] // hurts by running into people
    [InlineData("10", "Run Hitback Attack1", 1)]
    [InlineData("24", "Run Hitback Attack1 Attack2", 2)]
    public void Everybody_has_the_motions_bones_and_boxes_that_the_game_asks_for(string id, string motions, int blows)
    {
        var data = Bake(id);
        Assert.All(motions.Split(' '), name => Assert.NotNull(data.FindMotion(name)));
        // The order counts here too: these four must be the first bones.
        Assert.Equal(["root", "Shift", "Main", "DashBone"], data.Bones.Take(4).Select(b => b.Name));
        Assert.IsType<BoxAttachment>(data.Skins[0].Find(data.FindSlot("Collision"), "Collision"));
        // An exact count, so whoever has no blows must have no such bone.
        Assert.Equal(blows, data.Bones.Count(b => b.Name.StartsWith("AttackBone")));

        var figure = new Skeleton(data);
        var player = new MotionPlayer(figure);
        for (int blow = 1; blow <= blows; blow++)
        {
            // The box is there while the blow lands, in front of the figure, and gone afterwards.
            bool wasThere = false;
            // Has to look at the moment of Reached, since the box is gone when the loop below
            // ends. Handlers of earlier blows stay attached, but each writes only to the wasThere
            // of its own round.
            player.Reached += _ => wasThere = figure.FindSlot($"AttackCollision{blow}")!.Attachment is BoxAttachment box && box.Corners.Length > 2
                && figure.FindBone($"AttackBone{blow}")!.WorldPosition.X > 0;
            player.Play($"Attack{blow}", loop: false);
            // 100 frames are about 1.7 seconds, enough for the blow to be over.
            for (int frame = 0; frame < 100; frame++)
                player.Step(1 / 60f);
            Assert.True(wasThere);
            Assert.Null(figure.FindSlot($"AttackCollision{blow}")!.Attachment);
        }
    }

    [Fact]
    public void A_charging_boss_travels_and_stays_where_it_came_to()
    {
        var data = Bake("24");
        var way = data.FindMotion("Attack2")!.Travel(data.FindBone("DashBone"))!;
        Assert.Equal(Vector2.Zero, way.At(0));
        // Second 99 lies far behind the end of the motion, so this shows that the way keeps its
        // last place and does not go back to zero.
        Assert.True(way.At(99).X > 1);
        // A motion that does not move the bone has no way at all, and the answer is null.
        Assert.Null(data.FindMotion("Attack1")!.Travel(data.FindBone("DashBone")));
    }

    [Theory] // The stamp hits as it lands, a clause as it breaks out of the ground, not when it announces itself.
    [InlineData("BattleEffect0008", "End", "AttackCollision1", .45f, 1.2f)]
    [InlineData("BattleEffect0010", "End", "Collision", .1f, .6f)]
    public void An_effect_hits_only_while_its_motion_says_so(string name, string motion, string slot, float hits, float isOver)
    {
        var output = new Output(Content.Folder);
        // Baked straight into the output, so the bytes below come from there and not from a pack.
        Families.In(Content.Folder).Single(family => family.Name == "effects").Bake(output);
        var file = output.Files[$"Assets/AssetBundle/Battle/SkillSkeleton/{name}-en/{name}-en_SkeletonData.asset"];
        var effect = new Skeleton(SkeletonFile.Read(new MemoryStream(file)));
        var player = new MotionPlayer(effect);
        Assert.Null(effect.FindSlot(slot)!.Attachment);
        player.Play(motion, loop: false);
        player.Step(hits);
        Assert.IsType<BoxAttachment>(effect.FindSlot(slot)!.Attachment);
        // Step takes the time since the last step: after .45, another .75 leads to 1.2.
        player.Step(isOver - hits);
        Assert.Null(effect.FindSlot(slot)!.Attachment);
    }
}
