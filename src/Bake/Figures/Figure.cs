using Bake.Art;
using Stage.Skeletons;
using BonePose = Stage.Skeletons.Joint;

namespace Bake.Figures;

/// <summary>A movement of the drawings under the name by which the game asks for it.</summary>
/// <param name="Mood">The face that goes with it: in between, or to its end where it <paramref name="Stays"/>.</param>
sealed record NamedClip(string Name, Clip Clip, string Mood = "", bool Stays = false);

/// <summary>One view of a figure. Each motion belongs to one of them.</summary>
/// <param name="Moods">The same papers with other faces.</param>
/// <param name="IsTurned">Looks right, though it is drawn looking left.</param>
/// <param name="ChangesOn">The bone on which moods differ; null where they can on all.</param>
sealed record Look(
    string Name, Rig Rig, Dictionary<string, Rig> Moods, NamedClip[] Clips, bool IsTurned = false, string? ChangesOn = "head")
{
    public Vector2 Scale => new(IsTurned ? -1 : 1, 1);
}

/// <summary>
/// Turns drawings and their motions into a skeleton of the game that looks right and stands on the ground at (0, 0).
/// Below "Main" hangs a branch for each look; a motion shows its own branch and shrinks the others to nothing.
/// </summary>
/// <param name="unit">World units for a unit of the drawing.</param>
sealed class Figure(string name, float unit, Sheet sheet)
{
    const string Face = "face";
    internal const int Root = 0, Shift = 1, Main = 2, Dash = 3;

    sealed record Branch(Look Look, int Bone, int Ground, Dictionary<string, int> Bones, List<int> Faces)
    {
        public int Facing => Look.Rig.Skeleton.Facing;
    }

    readonly List<BoneData> _bones =
    [
        new("root", -1, BonePose.Rest), new("Shift", Root, BonePose.Rest), new("Main", Shift, BonePose.Rest), new("DashBone", Root, BonePose.Rest),
    ];
    readonly List<SlotData> _slots = [];
    readonly List<(string Skin, int Slot, Func<Attachment> Make)> _attachments = [];
    readonly List<Branch> _branches = [];

    /// <summary>The skeleton, once the sheet is packed.</summary>
    public SkeletonData Finish(string atlas)
    {
        // A blow brings its box with it.
        Motion[] motions = [.. from branch in _branches from clip in branch.Look.Clips select MotionOf(branch, clip)];
        var skins = _attachments.GroupBy(a => a.Skin).Select(skin => new Skin(skin.Key, skin.Select(a => (a.Slot, a.Make()))));
        return new(name, atlas, [.. _bones], [.. _slots], [.. skins], motions);
    }

    /// <summary>The area of the body, for those who can be touched.</summary>
    public void AddBody(Rig rig) => AddBox("Collision", Main, Outline(rig), shown: true);

    /// <summary>Something that belongs to the figure but never moves; it lies before all that was added earlier.</summary>
    public void AddThing(string thing, Cut cut)
    {
        _slots.Add(new(thing, Main, thing));
        var slot = _slots.Count - 1;
        _attachments.Add(("", slot, () => cut.Hang(thing, default, unit)));
    }

    int AddBone(string name, int parent, BonePose joint, bool level = false, bool written = false)
    {
        _bones.Add(new(name, parent, joint, level, written));
        return _bones.Count - 1;
    }

    /// <summary>The first look shows at rest.</summary>
    /// <param name="at">Where its feet stand, in units of the drawing.</param>
    public void Add(Look look, SKPoint at = default)
    {
        var (rig, mark) = (look.Rig, _branches.Count == 0 ? "" : $" {look.Name}");
        var shown = AddBone(look.Name, Main, BonePose.Rest with { Scale = _branches.Count == 0 ? look.Scale : default });
        // The contour stands on the ground, not the paper.
        var ground = AddBone("ground" + mark, shown, BonePose.Rest with { Position = new Vector2(at.X, rig.Contour - at.Y) * unit });
        var bones = new Dictionary<string, int> { ["all"] = ground };
        foreach (var bone in rig.Skeleton.Bones)
        {
            var above = bone.Parent == null ? default : PivotOf(rig, bone.Parent);
            var joint = new BonePose(new Vector2(bone.X - above.X, above.Y - bone.Y) * unit, -bone.Tilt, Vector2.One);
            bones[bone.Name] = AddBone(bone.Name + mark, bone.Parent == null ? ground : bones[bone.Parent], joint, bone.Upright,
                written: rig.Parts.Exists(part => part.Bone == bone.Name && part.Shapes.Any(shape => shape.IsWritten)));
        }
        _branches.Add(new(look, shown, ground, bones, []));
        AddPapers(_branches[^1]);
    }

    static SKPoint PivotOf(Rig rig, string name) => rig.Skeleton.Bones.First(b => b.Name == name) is var bone ? new(bone.X, bone.Y) : default;

    void AddPapers(Branch branch)
    {
        var rig = branch.Look.Rig;
        var moods = branch.Look.Moods.Select(m => (Name: m.Key, Rig: m.Value, Parts: m.Value.DrawingOrder().ToArray())).ToArray();
        foreach (var (i, (part, contour)) in rig.DrawingOrder().Index())
        {
            if (sheet.Add(rig, part, contour) is not { } cut)
                continue;
            AddPicture(part, contour ? "contour" : "papers", [("", "paper", cut)]);
            if (contour || part.Bone != (branch.Look.ChangesOn ?? part.Bone))
                continue;
            var faces = moods.Select(m => (m.Name, Cut: sheet.AddMood(cut, m.Rig, m.Parts[i].Part))).Where(m => m.Cut != null).ToArray();
            if (faces.Length > 0)
                // A motion asks for its mood by name; at other times the skin's own mood shows.
                branch.Faces.Add(AddPicture(part, Face, [.. faces.Select(f => ("", f.Name, f.Cut!)), .. faces.Select(f => (f.Name, Face, f.Cut!))]));
        }

        int AddPicture(Part part, string what, (string Skin, string Name, Cut Cut)[] cuts)
        {
            var (slot, pivot) = (_slots.Count, PivotOf(rig, part.Bone));
            _slots.Add(new($"{part.Bone} {what} {slot}", branch.Bones[part.Bone], cuts[0].Name == "paper" ? "paper" : Face));
            _attachments.AddRange(cuts.Select(c => (c.Skin, slot, (Func<Attachment>)(() => c.Cut.Hang(c.Name, pivot, unit)))));
            return slot;
        }
    }

    int AddBox(string name, int bone, Vector2[] corners, bool shown)
    {
        _slots.Add(new(name, bone, shown ? name : null));
        int slot = _slots.Count - 1;
        _attachments.Add(("", slot, () => new BoxAttachment(name, corners)));
        return slot;
    }

    /// <summary>The body without what it holds, as seen from twelve sides.</summary>
    Vector2[] Outline(Rig rig)
    {
        var placed = rig.Skeleton.Solve(new Dictionary<string, Art.Joint>());
        var points = (from part in rig.Parts
                      where !part.Own
                      from shape in part.Shapes
                      where shape.Touch == Touch.Paper
                      from point in shape.Path.Points
                      let p = placed[part.Bone].MapPoint(point)
                      select new Vector2(p.X * rig.Skeleton.Facing, Math.Max(0, -p.Y)) * unit).ToArray();
        return Around(points);
    }

    /// <summary>What the points look like from twelve sides.</summary>
    public static Vector2[] Around(IReadOnlyCollection<Vector2> points) =>
        [.. Enumerable.Range(0, 12).Select(i => Vector2.Transform(Vector2.UnitX, Matrix3x2.CreateRotation(i * MathF.Tau / 12)))
            .Select(side => points.MaxBy(p => Vector2.Dot(p, side))).Distinct()];

    Motion MotionOf(Branch branch, NamedClip named)
    {
        var clip = named.Clip;
        Key[] keys = clip.Loop && clip.Keys[^1].Time < 1 ? [.. clip.Keys, clip.Keys[0] with { Time = 1 }] : clip.Keys;
        float[] times = [.. keys.Select(k => k.Time * clip.Seconds)];
        var lines = new List<Timeline>(
            _branches.Select(b => new BoneTimeline(b.Bone, BoneChange.Stretch, [0], [b == branch ? b.Look.Scale : default])));
        var events = new List<MotionEvent>();
        foreach (var joint in keys.SelectMany(k => k.Joints.Keys).Distinct())
        {
            Art.Joint[] poses = [.. keys.Select(k => k.Joints.GetValueOrDefault(joint, Art.Joint.Rest))];
            if (joint == "hit")
                lines.Add(Blow(branch, named, times, [.. poses.Select(p => p.Turn > 0)], events));
            else if (joint == "dash")
                lines.AddRange(Travel(keys, clip.Seconds));
            else if (branch.Bones.TryGetValue(joint, out var bone))
                lines.AddRange(Lines(branch, joint, bone, times, poses));
        }
        if (named.Mood != "")
            lines.AddRange(branch.Faces.Select(slot =>
                new AttachmentTimeline(slot, [0, .1f * clip.Seconds, .95f * clip.Seconds],
                [named.Stays ? named.Mood : Face, named.Mood, named.Stays ? named.Mood : Face])));
        return new(named.Name, clip.Seconds, [.. lines], [.. events]);
    }

    /// <summary>
    /// Both bones go the same way: the battle moves the creature by one and takes that back from the root, so that the other stands still.
    /// </summary>
    IEnumerable<BoneTimeline> Travel(Key[] keys, float seconds)
    {
        var named = keys.Where(k => k.Joints.ContainsKey("dash")).ToArray();
        return new[] { Main, Dash }.Select(bone => new BoneTimeline(bone, BoneChange.Move, [.. named.Select(k => k.Time * seconds)],
            [.. named.Select(k => new Vector2(k.Joints["dash"].X, -k.Joints["dash"].Y) * unit)]));
    }

    IEnumerable<BoneTimeline> Lines(Branch branch, string joint, int bone, float[] times, Art.Joint[] poses)
    {
        // Degrees of the drawing are clockwise, those of the game are not.
        float forwards = -branch.Facing * (branch.Look.Rig.Skeleton.Bones.Any(b => b.Name == joint && b.Hangs) ? -1 : 1);
        if (poses.Any(p => p.Turn != 0))
            yield return new(bone, BoneChange.Turn, times, [.. poses.Select(p => new Vector2(p.Turn * forwards, 0))]);
        if (poses.Any(p => p.X != 0 || p.Y != 0))
            yield return new(bone, BoneChange.Move, times, [.. poses.Select(p => new Vector2(p.X * branch.Facing, -p.Y) * unit)]);
        if (poses.Any(p => p.Wide != 1 || p.High != 1))
            yield return new(bone, BoneChange.Stretch, times, [.. poses.Select(p => new Vector2(p.Wide, p.High))]);
    }

    /// <summary>
    /// The box of a blow lies where the figure reaches to when it strikes, and is there only while it does. Whoever hurts people in passing
    /// has one for that, too, with a number that no attack has.
    /// </summary>
    AttachmentTimeline Blow(Branch branch, NamedClip named, float[] times, bool[] strikes, List<MotionEvent> events)
    {
        var (rig, number) = (branch.Look.Rig, named.Name.StartsWith("Attack") ? named.Name["Attack".Length..] : "0");
        int first = Array.IndexOf(strikes, true);
        events.Add(new(times[first], "hit"));
        var (still, struck) = (rig.Bounds(new Dictionary<string, Art.Joint>()), rig.Bounds(named.Clip.At(times[first] / named.Clip.Seconds)));
        float Reach(SKRect box) => (branch.Facing > 0 ? box.Right : -box.Left) * unit;
        var half = new Vector2(Reach(struck) - Reach(still) * .4f, -struck.Top * unit * .9f) / 2;
        var bone = AddBone("AttackBone" + number, Main, BonePose.Rest with { Position = new(Reach(struck) - half.X, half.Y) });
        var name = "AttackCollision" + number;
        int slot = AddBox(name, bone, [-half, new(half.X, -half.Y), half, new(-half.X, half.Y)], shown: false);
        return new(slot, times, [.. strikes.Select(on => on ? name : null)]);
    }
}
