/*
 * Plays fights through the real screen and checks what the player sees, hears, touches and finds
 * in the save. A test usually calls Open, which stores a trip with its foes and adds a
 * BattleManager with fixed seeds, and then Begin, which steps until the fight runs and touches get
 * through. It then changes units directly and steps until something holds. Two settings recur: a
 * TimeScale of 0 makes a unit stand still, and huge Hp keeps a foe alive. Decide ends a fight at
 * once, and GoBack notes the return in _fade, which IsBack reads.
 */
using Q8206;
using Q8206.Sample;
using Q8206.World.Battle;
using Q8206.World.Battle.UI;
using Q8206.World.Data;
using Q8206.World.UI;

/// <summary>Battles as the player sees and controls them.</summary>
public class BattleSceneTests : SceneTest
{
    /// <summary>
    /// Ids of foes in the enemy table. They are passed to Open as foes, and the test about larger
    /// foes compares them with Master.Id.
    /// </summary>
    const int Slime = 1, Goat = 4, Peacock = 6, Giant = 18, Automaton = 38;

    /// <summary>The fade with which the battle has returned to the board; null before that.</summary>
    float? _fade;

    /// <summary>
    /// A fade of 0 also counts as a return, since null alone means that GoBack has not been called.
    /// </summary>
    bool IsBack => _fade is not null;

    /// <summary>Opens a battle in the middle of a trip through stage 1-1, or of the tutorial.</summary>
    void Open(EnemyGroup group = EnemyGroup.Normal, SkillTemplate skill = SkillTemplate.OmnipotentAttack, int chances = 3,
        bool hasStory = false, int others = 0, int companions = 0, bool isLesson = false, bool hasWorker = false,
        TutorialState lesson = TutorialState.Phase2, params int[] foes)
    {
        TakeThread();
        // Calls the local function below, which hides the method Begin of the class. It is not
        // awaited, so Open can return before the manager is on the canvas, and a test has to step
        // until it is there.
        Begin().Forget();

        async Task Begin()
        {
            var tables = await RunTables.Load();
            DataStore.Scenario.SetTutorial(isLesson ? lesson : TutorialState.End);
            // Whoever has the wanted skill is put first, so tests find him as CharaUnitList[0] and
            // his skill as SkillList[0]. He is taken out of the others so that he does not come
            // twice: others = 2 gives a team of three.
            int who = tables.WhoHas(skill);
            UserWorldCharacterData[] team = [.. tables.CharacterProfileMaster.Keys.Where(id => id != who).Take(others).Prepend(who).Select(id =>
                RunRecord.CreateMember(tables, new() { Id = id, Level = 1, CareerCount = 1 }))];
            int worker = tables.WorkerMaster.Values.First(worker => worker.EmployeeId == who).WorkerId;
            // The team members above were made without workers. The worker comes in through the
            // stored character list, which has to be set before the manager is added.
            if (hasWorker)
                DataStore.Character.SetCharacterList([new() { Id = who, Level = 1, CareerCount = 1, WorkerIds = [worker] }]);
            // Makes every skill ready at once and leaves it two uses at most: 5 become 2, and 1
            // stays 1. The test that taps a skill three times counts on this limit.
            foreach (var member in team)
                (member.SkillCool, member.SkillUseTimes) = (0, Math.Min(member.SkillUseTimes, 2));
            RunRecord.Begin(tables, 1, isLesson ? Define.TutorialStageId : 1, team);
            DataStore.Dispatch.SetContinueCount(chances);
            DataStore.Dispatch.SetCompanionList(Enumerable.Range(0, companions).Select(static i => new UserWorldCompanionData
            {
                Id = i, MasterId = i + 1, Hp = 100, MaxHp = 100, Attack = 1,
            }));
            DataStore.Dispatch.SetBattleData(new(foes, foes.Select(_ => 1), (int)group, 0, 50, 0, false, false, hasStory));
            // Seed and Luck are fixed so that a fight runs the same way each time. The comparison
            // with UnseenFight passes the same 5 and 6, so both places have to change together.
            Engine.Canvas.Add(new BattleManager { GoBack = fade => _fade = fade, Seed = 5, Luck = new SingleRandom(6) });
        }
    }

    Fight Begin()
    {
        // The fight must be running and the cover must be off before a test taps anything. Both
        // waits step the engine, so some frames of the fight may have passed when this returns.
        Until(() => Engine.Canvas.Find<BattleManager>()?.Fight is { State: BattleState.Battle });
        Until(() => !Engine.Pointers.Cover.IsOn);
        return Engine.Canvas.Find<BattleManager>()!.Fight!;
    }

    static void Decide(Fight fight, bool isWon)
    {
        // Both branches make a copy first, so the loop does not depend on lists that may change
        // while units fall. The first of the team counts as the attacker in both cases, even when
        // his own side is struck down.
        foreach (UnitBase unit in isWon ? [.. fight.Enemy.LineUp] : fight.Chara.AllAliveList.ToArray<UnitBase>())
            unit.Damage(1e9f, fight.Chara.CharaUnitList[0], 0, out _);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    public void The_cards_of_the_team_can_be_read_in_every_window_size(int others)
    {
        Open(others: others, foes: Slime);
        Begin();
        var tray = Engine.Canvas.Find<StatusArea>()!;
        // The cards and the things on the rim of the tray are checked together, so nothing on the
        // rim may cover a card either.
        Node[] things = [.. tray.ItemList, .. tray.Rim.Children];
        foreach (var (wide, high) in new[] { (640, 1136), (1260, 540), (1280, 1024), (1920, 1080), (360, 800) })
        {
            Engine.Canvas.SetWindow(new(wide, high));
            var places = things.Select(Spotlight.EdgesOf).ToArray();
            Assert.All(places, place => Assert.True(new SKRect(0, 0, Engine.Canvas.Width, Engine.Canvas.Height).Contains(place), $"{wide} x {high}: {place}"));
            // Skip(i + 1) compares each pair once: three places give 0-1, 0-2 and 1-2. One of the
            // two is made smaller by a unit on each side, so neighbours may touch.
            for (int i = 0; i < places.Length; i++)
                Assert.All(places.Skip(i + 1), other => Assert.False(SKRect.Inflate(other, -1, -1).IntersectsWith(places[i]), $"{wide} x {high}: {other}"));
            // A card is 640 units wide, which are 640 pixels on a phone.
            Assert.True(places[0].Width * Engine.Canvas.PixelsPerUnit >= Math.Min(wide, 480), $"{wide} x {high}: {places[0].Width}");
        }
    }

    /// <summary>A victory is stored before its title appears, since the player may close the game while he looks at that.</summary>
    [Theory]
    [InlineData(EnemyGroup.Normal, true, false, 3, 1.5f)]
    [InlineData(EnemyGroup.Middle, true, false, 3, 1.5f)]
    [InlineData(EnemyGroup.Boss, true, false, 3, 2.7f)]
    [InlineData(EnemyGroup.Boss, true, true, 3, 7.5f)]
    [InlineData(EnemyGroup.Normal, false, false, 3, 3)]
    [InlineData(EnemyGroup.Normal, false, false, 0, 3)]
    public void The_end_of_a_battle_is_shown_for_a_while_and_a_victory_is_stored_before_that(
        EnemyGroup group, bool isWon, bool hasStory, int chances, float seconds)
    {
        Open(group, chances: chances, hasStory: hasStory, foes: Slime);
        var fight = Begin();
        Decide(fight, isWon);
        Until(() => fight.State is BattleState.End);
        // Opens the save from its folder again, so that the lines below read what has reached the
        // disk and not what is in memory.
        DataStore.Open(SaveFolder);
        // A won trip ends with a boss after whom no story follows; a lost one ends when no chance
        // is left. So Boss with a story goes on, and Normal lost with 0 chances ends.
        bool endsTrip = isWon ? group is EnemyGroup.Boss && !hasStory : chances == 0;
        Assert.Equal(isWon && !endsTrip, DataStore.Dispatch.GetBattleData().IsWin);
        Assert.Equal(isWon, DataStore.Dispatch.GetPlayerGold() + DataStore.User.GetMoney() > 0);

        // Until returns the number of frames it has stepped, at 60 a second. An expected 1.5
        // seconds are thus 90 frames, and the tolerance of 0.05 allows three more or fewer.
        int frames = Until(() => IsBack || All<ResultDialog>().Length + All<ContinueDialogs>().Length > 0);
        Assert.Equal(seconds, frames / 60f, 0.05f);
        // The three outcomes exclude each other: a victory on the way leads back to the board, an
        // ended trip shows its result, and a defeat with chances left does neither, because the
        // question whether to continue is open.
        Assert.Equal((isWon && !endsTrip, endsTrip), (IsBack, All<ResultDialog>().Length > 0));
        if (endsTrip)
            Until(() => Director.Sound.GetBgmPlayer(BgmType.Sub).Bgm == BgmDefine.Settlement);
        Step(60);
        if (!IsBack && !endsTrip) // the stage's tune waits while the player is asked whether to continue
            Assert.Equal((true, SoundState.Stop),
                (Director.Sound.IsPausedBgm(BgmType.Main, BgmDefine.Field01), Director.Sound.GetBgmPlayer(BgmType.Sub).State));
    }

    [Fact]
    public void A_team_that_loses_in_a_lesson_is_healed_free_of_charge()
    {
        Open(isLesson: true, foes: Slime);
        var fight = Begin();
        var member = fight.Data.CharaList.Values.Single();
        // Almost no Hp is left in the save, so the full value expected below can come from nothing
        // but the healing.
        member.WorldSave.Hp = 1;
        Decide(fight, isWon: false);
        Until(() => IsBack);
        var trip = RunState.Load();
        // Open gives three chances, and the count of 2 shows that the defeat has used one up,
        // although nobody was asked.
        Assert.Equal((fight.Data.MaxHp(member), true, 2), (trip.Characters[0].Hp, trip.BattleData.IsContinue, trip.ContinueCount));
        Assert.Empty(trip.Buffs);
    }

    [Fact]
    public void A_lesson_goes_on_when_something_about_the_skill_cannot_be_shown()
    {
        KeepErrors();
        Open(isLesson: true, lesson: TutorialState.Phase4, foes: Goat);
        Until(() => Engine.Canvas.Find<BattleManager>()?.Fight is { State: BattleState.Scenario });
        Engine.Canvas.Find<BattleManager>()!.Order = 0; // below whoever talks
        var icon = Assert.Single(All<SkillIcon>());
        // Throws at the moment the skill is executed. KeepErrors has been called above, so the
        // error is collected, and the test can go on to see whether the lesson still reaches the
        // battle.
        icon.Skill.OnSkillExecute += static () => throw new TimeoutException();
        // The condition taps each time it is asked. This leads through the talk until a spotlight
        // leaves something usable, which is the icon that is tapped next.
        Until(() =>
        {
            Tap(new Vector2(320, 500));
            return All<Spotlight>().Any(static light => light.Usable is not null);
        });
        Step(20);
        Tap(icon.BoxMatrix.Translation + icon.Size / 2);
        Until(() => icon.Skill.Owner.Fight.State is BattleState.Battle);
    }

    /// <summary>The last blow has usually thrown the winner back.</summary>
    [Fact]
    public void The_winners_are_shown_in_the_middle_of_the_picture()
    {
        Open(foes: Slime);
        var fight = Begin();
        var winner = fight.Chara.CharaUnitList[0];
        // Waits for a blow that throws the winner back, since he would otherwise stand in a good
        // place from the start.
        Until(() => winner.Has(UnitState.HitBack));
        Decide(fight, isWon: true);
        Until(() => fight.State is BattleState.End);
        Step(60);
        var field = Engine.Canvas.Find<BattleField>()!;
        var seen = field.ToCanvas(field.Views.Single(view => view.Unit == winner).Position);
        // On a canvas 640 units wide this is the range from 256 to 384.
        Assert.InRange(seen.X, .4f * Engine.Canvas.Width, .6f * Engine.Canvas.Width);
    }

    /// <summary>A sample fight belongs to no trip. The trip in the save must stay as it is.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fight_of_the_playground_leads_back_there_and_changes_nothing(bool isWon)
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(TutorialState.End);
        // Gold 7 and the progress Dispatch mark the stored trip. Both must be found unchanged
        // after the fight, and the user's money must still be 0, whether the fight was won or
        // lost.
        DataStore.Dispatch.SetPlayerGold(7);
        DataStore.Dispatch.SetProgress(DispatchProgress.Dispatch);
        SampleFight.Start(1, useDeckChara: false);
        Decide(Begin(), isWon);
        Until(() => Director.Scene.CheckScene(SceneName.SampleScene));
        Assert.Equal((DispatchProgress.Dispatch, 7, 0),
            (DataStore.Dispatch.GetProgress(), DataStore.Dispatch.GetPlayerGold(), DataStore.User.GetMoney()));
        Assert.Null(SampleFight.CreateScene()); // the next fight is the trip's again
    }

    /// <summary>Pauses, slow motion and faster running change only what the player sees.</summary>
    [Theory]
    [InlineData(EnemyGroup.Normal, SkillTemplate.Shuriken)]
    [InlineData(EnemyGroup.Boss, SkillTemplate.Voice)]
    public void A_battle_has_the_same_course_with_and_without_a_screen(EnemyGroup group, SkillTemplate skill)
    {
        // With automatic skills no finger is needed, so both fights can take the same decisions by
        // themselves.
        DataStore.World.SetBattleAutoSkill(true);
        Open(group, skill, foes: [group is EnemyGroup.Boss ? Peacock : Slime, Slime]);
        var watched = Begin();
        // Plays the same fight without a view, from the same save, seed and luck. It has to load
        // the trip before the watched fight ends, because a victory is written to the save.
        var unseen = UnseenFight.Play(new(), BakedBoards.Figures, RunState.Load(), 5, new SingleRandom(6));
        Until(() => watched.State is BattleState.End);
        // Comparing the next random number as well shows that both fights have left their
        // generators at the same point. One draw too many in either would be noticed even if
        // winner and frame agreed.
        Assert.Equal((unseen.IsWon, unseen.Clock.Frame, unseen.Random.Next()), (watched.IsWon, watched.Clock.Frame, watched.Random.Next()));
    }

    /// <summary>The fight itself makes only every third step then.</summary>
    [Fact]
    public void In_slow_motion_the_last_foe_flies_on_in_every_frame_but_those_of_a_pause()
    {
        Open(foes: Slime);
        Decide(Begin(), isWon: true);
        var foe = All<UnitView>().Single(static view => view.IsFoe);
        Step(12); // everything holds its breath first
        for (int frame = 0; frame < 20; frame++)
        {
            // Frames 10 and 11 are paused. There the foe must keep his place, and in the other 18
            // he must move each time, which a view that just followed the fight's steps would not
            // do.
            Time.IsPaused = frame is > 9 and < 12;
            var place = foe.Position;
            Step();
            Assert.Equal(Time.IsPaused, foe.Position == place);
        }
    }

    [Fact]
    public void An_open_bag_or_menu_stops_the_battle()
    {
        Open(foes: [Slime, Slime]);
        var fight = Begin();
        foreach (var button in (string[])["Bag", "MenuButton"])
        {
            Tap(Named(button));
            // The frame is read after the tap, when the dialog has already stopped the fight. The
            // clock must show the same number after 90 steps, and must pass it by more than 10
            // once the dialog is closed.
            int frame = fight.Clock.Frame;
            Step(90);
            Assert.Equal(frame, fight.Clock.Frame);
            Escape();
            Until(() => fight.Clock.Frame > frame + 10);
            Assert.Equal(BattleState.Battle, fight.State);
        }
    }

    /// <summary>
    /// Throws as soon as it wakes. Added to a dialog that is still hidden, it makes the opening of
    /// that dialog fail.
    /// </summary>
    sealed class Unshowable : Node
    {
        protected override void OnWake() => throw new TimeoutException();
    }

    [Theory]
    [InlineData("Bag")]
    [InlineData("MenuButton")]
    public void A_bag_or_menu_that_cannot_open_leaves_the_battle_as_it_is(string button)
    {
        Open(foes: [Slime, Slime]);
        var fight = Begin();
        var errors = KeepErrors();
        // The dialogs exist from the start but are not active, so they have to be searched for
        // with hidden: true.
        Node dialog = button is "Bag" ? Hidden<TreasureInventoryWindow>() : Hidden<WorldMenuDialog>();
        dialog.Add(new Unshowable());
        Press(button);
        int frame = fight.Clock.Frame;
        // The clock must go on without any help from the test: a pause begun for the dialog has to
        // be taken back when its opening fails.
        Until(() => fight.Clock.Frame > frame + 10, "The fight");
        Assert.IsType<TimeoutException>(Assert.Single(errors));
        // The dialog that failed must be hidden again, as a half open one would lie over a running
        // battle.
        Assert.Equal((false, BattleState.Battle), (dialog.IsActive, fight.State));

        T Hidden<T>() where T : class => Engine.Canvas.Find<T>(hidden: true)!;
    }

    /// <summary>The player may change to another window while a boss is still being announced.</summary>
    [Theory]
    [InlineData(EnemyGroup.Normal)]
    [InlineData(EnemyGroup.Boss)]
    public void The_menu_opens_and_stops_the_battle_when_the_player_leaves_the_window(EnemyGroup group)
    {
        Open(group, foes: [Slime, Slime]);
        // The window is left before Begin could be awaited, so the request for the menu may arrive
        // while the battle is still opening.
        Engine.IsHidden = true;
        Until(() => All<WorldMenuDialog>().Length > 0);
        var fight = Engine.Canvas.Find<BattleManager>()!.Fight!;
        int frame = fight.Clock.Frame;
        Step(90);
        Assert.Equal(frame, fight.Clock.Frame);
        // Coming back does not close the menu. It takes Escape, as for a menu that the player has
        // opened, and after that the clock must run again.
        Engine.IsHidden = false;
        Escape();
        Until(() => fight.Clock.Frame > frame + 10);
        Assert.Equal(BattleState.Battle, fight.State);
    }

    [Theory]
    [InlineData(EnemyGroup.Normal, 0, 0)]
    [InlineData(EnemyGroup.Middle, 1, 5)]
    [InlineData(EnemyGroup.Boss, 2, 5)]
    public void Bosses_are_announced_by_name_and_five_alerts(EnemyGroup group, int bosses, int alerts)
    {
        int heard = 0;
        // Listens before Open is called, so that the first alert is counted too. Other sounds add
        // 0.
        Director.Sound.Played += sound => heard += sound is SeDefine.BossAlert ? 1 : 0;
        Open(group, foes: [.. Enumerable.Repeat(Peacock, bosses), Slime]);
        // Any state but None will do: the figures have to be counted while the bosses are being
        // announced, before Begin waits for the battle itself.
        Until(() => Engine.Canvas.Find<BattleManager>()?.Fight is { State: not BattleState.None });
        Assert.Equal(bosses, All<SkeletonGraphicBase>().Length);
        Begin();
        // By now the announcement must be gone, and a gauge has come for each boss. Two bosses
        // share one round of five alerts.
        Assert.Equal((alerts, 0), (heard, All<BossOpening>().Length));
        Assert.Equal(bosses, All<BossGauge>().Length);
    }

    /// <summary>Barrier tape hangs above it.</summary>
    [Theory]
    [InlineData(105)] // rolls
    [InlineData(328)] // hops
    [InlineData(707)] // floats
    public void A_boss_who_is_announced_stays_in_the_window_on_his_world(int boss)
    {
        // Y grows downwards here, so the highest point of the figure may not come above 370, nor
        // sink below 1136, the lower edge of the picture.
        const float Top = 370;
        Open(EnemyGroup.Boss, foes: boss);
        Until(() => All<SkeletonGraphicBase>().Length > 0);
        var figure = All<SkeletonGraphicBase>()[0].SkeletonGraphic;
        for (int frame = 0; frame < 120; frame++)
        {
            // The check is made in each of 120 frames, as a boss who rolls, hops or floats may
            // leave the allowed range for just a moment.
            Step();
            Assert.True(figure.Skeleton!.Bounds(out _, out var highest));
            Assert.InRange(Vector2.Transform(figure.PlaceOf(highest), figure.BoxMatrix).Y, Top, 1136);
        }
    }

    [Fact]
    public void When_a_boss_falls_first_his_gauge_drops_out_of_the_tallest_window_and_the_chief_points_at_the_others()
    {
        Engine.Canvas.SetWindow(new(360, 800));
        Open(EnemyGroup.Boss, foes: [Peacock, Slime]);
        var fight = Begin();
        var gauge = Assert.Single(All<BossGauge>());
        // The slime must outlive the boss. Otherwise the battle would end here, and nobody would
        // have to point at the others.
        fight.Enemy.LineUp[1].Param.Hp = 1_000_000;
        fight.Enemy.Bosses[0].Damage(1e9f, fight.Chara.CharaUnitList[0], 0, out _);
        Until(() => !gauge.IsActive);
        // The gauge may vanish no sooner than when its upper edge has passed the lower edge of the
        // window. In a tall window this way is the longest, hence 360 x 800 above.
        Assert.True(gauge.Y >= Engine.Canvas.Height);
        Assert.Single(All<SpeechBubble>());
    }

    [Fact]
    public void When_the_whole_team_has_fallen_its_workers_come_to_the_front_and_the_chief_names_them()
    {
        Open(hasWorker: true, foes: Giant);
        var fight = Begin();
        // The giant stands still, so he can neither strike the worker nor end the battle while the
        // order of the views is compared.
        fight.Enemy.LineUp[0].Param.TimeScale = 0;
        var worker = fight.Chara.CharaUnitList[0].Workers[0];
        var view = Engine.Canvas.Find<BattleField>()!.ViewOf(worker);
        var foe = Engine.Canvas.Find<BattleField>()!.ViewOf(fight.Enemy.LineUp[0]);
        // A smaller SortOrder lies farther back: the worker starts behind the foe and must stand
        // before him once the team has fallen.
        Assert.True(view.IsHelper && view.SortOrder < foe.SortOrder);
        fight.Chara.CharaUnitList[0].Damage(1e9f, fight.Enemy.LineUp[0], 0, out _);
        // Waits for a single bubble that has grown to its full size. The same pattern is used
        // wherever a test needs somebody to be talking.
        Until(() => All<SpeechBubble>() is [{ Scale.X: 1 }]);
        Assert.Equal(BattleState.Battle, fight.State);
        Assert.True(!view.IsHelper && view.SortOrder > foe.SortOrder);
        Assert.False(view.HasBar); // those of a dozen would lie on each other
        // A worker's bar depends on his Hp. He has none while he is unhurt, and it must be there
        // as soon as the value drops, without a step in between.
        worker.Param.Hp = 1;
        Assert.True(view.HasBar);
    }

    /// <summary>The player has to see how many blows are left.</summary>
    [Fact]
    public void The_chief_waits_until_all_blows_are_placed()
    {
        Open(EnemyGroup.Boss, SkillTemplate.Punch, hasWorker: true, foes: Peacock);
        var fight = Begin();
        // The boss is made harmless and nearly immortal and stands still, so that the blows do not
        // end the battle before the chief has spoken.
        var (boss, owner) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (boss.Param.Hp, boss.Param.Attack, boss.Param.TimeScale) = (1_000_000, 0, 0);
        fight.Skill.SkillList[0].DoExecute();
        // The owner falls while his blows are still to be placed. That gives the chief a reason to
        // speak at the very moment when he has to wait.
        owner.Damage(1e9f, boss, 0, out _);
        Step();
        Assert.Single(All<TapLayer>());
        Until(() =>
        {
            // Is checked on every poll, so a moment in which the layer and a bubble are both there
            // fails. The wait ends when the bubble alone is left at full size.
            Assert.True(All<TapLayer>().Length + All<SpeechBubble>().Length <= 1);
            return All<SpeechBubble>() is [{ Scale.X: 1 }];
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_call_of_a_skill_leaves_room_for_whoever_talks(bool isAuto)
    {
        Open(EnemyGroup.Boss, foes: [Peacock, Slime]);
        var fight = Begin();
        // Keeps one foe alive, so that the fall of the boss makes the chief talk instead of ending
        // the battle.
        fight.Enemy.LineUp[1].Param.Hp = 1_000_000;
        fight.Enemy.Bosses[0].Damage(1e9f, fight.Chara.CharaUnitList[0], 0, out _);
        Until(() => All<SpeechBubble>() is [{ Scale.X: 1 }]);
        fight.Skill.IsAuto = isAuto;
        // The skill is called after the bubble has opened, so the call is what has to find a free
        // place. This must hold for skills set off by hand and for automatic ones.
        fight.Skill.SkillList[0].DoExecute();
        Step(20);
        Assert.False(Spotlight.EdgesOf(Assert.Single(All<SpeechBubble>())).IntersectsWith(Spotlight.EdgesOf(Assert.Single(All<SkillCall>()))));
    }

    /// <summary>A fight has just begun then, and they come from the right.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_calls_of_skills_leave_the_faces_of_bosses_free_while_somebody_talks(bool isAuto)
    {
        Open(EnemyGroup.Boss, others: 4, foes: Peacock);
        var fight = Begin();
        Until(() => All<SpeechBubble>() is [{ Scale.X: 1 }]);
        fight.Skill.IsAuto = isAuto;
        // All five skills start in the same frame, which is the most crowded case for a team of
        // five.
        foreach (var skill in fight.Skill.SkillList)
            skill.DoExecute();
        Step(20);
        var calls = All<SkillCall>();
        Assert.Equal(5, calls.Length);
        // No call may reach beyond the middle of the window, which on a width of 640 is 320. The
        // half on the right belongs to the boss.
        Assert.All(calls, call => Assert.InRange(Spotlight.EdgesOf(call).Right, 0, Engine.Canvas.Width / 2));
    }

    [Fact]
    public void A_tap_uses_a_skill_that_is_ready_as_long_as_something_is_left_of_it()
    {
        Open(skill: SkillTemplate.SuperDash, foes: [Slime, Slime]);
        var fight = Begin();
        var skill = fight.Skill.SkillList[0];
        // The foes survive whatever the skill does and do not strike back, so the battle is still
        // running at the third tap.
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Param.Hp, foe.Param.Attack) = (1_000_000, 0);
        int used = 0;
        skill.OnSkillExecute += () => used++;
        var at = Named("Skill").WorldPosition + Named("Skill").Size / 2;
        InputEvent[] tap = [new(InputKind.PointerDown, at), new(InputKind.PointerUp, at)];
        // Open leaves two uses. The first two rounds therefore count up to 1 and 2, and in the
        // third the taps change nothing, although the skill has cooled down.
        foreach (int expected in (int[])[1, 2, 2])
        {
            Engine.Step([.. tap, .. tap]); // a quick second one can come in the same frame
            Assert.Equal(expected, used);
            // Takes away the waiting time, so that in the next round the number of uses is the one
            // thing that can stop the skill.
            skill.DoCoolDownReduction(100);
            Step();
        }
    }

    /// <summary>The tray at the lower edge is lower for a small team, and so is the field above it.</summary>
    [Fact]
    public void Blows_land_on_foes_that_are_tapped()
    {
        Open(skill: SkillTemplate.Punch, foes: Slime);
        var fight = Begin();
        // Foe and owner stand still, 2 units to the right and left of the camera. They cannot
        // strike each other, so the Hp that is lost below is owed to the tapped blow.
        var (foe, owner) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (foe.Param.Hp, foe.Param.TimeScale, owner.Param.TimeScale) = (1_000_000, 0, 0);
        (foe.Position, owner.Position) = (new(fight.Camera.X + 2, 0), new(fight.Camera.X - 2, 0));
        fight.Skill.SkillList[0].DoExecute();
        Step(60); // until the camera has followed them
        Tap(Engine.Canvas.Find<BattleField>()!.ToCanvas(foe.Body.Middle));
        Step(10);
        Assert.True(foe.Param.Hp < 1_000_000);
    }

    [Fact]
    public void The_time_for_tapping_blows_runs_in_real_time()
    {
        Open(skill: SkillTemplate.Punch, foes: Slime);
        var fight = Begin();
        var skill = Assert.IsType<SkillPunch>(fight.Skill.SkillList[0]);
        // The foe is moved far away, so that the ordinary fighting does not disturb the
        // measurement.
        fight.Enemy.LineUp[0].Position = new(30, 0);
        skill.DoExecute();
        Step(60); // begins with a short pause
        float before = skill.Time;
        Step(60);
        // 60 frames must take one second from the skill's time, with a tolerance of about one
        // frame. If slow motion or double speed applied to it, the difference would be another
        // one.
        Assert.Equal(1, before - skill.Time, 0.02f);
    }

    /// <summary>Meanwhile the team runs to them, which is shown at double speed.</summary>
    [Fact]
    public void The_field_is_pale_for_as_long_as_foes_stand_still()
    {
        Open(skill: SkillTemplate.TimeStop, foes: Slime);
        var fight = Begin();
        var foe = fight.Enemy.LineUp[0];
        // At a distance of 30 the team has to run for a long time while the foe is frozen, so the
        // faster running has a chance to upset the length of the effect.
        foe.Position = new(30, 0);
        fight.Skill.SkillList[0].DoExecute();
        var look = Engine.Canvas.Find<PostProcessingManager>()!;
        Until(() => look.Saturation < -0.59f);
        Until(() => !foe.Param.IsFreeze);
        // The field must still be pale when the foe wakes. Its colour then has to return within 15
        // to 20 frames, a quarter to a third of a second.
        Assert.Equal(-0.6f, look.Saturation, 0.1f);
        Assert.InRange(Until(() => look.Saturation == 0), 15, 20);
    }

    /// <summary>People run through a giant, and come out on both sides.</summary>
    [Fact]
    public void Units_that_fight_a_giant_stay_in_the_picture()
    {
        Open(EnemyGroup.Boss, foes: Giant);
        var fight = Begin();
        (fight.Enemy.LineUp[0].Param.Hp, fight.Enemy.LineUp[0].Param.Attack) = (1_000_000, 0);
        int seen = 0;
        for (int i = 0; i < 1000; i++)
        {
            Step();
            seen += IsInPicture(fight.Chara.CharaUnitList[0]) ? 1 : 0;
        }
        // Of 1000 frames 20 may show him outside, for the moments when the camera has yet to catch
        // up.
        Assert.InRange(seen, 980, 1000);
    }

    bool IsInPicture(UnitBase unit) => IsInPicture(unit.Position);

    /// <summary>
    /// Answers false if there is no field. Only the horizontal place counts, and a point exactly on
    /// an edge is already outside.
    /// </summary>
    bool IsInPicture(Vector2 place) =>
        Engine.Canvas.Find<BattleField>() is { } field && field.ToCanvas(place).X is var x && x > 0 && x < field.Width;

    /// <summary>A long run is shown at double speed, so the camera has to be as fast.</summary>
    [Fact]
    public void Units_that_run_far_to_the_next_foe_stay_in_the_picture()
    {
        Open(foes: Slime);
        var fight = Begin();
        var (foe, runner) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (foe.Position, foe.Param.TimeScale) = (new(runner.Position.X + 40, 0), 0);
        // Runs until 2 units are left of the 40. The foe stands still, so the loop ends when the
        // runner arrives, and he must be visible after each step.
        while (foe.Position.X - runner.Position.X > 2)
        {
            Step();
            Assert.True(IsInPicture(runner));
        }
    }

    /// <summary>Some skills throw enemies along the field for seconds, and the team runs after them.</summary>
    [Fact]
    public void A_fight_that_moves_on_stays_in_the_middle_of_the_picture()
    {
        Open(foes: Slime);
        var fight = Begin();
        var (foe, runner) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (foe.Param.Hp, foe.Param.TimeScale, runner.Param.TimeScale) = (1_000_000, 0, 0);
        // Moves both by 0.13 a frame, about 7.8 units a second, for some 308 frames. They are put
        // in place by hand because their own time stands still.
        for (float x = 0; x < 40; x += 0.13f)
        {
            (runner.Position, foe.Position) = (new(x, 0), new(x + 3, 0));
            Step();
        }
        var field = Engine.Canvas.Find<BattleField>()!;
        // The runner belongs a little left of the middle, since the foe stands 3 units to his
        // right and has to be seen too.
        Assert.InRange(field.ToCanvas(runner.Position).X / field.Width, 0.2f, 0.6f);
    }

    /// <summary>Skills can hit enemies far outside the picture.</summary>
    [Fact]
    public void The_camera_shows_the_last_foe_fall_before_it_turns_to_the_winners()
    {
        Open(foes: Slime);
        var fight = Begin();
        Step(60);
        var foe = fight.Enemy.LineUp[0];
        // The place is kept as a value, so it stays where the foe was struck even when he is
        // thrown on from there. The two checks below ask about this point and not about the foe.
        var place = foe.Position = new(fight.Chara.CharaUnitList[0].Position.X + 7, 0);
        Decide(fight, isWon: true);
        // The camera must still show the spot after 34 frames and must have left it after 94. The
        // frames in between are free for its turn.
        Step(34);
        Assert.True(IsInPicture(place));
        Step(60);
        Assert.False(IsInPicture(place));
    }

    /// <summary>Otherwise the stamp of a skill would come down although no enemy is left, and hide the one that announces the victory.</summary>
    [Fact]
    public void After_a_victory_no_skill_starts_any_more_and_the_stamp_is_in_the_middle()
    {
        Open(foes: Slime);
        var fight = Begin();
        Step(60);
        // The skill is set off right before the victory, so its effect is already on its way when
        // the last foe falls.
        fight.Skill.SkillList[0].DoExecute();
        Decide(fight, isWon: true);
        Assert.Contains(fight.Effects.Shown, effect => effect.IsForAll);
        Step(100);
        // The effect may still exist after 100 frames, but it must have become invisible.
        Assert.All(All<EffectView>(), effect => Assert.Equal(0, effect.Opacity));
        var stamp = All<Label>().First(label => label.Text == Q8206.ScreenWord.Battle.Filed);
        Assert.Equal(Engine.Canvas.Width / 2, Spotlight.EdgesOf(stamp.Parent!).MidX, 5f);
    }

    [Fact]
    public void A_boss_stays_in_the_picture_while_ours_fight_his_pets()
    {
        Open(EnemyGroup.Boss, foes: [Giant, Slime]);
        var fight = Begin();
        var (boss, pet, ours) = (fight.Enemy.LineUp[0], fight.Enemy.LineUp[1], fight.Chara.CharaUnitList[0]);
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Param.Hp, foe.Param.Attack, foe.Param.TimeScale) = (1_000_000, 0, 0);
        Until(() => pet.IsShown);
        // The boss comes first in the line-up, so the target has to be changed to get the case in
        // which the team fights somebody else. The next line makes sure that this has worked.
        fight.Target.ChangeEnemyTarget();
        Assert.Equal(pet, fight.Target.EnemyTarget);
        // Both foes are put back in every frame, because ours still moves: the pet 1 unit before
        // him, the boss 7 units behind. The camera has to find a view that holds the boss as well.
        for (int i = 0; i < 120; i++)
        {
            (pet.Position, boss.Position) = (new(ours.Position.X + 1, 0), new(ours.Position.X - 7, 0));
            Step();
        }
        Assert.True(IsInPicture(boss));
    }

    /// <summary>There must also be room for the numbers above him.</summary>
    [Theory]
    [InlineData(640, 1136, 4.5f)]
    [InlineData(1920, 1080, 10)]
    public void A_boss_is_seen_whole_when_he_is_near_or_there_is_room(int wide, int high, float away)
    {
        Engine.Canvas.SetWindow(new(wide, high));
        Open(EnemyGroup.Boss, foes: Giant);
        var fight = Begin();
        var (boss, ours) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        boss.Param.TimeScale = ours.Param.TimeScale = 0;
        // Moves the boss so that his left edge is away units to the right of ours. With ours at 0,
        // an edge at 5 and away = 4.5 he is shifted by -0.5.
        boss.Position += new Vector2(ours.Position.X + away - boss.Body.Min.X, 0);
        Step(240);
        var field = Engine.Canvas.Find<BattleField>()!;
        // Grownup turns units of the field into units of the canvas. With half his width known, a
        // middle between half and Width - half means that both his edges are in the picture.
        float middle = field.ToCanvas(field.ViewOf(boss).Position).X, half = (boss.Body.Max.X - boss.Body.Min.X) / 2 * field.Grownup;
        Assert.InRange(middle, half, field.Width - half);
    }

    /// <summary>By the rules they all stand in the same place, and would hide each other.</summary>
    [Fact]
    public void Foes_are_seen_beside_each_other_before_their_bosses_and_behind_the_staff()
    {
        Open(EnemyGroup.Middle, others: 2, foes: [Automaton, Automaton, Slime, Slime]);
        var fight = Begin();
        var field = Engine.Canvas.Find<BattleField>()!;
        // Puts all foes on the same point and stops them, so any distance between their views
        // comes from the drawing alone.
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Position, foe.Param.TimeScale) = (default, 0);
        Step();
        UnitView[] bosses = [.. fight.Enemy.Bosses.Select(field.ViewOf)], others = [.. field.Views.Where(view => view.IsFoe).Except(bosses)];
        Assert.True(Between(bosses) > 100);
        Assert.True(Between(others) > 40);
        // The whole order from back to front is bosses, other foes, staff. Comparing the largest
        // of one group with the smallest of the next covers all pairs.
        Assert.True(bosses.Max(view => view.SortOrder) < others.Min(view => view.SortOrder));
        Assert.True(others.Max(view => view.SortOrder) < fight.Chara.CharaUnitList.Min(ours => field.ViewOf(ours).SortOrder));

        float Between(UnitView[] two) => MathF.Abs(field.ToCanvas(two[1].Position).X - field.ToCanvas(two[0].Position).X);
    }

    [Fact]
    public void Larger_foes_stand_behind_smaller_ones_whoever_comes_first()
    {
        Open(foes: [Slime, Goat, Slime, Goat]);
        Begin();
        // Collects the row numbers by the kind of foe. A lower number is farther back, so even the
        // foremost goat must have a lower one than the rearmost slime, although the two kinds were
        // given in turn.
        var rows = Engine.Canvas.Find<BattleField>()!.Views.Where(static view => view.IsFoe)
            .ToLookup(static view => ((EnemyUnit)view.Unit).Master.Id, static view => view.Row.Number);
        Assert.True(rows[Goat].Max() < rows[Slime].Min());
    }

    /// <summary>In the crowd of workers nobody would notice that they have come along.</summary>
    [Fact]
    public void Companions_stand_in_the_picture_before_all_foes_and_apart_from_each_other()
    {
        Open(others: 4, companions: 3, foes: Giant);
        var fight = Begin();
        var field = Engine.Canvas.Find<BattleField>()!;
        Step(30);
        UnitView[] companions = [.. fight.Chara.CompanionUnitList.Select(field.ViewOf)];
        Assert.All(companions, view =>
        {
            Assert.True(view.SortOrder > field.ViewOf(fight.Enemy.LineUp[0]).SortOrder);
            Assert.InRange(field.ToCanvas(view.Position).X, 0, Engine.Canvas.Width);
            // Half a unit is the least distance between two companions. The view itself is left
            // out, as its distance to itself is 0.
            Assert.DoesNotContain(companions, other => other != view && MathF.Abs(other.Position.X - view.Position.X) < 0.5f);
        });
    }

    /// <summary>Otherwise the player would not see whom the skill has called.</summary>
    [Fact]
    public void Doubles_come_out_of_their_clouds_before_all_bosses_and_behind_the_staff()
    {
        Open(EnemyGroup.Middle, SkillTemplate.Clone, foes: [Automaton, Automaton, Automaton]);
        var fight = Begin();
        var field = Engine.Canvas.Find<BattleField>()!;
        fight.Skill.SkillList[0].DoExecute();
        Until(() => All<EffectView>().Length > 0);
        // The double is recognised by IsDouble and not by his place in a list, since he shares the
        // field with the one he was copied from.
        var (twin, cloud) = (field.Views.Single(static view => view.Unit is CharacterUnit { IsDouble: true }), All<EffectView>()[0]);
        Assert.True(twin.SortOrder > fight.Enemy.Bosses.Max(boss => field.ViewOf(boss).SortOrder));
        Assert.True(twin.SortOrder < field.ViewOf(fight.Chara.CharaUnitList[0]).SortOrder);
        // The cloud lies exactly one step before its double, so no other view can come between
        // them.
        Assert.Equal(twin.SortOrder + 1, cloud.SortOrder);
        Assert.False(twin.IsActive); // otherwise it could be seen in front of the cloud from which it comes
        Until(() => twin.IsActive);
        // Both places are noted when the double appears. He then has to walk more than 0.3 away
        // while his cloud stays behind, so the cloud may not be tied to him.
        var (start, place) = (twin.Position.X, cloud.Position.X);
        Until(() => MathF.Abs(twin.Position.X - start) > 0.3f);
        Assert.Equal(place, cloud.Position.X, 0.01f);
    }

    /// <summary>He is drawn much taller than the flat body that the rules know.</summary>
    [Fact]
    public void A_tap_on_the_head_of_a_tall_boss_hits_him_at_that_point()
    {
        var tables = BakedBoards.Tables;
        // Picks a foe from the tables who can lead his kind but whose size is below M, the case in
        // which drawing and body differ. The check of High below makes sure that the choice is
        // still a fitting one.
        int small = tables.EnemyMaster.Values.First(foe => foe.LeadsHisKind && tables.EnemySkeletonMaster[foe.SkeletonID].EnemySize < EnemySize.M).Id;
        Open(EnemyGroup.Boss, skill: SkillTemplate.Punch, foes: small);
        var fight = Begin();
        var (boss, owner) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (boss.Param.Hp, boss.Param.TimeScale, owner.Param.TimeScale) = (1_000_000, 0, 0);
        (boss.Position, owner.Position) = (new(fight.Camera.X + 1, 0), new(fight.Camera.X - 2, 0));
        fight.Skill.SkillList[0].DoExecute();
        Step(60);
        var field = Engine.Canvas.Find<BattleField>()!;
        var view = field.ViewOf(boss);
        Assert.True(view.High > 1.4f * (boss.Body.Max.Y - boss.Body.Min.Y));
        // Starts at the feet and goes up by 80 percent of the drawn height. The value is
        // subtracted because Y grows downwards on the canvas, and Grownup turns it into canvas
        // units.
        var finger = field.ToCanvas(view.Position) - new Vector2(0, 0.8f * view.High * field.Grownup);
        var aim = field.Aim(finger);
        // The rules know the flat body alone, so the aim has to be brought down into it or the
        // blow would miss. The effect is nevertheless shown under the finger, as the check after
        // the tap requires.
        Assert.InRange(aim.Y, boss.Body.Min.Y, boss.Body.Max.Y);
        Tap(finger);
        var blow = field.ToCanvas(Assert.Single(All<EffectView>()).Position);
        Assert.True(Vector2.Distance(finger, blow) < 20, $"{finger} {blow}");
        Step(10);
        Assert.True(boss.Param.Hp < 1_000_000);
    }

    [Fact]
    public void A_tap_on_a_small_foe_in_front_of_a_boss_hits_the_foe()
    {
        Open(EnemyGroup.Boss, SkillTemplate.Punch, foes: [Giant, Slime]);
        var fight = Begin();
        var (boss, foe) = (fight.Enemy.LineUp[0], fight.Enemy.LineUp[1]);
        (boss.Param.TimeScale, foe.Param.TimeScale) = (0, 0);
        (boss.Position, foe.Position) = (new(1, 0), default);
        Step(60);
        var field = Engine.Canvas.Find<BattleField>()!;
        var view = field.ViewOf(foe);
        var aim = field.Aim(field.ToCanvas(view.Position) - new Vector2(0, 0.5f * view.High * field.Grownup));
        // The aim must be close to the middle of the foe's own body; a point chosen for the giant
        // would not do.
        Assert.True(Vector2.Distance(aim, foe.Body.Middle) < 0.2f, $"{aim} {foe.Body.Middle}");
    }

    /// <summary>By the rules both stand in the same place.</summary>
    [Fact]
    public void The_loot_of_one_of_two_bosses_appears_where_he_is_drawn()
    {
        Open(EnemyGroup.Middle, foes: [Automaton, Automaton]);
        var fight = Begin();
        var field = Engine.Canvas.Find<BattleField>()!;
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Position, foe.Param.TimeScale) = (default, 0);
        Step();
        foreach (var boss in fight.Enemy.Bosses)
        {
            // Reports the payment directly instead of waiting for a fall, and then takes the
            // youngest child, which is the loot just dropped. The limit of 20 is far below the
            // distance at which two such bosses are drawn, so loot at the wrong one fails.
            field.Paid(boss, 1, new RunTables().ItemMaster.Keys.First());
            var (drop, seen) = (Engine.Canvas.Find<DropTreasures>()!.Children[^1].Position, field.ToCanvas(field.ViewOf(boss).Position));
            Assert.True(Vector2.Distance(drop, seen) < 20, $"{drop} {seen}");
        }
    }

    /// <summary>Many equal numbers at once would hide everybody.</summary>
    [Fact]
    public void Damage_is_shown_once_for_the_whole_team_but_above_each_single_foe()
    {
        Open(others: 3, foes: [Slime, Slime, Slime]);
        var fight = Begin();
        var (field, numbers) = (Engine.Canvas.Find<BattleField>()!, Engine.Canvas.Find<Numbers>()!);
        // The whole team stands at 0 and all foes at 2, so numbers for members of one side would
        // fall on the same spot.
        foreach (var unit in fight.Chara.CharaUnitList.Concat<UnitBase>(fight.Enemy.LineUp))
            (unit.Position, unit.Param.TimeScale) = (new(unit is EnemyUnit ? 2 : 0, 0), 0);
        Step();
        Assert.Empty(numbers.Places());
        // Every member loses the same 50, and one number stands for them all. The 70 that follow
        // are another amount and need a second number, while three foes add one each: 2 + 3 = 5.
        foreach (var unit in fight.Chara.CharaUnitList)
            field.Hurt(unit, 50, isCritical: false);
        Assert.Single(numbers.Places());
        field.Hurt(fight.Chara.CharaUnitList[1], 70, isCritical: false);
        Assert.Equal(2, numbers.Places().Count());
        foreach (var foe in fight.Enemy.LineUp)
            field.Hurt(foe, 50, isCritical: false);
        Assert.Equal(5, numbers.Places().Count());
    }

    /// <summary>On a wide window they lie beside him, and a number that made room for them would hide his face.</summary>
    [Theory]
    [InlineData(false, 640, 1136, true)]
    [InlineData(false, 1260, 540, false)]
    [InlineData(true, 640, 1136, true)]
    [InlineData(true, 640, 640, false)]
    [InlineData(true, 1260, 540, false)]
    public void The_damage_of_a_boss_is_written_below_words_and_the_count_of_blows_where_they_lie_above_him(
        bool areBlowsOpen, int wide, int high, bool isBelow)
    {
        Engine.Canvas.SetWindow(new(wide, high));
        Open(EnemyGroup.Boss, SkillTemplate.Punch, others: 4, foes: Giant);
        var fight = Begin();
        var boss = fight.Enemy.LineUp[0];
        // The boss at 0 and the staff at 1 stand still, so the layout depends on the window and on
        // the words alone.
        foreach (var unit in fight.Chara.CharaUnitList.Append<UnitBase>(boss))
            (unit.Position, unit.Param.TimeScale) = (new(unit == boss ? 0 : 1, 0), 0);
        if (areBlowsOpen)
            fight.Skill.SkillList[0].DoExecute();
        // With the blows open there is nothing to wait for, and the condition holds at once.
        // Otherwise the number may come only when the bubble has its full size.
        Until(() => areBlowsOpen || All<SpeechBubble>() is [{ Scale.X: 1 }]);
        Step(60);
        var (field, numbers) = (Engine.Canvas.Find<BattleField>()!, Engine.Canvas.Find<Numbers>()!);
        field.Hurt(boss, 1_234_567, isCritical: true);
        Step(20);
        var number = numbers.Places().Single();
        // Takes the words that are on the screen in this case: the signs of the layer for tapping,
        // or the bubble of whoever talks.
        var written = areBlowsOpen ? All<TapLayer>()[0].Signs.SelectMany(static sign => sign.Children) : All<SpeechBubble>();
        var signs = written.Select(Spotlight.EdgesOf).ToArray();
        Assert.DoesNotContain(signs, sign => SKRect.Inflate(sign, -1, -1).IntersectsWith(number));
        // A sign counts as above the number when it ends over the number's top, with a unit to
        // spare, and shares some of its width. In the wide windows no sign may fulfil both, so the
        // number has not been pushed down there.
        Assert.True(isBelow == signs.Any(sign => sign.Bottom < number.Top + 1 && sign.Left < number.Right && sign.Right > number.Left),
            $"{number}, {string.Join(" ", signs)}");
    }

    /// <summary>It hangs crooked, so that one of its corners reaches farther down than the others.</summary>
    [Fact]
    public void A_number_stops_below_all_corners_of_the_call_to_tap()
    {
        Open(EnemyGroup.Boss, SkillTemplate.Punch, others: 4, foes: Giant);
        var fight = Begin();
        var boss = fight.Enemy.LineUp[0];
        foreach (var unit in fight.Chara.CharaUnitList.Append<UnitBase>(boss))
            (unit.Position, unit.Param.TimeScale) = (new(unit == boss ? 0 : 4, 0), 0);
        fight.Skill.SkillList[0].DoExecute();
        Step(60);
        Engine.Canvas.Find<BattleField>()!.Hurt(boss, 1234, isCritical: false);
        Step(20);
        // The four corners are turned with the tape before the lowest is looked for. The number
        // may begin 1 unit higher than that corner at most, and no lower than 300, or it would
        // have dropped farther than needed.
        var call = All<TapLayer>()[0].Find<TitleTape>()!;
        var corners = new[] { default, new(call.Width, 0), new(0, call.Height), call.Size }
            .Select(corner => Vector2.Transform(corner, call.BoxMatrix));
        Assert.InRange(Engine.Canvas.Find<Numbers>()!.Places().Single().Top, corners.Max(static corner => corner.Y) - 1, 300);
    }

    [Theory]
    [InlineData(0, 640, 1136)]
    [InlineData(4, 640, 1136)]
    [InlineData(4, 1260, 540)]
    [InlineData(4, 1280, 1024)]
    public void After_a_defeat_the_sign_hangs_below_all_who_have_won(int others, int wide, int high)
    {
        Engine.Canvas.SetWindow(new(wide, high));
        Open(EnemyGroup.Middle, others: others, foes: [Automaton, Automaton]);
        var fight = Begin();
        Step(60);
        // Separates the two winners by 3 units, so the sign and the camera have to cope with a
        // wide group.
        fight.Enemy.LineUp[1].Position = fight.Enemy.LineUp[0].Position + new Vector2(3, 0);
        Decide(fight, isWon: false);
        Until(() => fight.State is BattleState.End);
        Step(150);
        var field = Engine.Canvas.Find<BattleField>()!;
        var sign = Spotlight.EdgesOf(Engine.Canvas.Find<BattleResultTitle>()!.Find<Label>()!);
        Assert.InRange(sign.Bottom, 0, field.Height);
        Assert.All(fight.Enemy.LineUp.Select(field.ViewOf), view =>
        {
            // The position of a view is at its feet. These must lie above the upper edge of the
            // sign and between the sides of the field, for each of the winners.
            var feet = field.ToCanvas(view.Position);
            Assert.True(feet.Y < sign.Top && feet.X > 0 && feet.X < field.Width, $"{feet}");
        });
    }

    /// <summary>Waits for a button to appear, and taps it.</summary>
    void Press(string name)
    {
        // A button that is covered or disabled would swallow the tap. If several have the name, as
        // with No in two dialogs, the last one found is taken.
        Until(() => !Engine.Pointers.Cover.IsOn && All<ButtonBase>().Any(button => button.Name == name && button.IsEnable), name);
        Tap(All<ButtonBase>().Last(button => button.Name == name));
    }

    [Fact]
    public void A_beaten_team_goes_on_for_seals_once_the_player_is_sure()
    {
        DataStore.User.SetBlackMoney(70, PaymentType.Free);
        Open(foes: Slime);
        Decide(Begin(), isWon: false);
        // Declines in two ways before it agrees: Coins and No, then CloseButton and No, and at
        // last Coins again. Up to here no seal may be gone and the battle may not have been left.
        foreach (string button in (string[])["Coins", "No", "CloseButton", "No", "Coins"])
            Press(button);
        Assert.Equal((70, false), (DataStore.User.GetBlackMoney(), IsBack));
        Press("Yes");
        Until(() => IsBack);
        Assert.Equal(1, _fade);
        // Going on has cost 50 of the 70 seals and one of the three chances.
        Assert.Equal((20, 2, true), (DataStore.User.GetBlackMoney(), DataStore.Dispatch.GetContinueCount(),
            DataStore.Dispatch.GetBattleData().IsContinue));
    }

    [Fact]
    public void After_a_video_battles_are_faster_at_once_and_each_tap_changes_the_speed()
    {
        _ = Director.Ad.SelectAdPlatform((int)AdPlatform.FirstNetwork);
        Director.Time.Synchronise(1_900_000_000);
        Open(foes: Slime);
        var fight = Begin();
        Director.ToFront(); // as in the game, where scenes lie below the film
        (fight.Enemy.LineUp[0].Param.Hp, fight.Enemy.LineUp[0].Param.Attack) = (1_000_000, 0);
        // The first tap opens the question, and the second goes to the same button at once. The
        // film must still start from a single Video.
        Tap(Named("Speed").WorldPosition);
        Press("Speed"); // a double click asks only once
        int frame = fight.Clock.Frame;
        Press("Video");
        Step(14 * 60);
        // During the 14 seconds of the film the fight may not advance by a single frame.
        Assert.Equal(frame, fight.Clock.Frame);
        Until(() => !Time.IsPaused);
        // The speed is read before each tap. It starts at 1.7, the tap leads on to 1, then 1.35,
        // and then to 1.7 again, so the cycle has three steps.
        Assert.Equal([1.7f, 1, 1.35f, 1.7f], Enumerable.Range(0, 4).Select(_ =>
        {
            float speed = Time.Scale;
            Press("Speed");
            return speed;
        }));
    }

    /// <summary>Without the way to the title the player would be stuck in a battle that has ended.</summary>
    [Fact]
    public void If_a_victory_cannot_be_stored_the_title_opens_and_if_giving_up_cannot_the_battle_goes_on()
    {
        Open(foes: [Slime, Slime]);
        var fight = Begin();
        List<Exception> errors = [];
        Fault.Handler = errors.Add;
        try
        {
            Press("MenuButton");
            Press("home");
            // The disk is taken away just for the attempt to give up. Once its message is closed,
            // the menu can be left and the fight has to go on.
            WithoutDisk(() =>
            {
                Press("Yes");
                CloseMessage();
            });
            Engine.Canvas.Find<WorldMenuDialog>()!.CloseDialog();
            int frame = fight.Clock.Frame;
            Until(() => fight.Clock.Frame > frame + 10, "The fight");

            Decide(fight, isWon: true);
            // The victory cannot be stored either. Its first message is closed while the disk is
            // still missing, and the second, after which the title opens, is closed further down.
            WithoutDisk(CloseMessage);
        }
        finally
        {
            // The handler is static and would go on collecting the errors of other tests if it
            // stayed.
            Fault.Handler = null;
        }
        Assert.Equal((4, 0), (errors.Count, DataStore.User.GetMoney())); // each is tried twice
        CloseMessage();
        Until(() => Director.Scene.CheckScene(SceneName.Title));

        void CloseMessage()
        {
            Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null, "A word");
            // The dialog needs some frames to open before it can be closed, and some to disappear,
            // so that a following wait does not find the same one again.
            Step(40);
            Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
            Step(40);
        }
    }

    [Fact]
    public void A_fight_survives_errors_that_come_when_a_foe_falls()
    {
        Open(foes: [Slime, Slime, Slime, Slime, Slime]); // in two waves
        var fight = Begin();
        var errors = KeepErrors();
        // Throws once for each foe that is paid for. The five errors expected below show that
        // every foe was still counted, and the victory that none of them stopped the fight.
        Engine.Canvas.Find<BattleField>()!.FoePaid += static (_, _, _) => throw new TimeoutException();
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Param.Hp, foe.Param.Attack) = (1, 0);
        Until(() => IsBack, "The victory");
        Assert.Equal((true, 5), (fight.IsWon, errors.Count));
    }

    [Theory]
    [InlineData(false, DispatchProgress.Return, 0)]
    [InlineData(true, DispatchProgress.None, 5)]
    public void A_team_whose_fight_always_breaks_can_come_home_even_if_its_trip_cannot_be_settled(bool isUnsettled, DispatchProgress end, int stamina)
    {
        Open(foes: Slime);
        var fight = Begin();
        DataStore.Dispatch.SetPaidStamina(5);
        DataStore.Dispatch.SetRouteListIndex(3);
        // Turns the parameter into the total that is expected in the end. If the trip cannot be
        // settled, the 5 paid above are given back; otherwise the amount stays as it is.
        stamina += Director.Common.Stamina;
        var errors = KeepErrors();
        // Notes this very place of the trip as one where a fight has broken, so the next error
        // counts as a repeated one. The 3 is the route index that was set above.
        Director.TempData.Add(TempKey.BrokenTrip, (DataStore.Dispatch.GetPhaseStatus(), 0, 3).ToString());
        // The cast reaches the dictionary behind a property that offers no way to change it.
        // Without its world the trip cannot be settled on the way home.
        if (isUnsettled)
            ((IDictionary<(int, int), MasterSugorokuWorldData>)fight.Data.Tables.SugorokuWorldMaster).Clear();
        // A null among the contacts makes the fight fail whenever it goes through them.
        fight.Contacts.Add(null!);
        Return();
        // If the settlement fails, the question comes a second time and has to be answered again.
        if (isUnsettled)
            Return();
        Until(() => All<ResultDialog>().Length > 0 || Director.Scene.CheckScene(SceneName.OfficeTop), "The way home");
        Assert.Equal((end, stamina), (DataStore.Dispatch.GetProgress(), Director.Common.Stamina));

        void Return()
        {
            Until(() => All<CommonManagerDialog>() is [_], "The question");
            Step(40);
            // Calls what lies behind the right button directly, so the place of the dialog does
            // not matter.
            All<CommonManagerDialog>()[0].RightButton.ClickCallback!();
            Step(40);
        }
    }

    /// <summary>In the end the player is told, and the title opens.</summary>
    [Theory]
    [InlineData("a fight that has nothing but errors")]
    [InlineData("the receipt of a trip that is paid")]
    public void Where_play_cannot_go_on_the_title_opens(string broken)
    {
        Open(chances: 0, foes: Slime);
        var fight = Begin();
        var errors = KeepErrors();
        if (broken.StartsWith("a fight"))
        {
            var area = new HitArea(static _ => throw new TimeoutException()) { IsOn = true };
            // The square from -99 to 99 covers the whole battlefield, so the area meets somebody
            // in each step and throws.
            area.Shape.SetOutline([new(-99, -99), new(99, -99), new(99, 99), new(-99, 99)]);
            area.Shape.Place(Matrix3x2.Identity);
            fight.Contacts.Add(area);
        }
        else
        {
            // The text asks for an argument with the number 9, which the receipt does not have.
            // Formatting it therefore throws when the result of the trip is to be shown.
            ScriptLocalization.Load(ScriptLocalization.Language, "Common/ResultMain_StageName\t{9}\n");
            Decide(fight, isWon: false);
        }
        Until(() => All<CommonManagerDialog>() is [_], "The message");
        ScriptLocalization.Load(ScriptLocalization.Language, "");
        // No error but the two kinds planted above may occur, so a fault that merely leads to the
        // same message is not overlooked.
        Assert.All(errors, error => Assert.True(error is TimeoutException or FormatException, $"{error}"));
        Step(40);
        All<CommonManagerDialog>()[0].CloseDialog();
        Until(() => Director.Scene.CheckScene(SceneName.Title), "The title");
    }

    /// <summary>The way of a single finger is reported. Two fingers hold the camera until one of them is lifted.</summary>
    [Fact]
    public void Two_fingers_on_the_field_hold_the_camera()
    {
        Open(foes: [Slime, Slime]);
        var fight = Begin();
        var input = Engine.Canvas.Find<InputManager>()!;
        float pixels = Engine.Canvas.PixelsPerUnit;
        Engine.Pointers.AllowsMany = true;
        Touch(InputKind.PointerDown, 1, 200);
        Touch(InputKind.PointerMove, 1, 240);
        // One finger going from 200 to 240 is reported as a way of 40. It gives no scale and
        // leaves the camera free.
        Assert.Equal((40, null, false), (MathF.Round(input.InputX!.Value), input.InputScale, fight.Camera.IsHeld));
        Touch(InputKind.PointerDown, 2, 300);
        Touch(InputKind.PointerMove, 2, 340);
        // The first finger rests at 240, so the distance between the two grows from 60 to 100.
        // This change of 40 is what InputScale reports.
        Assert.Equal((40, true), (MathF.Round(input.InputScale!.Value), fight.Camera.IsHeld));
        Touch(InputKind.PointerUp, 1, 240);
        // The second finger is still down, but it does not take over as a single one: neither a
        // way nor a scale is reported until something new begins.
        Assert.Equal((null, null, false), (input.InputX, input.InputScale, fight.Camera.IsHeld));

        // Takes canvas units and turns them into the pixels of the window that the engine expects,
        // so the distances above hold in any window size.
        void Touch(InputKind kind, int finger, float x) => Engine.Step([new(kind, new System.Numerics.Vector2(x, 500) * pixels, Finger: finger)]);
    }
}
