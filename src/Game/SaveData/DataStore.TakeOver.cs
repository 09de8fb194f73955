namespace Q8206.Data;

using static Definition.Define.SaveFileName;

public static partial class DataStore
{
    /// <summary>
    /// A company that has come from another device. Until the server has confirmed the move, the other device can still call it off,
    /// and then the company that was here before returns.
    /// </summary>
    public static class TakeOver
    {
        const string UserIdKey = "001_UserId", TransferIdKey = "002_TransferId", FormerSaveKey = "003_FormerSave";

        /// <summary>The move that the server has not confirmed yet, with its code; null when there is none.</summary>
        public static (string UserId, string TransferId)? Pending =>
            LoadData(TakeOverFile, TransferIdKey, "") is { Length: > 0 } code ? (LoadData(TakeOverFile, UserIdKey, ""), code) : null;

        /// <summary>
        /// Puts the other device's save in place of this one's, with the password that is this device's own. False, and nothing has
        /// changed, when the save is damaged.
        /// </summary>
        public static bool Start(string userId, string password, string transferId, string saveData, string etag)
        {
            // While a move is pending, the company here is not this device's own yet.
            var former = LoadData(TakeOverFile, FormerSaveKey, "") is { Length: > 0 } own ? own : GenerateCompressSaveData(withPassword: true);
            var isWhole = false;
            Together(() =>
            {
                isWhole = OverWrite(saveData, etag);
                if (!isWhole)
                    return;
                User.SetId(userId);
                User.SetPassword(password);
                User.SetLocalize(User.GetChosenLocalize());
                // The save may have been made while the other device was already waiting for the move, which locks the account.
                User.DeleteTransferId();
                User.SetAccountLock(false);
                SaveData(TakeOverFile, UserIdKey, userId);
                SaveData(TakeOverFile, TransferIdKey, transferId);
                SaveData(TakeOverFile, FormerSaveKey, former);
                ForgetEarlierStates();
            });
            return isWhole;
        }

        /// <summary>The server has confirmed the move.</summary>
        public static void Finish() => DeleteFile(TakeOverFile);

        /// <summary>The other device has called the move off: this device gets its own company back, just as it was.</summary>
        public static void Undo() => Together(static () =>
        {
            Replace(Unpack(LoadData(TakeOverFile, FormerSaveKey, "")) ?? throw new InvalidDataException("The former save cannot be read"));
            Finish();
            ForgetEarlierStates();
        });
    }
}
