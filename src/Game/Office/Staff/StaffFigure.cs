using Stage.Skeletons;

namespace Q8206.OfficeTop;

/// <summary>An animation of an employee in the office.</summary>
public sealed record OfficeClip(SkeletonData Data, MasterOfficeAnimationData Row)
{
    /// <summary>Queues all animations of an employee for loading. They are added to the answer as soon as they have loaded.</summary>
    public static Dictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> Register(int id, IEnumerable<MasterOfficeAnimationData> rows)
    {
        var resource = Director.I.Resource;
        string file = $"OfficePerson{id:000}";
        Dictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> clips = [];
        foreach (var row in rows)
            Add(row).Forget();
        return clips;

        async Task Add(MasterOfficeAnimationData row)
        {
            string name = string.Format(Define.AnimeName(row.Animation), row.OfficePattern, row.PatternId);
            await resource.RegisterListOfficePerson(file, name);
            if (resource.GetOfficePerson(file, name) is { } data)
                clips[(row.Animation, (OfficePattern)row.OfficePattern, row.PatternId)] = new(data, row);
        }
    }
}

/// <summary>
/// The picture of an employee in the office: it plays one animation after the other, sometimes with a word over the head, and carries the touch area.
/// </summary>
sealed class StaffFigure : Node
{
    /// <summary>The height of a hop.</summary>
    const float High = 0.16f;

    readonly IReadOnlyDictionary<(OfficeAnimation Kind, OfficePattern Pattern, int Number), OfficeClip> _clips;
    readonly SkeletonAnimation _body;
    readonly Node _touch;
    readonly Word _word;
    readonly Wait _clipEnd;
    Tween? _hop;
    bool _isClipOver;

    /// <param name="touch">The touch area, which moves with the figure.</param>
    public StaffFigure(IReadOnlyDictionary<(OfficeAnimation, OfficePattern, int), OfficeClip> clips, Node touch)
    {
        _clips = clips;
        _body = Add(new SkeletonAnimation());
        _touch = _body.Add(touch);
        _word = Add(new Word());
        _clipEnd = Wait.Until(() => _isClipOver);
        _body.Completed += _ =>
        {
            _isClipOver = true;
            Repeated?.Invoke();
        };
    }

    /// <summary>Raised when an animation has ended, or begins anew.</summary>
    public event Action? Repeated;

    public bool Knows(OfficeAnimation kind) => _clips.Keys.Any(clip => clip.Kind == kind);

    public MasterOfficeAnimationData? RowOf(OfficeAnimation kind, OfficePattern pattern, int number) =>
        _clips.GetValueOrDefault((kind, pattern, number))?.Row;

    /// <summary>Starts an animation. A word over the head disappears.</summary>
    public void Play(OfficeAnimation kind, OfficePattern pattern, int number, bool loop, bool isMirrored, float speed = 1)
    {
        if (!_clips.TryGetValue((kind, pattern, number), out var clip))
        {
            Fault.Report(new KeyNotFoundException($"{Parent} cannot be seen doing {kind} {number} ({pattern})"));
            return;
        }
        _word.Say(null);
        _body.Data = clip.Data;
        _body.Speed = speed;
        _body.Restart();
        _body.Player!.Play("animation", loop);
        _body.Scale = new(isMirrored ? -1 : 1, 1);
        var row = clip.Row;
        _body.Position = new(isMirrored ? -row.AdjustX : row.AdjustX, row.AdjustY);
        // A figure that is drawn higher is not farther away, so its depth has to stay the same.
        _body.Z = -row.AdjustY;
        _touch.Position = new(row.AdjustColliderX, row.AdjustColliderY);
    }

    /// <summary>Starts the animation at a random point, so that not everybody moves in step.</summary>
    public void Skip() => _body.Step(Chance.Range(0, _body.Player?.Motion?.Seconds ?? 0));

    public void Hop(float seconds)
    {
        _hop?.Kill();
        // The same for a hop: it does not change the depth.
        _hop = Tween.Value(this, 0, 1, seconds, part => (Y, Z) = (High * 4 * part * (1 - part), -Y)).Ease(Ease.Linear);
    }

    /// <summary>Until the clip that plays ends, or a looping one begins anew.</summary>
    public Wait ClipEnd()
    {
        _isClipOver = _body.Player?.Motion is null;
        return _clipEnd;
    }

    /// <inheritdoc cref="Word.Say"/>
    public void Say(string? word) => _word.Say(word);

    /// <summary>A word over the head, which is a picture in the player's language.</summary>
    sealed class Word : Image
    {
        const float Head = 0.85f;

        public Word() => (Pivot, Position, Z, IsActive) = (new(0, 1), new(-0.06f, Head), -Head - 0.01f, false); // sorted by the depth of the feet

        /// <param name="word">The name of its picture; null for silence.</param>
        public void Say(string? word)
        {
            IsActive = word is not null;
            if (word is null)
                return;
            Show($"office/{word}");
            SetNativeSize();
            Size /= OfficeMap.PictureScale;
        }
    }
}
