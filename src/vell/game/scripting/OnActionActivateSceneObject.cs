namespace Vell.Game.Scripting;

/// <summary>Activates an object, after initializing everything in it as if it had always been active.</summary>
public sealed class OnActionActivateSceneObject : Component, IActionResponder
{
    /// <summary>The object to activate, not the component's own one.</summary>
    [Authored] internal new SceneObject? Object;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (!Object.IsAlive()) return;
        Object.InitializeChildren(includeInactive: true);
        Object.SetActive(true);
    }
}
