using static Q8206.Definition.Define.ResourceLoad;

namespace Q8206.World.Battle;

/// <summary>
/// What a fight happens in front of: sky, far ridges and ground. The last two repeat to both sides for ever. All go past at different speeds; the
/// line on which people fight stays where it is, however much the view shows. Whatever it is not given is that of the meadow behind the first
/// locker.
/// </summary>
public sealed class Landscape(Picture? sky = null, Picture? far = null, Picture? ground = null) : Node
{
    /// <summary>Units from the ground line up to the horizon, as it was drawn.</summary>
    const float Horizon = 150;

    /// <summary>How far things on the ground can stand out above the horizon.</summary>
    const float Overhang = 120;

    const float FarRate = 0.7f;

    /// <summary>By how much the sky is at least wider than the window, and on which way half of that goes by.</summary>
    const float SkyRoom = 100, SkyWay = 500;

    /// <summary>What part of a sky that is too high is cut off above.</summary>
    const float SkyCut = 0.44f;

    /// <summary>The ridges are so far away that they grow and shrink much less than the field.</summary>
    const float FarZoom = 0.3f;

    readonly Picture? _sky = sky ?? Meadow(BackGroundSkyPath, "BattleSky01"), _far = far ?? Meadow(BackGroundBGPath, "BattleBG01"),
        _ground = ground ?? Meadow(BackGroundFLPath, "BattleFL01");

    /// <summary>Where the ground line lies in the node, from its top.</summary>
    public float Ground { get; set; }

    /// <summary>How many times larger things are than they were drawn.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>The middle of the view, in units of the drawing.</summary>
    public float Middle { get; set; }

    /// <summary>How much light lies on it.</summary>
    public float Light { get; set; } = 1;

    static Picture? Meadow(string path, string name) => Engine.Current.Assets.Find(string.Format(path, name));

    Rgba Shade => Rgba.Of(Light, Light, Light);

    protected override void OnDraw(Painter painter)
    {
        float horizon = Ground - Horizon * Zoom, farZoom = MathF.Pow(Zoom, FarZoom);
        if (_sky is { IsLoaded: true } sky)
            DrawSky(painter, sky, horizon);
        if (_far is { IsLoaded: true } far)
            Band(painter, far.Sprite, far.Size * farZoom, horizon - far.Size.Y * farZoom, Middle * FarRate * farZoom);
        if (_ground is not { IsLoaded: true } ground)
            return;
        var size = ground.Size * Zoom;
        float top = horizon - Overhang * Zoom;
        Band(painter, ground.Sprite, size, top, Middle * Zoom);
        // From far away there is more meadow than was painted: its lower part goes on, each time turned over.
        var part = ground.Sprite with { Y = ground.Sprite.Y + ground.Sprite.Height * 2 / 3, Height = ground.Sprite.Height / 3 };
        size.Y /= 3;
        bool isTurned = true;
        for (float y = top + size.Y * 3; y < Height; y += size.Y, isTurned = !isTurned)
            Band(painter, part, size, y, Middle * Zoom, isTurned);
    }

    /// <summary>One sky with one sun, however wide the window is: it gives way less and less, and never begins anew.</summary>
    void DrawSky(Painter painter, Picture sky, float horizon)
    {
        var size = sky.Size * MathF.Max(horizon / sky.Size.Y, (Width + SkyRoom) / sky.Size.X);
        float gone = 0.5f + MathF.Atan(Middle / SkyWay) / MathF.PI;
        painter.List.Quad(sky.Sprite, Matrix3x2.CreateTranslation((Width - size.X) * gone, (horizon - size.Y) * SkyCut) * painter.Box, size, Shade);
    }

    void Band(Painter painter, in Sprite sprite, Vector2 size, float y, float middle, bool isTurned = false)
    {
        float x = (Width / 2 - middle) % size.X;
        var turn = isTurned ? Matrix3x2.CreateScale(1, -1, new(0, size.Y / 2)) : Matrix3x2.Identity;
        for (x = x > 0 ? x - size.X : x; x < Width; x += size.X)
            painter.List.Quad(sprite, turn * Matrix3x2.CreateTranslation(x, y) * painter.Box, size, Shade);
    }
}
