using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Sorting;

/// <summary>
/// Assigns the drawing order within one sorting layer by hierarchy: later siblings are drawn over earlier ones, and children over parents.
/// Manually set orders take precedence over the hierarchy on their level. Updated after animations, movement and cameras.
/// </summary>
[CallbackOrder(Late = 400)]
public class ArtLayerSorter : Component
{
    readonly Dictionary<Transform, ArtLayerSorterRootLens> rootTransforms = [];
    readonly LensManager<ArtLayerSorterLens> lenses = new();
    readonly LensManager<ArtLayerSorterRootLens> rootLenses = new();
    readonly List<ArtLayerSorterLens> sortedLenses = [];
    SortContext scratchContext = new();

    /// <summary>Whether the positions of the art have to be updated.</summary>
    bool isDirty;

    /// <summary>Whether a position has changed or art was removed, so that all orders have to be assigned again.</summary>
    bool isChanged;

    /// <summary>Adds a piece of art to the drawing order.</summary>
    /// <param name="suborder">The manually set order. 0 to use the hierarchy.</param>
    public ArtLayerSorterLens RequestLens(Transform transform, int suborder)
    {
        var lens = lenses.CreateLens();
        (lens.Transform, lens.Subordering) = (transform, suborder);
        lens.Always(() => isDirty = isChanged = true);
        isDirty = true;
        return lens;
    }

    /// <summary>Keeps all art below an object together in the drawing order.</summary>
    /// <param name="suborder">The manually set order of the whole group. 0 to use the hierarchy.</param>
    public ArtLayerSorterRootLens RegisterRoot(Transform root, int suborder)
    {
        if (rootTransforms.ContainsKey(root))
            throw new InvalidOperationException($"Attempted to register multiple ArtLayerSorterRootLenses for the same Transform '{root.Object.Name}'");
        var lens = rootLenses.CreateLens();
        lens.Subordering = suborder;
        rootTransforms[root] = lens;
        lens.Always(() =>
        {
            rootTransforms.Remove(root);
            MarkMoved();
        });
        MarkMoved();
        return lens;
    }

    /// <summary>Requests an update because a piece of art, or an object above it, has moved in the hierarchy.</summary>
    public void MarkMoved() => isDirty = true;

    protected override void LateFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        // Updates all art: when an object leaves its parent, the siblings after it move up without a notification.
        foreach (var lens in lenses.TypedLenses) isChanged |= UpdateContext(lens);
        if (!isChanged) return;
        isChanged = false;
        AssignOrders();
    }

    /// <summary>Updates the position of the art. Returns false if it hasn't changed.</summary>
    bool UpdateContext(ArtLayerSorterLens lens)
    {
        scratchContext.Fill(lens.Transform, lens.Subordering, rootTransforms);
        if (scratchContext.CompareTo(lens.CurrentContext) == 0) return false;
        (lens.CurrentContext, scratchContext) = (scratchContext, lens.CurrentContext ?? new());
        return true;
    }

    void AssignOrders()
    {
        // Iterates over a copy, because art that is notified of its new order may request further lenses.
        sortedLenses.Clear();
        sortedLenses.AddRange(lenses.TypedLenses);
        sortedLenses.Sort(static (a, b) => a.CurrentContext!.CompareTo(b.CurrentContext));
        int order = 0;
        for (int i = 0; i < sortedLenses.Count; i++)
        {
            if (i == 0 || sortedLenses[i].CurrentContext!.CompareTo(sortedLenses[i - 1].CurrentContext) != 0) order++;
            sortedLenses[i].Order = order;
        }
        sortedLenses.Clear();
    }
}
