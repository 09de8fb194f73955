namespace Q8206.World.Data;

public abstract partial class DataBase
{
    /// <summary>
    /// The buffs that act on the team, by <see cref="BuffType"/>, in the order in which the types were first added. If the last buff of a type was
    /// removed, its empty list stays until the end of the turn, where the player is told that it has ended.
    /// </summary>
    public OrderedDictionary<int, List<UserBuffData>> BuffSave => State.Buffs;

    /// <summary>Whether a buff of this type acts now.</summary>
    public bool HasBuff(BuffType type) => BuffSave.GetValueOrDefault((int)type) is { Count: > 0 };

    /// <summary>How often things have happened on this trip.</summary>
    public List<UserFlagData> FlagSave => State.Flags;

    /// <summary>What all buffs of a type add up to.</summary>
    public float BuffValueSum(BuffType buffType) =>
        (float)(BuffSave.GetValueOrDefault((int)buffType)?.Sum(buff => (double)buff.ValueF) ?? 0);

    /// <summary>Buffs of these types have come or gone.</summary>
    protected virtual void OnBuffsChange(IEnumerable<BuffType> types) => Queue(SaveKind.Buff);

    public void AddBuff(IReadOnlyCollection<UserBuffData> buffList)
    {
        foreach (var buff in buffList)
            if (Tables.BuffMaster.TryGetValue(buff.Id, out var master))
                Add(buff, master.DuplicationBehaviour);
        OnBuffsChange(buffList.Select(static buff => (BuffType)buff.Id));
    }

    void Add(UserBuffData buff, BuffDuplicationBehaviour behaviour)
    {
        if (BuffSave.GetValueOrDefault(buff.Id) is not { Count: > 0 } running)
        {
            BuffSave[buff.Id] = [buff];
            return;
        }
        switch (behaviour)
        {
            case BuffDuplicationBehaviour.AddNew when buff.IsInfinity != 0 && running.Find(other => other.IconName == buff.IconName) is { } same:
                same.ValueF += buff.ValueF;
                break;
            case BuffDuplicationBehaviour.AddNew:
                running.Add(buff);
                break;
            case BuffDuplicationBehaviour.ExtentionExisting:
                running[0].Remaining += buff.Remaining;
                break;
        }
    }

    /// <summary>A turn is over. Answers the types of which nothing is left.</summary>
    public List<BuffType> DecreaseBuffRemainingTurn()
    {
        if (BuffSave.Count == 0)
            return [];
        var ended = new List<BuffType>();
        foreach (var (id, list) in BuffSave.ToArray())
        {
            var type = Tables.BuffMaster[id].BuffType;
            if (!Define.IsDecreaseRemainingBuff(type))
                continue;
            list.RemoveAll(buff => buff.IsInfinity == 0 && --buff.Remaining <= 0);
            if (list.Count > 0)
                continue;
            BuffSave.Remove(id);
            ended.Add(type);
        }
        OnBuffsChange(ended);
        return ended;
    }

    /// <summary>For each of these, removes one equal buff of the team, if there is any.</summary>
    public void RemoveBuff(IReadOnlyCollection<UserBuffData> buffList)
    {
        foreach (var buff in buffList)
        {
            if (BuffSave.GetValueOrDefault(buff.Id) is not { } running || running.Find(other => Traits(other) == Traits(buff)) is not { } like)
                continue;
            running.Remove(like);
            OnBuffsChange([(BuffType)buff.Id]);
        }

        static (string, int, byte, string) Traits(UserBuffData buff) => (buff.Value, buff.Remaining, buff.IsInfinity, buff.IconName);
    }

    // Flags.

    UserFlagData? Find(UserFlagData flag) => FlagSave.Find(other => (other.Id, other.SubId) == (flag.Id, flag.SubId));

    public bool HasFlag(FlagKind kind) => FlagSave.Exists(flag => flag.Id == (int)kind);

    public int FlagCount(FlagKind kind) => FlagSave.Find(flag => flag.Id == (int)kind)?.Count ?? 0;

    /// <summary>Counts once more that this has happened.</summary>
    /// <param name="subId">Tells several of a kind apart, for instance by the square where it was.</param>
    public void AddFlag(FlagKind kind, int subId = 0) => AddFlagList([new() { Id = (int)kind, SubId = subId }]);

    /// <summary>Counts each of them once more.</summary>
    public void AddFlagList(IEnumerable<UserFlagData> list)
    {
        foreach (var flag in list)
        {
            if (Find(flag) is { } known)
                known.Count++;
            else
                FlagSave.Add(new() { Id = flag.Id, SubId = flag.SubId, Count = 1 });
        }
        Queue(SaveKind.Flag);
    }

    /// <summary>Changes the count of one that is there.</summary>
    public void SetFlagCount(UserFlagData flag, int value)
    {
        if (Find(flag) is not { } known)
            return;
        known.Count = value;
        Queue(SaveKind.Flag);
    }

    public void RemoveFlagList(IEnumerable<UserFlagData> list)
    {
        foreach (var flag in list)
            if (Find(flag) is { } known && FlagSave.Remove(known))
                Queue(SaveKind.Flag);
    }
}
