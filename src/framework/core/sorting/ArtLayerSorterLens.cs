using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Sorting;

/// <summary>A piece of art that wants its number in the drawing order.</summary>
public class ArtLayerSorterLens : Lens
{
    internal Transform Transform = null!;
    internal int Subordering;
    internal SortContext? CurrentContext;

    public event Action? OnOrderChanged;

    /// <summary>0 until the sorter has placed it, at the end of the frame.</summary>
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

/// <summary>Makes everything below its transform one block in the drawing order.</summary>
public class ArtLayerSorterRootLens : Lens
{
    internal int Subordering;
}
