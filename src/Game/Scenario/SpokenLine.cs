namespace Q8206.Util;

/// <summary>A line of a conversation; without a talker it is the narrator's.</summary>
public sealed record SpokenLine(ScenarioTalker Talker, string Text)
{
    /// <summary>The conversations of a lesson or a story, in their order, in the player's language.</summary>
    /// <param name="sheet">The sheet that holds the texts.</param>
    /// <param name="numbers">Values for the placeholders in the texts.</param>
    public static IReadOnlyList<IReadOnlyList<SpokenLine>> Conversations(LocalizeSheet sheet, IEnumerable<MasterScenarioBase> rows,
        params object[] numbers) =>
    [
        .. from row in rows
           orderby row.Id
           group new SpokenLine(row.Talker, string.Format(Localization.GetText(sheet, row.Id) ?? "", numbers)) by row.GroupSubId into talk
           orderby talk.Key
           select (IReadOnlyList<SpokenLine>)[.. talk],
    ];

    /// <summary>One conversation of a lesson, with the numbers that both have in the table. It is empty if there is none.</summary>
    public static IReadOnlyList<SpokenLine> Of(IEnumerable<MasterTutorialScenarioData> rows, TutorialState lesson, int number) =>
        Conversations(LocalizeSheet.Tutorial, rows.Where(line => line.Group == lesson && line.GroupSubId == number)).FirstOrDefault([]);
}
