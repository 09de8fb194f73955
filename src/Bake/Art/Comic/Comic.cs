namespace Bake.Art;

/// <summary>What the three comic pages share. All places are those of the page, 640 × 1136.</summary>
static class Comic
{
    /// <summary>A panel cut by hand: its corners, clockwise from the upper left.</summary>
    public static void Panel(SKCanvas c, string outline, Action<SKCanvas> picture)
    {
        using var edge = Outline.Read(outline);
        c.Save();
        c.ClipPath(edge, SKClipOperation.Intersect, true);
        picture(c);
        c.Restore();
        Paper.Stroke(c, edge, Palette.Ink, 6);
    }

    /// <summary>Draws somebody larger than life: the contour stays that of the panel.</summary>
    public static void CloseUp(SKCanvas canvas, string look, string pose, float x, float y, float height, float turn)
    {
        var person = People.Look(look);
        var scale = height / 200;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(scale);
        (People.RigOf(person, View.Front) with { Contour = 6 / scale }).Draw(canvas, People.Motion(person, View.Front, pose).At(0));
        canvas.Restore();
    }

    /// <summary>Rays of paler paper around a point.</summary>
    public static void Rays(SKCanvas c, float x, float y, int count, SKColor colour, float inner = 0, float part = .5f)
    {
        using var b = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            float a = MathF.Tau * i / count, e = MathF.Tau * part / count;
            b.MoveTo(x + inner * MathF.Cos(a + e / 2), y + inner * MathF.Sin(a + e / 2));
            b.LineTo(x + 900 * MathF.Cos(a), y + 900 * MathF.Sin(a));
            b.LineTo(x + 900 * MathF.Cos(a + e), y + 900 * MathF.Sin(a + e));
            b.Close();
        }
        using var rays = b.Detach();
        Paper.Fill(c, rays, colour);
    }

    public static void Sky(SKCanvas c, SKRect r, SKColor high, SKColor low)
    {
        using var p = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, r.Top), new(0, r.Bottom), [high, low], SKShaderTileMode.Clamp) };
        c.DrawRect(r, p);
    }

    /// <summary>A paper chain that sags between two points.</summary>
    public static void Chain(SKCanvas c, float x0, float y0, float x1, float y1, float sag, float ring = 15)
    {
        SKColor[] papers = [Palette.Red, Palette.Yellow, Palette.Green, Palette.Card, Palette.Blue];
        var count = (int)(MathF.Abs(x1 - x0) / (ring * 1.25f));
        for (var i = 0; i <= count; i++)
        {
            var t = (float)i / count;
            var x = x0 + (x1 - x0) * t;
            var y = y0 + (y1 - y0) * t + sag * 4 * t * (1 - t);
            var turn = MathF.Atan2(y1 - y0 + sag * 4 * (1 - 2 * t), x1 - x0) * 180 / MathF.PI;
            c.Save();
            c.Translate(x, y);
            c.RotateDegrees(turn);
            using var link = Outline.Read($"O0 0 {ring} {ring * (i % 2 == 0 ? .8f : .42f)}");
            Paper.Stroke(c, link, Palette.Ink, ring * .68f);
            Paper.Stroke(c, link, papers[i % papers.Length], ring * .36f);
            c.Restore();
        }
    }

    /// <summary>A "!" cut from paper; size is its height.</summary>
    public static void Startled(SKCanvas c, float x, float y, float size, float turn = -8, string colour = "yellow")
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        Drawing.Read($"{colour} M-9 -50H11L6 -14H-4zO1 0 8").Draw(c, 0, 0, size / 50, 5);
        c.Restore();
    }

    public static Drawing Prop(string name) => Things.Get("comic/" + name);

    /// <summary>Draws a thing around x,y, turned; the contour stays as thick as everywhere.</summary>
    public static void Turned(SKCanvas c, Drawing thing, float x, float y, float scale, float turn)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        thing.Draw(c, -thing.Bounds.MidX * scale, -thing.Bounds.MidY * scale, scale, 5 / scale);
        c.Restore();
    }

    /// <summary>A form in the wind. Ordered: with two wet rings on it.</summary>
    public static void Form(SKCanvas c, float x, float y, float scale, float turn, bool ordered = false) =>
        Turned(c, Prop(ordered ? "order" : "sheet"), x, y, scale, turn);
}
