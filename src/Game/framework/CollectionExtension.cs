using Stage;

namespace Q8206;

public static class CollectionExtension
{
    /// <summary>
    /// Mixes the list. No place is ever swapped with the last one, so two elements always change places: draws and
    /// battles have counted on this order from the start.
    /// </summary>
    public static IList<T> Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
            Swap(list, i, Chance.Range(0, list.Count - 1));
        return list;
    }

    /// <summary>The same with a source of its own, which advances by one step for each element.</summary>
    public static IList<T> Shuffle<T>(this IList<T> list, ref XorShift32 random)
    {
        for (var i = 0; i < list.Count; i++)
        {
            Swap(list, i, (int)((random.State * (ulong)(list.Count - 1)) >> 32));
            random.Next();
        }
        return list;
    }

    static void Swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);

    /// <summary>The elements by a key that each has for itself, in their order.</summary>
    public static OrderedDictionary<TKey, T> ToOrderedDictionary<TKey, T>(
        this IEnumerable<T> source, Func<T, TKey> keySelector) where TKey : notnull
    {
        var dictionary = new OrderedDictionary<TKey, T>();
        foreach (var element in source)
            dictionary.Add(keySelector(element), element);
        return dictionary;
    }
}
