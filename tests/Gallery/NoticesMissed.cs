/*
 * Shows three missed notices as cards over a plain blue ground, added when the page starts and
 * pictured three times, 12 frames apart, with nothing pressed.
 */
using Q8206;

namespace Gallery;

/// <summary>What fell due while the game was closed, as the title tells it.</summary>
sealed class NoticesMissed : Page
{
    public NoticesMissed() => Add(new Drawn((sketch, box) => sketch.Box(box, 0, new SKColor(0xff3a66b8)))).Fill();

    protected override void OnStart()
    {
        // A fixed time, also handed to the cards, keeps the ages of the notices the same in every
        // run: one hour, twelve minutes, twenty seconds.
        var now = new DateTime(2026, 12, 23, 22, 5, 0);
        Add(new NoticeCards(
        [
            new(NoticeType.OfflineReward, 0, now.AddHours(-1).Ticks, ScriptLocalization.Common.PushNotification_4,
                ScriptLocalization.Common.PushNotification_5),
            new(NoticeType.StaminaMax, 0, now.AddMinutes(-12).Ticks, ScriptLocalization.Common.PushNotification_0,
                ScriptLocalization.Common.PushNotification_1),
            new(NoticeType.OfficeExpand, 2, now.AddSeconds(-20).Ticks, ScriptLocalization.Common.PushNotification_2,
                string.Format(ScriptLocalization.Common.PushNotification_3, Localization.GetText(LocalizeSheet.Office, "Room_Name", 2))),
        ], now));
    }

    public override (int Pictures, int Frames) Motion => (3, 12);
}
