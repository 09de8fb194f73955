/*
 * Draws one skill effect of a fight. Place copies visibility, depth and position from the effect
 * to this node; OnDraw then paints around that position, either the effect's skeleton or a single
 * picture, still or chosen from a clip by state and time.
 */
using System.Numerics;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.World.Battle;

/// <summary>Shows what a skill has put on the field, as it is in the fight.</summary>
sealed class EffectView(BattleField field, SkillEffect effect) : Node
{
    /// <summary>Beyond all lanes.</summary>
    const int Before = 1_000_000;

    /// <summary>Effects are drawn for people who are so high.</summary>
    const float PictureUnits = 60;

    readonly SkillSpriteAnimationClips? _clips = Define.GetSkillEffectFormat(effect.Name) is SkillEffectFormat.SpriteAnimation
        ? DataStore.Resource.GetBattleSkillSpriteAnimationClip(effect.Name) : null;
    readonly Picture? _sprite = Define.GetSkillEffectFormat(effect.Name) is SkillEffectFormat.Sprite
        ? DataStore.Resource.GetBattleSkillSprite(effect.Name) : null;

    public void Place()
    {
        IsActive = effect.IsShown;
        SortOrder = effect.IsBehind ? -Before : Before;
        // An effect that follows a unit is shifted by the gap between the unit's view and its
        // place in the fight: a view 0.2 further right moves the effect by 0.2.
        Position = effect.Place.Translation + (effect.Follows is { } unit ? field.ViewOf(unit).Position - unit.Position : default);
    }

    protected override void OnDraw(Painter painter)
    {
        // Position already holds the translation, so only turn and scale are kept here.
        var place = effect.Place with { Translation = default } * Matrix3x2.CreateScale(1, -1) * painter.Box;
        if (effect.Figure is { } figure)
        {
            figure.Skeleton.Draw(painter.List, place, Rgba.White);
            return;
        }
        var picture = _sprite;
        // Past its end a clip holds its last picture: with 4 pictures the index stays at 3.
        if (_clips?.Clips[(int)effect.State].Sprites is { Length: > 0 } clip)
            picture = clip[Math.Min((int)(effect.Time / SpriteAnimation.FrameRate), clip.Length - 1)];
        if (picture is null)
            return;
        var size = picture.Size / PictureUnits;
        // Flips the picture upright and centres it: a width of 120 becomes 2 units, from -1 to 1.
        picture.Draw(painter.List, Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(-size.X / 2, size.Y / 2) * place, size, Rgba.White);
    }
}
