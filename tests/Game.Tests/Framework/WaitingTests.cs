/*
 * Checks what scenes, photos and lessons do while something they wait for is still loading, fails
 * or no longer matters. The tests decide when requests for assets are answered, with Load or
 * Assets.Answer, and move the game on with Step, so they can look at the state in between. A
 * TaskCompletionSource stands for work that fails late or never ends. Kitchen is a small company
 * screen that leaves a request open, and Broken is a node that throws as it wakes.
 */
using Q8206.Comic;

namespace Game.Tests.Framework;

/// <summary>How scenes wait until everything that they show has loaded.</summary>
public class WaitingTests : ShellTest
{
    [Fact]
    public void A_picture_that_cannot_be_read_keeps_no_scene_waiting()
    {
        TakeThread();
        // A Picture without a sprite stands for a file that could not be read. The comic must get
        // to its page although this sprite never comes.
        Assets.Files["comic/1/frame01"] = new Picture(default, new(640, 1136));
        var comic = Show(new ComicManager());
        for (int frame = 0; frame < 60; frame++)
        {
            Load();
            Step();
        }
        Assert.NotNull(comic.Find<ComicPage01>());
    }

    [Fact]
    public void A_photo_is_seen_until_the_next_one_has_loaded_or_cannot_be_read()
    {
        TakeThread();
        var paper = new Sprite(Engine.Graphics.CreateTexture(1, 1), 0, 0, 1, 1);
        Picture?[] photos = [.. new[] { paper, default, paper }.Select(static sprite => new Picture(sprite, new(200))), null];
        for (int i = 0; i < 3; i++)
            Assets.Files[$"ui/photo/employee{i}"] = photos[i]!;
        var photo = Show(new EmployeePhoto());
        // Employee 2 is seen at once because its sprite is already there. Employee 1 has none:
        // before the answer the old photo 0 stays, and after it the empty picture 1 is taken,
        // since nothing more will come. Employee 3 has no picture, which clears the image.
        foreach (var (employee, isAnswered, seen) in new[] { (0, false, 0), (1, false, 0), (2, false, 2), (2, true, 2), (1, true, 1), (3, false, 3) })
        {
            photo.Show(employee, rarity: 1);
            if (isAnswered)
                Load();
            Step();
            Assert.Same(photos[seen], photo.Find<Image>()!.Picture);
        }
    }

    [Fact]
    public void Nothing_runs_any_more_for_a_scene_that_ended_while_it_loaded()
    {
        TakeThread();
        var scene = Show(new Node());
        // This request is not answered during the test, so Loaded has something to wait for.
        Assets.Load<string>("late");
        var loading = scene.Loaded();
        Step();
        Assert.False(loading.IsCompleted);
        scene.Destroy();
        Step();
        // The task is cancelled rather than completed, so code that awaits it does not run on in a
        // scene that is gone.
        Assert.True(loading.IsCanceled);
    }

    [Fact]
    public void An_error_of_a_scene_that_has_ended_leads_nowhere()
    {
        TakeThread();
        var errors = KeepErrors();
        var (scene, late, broken) = (Show(new Node()), new TaskCompletionSource(), false);
        scene.Begin(() => late.Task, _ => broken = true);
        // The scene has to end before its task fails. The error is then still recorded once, but
        // the handler given to Begin stays silent.
        scene.Destroy();
        late.SetException(new TimeoutException());
        Step(3);
        Assert.IsType<TimeoutException>(Assert.Single(errors));
        Assert.False(broken);
    }

    /// <summary>What the next step waits for, such as a folder, would never open.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_lesson_breaks_off_when_what_it_lets_the_player_press_fails_at_once_or_later(bool isLater)
    {
        TakeThread();
        KeepErrors();
        var button = Show(new LabelButton("") { Bounds = new(200, 400, 400, 500) });
        var late = new TaskCompletionSource();
        button.SetClick(() => isLater ? late.Task : throw new TimeoutException());
        var tutor = new Tutor(button, []);
        var lesson = Teach();
        Step(60);
        Tap(button.WorldPosition);
        Step(60);
        // When the click has already thrown, nobody waits for this task and the call makes no
        // difference.
        late.TrySetException(new TimeoutException());
        Step(3);
        Assert.IsType<TimeoutException>(lesson.Exception?.InnerException);

        async Task Teach()
        {
            await tutor.Press(button, Direction4.Down);
            // This wait never ends by itself, so the lesson can finish only through the error of
            // the button.
            await tutor.Wait(new TaskCompletionSource().Task);
        }
    }

    [Fact]
    public void A_screen_of_the_company_stays_covered_until_its_pictures_are_there()
    {
        TakeThread();
        Director.Fade.SwitchFadeImmediately(true);
        var kitchen = Engine.Canvas.Add(new Kitchen());
        // Requests are answered before the step, and the loop stops as soon as Load has run, so
        // the request for "soup" made in the last step is still open afterwards. The limit of 60
        // frames keeps a scene that never loads from hanging the test.
        for (int frame = 0; frame < 60 && !kitchen.IsLoading; frame++)
        {
            Assets.Answer();
            Step();
        }
        Step(60);
        Assert.True(Director.Fade.IsFadeOut());
        Load();
        Step(60);
        Assert.False(Director.Fade.IsFadeOut());
    }

    [Fact]
    public void A_screen_of_the_company_whose_header_fails_says_so()
    {
        TakeThread();
        KeepErrors();
        Engine.Canvas.Add(new Kitchen(new Broken()));
        Step(60);
        Assert.NotNull(Engine.Canvas.Find<CommonManagerDialog>());
    }

    sealed class Broken : Node
    {
        protected override void OnWake() => throw new TimeoutException();
    }

    sealed class Kitchen : CompanyScene
    {
        public Kitchen(Node? sign = null)
        {
            Add(HeaderManager);
            if (sign is not null)
                HeaderManager.Add(sign);
        }

        public bool IsLoading { get; private set; }

        protected override Task Load()
        {
            IsLoading = true;
            // The request is not awaited here; Open has to keep the screen covered until it is
            // answered.
            Engine.Current.Assets.Load<Picture>("soup");
            return Open();
        }
    }
}
