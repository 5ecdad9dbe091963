using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Sorting;

/// <summary>
/// Numbers the art of one sorting layer as the hierarchy reads: later siblings over earlier ones, children over parents. Orders that were
/// set by hand come before the hierarchy on their level.
/// </summary>
[CallbackOrder(Late = 400)]
public class ArtLayerSorter : Component
{
    readonly Dictionary<Transform, ArtLayerSorterRootLens> rootTransforms = [];
    readonly LensManager<ArtLayerSorterLens> lenses = new();
    readonly LensManager<ArtLayerSorterRootLens> rootLenses = new();
    readonly List<ArtLayerSorterLens> sortedLenses = [];
    SortContext scratchContext = new();
    bool isDirty, isChanged;

    public ArtLayerSorterLens RequestLens(Transform transform, int suborder)
    {
        var lens = lenses.CreateLens();
        (lens.Transform, lens.Subordering) = (transform, suborder);
        lens.Always(() => isDirty = isChanged = true);
        isDirty = true;
        return lens;
    }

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

    /// <summary>Some art, or something above it, has another place in the hierarchy.</summary>
    public void MarkMoved() => isDirty = true;

    protected override void LateFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        // All of them: where something went, its siblings moved up and nobody told.
        foreach (var lens in lenses.TypedLenses) isChanged |= UpdateContext(lens);
        if (!isChanged) return;
        isChanged = false;
        AssignOrders();
    }

    /// <summary>False: it stands where it stood.</summary>
    bool UpdateContext(ArtLayerSorterLens lens)
    {
        scratchContext.Fill(lens.Transform, lens.Subordering, rootTransforms);
        if (scratchContext.CompareTo(lens.CurrentContext) == 0) return false;
        (lens.CurrentContext, scratchContext) = (scratchContext, lens.CurrentContext ?? new());
        return true;
    }

    void AssignOrders()
    {
        // Art hears of its number and may ask for new lenses, so the walk has a list of its own.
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
