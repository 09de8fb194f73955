using Q8206.Util;
using Q8206.World.Data;
using SkiaSharp;
using Stage;

namespace Q8206.World.Sugoroku.UI;

/// <summary>One of the team as a postage stamp: the attack is its denomination, the life stands below.</summary>
sealed class CharacterInfoMini : Node
{
    static readonly SKColor[] Grounds = [Palette.Pink, Palette.Yellow, Palette.Sky, Palette.Mint, Palette.Lilac];

    /// <summary>Below this share of their life people show that it hurts.</summary>
    const float Hurt = 0.2f;

    readonly DataBase _data;
    readonly CharacterData _chara;
    readonly Image _face;
    readonly Label _attack;
    readonly LifeGauge _life;
    (int Attack, bool IsHurt) _shown = (-1, false);

    public CharacterInfoMini(DataBase data, CharacterData chara, int place)
    {
        (_data, _chara) = (data, chara);
        Size = new(84, 104);
        Add(new Image("ui/frame/stamp") { Bounds = new(0, 0, 84, 94) });
        var window = Add(new Mask { Bounds = new(9, 9, 75, 64) });
        window.Add(new Drawn((sketch, box) => sketch.Box(box, 0, Grounds[place % Grounds.Length]))).Fill();
        _face = window.Add(new Image { Bounds = new(0, -1, 66, 65) });
        this.Icon("attack", 6, 63, 24);
        _attack = this.Write("", new SKRect(28, 60, 77, 92),
            Lettering.Number with { Size = 22, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 3 });
        _life = Add(new LifeGauge { Bounds = new(0, 88, 84, 104) });
        Refresh();
    }

    /// <summary>Shows the values as they are now.</summary>
    public void Refresh()
    {
        float life = _chara.WorldSave.Hp / (float)_data.MaxHp(_chara);
        var now = (_chara.WorldSave.Attack, life < Hurt);
        _life.Value = life;
        if (_shown == now)
            return;
        _shown = now;
        _attack.Text = now.Attack.ToString();
        _face.Show($"ui/head/employee{_chara.Master.Id}{(now.Item2 ? "-hurt" : "")}");
    }
}
