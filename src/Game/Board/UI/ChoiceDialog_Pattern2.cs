using Q8206.World.Sugoroku.Util;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.UI;

/// <summary>Chests to choose from. The first tap counts; then the chosen one opens, or bites.</summary>
public sealed class ChoiceDialog_Pattern2 : SugorokuDialogBase
{
    const float TargetPos = 75, BeforeAnimationDelay = 0.8f, MovementTime = 0.8f, AfterAnimationDelay = 0.5f;
    const float MimicAnimationDelay = 1.5f, ChestJumpingTime = 0.5f;
    const float Apart = 202, Foot = 42, ChestScale = 1.16f;

    readonly Node _chests;
    readonly Dictionary<ChestKind, SkeletonData?> _looks = [];
    Action? _onChosen;

    public ChoiceDialog_Pattern2()
    {
        _chests = Add(new Node { Name = "Chests", Anchor = new(0.5f), Y = Foot });
    }

    static string AddressOf(ChestKind kind) => $"chest/{kind.ToString()["Chest".Length..].ToLowerInvariant()}";

    /// <summary>The place of the chosen chest; −1 for none.</summary>
    public int Selected { get; private set; } = -1;

    protected override void Pose(float shown, float place)
    {
        _chests.Opacity = shown;
        _chests.Y = Foot - (1 - place) * 60;
    }

    /// <summary>Puts the chests there. It ends when they can be shown.</summary>
    public async Task Init(IReadOnlyList<ChestKind> chests)
    {
        foreach (var kind in chests.Where(kind => !_looks.ContainsKey(kind)).Distinct().ToList())
            _looks[kind] = await Director.I.LocalLoad.LoadAsync<SkeletonData>(AddressOf(kind)).WaitAsync(Gone);
        Selected = -1;
        _chests.DestroyChildren();
        for (int i = 0; i < chests.Count; i++)
        {
            int slot = i;
            _chests.Add(new ChestButton(_looks[chests[i]]) { Name = $"Chest{i + 1}", Position = new((i - (chests.Count - 1) / 2f) * Apart, -100) })
                .SetClick(() => OnClickChestButton(slot));
        }
    }

    /// <summary>Opens it, and ends at the first tap on a chest; from then on none can be touched.</summary>
    public Task Choose() => this.Await(chosen =>
    {
        _onChosen = chosen;
        OpenDialog();
    });

    void OnClickChestButton(int slot)
    {
        Selected = slot;
        foreach (var chest in _chests.Children.OfType<ChestButton>())
            chest.IsEnable = false;
        Chosen.Select().Forget();
        _onChosen?.Invoke();
    }

    ChestButton Chosen => (ChestButton)_chests.Children[Selected];

    /// <summary>What lay in it rises out of the light.</summary>
    public async Task OpenSelectedChest(Picture? icon)
    {
        Director.I.Sound.PlaySe(SeDefine.JumpTreasureChest);
        Director.I.Sound.PlaySe(SeDefine.OpenTreasureChest, ChestJumpingTime);
        Chosen.Play("Open");
        var find = Chosen.Add(new Find { Position = new(95, 74), IsActive = false, Opacity = 0 });
        find.Show(icon);
        await this.PauseScaled(BeforeAnimationDelay);
        find.IsActive = true;
        Tween.Fade(find, 1, 0.15f);
        await Tween.MoveY(find, find.Y - TargetPos, MovementTime).Ease(Ease.OutExpo).End;
        await this.PauseScaled(AfterAnimationDelay);
    }

    /// <summary>It was no chest.</summary>
    public Task OpenMimic()
    {
        Director.I.Sound.PlaySe(SeDefine.JumpTreasureChest);
        Director.I.Sound.PlaySe(SeDefine.OccurNegativeEvents, ChestJumpingTime);
        var mimic = Chosen;
        mimic.Play("Mimic");
        mimic.ToFront(); // it gets large, and needs the whole middle for it
        Tween.MoveX(mimic, 0, ChestJumpingTime);
        return this.PauseScaled(MimicAnimationDelay);
    }

    sealed class ChestButton : PressButton
    {
        readonly SkeletonGraphicBase _chestUI;

        public ChestButton(SkeletonData? look)
        {
            IsSe = false;
            Size = new(190, 200);
            Add(new Drawn(static (sketch, _) => sketch.Fill("O104 196 100 19", Palette.Ink.WithAlpha(60))));
            _chestUI = Add(new SkeletonGraphicBase { Position = new(95, 200), Scale = new(ChestScale) });
            _chestUI.SetResource(look);
            _chestUI.SetAnimeLoop("Wait");
        }

        public void Play(string motion) => _chestUI.SetAnime(motion, loop: false);

        /// <summary>It has been chosen, and waits to be opened.</summary>
        public async Task Select()
        {
            await _chestUI.SetAnimeOneTime("Select");
            _chestUI.SetAnimeLoop("SelectWait");
        }
    }

    /// <summary>A thing in a beam of light.</summary>
    sealed class Find : Node
    {
        readonly Image _treasureImage;

        public Find()
        {
            Add(new Drawn(static (sketch, _) => sketch.Fill("M-52 60L-104 -150H104L52 60z", Palette.Tint(Palette.Yellow, .4f).WithAlpha(150))));
            _treasureImage = Add(new Image { Bounds = new(-54, -54, 54, 54) });
        }

        public void Show(Picture? icon) => _treasureImage.Picture = icon;
    }
}
