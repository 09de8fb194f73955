namespace Q8206;

public static class CollectionExtension
{
    /// <summary>
    /// Mixes the list, though not evenly: the last place is never drawn as the one to swap with, so a list of two always changes its order.
    /// It has to stay that way, since draws and battles depend on the order that comes out.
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

    /// <summary>
    /// Picks one by weight: <paramref name="number"/> lies between 0 and the sum of all weights. What weighs nothing is never picked; the answer is
    /// the default if nothing weighs anything.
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

    // For lists that are used as a stack, with its top at the first place.

    public static void Push<T>(this IList<T> list, T item) => list.Insert(0, item);

    /// <summary>Takes the first one off; the default of an empty list.</summary>
    public static T? Pop<T>(this IList<T> list) => TakeAt(list, 0);

    /// <summary>Takes the last one off; the default of an empty list.</summary>
    public static T? PopLast<T>(this IList<T> list) => TakeAt(list, list.Count - 1);

    static T? TakeAt<T>(IList<T> list, int index)
    {
        if (list.Count == 0)
            return default;
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }

    /// <summary>False when the item is not in the list.</summary>
    public static bool MoveToLast<T>(this IList<T> list, T item)
    {
        if (!list.Remove(item))
            return false;
        list.Add(item);
        return true;
    }

    public static bool IsNullOrEmpty<T>(this IReadOnlyCollection<T>? list) => list is not { Count: > 0 };

    /// <summary>The results for all elements, in one sequence. Elements whose result is null are left out.</summary>
    public static IEnumerable<TResult> SelectManyNullCheck<T, TResult>(this IEnumerable<T> source, Func<T, IEnumerable<TResult>?> selector) =>
        source.SelectMany(element => selector(element) ?? []);

    static void Swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);

    /// <summary>The elements by a key that each has for itself, in their order.</summary>
    public static OrderedDictionary<TKey, T> ToOrderedDictionary<TKey, T>(
        this IEnumerable<T> source, Func<T, TKey> keySelector) where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(keySelector);
        var dictionary = new OrderedDictionary<TKey, T>();
        foreach (var element in source)
            dictionary.Add(keySelector(element), element);
        return dictionary;
    }
}
