using Stage;

namespace Q8206;

public static class CollectionExtension
{
    /// <summary>
    /// Mixes the list by a source that advances by one step for each element. No place is ever swapped with the last one, so two
    /// elements always change places: draws and battles have counted on this order from the start.
    /// </summary>
    public static IList<T> Shuffle<T>(this IList<T> list, ref XorShift32 random)
    {
        for (var i = 0; i < list.Count; i++)
        {
            Swap(list, i, (int)((random.State * (ulong)(list.Count - 1)) >> 32));
            random.Next();
        }
        return list;
    }

    /// <summary>
    /// Whoever stands at this point of a line on which each takes as much room as it weighs. What weighs nothing is never picked; none when
    /// that is all.
    /// </summary>
    public static T? Pick<T>(this IReadOnlyList<T> list, float number, Func<T, float> weight)
    {
        T? picked = default;
        foreach (var one in list)
        {
            if (weight(one) is not (> 0 and var own))
                continue;
            picked = one;
            if ((number -= own) <= 0)
                break;
        }
        return picked;
    }

    static void Swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);
}
