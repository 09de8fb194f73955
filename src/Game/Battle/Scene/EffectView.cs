namespace Q8206.World.Battle;

/// <summary>Shows what a skill has put on the field, as it is in the fight.</summary>
sealed class EffectView(BattleField field, SkillEffect effect) : Node
{
    /// <summary>Of one that is as long as it is high.</summary>
    const float TextureLength = 2;

    const float TrailWidth = 0.09f;

    /// <summary>
    /// An effect that stays with somebody for a while becomes so small once it has appeared. On helpers it is small from the beginning and then
    /// hidden, since they are many.
    /// </summary>
    const float Worn = 0.45f;

    readonly SkillSpriteAnimationClips? _clips = Define.GetSkillEffectFormat(effect.Name) is SkillEffectFormat.SpriteAnimation
        ? DataStore.Resource.GetBattleSkillSpriteAnimationClip(effect.Name) : null;
    readonly Picture? _sprite = Define.GetSkillEffectFormat(effect.Name) is SkillEffectFormat.Sprite
        ? DataStore.Resource.GetBattleSkillSprite(effect.Name) : null;

    readonly ITexture? _texture = Define.GetSkillEffectFormat(effect.Name) is SkillEffectFormat.Texture
        ? DataStore.Resource.GetBattleSkillTexture(effect.Name) : null;

    /// <summary>Where it has been in the last frames, round and round.</summary>
    readonly Vector2[] _way = new Vector2[36];
    int _flown;

    /// <summary>Where one comes down that hits everybody, and whether it has.</summary>
    float _target;
    bool _isDown;

    bool _isWorn;
    Vector2? _seenAt;

    /// <summary>The same effect is used anew.</summary>
    /// <param name="seenAt">Where the player has put it; otherwise it is seen where the fight has it.</param>
    public void Begin(Vector2? seenAt) => (_flown, _isDown, _isWorn, _seenAt) = (0, false, false, seenAt);

    public void Place()
    {
        if (effect.LeavesTrail)
            _way[_flown++ % _way.Length] = effect.Position;
        var wearer = effect.Beside is { } unit ? field.ViewOf(unit) : null;
        bool isHelpers = effect.Follows is not null && wearer!.IsHelper, isOn = effect is { Users: > 0, State: SkillEffectState.Idle };
        _isWorn |= isHelpers || isOn;
        IsActive = effect.IsShown && !(isHelpers && isOn);
        // What somebody wears is seen as far in front as he is.
        SortOrder = effect.IsBehind ? Row.Ground : wearer?.SortOrder + 1 ?? Row.Skills;
        // It comes down where the foes are at that moment.
        if (effect.IsForAll && !_isDown)
            (_target, _isDown) = (field.Target, effect.Area.IsOn);
        Position = _seenAt ?? (effect.IsForAll ? new(_target, effect.Position.Y)
            : effect.Place.Translation + (wearer is null ? default : wearer.Position - wearer.Unit.Position));
    }

    protected override void OnDraw(Painter painter)
    {
        if (effect.LeavesTrail)
            DrawTrail(painter);
        var place = effect.Place with { Translation = default } * Matrix3x2.CreateScale(1, -1) * painter.Box;
        if (_isWorn)
            place = Matrix3x2.CreateScale(Worn) * place;
        if (effect.Figure is { } figure)
        {
            figure.Skeleton.Draw(painter.List, place, Rgba.White);
            return;
        }
        if (_texture is not null)
        {
            DrawBand(painter, place, _texture);
            return;
        }
        if ((_clips?.At(effect.State, effect.Time) ?? _sprite) is not { } picture)
            return;
        var size = picture.Size / EffectLook.PictureUnits;
        picture.Draw(painter.List, Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(-size.X / 2, size.Y / 2) * place, size,
            _clips is { IsUseAdditive: true } ? Rgba.White with { A = 0 } : Rgba.White);
    }

    /// <summary>White dashes, paler the longer ago. They lie where they were made.</summary>
    void DrawTrail(Painter painter)
    {
        const int Dash = 4;
        for (int ago = Math.Min(_flown, _way.Length) - 1; ago > 0; ago--)
        {
            int at = _flown - 1 - ago;
            var (from, to) = (_way[at % _way.Length] * field.Unit, _way[(at + 1) % _way.Length] * field.Unit);
            if (at / Dash % 2 == 0 || from == to)
                continue;
            var way = to - from;
            var place = Matrix3x2.CreateTranslation(0, -TrailWidth / 2) * Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X))
                * Matrix3x2.CreateTranslation(from - effect.Position * field.Unit) * Matrix3x2.CreateScale(1, -1);
            painter.Fill(place, new(way.Length(), TrailWidth), Rgba.Of(1, 1, 1, 0.9f * (_way.Length - ago) / _way.Length));
        }
    }

    /// <summary>The texture runs along the band, again and again.</summary>
    void DrawBand(Painter painter, in Matrix3x2 place, ITexture texture)
    {
        var (length, width, colour, speed) = effect.Band;
        length *= field.Unit.X;
        float tile = TextureLength * texture.Width / texture.Height;
        // What of the texture has already gone by where the band begins.
        float gone = tile - speed * effect.Time % 1 * tile;
        for (float x = 0; x < length;)
        {
            float part = Math.Min(tile - gone, length - x);
            int from = (int)(gone / tile * texture.Width), texels = Math.Max((int)(part / tile * texture.Width), 1);
            painter.List.Quad(new(texture, from, 0, texels, texture.Height), Matrix3x2.CreateTranslation(x, -width / 2) * place, new(part, width),
                colour);
            x += Math.Max(part, 0.01f);
            gone = 0;
        }
    }
}
