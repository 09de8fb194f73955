using Q8206.Network;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>Shows the company that an outside account is linked to already, and asks what to do.</summary>
sealed class AccountOverwrideDialog : DialogBase
{
    /// <summary>The player's answer. If the dialog is closed in any other way, it is no.</summary>
    public bool IsOk { get; private set; }

    /// <param name="isLinking">Whether the account is to be linked to this device's company instead. Otherwise the other company is to come to this
    /// device.</param>
    public AccountOverwrideDialog(ExternalUserData user, bool isLinking)
        : base(new HostCard(new(40, 350, 600, (WarningOf(isLinking) != "" ? 904 : 880) + RoomForSave(user, isLinking)), Texts.TransferData_24,
            Host.Law, SaveChange.HasCompany ? Texts.ModelChange_8 : ScreenWord.Title.NothingToOverwrite, close: false))
    {
        float more = RoomForSave(user, isLinking);
        string warning = WarningOf(isLinking);
        bool isWarned = warning != "";
        var centred = Lettering.Body with { Align = Align.Centre };
        Card.Write(Texts.TransferData_25, new SKRect(32, 60, 528, 140), centred with { LineHeight = 1.4f });
        var company = Card.Add(
            new Drawn(static (sketch, box) => sketch.Piece(box, 10, 3, Palette.Paper, shade: 4, drop: 3)) { Bounds = new(56, 150, 504, 290 + more) });
        company.Write(user.NickName, new SKRect(24, 12, 436, 60), new(30, FontWeight.Black) { Wraps = false });
        company.Write(string.Format(Texts.Display_UserId, Define.GetFormattedId(user.Id)), new SKRect(24, 60, 436, 96),
            Lettering.Number with { Size = 24 });
        WriteTime(Texts.TransferData_29, user.LastLoginTime, 96);
        if (more > 0)
            WriteTime(ScreenWord.Title.Saved, user.SaveTime, 96 + more);
        Card.Write(isLinking ? Texts.TransferData_30 : Texts.TransferData_26, new SKRect(32, 304 + more, 528, (isWarned ? 374 : 386) + more),
            centred with { Size = isWarned ? 26 : 28, Weight = FontWeight.Black, LineHeight = 1.25f });
        Card.Write(warning, new SKRect(32, 376 + more, 528, 410 + more), centred with { Size = 21, Colour = Palette.Red });
        float top = (isWarned ? 424 : 400) + more;
        AddAnswer(new LabelButton(Texts.Button_Cancel) { Name = "No", Bounds = new(32, top, 268, top + 90) }, false);
        AddAnswer(new StampButton(Texts.Button_Ok) { Name = "Yes", Bounds = new(292, top, 528, top + 90) }, true);

        void WriteTime(string what, long time, float y) =>
            company.Write($"{what}　{TimeBefore(Director.I.Time.GetNowTime() - time)}", new SKRect(24, y, 436, y + 36),
                Lettering.Body with { Size = 22, Colour = Palette.Char, Wraps = false });
    }

    /// <summary>What a yes costs; empty when it costs nothing.</summary>
    static string WarningOf(bool isLinking) =>
        isLinking ? ScreenWord.Title.LosesSignIn : SaveChange.HasCompany ? Texts.ModelChange_12 : "";

    /// <summary>The room for the time of the last backup. The player should know how old the save is that this device will receive.</summary>
    static float RoomForSave(ExternalUserData user, bool isLinking) => !isLinking && user.SaveTime > 0 ? 36 : 0;

    void AddAnswer(CommonButton button, bool isOk) => Card.Add(button).SetClick(() =>
    {
        IsOk = isOk;
        CloseDialog();
    });

    /// <summary>In days, hours, minutes or seconds. Less than 0, which a wrong clock can lead to, is written as 0.</summary>
    public static string TimeBefore(long seconds) => seconds switch
    {
        > TimeManager.Day => string.Format(Texts.Time_DayBefore, seconds / TimeManager.Day),
        > TimeManager.Hour => string.Format(Texts.Time_HourBefore, seconds / TimeManager.Hour),
        > TimeManager.Minute => string.Format(Texts.Time_MinuteBefore, seconds / TimeManager.Minute),
        _ => string.Format(Texts.Time_SecondBefore, Math.Max(0, seconds)),
    };
}
