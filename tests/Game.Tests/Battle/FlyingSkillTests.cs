/*
 * Tries out single skills by building them from hand-written data, giving them to the first
 * character and calling DoExecute directly. The fight is then stepped, and the tests read the
 * effects shown, the hits recorded or the values of the units. Units are mostly frozen by Stand,
 * so a changed distance comes from the effect. Where hits would disturb, Empty puts the foes far
 * away.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

/// <summary>Skills with things that fall, run, bounce, circle or sweep, and the one that stops all enemies.</summary>
public class FlyingSkillTests : FightTest
{
    const string Form = "Namecard";

    /// <summary>A battle in which no enemy is near enough to be hit, unless the test moves him.</summary>
    static Fight Empty(out CharacterUnit owner)
    {
        var fight = Stand(out _, Slime, Goat);
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Position, foe.Param.Hp) = (new(500, 0), 1_000_000);
        owner = fight.Chara.CharaUnitList[0];
        return fight;
    }

    [Theory]
    [InlineData(5, new[] { 20f, 30, 10, 40, 0 })]
    [InlineData(4, new[] { 7.5f, 32.5f, -5, 45 })]
    [InlineData(1, new[] { 20f })]
    public void Cards_leave_from_the_middle_outwards(int count, float[] angles)
    {
        Empty(out var owner);
        // The step is the range divided by the count. Five cards are 10 apart and start at the
        // centre: 20, then 30 and 10, then 40 and 0. Four are 12.5 apart and leave the centre
        // free: 7.5 and 32.5, then -5 and 45.
        var skill = new SkillShuriken(new() { CenterAngle = 20, RangeAngle = 50, Levels = [new() { Count = count, EffectName = Form }] }, owner);
        Assert.Equal(angles, Enumerable.Range(0, count).Select(skill.AngleOf));
    }

    [Fact]
    public void A_card_rises_to_its_turning_point_and_comes_down_beyond_it()
    {
        var fight = Empty(out var owner);
        // At -90 degrees the card flies level to the right, so its turning point is 4 beside the
        // head. The rate of 0.5 adds half of that on the way down, which puts the landing at
        // head.X + 6 on the ground.
        new SkillShuriken(new()
        {
            CenterAngle = -90, UpDistance = 4, DownDistanceRate = 0.5f,
            UpTime = 0.5f, DownTime = 0.5f, CurveUp = Ease.Linear, CurveDown = Ease.Linear,
            Levels = [new() { Count = 1, EffectName = Form }],
        }, owner).DoExecute();
        var (card, head) = (Assert.Single(fight.Effects.Shown), owner.HeadPos);
        Step(fight, 0.5f);
        Assert.InRange(Vector2.Distance(card.Position, head + new Vector2(4, 0)), 0, 0.2f);
        // Stops at nine tenths of the way down, before the card can vanish; the wider tolerance of
        // 0.4 allows for the rest of the way.
        Step(fight, 0.45f);
        Assert.InRange(Vector2.Distance(card.Position, new(head.X + 6, 0)), 0, 0.4f);
        Step(fight, 1);
        Assert.Empty(fight.Effects.Shown);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(90, true)]
    public void A_card_hurts_where_it_is_drawn(float rotation, bool touches)
    {
        var fight = Stand(out _, Slime);
        var foe = fight.Enemy.LineUp[0];
        // Takes the effect without a skill, to test its shape alone. Its middle is 0.45 above the
        // foe's body, a gap the card bridges only when turned by 90 degrees, so the area that hits
        // has to turn with the picture.
        var card = fight.Effects.Take(Form);
        (card.Position, card.Rotation) = (new(foe.Body.Middle.X, foe.Body.Max.Y + 0.45f), rotation);
        bool hasTouched = false;
        card.SetOnTriggerEnter(_ => hasTouched = true);
        Step(fight, 0.1f);
        Assert.Equal(touches, hasTouched);
    }

    [Fact]
    public void A_bouncing_thing_is_fast_after_each_push_and_disappears_at_its_last_bounce()
    {
        var fight = Empty(out var owner);
        owner.Position = new(fight.Camera.X - 3, 0);
        // Moves the foes out of the ball's way, so that only the edges can turn it.
        foreach (var foe in fight.Enemy.LineUp)
            foe.Position = owner.Position + new Vector2(500, 2000);
        new SkillPinball(new() { MoveSpeed = 1, Levels = [new() { Times = 3, EffectName = Form }] }, owner).DoExecute();
        var ball = Assert.Single(fight.Effects.Shown);
        var from = ball.Position;
        Step(fight, 1);
        // At an even speed of 1 the ball would be 1 away after a second; the additional 0.21 comes
        // from the faster start.
        Assert.Equal(1.21f, Vector2.Distance(ball.Position, from), 0.02f);

        // Removes the slow ball, as Assert.Single below would otherwise find two.
        fight.Effects.Release(ball);
        new SkillPinball(new() { MoveSpeed = 30, Levels = [new() { Times = 3, EffectName = Form }] }, owner).DoExecute();
        ball = Assert.Single(fight.Effects.Shown);
        int bounces = 0;
        // Begins with NaN, so that the first step has no earlier angle to compare and the launch
        // is not taken for a bounce.
        for (float angle = float.NaN; ball.IsShown; angle = ball.Rotation)
        {
            Step(fight, 1 / 60f);
            // A bounce shows as a change of rotation between two frames. It counts only while the
            // ball is still shown, so one that ends the ball in the same frame is left out.
            bounces += ball.IsShown && !float.IsNaN(angle) && Math.Abs(ball.Rotation - angle) > 0.01f ? 1 : 0;
        }
        Assert.InRange(bounces, 4, 5); // it can end in the step of the fifth
    }

    [Fact]
    public void A_ring_opens_circles_and_closes_and_goes_with_its_owner()
    {
        var fight = Empty(out var owner);
        var skill = new SkillRotatingBall(new()
        {
            RotateSpeed = 3, Curve = Ease.OutBack,
            Levels = [new() { Count = 4, DurationTime = 4, ScalingTime = 0.5f, Distance = 2, EffectName = "BattleEffect0018" }],
        }, owner);
        skill.DoExecute();
        Step(fight, 2);
        Assert.Equal(4, fight.Effects.Shown.Count);
        Assert.All(fight.Effects.Shown, ball => Assert.InRange(Vector2.Distance(ball.Position, owner.Body.Middle), 0.4f, 2.01f));
        // This is 4.9 seconds after the start and the next check 5.1. The end must lie between
        // them, which fits 4 seconds of duration and twice 0.5 for opening and closing.
        Step(fight, 2.9f);
        Assert.All(fight.Effects.Shown, ball => Assert.NotEqual(SkillEffectState.End, ball.State));
        Step(fight, 0.2f);
        Assert.All(fight.Effects.Shown, ball => Assert.Equal(SkillEffectState.End, ball.State));
        Step(fight, 1);
        Assert.Empty(fight.Effects.Shown);

        // Uses the same skill object again, so a finished ring must not prevent a new one. This
        // time the owner's death ends it long before its 5 seconds are over.
        skill.DoExecute();
        Step(fight, 1);
        owner.DoDieNonAnimation();
        Step(fight, 1);
        Assert.Empty(fight.Effects.Shown);
    }

    [Fact]
    public void Falling_files_and_runners_hit_the_foes_in_their_way()
    {
        var fight = Stand(out var hits, Slime);
        // The high health keeps the foe alive through all hits, so each of the three files can be
        // counted.
        var (owner, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        (foe.Param.Hp, foe.Position) = (1_000_000, new(fight.Camera.X, 0));
        new SkillMeteor(new()
        {
            Height = 8, FallTime = 0.5f, Curve = Ease.InQuad, Levels = [new() { Count = 3, DamageRate = 1, EffectName = "BattleEffect0019" }],
        }, owner).DoExecute();
        Step(fight, 2);
        Assert.Equal(3, hits.Count(hit => hit.Unit == foe));
        Assert.Empty(fight.Effects.Shown);

        // The list is the one the fight goes on writing to, so it has to be emptied before the
        // runners are counted.
        hits.Clear();
        // Halfway along the runners' 12, so that each of the four passes him and must hit him
        // once.
        foe.Position = owner.Position + new Vector2(6, 0);
        new SkillMother(new()
        {
            MoveSpeed = 10, SpawnEventTime = 0.5f, SpawnEffectName = "BattleSkill_OkanDoor00001",
            Levels = [new() { Count = 4, Distance = 12, DamageRate = 1, EffectName = "BattleSkill_OkanBody00001" }],
        }, owner).DoExecute();
        Step(fight, 5);
        Assert.Equal(4, hits.Count(hit => hit.Unit == foe));
        Assert.Empty(fight.Effects.Shown);
    }

    [Fact]
    public void A_second_stop_of_time_begins_anew_with_the_longest_duration()
    {
        // Uses Begin instead of Stand, which would set the time scale to 0 itself and hide the
        // effect of the skill.
        var fight = Begin(Slime);
        var (owner, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        foe.Param.Hp = 1_000_000_000;
        Stop(5);
        Assert.False(owner.Damage(10, foe, 0, out _));
        Step(fight, 2);
        // Comes 2 seconds after the first stop and asks for less. The longer 5 seconds count again
        // from here, so time stands still until second 7, not until 5.
        Stop(3);
        Step(fight, 4.9f);
        // Invincible is 1 and not 2 here: the second stop must not add to it, or the owner would
        // stay invincible after the end.
        Assert.Equal((0f, 1), (foe.Param.TimeScale, owner.Param.Invincible));
        Step(fight, 0.2f);
        Assert.Equal((1f, 0), (foe.Param.TimeScale, owner.Param.Invincible));

        // Each call makes a new skill, so the longest duration has to be remembered outside the
        // skill object.
        void Stop(float seconds) => new SkillTimeStop(new() { Levels = [new() { DurationTime = seconds }] }, owner).DoExecute();
    }
}
