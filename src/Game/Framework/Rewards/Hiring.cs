namespace Q8206.Util;

/// <summary>The only way in which employees join the company, whether by a cleared stage, the shop or a letter.</summary>
public static class Hiring
{
    /// <summary>Whether an employee brings a worker along. The first two do not.</summary>
    static bool BringsWorker(int id) => id is not (1 or 2);

    /// <summary>Writes the new employee, the company's history and the teams in one commit. False when he works here already.</summary>
    /// <param name="workers">The table of workers, one of whom he brings along. With an empty list he brings nobody.</param>
    /// <param name="isLesson">Whether the player will put him into a team himself.</param>
    public static bool Hire(int id, IReadOnlyList<MasterWorkerData> workers, int skillLevel = 1, bool isLesson = false)
    {
        var employees = DataStore.Character.GetCharacterList();
        if (employees.Exists(employee => employee.Id == id))
            return false;
        var worker = BringsWorker(id) ? workers.FirstOrDefault(row => row.EmployeeId == id && row.OpenClassLevel == 1) : null;
        employees.Add(new()
        {
            Id = id, Level = 1, CareerCount = 1, SkillLv = skillLevel, WorkerIds = worker is null ? [] : [worker.WorkerId],
            HireDate = Define.GetSaveHireDate(DataStore.User.GetYear(), DataStore.User.GetMonth()),
        });
        DataStore.Together(() =>
        {
            DataStore.Character.SetCharacterList(employees);
            DataStore.User.AddHistory(HistoryType.JoinCompany, id);
            if (!isLesson && employees.Count <= Define.OrganizationMaxEmployeeCount)
                JoinTeams(id);
        });
        if (!isLesson)
            Director.I.Tracking.TrackEventBuyCharacterAttribution(id);
        return true;
    }

    /// <summary>Adds him to every team. That is done as long as all employees fit into one team.</summary>
    static void JoinTeams(int id)
    {
        var teams = DataStore.Character.GetDeck();
        for (int group = 0; group < Define.OrganizationMaxGroup; group++)
            teams[group] = [.. teams.GetValueOrDefault(group, []), id];
        DataStore.Character.SetDeck(teams);
    }
}
