namespace Q8206.Util;

/// <summary>
/// What nearly every screen wants to know of the player, without asking the save each frame. All stamina that comes or goes
/// passes through here.
/// </summary>
public sealed class CommonManager
{
    /// <summary>The player's id on the server; empty until there is one.</summary>
    public string UserId { get; set; } = "";

    /// <summary>Whether the game has logged in since it was started.</summary>
    public bool IsLogin { get; set; }

    /// <summary>The server's day of the last login; see <see cref="TimeManager.Today"/>.</summary>
    public long LoginDay { get; set; }

    public int Stamina { get; set; }
    public int MaxStamina { get; set; }

    /// <summary>Whether a pass makes trips free of stamina.</summary>
    public bool IsSkipStamina { get; set; }

    /// <summary>Whether a pass replaces videos: the player gets their rewards without watching them.</summary>
    public bool IsSkipVideo { get; set; }

    /// <summary>Called with the old and the new stamina.</summary>
    public event Action<int, int>? ChangeStaminaValue;

    /// <summary>Takes everything from the save; also after another one has taken its place.</summary>
    public void Init()
    {
        UserId = DataStore.User.GetId();
        IsLogin = false;
        Stamina = DataStore.User.GetStamina();
        SetMaxStamina(DataStore.User.GetCompanyLevel());
        UpdateStaminaSkip();
        UpdateVideoSkip();
    }

    /// <summary>Notes the present stamina. The action that is returned restores it and the passes, in case a commit fails.</summary>
    public Action Remember()
    {
        var (stamina, most) = (Stamina, MaxStamina);
        return () =>
        {
            UpdateStaminaSkip();
            UpdateVideoSkip();
            SetStamina(stamina, false);
            MaxStamina = most;
        };
    }

    public void SetMaxStamina(int companyLevel) => MaxStamina = Define.GetMaxStamina(companyLevel);

    /// <summary>Looks which pass the player owns: one for ever, one that runs out or has done so, or none.</summary>
    public void UpdateStaminaSkip()
    {
        bool isEndless = DataStore.User.GetStaminaInfinity();
        IsSkipStamina = isEndless || DataStore.User.GetStaminaSkipTime() > 0;
        if (IsSkipStamina && !isEndless)
            Director.I.Time.StartStaminaSkipTime();
        else
            Director.I.Time.StopStaminaSkipTime();
    }

    public void UpdateVideoSkip()
    {
        bool isEndless = DataStore.User.GetVideoSkipInfinity();
        IsSkipVideo = isEndless || DataStore.User.GetVideoSkipTime() > 0;
        if (IsSkipVideo && !isEndless)
            Director.I.Time.StartVideoSkipTime();
        else
            Director.I.Time.StopVideoSkipTime();
    }

    /// <summary>The listeners are called before the value changes.</summary>
    public void SetStamina(int stamina, bool isSave)
    {
        ChangeStaminaValue?.Invoke(Stamina, stamina);
        Stamina = stamina;
        if (isSave)
            Save();
    }

    /// <summary>Adds stamina, also beyond the maximum, or takes some, but not below 0. While a pass runs nothing is taken.</summary>
    public void AddStamina(int amount, bool isSave)
    {
        int old = Stamina;
        if (amount >= 0 || !IsSkipStamina)
            Stamina = Math.Max(0, old + amount);
        ChangeStaminaValue?.Invoke(old, Stamina);
        if (isSave)
            Save();
    }

    void Save()
    {
        DataStore.Together(() =>
        {
            DataStore.User.SetStamina(Stamina);
            Director.I.Time.SaveStaminaTime();
        });
        Director.I.Notice.PushStaminaMax();
    }

    /// <summary>Gives a new company what it starts with.</summary>
    public void SaveInitialData()
    {
        const int founder = 1;
        DataStore.Together(static () =>
        {
            DataStore.User.SetMoney(0);
            Hiring.Hire(founder, []);
            DataStore.World.SetWorldProgressList([new(1, 1)]);
            DataStore.Office.SetFloorDataList([new() { Id = 1, FloorState = FloorState.Open }]);
            DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 1 }]);
        });
        Stamina = Define.StaminaDefaultValue;
        SetMaxStamina(DataStore.User.GetCompanyLevel());
    }

    /// <summary>Asks whether to end the game.</summary>
    public void EndApplication()
    {
        Ask().Forget();

        static async Task Ask()
        {
            if (await Director.I.Dialog.OpenDialog(ScriptLocalization.Common.ApplicationQuit_1, ScriptLocalization.Common.ApplicationQuit,
                ScriptLocalization.Common.Button_No, ScriptLocalization.Common.Button_Yes).Answer is true)
                Engine.Current.Close();
        }
    }
}
