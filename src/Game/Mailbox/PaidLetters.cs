using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>
/// Notes in the save which letters have been paid. Otherwise their gifts would come a second time if an older backup of the server was restored, or
/// if the company moved to another server.
/// </summary>
static class PaidLetters
{
    public static void Remember(IEnumerable<string> ids) => DataStore.User.SetPaidLetters([.. DataStore.User.GetPaidLetters(), .. ids]);

    /// <summary>Removes paid letters from those that the server has sent, and tells it again that they were received.</summary>
    public static List<MessageData> Drop(List<MessageData> letters)
    {
        var known = DataStore.User.GetPaidLetters().ToHashSet();
        string[] paid = [.. letters.Select(static letter => letter.Id).Where(known.Contains)];
        if (paid.Length == 0)
            return letters;
        foreach (string[] some in paid.Chunk(UserRestClient.MostLetters))
            UserRestClient.ReceiveMessage(some, Failure.ForCaller, isQuiet: true).Forget();
        letters = letters.FindAll(letter => !known.Contains(letter.Id));
        Director.I.TempData.Add(TempKey.MessageCount, letters.Count);
        return letters;
    }
}
