/*
 * Deactivates an object when the action is dispatched, unless it no longer exists.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionDisableSceneObject : Component, IActionResponder
{
    [Authored] internal new SceneObject? Object;

    public void DispatchEvent(IVantrelWrapper? extras) => Object.IfAlive()?.SetActive(false);
}
