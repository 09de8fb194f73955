namespace Q8206.OfficeTop;

/// <summary>A room as it stands: what may be done with it, and how long its builders still need. It is read anew after every change.</summary>
/// <param name="OpenTime">When the running step began; whatever shortens the step moves it back.</param>
/// <param name="VideoCount">Videos that have shortened the running step.</param>
public sealed record Room(MasterOfficeData Master, FloorState State, int Level, long OpenTime, int VideoCount)
{
    public int Id => Master.Id;
    public string Name => Localization.GetText(LocalizeSheet.Office, "Room_Name", Id) ?? "";

    public bool IsTop => Level >= Master.FloorList.Count;

    /// <summary>What the next level costs and brings, or the running step will bring.</summary>
    public MasterOpenFloorData NextStep => Master.FloorList[Math.Clamp(Level, 0, Master.FloorList.Count - 1)];
    public MasterOpenFloorData CurrentStep => Master.FloorList[Math.Clamp(Level - 1, 0, Master.FloorList.Count - 1)];

    public long RequiredTime => NextStep.OpenTime * TimeManager.Minute;

    /// <summary>Seconds until the builders leave; null while nobody knows the time.</summary>
    public long? Left => Director.I.Time.IsInitTime ? Math.Max(0, OpenTime + RequiredTime - Director.I.Time.GetNowTime()) : null;

    public bool IsBuilding => State is FloorState.Progress && Left is not 0;

    /// <summary>People work there, also while it is being improved.</summary>
    public bool IsInUse => State is FloorState.Open or FloorState.Progress;

    /// <summary>The builders have left, and the player may look.</summary>
    public bool IsFinished => State is FloorState.Progress && Left is 0;

    public bool TakesVideo => IsBuilding && Left is not null && VideoCount < Define.ExpandOfficeShortenCount;

    /// <summary>Seals for sending the builders home now: three for two full minutes.</summary>
    public long SealPrice => (Left ?? 0) / TimeManager.Minute * 3 / 2;

    /// <summary>Minutes and seconds, and hours before them where there are any.</summary>
    public static string Clock(long seconds) => seconds >= TimeManager.Hour
        ? TimeManager.Write(ScriptLocalization.Common.Header_StaminaInfinity_1, seconds)
        : string.Format(ScriptLocalization.Office.Room_ButtonOpening, seconds / TimeManager.Minute, seconds % TimeManager.Minute);

    /// <summary>How long builders take, in words.</summary>
    public static string Duration(long minutes) => minutes >= 60
        ? string.Format(ScreenWord.Home.HoursMinutes, minutes / 60, minutes % 60)
        : string.Format(ScriptLocalization.Office.Room_OpenTimeMinutes, minutes);

    public OfficePattern Pattern => Level >= Master.GorgeousLevel ? OfficePattern.Gorgeous
        : Level >= Master.NormalLevel ? OfficePattern.Normal : OfficePattern.Cheap;
}
