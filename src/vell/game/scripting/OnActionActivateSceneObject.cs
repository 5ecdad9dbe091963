namespace Vell.Game.Scripting;

/// <summary>Switches an object on, as ready as if it had been on all the time.</summary>
public sealed class OnActionActivateSceneObject : Component, IActionResponder
{
    [Authored] internal new SceneObject? Object;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (!Object.IsAlive()) return;
        Object.InitializeChildren(includeInactive: true);
        Object.SetActive(true);
    }
}
