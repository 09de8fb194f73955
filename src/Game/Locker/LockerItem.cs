namespace Q8206.Locker;

/// <summary>
/// The locker that leads to a world, 288 × 646. Its door opens onto a picture of what lies behind, out of which a little drifts into the
/// room. A door that is asked to turn back on its way goes to its end first.
/// </summary>
public sealed class LockerItem : PressButton
{
    const string WaitClose = "Wait_close", Open = "Open", WaitOpen = "Wait_open", Close = "Close", IsOpen = "isOpen";
    const float OpenTime = .5f, CloseTime = .32f, DriftTime = 7, Breath = 3.4f;

    /// <summary>One step from the middle it is smallest, and stands back a little.</summary>
    const float Small = .8f, Sink = 80;

    const int Leaves = 8;
    static readonly Rgba Dark = new(64, 64, 64, 255);
    static readonly Vector2 FoldedHinge = new(18 / 288f, .5f), OpenHinge = new(10 / 288f, .5f);

    readonly Node _body, _castle, _openDoor;
    readonly Image _door;
    readonly Image[] _leaves;
    readonly Animator _doors;

    readonly List<(Image Image, string Address)> _pictures = [];

    /// <param name="icon">The address of the picture behind the door.</param>
    public LockerItem(int worldId, string icon)
    {
        WorldId = worldId;
        Name = $"Locker{worldId}";
        IsSe = false;
        Size = new(288, 646);
        _body = Add(new Node { Name = "Body", Pivot = new(.5f, 1) });
        _body.Fill();
        Piece($"locker/{worldId}/frame");
        _castle = Piece(icon);
        _castle.Add(new Drawn(static (sketch, _) => sketch.Fill("M20 2H268L364 132H-76z", Palette.Card.WithAlpha(95))) { Bounds = new(0, 650, 288, 790) });
        _door = Piece($"locker/{worldId}/door");
        _door.Pivot = FoldedHinge;
        _door.Fill();
        _openDoor = Piece($"locker/{worldId}/open-door");
        _openDoor.Pivot = OpenHinge;
        _openDoor.Fill();
        if (!IsNoteTakenDown(worldId))
            _openDoor.Add(Later(new(), $"locker/{worldId}/note-{Define.Path(DataStore.User.GetLocalize())}")).Fill();
        _leaves = [.. Enumerable.Range(0, Leaves).Select(i => _castle.Add(Later(new() { Pivot = new(.5f) }, $"locker/{worldId}/leaf-{i % 2 + 1}")))];
        _doors = new Animator(this)
            .Add(WaitClose, 0, _ => Turn(0, 0))
            .Add(Open, OpenTime, part =>
            {
                if (part == 0)
                    Director.I.Sound.PlaySe(SeDefine.OpenLocker);
                Turn(part * OpenTime / .36f, (part * OpenTime - .25f) / .2f);
            })
            .Add(WaitOpen, DriftTime, Drift, loops: true)
            .Add(Close, CloseTime, part => Turn(1 - part, 1 - (part * CloseTime - .07f) / .1f))
            .When(IsOpen, true, WaitClose, Open).Then(Open, WaitOpen)
            .When(IsOpen, false, WaitOpen, Close).Then(Close, WaitClose);
        Turn(0, 0);
    }

    public int WorldId { get; }

    Image Piece(string address)
    {
        var piece = _body.Add(Later(new(), address));
        piece.Fill();
        return piece;
    }

    Image Later(Image image, string address)
    {
        _pictures.Add((image, address));
        return image;
    }

    /// <summary>It can be seen now or soon. Only then it has pictures: those of all ten take 130 MB.</summary>
    public bool IsNear
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var (image, address) in _pictures)
                image.Show(value ? address : null);
        }
    }

    /// <summary>The last one's says that somebody will be back in five minutes. Whoever goes in first takes it off.</summary>
    static bool IsNoteTakenDown(int worldId) =>
        worldId == Define.LastWorld
        && DataStore.World.GetWorldProgressList().Exists(row => (row.Id, row.StageId, row.IsFirstPlay) == (worldId, 1, true));

    /// <summary>Nobody knows what lies behind it: it stands in the dark and stays shut.</summary>
    public bool IsLock
    {
        get;
        set
        {
            field = value;
            foreach (var piece in _body.Children.OfType<Image>())
                piece.Colour = value ? Dark : Rgba.White;
            if (value)
                CloseDoor();
        }
    }

    public void OpenDoor() => _doors.Set(IsOpen, !IsLock);
    public void CloseDoor() => _doors.Set(IsOpen, false);

    /// <summary>Puts it where it stands in the row.</summary>
    /// <param name="steps">Lockers between it and the middle, with a sign.</param>
    public void Place(float steps)
    {
        float part = Math.Min(MathF.Abs(steps), 1);
        X = steps * MoveLockerScroll.LockerWidth;
        Y = Sink * part;
        Scale = new(1 - (1 - Small) * part);
    }

    /// <param name="door">0 shut, 1 wide open: first the front turns away, then its inside appears.</param>
    /// <param name="inside">How much of what lies behind is seen.</param>
    void Turn(float door, float inside)
    {
        door = Math.Clamp(door, 0, 1);
        _door.Scale = new(door < .5f ? MathF.Cos(door * MathF.PI) : 0, 1);
        _openDoor.Scale = new(door > .5f ? Ease.OutBack.At(door * 2 - 1) : 0, 1);
        _castle.Opacity = Math.Clamp(inside, 0, 1);
    }

    /// <summary>The wind of the world carries a few light things into the room.</summary>
    void Drift(float part)
    {
        _castle.Opacity = 1;
        for (int i = 0; i < Leaves; i++)
        {
            var leaf = _leaves[i];
            float t = (part + (float)i / Leaves) % 1;
            leaf.Position = new(254 + 62 * MathF.Sin(t * 5) * t, 472 - t * 420);
            leaf.Rotation = 70 * MathF.Sin(t * 9 + i * 2);
            leaf.Scale = new(.55f + i * .05f);
            leaf.Opacity = Math.Clamp(MathF.Min(t, 1 - t) * 8, 0, 1);
        }
    }

    /// <summary>Lockers breathe.</summary>
    protected override void OnUpdate()
    {
        float chest = MathF.Sin((Animator.Phase(Breath) + WorldId * .3f) * MathF.Tau);
        _body.Scale = new(1 - .002f * chest, 1 + .004f * chest);
    }

    protected override void OnSink(float depth) => _body.Y = depth * 4;
}
