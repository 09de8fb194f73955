namespace Q8206.Data;

using static PaymentType;

public static partial class DataStore
{
    // Premium coins: the bought ones and the free ones are counted apart.
    public static partial class User
    {
        static readonly SavedValue<long> PaidCoins = Value(UserDataKind.PaidBlackMoney, 0L), FreeCoins = Value(UserDataKind.FreeBlackMoney, 0L);

        static SavedValue<long> Coins(PaymentType type) => type is Free ? FreeCoins : PaidCoins;

        public static long GetBlackMoney() => GetBlackMoney(Free) + GetBlackMoney(Paid);
        public static long GetBlackMoney(PaymentType paymentType) => Coins(paymentType).Get();
        public static void SetBlackMoney(long blackMoney, PaymentType paymentType) => Coins(paymentType).Set(blackMoney);

        /// <summary>Together they never exceed the limit: free coins make room for paid ones.</summary>
        public static void AddBlackMoney(long addMoney, PaymentType paymentType)
        {
            if (GetBlackMoney() + addMoney <= Define.MaxBlackMoney)
            {
                SetBlackMoney(GetBlackMoney(paymentType) + addMoney, paymentType);
                return;
            }
            var paid = GetBlackMoney(Paid);
            if (paymentType is not Free)
                paid = Math.Min(paid + addMoney, Define.MaxBlackMoney);
            SetCoins(paid, free: Define.MaxBlackMoney - paid);
        }

        /// <summary>Paid coins go first. False, and nothing is spent, when there are not enough.</summary>
        public static bool UseBlackMoney(long useMoney)
        {
            if (GetBlackMoney() < useMoney)
            {
                Fault.Note("使用できる金額を超えています。");
                return false;
            }
            var fromPaid = Math.Min(GetBlackMoney(Paid), useMoney);
            SetCoins(GetBlackMoney(Paid) - fromPaid, GetBlackMoney(Free) - (useMoney - fromPaid));
            return true;
        }

        static void SetCoins(long paid, long free) => Together(() =>
        {
            PaidCoins.Set(paid);
            FreeCoins.Set(free);
        });
    }
}
