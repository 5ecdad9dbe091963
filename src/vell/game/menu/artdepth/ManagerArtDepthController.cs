namespace Vell.Game.Menu;

/// <summary>Stands pictures and texts within the band of a screen's layer, among the figures there.</summary>
[CallbackOrder(Late = 410)]
public sealed class ManagerArtDepthController : Component
{
    [Authored] public List<ArtDepthOffsetMeshEffect> ToControl = [];

    /// <summary>0: at the far face of the band; 1: at its near face.</summary>
    [Authored] public float RelativePositionWithinLayer = 1;

    /// <summary>The screen's canvas; null: everything stays where it is.</summary>
    [Authored] public CameraDepthSorterCanvas? depthHandler;

    [Inject] readonly CameraDepthSorter depthManager = null!;

    protected override void LateFrame()
    {
        if (!depthHandler.IsAlive()) return;
        float distance = depthManager.GetThickness(depthHandler.Layer) * RelativePositionWithinLayer;
        foreach (var effect in ToControl) (effect.Distance, effect.SortingOrder) = (distance, depthHandler.Layer + 1);
    }
}
