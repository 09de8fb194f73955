/*
 * Keeps a row of flags in step with the buffs that act on the team, and opens a list of the single
 * buffs behind a tapped flag. ShowChanges reads the save, drops and adds flags, then has each
 * write its value before it gets its place, as the value decides its width. A tap leads to
 * BuffDetails, which gets the flag's place on the bar, rebuilds its rows and asks PictureOf for
 * each picture. The list is open only in the phase Action; its Buff, null when closed, tells Tap
 * whether to open or close.
 */
namespace Q8206.World.Sugoroku.UI;

using Words = ScriptLocalization.Common;

/// <summary>The flags that hang from the counters: what acts on the team, and how strongly. A tap tells where it comes from.</summary>
public sealed class BuffBar : TripView, IOverBoard
{
    const float Left = 104, Top = 72, Tall = 48, Apart = 5;

    readonly DataManager _data;
    readonly ScrollView _view;
    readonly BuffDetails _details;
    /// <summary>
    /// In the order in which they were added. Their places from left to right follow the save
    /// instead, and are set anew in ShowChanges.
    /// </summary>
    readonly List<BuffFlag> _flags = [];

    public BuffBar(DataManager data) : base(data)
    {
        Name = "Buffs";
        _data = data;
        Fill();
        // It stretches with its parent; the negative width takes off what lies left of the first
        // flag.
        _view = Add(new ScrollView { IsHorizontal = true, IsVertical = false, Anchors = (Vector2.Zero, Vector2.UnitX) });
        (_view.Position, _view.Size) = (new(Left, Top), new(-Left, Tall + 8));
        _details = Add(new BuffDetails(PictureOf));
    }

    Vector2 IOverBoard.High => new(0, _flags.Count > 0 ? Top + Tall : 0);

    /// <summary>A percentage or a number with its sign; nothing for what is only there or not.</summary>
    public static string Write(float value, EffectUnit unit)
    {
        // Rounded before its sign is looked at. A rate of 0.15 is written as plus 15 percent, -0.1
        // as minus 10, with the minus coming from the format; zero counts as plus.
        float shown = unit is EffectUnit.Rate ? Define.GetRoundedToOneDemicalPlace(value * 100) : value;
        return (unit, shown < 0) switch
        {
            (EffectUnit.None, _) => "",
            (EffectUnit.Rate, false) => string.Format(Words.Status_PlusPercent, shown),
            (EffectUnit.Rate, true) => string.Format(Words.Status_MinusPercent, -shown),
            (_, false) => string.Format(Words.Status_PlusValue, shown),
            _ => string.Format(Words.Status_MinusValue, -shown),
        };
    }

    protected override void OnUpdate()
    {
        // Runs even when nothing is open; Close then returns at once.
        if (_data.Phase is not PhaseStatus.Action)
            _details.Close();
        base.OnUpdate();
    }

    protected override void ShowChanges()
    {
        List<MasterBuffData> acting =
            [.. _data.BuffSave.Keys.Select(id => _data.Tables.BuffMaster[id]).Where(buff => buff.IsDisplayIcon && _data.HasBuff(buff.BuffType))];
        // The copy by ToList is needed because the loop removes from the list that it searches.
        foreach (var gone in _flags.Where(flag => !acting.Contains(flag.Buff)).ToList())
        {
            _flags.Remove(gone);
            gone.Destroy();
        }
        float x = 0;
        foreach (var buff in acting)
        {
            // A flag that already hangs there is kept, so that only a new one drops in.
            var flag = _flags.Find(flag => flag.Buff == buff);
            if (flag is null)
            {
                _flags.Add(flag = _view.Content.Add(new BuffFlag(buff)));
                flag.SetClick(() => Tap(flag));
            }
            flag.Text = Write(_data.BuffValueSum(buff.BuffType), buff.EffectUnit);
            // The text comes first, since it sets the size. Position is the flag's middle: one
            // without a value is 52 wide, stands at 26, and the next begins at 57.
            flag.Position = new Vector2(x, 0) + flag.Size / 2;
            x += flag.Width + Apart;
        }
        _view.Content.Size = new(x, Tall + 8);
    }

    /// <summary>A second tap closes the list again.</summary>
    void Tap(BuffFlag flag)
    {
        // The place handed over is the middle of the flag as seen on the bar, so what has been
        // scrolled away is taken off.
        if (_details.Buff == flag.Buff || _data.Phase is not PhaseStatus.Action)
            _details.Close();
        else
            _details.Open(flag.Buff, _data.BuffSave[flag.Buff.Id], Left + flag.X - _view.Scroll.X);
    }

    /// <summary>The player looks at something else.</summary>
    public void CloseDetails() => _details.Close();

    /// <summary>An item, a relic or a square can have given it.</summary>
    Picture? PictureOf(UserBuffData buff)
    {
        // Only the icon's name tells the source. Items are searched before squares, so an item
        // wins if both use the same name; a name in neither table is taken for a buff's own
        // picture.
        var (resource, icon) = (Director.I.Resource, buff.IconName);
        return icon == "" ? null
            : _data.Tables.ItemMaster.Values.Any(item => item.Icon == icon) ? resource.GetItem(icon)
            : _data.Tables.SquareMaster.Values.Any(square => square.Icon == icon) ? resource.GetSquare(icon)
            : resource.GetBuff(icon);
    }

    /// <summary>One kind of buff, in the colour of what it changes.</summary>
    sealed class BuffFlag : PressButton
    {
        const float Icon = 36;

        readonly Drawn _cloth;
        readonly Label _value;

        public BuffFlag(MasterBuffData buff)
        {
            Buff = buff;
            Name = $"Buff{buff.Id}";
            var colour = Colour(buff.BuffType);
            // The cloth begins 14 above its box, so that its upper edge stays out of sight when
            // the drop swings a little too far.
            _cloth = Add(new Drawn((sketch, box) => sketch.Piece(box with { Top = -14 }, 9, 1, colour, drop: 3)));
            _cloth.Add(new Image { Picture = Director.I.Resource.GetBuff(buff.Icon), Bounds = SKRect.Create(8, 5, Icon, Icon) });
            _value = _cloth.Write("", default, Lettering.Number with { Size = 24 });
            Tween.Value(this, -Tall, 0, 0.3f, y => _cloth.Y = y).Ease(Ease.OutBack);
        }

        public MasterBuffData Buff { get; }

        public string Text
        {
            set
            {
                // The label starts empty, so a buff without a value would never get a size if only
                // the texts were compared. The width lets the first call through.
                if (_value.Text == value && Width > 0)
                    return;
                _value.Text = value;
                float width = value == "" ? 0 : _value.Measure().X + 6;
                _value.Bounds = SKRect.Create(Icon + 12, 4, width, 38);
                // A text measured as 40 gives a width of 46 and a flag of 102; without text it is
                // 52.
                Size = _cloth.Size = new(Icon + 16 + (width > 0 ? width + 4 : 0), Tall - 2);
            }
        }

        protected override void OnSink(float depth) => _cloth.Scale = new(1, 1 + 0.08f * depth);

        static SKColor Colour(BuffType type) => type switch
        {
            BuffType.RatioAttack or BuffType.RatioCritical => Palette.Pink,
            BuffType.RatioGold or BuffType.GetGold or BuffType.RatioTreasureDrop => Palette.Tint(Palette.Yellow, .2f),
            BuffType.RatioMaxHp or BuffType.RatioHpHeal or BuffType.Devil => Palette.Sky,
            BuffType.Smoke or BuffType.DicePlus => Palette.Lilac,
            _ => Palette.Mint,
        };
    }
}

/// <summary>Every buff of a kind: where it comes from, what it adds and how long it lasts. Three can be seen at once.</summary>
sealed class BuffDetails : Node
{
    const float Left = 101, Top = 142, Wide = 418, Row = 82, Margin = 9;
    const int Shown = 3;

    /// <summary>How far the bubble's tail stays from its corners. The flag to which it points may be half outside of the screen.</summary>
    const float Corner = 44;

    readonly Func<UserBuffData, Picture?> _picture;

    /// <param name="picture">Where a buff comes from.</param>
    public BuffDetails(Func<UserBuffData, Picture?> picture)
    {
        _picture = picture;
        (Name, IsActive) = ("BuffDetails", false);
        // Only the height on the screen lasts; Open sets X for each flag.
        Position = new(Left, Top);
    }

    /// <summary>Whose list is open; null when none is.</summary>
    public MasterBuffData? Buff { get; private set; }

    /// <param name="x">The middle of the flag from which it comes.</param>
    public void Open(MasterBuffData buff, IReadOnlyList<UserBuffData> list, float x)
    {
        Buff = buff;
        this.DestroyChildren();
        // One buff makes it 100 high, three or more 264; the rest is scrolled.
        Size = new(Wide, Math.Min(list.Count, Shown) * Row + 2 * Margin);
        // X is where the tail points, kept between 145 and 53 before the parent's right edge. It
        // needs a parent, and one at least 198 wide, or Clamp throws.
        X = Math.Clamp(x, Left + Corner, Parent!.Width - Margin - Corner);
        // The pivot balances X, so that the left edge stays at 101 while the tail moves. From X =
        // 475 on the pivot is capped and the bubble moves along: at 500 it begins at 126. Its
        // right edge is then 44 beyond X, and so still 9 inside the parent. The bubble's tail
        // reads this pivot, which must be set before.
        Pivot = new(MathF.Min((X - Left) / Wide, 1 - Corner / Wide), 0);
        Add(new Bubble("", BubbleTail.Up, Pivot.X)).Fill();
        var view = Add(new ScrollView(new Node { Size = new(Wide, list.Count * Row) }) { Bounds = new(0, Margin, Wide, Height - Margin) });
        foreach (var (i, one) in list.Index())
        {
            var row = view.Content.Add(new Node { Bounds = SKRect.Create(0, i * Row, Wide, Row) });
            row.Add(new Image { Picture = _picture(one), Bounds = new(22, 13, 78, 69) });
            // The value of this one buff, while the flag shows the sum of its kind.
            string value = BuffBar.Write(one.ValueF, buff.EffectUnit);
            if (value != "")
                row.Write(string.Format(ScriptLocalization.Sugoroku.Buff_Value, value), new SKRect(92, 10, 214, 72),
                    Lettering.Number with { Size = 34, Align = Align.Centre });
            row.Write(string.Format(ScriptLocalization.Sugoroku.Buff_Remaining, one.IsInfinity != 0 ? Words.Status_Infinity : one.Remaining),
                new SKRect(222, 10, Wide - 14, 72), new(24, FontWeight.Black) { Align = Align.Centre, Wraps = false });
            if (i < list.Count - 1)
                row.Add(new Drawn(static (sketch, _) => sketch.Stroke($"M20 {Row}H{Wide - 20}", Palette.PaperShade, 4, 10, 8)));
        }
        IsActive = true;
        // A pop that still runs from the last opening would pull at the same scale.
        Tween.Kill(this);
        Scale = new(0.8f);
        Tween.Scale(this, 1, 0.2f).Ease(Ease.OutBack);
        Director.I.BackKey.AddKeyCallback(this, Close);
    }

    /// <summary>
    /// Clearing Buff lets the next tap on the same flag open the list again, and makes further
    /// calls do nothing.
    /// </summary>
    public void Close()
    {
        if (Buff is null)
            return;
        Buff = null;
        IsActive = false;
        Director.I.BackKey.RemoveKeyCallback(this);
    }
}
