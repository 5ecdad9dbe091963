using Kestra.Vantrel.Util;

namespace Vell.Game.Scripting;

/// <summary>Destroys an object. Pooled objects on it return to their pool.</summary>
public sealed class OnActionDestroySceneObject : Component, IActionResponder
{
    [Authored] internal new SceneObject? Object;

    public void DispatchEvent(IVantrelWrapper? extras) => Object.GameplayDestroy();
}
