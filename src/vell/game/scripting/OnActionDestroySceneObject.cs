using Kestra.Vantrel.Util;

namespace Vell.Game.Scripting;

/// <summary>Destroys an object; what is pooled on it goes back to its pool.</summary>
public sealed class OnActionDestroySceneObject : Component, IActionResponder
{
    [Authored] internal new SceneObject? Object;

    public void DispatchEvent(IVantrelWrapper? provider) => Object.GameplayDestroy();
}
