namespace Kestra.Vantrel.Sorting;

/// <summary>A level of the drawing order: the art itself, or a root above it.</summary>
/// <param name="Ordering">The order that was set for the level; 0 leaves it to the hierarchy.</param>
/// <param name="InverseHierarchyDepth">Where the level begins in the path.</param>
readonly record struct Subordering(int Ordering, int InverseHierarchyDepth);

/// <summary>A place in the drawing order: sibling numbers from the art upwards, and the levels on the way.</summary>
sealed class SortContext : IComparable<SortContext>
{
    readonly List<Subordering> levels = [];
    readonly List<int> inverseHierarchy = [];

    public void Fill(Transform art, int suborder, Dictionary<Transform, ArtLayerSorterRootLens> roots)
    {
        levels.Clear();
        inverseHierarchy.Clear();
        levels.Add(new(suborder, 0));
        for (var at = art; at != null; at = at.Parent)
        {
            if (roots.TryGetValue(at, out var root)) levels.Add(new(root.Subordering, inverseHierarchy.Count));
            inverseHierarchy.Add(at.SiblingIndex);
        }
    }

    /// <summary>The smaller is drawn first. Equal places share one number.</summary>
    public int CompareTo(SortContext? other)
    {
        if (other == null) return 1;
        int at = inverseHierarchy.Count - 1, otherAt = other.inverseHierarchy.Count - 1;
        for (int i = 1; i <= Math.Min(levels.Count, other.levels.Count); i++)
        {
            var (level, otherLevel) = (levels[^i], other.levels[^i]);
            if (level.Ordering != otherLevel.Ordering) return level.Ordering.CompareTo(otherLevel.Ordering);
            // An order that was set takes the hierarchy's place on this level.
            if (level.Ordering != 0) continue;
            for (; at >= level.InverseHierarchyDepth && otherAt >= otherLevel.InverseHierarchyDepth; at--, otherAt--)
                if (inverseHierarchy[at] != other.inverseHierarchy[otherAt])
                    return inverseHierarchy[at].CompareTo(other.inverseHierarchy[otherAt]);
            int length = inverseHierarchy.Count - level.InverseHierarchyDepth;
            int otherLength = other.inverseHierarchy.Count - otherLevel.InverseHierarchyDepth;
            if (length != otherLength) return length.CompareTo(otherLength);
        }
        return levels.Count.CompareTo(other.levels.Count);
    }
}
