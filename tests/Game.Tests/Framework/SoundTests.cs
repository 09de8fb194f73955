/*
 * Checks the sound manager with made-up files: every effect lasts one second and every tune three,
 * at a constant level, so that times and volumes can be predicted. Most tests register and load
 * sounds through Load, start them, let time pass with Step and look at the state of the players; a
 * few render the mixer through Heard to learn what really comes out. Sounds have to be registered
 * before they are loaded. Unlike in other tests, Step counts seconds here.
 */
using Game.Tests;
using Q8206;
using Q8206.World.Battle;
using Q8206.World.Sugoroku;
using static Q8206.Definition.BgmDefine;
using static Q8206.Definition.SeDefine;

public sealed class SoundTests : GameTest
{
    readonly FakeAssets _assets;
    readonly SoundManager _sound;
    readonly List<string> _log = [];

    public SoundTests() : this(new FakeAssets()) { }

    SoundTests(FakeAssets assets) : base(assets)
    {
        _assets = assets;
        _sound = Director.Sound;
        // The rate is 100 and the samples are for two channels, so 2 × seconds × 100 values last
        // that many seconds.
        foreach (var (files, seconds) in new[] { (Enum.GetValues<SeDefine>().SelectMany(Define.FileNames), 1),
            (Enum.GetValues<BgmDefine>().Select(Define.FileName), 3) })
            foreach (var file in files)
                _assets.Files[$"Assets/AssetBundle/Sound/{file}.wav"] = new Sound([.. Enumerable.Repeat((short)9000, 2 * seconds * 100)], rate: 100);
        Engine.Step();
    }

    /// <summary>
    /// Hides the count of frames: within this class even Step(5) takes this method and means five
    /// seconds, or 300 frames. A single frame is Engine.Step().
    /// </summary>
    void Step(double seconds) => base.Step((int)Math.Round(seconds * 60));

    void Load(params IEnumerable<SeDefine> effects)
    {
        _sound.RegisterBgm(OfficeHome, Comic);
        _sound.RegisterSe(effects);
        // Also fetches what has been registered up to here, so the order of these calls matters.
        _sound.LoadCommonSound().Forget();
        _assets.Answer();
    }

    /// <summary>
    /// Paused and fading players count as busy too. Effects with a place in the world have players
    /// of their own and are not included.
    /// </summary>
    int Busy => _sound.SeSoundPlayers.Count(player => player.State != SoundState.Stop);
    SoundPlayer Music => _sound.GetBgmPlayer(BgmType.Main);

    [Fact]
    public void The_same_effect_begins_twice_in_a_frame_and_again_in_the_next()
    {
        Load(JoinWorker);
        // The limit of two counts for each effect by itself, so JoinWorker still plays after the
        // third ButtonOK was refused.
        Assert.Equal([true, true, false, true], new[] { ButtonOK, ButtonOK, ButtonOK, JoinWorker }.Select(se => _sound.PlaySe(se) != null));
        Assert.NotNull(_sound.PlaySe(ButtonOK, isLimit: false));
        Engine.Step();
        Assert.NotNull(_sound.PlaySe(ButtonOK));
        // Three from the first line, one without the limit and one in the new frame.
        Assert.Equal(5, Busy);
        Step(1);
        Assert.Equal(0, Busy);
    }

    [Fact]
    public void A_sound_that_is_not_loaded_is_silent_and_told_once()
    {
        // Three attempts, one more than the limit for a frame. Load does not step, so the next
        // success falls into the same frame.
        for (int i = 0; i < 3; i++)
            Assert.Null(_sound.PlaySe(JoinWorker));
        Load(JoinWorker);
        Assert.NotNull(_sound.PlaySe(JoinWorker)); // the failed attempts were not counted

        _sound.TellsMissing = true;
        _sound.RegisterSe(CareerUp);
        Assert.Null(_sound.PlaySe(CareerUp)); // is being loaded
        // With TellsMissing the first attempt at a sound that nobody registered throws; the second
        // one below is silent again.
        Assert.Throws<InvalidOperationException>(() => _sound.PlaySe(OpenLocker));
        Assert.Throws<InvalidOperationException>(() => _sound.PlayMainBgm(Field03));
        Assert.Null(_sound.PlaySe(OpenLocker));
    }

    [Fact]
    public void When_all_players_are_busy_the_first_is_cut_off()
    {
        Load();
        var first = _sound.PlaySe(ButtonOK, isLoop: true);
        first!.SetStopCallback(() => _log.Add("cut"));
        // One a frame, as the limit would refuse a third in the same one. They loop, so no player
        // becomes free by itself.
        for (int i = 1; i < 20; i++)
        {
            Engine.Step();
            _sound.PlaySe(ButtonOK, isLoop: true);
        }
        Step(5);
        Assert.Equal((20, 0), (Busy, _log.Count));
        // The oldest player is taken over, and its stop callback tells its former user.
        Assert.Same(first, _sound.PlaySe(ButtonCancel));
        Assert.Equal((20, 1), (Busy, _log.Count));
        _sound.StopSe(ButtonOK);
        // All nineteen loops of ButtonOK have stopped; the one that is left plays ButtonCancel.
        Assert.Equal(1, Busy);
    }

    [Fact]
    public void Clearing_keeps_the_common_effects_and_those_who_play()
    {
        Load(JoinWorker);
        _sound.PlayMainBgm(OfficeHome);
        _sound.ClearSoundApartFromPlayBgm();
        Assert.Equal((true, false), (_sound.IsLoadedBgm(OfficeHome), _sound.IsLoadedBgm(Comic)));
        // Unlike the call before, this also drops the tune that is playing from the loaded ones,
        // yet it must sound on.
        _sound.ClearSound();
        // Sorted like the list, so this compares which effects are kept, not their order; the next
        // check holds one place of the list.
        Assert.Equal(SoundManager.CommonSeList, Enum.GetValues<SeDefine>().Where(_sound.IsLoadedSE)
            .OrderBy(SoundManager.CommonSeList.ToList().IndexOf));
        Assert.Equal((SeDefine.ItemGet, false, true), (SoundManager.CommonSeList[8], _sound.IsLoadedBgm(OfficeHome), Music.IsPlaying));
    }

    [Fact]
    public void Overlapping_loads_each_hear_their_own_end_also_with_a_file_missing()
    {
        _assets.Files.Remove("Assets/AssetBundle/Sound/SE0013.wav"); // JoinWorker
        _sound.RegisterSe(ButtonOK, JoinWorker);
        var first = _sound.LoadSound();
        // ButtonOK is still on its way for the first load, so the second has to wait for it
        // without asking again: three files are asked for in all.
        _sound.RegisterSe(ButtonOK, ButtonCancel);
        var second = _sound.LoadSound();
        Assert.False(first.IsCompleted || second.IsCompleted);
        _assets.Answer();
        Assert.True(first.IsCompletedSuccessfully && second.IsCompletedSuccessfully);
        _sound.RegisterSe(ButtonOK);
        Assert.True(_sound.LoadSound().IsCompletedSuccessfully); // nothing is missing
        Assert.Equal((3, false), (_assets.Asked.Count, _sound.IsLoadedSE(JoinWorker)));
    }

    [Fact]
    public void Some_tunes_have_an_arrangement_for_a_world()
    {
        _assets.Files["Assets/AssetBundle/Sound/BGM0003-04.wav"] = new Sound(new short[2]);
        // World 4 has a file of its own, which the second round finds loaded already. World 5 has
        // none, so the plain file is asked for.
        foreach (int world in new[] { 4, 4, 5 })
        {
            _sound.World = world;
            _sound.RegisterBgm(Field01);
            _sound.LoadSound().Forget();
            _assets.Answer();
        }
        Assert.Equal(["BGM0003-04", "BGM0003"], _assets.Asked.Select(Path.GetFileNameWithoutExtension));
    }

    [Fact]
    public void Music_fades_while_the_game_is_paused()
    {
        Load();
        Time.IsPaused = true;
        _sound.SetBgmVolume(0.8f);
        _sound.FadeInMainBgm(OfficeHome, fadeTime: 1, delayTime: 0.5f);
        Step(0.5);
        Assert.Equal(0, Music.GetVolume());
        Step(0.5);
        // Half a second into a fade of one second, after the delay: half of 0.8.
        Assert.Equal(0.4f, Music.GetVolume(), 0.02f);
        _sound.PauseMainBgm();
        Step(1);
        _sound.SetBgmVolume(0.4f); // the fade now leads to this volume
        Assert.Equal((0.4f, true), (MathF.Round(Music.GetVolume(), 1), _sound.IsPausedBgm(BgmType.Main, OfficeHome)));
        _sound.UnPauseMainBgm(OfficeHome);
        Step(0.6);
        Assert.Equal((SoundState.Play, 0.4f), (Music.State, Music.GetVolume()));
        // Names a tune that is not playing, so nothing may happen; without a name the current tune
        // fades.
        _sound.FadeOutMainBgm(Comic, 1);
        Assert.Equal(SoundState.Play, Music.State);
        _sound.FadeOutMainBgm(fadeTime: 1);
        Step(0.5);
        // Half of 0.4, as the fade starts from the volume set meanwhile.
        Assert.Equal((SoundState.FadeOut, 0.2f), (Music.State, MathF.Round(Music.GetVolume(), 1)));
        Step(0.6);
        Assert.Equal((SoundState.Stop, BgmDefine.None), (Music.State, Music.Bgm));
    }

    [Theory] // delay, fade in, pitch, seconds until a sound of one second ends
    [InlineData(0, 0, 1, 1)]
    [InlineData(0.5, 0, 1, 1.5)]
    [InlineData(0, 0, 2, 0.5)]
    [InlineData(0, 3, 1, 1)] // the fade does not start it again
    public void An_effect_ends_once_by_the_games_clock(float delay, float fade, float pitch, double end)
    {
        Load();
        var player = _sound.FadeInSe(ButtonOK, fade, delay, timeScale: pitch)!;
        _log.AddAfter(player.Ended, "completed");
        player.SetStopCallback(() => _log.Add("stopped"));
        // Looks just before and just after the expected end, which leaves a tolerance of three
        // frames.
        Step(end - 0.05);
        Assert.Empty(_log);
        Step(0.1);
        // The order is part of the check: who awaits the end hears of it before the stop callback.
        Assert.Equal(["completed", "stopped"], _log);
        // Long enough to outlast the fade of three seconds, which goes beyond the sound itself.
        Step(3);
        Assert.Equal((2, SoundState.Stop), (_log.Count, player.State));
    }

    [Fact]
    public void A_tune_that_follows_another_plays_on()
    {
        Load();
        // Without a loop, since a looping tune would not reach its end.
        _sound.PlayMainBgm(Comic, isLoop: false);
        Follow();
        Step(4);
        Assert.Equal((OfficeHome, SoundState.Play), (Music.Bgm, Music.State));

        async void Follow()
        {
            // Runs as far as this at the call, and goes on from within a later frame. The new tune
            // starts while the old one is just ending and must not be stopped along with it.
            await Music.Ended;
            _sound.PlayMainBgm(OfficeHome);
        }
    }

    [Fact]
    public void A_tune_pauses_after_its_fade_and_goes_on_where_it_was()
    {
        Load();
        _sound.PlayMainBgm(OfficeHome);
        _sound.FadePauseMainBgm(OfficeHome, 1);
        Step(0.5);
        Assert.Equal((0.5f, false), (MathF.Round(Music.GetVolume(), 1), Music.IsPause));
        Step(1);
        _sound.PlayMainBgm(OfficeHome);
        // Playing a tune that is paused does not wake it; this takes GoOnMainBgm.
        Assert.Equal((0, true), (Music.GetVolume(), Music.IsPause));
        _sound.GoOnMainBgm(OfficeHome, 1);
        _sound.FadePauseMainBgm(OfficeHome, 1);
        _sound.GoOnMainBgm(OfficeHome); // before the fade to the pause has ended
        Step(2);
        // The last of the three calls wins, and one start shows that the tune went on instead of
        // beginning again.
        Assert.Equal((1, false, 1), (Music.GetVolume(), Music.IsPause, Music.Starts));
    }

    [Fact]
    public void A_tune_that_has_been_left_goes_on_there_once()
    {
        Load();
        // The first round leaves the tune at 1.5 seconds, so the second begins there. That one
        // stops it instead, so the third begins at 0.
        foreach (double played in new[] { 0, 1.5, 0 })
        {
            _sound.PlayMainBgm(OfficeHome);
            Assert.Equal(played, Music.Played, 0.01);
            Step(1.5);
            if (played == 0)
                _sound.LeaveMainBgm();
            else
                _sound.StopMainBgm();
            _sound.PlayMainBgm(Comic);
            Step(0.5);
        }
    }

    [Theory]
    [InlineData(false, OfficeHome)]
    [InlineData(true, BgmDefine.None)] // it was stopped meanwhile
    public void A_tune_waits_until_the_one_before_has_faded(bool isHushed, BgmDefine heard)
    {
        Load();
        _sound.PlayMainBgm(Comic);
        _sound.FadeOutMainBgm(fadeTime: 1);
        _sound.FollowMainBgm(OfficeHome);
        Step(0.5);
        Assert.Equal(Comic, Music.Bgm);
        if (isHushed)
            _sound.StopMainBgm();
        // By now the fade would be over. A stop in between also drops the tune that was waiting.
        Step(1);
        Assert.Equal(heard, Music.Bgm);
    }

    [Fact]
    public void A_tune_that_follows_silence_begins_at_once()
    {
        Load();
        // There is nothing to fade, so this must not make the next tune wait; it is checked
        // without a step.
        _sound.FadeOutMainBgm(fadeTime: 1);
        _sound.FollowMainBgm(OfficeHome);
        Assert.Equal(OfficeHome, Music.Bgm);
    }

    [Fact]
    public void An_effect_sounds_from_where_somebody_is_until_he_is_gone()
    {
        Load();
        var who = Engine.Canvas.Add(new World { Size = new(640) }).Add(new Node { Position = new(-4, 0) });
        var player = _sound.PlaySe3D(ButtonOK, who, isLoop: true)!;
        Assert.Contains(player, _sound.Se3DSoundPlayers);
        float Left() => Heard(0);
        float Right() => Heard(1);
        // Clearly louder on the near side, but not silent on the other.
        Assert.InRange(Right(), 0.01f, Left() / 2);
        who.Position = new(4, 0);
        Step(0.1);
        Assert.InRange(Left(), 0.01f, Right() / 2);
        who.Destroy();
        Step(0.1);
        // The place where he was last still counts after he is gone, and the loop plays on until
        // it is stopped.
        Assert.InRange(Left(), 0.01f, Right() / 2);
        _sound.StopSe3D(ButtonOK);
        Assert.Equal(SoundState.Stop, player.State);
    }

    float Heard(int side = 0)
    {
        var stereo = new float[4000];
        Engine.Mixer.Render(stereo);
        // Left and right values alternate, so the last two are one moment: side 0 takes the last
        // but one, side 1 the last. A single value is enough, as the samples are constant.
        return Math.Abs(stereo[^(2 - side)]);
    }

    [Fact]
    public void Music_fades_for_a_film_and_comes_back_gently_as_it_is_by_then()
    {
        Load();
        _sound.PlayMainBgm(OfficeHome);
        // The level at full volume, against which the later ones are measured.
        float full = Heard();
        _sound.IsBgmSilent = true;
        Step(0.1);
        // Already softer but not yet silent, so the music is faded and not cut.
        Assert.InRange(Heard() / full, 0.3f, 0.9f);
        Step(0.5);
        _sound.PlayMainBgm(Comic);
        _sound.SetBgmVolume(0.5f);
        // Neither a new tune nor a new volume may break the silence; both take effect when it
        // ends.
        Assert.Equal((0, 0), (Heard(), _sound.BgmVolume));
        _sound.IsBgmSilent = false;
        Step(0.5);
        Assert.InRange(Heard() / full, 0.1f, 0.3f);
        Step(1.5);
        // Returns to the 0.5 that was set during the silence, not to the former volume.
        Assert.Equal(0.5f, Heard() / full, 0.01f);
    }

    [Fact]
    public void An_effect_that_has_ended_keeps_nothing_of_its_scene_in_memory()
    {
        Load();
        WeakReference Play() // in a method of its own, as this one would keep a reference
        {
            var world = Engine.Canvas.Add(new World { Size = new(640) });
            _sound.PlaySe3D(ButtonOK, world.Add(new Node()));
            Step(0.1);
            world.Destroy();
            return new(world);
        }
        var world = Play();
        // After 0.1 seconds the effect would still be playing. Once stopped, its player may no
        // longer hold the node, which would hold the world through its parent.
        _sound.StopSe3D(ButtonOK);
        Step(0.1);
        GC.Collect();
        Assert.False(world.IsAlive);
    }

    [Fact]
    public void Only_a_few_of_many_blows_are_heard_but_a_critical_one_at_once()
    {
        var sounds = new FightSounds();
        _sound.Played += se => _log.Add($"{se}");
        // Seven frames give 35 plain blows and 7 critical ones, and one of each is heard. The step
        // of the loop runs the frame.
        for (int frame = 0; frame < 7; frame++, Engine.Step())
        {
            for (int i = 0; i < 5; i++)
                sounds.Blow(Engine.Canvas, 0.1f, isCritical: false);
            sounds.Blow(Engine.Canvas, 0.1f, isCritical: true);
        }
        Assert.Equal((1, 1), (_log.Count(se => se == nameof(CollidingWithEnemy)), _log.Count(se => se == nameof(Critical))));
    }

    [Fact]
    public void A_sound_that_a_battle_repeats_at_once_is_softer_for_a_while()
    {
        Load();
        var sounds = new FightSounds();
        float Heard()
        {
            sounds.Play(ButtonOK, Engine.Canvas);
            // The player used last is at the end of the list.
            return _sound.Se3DSoundPlayers[^1].GetVolume();
        }
        Assert.Equal(1, Heard());
        Engine.Step();
        Assert.InRange(Heard(), 0.1f, 0.3f);
        // Two seconds in which FightSounds is stepped along with the game, so that the effect
        // regains its loudness.
        for (int frame = 0; frame < 120; frame++, Engine.Step())
            sounds.Step();
        Assert.InRange(Heard(), 0.9f, 1);
    }

    [Fact]
    public void The_tune_of_a_counter_and_that_of_the_stage_go_on_where_they_were()
    {
        // Before Load, which fetches them together with its own.
        _sound.RegisterBgm(Field01, Event01);
        Load();
        var music = new EventMusic(Field01);
        music.Begin();
        for (int visit = 0; visit < 2; visit++)
        {
            music.Play(SquareKind.Shop);
            Step(1);
            Assert.Equal((true, false), (Music.IsPause, _sound.GetBgmPlayer(BgmType.Sub).IsPause));
            music.Stop();
            Step(1);
            Assert.Equal((false, true), (Music.IsPause, _sound.GetBgmPlayer(BgmType.Sub).IsPause));
        }
        // Two visits but one start for each tune: both were paused and resumed.
        Assert.Equal((1, 1), (Music.Starts, _sound.GetBgmPlayer(BgmType.Sub).Starts));
    }

    [Theory]
    [InlineData(true, 3, false, 0.84)]
    [InlineData(true, 0, false, 1)]
    [InlineData(true, 3, true, 1)] // the song of a film
    [InlineData(false, 3, false, 1)] // only sounds with a melody are changed
    public void A_jingle_takes_the_key_of_the_tune_that_is_heard(bool isJingle, int key, bool isInFilm, double seconds)
    {
        // Three seconds with six keys make one for each half second, so at 0.6 seconds the second
        // one, the key of the case, holds.
        _assets.Files["Assets/AssetBundle/Sound/BGM0002.wav"] = new Sound(new short[600], rate: 100) { Keys = [0, (sbyte)key, 0, 0, 0, 0] };
        _assets.Files["Assets/AssetBundle/Sound/BGM1001.wav"] = new Sound(new short[600], rate: 100) { Keys = [5, 5, 5, 5, 5, 5] };
        _assets.Files["Assets/AssetBundle/Sound/SE0014.wav"] = new Sound(new short[200], rate: 100) { IsJingle = isJingle };
        Load(CareerUp);
        _sound.PlayMainBgm(Comic);
        // The paused tune has the key 5 throughout. A jingle that followed it would be over after
        // about 0.75 seconds and fail the check.
        _sound.PauseMainBgm();
        _sound.PlaySubBgm(OfficeHome);
        Step(0.6);
        _sound.IsBgmSilent = isInFilm;
        _sound.PlaySe(CareerUp);
        // Three semitones up play faster by 2^(3/12), about 1.19, so one second shrinks to 0.84.
        Step(seconds - 0.05);
        Assert.Equal(1, Busy);
        Step(0.1);
        Assert.Equal(0, Busy);
    }

    [Fact]
    public void Playing_costs_no_memory()
    {
        Load();
        _sound.PlayMainBgm(OfficeHome);
        // Occupies all twenty players in one frame, which needs the limit switched off.
        for (int i = 0; i < 20; i++)
            _sound.PlaySe(ButtonOK, isLoop: true, isLimit: false);
        // What is allocated once at the start falls into this second and is not measured.
        Step(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(1);
        // Counts this thread only, over sixty frames; a single object made in a frame would show.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
