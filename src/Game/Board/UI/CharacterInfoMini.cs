namespace Q8206.World.Sugoroku.UI;

/// <summary>How somebody of the team is now.</summary>
public readonly record struct MemberStatus(int Hp, int MaxHp, int Attack);

/// <summary>One of the team as a postage stamp: the attack is its denomination, the life stands below.</summary>
sealed class CharacterInfoMini : Node
{
    public const float Tall = 104;

    /// <summary>Below this share of their life people show that it hurts.</summary>
    const float Hurt = 0.2f;

    const float LifeTime = 0.5f;

    /// <summary>How small it gets at the edge of the screen when it gives way, and for about how long it moves there.</summary>
    const float Small = 0.42f, AsideTime = 0.3f;

    /// <summary>A change can be seen for so long.</summary>
    const float NewsTime = 2.4f;

    readonly Func<MemberStatus> _status;
    readonly Func<bool, string> _portrait;
    readonly Image _face;
    readonly Label _attack;
    readonly LifeGauge _life;
    Tween? _filling;
    MemberStatus _shown;
    float _aside, _speed, _news;
    bool? _isHurt;

    /// <param name="portrait">The address of the face, happy or hurt.</param>
    public CharacterInfoMini(Func<MemberStatus> status, Func<bool, string> portrait, int place)
    {
        (_status, _portrait) = (status, portrait);
        Size = new(84, Tall);
        Pivot = new(0, 0.5f);
        Add(new Image("ui/frame/stamp") { Bounds = new(0, 0, 84, 94) });
        var window = Add(new Mask { Bounds = new(9, 9, 75, 64) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, TeamColour.Of(place)))).Fill();
        _face = window.Add(new Image { Bounds = new(0, -1, 66, 65) });
        this.Icon("attack", 6, 63, 24);
        _attack = this.Write("", new SKRect(28, 60, 77, 92),
            Lettering.Number with { Size = 22, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 3 });
        _life = Add(new LifeGauge { Size = new(84, 16), Position = new(0, 88) });
        Refresh();
        _life.Value = Life;
    }

    float Life => Math.Min(_shown.Hp / (float)_shown.MaxHp, 1);

    /// <summary>Something about it has changed just now.</summary>
    public bool HasNews => _news > 0;

    /// <summary>
    /// Moves on, to the edge or back to its place. It is small there, but still somebody's stamp, whose life can be seen.
    /// </summary>
    public void GiveWay(bool isInTheWay, float place)
    {
        _news -= Time.Delta;
        float end = isInTheWay ? 1 : 0;
        _aside = end + Spring.Draw(_aside - end, ref _speed, AsideTime, Time.Delta);
        (X, Scale) = (place * (1 - _aside), new(1 + (Small - 1) * _aside));
    }

    /// <summary>Shows the values as they are now, and answers by how much they differ from before.</summary>
    public (int MaxHp, int Attack) Refresh()
    {
        var (before, now) = (_shown, _status());
        if (before == now)
            return default;
        _shown = now;
        bool isHurt = now.Hp < now.MaxHp * Hurt;
        if (_isHurt != isHurt)
            _face.Show(_portrait(isHurt));
        _isHurt = isHurt;
        if (before.Attack != now.Attack)
            _attack.Text = string.Format(ScriptLocalization.Sugoroku.Main_CharacterInfoMini_Attack, now.Attack);
        if (before == default)
            return default;
        _news = NewsTime;
        _filling?.Kill();
        _filling = Tween.Value(this, _life.Value, Life, LifeTime, value => _life.Value = value);
        return (now.MaxHp - before.MaxHp, now.Attack - before.Attack);
    }
}
