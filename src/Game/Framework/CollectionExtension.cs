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

    static void Swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);
}
