namespace Vell.Game.Menu;

/// <summary>
/// Places pictures and texts at a certain depth of a screen's layer, among the figures there.
/// It runs after <see cref="CameraDepthSorter"/>, which calculates the thickness of the layers.
/// </summary>
[CallbackOrder(Late = 410)]
public sealed class ManagerArtDepthController : Component
{
    [Authored] public List<ArtDepthOffsetMeshEffect> ToControl = [];

    /// <summary>Between 0 (the far side of the layer) and 1 (its near side).</summary>
    [Authored] public float RelativePositionWithinLayer = 1;

    /// <summary>The screen's canvas. If null, everything stays where it is.</summary>
    [Authored] public CameraDepthSorterCanvas? depthHandler;

    [Inject] readonly CameraDepthSorter depthManager = null!;

    protected override void LateFrame()
    {
        if (!depthHandler.IsAlive()) return;
        float distance = depthManager.GetThickness(depthHandler.Layer) * RelativePositionWithinLayer;
        // The next order puts them above the screen's own pictures.
        foreach (var effect in ToControl) (effect.Distance, effect.SortingOrder) = (distance, depthHandler.Layer + 1);
    }
}
