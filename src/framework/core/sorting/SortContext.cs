namespace Kestra.Vantrel.Sorting;

/// <summary>A level of the drawing order: the art itself, or a root above it. In lenses, "Subordering" is only the number, here <see cref="Ordering"/>.</summary>
/// <param name="Ordering">The order that was set for this level. 0 to use the hierarchy.</param>
/// <param name="InverseHierarchyDepth">The index in the list of sibling indices at which this level begins.</param>
readonly record struct Subordering(int Ordering, int InverseHierarchyDepth);

/// <summary>A position in the drawing order: the sibling indices from the art upwards, and the levels in between.</summary>
sealed class SortContext : IComparable<SortContext>
{
    readonly List<Subordering> levels = [];
    readonly List<int> inverseHierarchy = [];

    public void Fill(Transform art, int suborder, Dictionary<Transform, ArtLayerSorterRootLens> roots)
    {
        levels.Clear();
        inverseHierarchy.Clear();
        levels.Add(new(suborder, InverseHierarchyDepth: 0));
        for (var transform = art; transform != null; transform = transform.Parent)
        {
            if (roots.TryGetValue(transform, out var root)) levels.Add(new(root.Subordering, inverseHierarchy.Count));
            inverseHierarchy.Add(transform.SiblingIndex);
        }
    }

    /// <summary>The smaller position is drawn first. Equal positions get the same order.</summary>
    public int CompareTo(SortContext? other)
    {
        if (other == null) return 1;
        int index = inverseHierarchy.Count - 1, otherIndex = other.inverseHierarchy.Count - 1;
        for (int i = 1; i <= Math.Min(levels.Count, other.levels.Count); i++)
        {
            var (level, otherLevel) = (levels[^i], other.levels[^i]);
            if (level.Ordering != otherLevel.Ordering) return level.Ordering.CompareTo(otherLevel.Ordering);
            // A manually set order comes before the hierarchy, which is only compared on the next level without one.
            if (level.Ordering != 0) continue;
            for (; index >= level.InverseHierarchyDepth && otherIndex >= otherLevel.InverseHierarchyDepth; index--, otherIndex--)
                if (inverseHierarchy[index] != other.inverseHierarchy[otherIndex])
                    return inverseHierarchy[index].CompareTo(other.inverseHierarchy[otherIndex]);
            int length = inverseHierarchy.Count - level.InverseHierarchyDepth;
            int otherLength = other.inverseHierarchy.Count - otherLevel.InverseHierarchyDepth;
            if (length != otherLength) return length.CompareTo(otherLength);
        }
        return levels.Count.CompareTo(other.levels.Count);
    }
}
