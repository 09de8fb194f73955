using SkiaSharp;
using Stage;
using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>Those of the staff who have something to say about dialogs, by their number.</summary>
public enum Host { Law = 7, Guide = 8, Post = 9, Intern = 10, Press = 14, Archive = 17, Chief = 21 }

/// <summary>A dialog's card with somebody leaning over its upper edge who comments on it.</summary>
public sealed class HostCard : DialogCard
{
    const float Tall = 316;

    readonly SkeletonGraphic _host;
    readonly Bubble _bubble;

    /// <param name="bounds">Edges in the parent.</param>
    /// <param name="feet">How far below the card's upper edge the host would stand: small ones stand higher.</param>
    public HostCard(SKRect bounds, string title, Host host, string words, bool close = true, float feet = 136, string motion = "Idle_Front", float size = 25) : base(bounds, title, close)
    {
        _host = new SkeletonGraphic { Name = "Host", Position = new(100, feet), Scale = new(Tall / 200), IgnoresPause = true };
        Insert(_host, 0);
        _bubble = Add(new Bubble("", BubbleTail.Left, .6f, size: size));
        Words = words;
        string name = $"WorldPerson{(int)host:000}";
        _ = Director.I.LocalLoad.LoadAsync<SkeletonData>($"Assets/AssetBundle/Character/World/Person/{name}/{name}_SkeletonData.asset", data =>
        {
            if (data is null || IsGone) return;
            _host.Data = data;
            _host.Player!.Play(motion, loop: true);
        });
    }

    /// <summary>What the host says; none for silence.</summary>
    public string Words
    {
        get => _bubble.Label.Text;
        set
        {
            _bubble.IsActive = value != "";
            _bubble.Label.Text = value;
            var room = _bubble.Label.Measure();
            float width = room.X + 40, height = room.Y + 26;
            _bubble.Bounds = SKRect.Create(200, -58 - height, width, height);
        }
    }
}
