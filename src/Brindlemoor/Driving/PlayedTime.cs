namespace Brindlemoor.Driving;

/// <summary>
/// The time of day in a played script: it begins on the same morning each time and goes on with the game's own clock, also after the
/// script had the game killed.
/// </summary>
sealed class PlayedTime(string folder) : TimeProvider
{
    static readonly DateTimeOffset Morning = new(2026, 4, 6, 9, 0, 0, TimeSpan.FromHours(9));

    readonly string _file = Path.Combine(folder, "drive-time");
    readonly double _before = File.Exists(Path.Combine(folder, "drive-time"))
        ? double.Parse(File.ReadAllText(Path.Combine(folder, "drive-time"))) : 0;

    double Seconds => _before + Time.UnscaledNow;

    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("Brindlemoor", Morning.Offset, null, null);

    public override DateTimeOffset GetUtcNow() => Morning.AddSeconds(Seconds).ToUniversalTime();

    public void Keep() => File.WriteAllText(_file, $"{Seconds}");
}
