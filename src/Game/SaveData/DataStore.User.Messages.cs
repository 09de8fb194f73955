using Q8206.Network;

namespace Q8206.Data;

public static partial class DataStore
{
    public static partial class User
    {
        /// <summary>Mail that was made on this device.</summary>
        [Operations]
        private static readonly SavedList<MessageData> _localMessages =
            new(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.LocalMessages));

        /// <summary>What was asked for outside and is still to be paid; see <see cref="Util.Bookings"/>.</summary>
        [Operations]
        private static readonly SavedList<UserBookingData> _bookings =
            new(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.Bookings));

        /// <summary>What was bought for money, the newest last; see <see cref="Shop.PurchaseManager"/>.</summary>
        [Operations]
        private static readonly SavedList<UserPurchaseData> _purchases =
            new(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.Purchases));

        /// <summary>Letters of a server whose gifts have been paid; see <see cref="MailBox.PaidLetters"/>.</summary>
        [Operations]
        private static readonly SavedList<string> _paidLetters =
            new(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.PaidLetters));

        public static void AddLocalMessage(MessageData message) => SetLocalMessages([.. GetLocalMessages(), message]);
        public static void DeleteLocalMessage(string id) => DeleteLocalMessage([id]);
        public static void DeleteLocalMessage(IReadOnlyCollection<string> ids) =>
            SetLocalMessages(GetLocalMessages().Where(message => !ids.Contains(message.Id)));
        public static int GetLocalMessageCount() => GetLocalMessages().Count;
    }
}
