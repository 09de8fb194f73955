namespace LocalServer.State;

/// <summary>What the server remembers by name: its keys, and what an operator has set.</summary>
static class SettingsTable
{
    public static string? Setting(this Database data, string name) => data.Text($"SELECT value FROM settings WHERE name = {name}");

    /// <summary>Null forgets it.</summary>
    public static void Set(this Database data, string name, string? value)
    {
        if (value is null)
            data.Run($"DELETE FROM settings WHERE name = {name}");
        else
            data.Run($"INSERT INTO settings (name, value) VALUES ({name}, {value}) ON CONFLICT (name) DO UPDATE SET value = excluded.value");
    }

    /// <summary>The setting, made at its first use.</summary>
    public static string SettingOr(this Database data, string name, Func<string> make)
    {
        if (data.Setting(name) is { } known)
            return known;
        string made = make();
        data.Set(name, made);
        return made;
    }
}
