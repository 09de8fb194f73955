
namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Announces a stage: its number, through which one looks into the world, its name, and the team on its way there. Behind it the board still loads.
/// </summary>
public sealed class OpeningUIManager : Node
{
    const float Person = 0.75f, Apart = 112, Room = 560;

    /// <summary>A dash of the road with the gap behind it, and the units a second by which the road goes by under the runners.</summary>
    const float Dash = 46, RunningSpeed = 380;

    /// <summary>The runners are heard before they are seen, and still when the board is.</summary>
    const float Coming = 0.8f, Going = 1.8f;

    readonly Node _road;
    Task _isRead = Task.CompletedTask;

    public OpeningUIManager(DataManager data)
    {
        Name = "Opening";
        Fill();
        BlocksTouches = true;
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, SKColors.White))).Fill();
        _road = Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 4H{box.Right}", Palette.PaperShade, 6, 26, Dash - 26))
        {
            Anchors = (new(0, 0.5f), new(1, 0.5f)),
            Size = new(Dash * 2, 8),
            Position = new(-Dash, 422),
        });
        var middle = Add(new Node { Anchor = new(0.5f), Size = Canvas.Least, Pivot = new(0.5f) });
        middle.Add(new Image($"board/{data.WorldId}/opening-{data.StageId}") { Bounds = new(0, 290, 640, 610) });
        middle.Add(new TitleTape(320, 700, data.StageName, Palette.Mint, -1.5f, 42, room: 480));
        var team = data.CharaList.Values.ToArray();
        float apart = MathF.Min(Apart, Room / team.Length);
        for (int i = 0; i < team.Length; i++)
        {
            float x = 320 + (i - (team.Length - 1) / 2f) * apart;
            middle.Add(new Drawn(new(x - 40, 978, x + 40, 998), static (sketch, box) =>
                sketch.Fill($"O{box.MidX} {box.MidY} 34 8", Palette.PaperShade)));
            var figure = middle.Add(new SkeletonGraphicBase { Position = new(x, 986), Scale = new(-Person, Person) });
            figure.SetResource(DataStore.Resource.GetWorldPerson(team[i].ProfileMaster.AnimeName));
            figure.SetAnimeLoop(Define.AnimRun);
            figure.GoOutOfStep(i);
        }
    }

    protected override void OnUpdate() => _road.X = (_road.X + Dash + RunningSpeed * Time.Delta) % Dash - Dash;

    protected override void OnStart() => BeginToRun().Forget();

    async Task BeginToRun()
    {
        var sound = Director.I.Sound;
        sound.RegisterSe(SeDefine.RunCharacter);
        await sound.LoadSound().WaitAsync(Gone);
        sound.FadeInSe(SeDefine.RunCharacter, Coming, isLoop: true);
    }

    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Director.I.Sound.FadeOutSe(SeDefine.RunCharacter, Going);
    }

    /// <summary>Out of the dark into white, where it can be read.</summary>
    public void Appear()
    {
        var fade = Director.I.Fade;
        fade.SwitchFadeImmediately(true);
        fade.SwitchLoadingMark(false);
        _isRead = Read();

        async Task Read()
        {
            await this.Pause(0.5f);
            Tint();
            await fade.FadeIn(1).WaitAsync(Gone);
            await this.Pause(0.7f);
        }
    }

    /// <summary>And out of white onto the board, as soon as it has been read.</summary>
    public async Task Leave()
    {
        var (fade, board) = (Director.I.Fade, Parent!);
        await _isRead.WaitAsync(Gone);
        Tint();
        await fade.FadeOut(0.8f).WaitAsync(Gone);
        Destroy();
        await board.Pause(0.4f);
        Tint();
        await fade.FadeIn(1.8f).WaitAsync(board.Gone);
    }

    static void Tint() => Director.I.Fade.SetFadeColor(1, 1, 1, 1);
}
