using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Sorting;

/// <summary>Requests a position in the drawing order for a piece of art.</summary>
public class ArtLayerSorterLens : Lens
{
    internal Transform Transform = null!;

    /// <summary>
    /// The manually set order among the art below the same <see cref="ArtLayerSorterRootLens"/>, or in the whole layer if there is none. Higher
    /// numbers are in front. 0 to use the hierarchy.
    /// </summary>
    internal int Subordering;
    internal SortContext? CurrentContext;

    public event Action? OnOrderChanged;

    /// <summary>0 until the sorter assigns an order at the end of the frame.</summary>
    public int Order
    {
        get;
        internal set
        {
            if (field == value) return;
            field = value;
            OnOrderChanged?.Invoke();
        }
    }
}

/// <summary>Keeps everything below its transform together in the drawing order.</summary>
public class ArtLayerSorterRootLens : Lens
{
    /// <summary>Like <see cref="ArtLayerSorterLens.Subordering"/>, for the whole group.</summary>
    internal int Subordering;
}
