namespace Q8206.Data;

public static partial class DataStore
{
    // Each draw stores the seed of the next one, so that starting the game again does not change what comes.
    public static partial class User
    {
        [Operations]
        private static readonly SavedSeed
            _gachaSeedWeapon = new(UserDataKind.GachaWeapon, 1), _gachaSeedArmor = new(UserDataKind.GachaArmor, 2),
            _gachaSeedAccessory = new(UserDataKind.GachaAccessory, 3), _gachaSeedWorker = new(UserDataKind.GachaWorker, 4),
            _potentialSeed = new(UserDataKind.PotentialSeed, 10);

        /// <summary>The first seed that comes so much after the player's id.</summary>
        public static int CreateSeed(int offset) => (int.TryParse(GetId(), out var id) ? id : 0) + offset;

        /// <summary>The only value that is stored when it is read first: the player's id may change later.</summary>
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
