/*
 * Reads and writes the balances of User through its Values topic. Money, side money and potential
 * points pass through ReadMoney on the way out and ClampMoney on the way in. Black money skips
 * both; AddBlackMoney holds it to a limit of its own. It lies under two keys, free and paid, so
 * adding and spending have to reckon with both.
 */
using System.Diagnostics;
using Q8206.Definition;

namespace Q8206.Data;

using static UserDataKind;

public static partial class DataStore
{
    /// <summary>
    /// A stored value beyond the limit on either side reads as 0, not as the limit. The setters
    /// never write such a value, because ClampMoney cuts it to the limit first.
    /// </summary>
    private static long ReadMoney(long stored) => stored is < -Define.MaxMoney or > Define.MaxMoney ? 0 : stored;

    private static long ClampMoney(long money) => Math.Clamp(money, -Define.MaxMoney, Define.MaxMoney);

    public static partial class User
    {
        public static long GetMoney() => ReadMoney(Values.Get(Money, 0L));
        public static void SetMoney(long money) => Values.Set(Money, ClampMoney(money));

        public static long GetSideMoney() => ReadMoney(Values.Get(SideMoney, 0L));
        public static void SetSideMoney(long sideMoney) => Values.Set(SideMoney, ClampMoney(sideMoney));

        public static long GetPotentialPoint() => ReadMoney(Values.Get(PotentialPoint, 0L));
        public static void SetPotentialPoint(long pPoint) => Values.Set(PotentialPoint, ClampMoney(pPoint));

        /// <summary>Premium coins, paid and free together.</summary>
        public static long GetBlackMoney() => GetBlackMoney(PaymentType.Free) + GetBlackMoney(PaymentType.Paid);
        public static long GetBlackMoney(PaymentType paymentType) => Values.Get(Balance(paymentType), 0L);
        public static void SetBlackMoney(long blackMoney, PaymentType paymentType) => Values.Set(Balance(paymentType), blackMoney);

        /// <summary>
        /// Whatever is not Free falls to the paid balance, so a further payment type would share
        /// that key.
        /// </summary>
        private static UserDataKind Balance(PaymentType type) => type is PaymentType.Free ? FreeBlackMoney : PaidBlackMoney;

        /// <summary>Together they never exceed the limit: free coins make room for paid ones.</summary>
        public static void AddBlackMoney(long addMoney, PaymentType paymentType)
        {
            if (GetBlackMoney() + addMoney <= Define.MaxBlackMoney)
            {
                SetBlackMoney(GetBlackMoney(paymentType) + addMoney, paymentType);
                return;
            }
            // Reached when the sum would pass the limit. With a limit of 100, 60 free and 30 paid,
            // adding 20 paid gives 50 paid and 50 free; adding 20 free keeps 30 paid and gives 70
            // free.
            var paid = GetBlackMoney(PaymentType.Paid);
            if (paymentType is not PaymentType.Free)
                paid = Math.Min(paid + addMoney, Define.MaxBlackMoney);
            SetBlackMoney(free: Define.MaxBlackMoney - paid, paid);
        }

        /// <summary>Paid coins go first. False, and nothing is spent, when there are not enough.</summary>
        public static bool UseBlackMoney(long useMoney)
        {
            var (free, paid) = (GetBlackMoney(PaymentType.Free), GetBlackMoney(PaymentType.Paid));
            if (free + paid < useMoney)
            {
                Trace.TraceWarning("使用できる金額を超えています。");
                return false;
            }
            // With 50 free and 30 paid, spending 40 takes 30 paid and 10 free, which leaves 40 and
            // 0.
            var fromPaid = Math.Min(paid, useMoney);
            SetBlackMoney(free - (useMoney - fromPaid), paid - fromPaid);
            return true;
        }

        private static void SetBlackMoney(long free, long paid) => Together(() =>
        {
            SetBlackMoney(free, PaymentType.Free);
            SetBlackMoney(paid, PaymentType.Paid);
        });
    }
}
