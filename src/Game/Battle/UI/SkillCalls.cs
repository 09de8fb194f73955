namespace Q8206.World.Battle.UI;

/// <summary>
/// Who uses which skill, called out across the sky, above all heads. Skills that start by themselves come many at a time: those calls are small, and
/// two stand side by side. Whoever talks about the fight is not covered. Below him all calls are small, and stay at the left: bosses reach up there.
/// </summary>
public sealed class SkillCalls : Node
{
    /// <summary>Farther down while a player reads how many blows are left.</summary>
    const float Middle = 226, BelowTaps = 140;

    const float SmallTop = 205, SmallTall = 44, SmallWide = 290, SmallScale = 0.5f;

    readonly SkillPunch? _punch;
    readonly Node _voices;

    /// <param name="voices">Where people talk about the fight.</param>
    public SkillCalls(Fight fight, IReadOnlyList<StatusRow> team, Node voices)
    {
        LetsTouchesThrough = true;
        Fill();
        _voices = voices;
        _punch = fight.Skill.SkillList.OfType<SkillPunch>().FirstOrDefault();
        foreach (var (i, icon) in team.Select(row => row.SkillIcon).Index())
        {
            // TapLayer has a title for this one.
            if (icon.Skill == _punch)
                continue;
            var call = Add(new SkillCall(icon));
            icon.Skill.OnSkillExecute += () =>
            {
                bool isAuto = fight.Skill.IsAuto, isBelowWords = Free > 0, isSmall = isAuto || isBelowWords;
                int place = isAuto ? i : 0, columns = isBelowWords ? 1 : 2;
                call.Scale = new(isSmall ? SmallScale : 1);
                call.Y = Math.Max(isSmall ? SmallTop : Middle, Free + SkillCall.Rise * call.Scale.Y) + place / columns * SmallTall;
                call.Pass(from: isSmall ? LeftOf(2 * SmallWide) + place % columns * SmallWide : LeftOf(SkillCall.Wide));
            };
        }
    }

    /// <summary>Where the sky begins below what somebody says.</summary>
    float Free => _voices.Children is [.., var bubble] ? bubble.Y + bubble.Height / 2 : 0;

    /// <summary>In the middle, or where a window has room, beside the gauge and the head of a boss.</summary>
    float LeftOf(float wide) => Width > Define.CanvasWidth + 2 * wide ? (Width - Define.CanvasWidth) / 2 - wide : (Width - wide) / 2;

    protected override void OnUpdate() => Y = _punch is { Count: > 0 } ? BelowTaps : 0;
}

/// <summary>A strip with a face and a name. It comes from the left, drifts on for a moment, and is gone.</summary>
sealed class SkillCall : Node
{
    public const float Wide = 560;

    /// <summary>How far the face reaches above the middle.</summary>
    public const float Rise = Tall / 2 - FaceTop;

    const float Tall = 84, FaceTop = -16, Seconds = 1, Coming = 0.13f, Going = 0.12f, Drift = 14;

    /// <summary>Letters take their time when they are drawn first. So each passes once beyond the edge, while the scene is still covered.</summary>
    const float Rehearsal = 0.1f;

    float _time = Seconds - Rehearsal, _from = -2 * Wide;

    public SkillCall(SkillIcon icon)
    {
        (Size, Pivot) = (new(Wide, Tall), new(0, 0.5f));
        var strip = Add(new Drawn((sketch, box) =>
        {
            sketch.Piece($"M30 8L{box.Right} 0L{box.Right - 34} {box.Bottom - 4}L0 {box.Bottom}z", icon.Colour, 6, 6, 8);
            sketch.Fill($"M52 16L{box.Right - 22} 9l-3 7L48 23z", Palette.Tint(icon.Colour, .35f));
        }));
        strip.Fill();
        Add(new Image($"ui/stamp/employee{icon.Skill.Owner.Data.Master.Id}") { Bounds = new(18, FaceTop, 112, 88), Rotation = -5 });
        this.Write(icon.Skill.Data.GetName(), new SKRect(128, 8, Wide - 44, Tall - 4), Lettering.Word with
        {
            Size = 48,
            Colour = Palette.Card,
            Outline = Palette.Shade(icon.Colour, .45f),
            OutlineWidth = 5,
        });
    }

    /// <param name="from">Where its left end comes to lie.</param>
    public void Pass(float from)
    {
        (_from, _time, IsActive) = (from, 0, true);
        ToFront();
        Place();
    }

    protected override void OnUpdate()
    {
        _time += Time.Delta;
        IsActive = _time < Seconds;
        Place();
    }

    void Place()
    {
        float come = 1 - Math.Min(_time / Coming, 1), go = Math.Max((_time - Seconds + Going) / Going, 0);
        X = _from + Drift * _time - (come * come + go * go) * (_from + Wide);
    }
}
