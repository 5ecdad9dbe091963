namespace Kestra.Vantrel.Util;

/// <summary>A pool of empty lists for short use, so that searches and loops in a frame allocate none. Can be used from any thread.</summary>
public static class VantrelListPool<T>
{
    const int MaxCapacitySearchLength = 8;

    static readonly List<List<T>> pool = [];

    public static List<T> Claim()
    {
        lock (pool)
        {
            if (pool.Count == 0) return [];
            var list = pool[^1];
            pool.RemoveAt(pool.Count - 1);
            return list;
        }
    }

    /// <summary>
    /// Returns a list of at least this capacity. Only checks the last few lists for one that is large enough, and otherwise enlarges one.
    /// </summary>
    public static List<T> Claim(int capacity)
    {
        lock (pool)
        {
            if (pool.Count == 0) return new(capacity);

            int oldest = Math.Max(0, pool.Count - MaxCapacitySearchLength);
            for (int i = pool.Count - 1; i >= oldest; i--)
            {
                if (pool[i].Capacity < capacity) continue;
                var fitting = pool[i];
                pool.RemoveAt(i);
                return fitting;
            }

            var enlarged = pool[oldest];
            enlarged.Capacity = capacity;
            pool[oldest] = pool[^1];
            pool.RemoveAt(pool.Count - 1);
            return enlarged;
        }
    }

    /// <summary>Clears the list and returns it to the pool. The caller must not use it any more.</summary>
    public static void Release(List<T> list)
    {
        list.Clear();
        lock (pool) pool.Add(list);
    }

    /// <summary>Makes sure that the pool has this many lists, each of at least the given capacity.</summary>
    public static void Warmup(int count, int capacity)
    {
        lock (pool)
        {
            var lists = new List<T>[Math.Max(0, count)];
            for (int i = 0; i < lists.Length; i++) lists[i] = Claim(capacity);
            foreach (var list in lists) Release(list);
        }
    }

    public static void Clear()
    {
        lock (pool) pool.Clear();
    }

    /// <summary>Returns the number of free lists.</summary>
    public static int GetSize() => pool.Count;
}
