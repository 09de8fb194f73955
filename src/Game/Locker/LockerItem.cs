namespace Q8206.Locker;

/// <summary>
/// The locker that leads to a world, 288 × 646. Behind its door is a picture of that world, out of which leaves drift into the room. A door that is
/// still moving finishes its movement before it turns back.
/// </summary>
public sealed class LockerItem : PressButton
{
    const string WaitClose = "Wait_close", Open = "Open", WaitOpen = "Wait_open", Close = "Close", IsOpen = "isOpen";
    const float OpenTime = .5f, CloseTime = .32f, DriftTime = 7, Breath = 3.4f;

    /// <summary>The scale of the lockers beside the middle one, and how much lower they stand.</summary>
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

    /// <summary>Whether it is on the screen or soon will be. Its pictures are loaded only then: those of all ten lockers take 130 MB.</summary>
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

    /// <summary>
    /// There is a note inside each door. The last one says that somebody will be back in five minutes, and is gone once the player has been there.
    /// </summary>
    static bool IsNoteTakenDown(int worldId) =>
        worldId == Define.LastWorld
        && DataStore.World.GetWorldProgressList().Exists(row => (row.Id, row.StageId, row.IsFirstPlay) == (worldId, 1, true));

    /// <summary>Whether the world behind it is still unknown: then it is dark and stays shut.</summary>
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

    /// <summary>Puts it into its place in the row.</summary>
    /// <param name="steps">How many lockers it is away from the middle; negative on the left.</param>
    public void Place(float steps)
    {
        float part = Math.Min(MathF.Abs(steps), 1);
        X = steps * MoveLockerScroll.LockerWidth;
        Y = Sink * part;
        Scale = new(UsualScale = 1 - (1 - Small) * part);
    }

    /// <param name="door">0 shut, 1 wide open: first the front turns away, then its inside appears.</param>
    /// <param name="inside">The opacity of the picture behind the door.</param>
    void Turn(float door, float inside)
    {
        door = Math.Clamp(door, 0, 1);
        _door.Scale = new(door < .5f ? MathF.Cos(door * MathF.PI) : 0, 1);
        _openDoor.Scale = new(door > .5f ? Ease.OutBack.At(door * 2 - 1) : 0, 1);
        _castle.Opacity = Math.Clamp(inside, 0, 1);
    }

    /// <summary>Lets a few leaves drift from the picture into the room.</summary>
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

    /// <summary>Makes the locker swell a little, as if it were breathing.</summary>
    protected override void OnUpdate()
    {
        float chest = MathF.Sin((Animator.Phase(Breath) + WorldId * .3f) * MathF.Tau);
        _body.Scale = new(1 - .002f * chest, 1 + .004f * chest);
    }

    protected override void OnSink(float depth) => _body.Y = depth * 4;
}
