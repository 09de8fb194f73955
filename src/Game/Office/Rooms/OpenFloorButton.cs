namespace Q8206.OfficeTop;

/// <summary>The tag that floats over a room: whether it can be opened or improved, is being built, or waits to be looked at.</summary>
public sealed class OpenFloorButton : PressButton
{
    public enum ButtonType { NotOpen, Possible, Expanding, Completed }

    /// <summary>The least width. A long name makes the tag wider, as far as it goes.</summary>
    const float Wide = 223, LongestName = 178;

    const float High = 86, Tip = 17, Left = 78, Right = 17, UnderBadge = 16, Arrow = 40, IconTop = 17;

    readonly PaperNode _paper;
    readonly Image _icon, _clock;
    readonly Label _name, _text;

    Room? _room;
    bool _isReleased, _isPossible;

    /// <summary>Whether the company has enough money for a room for the first time.</summary>
    bool _isFirst;
    long? _left;

    public OpenFloorButton(int floorId)
    {
        (FloorId, Name) = (floorId, $"Room{floorId}");
        Size = new(Wide, High + Tip);
        Pivot = new(.5f, 1);
        _paper = Add(new PaperNode(Draw));
        _paper.Fill();
        _icon = Add(new Image { Bounds = SKRect.Create(16, IconTop, 51, 51) });
        _name = this.Write("", new SKRect(Left, 1, Wide, 45), new(30, FontWeight.Black) { Wraps = false });
        _clock = this.Icon("clock", 75, 40, 39);
        _text = this.Write("", new SKRect(Left, 39, 190, 82), new(31, FontWeight.Black) { Wraps = false });
        Badge.Scale = new(1.3f);
    }

    public int FloorId { get; }
    public ButtonType Type { get; private set; }

    /// <summary>A grey tag can still be tapped, to see what is needed.</summary>
    bool IsGrey => Type is ButtonType.NotOpen or ButtonType.Possible && !_isPossible;

    protected override void OnSink(float depth) => (_paper.Y, _icon.Y) = (depth, IconTop + depth);

    /// <param name="isReleased">Whether the world that the room requires has been cleared. Other rooms are hidden until then, but the first one tells
    /// what it requires.</param>
    /// <param name="money">What the company has.</param>
    public void Show(Room room, bool isReleased, long money)
    {
        bool isFirstRoom = room.Id == Rooms.GeneralAffairs;
        IsActive = room.State is not FloorState.None && (isReleased || isFirstRoom);
        (_room, _isReleased) = (room, isReleased);
        _isPossible = room.IsTop || money >= room.NextStep.Cost;
        _isFirst = isReleased && _isPossible && isFirstRoom && room.Level == 1;
        _name.Text = room.Name;
        _icon.Show(Define.GetSpecialStatusIcon(room.Master.Status));
        ChangeType();
    }

    protected override void OnUpdate()
    {
        if (Type is ButtonType.Expanding && _room!.Left != _left)
            ChangeType();
    }

    void ChangeType()
    {
        Type = _room! switch
        {
            { IsFinished: true } => ButtonType.Completed,
            { State: FloorState.Progress } => ButtonType.Expanding,
            { State: FloorState.Open } => ButtonType.Possible,
            _ => ButtonType.NotOpen,
        };
        _left = _room!.Left;
        _text.Text = Type switch
        {
            ButtonType.NotOpen => ScriptLocalization.Office.Room_TitleOpen,
            ButtonType.Possible => string.Format(ScriptLocalization.Office.Room_ButtonOpen, _room.Level),
            ButtonType.Completed => ScriptLocalization.Office.Room_TitleOpenCompleted,
            _ when _left is { } left => Room.Clock(left),
            _ => ScriptLocalization.Office.Room_TitleOpening,
        };
        Badge.IsActive = Type is ButtonType.NotOpen or ButtonType.Completed || Type is ButtonType.Possible && _isFirst;
        _name.Width = MathF.Min(_name.Measure().X + 2, LongestName);
        Size = new(MathF.Max(Wide, Left + _name.Width + Right + (Badge.IsActive ? UnderBadge : 0)), High + Tip);

        _text.Bounds = Type is ButtonType.Expanding ? new(116, 39, 208, 82) : new(Left, 39, Width - Arrow, 82);
        _clock.IsActive = Type is ButtonType.Expanding;
        _paper.IsGrey = IsGrey;
        _paper.Match(_icon);
        _name.Colour = _paper.InkOn(Paper);
        _text.Colour = Type is ButtonType.Expanding ? Palette.Blue : _name.Colour;
        _paper.Redraw();
    }

    SKColor Paper => Type switch
    {
        ButtonType.NotOpen => Palette.Yellow,
        ButtonType.Completed => Palette.Green,
        _ => Palette.Card,
    };

    void Draw(Sketch sketch, SKRect box)
    {
        int wide = (int)box.Width, foot = wide / 2 - 33;
        sketch.Piece($"M19 2h{wide - 38}a17 17 0 0 1 17 17v50a17 17 0 0 1 -17 17h{-foot}l-14 16l-14 -16H19a17 17 0 0 1 -17 -17v-50a17 17 0 0 1 17 -17z",
            _paper.In(Paper), 5.5f, 6, 6);
        sketch.Fill("O42 43 32", _paper.In(Type is ButtonType.Completed ? Palette.Card : Palette.Tint(Palette.Mint, .3f)));
        if (Type is ButtonType.Possible && _isReleased && _room is { IsTop: false })
            sketch.Fill($"M{wide - 31} 42l19 19h-10v15h-18v-15h-10z", _paper.In(Palette.Green));
    }
}
