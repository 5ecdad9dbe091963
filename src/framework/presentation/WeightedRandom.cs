namespace Vell.Framework.Presentation;

public interface IWeighted
{
    int Weight { get; }
}

/// <summary>Picks from a list, each item as often as its weight says.</summary>
public static class WeightedRandom
{
    /// <summary>Never an item of weight 0, unless all are: then the first. Nothing from an empty list.</summary>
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
    /// An older rule, kept for who relies on its results: the first item is chosen for one draw more than its weight and the last for
    /// one less. New code uses <see cref="Choose"/>.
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
