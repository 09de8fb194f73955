namespace Q8206.OfficeTop;

/// <summary>What is unlocked by clearing stages, and which of it the player has not been told yet.</summary>
public static class Unlocks
{
    public static bool IsCleared(int world, int stage) => IsCleared(DataStore.World.GetWorldProgressList(), world, stage);

    /// <summary>Whether all of these stages have been cleared.</summary>
    public static bool AreCleared(IEnumerable<MasterSugorokuWorldData> stages)
    {
        var progress = DataStore.World.GetWorldProgressList();
        return stages.All(stage => IsCleared(progress, stage.WorldId, stage.StageId));
    }

    static bool IsCleared(List<UserWorldProgressData> progress, int world, int stage) =>
        progress.Exists(row => row.ClearCount > 0 && (row.Id, row.StageId) == (world, stage));

    /// <summary>Everything that the player has not been told of yet, in the order in which it is told, with its text.</summary>
    public static List<(OpenContent Content, string Text)> Untold(HomeTables tables)
    {
        var progress = DataStore.World.GetWorldProgressList();
        var told = DataStore.User.GetOpenList().ToHashSet();
        List<(OpenContent Content, bool IsOpen)> contents =
        [
            (OpenContent.Offline, IsCleared(progress, 1, 3)),
            // The first rooms require the tutorial's stage, too.
            (OpenContent.ExpansionOffice, AreCleared(tables.SugorokuWorldMaster.Values
                .Where(stage => stage.WorldId == tables.OfficeMaster.Values.Min(room => room.OpenWorld)))),
            .. from world in Enumerable.Range(1, 9) select (OpenContent.World02 + (world - 1), AreCleared(tables.StagesOf(world))),
        ];
        return
        [
            .. from content in contents
               where content.IsOpen && !told.Contains((int)content.Content)
               select (content.Content, TextOf(content.Content)),
        ];
    }

    static string TextOf(OpenContent content) =>
        ScriptLocalization.Find(nameof(ScriptLocalization.Common), $"OpenContents_{(int)content}") ?? "";
}
