namespace Q8206.World.Sugoroku.UI;

/// <summary>An item that is used rises over the team in a light of its own, flickers and is gone.</summary>
/// <param name="team">Where the team is seen now, on the canvas.</param>
public sealed class ItemUseAnimation(Func<Vector2> team) : Node
{
    const float InitialPosY = 110, TargetPosY = 185, Side = 84, Light = 62;
    const float BeforeAnimationDelay = 0.3f, MovementTime = 0.8f, FlashDelayTime = 0.05f, AfterFlashInterval = 0.25f;
    const int FlashCount = 10;

    /// <summary>Where sparkles stand around the item, and how large they are.</summary>
    static readonly (float X, float Y, float Size)[] Sparkles = [(-68, -34, 15), (64, -46, 18), (56, 40, 12), (-58, 48, 13)];

    Node? _useItem;

    /// <summary>Ends when it is gone: now the item does what it is for.</summary>
    public Task StartAnimation(Picture? icon)
    {
        _useItem?.Destroy();
        _useItem = Add(new Node { IsActive = false });
        return Run(Announce(_useItem, icon)).End;
    }

    IEnumerator<Wait> Announce(Node item, Picture? icon)
    {
        yield return Wait.Seconds(BeforeAnimationDelay);
        item.Position = team() - new Vector2(0, InitialPosY);
        item.IsActive = true;
        var light = item.Add(new Drawn(static (sketch, _) => sketch.Fill($"O0 0 {Light}", Palette.Card.WithAlpha(150))) { Scale = default });
        foreach (var (i, (x, y, radius)) in Sparkles.Index())
            light.Add(new Sparkle(x, y, radius, i));
        var thing = item.Add(new Image { Picture = icon, Size = new(Side), Pivot = new(0.5f) });
        Director.I.Sound.PlaySe(SeDefine.ItemIconDisplay);
        Tween.MoveY(item, item.Y + InitialPosY - TargetPosY, MovementTime).Ease(Ease.OutExpo);
        Tween.Scale(light, 1, MovementTime / 2).Ease(Ease.OutBack);
        yield return Wait.Seconds(MovementTime);
        Director.I.Sound.PlaySe(SeDefine.ItemIconFlashing);
        Tween.Scale(light, 1.5f, FlashCount * FlashDelayTime).Ease(Ease.OutQuad);
        Tween.Fade(light, 0, FlashCount * FlashDelayTime);
        for (int i = 0; i < FlashCount; i++)
        {
            thing.IsActive = !thing.IsActive;
            yield return Wait.Seconds(FlashDelayTime);
        }
        yield return Wait.Seconds(AfterFlashInterval);
        item.IsActive = false;
    }
}
