namespace Q8206.DebugUtil;

/// <summary>What developers do to a save.</summary>
public static class Workbench
{
    /// <summary>Leaves the save as if the tutorial had been played. That includes its stage as cleared, since rooms depend on it.</summary>
    public static void EndTutorial() => DataStore.Together(static () =>
    {
        DataStore.Scenario.SetComicFlag(true);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        var progress = DataStore.World.GetWorldProgressList();
        if (progress.Find(static stage => (stage.Id, stage.StageId) == (1, Define.TutorialStageId)) is not { } lesson)
            progress.Add(lesson = new(1, Define.TutorialStageId));
        lesson.IsFirstPlay = true;
        lesson.ClearCount = Math.Max(lesson.ClearCount, 1);
        DataStore.World.SetWorldProgressList(progress);
    });

    /// <summary>
    /// Loads another company's save, but keeps this device's own id and passwords. False, and nothing has changed, when the save is damaged.
    /// </summary>
    public static bool LoadBackUp(string saveData, string md5)
    {
        bool isWhole = false;
        var (id, password, linkage) = (DataStore.User.GetId(), DataStore.User.GetPassword(), DataStore.Cooperation.GetCooperationPassword());
        DataStore.Together(() =>
        {
            isWhole = DataStore.OverWrite(saveData, md5);
            if (!isWhole)
                return;
            DataStore.User.SetId(id);
            DataStore.User.SetPassword(password);
            DataStore.Cooperation.SetCooperationPassword(linkage);
        });
        return isWhole;
    }
}
