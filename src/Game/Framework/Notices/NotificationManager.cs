using System.Text.Json;
using System.Text.Json.Nodes;

namespace Q8206.Util;

/// <summary>
/// Tells the player of three moments while the game is not being played: stamina is full, a room is finished, the side
/// income's bag is full. Notices are shown while another window is in front; what falls due during play is passed over, and
/// what fell due while the game was closed is told once, by the next start.
/// </summary>
public sealed class NotificationManager : Node
{
    const string LocalNotificationSaveKey = "local_notification_save_key";
    const int IdsOfType = 1000;

    /// <summary>Notices that are due so soon after the start of the game are not needed.</summary>
    static readonly TimeSpan Soon = TimeSpan.FromSeconds(10);

    static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web);

    readonly Dictionary<int, LocalNotificationData> _schedule = [];
    bool _needSave;

    public IReadOnlyDictionary<int, LocalNotificationData> Schedule => _schedule;

    /// <summary>Notices that were due between the last run and this one, oldest first, until they have been shown.</summary>
    public IReadOnlyList<LocalNotificationData> Missed { get; private set; } = [];

    static DateTime Now => In(0);

    /// <summary>The local time in so many seconds, also if summer time begins or ends before that.</summary>
    static DateTime In(long seconds) =>
        TimeZoneInfo.ConvertTime(Stage.Time.Calendar.GetUtcNow().AddSeconds(seconds), Stage.Time.Calendar.LocalTimeZone).DateTime;

    public static int GetScheduleId(NoticeType type, int index) => (int)type * IdsOfType + index;

    protected override void OnEnable()
    {
        Engine.Current.FocusChanged += OnFocusChanged;
        Engine.Current.Closing += Save;
        Run(Watch());
    }

    protected override void OnDisable()
    {
        Engine.Current.FocusChanged -= OnFocusChanged;
        Engine.Current.Closing -= Save;
    }

    void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            Save();
    }

    IEnumerator<Wait> Watch()
    {
        for (; ; )
        {
            yield return Wait.UnscaledSeconds(1);
            if (_schedule.Count > 0)
                Deliver();
        }
    }

    void Deliver()
    {
        long now = Now.Ticks;
        foreach (var (id, notice) in _schedule)
        {
            if (notice.Ticks > now || notice.IsUntold)
                continue;
            bool isAway = !Engine.Current.HasFocus;
            if (isAway && !Engine.Current.Desktop.Notify(notice.Title, notice.Message))
            {
                _schedule[id] = notice with { IsUntold = true };
                continue;
            }
            _schedule.Remove(id);
            _needSave = true;
            if (isAway)
                Save(); // otherwise the next start would show it again
        }
    }

    /// <summary>No permission is needed here.</summary>
    public Task InitializeAsync()
    {
        ReScheduleNotifications();
        return Task.CompletedTask;
    }

    /// <summary>Schedules the stored notices of the last run again.</summary>
    public void ReScheduleNotifications()
    {
        DeleteAllNotification();
        var now = Now;
        List<LocalNotificationData> missed = [];
        foreach (var notice in Read(Engine.Current.Preferences.Get(LocalNotificationSaveKey, "[]")))
            if (notice.Ticks > (now + Soon).Ticks)
                _schedule[GetScheduleId(notice.Id, notice.Index)] = notice;
            else if (notice.Ticks <= now.Ticks)
                missed.Add(notice);
        Missed = [.. missed.OrderBy(notice => notice.Ticks)];
        Save();
    }

    /// <summary>Shows the notices that the player has missed, on top of a scene, once.</summary>
    public void TellMissed(Node scene)
    {
        if (Missed.Count > 0)
            scene.Add(new NoticeCards(Missed, Now));
        Missed = [];
    }

    /// <summary>Reads the stored list of texts, each of which is a notice. Invalid ones are ignored.</summary>
    static IEnumerable<LocalNotificationData> Read(string stored)
    {
        JsonNode? list;
        try
        {
            list = JsonNode.Parse(stored);
        }
        catch (JsonException)
        {
            yield break;
        }
        foreach (var element in list as JsonArray ?? [])
            if (ReadOne(element) is { Title: not null, Message: not null } notice && notice.Id != NoticeType.None && Enum.IsDefined(notice.Id))
                yield return notice;
    }

    static LocalNotificationData? ReadOne(JsonNode? element)
    {
        if (element is not JsonValue value || !value.TryGetValue(out string? text))
            return null;
        try
        {
            return JsonSerializer.Deserialize<LocalNotificationData>(text, Form);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    void Save()
    {
        if (!_needSave)
            return;
        _needSave = false;
        var preferences = Engine.Current.Preferences;
        preferences.Set(LocalNotificationSaveKey,
            JsonSerializer.Serialize(_schedule.Values.Select(notice => JsonSerializer.Serialize(notice, Form))));
        preferences.SaveIfPossible();
    }

    /// <summary>
    /// Schedules a notice in so many seconds. It replaces the one with the same type and index. Does nothing while the server's time is unknown.
    /// </summary>
    public void AddLocalNotification(NoticeType type, string title, string message, long second) =>
        AddLocalNotification(type, 0, title, message, second);

    /// <inheritdoc cref="AddLocalNotification(NoticeType, string, string, long)"/>
    public void AddLocalNotification(NoticeType type, int index, string title, string message, long second)
    {
        if (second > 0 && Director.I.Time.IsInitTime)
            AddLocalNotification(type, index, title, message, In(second));
    }

    public void AddLocalNotification(NoticeType type, int index, string title, string message, DateTime fireTime)
    {
        _schedule[GetScheduleId(type, index)] = new(type, index, fireTime.Ticks, title, message);
        _needSave = true;
    }

    public void DeleteTypeLocalNotification(NoticeType type, int index) => _needSave |= _schedule.Remove(GetScheduleId(type, index));

    public void DeleteTypeLocalNotification(NoticeType type)
    {
        foreach (var (id, notice) in _schedule)
            if (notice.Id == type)
                _needSave |= _schedule.Remove(id);
    }

    public void DeleteAllNotification()
    {
        _schedule.Clear();
        _needSave = true;
    }

    void Push(NoticeType type, int index, long second)
    {
        var (title, message) = TextsOf(type, index);
        AddLocalNotification(type, index, title, message, second);
    }

    static (string Title, string Message) TextsOf(NoticeType type, int index) => type switch
    {
        NoticeType.StaminaMax => (ScriptLocalization.Common.PushNotification_0, ScriptLocalization.Common.PushNotification_1),
        NoticeType.OfficeExpand => (ScriptLocalization.Common.PushNotification_2,
            string.Format(ScriptLocalization.Common.PushNotification_3, Localization.GetText(LocalizeSheet.Office, "Room_Name", index))),
        _ => (ScriptLocalization.Common.PushNotification_4, ScriptLocalization.Common.PushNotification_5),
    };

    /// <summary>Writes what is still to come in the language that the player reads now.</summary>
    public void Translate()
    {
        foreach (var (id, notice) in _schedule)
        {
            var (title, message) = TextsOf(notice.Id, notice.Index);
            _schedule[id] = notice with { Title = title, Message = message };
            _needSave = true;
        }
    }

    /// <summary>Schedules the notice that stamina is full, unless it is full already or a pass makes it endless.</summary>
    public void PushStaminaMax()
    {
        var common = Director.I.Common;
        if (common.Stamina >= common.MaxStamina || common.IsSkipStamina || !DataStore.User.GetPushStamina())
            return;
        Push(NoticeType.StaminaMax, 0, Director.I.Time.SecondsToFull);
    }

    public void DeleteStaminaMax() => DeleteTypeLocalNotification(NoticeType.StaminaMax);

    /// <param name="noticeTime">Seconds until the floor is finished.</param>
    public void PushExpandOffice(int floorId, long noticeTime)
    {
        if (DataStore.User.GetPushExpand())
            Push(NoticeType.OfficeExpand, floorId, noticeTime);
    }

    public void DeleteExpandOffice(int floorId) => DeleteTypeLocalNotification(NoticeType.OfficeExpand, floorId);
    public void DeleteAllExpandOffice() => DeleteTypeLocalNotification(NoticeType.OfficeExpand);

    /// <summary>Schedules the notice that the side income has stopped growing.</summary>
    public void PushOfflineRewardMax()
    {
        if (!DataStore.User.GetPushOfflineReward())
            return;
        long left = DataStore.User.GetOfflineTime() + Define.MaxOfflineRewardTime * TimeManager.Hour - Director.I.Time.GetNowTime();
        Push(NoticeType.OfflineReward, 0, left);
    }

    public void DeleteOfflineRewardMax() => DeleteTypeLocalNotification(NoticeType.OfflineReward);
}
