namespace Kestra.Vantrel.Util;

/// <summary>Empty lists for short use, so that searches and walks in a frame allocate none. Usable from any thread.</summary>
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

    /// <summary>Prefers a list that has the capacity already, but looks at a few only.</summary>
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

            var grown = pool[oldest];
            grown.Capacity = capacity;
            pool[oldest] = pool[^1];
            pool.RemoveAt(pool.Count - 1);
            return grown;
        }
    }

    /// <summary>Clears the list; the caller must not use it any more.</summary>
    public static void Release(List<T> list)
    {
        list.Clear();
        lock (pool) pool.Add(list);
    }

    /// <summary>Has so many lists of at least that capacity ready.</summary>
    public static void Warmup(int count, int size)
    {
        lock (pool)
        {
            var claimed = new List<T>[Math.Max(0, count)];
            for (int i = 0; i < claimed.Length; i++) claimed[i] = Claim(size);
            foreach (var list in claimed) Release(list);
        }
    }

    public static void Clear()
    {
        lock (pool) pool.Clear();
    }

    /// <summary>How many lists are free.</summary>
    public static int GetSize() => pool.Count;
}
