/*
 * Lays out one card per missed notice in a scrolling list and lets them slide in from the right.
 * Each card leaves by a tap or when the reading time is over, both through Leave, and the last one
 * to go destroys the whole node. The list must therefore not be empty, which TellMissed checks
 * before it creates one.
 */
namespace Q8206.Util;

/// <summary>
/// Notices that were due while the game was closed, as cards over the title. A card disappears when it is tapped, or after some time.
/// </summary>
public sealed class NoticeCards : Node
{
    /// <summary>
    /// Distance is the height of a card plus a gap of 18. Room holds exactly three cards, 3 × 154 =
    /// 462, and further ones are reached by scrolling.
    /// </summary>
    const float Top = 486, Room = 462, CardHeight = 136, Distance = 154, SecondsToRead = 10;

    static readonly TextStyle
        Title = new(26, FontWeight.Black) { VAlign = VAlign.Middle, MinSize = 18, Wraps = false },
        Line = new(23) { Colour = Palette.Char, VAlign = VAlign.Middle, MinSize = 16, Wraps = false },
        Ago = new(20) { Colour = Palette.Stone, Align = Align.Right, VAlign = VAlign.Middle, Wraps = false };

    readonly ScrollView _view;

    /// <param name="now">The present time by the computer's own clock, which the notices use as well.</param>
    public NoticeCards(IReadOnlyList<LocalNotificationData> notices, DateTime now)
    {
        Size = Canvas.Least;
        Anchor = Pivot = new(.5f);
        // The view is only as high as its cards need: two take 308, while five get 462 with a
        // content of 770 to scroll.
        _view = Add(new ScrollView { Bounds = SKRect.Create(0, Top, Width, MathF.Min(Room, notices.Count * Distance)) });
        _view.Content.Size = new(Width, notices.Count * Distance);
        // The notices come oldest first, so reversing them puts the latest at the top.
        foreach (var (place, notice) in notices.Reverse().Index())
        {
            var card = _view.Content.Add(Card(notice, now));
            card.Position = new(24, place * Distance);
            card.Tapped += () => Leave(card, 0);
        }
    }

    protected override void OnStart()
    {
        foreach (var (place, card) in _view.Content.Children.Index())
        {
            // Each card starts one width to the right of its place and returns to 24. The delay
            // staggers them: the third starts after 0.24 seconds.
            card.X += Width;
            Tween.MoveX(card, 24, 0.35f).Delay(place * 0.12f).Ease(Ease.OutBack, 0.8f);
        }
        After(SecondsToRead, () =>
        {
            // Leave destroys a card only when its movement is complete, so the children are not
            // removed while this loop goes through them.
            foreach (var (place, card) in _view.Content.Children.Index())
                Leave(card, place * 0.08f);
        });
    }

    void Leave(Node card, float delay) => Tween.MoveX(card, Width + 20, 0.25f).Delay(delay).Ease(Ease.InQuad).OnComplete(() =>
    {
        card.Destroy();
        if (_view.Content.Children.Count == 0)
            Destroy();
    });

    static TouchArea Card(LocalNotificationData notice, DateTime now)
    {
        var card = new TouchArea { Size = new(592, CardHeight) };
        card.Add(new Drawn(static (sketch, r) =>
        {
            sketch.Box(r, 30, Palette.Card.WithAlpha(238));
            sketch.Box(new(20, 18, 120, 118), 22, Palette.Tint(Palette.Green, .4f));
        })).Fill();
        // An employee who fits the subject tells it.
        string teller = notice.Id switch { NoticeType.OfficeExpand => "employee6", NoticeType.OfflineReward => "employee13", _ => "employee1" };
        card.Add(new Image($"ui/head/{teller}-happy") { Bounds = new(22, 20, 118, 116) });
        card.Add(new Drawn(static (sketch, r) => sketch.Box(r, 18, Palette.Red)) { Bounds = new(96, 94, 132, 130) });
        card.Add(new Image("ui/icon/seal") { Bounds = new(101, 98, 127, 124), Flash = 1 });
        card.Write(notice.Title, new SKRect(142, 20, 476, 66), Title);
        // Both times are local times by the computer's clock, so their difference is the time
        // since the notice was due.
        card.Write(Since(now - new DateTime(notice.Ticks)), new SKRect(470, 26, 570, 62), Ago);
        card.Write(notice.Message, new SKRect(142, 66, 572, 114), Line);
        return card;
    }

    /// <summary>
    /// The largest unit that fits wins, so the order of the cases matters, and the rest is cut off:
    /// 26 hours give 1 day, 90 minutes give 1 hour. A negative span reaches the last case and shows
    /// 0 seconds.
    /// </summary>
    static string Since(TimeSpan past) => past switch
    {
        { TotalDays: >= 1 } => string.Format(ScriptLocalization.Common.Time_DayBefore, past.Days),
        { TotalHours: >= 1 } => string.Format(ScriptLocalization.Common.Time_HourBefore, past.Hours),
        { TotalMinutes: >= 1 } => string.Format(ScriptLocalization.Common.Time_MinuteBefore, past.Minutes),
        _ => string.Format(ScriptLocalization.Common.Time_SecondBefore, Math.Max(0, past.Seconds)),
    };
}
