namespace Q8206.World.Sugoroku.UI;

/// <summary>How somebody of the team is now.</summary>
public readonly record struct MemberStatus(int Hp, int MaxHp, int Attack);

/// <summary>One of the team as a postage stamp: the attack is its denomination, the life stands below.</summary>
sealed class CharacterInfoMini : Node
{
    public const float Tall = 104;

    /// <summary>Of the face, down from the upper edge.</summary>
    const float Middle = 32;

    /// <summary>Below this share of their life people show that it hurts.</summary>
    const float Hurt = 0.2f;

    const float LifeTime = 0.5f;

    readonly Func<MemberStatus> _status;
    readonly Func<bool, string> _portrait;
    readonly Image _face;
    readonly Label _attack;
    readonly LifeGauge _life;
    readonly LevelUpInfoMini _change;
    Tween? _filling;
    MemberStatus _shown;
    bool? _isHurt;

    /// <param name="portrait">The address of the face, happy or hurt.</param>
    public CharacterInfoMini(Func<MemberStatus> status, Func<bool, string> portrait, int place)
    {
        (_status, _portrait) = (status, portrait);
        Size = new(84, Tall);
        Add(new Image("ui/frame/stamp") { Bounds = new(0, 0, 84, 94) });
        var window = Add(new Mask { Bounds = new(9, 9, 75, 64) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, TeamColour.Of(place)))).Fill();
        _face = window.Add(new Image { Bounds = new(0, -1, 66, 65) });
        this.Icon("attack", 6, 63, 24);
        _attack = this.Write("", new SKRect(28, 60, 77, 92),
            Lettering.Number with { Size = 22, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 3 });
        _life = Add(new LifeGauge { Size = new(84, 16), Position = new(0, 88) });
        _change = Add(new LevelUpInfoMini { Position = new(42, Middle) });
        Refresh();
    }

    /// <summary>How much of it lies under the stamp above. What changes is written below that.</summary>
    public float Covered { set => _change.Y = Middle + value; }

    /// <summary>Whatever was on its way when it was hidden has arrived.</summary>
    protected override void OnEnable() => _life.Value = Life;

    float Life => Math.Min(_shown.Hp / (float)_shown.MaxHp, 1);

    /// <summary>Shows the values as they are now, and by how much the team has got stronger or weaker.</summary>
    public void Refresh()
    {
        var (before, now) = (_shown, _status());
        if (before == now)
            return;
        _shown = now;
        bool isHurt = now.Hp < now.MaxHp * Hurt;
        if (_isHurt != isHurt)
            _face.Show(_portrait(isHurt));
        _isHurt = isHurt;
        if (before.Attack != now.Attack)
            _attack.Text = string.Format(ScriptLocalization.Sugoroku.Main_CharacterInfoMini_Attack, now.Attack);
        if (before == default)
            return;
        _filling?.Kill();
        _filling = Tween.Value(this, _life.Value, Life, LifeTime, value => _life.Value = value);
        if (before with { Hp = 0 } == now with { Hp = 0 })
            return;
        _change.SetStatus(now.MaxHp - before.MaxHp, now.Attack - before.Attack);
        _change.OpenWindow();
    }
}
