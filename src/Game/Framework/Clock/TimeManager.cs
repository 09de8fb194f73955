using R3;

namespace Q8206.Util;

/// <summary>
/// The game's clock. It runs on server time: once asked, it counts the real seconds since the answer, so that moving the
/// computer's clock changes nothing. Until the first answer it reads 0, and nothing timed starts, runs out or is shown.
/// It also gives stamina back and counts the bought passes down.
/// </summary>
public sealed class TimeManager : Node
{
    public const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, WeekDayCount = 7;
    const int TimeDifferenceHourUTCAndJapan = 9;

    /// <summary>The hour in Japan with which the server's days begin.</summary>
    const int FirstHour = 3;

    /// <summary>Asks the server for its time, in the background or not. The answer is 0 when it cannot be read, and null when none came.</summary>
    public static Func<bool, Task<long?>> AskServer { get; set; } = static _ => Task.FromResult<long?>(null);

    readonly TaskCompletionSource _known = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly ReactiveProperty<long> _staminaRecovery = new();
    readonly PassCountdown _staminaSkip, _videoSkip;
    long _countTimer, _differenceTime, _baseTime, _staminaTime;

    public TimeManager()
    {
        _staminaSkip = new(this, Define.StaminaSkipTime, DataStore.User.GetStaminaSkipTime, static isOn =>
        {
            var common = Director.I.Common;
            if (!isOn)
                common.SetStamina(DataStore.User.GetStamina(), false);
            common.IsSkipStamina = isOn;
        });
        _videoSkip = new(this, Define.VideoSkipTime, DataStore.User.GetVideoSkipTime, static isOn => Director.I.Common.IsSkipVideo = isOn);
    }

    /// <summary>Ends when the server's time is known.</summary>
    public Task Known => _known.Task;

    public bool IsInitTime => Known.IsCompleted;

    /// <summary>When a video refilled the stamina last.</summary>
    public long LastRecoveryStaminaTime => DataStore.User.GetStaminaVideoTime();

    /// <summary>When the passes that run have begun; 0 without one.</summary>
    public long LastStaminaSkipTime => _staminaSkip.Start;
    public long LastVideoSkipTime => _videoSkip.Start;

    /// <summary>Seconds until the next point of stamina; 0 while it is full.</summary>
    public ReadOnlyReactiveProperty<long> ChangeStaminaRecoveryTime => _staminaRecovery;

    /// <summary>Seconds until it is full; 0 when it is.</summary>
    public long SecondsToFull
    {
        get
        {
            int missing = Director.I.Common.MaxStamina - Director.I.Common.Stamina;
            // If the bar was full until now, the first interval has just begun, and the clock has not counted it yet.
            long next = _staminaRecovery.Value is > 0 and var left ? left : Define.StaminaRecoverySecond;
            return missing <= 0 ? 0 : next + Define.StaminaRecoverySecond * (missing - 1);
        }
    }

    /// <summary>Seconds left of the pass; 0 while none runs.</summary>
    public ReadOnlyReactiveProperty<long> RemainingTimeStaminaSkip => _staminaSkip.Remaining;
    public ReadOnlyReactiveProperty<long> RemainingTimeVideoSkip => _videoSkip.Remaining;

    public void Init() => UpdateServerTime(isBackGround: true).Forget();

    /// <summary>False when no answer came. One that cannot be read leaves the clock as it is.</summary>
    public async Task<bool> UpdateServerTime(bool isBackGround)
    {
        long? time = await AskServer(isBackGround);
        if (time > 0)
            Synchronise(time.Value);
        return time != null;
    }

    /// <summary>Goes on from a time that the server has just told.</summary>
    public void Synchronise(long serverTime)
    {
        _baseTime = serverTime;
        _differenceTime = _countTimer = (long)Time.Real;
        _known.TrySetResult();
        Beginnings.Mend(serverTime);
        _staminaTime = DataStore.User.GetStaminaTime();
        RecoverStamina();
    }

    /// <summary>Writes hours, minutes and seconds into a text.</summary>
    public static string Write(string format, long seconds) =>
        string.Format(format, seconds / Hour, seconds % Hour / Minute, seconds % Minute);

    /// <summary>Unix seconds of the server; 0 while they are not known.</summary>
    public long GetNowTime() => IsInitTime ? _baseTime + _countTimer - _differenceTime : 0;

    /// <summary>The same as a clock in Japan shows it.</summary>
    public long GetNowLocalTime() => IsInitTime ? GetNowTime() + TimeDifferenceHourUTCAndJapan * Hour : 0;

    /// <summary>The number of the server's day.</summary>
    public long Today => (GetNowLocalTime() - FirstHour * Hour) / Day;

    public void StartStaminaSkipTime() => _staminaSkip.Run();
    public void StartVideoSkipTime() => _videoSkip.Run();
    public void StopStaminaSkipTime() => _staminaSkip.Stop();
    public void StopVideoSkipTime() => _videoSkip.Stop();

    /// <summary>
    /// Stores the time at which the wait for the next point began. This has to happen whenever stamina is stored: otherwise the time for which the
    /// bar was full would count at the next start, and points that were just spent would come back at once. While the server's time is unknown, a
    /// time in the far future is stored, which <see cref="Beginnings"/> later sets to the present.
    /// </summary>
    public void SaveStaminaTime() => DataStore.User.SetStaminaTime(IsInitTime ? _staminaTime : long.MaxValue);

    protected override void OnUpdate()
    {
        if (!IsInitTime)
            return;
        _countTimer = (long)Time.Real;
        RecoverStamina();
    }

    void RecoverStamina()
    {
        var common = Director.I.Common;
        // Stamina only grows after the login. While the title is open nothing may be stored, as the company may be played on another computer.
        if (!common.IsLogin)
            return;
        long now = GetNowTime(), full = common.MaxStamina;
        if (common.Stamina >= full)
        {
            _staminaTime = now;
            _staminaRecovery.Value = 0;
            return;
        }
        long elapsed = now - _staminaTime;
        long points = Math.Min(elapsed / Define.StaminaRecoverySecond, full);
        long remainder = (elapsed - points * Define.StaminaRecoverySecond) % Define.StaminaRecoverySecond;
        int gain = (int)Math.Min(points, full - common.Stamina);
        bool isFull = common.Stamina + gain == full;
        _staminaRecovery.Value = isFull ? 0 : Define.StaminaRecoverySecond - remainder;
        if (gain == 0)
            return;
        _staminaTime = isFull ? now : now - remainder;
        common.AddStamina(gain, true);
    }
}
