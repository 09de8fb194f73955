namespace Q8206.World.UI;

/// <summary>A number of the receipt: it slides in, counts up and swells for joy.</summary>
sealed class ResultCounter : Node
{
    const float Way = 640, SlideTime = 0.5f, SwellTime = 0.1f, Hold = 0.8f, ShakeTime = 0.9f, Largest = 1.4f;
    public const float CountTime = 1.5f;

    readonly MoneyCounter _counter;
    readonly float _place;

    /// <summary>What is heard when it has counted.</summary>
    public Action Ring { private get; init; } = static () => Director.I.Sound.PlaySe(SeDefine.RewardIsUpOnResultScreen);

    public ResultCounter(string format, SKRect box, float size)
    {
        Pivot = new(1, 0.5f);
        Bounds = box;
        var text = Add(new Label("", Lettering.Number with { Size = size, Align = Align.Right }));
        text.Fill();
        _counter = new(this, text, format, Define.MaxMoney);
        _counter.Set(0);
        _place = X;
        Opacity = 0;
    }

    public async Task SlideIn()
    {
        X = _place - Way;
        Tween.Fade(this, 1, SlideTime).Ease(Ease.InSine).Unscaled();
        await Tween.MoveX(this, _place, SlideTime).Ease(Ease.OutExpo).Unscaled().End;
    }

    /// <summary>Ends when the new number is at its largest; it settles by itself.</summary>
    public async Task Count(long from, long to)
    {
        _counter.Count(from, to, CountTime);
        await this.Pause(CountTime);
        Ring();
        Tween.Shake(this, new Vector2(5), ShakeTime, 30).Unscaled();
        await Tween.Scale(this, Largest, SwellTime).Unscaled().End;
        Tween.Scale(this, 1, SwellTime).Ease(Ease.InSine).Delay(Hold).Unscaled();
    }
}
