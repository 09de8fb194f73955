namespace Q8206.World.Battle.UI;

/// <summary>What the chief, or Norma, has to say about a fight, at the left edge: bosses stand in the middle.</summary>
public sealed class SpeechBubble : Node
{
    const float Delay = 1, Growing = 0.5f, Staying = 5, Shrinking = 0.3f;

    /// <summary>Below the header, one gauge, and two gauges.</summary>
    static readonly float[] Tops = [96, 175, 195];

    /// <param name="bosses">How many gauges lie above it.</param>
    public SpeechBubble(BattleCommentTalker talker, string text, int bosses)
    {
        Name = "SpeechBubble";
        Pivot = new(0.1f, 0.5f);
        (Size, Scale) = (new(456, 96), default);
        Position = new(15 + 0.1f * Width, Tops[Math.Min(bosses, 2)] + Height / 2);
        var bubble = Add(new Bubble(text, BubbleTail.Left, .5f, size: 26));
        bubble.Bounds = new(103, 0, 456, 92);
        string face = talker is BattleCommentTalker.Devil ? "norma" : $"employee{Define.SectionChiefCharacterId}-happy";
        Add(new Image($"ui/stamp/{face}") { Bounds = new(0, -1, 82, 95) });
    }

    public void Speak() => Tween.Sequence(this)
        .Append(Tween.Scale(this, 1, Growing).Ease(Ease.OutBounce).Delay(Delay))
        .Append(Tween.Scale(this, 0, Shrinking).Ease(Ease.InExpo).Delay(Staying))
        .OnComplete(Destroy);
}
