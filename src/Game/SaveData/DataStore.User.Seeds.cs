namespace Q8206.Data;

public static partial class DataStore
{
    // The seeds of draws by chance. Each draw stores the seed for the next one, so that nobody gets another result by starting the game again.
    public static partial class User
    {
        [Operations]
        private static readonly SavedSeed
            _gachaSeedWeapon = new(UserDataKind.GachaWeapon, 1), _gachaSeedArmor = new(UserDataKind.GachaArmor, 2),
            _gachaSeedAccessory = new(UserDataKind.GachaAccessory, 3), _gachaSeedWorker = new(UserDataKind.GachaWorker, 4),
            _potentialSeed = new(UserDataKind.PotentialSeed, 10);

        /// <summary>The seed that a company begins with: the player's id plus a number that differs for each kind of draw.</summary>
        public static int CreateSeed(int offset) => (int.TryParse(GetId(), out var id) ? id : 0) + offset;

        /// <summary>Stored as soon as it is read for the first time, since it comes from the player's id, which may change later.</summary>
        sealed class SavedSeed(UserDataKind kind, int offset)
        {
            readonly SavedValue<int> _seed = Value(kind, 0);

            public int Get()
            {
                if (!ExistsKey(kind))
                    Set(CreateSeed(offset));
                return _seed.Get();
            }

            public void Set(int seed) => _seed.Set(seed);
        }
    }
}
