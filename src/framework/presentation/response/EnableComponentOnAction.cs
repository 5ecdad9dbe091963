using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Enables components and objects, or disables them if <see cref="ReversePolarity"/> is set.</summary>
public class EnableComponentOnAction : Engine.Component, IActionResponder
{
    [Authored] public Component? Component;

    /// <summary>Another object to enable. It hides the property with this component's own object.</summary>
    [Authored] public new SceneObject? Object;
    [Authored] public List<Component?> ExtraComponents = [];
    [Authored] public List<SceneObject?> ExtraSceneObjects = [];
    [Authored] public bool ReversePolarity;

    /// <summary>Whether the change is undone when the action ends. The end is signalled by the promise in the payload.</summary>
    [Authored] public bool RevertOnExit;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        UpdateActiveness(!ReversePolarity);
        if (RevertOnExit && extras != null && extras.TryResolve<IPromise>(out var action, optional: true)) action.Always(Revert);
    }

    public void Revert() => UpdateActiveness(ReversePolarity);

    public void UpdateActiveness(bool activeness)
    {
        if (Component.IsAlive()) Component.Enabled = activeness;
        foreach (var component in ExtraComponents)
            if (component.IsAlive()) component.Enabled = activeness;
        if (Object.IsAlive()) Object.SetActive(activeness);
        foreach (var sceneObject in ExtraSceneObjects)
            if (sceneObject.IsAlive()) sceneObject.SetActive(activeness);
    }
}
