namespace Q8206.Util;

/// <summary>The employees who comment on dialogs, by their ids.</summary>
public enum Host { Rookie = 2, Cable = 4, Law = 7, Guide = 8, Post = 9, Press = 14, Chief = 21 }

/// <summary>A dialog's card with an employee who leans over its upper edge and comments on it.</summary>
public sealed class HostCard : DialogCard
{
    const float Tall = 316;

    /// <summary>Longer lines are broken, since the bubble must not leave the screen.</summary>
    const float MostWords = 352;

    readonly Bubble _bubble;

    /// <param name="bounds">Edges in the parent.</param>
    /// <param name="feet">How far below the card's upper edge the host would stand: small ones stand higher.</param>
    public HostCard(SKRect bounds, string title, Host host, string words, bool close = true, float feet = 136, string motion = "Idle_Front",
        float size = 25) : base(bounds, title, close)
    {
        var place = new Mask { Bounds = new(-100, -300, 320, 39) }; // what a host holds may hang lower, and would stick out beside the card
        place.Add(new ScreenFigure((int)host, motion) { Position = new Vector2(100, feet) - place.Position, Scale = new(Tall / 200) });
        Insert(place, 0);
        _bubble = Add(new Bubble("", BubbleTail.Left, .6f, size: size));
        Words = words;
    }

    /// <summary>What the host says. Without a text there is no bubble.</summary>
    public string Words
    {
        get => _bubble.Label.Text;
        set
        {
            _bubble.IsActive = value != "";
            _bubble.Label.Text = value;
            var room = _bubble.Label.Measure(MostWords);
            float width = room.X + 40, height = room.Y + 26;
            _bubble.Bounds = SKRect.Create(200, -58 - height, width, height);
        }
    }
}
