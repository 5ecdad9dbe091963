namespace Vell.Framework.Presentation;

public interface IWeighted
{
    int Weight { get; }
}

/// <summary>Picks random items from a list, with a probability in proportion to their weight.</summary>
public static class WeightedRandom
{
    /// <summary>Never returns an item of weight 0, unless all have it: then the first one. Returns null if the list is empty.</summary>
    public static T? Choose<T>(IReadOnlyList<T> list) where T : IWeighted
    {
        if (list.Count == 0) return default;
        int draw = Draw(list);
        int sum = 0;
        for (int i = 0; i < list.Count; i++)
        {
            sum += list[i].Weight;
            if (sum > draw) return list[i];
        }
        return list[0];
    }

    /// <summary>
    /// An older algorithm, kept for callers that depend on its results. The first item is chosen for one draw more than its weight, and the last
    /// one for one draw less. New code should use <see cref="Choose"/>.
    /// </summary>
    public static int ChooseIndex<T>(IReadOnlyList<T> list) where T : IWeighted
    {
        int draw = Draw(list);
        int sum = 0;
        for (int i = 0; i < list.Count; i++)
        {
            sum += list[i].Weight;
            if (sum >= draw) return i;
        }
        return 0;
    }

    static int Draw<T>(IReadOnlyList<T> list) where T : IWeighted
    {
        int total = 0;
        for (int i = 0; i < list.Count; i++) total += list[i].Weight;
        return World.Current.Random.Range(0, total);
    }
}
