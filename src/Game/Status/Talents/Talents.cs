namespace Q8206.OfficeTop;

/// <summary>
/// The company's five sets of talents and how they are drawn anew. What is drawn depends only on a stored seed, so nothing is gained by
/// starting the game again; points, talents and the next seed are one commit each time.
/// </summary>
public sealed class Talents(HomeTables tables)
{
    const int PricePerSlot = 5;

    /// <summary>The lowest rarity that counts as rare: repeated draws stop there.</summary>
    public const int RareFrom = 4;

    /// <summary>Chances in percent of rarity 1 to 5.</summary>
    public static readonly float[] Rates = Define.RarityRates;

    public static bool AreOpen => Unlocks.IsCleared(Define.PotentialOpenWorld, Define.PotentialOpenStage);

    /// <summary>Whether talents have been unlocked, but never drawn.</summary>
    public static bool AreIdle =>
        AreOpen && DataStore.Potential.GetList().Values.All(static set => set.TrueForAll(static slot => slot.MasterId == 0));

    Dictionary<int, List<UserPotentialData>> _sets = ReadSets();
    readonly ILookup<int, int> _rarityIds = tables.PotentialMaster.Values.ToLookup(talent => talent.Rarity, talent => talent.Id);
    ChanceSource _source;

    /// <summary>Five sets of five slots; those that the save lacks are blank.</summary>
    static Dictionary<int, List<UserPotentialData>> ReadSets()
    {
        var sets = DataStore.Potential.GetList();
        if (sets.Count != Define.PotentialMaxSetGroup)
            Fault.Note("データの数が一致していません。");
        foreach (var (index, blank) in DataStore.Potential.GetDefaultSetList())
            if (!sets.TryAdd(index, blank))
                sets[index].AddRange(blank.Skip(sets[index].Count));
        return sets;
    }

    public IReadOnlyList<UserPotentialData> this[int set] => _sets[set];

    /// <summary>The talent in a slot; null for an empty one.</summary>
    public MasterPotentialData? TalentOf(UserPotentialData slot) => tables.PotentialMaster.GetValueOrDefault(slot.MasterId);

    /// <summary>The price of a draw, which is higher for each locked slot; null when all slots are locked.</summary>
    public int? PriceOf(int set)
    {
        int locked = this[set].Count(static slot => slot.Lock);
        return locked < this[set].Count ? PricePerSlot * (locked + 1) : null;
    }

    /// <summary>How often the player has to draw a set until something rare comes, on average.</summary>
    public int RollsForRare(int set)
    {
        double common = Rates.Take(RareFrom - 1).Sum() / Rates.Sum();
        return (int)Math.Round(1 / (1 - Math.Pow(common, this[set].Count(static slot => !slot.Lock))));
    }

    /// <summary>How many draws of a set the player's points are enough for.</summary>
    public int RollsLeft(int set) => PriceOf(set) is { } price and > 0 ? (int)(DataStore.User.GetPotentialPoint() / price) : 0;

    public bool CanDraw(int set) => PriceOf(set) is { } price && price <= DataStore.User.GetPotentialPoint();

    /// <summary>The rarest talent that the next draw would replace; null when none of those is rare.</summary>
    public MasterPotentialData? RareAtStake(int set) =>
        this[set].Where(static slot => !slot.Lock).Select(TalentOf).OfType<MasterPotentialData>().Where(static talent => talent.Rarity >= RareFrom)
            .MaxBy(static talent => talent.Rarity);

    /// <summary>Locks a slot, so that draws leave it alone, or unlocks it. True when it is locked now.</summary>
    public bool ChangeLock(int set, int slot)
    {
        bool isLocked = _sets[set][slot].Lock = !_sets[set][slot].Lock;
        DataStore.Potential.SetList(_sets);
        return isLocked;
    }

    /// <summary>Reads the stored seed. To be called before a single draw, or once before a series of them.</summary>
    public void Begin() => _source = new(DataStore.User.GetPotentialSeed());

    /// <summary>
    /// Draws a new talent for every slot of a set that is not locked. Answers with the highest rarity that came; 0 when nothing could be drawn.
    /// </summary>
    public int Draw(int set)
    {
        if (!CanDraw(set))
            return 0;
        long left = DataStore.User.GetPotentialPoint() - PriceOf(set)!.Value;
        int best = 0;
        foreach (var slot in _sets[set])
        {
            if (slot.Lock)
                continue;
            int rarity = RarityAt(_source.Range(0, Rates.Sum()), Rates);
            var ids = _rarityIds[rarity];
            slot.MasterId = ids.ElementAt(_source.Range(0, ids.Count()));
            best = Math.Max(best, rarity);
        }
        try
        {
            DataStore.Together(() =>
            {
                DataStore.User.SetPotentialPoint(left);
                DataStore.Potential.SetList(_sets);
                DataStore.User.SetPotentialSeed((int)_source.State.A);
            });
        }
        catch
        {
            _sets = ReadSets(); // the draw was not stored, so its talents must not be stored with the next change of a lock
            throw;
        }
        return best;
    }

    /// <summary>Picks a rarity, from 1 up, by its chance. <paramref name="at"/> lies between 0 and the sum of all chances.</summary>
    public static int RarityAt(float at, IReadOnlyList<float> rates) =>
        Enumerable.Range(1, rates.Count).ToArray().Pick(at, rarity => rates[rarity - 1]);
}
