namespace Q8206.Util;

/// <summary>What somebody says; without a talker it is told.</summary>
public sealed record SpokenLine(ScenarioTalker Talker, string Text)
{
    /// <summary>The conversations of a lesson or a story, in their order, in the player's language.</summary>
    /// <param name="sheet">Where its texts stand.</param>
    /// <param name="numbers">What they may name.</param>
    public static IReadOnlyList<IReadOnlyList<SpokenLine>> Conversations(LocalizeSheet sheet, IEnumerable<MasterScenarioBase> rows,
        params object[] numbers) =>
    [
        .. from row in rows
           orderby row.Id
           group new SpokenLine(row.Talker, string.Format(Localization.GetText(sheet, row.Id) ?? "", numbers)) by row.GroupSubId into talk
           orderby talk.Key
           select (IReadOnlyList<SpokenLine>)[.. talk],
    ];

    /// <summary>One conversation of a lesson; both are numbered as they are written. Where nobody has anything to say it is empty.</summary>
    public static IReadOnlyList<SpokenLine> Of(IEnumerable<MasterTutorialScenarioData> rows, TutorialState lesson, int number) =>
        Conversations(LocalizeSheet.Tutorial, rows.Where(line => line.Group == lesson && line.GroupSubId == number)).FirstOrDefault([]);
}
