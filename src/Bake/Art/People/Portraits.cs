namespace Bake.Art;

/// <summary>
/// Where a portrait stands: a photograph (Taped: with a strip of tape) or a postage stamp. None is the head alone, for icons; Bust the person
/// without paper or ground, for photographs that the game frames itself.
/// </summary>
public enum Frame { None, Photo, Taped, Stamp, Bust }

/// <summary>Head and shoulders of people, and the heads of creatures.</summary>
public static class Portraits
{
    /// <summary>Draws a person ("hanko") or a creature ("15") in a box whose middle is (x, y).</summary>
    public static void Draw(SKCanvas canvas, string id, float x, float y, float width, float height, Frame frame = Frame.Photo, string mood = "",
        string? ground = null, Recolour colour = default)
    {
        var creature = Creatures.Has(id);
        var person = creature ? null : People.Look(id) with { Prop = null };
        var rig = person == null ? Creatures.RigOf(id) : People.RigOf(person.In(mood), View.Front);
        var pose = (person == null ? Creatures.Motion(id, "idle") : People.Motion(person, View.Front, "stand")).At(0);
        canvas.Save();
        canvas.Translate(x - width / 2, y - height / 2);
        if (frame == Frame.None)
        {
            var head = HasHead() ? rig.Only("head") : rig;
            var box = head.Bounds(pose);
            Place(canvas, head, pose, new(box.MidX, box.MidY), new(width / 2, height / 2),
                MathF.Min(width / box.Width, height / box.Height), colour);
            canvas.Restore();
            return;
        }
        var inner = frame == Frame.Bust ? new(0, 0, width, height) : DrawFrame();
        canvas.Save();
        canvas.ClipRect(inner, SKClipOperation.Intersect, true);
        if (creature)
        {
            var head = rig.Bounds(pose, HasHead() ? "head" : null);
            var scale = MathF.Min(inner.Width / (head.Width * 1.02f), inner.Height / (head.Height * 1.2f));
            Place(canvas, rig, pose, new(head.MidX, head.MidY), new(inner.MidX, inner.MidY - inner.Height * .03f), scale, colour);
        }
        else
        {
            // A head with hair is about 96 wide; the picture shows 120 units of the figure's height.
            var neck = rig.Skeleton.Bones.First(b => b.Name == "head");
            Place(canvas, rig, pose, new(neck.X, neck.Y + 24), new(inner.MidX, inner.Bottom),
                MathF.Min(inner.Width / 108, inner.Height / 120), colour);
        }
        canvas.Restore();
        if (frame == Frame.Taped)
            Tape(canvas, width);
        canvas.Restore();

        SKRect DrawFrame()
        {
            // A silhouette or a tint is the person's; the picture's ground follows only when all is greyed.
            var behind = ground is null && !creature ? GroundOf(id) : Palette.Get(ground ?? "cream");
            return Portraits.DrawFrame(canvas, width, height, frame, colour.Grey ? colour.Apply(behind) : behind);
        }

        // Some creatures are all face.
        bool HasHead() => rig.Parts.Exists(part => part.Bone == "head" && part.Shapes.Any(shape => shape.Touch == Touch.Paper));
    }

    static void Place(SKCanvas canvas, Rig rig, Dictionary<string, Joint> pose, SKPoint from, SKPoint to, float scale, Recolour colour)
    {
        canvas.Save();
        canvas.Translate(to);
        canvas.Scale(scale);
        canvas.Translate(-from.X, -from.Y);
        rig.Draw(canvas, pose, colour);
        canvas.Restore();
    }

    static void Tape(SKCanvas canvas, float width)
    {
        canvas.Save();
        canvas.Translate(width / 2, width * .01f);
        canvas.RotateDegrees(-5);
        var strip = new SKRect(-width * .19f, -width * .055f, width * .19f, width * .055f);
        Paper.Box(canvas, strip, 0, Palette.Manila.WithAlpha(225));
        Paper.Box(canvas, strip with { Bottom = -width * .025f }, 0, Palette.Get("cream").WithAlpha(200));
        canvas.Restore();
    }

    /// <summary>A colour that neither clothes nor hair nor skin have. Employees have the one of their small photographs.</summary>
    static SKColor GroundOf(string id)
    {
        if (id.StartsWith("employee"))
            return Photo.GroundOf(int.Parse(id[8..]));
        string[] grounds = ["sky", "mint", "cream", "pink", "lilac", "manila", "ice"];
        var person = People.Look(id);
        var first = id.Sum(letter => letter);
        return Palette.Get(Enumerable.Range(first, grounds.Length).Select(i => grounds[i % grounds.Length])
            .First(g => g != person.Top && g != person.HairColor && g != person.Skin));
    }

    /// <summary>Draws an empty photograph or stamp and returns the place of the picture in it.</summary>
    public static SKRect DrawFrame(SKCanvas canvas, float width, float height, Frame frame, SKColor ground)
    {
        var unit = MathF.Min(width, height);
        DrawSheet(canvas, width, height, frame, unit);
        var inset = unit * (frame == Frame.Stamp ? .1f : .065f);
        var inner = new SKRect(inset, inset, width - inset, height - inset);
        Paper.Box(canvas, inner, 0, ground);
        return inner;
    }

    /// <summary>The bare paper of a photograph or stamp.</summary>
    /// <param name="unit">Its size where contour and perforation are concerned; holes are 0.115 of it apart.</param>
    public static void DrawSheet(SKCanvas canvas, float width, float height, Frame frame, float unit)
    {
        using var edge = frame == Frame.Stamp ? Perforated(width, height, unit * .115f) : Outline.Read($"B0 0 {width} {height} {unit * .03f}");
        Press.Contour(canvas, edge, Math.Clamp(unit * .0225f, 1, 3), Palette.Ink);
        Paper.Fill(canvas, edge, Palette.Card);
    }

    /// <summary>A sheet with holes punched along all edges, so that teeth are left.</summary>
    static SKPath Perforated(float width, float height, float step)
    {
        using var holes = new SKPathBuilder();
        var (columns, rows) = (Math.Max(5, (int)MathF.Round(width / step)), Math.Max(5, (int)MathF.Round(height / step)));
        var radius = step * .287f;
        for (var i = 0; i <= columns; i++)
        {
            holes.AddCircle(width * i / columns, 0, radius);
            holes.AddCircle(width * i / columns, height, radius);
        }
        for (var i = 0; i <= rows; i++)
        {
            holes.AddCircle(0, height * i / rows, radius);
            holes.AddCircle(width, height * i / rows, radius);
        }
        using var punched = holes.Detach();
        using var sheet = Outline.Read($"B0 0 {width} {height}");
        return sheet.Op(punched, SKPathOp.Difference);
    }
}
