/*
 * Clears the listed trails when the action is dispatched, and does nothing if the list is empty.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionClearTrailRenderer : Component, IActionResponder
{
    [Authored] internal List<TrailRenderer> trailRenderers = [];

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var trail in trailRenderers) trail.Clear();
    }
}
