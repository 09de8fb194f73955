namespace Stage.Skeletons;

/// <summary>A bone of one figure: its joint now, which motions and the game may change, and where that puts it.</summary>
public sealed class Bone
{
    readonly BoneData _data;
    readonly Joint _rest;
    Matrix3x2 _matrix;

    internal Bone(BoneData data, Bone? parent)
    {
        (_data, _rest, Parent) = (data, data.Joint, parent);
        Reset();
    }

    public string Name => _data.Name;
    public Bone? Parent { get; }
    public bool IsWritten => _data.IsWritten;
    public ref readonly Joint Rest => ref _rest;

    public Vector2 Position { get; set; }
    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }
    public Vector2 Scale { get; set; }

    /// <summary>From the bone's space to the figure's, as of the last <see cref="Skeleton.Place"/>.</summary>
    public ref readonly Matrix3x2 Matrix => ref _matrix;
    public Vector2 WorldPosition => _matrix.Translation;

    /// <summary>Stretched to nothing, itself or by a parent: neither it nor what hangs on it shows.</summary>
    public bool IsHidden { get; private set; }

    public void Reset() => (Position, Rotation, Scale) = (_rest.Position, _rest.Turn, _rest.Scale);

    internal void Place(Vector2 figure)
    {
        IsHidden = Parent is { IsHidden: true } || Scale.X == 0 || Scale.Y == 0;
        if (IsHidden)
            return;
        var (sin, cos) = Rotation == 0 ? (0, 1) : MathF.SinCos(Rotation * (MathF.PI / 180));
        var own = new Matrix3x2(Scale.X * cos, Scale.X * sin, -Scale.Y * sin, Scale.Y * cos, Position.X, Position.Y);
        if (Parent is null || _data.StaysLevel)
        {
            _matrix = own * Matrix3x2.CreateScale(figure);
            if (Parent is not null)
                _matrix.Translation = Vector2.Transform(Position, Parent._matrix);
        }
        else
        {
            _matrix = own * Parent._matrix;
        }
    }
}

/// <summary>What one figure shows in one place of the drawing order.</summary>
public sealed class Slot
{
    readonly Skeleton _skeleton;
    string? _shows;

    internal Slot(Skeleton skeleton, int index)
    {
        (_skeleton, Index) = (skeleton, index);
        Bone = skeleton.Bones[skeleton.Data.Slots[index].Bone];
    }

    public int Index { get; }
    public string Name => _skeleton.Data.Slots[Index].Name;
    public Bone Bone { get; }
    public Rgba Colour { get; set; } = Rgba.White;
    public Attachment? Attachment { get; private set; }

    /// <summary>Name of the attachment shown, looked up in the figure's skin.</summary>
    public string? Shows
    {
        get => _shows;
        set
        {
            if (ReferenceEquals(_shows, value))
                return;
            _shows = value;
            Refresh();
        }
    }

    internal void Refresh() => Attachment = _shows is null ? null : _skeleton.Skin.Find(Index, _shows) ?? _skeleton.Data.Skins[0].Find(Index, _shows);
}

/// <summary>One figure: the pose of a skeleton. Knows neither time nor window.</summary>
public sealed class Skeleton
{
    readonly Bone[] _bones;
    readonly Slot[] _slots;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        Skin = data.Skins[0];
        _bones = new Bone[data.Bones.Length];
        for (int i = 0; i < _bones.Length; i++)
            _bones[i] = new(data.Bones[i], data.Bones[i].Parent < 0 ? null : _bones[data.Bones[i].Parent]);
        _slots = new Slot[data.Slots.Length];
        for (int i = 0; i < _slots.Length; i++)
            _slots[i] = new(this, i);
        Reset();
        Place();
    }

    public SkeletonData Data { get; }
    public ReadOnlySpan<Bone> Bones => _bones;
    /// <summary>In drawing order, the first at the back.</summary>
    public ReadOnlySpan<Slot> Slots => _slots;

    /// <summary>Stretches the whole figure; a negative X turns it round.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    public Skin Skin
    {
        get;
        set
        {
            field = value;
            foreach (var slot in _slots ?? [])
                slot.Refresh();
        }
    }

    /// <summary>Puts on a skin by name, such as the mood of a face; one that the figure does not have gives it its own look back.</summary>
    public void Wear(string skin) => Skin = Array.Find(Data.Skins, s => s.Name == skin) ?? Data.Skins[0];

    public Bone? FindBone(string name) => Data.FindBone(name) is >= 0 and var at ? _bones[at] : null;
    public Slot? FindSlot(string name) => Data.FindSlot(name) is >= 0 and var at ? _slots[at] : null;

    /// <summary>Everything back to rest.</summary>
    public void Reset()
    {
        foreach (var bone in _bones)
            bone.Reset();
        foreach (var slot in _slots)
            (slot.Shows, slot.Colour) = (Data.Slots[slot.Index].Shows, Rgba.White);
    }

    /// <summary>Works out where the joints put the bones.</summary>
    public void Place()
    {
        foreach (var bone in _bones)
            bone.Place(Scale);
    }

    /// <summary>Draws the pictures at full strength; who fades a figure fades it as one picture.</summary>
    /// <param name="place">From the figure's space to window pixels.</param>
    public void Draw(DrawList list, in Matrix3x2 place, Rgba colour, Rgba fx = default)
    {
        if (Data.Texture is not { } texture)
            return;
        foreach (var slot in _slots)
        {
            if (slot.Attachment is not PictureAttachment picture || slot.Bone.IsHidden)
                continue;
            var at = slot.Bone.Matrix.Times(place);
            if (slot.Bone.IsWritten && at.GetDeterminant() > 0) // the way from a world to the window turns upside down once
                at = Matrix3x2.CreateScale(-1, 1) * at;
            at.Translation = Vector2.Transform(picture.Corner, at);
            list.Quad(new(texture, picture.X, picture.Y, picture.Width, picture.Height), at, new(picture.Size.X, -picture.Size.Y),
                colour * slot.Colour, fx);
        }
    }

    /// <summary>The upright box around the pictures shown, in the figure's space; false where nothing shows.</summary>
    public bool Bounds(out Vector2 min, out Vector2 max)
    {
        (min, max) = (new(float.MaxValue), new(float.MinValue));
        foreach (var slot in _slots)
        {
            if (slot.Attachment is not PictureAttachment picture || slot.Bone.IsHidden)
                continue;
            ref readonly var matrix = ref slot.Bone.Matrix;
            var corner = Vector2.Transform(picture.Corner, matrix);
            var right = new Vector2(matrix.M11, matrix.M12) * picture.Size.X;
            var down = new Vector2(matrix.M21, matrix.M22) * -picture.Size.Y;
            min = Vector2.Min(min, corner + Vector2.Min(right, default) + Vector2.Min(down, default));
            max = Vector2.Max(max, corner + Vector2.Max(right, default) + Vector2.Max(down, default));
        }
        return min.X <= max.X;
    }
}
