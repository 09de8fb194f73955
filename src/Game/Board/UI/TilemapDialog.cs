using Q8206.World.Sugoroku.Unit;
using Q8206.World.Sugoroku.Util;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The picture of a place to which a square leads, with its host. The team walks in from below.</summary>
public sealed class TilemapDialog : SugorokuDialogBase
{
    /// <summary>The picture covers the board between the bar on top and the mat.</summary>
    const float Top = 78, Bottom = 252, Wide = 640, Tall = 806;

    /// <summary>The floor before most hosts, from which it is counted where a team stops.</summary>
    const float Floor = 552;

    static readonly Rgba ColorDark = new(160, 160, 160, 255);

    /// <summary>As long as the game in front of it takes to come.</summary>
    const float DarkenTime = 0.15f;

    /// <summary>A place as it was drawn; heights count from the upper edge of its picture.</summary>
    /// <param name="Host">The figure's number; 0 when the host belongs to the picture.</param>
    /// <param name="Team">Where the leader stops, from the floor upwards.</param>
    sealed record Place(string Picture, Vector2 Team, int Host = 0, float Feet = 0, float Height = 0, string Motion = "Idle_Front");

    static readonly Place Shrine = new("shrine", Define.CharaUIMovement_BasePos_ShintoShrine, Feet: 322);
    static readonly Dictionary<SquareKind, Place> Places = new()
    {
        [SquareKind.BattleMiddle] = new("middle", Define.CharaUIMovement_TargetPos_BattleBoss, Feet: 362),
        [SquareKind.BattleBoss] = new("boss", Define.CharaUIMovement_TargetPos_BattleBoss, Feet: 362),
        [SquareKind.Fountain] = new("fountain", Define.CharaUIMovement_TargetPos_Fountain, Feet: 352),
        [SquareKind.Shop] = new("shop", Define.CharaUIMovement_BasePos_Shop, 3, 362, 214),
        [SquareKind.Inn] = new("inn", Define.CharaUIMovement_BasePos_Inn, 4, 368, 196),
        [SquareKind.Witch] = new("witch", Define.CharaUIMovement_BasePos_Witch, 5, 430, 236),
        [SquareKind.Casino] = new("draw", Define.CharaUIMovement_TargetPos_Casino, 6, 378, 226, "Cheer_Front"),
    };

    readonly Mask _frame;
    readonly Node _image, _picture;
    readonly PartyFigures _party;
    Place _place = Shrine;

    public TilemapDialog(PartyFigures party)
    {
        _frame = Add(new Mask { Anchors = (Vector2.Zero, Vector2.One), Position = new(0, Top), Size = new(0, -Top - Bottom), BlocksTouches = true });
        _frame.Add(new Veil(.45f)); // the board goes on beside it on a wide window
        _image = _frame.Add(new Node { Size = new(Wide, Tall), Pivot = new(0.5f), Anchor = new(0.5f) });
        _picture = _image.Add(new Node());
        _party = _image.Add(party);
        _image.Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 0V{box.Bottom}H{box.Right}V0", Palette.Ink, 5))).Fill();
    }

    protected override void Pose(float shown, float place)
    {
        _frame.Opacity = shown;
        _image.Y = (1 - place) * 40;
    }

    /// <summary>Puts the picture together. It ends when all of it can be seen.</summary>
    public async Task SetEventImage(SquareKind kind)
    {
        _place = Places.GetValueOrDefault(kind, Shrine);
        _picture.DestroyChildren();
        _picture.Add(new Image($"place/{_place.Picture}"));
        if (_place.Host == 0)
            _picture.Add(new Breathing($"place/{_place.Picture}-host", _place.Feet));
        var host = _picture.Add(new SkeletonGraphicBase { Position = new(Wide / 2, _place.Feet), Scale = new(_place.Height / 200) });
        _picture.Add(new Image($"place/{_place.Picture}-front"));
        if (_place.Host > 0)
        {
            host.SetResource(await Director.I.LocalLoad.LoadAsync<SkeletonData>(
                string.Format(Define.ResourceLoad.CharaWorldOtherPath, $"WorldOther{_place.Host:000}")).WaitAsync(host.Gone));
            host.SetAnimeLoop(_place.Motion);
        }
        await this.Loaded();
    }

    /// <summary>Some of the team walk in until their leader stands before the host.</summary>
    public Task Enter(int guests)
    {
        var from = Define.CharaUIMovement_InitialPos_Default;
        _party.InstantiateUICharacters(new(Wide / 2 + from.X, Tall / 2 - from.Y), guests);
        return _party.CharacterUIMovement(new(Wide / 2 + _place.Team.X, Floor - _place.Team.Y));
    }

    /// <summary>Steps back behind a game that is played in front of it.</summary>
    public void SwitchImageColor(bool isDark)
    {
        Tween.Kill(_picture);
        Tween.Value(_picture, isDark ? 0 : 1, isDark ? 1 : 0, DarkenTime, dark =>
        {
            foreach (var part in _picture.Children)
                if (part is IColoured coloured)
                    coloured.Colour = Rgba.Mix(Rgba.White, ColorDark, dark);
        });
    }

    /// <summary>A taller window shows the place larger.</summary>
    protected override void OnUpdate() => _image.Scale = new(Math.Max(1, _frame.Height / Tall));

    protected override void OnDisable()
    {
        base.OnDisable();
        _party.ReleaseUICharacters();
    }

    /// <summary>A host who is a picture, and breathes all the same.</summary>
    sealed class Breathing : Image
    {
        /// <param name="feet">Where he sits, from the upper edge.</param>
        public Breathing(string address, float feet) : base(address)
        {
            Pivot = new(0.5f, feet / Tall);
            Position = Pivot * new Vector2(Wide, Tall);
        }

        protected override void OnUpdate() => Scale = new(1, 1 + 0.012f * MathF.Sin(Animator.Phase(1.8f) * MathF.Tau));
    }
}
