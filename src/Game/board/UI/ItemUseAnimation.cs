using System.Numerics;
using Q8206.Definition;
using Stage;

namespace Q8206.World.Sugoroku.UI;

/// <summary>An item that is used rises over the team, flickers and is gone.</summary>
/// <param name="team">Where the team is seen now, on the canvas.</param>
public sealed class ItemUseAnimation(Func<Vector2> team) : Node
{
    const float InitialPosY = 110, TargetPosY = 185, Side = 84;
    const float BeforeAnimationDelay = 0.3f, MovementTime = 0.8f, FlashDelayTime = 0.05f, AfterFlashInterval = 0.25f;
    const int FlashCount = 10;

    Image? _useItem;

    /// <param name="action">Runs when it is gone: now the item does what it is for.</param>
    public void StartAnimation(Picture? icon, Action action)
    {
        _useItem?.Destroy();
        _useItem = Add(new Image { Picture = icon, Size = new(Side), Pivot = new(0.5f), IsActive = false });
        Run(Announce(_useItem, action));
    }

    IEnumerator<Wait> Announce(Image item, Action action)
    {
        yield return Wait.Seconds(BeforeAnimationDelay);
        item.Position = team() - new Vector2(0, InitialPosY);
        item.IsActive = true;
        Director.I.Sound.PlaySe(SeDefine.ItemIconDisplay);
        Tween.MoveY(item, item.Y + InitialPosY - TargetPosY, MovementTime).Ease(Ease.OutExpo);
        yield return Wait.Seconds(MovementTime);
        Director.I.Sound.PlaySe(SeDefine.ItemIconFlashing);
        for (int i = 0; i < FlashCount; i++)
        {
            item.IsActive = !item.IsActive;
            yield return Wait.Seconds(FlashDelayTime);
        }
        yield return Wait.Seconds(AfterFlashInterval);
        item.IsActive = false;
        action();
    }
}
