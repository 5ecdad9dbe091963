/*
 * Holds one lens in the sorter of the current layer from enabling to deactivation. A change of
 * layer or suborder goes through RecreateLens, which ends the old lens and has the subclass
 * request a new one. CurrentSorter outlives the lens, so only CurrentLens tells whether the
 * component takes part.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Sorting;

/// <summary>Takes part in the drawing order while the component is enabled, through a lens of its layer's sorter.</summary>
public abstract class SortedArtBehaviour<TLens> : VantrelInitializableBehaviour where TLens : class, ILens
{
    [InjectOptional] readonly ISortingLayerProvider? sortingLayerProvider;
    [Inject] readonly ArtLayerSorterFactory sorterFactory = null!;

    [Authored] int suborder;

    TLens? lens;

    /// <summary>Takes precedence over the hierarchy among neighbouring art. 0 to use the hierarchy.</summary>
    public int Subordering
    {
        get => suborder;
        set
        {
            if (suborder == value) return;
            suborder = value;
            // While disabled, the number is only stored, and enabling requests a lens with it.
            if (IsInitialized && IsActiveAndEnabled) RecreateLens();
        }
    }

    public int CurrentLayerId => sortingLayerProvider?.SortingLayerId.Current ?? SortingLayers.Default;

    protected TLens? CurrentLens => lens;
    protected ArtLayerSorter? CurrentSorter { get; private set; }

    protected abstract TLens Request(ArtLayerSorter sorter);

    protected override void InitializedThenEnabled()
    {
        RecreateLens();
        if (sortingLayerProvider != null) sortingLayerProvider.SortingLayerId.OnValueChanged += RecreateLens;
    }

    protected override void Deactivated()
    {
        // Otherwise, a layer change would give the disabled component a new lens.
        if (sortingLayerProvider != null) sortingLayerProvider.SortingLayerId.OnValueChanged -= RecreateLens;
        LensUtilities.FlushLens(ref lens);
    }

    void RecreateLens()
    {
        // Must come first: RegisterRoot throws while the old lens still holds the transform in the
        // same sorter.
        LensUtilities.FlushLens(ref lens);
        CurrentSorter = sorterFactory.Create(CurrentLayerId);
        lens = Request(CurrentSorter);
    }
}
